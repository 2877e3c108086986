#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"
#include "weapons/effects/TypeSurface.h"

class AudioSource;
class SceneObject;
class WeaponAudio;

/// A source of the world's mix. It is heard up to so far away.
AudioSource& AddWorldSound(SceneObject& object, float heardTo);

/// What fires is heard as far away as it hits: "Sounds/" + sound, in full up to `nearTo`.
WeaponAudio& AddShots(SceneObject& weapon, const std::string& sound, float nearTo = 3);

/// A loop of "Sounds/" that is heard while somebody is near: full up to `nearTo`, and no more from `heardTo` on.
AudioSource& AddHum(SceneObject& object, const std::string& sound, float volume, float nearTo, float heardTo);

/// Steel that works in the wind.
void AddCreaking(SceneObject& object);

inline constexpr float surroundingsVolume = 0.28f;

/// What is heard everywhere in a level, behind all else: "Sounds/Ambience/" + name.
void AddSurroundings(const std::string& name);

/// What is heard all over an area, and so far beyond it: "Ambience/" + name.
void AddAreaSound(SceneObject& parent, const char* name, Vector3 middle, Vector3 size, float heardTo);

/// Sand or grass, by the colour it has in this game; None for all others.
TypeSurface SoftGround(const Color& color);
/// Marks such a ground that is no solid of its own. The place is its middle.
void AddSoftGround(SceneObject& place, Vector3 size, TypeSurface surface);

/// Tells the steps of a finished scene what its grounds are made of, and how high its water stands.
void MarkGrounds();
