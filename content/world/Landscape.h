#pragma once

#include "engine/core/SceneObject.h"
#include "engine/maths/Color.h"

/// What lies around a level.

/// The light of a time of day or of a weather.
enum class Mood : uint8_t { Dusk, Night, Evening, Sunrise, Overcast, Heat, Embers, Afternoon, Enchanted };

/// The object that a level is built in, under a sun from that side and drifting clouds.
SceneObject& AddLevel(const char* name, float sunTurn = 32, float cloudHeight = 75);
/// Without one it is a summer's noon.
void SetMood(Mood mood);
/// The air is clear up to the first distance, and nothing is seen beyond the second.
void SetFog(float from, float to);
/// Water to swim in; `middle` lies on its surface.
void AddWater(SceneObject& parent, Vector3 middle, Vector2 size, const Color& color, const char* material);
/// The same all around, with a bed that ends who sinks.
void AddSea(SceneObject& level, float waterLevel, float width = 400);
/// Nobody flies out of a level that reaches so far from its middle.
void AddUnseenWalls(SceneObject& level, Vector2 reach);
/// Nobody stands on what ends there, nor flies over it.
void AddUnseenAbove(SceneObject& parent, Vector3 top, Vector2 size);
/// To be seen from afar: steps with trees on top.
void AddHill(SceneObject& parent, Vector3 foot, Vector3 size);
/// Far islets.
void AddHorizon(SceneObject& level);
/// A slab to walk up, from the middle of one of its edges to that of the other.
void AddSlope(SceneObject& parent, float width, Vector3 from, Vector3 to, const Color& color, float thickness = 0.8f);
/// From the edge of the land down into the water ahead. Nobody gets under it.
void AddBeach(SceneObject& parent, float width, float depth, float length, const Color& color);
