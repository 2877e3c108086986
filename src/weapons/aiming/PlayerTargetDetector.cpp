/*
 * Keeps at most one enemy player as the target of the aiming aids, in a targetInfo shared by the
 * whole thread. Update first tests the held target with loosened limits and may drop him, then
 * looks for a better one with the strict limits. Changes are told through OnTargetMiss and
 * OnTargetChange. The private tests read myPlayer, which Update sets and checks first, and
 * CheckDistance must run before CheckAngle, which uses the distance it measured.
 */
#include "weapons/aiming/PlayerTargetDetector.h"

#include <algorithm>

#include "buffs/sources/BuffController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerAimBounds.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/ZoomCamera.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/Renderer.h"
#include "foundation/ZAVUtils.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "weapons/aiming/AutoAim.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(PlayerTargetDetector, Component) {}

thread_local PlayerTargetDetector::TargetInfo PlayerTargetDetector::targetInfo;
thread_local Event<> PlayerTargetDetector::OnTargetChange, PlayerTargetDetector::OnTargetMiss;

namespace {
// A factor for the limits of a held target: a threshold of 0.2 gives 1.2. Without it, one who
// stands right at a limit would be lost and found again in turn.
float Leeway() { return 1 + WeaponCommandSettings::instance().targetMissingThreshold; }
}  // namespace

void PlayerTargetDetector::Wake() {
  DefaultGameMode::OnRoundEnd.Add(this, [this](auto&&...) { EndRoundEventHandler(); });
}

void PlayerTargetDetector::EndRoundEventHandler() {
  MissTarget();
  CameraSettings::instance->zoomCamera->StopZoom();
  if (CameraSettings::instance->autoAim) CameraSettings::instance->autoAim->StopTracking();
}

void PlayerTargetDetector::MissTarget() {
  const bool wasHeld = targetInfo.target.Identity() != nullptr;  // also one who has left since
  // Cleared before the event, so listeners already find no target. Only maxAngle outlives it.
  // Calls with nobody held raise no event, which lets Update come here in each frame.
  targetInfo = {.target = nullptr, .maxAngle = targetInfo.maxAngle};
  if (wasHeld) OnTargetMiss();
}

bool PlayerTargetDetector::CoversScreenCenter(const Ref<BoxCollider>& box) {
  return box &&
         ZAVUtils::CalculateBoxColiderSceenBounds(*box).Contains({Screen::Width() / 2.0f, Screen::Height() / 2.0f});
}

void PlayerTargetDetector::Update() {
  myPlayer = PlayerBehavior::MyPlayer();
  if (!myPlayer || !myPlayer->Weapon()) return MissTarget();
  CheckHeldTarget();
  // One who covers the crosshair is kept even if another has a smaller angle.
  if (targetInfo.target && CoversScreenCenter(targetInfo.target->aimBounds->aimCollider)) return;

  const std::optional<TargetInfo> best = BestCandidate();
  if (!best || best->target == targetInfo.target) return;
  // Listeners hear of the loss of the old target before the new one is written and announced. If
  // nobody was held, only OnTargetChange is raised.
  MissTarget();
  targetInfo = *best;
  OnTargetChange();
}

void PlayerTargetDetector::CheckHeldTarget() {
  const Ref<PlayerBehavior> target = targetInfo.target;
  // The tests stop at the first failure, so the rays of CheckObstacle come last. CheckDistance and
  // CheckAngle write into the shared targetInfo, which keeps the measures of a held target fresh.
  const bool stays = target && myPlayer->StartPVPInProps() && IsOurPlayerValid() && IsPlayerValid(*target) &&
                     CheckDistance(targetInfo, true) && CheckAngle(targetInfo, true) &&
                     CheckObstacle(*target, target->headTransform->Position());
  if (!stays) MissTarget();
}

std::optional<PlayerTargetDetector::TargetInfo> PlayerTargetDetector::BestCandidate() {
  if (!CameraZoneEnabler::IsPointerDown() || !IsOurPlayerValid()) return std::nullopt;
  std::vector<TargetInfo> candidates;
  for (const Ref<PlayerBehavior>& player : GameController::instance->listPlayers) {
    TargetInfo info{.target = player};
    if (player && IsPlayerValid(*player) && CheckDistance(info, false) && CheckAngle(info, false))
      candidates.push_back(info);
  }
  // Rays cost most: none is cast after the best one who is in sight.
  std::ranges::stable_sort(candidates, {}, &TargetInfo::targetAngle);
  // The angles rise along the list, so the first one in sight is the best. With candidates at 2, 5
  // and 9 degrees and the first behind a wall, the second is returned and the third costs no rays.
  for (const TargetInfo& info : candidates)
    if (CheckObstacle(*info.target, info.target->headTransform->Position())) return info;
  return std::nullopt;
}

