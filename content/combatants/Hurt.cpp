/*
 * Adds the signs of harm to a character and, in a separate call, the box that vehicles hit.
 * AddHurt makes the chips, the stars and a point over the head, stores them in the character's
 * fields and attaches the component that displays effects. Chips and stars wait until something
 * starts them.
 */
#include "content/combatants/Hurt.h"

#include "combatants/health/EffectDisplayer.h"
#include "combatants/health/Humanoid.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/Particles.h"
#include "foundation/GameLayers.h"
#include "foundation/animations/ObjectRotate.h"

namespace {

// Heights above the character's origin. The stars and the target point share the second, so they
// move together.
constexpr float chest = 1.2f, overHead = 2.05f;

Particles& AddChips(SceneObject& character) {
  Particles& chips = AddPlace(character, "chips", {0, chest, 0}).Add<Particles>();
  chips.materials = {Resources::Load<Material>("Materials/Bright")};
  chips.mesh = Resources::Load<Mesh>("Shapes/Box");
  // Otherwise chips would fly off as soon as the character appears.
  chips.playsByItself = false;
  chips.lifetime = {0.4f, 0.7f};
  chips.size = {0.08f, 0.14f};
  chips.sizeAtEnd = 0.3f;
  chips.speed = {2, 3.5f};
  chips.spread = 180;
  chips.radius = 0.25f;
  chips.turn = {-500, 500};
  chips.gravity = {0, -9, 0};
  chips.color = Palette::Red;
  return chips;
}

SceneObject& AddStars(SceneObject& character) {
  constexpr int count = 5;
  constexpr float radius = 0.38f;
  SceneObject& stars = AddPlace(character, "stars", {0, overHead, 0});
  for (int i = 0; i < count; ++i) {
    // Five stars stand 72 degrees apart: star 1 at 72, star 4 at 288. The same step goes into each
    // one's own turn, so they do not all show the same side.
    const Quaternion side = Quaternion::Euler(0, 360.0f * i / count, 0);
    Add(stars,
        {side * Vector3{0, 0, radius}, {0.11f, 0.11f, 0.11f}, Palette::Yellow, "Box", "Bright", {45, 72.0f * i, 35}});
  }
  stars.Add<ObjectRotate>().time = 1.2f;
  stars.SetActive(false);
  return stars;
}

}  // namespace

void AddHurt(Humanoid& character) {
  SceneObject& object = character.object;
  character.damageParticle = AddChips(object);
  character.StunEffect = AddStars(object);
  character.TargetHit = SceneObject::Create("overHead", &object);
  character.TargetHit->SetLocalPosition({0, overHead, 0});
  object.Add<EffectDisplayer>().owner = character;
}

SceneObject& AddCarHitShape(SceneObject& character) {
  // A child object carries the tag and the layer, so the character keeps its own. The box spans
  // heights from 0.1 to 1.8.
  SceneObject& shape = SceneObject::Create("CarHitCollider", &character);
  shape.tag = "CarHitCollider";
  shape.SetLayer(GameLayers::CarHit);
  AddBox(shape, {0, 0.95f, 0}, {0.8f, 1.7f, 0.8f}).SetTrigger(true);
  return shape;
}
