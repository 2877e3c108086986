#pragma once

#include "engine/core/SceneObject.h"
#include "engine/picture/renderers/Particles.h"

/// Particles of "Materials/<material>" on an object of their own. They cast no shadow.
Particles& AddParticles(SceneObject& parent, const char* name, const char* material);
/// The same, upwards.
Particles& AddRising(SceneObject& parent, const char* name, const char* material);
/// So many at once, and no more.
Particles& AllAtOnce(Particles& particles, int count);
