/*
 * Holds a name plate over a player's head, turned to the viewer, and decides each frame what it
 * shows. SetLable ties it to its owner and has to come first, as LateUpdate does nothing without
 * one. Each frame the plate is placed, then the rules for the game mode fill a Parts value, and
 * Show applies it to the objects. Placing therefore works with the text that Show set the frame
 * before. The reload ring runs apart from this, on a tween.
 */
#include "combatants/looks/PlayerNick.h"

#include <algorithm>

#include "combatants/looks/HealthBar3D.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/KillCameraSettings.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/Room.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/WorldText.h"
#include "engine/tweens/Tween.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/widgets/RAVLOColors.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/aiming/EnemyWatcher.h"

DESCRIBE(PlayerNick, Component) {
  FIELD(textField).Required();
  FIELD(teamMaterial).Required();
  FIELD(playerIndicator).Required();
  FIELD(pointer).Required();
  FIELD(healthBar).Required();
  FIELD(spectatorHealth).Required();
  FIELD(reloadTime).Required();
  FIELD(awaySign).Required();
  FIELD(standUpPositionOffset);
  FIELD(crouchPositionOffset);
  FIELD(lieDownPositionOffset);
  FIELD(mask);
  FIELD(maxDistance);
  FIELD(minScale);
}

namespace {

/// In a sight it may be another camera.
const Camera& Eye() { return *TPSCamera::instance->cameraForShoot; }
Vector3 EyeOfViewer() { return Eye().object.Position(); }

/// 1 without zoom, 0 at that field of view.
float ZoomFactor(float minFov) { return (Eye().fieldOfView - minFov) / (TPSCamera::instance->normalFov - minFov); }

/// Names that would lie over each other stand one above the other, always in the same order.
void RiseAboveOthers(SceneObject& plate, const WorldText& name, const PlayerBehavior& owner) {
  constexpr float ofHealth = 38, gap = 4, height = 24;  // in measures of its plate
  const Vector3 eye = EyeOfViewer();
  std::vector<Ref<PlayerNick>> others;
  for (const Ref<PlayerBehavior>& other : GameController::Players()) {
    const Ref<PlayerNick>& nick = other->playerNickLableScript;
    // Only players with a lower view id are avoided, so of two names that overlap just one moves,
    // and they can't drive each other upward.
    if (other->viewId() < owner.viewId() && nick && nick->object.IsActive() && !nick->textField->text.empty())
      others.push_back(nick);
  }
  // From the lowest one up: else it could rise into one that it has passed.
  std::ranges::sort(others, {}, [](const Ref<PlayerNick>& nick) { return nick->object.Position().y; });
  for (const Ref<PlayerNick>& nick : others) {
    const Vector3 way = nick->object.Position() - eye;
    const float reach = Distance(plate.Position(), eye);
    // A name on the far side of the viewer can't cover this one, and is skipped.
    if (Dot(way, plate.Position() - eye) <= 0) continue;
    // The other name is brought along its line of sight to this plate's distance and then into the
    // plate's own measures, so the limits below hold at any distance and scale.
    const Vector3 behind = plate.PointToLocal(eye + way.Normalized() * reach);  // as he is seen from here
    // Half of both widths and a gap, but at least the room for the health bar: names 60 and 40
    // wide need 54, while two of 10 would need 14 and get 38.
    const float width = std::max(ofHealth, (name.Width() + nick->textField->Width()) / 2 + gap);
    // The plate ends up one height above the other name: if that lies at -5, this one rises by 19.
    if (std::abs(behind.x) < width && std::abs(behind.y) < height)
      plate.SetPosition(plate.PointToWorld({0, behind.y + height, 0}));
  }
}

float ShareOf(int part, int whole) {
  // A whole of 0 counts as 1, which avoids a division by zero.
  return Clamp01(static_cast<float>(part) / static_cast<float>(std::max(whole, 1)));
}

}  // namespace

void PlayerNick::SetLable(PlayerBehavior& owner, const std::string& nick) {
  player = owner;
  SetNickname(nick);
  textField->materials = {teamMaterial};
  _positionOffset = standUpPositionOffset;
  owner.tController->OnChangeState.Add(this, &PlayerNick::SetPositionOffset);
  Deactivate();
  object.SetActive(true);
}

