#include "combatants/player/PlayerBehavior.h"

#include "buffs/PlayerBuffManager.h"
#include "combatants/animation/IKControl.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/health/EffectDisplayer.h"
#include "combatants/looks/PlayerNick.h"
#include "combatants/looks/WearableGraphicType.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/camera/CameraSettings.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "engine/physics/CharacterController.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/sound/AudioClip.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "net/connection/NetworkSession.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "weapons/equipping/WeaponManager.h"

DESCRIBE(PlayerBehavior, Humanoid) {
  FIELD(playerMesh);
  FIELD(headTransform);
  FIELD(chestTransform);
  FIELD(fpsCamPivot);
  FIELD(headCollider);
  FIELD(bodyCollider);
  FIELD(playerNickLableScript);
  FIELD(ikControl);
  FIELD(CarHitCollider);
  FIELD(carHitCollider);
  FIELD(arrayBonesForRagdoll);
  FIELD(arrGameObjInPlayer);
  FIELD(_activateMeshForFPS);
  FIELD(invisibleAlphaForOurPlayer);
  FIELD(invisibleAlphaForOtherPlayers);
  FIELD(checkGroundTypeLayers);
  FIELD(checkHeadInWaterMesh);
  FIELD(canShootHereLayerMask);
  FIELD(collisionLayerForDive);
  FIELD(resurrectionHPSettings);
  FIELD(resurrectionTrigger);
  FIELD(soundJump);

  remote("Respawn", static_cast<void (PlayerBehavior::*)(Vector3, Quaternion)>(&PlayerBehavior::Respawn), From::Owner);
  REMOTE(reset, From::Owner);
  REMOTE(CanIGetinCar, From::Owner);
  REMOTE(GetInCarWithConfirmation, From::Master);
  REMOTE(GetOutOfCar, From::Owner);
  REMOTE(ShowGetOutOfCarAnim, From::Owner);
  REMOTE(CrushOnCar, From::Owner);
  REMOTE(DamageCar, From::OwnerOfViewIn(1));
  OPERATION(WakeUpInWater);
  OPERATION(ResetLastCar);
  OPERATION(EnableLerpScript);
  REMOTE(HideDeadPlayer, From::Owner);
  REMOTE(ChangeSkin, From::Owner);
  REMOTE(animDropAfterFlyDownOnline, From::Owner);

  OPERATION(resetLocal);
  OPERATION(ressurect);
  OPERATION(alreadyDontFly);
}

thread_local Event<PlayerBehavior&> PlayerBehavior::OnDead;
thread_local Event<PlayerBehavior&> PlayerBehavior::OnDestroyPlayer;
thread_local Event<PlayerBehavior&> PlayerBehavior::OnChangeIsDead;
thread_local Event<PlayerBehavior&> PlayerBehavior::OnChangeIsImmortal;
thread_local Event<PlayerBehavior&> PlayerBehavior::OnTeamChange;
thread_local Event<const KillInfo&, int, const std::string&> PlayerBehavior::OnNewKill;
thread_local Event<> PlayerBehavior::OnDeadMyPlayer;
thread_local Event<> PlayerBehavior::OnRespawnMyPlayer;
thread_local Event<> PlayerBehavior::OnGetInCar;
thread_local Event<> PlayerBehavior::OnGetOutCar;
thread_local Event<int> PlayerBehavior::Redness;

Ref<PlayerBehavior> PlayerBehavior::MyPlayer() {
  return GameController::instance ? GameController::instance->playerScript : nullptr;
}

// --- Setting up ---

void PlayerBehavior::Init() {
  Humanoid::Init();
  InitEvents({"EndGetOutOfCar", "PointsChanged", "SessionCupsChanged", "OnPlayerDeath", "OnPlayerRespawn"});
}

