// From the plane to the ground, on every device. His own one leads and tells the others; FreeFallController and
// ParachuteController then move him.

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/PlayerNick.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/movement/ControllsModifire.h"
#include "combatants/movement/FreeFallController.h"
#include "combatants/movement/ParachuteBehavior.h"
#include "combatants/movement/ParachuteController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Log.h"
#include "engine/network/NetPlayer.h"
#include "engine/network/Network.h"
#include "engine/picture/Camera.h"
#include "hud/Showing.h"
#include "hud/markers/PointerPanel.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"
#include "modes/royale/PlaneController.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"
#include "world/audio/SceneMusicManager.h"

// Free fall is asked first, then the parachute; in the plane and on the ground the answer is 0.
// The parachute needs no null check, because inParachute is set in GetInParachute after a
// parachute has been found.
float PlayerBehavior::GetCurrentVerticalSpeed() const {
  if (isFreeFalling && freeFallController) return freeFallController->VerticalSpeedForIndicator();
  return inParachute ? _myParachute->parachuteController->VerticalSpeedForIndicator() : 0;
}

// --- Stages; each ends the one before ---

void PlayerBehavior::BeginDrop(const PlayerDrop& stage) {
  // Has to come before the stage is replaced: the next line overwrites isFreeFalling, and the
  // controller would then go on falling.
  if (isFreeFalling && freeFallController) freeFallController->StopFreeFall();
  // The whole record is replaced, so a flag that the caller does not name goes back to its
  // default. {.inParachute = true} thus also clears inPlane and isFreeFalling, and two stages
  // cannot overlap.
  static_cast<PlayerDrop&>(*this) = stage;
  if (!lerpScript) return;
  lerpScript->isTeleported = false;
  lerpScript->ChangeStateSync(StateSync::Fast);
}

/// On the ground, dead, or about to begin a new life.
void PlayerBehavior::EndDrop() {
  // Makes the call harmless for somebody who is not in the air, so his parent and angles stay as
  // they are.
  if (!IsInTheSky()) return;
  // Read before BeginDrop clears inPlane. Boarding hid his meshes, and somebody whose drop ends in
  // the plane would stay hidden without this.
  if (inPlane) SetVisibleOnlyMeshObjPlayer(true);
  // An empty record means no stage. It also switches the sync to Fast, which is why the return to
  // Default stands further down.
  BeginDrop({});
  if (_myParachute) _myParachute->GetOut();
  ShowPack(false);
  if (soundsManager) soundsManager->PlaySoundFallFromPlane(false);
  if (lerpScript) {
    // His own device keeps the script running; a copy needs it only while this device is
    // subscribed to him.
    lerpScript->SetEnabled(isMine() || IsPlayerSubscribed());
    lerpScript->ChangeStateSync(StateSync::Default);
  }
  StartCheckAnimationMove();
  if (!isMine()) return;
  object.SetParent(nullptr);
  // Keeps the heading and drops pitch and roll, so that he stands upright: (40, 90, 10) becomes
  // (0, 90, 0).
  object.SetEulerAngles({0, object.EulerAngles().y, 0});
  if (!tController) return;
  tController->BeginLife();  // with the usual gravity, and no fall behind him
  if (tController->joyScript) tController->joyScript->SetCanSprint(true);
}

// --- The plane ---

void PlayerBehavior::GetInPlane() {
  const Ref<SceneObject> plane = PlaneController::instance ? PlaneController::instance->plane() : nullptr;
  if (!plane || !isMine()) return;
  if (_currentCar) GetOutOfCar(false);
  if (iamStair()) iamStair()->Breack();
  if (InventoryUI::instance) InventoryUI::instance->Close();
  BeginDrop({.inPlane = true});
  // The parent goes first, since the zero position below is counted from it: he sits at the
  // plane's origin and is carried along.
  object.SetParent(plane.Get());
  object.SetLocalPosition({});
  SetVisiblePlayerBesidesControl(false);
  if (TPSCamera::instance) TPSCamera::instance->SetCamera(BaseCamera::CameraType::Plane, plane);
  // Hides the name labels of all players on this device. FreeFallStage brings each copy's back
  // when that player jumps.
  for (const Ref<PlayerBehavior>& player : GameController::instance->listPlayers)
    if (player && player->playerNickLableScript) player->playerNickLableScript->needShowNickRAVLO = false;
  InstantiateBackpackForFreeFall();
  RPC("InstantiateBackpackForFreeFall", To::Others);
}

