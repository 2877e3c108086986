/*
 * Hangs a player on his parachute and sets him down again. GetIn keeps him in currentParachutist,
 * makes him a child of the seat, puts the worn parts on his body and, for the local player, hands
 * over the flight and the camera. As long as that field is set, LateUpdate pins him to the seat
 * and redraws the four slings. GetOut empties the field first, then takes the parts back, frees
 * him and switches the parachute off.
 */
#include "combatants/movement/ParachuteBehavior.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ParachuteController.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Line.h"
#include "engine/sound/AudioSource.h"
#include "foundation/storage/VolumeController.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"

DESCRIBE(ParachuteBehavior, SynchronizedGameObject) {
  FIELD(cameraAngle);
  FIELD(parachuteController).Required();
  FIELD(audioClipGetIn);
  FIELD(audioClipGetOut);
  FIELD(_playerSitPoint).Required();
  FIELD(_backpack).Required();
  FIELD(_handleLeft).Required();
  FIELD(_handleRight).Required();
  FIELD(_jointLeft).Required();
  FIELD(_jointRight).Required();
  FIELD(_backShoulderL).Required();
  FIELD(_backShoulderR).Required();
  FIELD(_slingToLeftHand).Required();
  FIELD(_slingToRightHand).Required();
  FIELD(_slingToLeftShoulder).Required();
  FIELD(_slingToRightShoulder).Required();
  FIELD(skins);
  OPERATION(OnBeforeDestroy);
  wakeOrder(10);  // its lines end where the body has moved to
}

void ParachuteBehavior::Wake() {
  SynchronizedGameObject::Wake();
  _syncScript = object.Find<SyncTransformNet>();
}

float ParachuteBehavior::GetCurrentSpeed() const { return parachuteController->GetCurrentSpeed(); }

// Heard only on the owner's device, and only if there is a clip and sound is enabled.
void ParachuteBehavior::PlaySound(const Ref<AudioClip>& sound) const {
  if (isMine() && sound && VolumeController::IsSoundEnable()) AudioSource::PlayFlat(sound);
}

// --- Opening ---

void ParachuteBehavior::GetIn(PlayerBehavior& player) {
  PlaySound(audioClipGetIn);
  ShowSkin();
  object.SetActive(true);
  // Must be set before HoldFast, which uses it without a check.
  currentParachutist = player;
  player.object.SetParent(_playerSitPoint.Get(), false);
  HoldFast();
  PutOn(player);
  if (player.isMine()) TakeControls(player);
  if (player.animatorWrapper) player.animatorWrapper->ParachuteStage();
}

void ParachuteBehavior::ShowSkin() {
  // A negative id counts as 0, since converted to an unsigned number it would become a huge one.
  const std::size_t owner = std::max(ownerId(), 0);
  // The owner's id picks the skin in turn: with 3 skins, owner 7 gets skin 1 and owner 8 gets skin
  // 2. With no skins the loop body never runs, so nothing is divided by zero.
  for (std::size_t i = 0; i < skins.size(); ++i) skins[i]->SetActive(i == owner % skins.size());
}

void ParachuteBehavior::TakeControls(PlayerBehavior& player) {
  // The player comes before the enabling, because the controller's OnEnable asks isMine. Without a
  // player that is false, and the joystick would not be fetched.
  parachuteController->SetPlayer(player);
  parachuteController->SetEnabled(true);
  if (TPSCamera::instance) TPSCamera::instance->SetCamera(BaseCamera::CameraType::Parachute, object, true);
  if (_syncScript) _syncScript->isTeleported = false;
}

void ParachuteBehavior::PutOn(const PlayerBehavior& player) {
  const Ref<EquipmentWeaponManager> hands = player.weaponManager ? player.weaponManager->equipedManager : nullptr;
  if (!hands) return;
  for (const auto& [part, place] : {std::pair(_backpack, hands->backPackPoint),
                                    {_handleLeft, hands->LeftHand()},
                                    {_handleRight, hands->RightHand()}}) {
    part->SetParent(place.Get(), false);
    part->SetLocalPosition({});
    part->SetLocalRotation(Quaternion::Identity);
  }
  // Has to follow the loop, which resets the rotation of every part. The backpack then faces the
  // other way round.
  _backpack->SetLocalEulerAngles({0, 180, 0});
}

// --- In the air ---

/// Whatever else moves his copies meanwhile: his own records, or the coarse ones of those who are far away.
void ParachuteBehavior::HoldFast() {
  currentParachutist->object.SetLocalPosition({});
  currentParachutist->object.SetLocalRotation(Quaternion::Identity);
  // Repeated every frame by LateUpdate, so records that were enabled again in the meantime are
  // switched off once more.
  if (const Ref<PlayerTransformNet> records = currentParachutist->lerpScript) records->SetEnabled(false);
}

void ParachuteBehavior::LateUpdate() {
  if (!currentParachutist) return;
  // He is put in place before the slings are drawn, because two of them end at the handles that
  // PutOn hung on his hands.
  HoldFast();
  const auto draw = [](Line& line, const SceneObject& from, const SceneObject& to) {
    line.points = {from.Position(), to.Position()};
  };
  draw(*_slingToLeftHand, *_jointLeft, *_handleLeft);
  draw(*_slingToRightHand, *_jointRight, *_handleRight);
  draw(*_slingToLeftShoulder, *_jointLeft, *_backShoulderL);
  draw(*_slingToRightShoulder, *_jointRight, *_backShoulderR);
}

// --- Landing ---

void ParachuteBehavior::GetOut() {
  // Emptying the field at once makes a second call return here, with no second sound and no second
  // landing.
  const Ref<PlayerBehavior> player = std::exchange(currentParachutist, nullptr);
  if (!player) return;
  PlaySound(audioClipGetOut);
  // The worn parts go back under the parachute, to vanish with it when it is switched off below.
  // He is detached before that, or he would vanish too.
  TakeOff();
  player->object.SetParent(nullptr);
  // Only his heading survives the tilt of the canopy: angles of 30, 90 and 20 become 0, 90 and 0,
  // so he stands upright.
  player->object.SetEulerAngles({0, player->object.EulerAngles().y, 0});
  if (player->isMine()) GiveControlsBack(*player);
  else if (!player->isDead() && player->animatorWrapper) player->animatorWrapper->ChangeStateAnim(false);
  parachuteController->SetPlayer(nullptr);
  parachuteController->SetEnabled(false);
  object.SetActive(false);
}

void ParachuteBehavior::TakeOff() {
  for (const Ref<SceneObject>& part : {_backpack, _handleLeft, _handleRight})
    if (part) part->SetParent(&object, false);
}

/// The dead have another view, and in the water one swims at once.
void ParachuteBehavior::GiveControlsBack(PlayerBehavior& player) {
  if (player.isDead() || player.inWater()) return;
  if (TPSCamera::instance) TPSCamera::instance->SetCamera(BaseCamera::CameraType::Side, nullptr, true);
  if (!player.animatorWrapper) return;
  if (player.waitingResurrection) {
    // A downed player gets the crouching view in place of the side view set just above, and he
    // skips the fall and landing animations.
    player.playerStateController->ChangeCameraState(PlayerState::Grabble, false);
    return player.animatorWrapper->ChangeStateAnim(false);
  }
  player.animatorWrapper->FallDown(true);
  player.animatorWrapper->LandAfterParachute();
}

void ParachuteBehavior::OnBeforeDestroy() {
  // Destroying an object takes its children along, so he is detached first, unless he is being
  // destroyed himself.
  if (currentParachutist && !currentParachutist->object.IsDying()) currentParachutist->object.SetParent(nullptr);
}
