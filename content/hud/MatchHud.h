#pragma once

class SceneObject;

/// The interface of a match scene, with the controls of a character on foot. The scene's interface camera draws it.
SceneObject& AddMatchHud();
