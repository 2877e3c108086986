#pragma once

#include <string>

#include "content/Palette.h"
#include "engine/core/SceneObject.h"

class ExplodingCharge;
class FlyingCharge;
class Particles;
class SphereCollider;

/// The words that the templates of "Grenade/" are written with.

/// A body that all games have, and that no shot or camera meets. Add a collider to it.
void AddFlight(FlyingCharge& charge);
/// The same with a ball to touch things with.
SphereCollider& AddFlight(FlyingCharge& charge, float radius);
/// Behind the owner's copy only.
void AddStreak(SceneObject& charge, const Color& color, float width);
/// Puffs that stay behind in the air, for everybody to see.
Particles& AddExhaust(SceneObject& charge, float behind, float size);
/// Its reach, and the effect "Effects/Blast<look>" to go with it.
void GiveBlast(ExplodingCharge& charge, float radius, const std::string& look);
/// "Small", "Middle" or "Large".
std::string BlastFor(float radius);
