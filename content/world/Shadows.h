#pragma once

class SceneObject;

/// The round one at somebody's feet, in the plainest picture. `body` shows him.
void AddRoundShadow(SceneObject& person, const SceneObject& body);
