#pragma once

class SceneObject;

/// Who walks in which district, the zombies around the hospital and the dummies at the barracks. It comes after all
/// that is solid.
void AddCityPeople(const SceneObject& city);
