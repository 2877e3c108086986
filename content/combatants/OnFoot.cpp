/*
 * Gives a character object what it walks with: a capsule, a kinematic rigid body, the motor, and a
 * child "stances" that carries trigger boxes and two points looking at the ground. AddOnFoot sets
 * up the capsule and the motor, then AddStances makes the probes and hands them to the components
 * that read them. The sizes depend on each other and are measured from the character's origin at
 * his feet, so a change to one box or to the step offset has to be checked against the others.
 */
#include "content/combatants/OnFoot.h"

#include "combatants/movement/ControllsModifire.h"
#include "combatants/movement/LieDownMoveLimiter.h"
#include "combatants/movement/PlayerLieDownEqualizer.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/movement/TriggerEnterCollector.h"
#include "content/picture/Build.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "foundation/GameLayers.h"

namespace {

using namespace GameLayers;

/// People and what can be walked through are in nobody's way.
constexpr LayerMask nobodysWay = Of(IgnoreRay, Water, OtherPlayer, OwnPlayer, CarHit, SeaBed, CollidePoint, DontUseAim,
                                    Sky, Ragdoll, Overlay, Interface);

TriggerEnterCollector& AddProbe(SceneObject& parent, const char* name, Vector3 center, Vector3 size) {
  SceneObject& probe = SceneObject::Create(name, &parent);
  AddBox(probe, center, size).SetTrigger(true);
  TriggerEnterCollector& collector = probe.Add<TriggerEnterCollector>();
  // OwnPlayer is in this mask, so his own colliders do not count as something in the way.
  collector.layersToIgnore = nobodysWay;
  collector._needToCheckCollidersEnable = true;
  return collector;
}

// Turned by 90 degrees about x, the eye looks straight down from 0.6 above the feet.
SceneObject& AddEyeForGround(SceneObject& parent, const char* name, float ahead) {
  SceneObject& eye = AddPlace(parent, name, {0, 0.6f, ahead});
  eye.SetLocalEulerAngles({90, 0, 0});
  return eye;
}

void AddStances(SceneObject& character, SceneObject& body) {
  SceneObject& probes = SceneObject::Create("stances", &character);
  probes.SetLayer(IgnoreRay);
  PlayerStateController& stances = character.Add<PlayerStateController>();
  stances._playerStateColliders = probes;
  // They begin above what is low enough to step on.
  stances.canLieDownTriggerEnterCollector = AddProbe(probes, "room to lie", {0, 0.45f, 0}, {0.5f, 0.4f, 1.6f});
  // This box spans heights 0.6 to 1.8, so it begins just under the top of the lying box, which
  // spans 0.25 to 0.65.
  stances.canStandUpTriggerEnterCollector = AddProbe(probes, "room to stand", {0, 1.2f, 0}, {0.5f, 1.2f, 0.5f});

  // The four boxes stand just outside the room to lie. That room ends at 0.25 to the side and 0.8
  // ahead, and these begin at 0.3 and 0.85, so a wall is noticed before the lying body is in it.
  LieDownMoveLimiter& limits = probes.Add<LieDownMoveLimiter>();
  limits._leftTrigger = AddProbe(probes, "left", {-0.4f, 0.45f, 0}, {0.2f, 0.4f, 1.2f});
  limits._rightTrigger = AddProbe(probes, "right", {0.4f, 0.45f, 0}, {0.2f, 0.4f, 1.2f});
  limits._frontTrigger = AddProbe(probes, "front", {0, 0.45f, 0.95f}, {0.4f, 0.4f, 0.2f});
  limits._backTrigger = AddProbe(probes, "back", {0, 0.45f, -0.95f}, {0.4f, 0.4f, 0.2f});
  stances.lieDownMoveLimiter = limits;

  PlayerLieDownEqualizer& equalizer = probes.Add<PlayerLieDownEqualizer>();
  equalizer._objectToRotate = body;
  equalizer._layerForHit = GroundMask;
  equalizer._frontPoint = AddEyeForGround(probes, "front eye", 0.6f);
  equalizer._backPoint = AddEyeForGround(probes, "back eye", -0.6f);
  // From 0.6 above the feet the ray ends 0.8 below them. With the eyes 0.6 ahead and behind,
  // ground that falls away by up to 0.8 over that distance is still found.
  equalizer.rayLength = 1.4f;
  stances.playerLieDownEqualizer = equalizer;
}

}  // namespace

void AddOnFoot(SceneObject& character, SceneObject& body) {
  CharacterController& capsule = character.Add<CharacterController>();
  // Half the height below the centre is 1.04 - 0.75 = 0.29, and the skin of 0.3 fills what is left
  // down to the feet. Change centre, height or skin alone and he floats or sinks.
  capsule.SetCenter({0, 1.04f, 0});
  capsule.SetHeight(1.5f);
  capsule.SetRadius(0.35f);
  capsule.SetSkinWidth(0.3f);
  capsule.SetStepOffset(0.12f);
  capsule.isPerson = true;
  character.Add<RigidBody>().SetKinematic(true);
  ThirdPersonController& motor = character.Add<ThirdPersonController>();
  motor.collisionLayerForDamageAboutWater = GroundMask;
  motor.runSpeed = 8;
  character.Add<ControllsModifire>();
  AddStances(character, body);
}
