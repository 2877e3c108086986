#pragma once

#include "engine/core/SceneObject.h"
#include "engine/maths/Color.h"

/// What lies around a level.

/// The object that a level is built in, under a sun from that side.
SceneObject& AddLevel(const char* name, float sunTurn = 32);
/// Water to swim in all around, with a bed that ends who sinks.
void AddSea(SceneObject& level, float waterLevel, float width = 400);
/// Far islets and clouds.
void AddHorizon(SceneObject& level);
/// A slab to walk up, from the middle of one of its edges to that of the other.
void AddSlope(SceneObject& parent, float width, Vector3 from, Vector3 to, const Color& color, float thickness = 0.8f);
