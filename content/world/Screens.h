#pragma once

class SceneObject;

/// Pictures of arenas that follow each other. The front faces back.

/// On two legs, to be seen from both sides.
void AddScreen(SceneObject& place);
/// Around this place on a wall.
void AddWallScreen(SceneObject& place);