/// A copy learns by it that he has boarded: once, and while the plane flies.
void PlayerBehavior::InstantiateBackpackForFreeFall() {
  const Ref<PlaneController>& flight = PlaneController::instance;
  // ShowPack(false) keeps the pack instead of dropping it, so a pack that exists tells a copy that
  // he has boarded before.
  const bool canBoard = !_myBackPackForFreeFall && flight && flight->plane()->IsActiveSelf();
  // His own one passes without canBoard, because GetInPlane has already looked for the plane and
  // begun the stage.
  if (!GameController::IsPlaying(TypeGame::Brawlfields) || isDead() || (!isMine() && !canBoard)) return;
  if (!isMine()) BeginDrop({.inPlane = true});
  if (weaponManager && isMine()) weaponManager->SetVisibleWeapon(false);
  ShowPack(true);
  SetVisibleOnlyMeshObjPlayer(false);
}

// Makes the pack the first time it is shown and then merely switches it. Without an equipment
// manager there is no back to hang it on, and none is made.
void PlayerBehavior::ShowPack(bool isShown) {
  if (isShown && !_myBackPackForFreeFall && weaponManager && weaponManager->equipedManager) {
    const Ref<SceneObject> pack = Resources::Load<SceneObject>("ParachuteBackpackForFreeFall");
    _myBackPackForFreeFall = CopyBelow(*pack, *weaponManager->equipedManager->backPackPoint);
    _myBackPackForFreeFall->SetLocalEulerAngles({0, 180, 0});
  }
  SetShown(_myBackPackForFreeFall, isShown);
}

// --- Free fall ---

/// Below it, and beside those who jump with him.
void PlayerBehavior::LeavePlane() {
  // Successive owner numbers lie 137.5 degrees apart on a circle of radius 4: number 1 gets 137.5,
  // number 2 gets 275, number 3 gets 412.5, which is 52.5. Neighbours in number therefore do not
  // start at the same spot.
  constexpr float below = 8, beside = 4, goldenTurn = 137.5f;
  const Quaternion side = Quaternion::Euler(0, goldenTurn * static_cast<float>(ownerId()), 0);
  object.SetParent(nullptr);
  object.Move(side * Vector3::Forward * beside - Vector3::Up * below);
}

void PlayerBehavior::FreeFallStage() {
  // A second call in the same fall, or one that comes after the parachute has opened, changes
  // nothing.
  if (isFreeFalling || inParachute || isDead()) return;
  // Must precede BeginDrop, which clears inPlane. Copies skip the move, since his own device
  // decides where he is.
  if (inPlane && isMine()) LeavePlane();
  SetVisibleOnlyMeshObjPlayer(true);
  BeginDrop({.isFreeFalling = true});
  if (soundsManager) soundsManager->PlaySoundFallFromPlane(true);
  if (isMine()) {
    freeFallController->BeginFalling();
    // His own one stops here. What follows is how others see him: the falling pose, the marker and
    // the name hidden since boarding.
    return RPC("FreeFallStage", To::Others);
  }
  if (animatorWrapper) animatorWrapper->FreeFallStage();
  if (IsTeammate()) SetTeammateIcons();
  SetShown(_pointer, true);
  if (playerNickLableScript) playerNickLableScript->needShowNickRAVLO = true;
}

// --- The parachute ---
// Who does not open it himself has AltitudeIndicator for it, and close above the ground FreeFallController.