void PlayerNick::SetNickname(const std::string& nick) {
  // LateUpdate calls this each frame, so the label is put together only when the name has changed.
  if (nick == _nickname) return;
  _nickname = nick;
  // Split at the first blank only: "Red Fox Jr" becomes "Red" above "Fox Jr".
  const std::size_t blank = nick.find(' ');
  _nicknameForLabel = Trim(nick.substr(0, blank));
  if (blank != std::string::npos) _nicknameForLabel += "\n" + Trim(nick.substr(blank));
}

void PlayerNick::SetPositionOffset(PlayerState state) {
  // States not named here keep the offset of the one before.
  if (state == PlayerState::Stand) _positionOffset = standUpPositionOffset;
  if (state == PlayerState::Liedown) _positionOffset = lieDownPositionOffset;
  if (state == PlayerState::Crouch || state == PlayerState::Grabble) _positionOffset = crouchPositionOffset;
}

// --- Each frame ---

void PlayerNick::LateUpdate() {
  if (!player || !PlayerBehavior::MyPlayer() || !TPSCamera::instance) return;
  if (player->isDead()) return Deactivate();
  SetNickname(player->nick());
  // Comes before the rules, because they measure the camera's distance from the plate's new
  // position.
  Place();
  if (GameController::IsPlaying(TypeGame::Brawlfields)) Show(NickNameRAVLO());
  else if (TDMManager::isTeamGameType() && PlayerBehavior::IsTeammate(player)) Show(NickNameTDM());
  else Show({.name = CameraDistance() < maxDistance && IsHeadInSight()});
}

void PlayerNick::Place() {
  const PlayerBehavior& viewer = *PlayerBehavior::MyPlayer();
  const float farthest = maxDistance - minDistance;
  const float away = Distance(player->object.Position(), viewer.object.Position());
  // The plate rises with distance, from nothing at minDistance up to a fixed height at
  // maxDistance. Zooming in lowers it again, down to none at minFov, and the max keeps a still
  // narrower view from pushing it below the head.
  const float rise = std::clamp(away - minDistance, 0.0f, farthest) * coef *
                     std::max(0.0f, ZoomFactor(KillCameraSettings::instance()->minFov));
  constexpr float headOffset = 0.6f;
  const Vector3 place = player->headCollider->Position() + Vector3::Up * (headOffset + rise + _positionOffset);
  object.SetPose(place, Quaternion::Look(EyeOfViewer() - place));

  const float distance = CameraDistance();
  // The distance that counts for the size is capped, so the plate stops growing far away. In
  // Brawlfields a sniper's view takes a quarter of the distance instead, without a cap.
  float counted = std::min(distance, farthest);
  if (GameController::IsPlaying(TypeGame::Brawlfields))
    counted = viewer.isSniperModeEnabled() ? distance / 4 : std::min(distance, maxDistance);
  // The scale grows with distance to keep the name readable, and shrinks with the field of view to
  // make up for the zoom. Without zoom, half of maxDistance gives a quarter of maxScale, before
  // the limits apply.
  const float scale = std::clamp(ZoomFactor(0) * maxScale * counted / maxDistance / 2, minScale, maxScale);
  object.SetLocalScale({scale, scale, 0.02f});
  if (!textField->text.empty()) RiseAboveOthers(object, *textField, *player);
}

/// Of a mate.
PlayerNick::Parts PlayerNick::NickNameTDM() const {
  // While he is in a car the bar keeps its last value instead of following his own health.
  if (!player->inCar) healthBar->SetPercent(ShareOf(player->health(), player->maxHealth()));
  const bool isNear = CameraDistance() < maxDistance;
  return {.name = isNear,
          .pointer = !isNear,
          .health = isNear,
          .revival = player->waitingResurrection,
          .color = COLOR_TEAM};
}