void PlayerBehavior::Wake() {
  Humanoid::Wake();
  FindOwnParts();
  if (isMine()) {
    object.name = "MyPlayer_____";
    if (GameController::instance) {
      buffManager = GameController::instance->object.Find<PlayerBuffManager>();
      // STAND-IN: PlayerBuffManager is not told its player
      NetworkSession::OnDisconnect.Add(this, &PlayerBehavior::DisconnectNet);
    }
  } else {
    MoveToLayerOfOthers(object);
  }
  if (CarHitCollider) CarHitCollider->SetLayer(GameLayers::CarHit);

  const Ref<NetPlayer> owner = Owner();
  props.emplace(owner ? owner->All() : NetProperties(), this);
  if (!settings::offlineMode()) StartRoutine(UpdatePropsInEditor());
}

void PlayerBehavior::FindOwnParts() {
  const auto find = [&]<typename T>(Ref<T>& part) {
    if (!part) part = object.Find<T>();
  };
  find(tController);
  find(cController);
  find(playerStateController);
  find(lerpScript);
  find(weaponManager);
  find(ikControl);
  find(effectDisplayer);
  if (playerMesh) mainRenderer = playerMesh->Find<Renderer>();
  eCollider = enemyCollider = object.Descendant("enemyCollider");
}

/// Exhibits and what vehicles hit stay where they are.
void PlayerBehavior::MoveToLayerOfOthers(SceneObject& part) {
  if (!part.IsActiveSelf()) return;
  if (part.Layer() != GameLayers::ShopCar && part.Layer() != GameLayers::CarHit) part.SetLayer(GameLayers::OtherPlayer);
  for (const Ref<SceneObject>& child : part.Children()) MoveToLayerOfOthers(*child);
}

// STAND-IN: no handlers on PlayerBuffManager::OnRefreshBuffs (four), and no CooldownCompleteBuff
void PlayerBehavior::OnEnable() { lastPosition = object.Position(); }

void PlayerBehavior::OnDisable() { lastPosition = Vector3::Zero; }

void PlayerBehavior::Start() {
  const bool isOffline = settings::offlineMode();
  if (this == MyPlayer().Get()) CameraSettings::actionsArray[1].Set(this, &PlayerBehavior::UpdateWeapon);
  // STAND-IN: voice recorder and speaker are not switched off
  // STAND-IN: the master does not call CritterraController::ConnectNewPlayer
  Humanoid::Start();
  // STAND-IN: the own icon on the minimap (iconMiniMap, type 1) is not switched on
  isPrivateRoom = !Load::LoadString(settings::keyRoomPass).empty();
  if (!isOffline) indPlayer = viewId();
  if (isMine()) ActivateJetpack();
  else if (cController) cController->SetEnabled(false);  // his own device moves him
  // STAND-IN: the navigation obstacle is not switched on offline and off online
  // STAND-IN: a copy's flame (JetpackBehavior) is not hidden
  // STAND-IN: a new copy gets no ApplyCarUpgradesRPC of the private car (CarBehavior) and the titan (TitanBehavior)

  if (!GameController::instance) return;
  GameController& match = *GameController::instance;
  if (match.curTypeGame == TypeGame::normal) SetImLeader(IsLeader(*this));
  match.addPlayerToList(*this);
  StartCheckAnimationMove();
  // STAND-IN: PlayerBuffManager::UseReconnetParameters does not take back stun and blinding
  if (weaponManager) weaponManager->onChangeWeapon.Add(this, &PlayerBehavior::OnChangeWeapon);
  for (const Ref<Collider>& collider : object.FindAllBelow<Collider>(Among::All))
    collidersOnPlayer.emplace_back().SaveProperties(*collider);
  // STAND-IN: in a battle royale (BrawlfieldsController) the parachute is not fetched, _ravloShader is not set, and who
  // is on the kill list does not start dead, hidden and without colliders
  if (isFreeFalling || inPlane || inParachute) lerpScript->ChangeStateSync(StateSync::Fast);
  if (!isMine()) {
    if (playerNickLableScript && match.curTypeGame != TypeGame::race) playerNickLableScript->SetLable(*this);
    return;
  }

  // STAND-IN: VictoryPointsCastManager::ApplyCast is not called
  if (!isOffline) ToggleSearchingClosePlayers(true);
  SetVisiblePlayerBesidesControl(!StartsInVehicle() && object.Position() != ParkingPlace);
  if (TDMManager::isTeamGameType()) SetActiveComponentBesidesControl(false);  // until the round begins
}

