#pragma once

#include "engine/maths/Vector.h"

class AudioSource;
class SceneObject;

/// A source of the world's mix. It is heard up to so far away.
AudioSource& AddWorldSound(SceneObject& object, float heardTo);

/// What is heard all over an area, and so far beyond it: "Places/" + name.
void AddAreaSound(SceneObject& parent, const char* name, Vector3 middle, Vector3 size, float heardTo);

/// Tells the steps of a finished scene where its ground is of wood or metal, and how high its water stands.
void MarkGrounds();