const Ref<ParachuteBehavior>& PlayerBehavior::myParachute() {
  constexpr Vector3 outOfSight{0, 5000, 0};
  if (!_myParachute && isMine()) {
    // Made far above the map and then switched off, so nobody sees it before GetInParachute puts
    // it in place.
    SceneObject& made = Network::Create("ParachuteBehavior", outOfSight, Quaternion::Identity);
    _myParachute = made.Find<ParachuteBehavior>();
    made.SetActive(false);
    // The others get the view's number to find the same network object. Until a copy knows it,
    // GetInParachute does nothing there.
    RPC("InitParachute", To::OthersKept, _myParachute->viewId());
  }
  return _myParachute;
}

void PlayerBehavior::InitParachute(int parachuteViewID) {
  const Ref<NetView> view = NetView::Find(parachuteViewID);
  // A copy takes just one parachute, and only one that belongs to the same owner as the player.
  if (isMine() || _myParachute || !view || view->Owner() != ownerId()) return;
  _myParachute = view->object.Find<ParachuteBehavior>();
  if (_myParachute) _myParachute->object.SetActive(false);
}

void PlayerBehavior::ParachuteStage(bool enable) {
  // Asking for the state he is already in sends nothing, so callers may repeat themselves.
  if (!isMine() || enable == inParachute) return;
  Log::Debug(Join("Parachute Stage:", enable, " Player - ", nick()));
  if (enable) GetInParachute();
  else GetOutParachute();
  // The copies run the same method as was called here, each with its own checks.
  RPC(enable ? "GetInParachute" : "GetOutParachute", To::Others);
  if (!enable && SceneMusicManager::instance) SceneMusicManager::instance->StopCurrentTrackWithFadeOut();
}

void PlayerBehavior::GetInParachute() {
  // Fetched before the checks, because on his own device this call is also what makes the
  // parachute the first time.
  const Ref<ParachuteBehavior> parachute = myParachute();
  if (!parachute || inParachute || isDead() || _currentCar) return;
  // Opening it straight from the plane skips FreeFallStage, so what boarding hid is shown here.
  // The flag has to be read before BeginDrop.
  if (inPlane) {
    SetVisibleOnlyMeshObjPlayer(true);
    SetVisiblePlayerBesidesControl(true);
  }
  BeginDrop({.inParachute = true});
  ShowPack(false);
  if (!isMine()) SetShown(_pointer, true);
  // Takes his place and heading but not his tilt, so that the parachute hangs upright. It has to
  // stand there before he gets in.
  parachute->object.SetPose(object.Position(), Quaternion::Euler(0, object.EulerAngles().y, 0));
  parachute->GetIn(*this);
  if (soundsManager) soundsManager->PlaySoundFallFromPlane(true);
}

void PlayerBehavior::GetOutParachute() {
  constexpr float protection = 1.5f, farthestView = 600;
  // Checked first, as EndDrop clears the flag. A landing is thus handled once, and the protection
  // is not given again.
  if (!inParachute) return;
  EndDrop();
  // Every device sets this protection for itself, and a delayed call ends it after 1.5 seconds.
  SetIsImmortal(true);
  CallLater("DelayEnableMortality", protection);
  if (!isMine()) return;
  if (TPSCamera::instance && TPSCamera::instance->mainCamera)
    TPSCamera::instance->mainCamera->farDistance = farthestView;
  onPlayerLanded();
}

/// That of a respawn lasts longer.
void PlayerBehavior::DelayEnableMortality() {
  // The delay begun at landing may run out during a respawn; it must not cut that protection
  // short.
  if (!respawnInProgress) SetIsImmortal(false);
}

// --- Who joins now ---

void PlayerBehavior::TellNewcomer(NetPlayer& newcomer) {
  const int number = newcomer.Number();
  // No more than one of the three holds, since BeginDrop replaces the whole record. The newcomer
  // runs the same method as the others did when the stage began.
  if (inPlane) netView()->Call("InstantiateBackpackForFreeFall", number);
  if (isFreeFalling) netView()->Call("FreeFallStage", number);
  if (inParachute) netView()->Call("GetInParachute", number);
}