void PlayerBehavior::OnChangeWeapon(const Ref<BaseWeapon>& weapon) {
  if (weapon) ChangePlayerAnimationSet(*weapon);
}

void PlayerBehavior::StartCheckAnimationMove() {
  if (animatorWrapper) animatorWrapper->StartCheck(mainRenderer);
}

bool PlayerBehavior::StartsInVehicle() {
  return GameController::IsPlaying(TypeGame::race | TypeGame::tanks | TypeGame::WalkingRobots);
}

// --- Who it is ---

Ref<NetPlayer> PlayerBehavior::Owner() const {
  if (settings::offlineMode()) return nullptr;
  return isMine() ? Ref(NetPlayer::Me()) : Room::Player(ownerId());
}

Routine PlayerBehavior::UpdatePropsInEditor() {
  for (;;) {
    co_await Seconds(1);
    if (const Ref<NetPlayer> owner = Owner()) props->Update(owner->All());
  }
}

std::string PlayerBehavior::GetIdParticipant() const {
  return props && !props->playerId.empty() ? props->playerId : "-1";
}

bool PlayerBehavior::StartPVPInProps() const {
  return NetPlayerExtentions::GetValueByKey(Owner(), PlayerPropsKeys::startPVP, false);
}

void PlayerBehavior::DisconnectNet() {
  if (isSniperModeEnabled()) HideOpticalAimer();
  StopAdditionalAiming();
}

// --- What the player tells the others ---

void PlayerBehavior::ClearProps() {
  using Keys = PlayerPropsKeys;
  const auto write = [](std::string_view key, Value value) {
    NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), key, std::move(value));
  };
  for (const std::string_view text :
       {Keys::boots, Keys::armor, Keys::carSkin, Keys::defaultWeapon, Keys::hat, Keys::utils, Keys::weapon,
        Keys::itemWeaponExport, Keys::reductionDamageBodyParameters, Keys::reductionDamageHeadParameters})
    write(text, {});
  for (const std::string_view number :
       {Keys::carWeAreInId, Keys::netGroupId, Keys::privateCarId, Keys::stackZombieBoost})
    write(number, 0);
  for (const std::string_view flag : {Keys::hasCar, Keys::hasWeapon, Keys::isInCar, Keys::startPVP,
                                      Keys::reductionDamageBodyIsAllWeapon, Keys::reductionDamageHeadIsAllWeapon})
    write(flag, false);
  write(Keys::reductionDamageBodyValuePercent, 0.0f);
  write(Keys::reductionDamageHeadValuePercent, 0.0f);
  write(Keys::killerId, -1);  // 0 would be read as a killer, and as a party that all of them share
  write(Keys::partyId, -1);
  write(Keys::privateCarPosition, Vector3::Zero);
  write(Keys::privateCarRotation, Quaternion(0, 0, 0, 0));
  for (const auto& [place, number] : MembersOf(WearableGraphicType()).All()) {
    write(Join("WearableGraphicMesh", place), {});
    write(Join("WearableGraphicMaterial", place), {});
  }
}

void PlayerBehavior::UpdateCarProps(bool isInCar, int vehicleId) {
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::isInCar, isInCar);
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::carWeAreInId, vehicleId);
}

// --- The end ---

void PlayerBehavior::OnDestroy() {
  OnDestroyPlayer(*this);
  if (this == MyPlayer().Get()) {
    HideOpticalAimer();
    StopAdditionalAiming();
  }
  if (GameController::instance) {
    GameController& match = *GameController::instance;
    const auto isMe = [&](const auto& entry) { return entry.second.Get() == this; };
    std::erase_if(match.actualPlayers, isMe);
    std::erase_if(match.ignoredPlayers, isMe);
    match.removePlayerFromList(*this);
    if (match.curTypeGame == TypeGame::normal) ElectLeader();
  }
  Humanoid::OnDestroy();
}
