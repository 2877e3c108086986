#pragma once

#include "engine/core/SceneObject.h"
#include "engine/maths/Color.h"

/// A wall across the level, with an opening for a gate so far to the right of its middle. Cops stand on the walk behind
/// it and shoot over its edge; robbers, who come from the back, do not get over it.
void AddGateWall(SceneObject& place, float length, float gate, const Color& color);
/// Nobody gets past these, nor over them.
void AddSideWall(SceneObject& parent, Vector3 place, float length, float turn, const Color& color);
/// A low block to shoot over.
void AddCover(SceneObject& parent, Vector3 place, float length, float turn, const Color& color);