// --- The tests, the cheap ones first ---

bool PlayerTargetDetector::IsOurPlayerValid() const {
  const PlayerBehavior& me = *myPlayer;
  const bool liesWithMelee = me.tController->playerState == PlayerState::Liedown &&
                             me.Weapon()->weaponTypeSpecific == WeaponTypeSpecific::Melee;
  return !me.isDead() && !me.waitingResurrection && !me.resurrectionInProgress && !liesWithMelee && !me.IsDriver() &&
         !(BuffController::instance && BuffController::instance->isActiveBuff());
}

bool PlayerTargetDetector::IsPlayerValid(const PlayerBehavior& player) const {
  const SceneObject& me = myPlayer->object;
  // The first CurrentCar() test matters: two players on foot both have no car, and would otherwise
  // count as riding together.
  return !player.isMine() && !player.isDead() && player.mainRenderer && player.mainRenderer->IsVisible() &&
         !player.IsTeammate() && Angle(me.Forward(), player.object.Position() - me.Position()) < 90 &&
         !(myPlayer->CurrentCar() && myPlayer->CurrentCar() == player.CurrentCar());
}

bool PlayerTargetDetector::CheckDistance(TargetInfo& info, bool withThreshold) {
  info.targetDistance = Distance(myPlayer->object.Position(), info.target->object.Position());
  const bool isScoped = CameraModeControl::instance && CameraModeControl::instance->sniperMode;
  const float reach = myPlayer->Weapon()->zoomSettings.maxZoomDistance * (isScoped ? 2 : 1);
  // When the reach has just shrunk, as on leaving the scope, this one call grants no leeway. With
  // a maxZoomDistance of 50 the reach falls from 100 to 50, and a held target at 55 is dropped,
  // though a leeway of 1.2 would allow 60. The exchange stores the new reach, so the next call
  // grants the leeway again.
  const bool hasShrunk = reach < std::exchange(lastMaxDistanceToTarget, reach);
  return info.targetDistance < reach * (withThreshold && !hasShrunk ? Leeway() : 1);
}

bool PlayerTargetDetector::CheckAngle(TargetInfo& info, bool withThreshold) const {
  const SceneObject& eye = CameraSettings::instance->object;
  const PlayerBehavior& player = *info.target;
  // Both his position and his head must lie within the pitch that the camera can reach.
  for (const Vector3 point : {player.object.Position(), player.headTransform->Position()}) {
    const float pitch = TPSCamera::SignedAngle(myPlayer->object.Forward(), point - eye.Position(), eye.Right());
    if (pitch < TPSCamera::instance->MaxBottomAngle || pitch > TPSCamera::instance->MaxTopAngle) return false;
  }

  // The cone narrows with the distance, down to a degree.
  const auto& aids = myPlayer->Weapon()->zoomSettings;
  // With a maxZoomDistance of 100 and a leeway of 1.2, a target at 60 gets a share of 1 - 60 / 120
  // = 0.5, or 0.6 when held. A torso angle of 10 then allows 5 or 6 degrees. In a scope the
  // distance may pass 120 and the share fall below zero; the floor of one degree covers that too.
  const float share = (1 - info.targetDistance / (aids.maxZoomDistance * Leeway())) * (withThreshold ? Leeway() : 1);
  const auto isInCone = [&](const SceneObject& part, float widest) {
    info.targetAngle = Angle(eye.Forward(), part.Position() - eye.Position());
    info.maxAngle = std::max(share * widest, 1.0f);
    return info.targetAngle <= info.maxAngle;
  };
  // The chest goes first, and the head is measured only if the chest fails. The angles left in
  // info, by which BestCandidate sorts, are those of the part tested last.
  return isInCone(*player.chestTransform, aids.autoZoomAngleTorso) ||
         isInCone(*player.headTransform, aids.autoZoomAngleHead);
}

bool PlayerTargetDetector::CheckObstacle(const PlayerBehavior& player, Vector3 endPoint) {
  constexpr float shoulders = 1.3f;
  const auto isSeenFrom = [&](Vector3 place) {
    const RayHit hit =
        Physics::CastRay(place, endPoint - place, Infinity, WeaponCommandSettings::instance().layerMaskForShooting);
    // The first thing hit must belong to him. A ray that hits nothing counts as not seen.
    return hit && hit.collider->object.FindAbove<PlayerBehavior>().Get() == &player;
  };
  return isSeenFrom(PlayerBehavior::MyPlayer()->object.Position() + Vector3::Up * shoulders) &&
         isSeenFrom(CameraSettings::instance->dinamicPivot->Position());
}