PlayerNick::Parts PlayerNick::NickNameRAVLO() const {
  if (!player->IsTeammate() || !needShowNickRAVLO) return {};
  const bool isRiding = player->inCar || player->inHelic;
  if (const Ref<EntityBehavior>& vehicle = player->CurrentCar(); vehicle && isRiding)
    healthBar->SetPercent(ShareOf(vehicle->health(), vehicle->maxHealth()));

  Parts parts{.revival = player->waitingResurrection, .color = COLOR_PARTY};
  // Halving the distance in sniper mode doubles both limits below: with a maxDistance of 50, names
  // reach to 100 and pointers to 200.
  const float distance = CameraDistance() * (PlayerBehavior::MyPlayer()->isSniperModeEnabled() ? 0.5f : 1);
  // The order matters: focus shows the name at any distance. Otherwise a mate who is far off, or
  // on foot and not visible, gets a pointer, up to twice maxDistance. The rest show their name,
  // through walls if they are on the viewer's team, else only with the head in sight.
  if (IsInFocus()) parts.name = true;
  else if (distance >= maxDistance || (!player->visible && !isRiding)) parts.pointer = distance <= 2 * maxDistance;
  else parts.name = player->localTeam() == TDMManager::MyTeam() || IsHeadInSight();
  return parts;
}

void PlayerNick::Show(const Parts& parts) {
  textField->text = parts.name ? _nicknameForLabel : "";
  awaySign->text = parts.name && IsAway() ? ScriptLocalization::Get("Hud/Away") : "";
  // Follows the text just set, so the indicator never stands without a name. While he waits for
  // revival, the revival bar takes its place and that of the health bar.
  playerIndicator->object.SetActive(!textField->text.empty() && !parts.revival);
  pointer->object.SetActive(parts.pointer);
  healthBar->object.SetActive(parts.health && !parts.revival);
  spectatorHealth->object.SetActive(parts.revival);
  if (parts.revival)
    spectatorHealth->OwnMaterial().floats["_Cutoff"] =
        ShareOf(player->currentResurrectionHP(), player->GetMaxResurrectionHP());

  // The exchange stores the new colour and returns the old one, so the materials are touched only
  // when it changes.
  if (std::exchange(_shownColor, parts.color) == parts.color) return;
  for (const Ref<Renderer>& part : {playerIndicator, pointer, healthBar->healthBar})
    part->OwnMaterial().colors["_Color"] = RAVLOColors::Get(parts.color);
}

float PlayerNick::CameraDistance() const { return Distance(EyeOfViewer(), object.Position()); }

bool PlayerNick::IsHeadInSight() const {
  // True when nothing in the mask lies between the head and the camera.
  return !Physics::CastSegment(player->headTransform->Position(), EyeOfViewer(), mask);
}

/// He leads, or the crosshair is on him or on what he drives.
bool PlayerNick::IsInFocus() const {
  const Ref<EnemyWatcher>& watcher = PlayerBehavior::MyPlayer()->enemyWatcher;
  const Ref<Mortal> target = watcher ? watcher->mortalLookTarget : nullptr;
  // The driver check comes before the comparison, so that a viewer who looks at nothing doesn't
  // match a player without a car.
  return player->imLeader() || target == player || (player->IsDriver() && target == player->CurrentCar());
}

/// Where the link is broken here, all others stand still: he reads so elsewhere.
bool PlayerNick::IsAway() const {
  const Ref<NetPlayer> owner = Room::Player(player->ownerId());
  return owner && owner->IsAway();
}

// --- Reloading ---

void PlayerNick::ReloadPlayer(float time) {
  // Ends a reload that is still running, so that two tweens don't write the same value, and sets
  // the ring back to 0 for the new one to start from.
  StopReload();
  reloadTime->object.SetActive(true);
  Material& fill = reloadTime->OwnMaterial();
  // Both lambdas hold on to this entry, so it must stay in the material for as long as the tween
  // runs.
  float& share = fill.floats["_Cutoff"];
  _reloading = Tweens::Value(
                   fill, [&share] { return share; }, [&share](float now) { share = now; }, 1, time)
                   .OnComplete(this, [this] { StopReload(); });
}

void PlayerNick::StopReload() {
  Tweens::Kill(_reloading);
  reloadTime->OwnMaterial().floats["_Cutoff"] = 0;
  reloadTime->object.SetActive(false);
}
