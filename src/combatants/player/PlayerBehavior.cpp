/*
 * Sets up, identifies and takes down a player's character, and publishes the properties that other
 * devices read about him. Wake finds the parts, adds listeners and creates `props`; Start builds
 * on that, branches into SetUpMine for the character played here or SetUpCopy for one that follows
 * another device, and enters him in the match if there is one. DESCRIBE also states from whom each
 * remote call is accepted. OnDestroy undoes this in order: listeners hear of it first, then the
 * vehicle is left, then the match forgets him.
 */
#include "combatants/player/PlayerBehavior.h"

#include "buffs/PlayerBuffManager.h"
#include "buffs/sources/BuffController.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/animation/IKControl.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/health/EffectDisplayer.h"
#include "combatants/looks/PlayerNick.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/looks/WearableGraphicSynchronize.h"
#include "combatants/looks/WearableGraphicType.h"
#include "combatants/looks/WearableGrapichInitialisation.h"
#include "combatants/movement/ParachuteBehavior.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerAimBounds.h"
#include "combatants/player/PlayerAreaBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/aiming/SwitchFPSCamera.h"
#include "controls/camera/CameraSettings.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/content/Describe.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/outside/VoiceService.h"
#include "engine/physics/CharacterController.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/picture/renderers/WorldText.h"
#include "engine/sound/AudioClip.h"
#include "foundation/GameLayers.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CooldownManager.h"
#include "foundation/storage/settings.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/pickup/LootMountManager.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "missions/achievements/AchievementsManager.h"
#include "modes/critterra/CritterraController.h"
#include "modes/royale/KillList.h"
#include "net/connection/NetworkSession.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "net/sync/CommonTransformNet.h"
#include "social/party/PartyManager.h"
#include "vehicles/CarSitPointManager.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/aiming/EnemyWatcher.h"
#include "weapons/aiming/OpticalAIMShower.h"
#include "weapons/aiming/TargetDetector.h"
#include "weapons/equipping/WeaponManager.h"

// Filters the calls about helping a downed player up. Both the character called and the sender's
// own must be found; an unknown view, an unknown sender or no running match refuses the call.
static bool IsFromHisParty(const CallInfo& info, Arguments) {
  const Ref<PlayerBehavior> player = info.view ? info.view->object.Find<PlayerBehavior>() : nullptr;
  const Ref<PlayerBehavior> caller =
      GameController::instance ? GameController::instance->FindPlayer(info.sender) : nullptr;
  return player && caller && PlayerBehavior::AreInOneParty(*player, *caller);
}

DESCRIBE(PlayerBehavior, Humanoid) {
  FIELD(playerMesh);
  FIELD(headTransform).Required();
  FIELD(chestTransform).Required();
  FIELD(fpsCamPivot);
  FIELD(fpsCamera);
  FIELD(headCollider);
  FIELD(bodyCollider);
  FIELD(playerNickLableScript);
  FIELD(_ravloShader);
  FIELD(aimBounds);
  FIELD(wearableGraphicManager);
  FIELD(opticalAimer);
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
  FIELD(weaponLayers);
  FIELD(collisionLayerForDive);
  FIELD(resurrectionHPSettings);
  FIELD(resurrectionTrigger);
  FIELD(_resurrectionParticles);
  FIELD(freeFallController);
  FIELD(soundJump);
  FIELD(redFlag).Required();
  FIELD(blueFlag).Required();
  FIELD(_pointerIndicator);

  // The cast picks one overload, since the name alone would be ambiguous; SwitchFlag and
  // NotifyRaceEnded below need the same.
  remote("Respawn", static_cast<void (PlayerBehavior::*)(Vector3, Quaternion)>(&PlayerBehavior::Respawn), From::Owner);
  REMOTE(reset, From::Owner);
  REMOTE(DeactivateAllCharges, From::Owner);
  REMOTE(CanIGetinCar, From::Owner);
  // The owner asks with CanIGetinCar, but the answer counts only from the master, so that two
  // players who ask at once cannot both be given one seat by their own devices.
  REMOTE(GetInCarWithConfirmation, From::Master);
  REMOTE(GetOutOfCar, From::Owner);
  REMOTE(ShowGetOutOfCarAnim, From::Owner);
  REMOTE(CrushOnCar, From::Owner);
  // Argument 1, counted from 0, is `idKiller`: the call has to come from the device of the driver
  // whom it names, not from the one who is hit.
  REMOTE(DamageCar, From::OwnerOfViewIn(1));
  OPERATION(WakeUpInWater);
  OPERATION(ResetLastCar);
  OPERATION(EnableLerpScript);
  REMOTE(HideDeadPlayer, From::Owner);
  REMOTE(ChangeSkin, From::Owner);
  REMOTE(animDropAfterFlyDownOnline, From::Owner);
  REMOTE(PlayHealingAnimationOnline, From::Owner);
  REMOTE(StopHealingAnimationOnline, From::Owner);
  REMOTE(SetWinnerIcon, From::Owner);
  remote("SwitchFlag", static_cast<void (PlayerBehavior::*)(bool)>(&PlayerBehavior::SwitchFlag), From::Owner);
  using RaceEnd = void (PlayerBehavior::*)(const std::string&, float);
  remote("NotifyRaceEnded", static_cast<RaceEnd>(&PlayerBehavior::NotifyRaceEnded), From::Owner);
  REMOTE(CircleRPC, From::Owner);
  REMOTE(CheckPointRPC, From::Owner);
  REMOTE(ProgressRPC, From::Owner);
  REMOTE(AskRespawnIndexRPC, From::Owner.AtMost(3));  // the answer goes to all, about all
  REMOTE(RecieveRespawnIndexRPC, From::Master);
  REMOTE(BoostballGoalRPC, From::Owner);

  REMOTE(InitParachute, From::Owner);
  REMOTE(InstantiateBackpackForFreeFall, From::Owner);
  REMOTE(FreeFallStage, From::Owner);
  REMOTE(GetInParachute, From::Owner);
  REMOTE(GetOutParachute, From::Owner);
  REMOTE(StartRessurectionRPC, From::Anyone.If(&IsFromHisParty));
  REMOTE(InterapRessurectionRPC, From::Anyone.If(&IsFromHisParty));

  OPERATION(DelayEnableMortality);
  OPERATION(resetLocal);
  OPERATION(ressurect);
  OPERATION(alreadyDontFly);
  OPERATION(chkWakeUp);
  OPERATION(wakeUpAfterCar);
}

// Being thread_local, each thread has its own set of these events: a listener added on one thread
// hears nothing that is raised on another.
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
  // Has to come before the steps below that use parts the template left empty.
  FindOwnParts();
  ListenToEffects();
  // Read before the buff listeners are added below, so that it holds the maximum without buffs.
  maxHealthDefault = maxHealth();
  if (wearableGraphicManager)
    wearableGraphicManager->OnShowGraphic.Add(this, [this](WearableGraphicType) { ShareMaterial(); });
  if (isMine()) {
    object.name = "MyPlayer_____";
    if (GameController::instance) {
      // The buff manager sits on the match's object, not on the character, so FindOwnParts does
      // not look for it. Copies of other players keep it empty, and outside a match mine does too.
      buffManager = GameController::instance->object.Find<PlayerBuffManager>();
      if (buffManager) buffManager->pBehavior = this;
      for (const auto use :
           {&PlayerBehavior::UseHealthChangeBuff, &PlayerBehavior::UseHealthIncBuff,
            &PlayerBehavior::UseIncomingBodyDamageReductionBuff, &PlayerBehavior::UseIncomingHeadDamageReductionBuff})
        PlayerBuffManager::OnRefreshBuffs.Add(this, use);
      CooldownManager::OnCooldownComplete.Add(this, &PlayerBehavior::CooldownCompleteBuff);
      NetworkSession::OnDisconnect.Add(this, &PlayerBehavior::DisconnectNet);
    }
  } else {
    MoveToLayerOfOthers(object);
  }
  // Comes after the walk above, which would otherwise move this part to the layer of other players
  // if the template gave it some different layer.
  if (CarHitCollider) CarHitCollider->SetLayer(GameLayers::CarHit);

  const Ref<NetPlayer> owner = Owner();
  // From here on `props` has a value, if only an empty one when offline or when the owner is not
  // found. Start reads it without a check.
  props.emplace(owner ? owner->All() : NetProperties(), this);
  if (!settings::offlineMode()) StartRoutine(UpdatePropsInEditor());
}

void PlayerBehavior::FindOwnParts() {
  const auto find = [&]<typename T>(Ref<T>& part) {
    // What the template has filled in stays; only an empty reference is looked up, and it may
    // remain empty if the character has no such part.
    if (!part) part = object.Find<T>();
  };
  find(tController);
  find(cController);
  find(playerStateController);
  find(lerpScript);
  find(lerpScriptCommon);
  find(weaponManager);
  find(ikControl);
  find(effectDisplayer);
  find(productMountManager);
  find(opticalAimer);
  find(areaBehavior);
  find(wearableGraphicSynchronize);
  if (playerMesh) mainRenderer = playerMesh->Find<Renderer>();
  // Both names refer to one object: SetUpMine goes through the first, SetUpCopy through the
  // second.
  eCollider = enemyCollider = object.Descendant("enemyCollider");
}

/// Exhibits and what vehicles hit stay where they are.
void PlayerBehavior::MoveToLayerOfOthers(SceneObject& part) {
  // An inactive part ends the walk on its branch, so its children keep their layers as well.
  if (!part.IsActiveSelf()) return;
  // Only the part itself is spared. The walk still goes on to its children, which are moved unless
  // they carry one of these two layers themselves.
  if (part.Layer() != GameLayers::ShopCar && part.Layer() != GameLayers::CarHit) part.SetLayer(GameLayers::OtherPlayer);
  for (const Ref<SceneObject>& child : part.Children()) MoveToLayerOfOthers(*child);
}

void PlayerBehavior::OnEnable() { lastPosition = object.Position(); }

void PlayerBehavior::OnDisable() { lastPosition = Vector3::Zero; }

void PlayerBehavior::Start() {
  const bool isOffline = settings::offlineMode();
  if (this == MyPlayer().Get()) {
    // A party number of -1 means that he has no party, the same value that ClearProps writes.
    if (!PartyManager::instance || PartyManager::instance->PartyId() == -1) {  // until his party is there
      VoiceService::Transmit(false);
      VoiceService::Listen(false);
    }
    CameraSettings::actionsArray[1].Set(this, &PlayerBehavior::UpdateWeapon);
  }
  if (CritterraController::instance) CritterraController::instance->ConnectNewPlayer(ownerId());
  Humanoid::Start();
  isPrivateRoom = !NetworkSession::roomPassword.empty();
  if (!isOffline) indPlayer = viewId();
  if (isMine()) SetUpMine();
  else SetUpCopy();

  // Outside a match the set-up ends here; everything below may use `match` freely.
  if (!GameController::instance) return;
  GameController& match = *GameController::instance;
  if (match.curTypeGame == TypeGame::normal) SetImLeader(IsLeader(*this));
  match.addPlayerToList(*this);
  StartCheckAnimationMove();
  if (buffManager) buffManager->UseReconnetParameters();
  if (weaponManager) weaponManager->onChangeWeapon.Add(this, &PlayerBehavior::OnChangeWeapon);
  for (const Ref<Collider>& collider : object.FindAllBelow<Collider>(Among::All))
    collidersOnPlayer.emplace_back().SaveProperties(*collider);
  // Called for its side effect only: the first call makes his parachute.
  if (match.curTypeGame == TypeGame::Brawlfields) myParachute();
  // The kill list may already count him as dead when this character is made. He is then marked
  // dead and hidden at once, instead of standing among the living.
  if (match.killList && match.killList->PlayerIsDie(props->playerId)) {
    SetIsDead(true);
    HideDeadPlayer();
  }
  if (IsInTheSky()) lerpScript->ChangeStateSync(StateSync::Fast);
  if (!isMine()) return;

  if (!isOffline) ToggleSearchingClosePlayers(true);
  // He stays hidden in modes that start in a vehicle, and while he still waits at ParkingPlace. On
  // foot at (10, 0, 5) he is shown; at exactly (0, 1000, 0) he is not.
  SetVisiblePlayerBesidesControl(!StartsInVehicle() && object.Position() != ParkingPlace);
  if (TDMManager::isTeamGameType() || GameController::IsPlaying(TypeGame::Brawlfields))
    SetActiveComponentBesidesControl(false);  // until the round begins
}

void PlayerBehavior::SetUpMine() {
  // Added for the own character only, so each device speaks to a newcomer for its own player and
  // not for the copies it holds.
  Room::playerEntered.Add(this, &PlayerBehavior::TellNewcomer);
  // An obstacle on the own character is wanted offline only; online it is switched off.
  if (const Ref<NavigationObstacle> obstacle = object.Find<NavigationObstacle>())
    obstacle->SetEnabled(settings::offlineMode());
  ShowOwnMapIcon();
  enemyWatcher = enemyCollider ? enemyCollider->Find<EnemyWatcher>() : nullptr;
  // Without a watcher `collisionLayer` keeps its default, which is no layer.
  if (enemyWatcher) collisionLayer = enemyWatcher->collisionLayer;
  if (const Ref<Product> skin = ProductConfig::GetEquipedProductByKey(MarketController::keyEquipedSkin))
    ChangeSkin(skin->id);
  ActivateJetpack();
}

void PlayerBehavior::SetUpCopy() {
  // The watcher serves the own character; on a copy it would look around for somebody who plays
  // elsewhere.
  if (const auto watcher = eCollider ? eCollider->Find<EnemyWatcher>() : nullptr) watcher->SetEnabled(false);
  if (cController) cController->SetEnabled(false);  // his own device moves him
  if (playerNickLableScript && !GameController::IsPlaying(TypeGame::race)) {
    playerNickLableScript->SetLable(*this, nick());
    if (GameController::IsPlaying(TypeGame::Brawlfields))
      playerNickLableScript->textField->OwnMaterial().shader = _ravloShader;
  }
  DisableJetpackParticle();
}

void PlayerBehavior::OnChangeWeapon(const Ref<BaseWeapon>& weapon) {
  // With empty hands there is no weapon to choose by, so the last animation set stays.
  if (weapon) ChangePlayerAnimationSet(*weapon);
}

void PlayerBehavior::StartCheckAnimationMove() {
  if (animatorWrapper) animatorWrapper->StartCheck(mainRenderer);
}

// The modes are joined into one mask, so a single call tests for all of them.
bool PlayerBehavior::StartsInVehicle() { return GameController::IsPlaying(TypeGame::race | GameTypes::Armoured); }

// --- Who it is ---

Ref<NetPlayer> PlayerBehavior::Owner() const {
  if (settings::offlineMode()) return nullptr;
  // May be null online too, when the room does not know the number of the owner; callers have to
  // expect that.
  return isMine() ? Ref(NetPlayer::Me()) : Room::Player(ownerId());
}

// Despite its name this runs wherever the game is online, as Wake starts it. Once a second it
// takes over the owner's properties; while no owner is found, the last values stay.
Routine PlayerBehavior::UpdatePropsInEditor() {
  for (;;) {
    co_await Seconds(1);
    if (const Ref<NetPlayer> owner = Owner()) props->Update(owner->All());
  }
}

std::string PlayerBehavior::GetIdParticipant() const {
  // Missing properties and an empty id give the same "-1", so the two cannot be told apart by the
  // result.
  return props && !props->playerId.empty() ? props->playerId : "-1";
}

bool PlayerBehavior::StartPVPInProps() const {
  return NetPlayerExtentions::GetValueByKey(Owner(), PlayerPropsKeys::startPVP, false);
}

void PlayerBehavior::setName([[maybe_unused]] const std::string& name) {
  GameController::instance->addPlayerToList(*this);
  // He is listed in any case. Only the message is left out, for the own character and for
  // everybody in a race.
  if (isMine() || GameController::IsPlaying(TypeGame::race)) return;
  // The text takes the name from his properties through nick(); the parameter is not used.
  const std::string news = Fill(ScriptLocalization::Get("Game_PVP_msg/src_PlayerJoinedGame"), {nick()});
  GameController::instance->addMessageToList(news, 0, Team::None, IdChatType::general);
}

void PlayerBehavior::UpdateParty() {
  if (PartyManager::instance) PartyManager::instance->UpdateList();
}

void PlayerBehavior::DisconnectNet() {
  // Both kinds of aiming end with the connection, so that he is not left looking through a scope.
  if (isSniperModeEnabled()) HideOpticalAimer();
  StopAdditionalAiming();
}

// --- What the player tells the others ---

void PlayerBehavior::ClearProps() {
  using Keys = PlayerPropsKeys;
  // The keys below are grouped by the type of their value, as a reader asks for a key with a
  // default of a certain type. A new key belongs in the group of its type.
  const auto write = [](std::string_view key, Value value) {
    NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), key, std::move(value));
  };
  for (const std::string_view text :
       {Keys::boots, Keys::armor, Keys::skin, Keys::carSkin, Keys::defaultWeapon, Keys::hat, Keys::utils, Keys::weapon,
        Keys::itemWeaponExport, Keys::reductionDamageBodyParameters, Keys::reductionDamageHeadParameters})
    write(text, {});
  for (const std::string_view number :
       {Keys::carWeAreInId, Keys::netGroupId, Keys::privateCarId, Keys::stackZombieBoost})
    write(number, 0);
  for (const std::string_view flag :
       {Keys::hasCar, Keys::hasWeapon, Keys::isInCar, Keys::startPVP, Keys::isReadyForRound, Keys::awaitsStart,
        Keys::reductionDamageBodyIsAllWeapon, Keys::reductionDamageHeadIsAllWeapon})
    write(flag, false);
  write(Keys::reductionDamageBodyValuePercent, 0.0f);
  write(Keys::reductionDamageHeadValuePercent, 0.0f);
  write(Keys::killerId, -1);  // 0 would be read as a killer, and as a party that all of them share
  write(Keys::partyId, -1);
  write(Keys::privateCarPosition, Vector3::Zero);
  // Four zeros are no valid rotation, unlike the identity, so this cannot be mistaken for the
  // rotation of a parked car.
  write(Keys::privateCarRotation, Quaternion(0, 0, 0, 0));
  // Walks through the members of the enum, so a place added there is cleared without a change
  // here.
  for (const auto& [place, number] : MembersOf(WearableGraphicType()).All()) {
    write(WearableGrapichInitialisation::GetKeyMesh(static_cast<WearableGraphicType>(number)), {});
    write(WearableGrapichInitialisation::GetKeyMaterial(static_cast<WearableGraphicType>(number)), {});
  }
}

void PlayerBehavior::UpdateWearingPropsHashtable() {
  const auto tell = [](std::string_view key, std::string_view subCategory) {
    const Ref<Product> worn = ProductConfig::GetEquipedProductFromMarket(subCategory);
    // Where nothing is worn an empty value is written, so that the id of an item taken off does
    // not linger with the others.
    NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), key, worn ? Value(worn->id) : Value());
  };
  tell(PlayerPropsKeys::armor, "Body");
  tell(PlayerPropsKeys::hat, "Hats");
  tell(PlayerPropsKeys::boots, "Boots");
}

void PlayerBehavior::UpdateCarProps(bool isInCar, int vehicleId) {
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::isInCar, isInCar);
  // The pair has to be told together: ClearProps writes false and 0 for somebody who is in no
  // vehicle.
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::carWeAreInId, vehicleId);
}

// --- The end ---

void PlayerBehavior::OnDestroy() {
  // Noted at the start, because leaving the vehicle below may clear `_currentCar` before the seats
  // are refreshed.
  const bool wasRiding = bool(_currentCar);
  // The parachute is an object of its own on the network, so only the owner's device removes it,
  // and for everybody.
  if (_myParachute && isMine()) Network::Destroy(_myParachute->object);
  // Raised while he is still in the match's lists, so listeners can look him up there; LeaveMatch
  // comes later.
  OnDestroyPlayer(*this);
  UpdateParty();
  if (this == MyPlayer().Get()) {
    HideOpticalAimer();
    StopAdditionalAiming();
    if (WalkWindow::instance && WalkWindow::instance->joystickWalk)
      WalkWindow::instance->joystickWalk->ResetParameters();
    // The ways summed up in these four fields would be lost with the object, so they are handed to
    // the achievements now.
    for (const auto& [deed, way] : {std::pair(Deed::TravelOnFoot, &traveledDistanceOnFoot),
                                    {Deed::TravelInCar, &traveledDistanceInCar},
                                    {Deed::TravelInAir, &traveledDistanceInAir},
                                    {Deed::TravelInWater, &traveledDistanceInWater}})
      AchievementsManager::CountWay(deed, *way, 1);
  } else if (_currentCar && !_currentCar->IsDying() && !_currentCar->haveDriver()) {
    // Reached for a character other than mine whose vehicle is not dying and has no driver. It is
    // set on the ground before he gets out, as nobody is left to steer it.
    _currentCar->PutCarOnGround();
    _currentCar->GetOut(*this, false);
  }
  // Comes after he has got out, so that the seats are counted without him.
  if (wasRiding && CarSitPointManager::instance) CarSitPointManager::instance->Refresh();
  TargetDetector::RemoveFromTargetList(*this);
  if (GameController::instance) LeaveMatch();
  Humanoid::OnDestroy();
}

void PlayerBehavior::LeaveMatch() {
  GameController& match = *GameController::instance;
  if (CritterraController::instance) CritterraController::instance->ForgetPlayer(*this);
  // Compares the character, not the key, so he is found under whatever key he was entered.
  const auto isMe = [&](const auto& entry) { return entry.second.Get() == this; };
  std::erase_if(match.actualPlayers, isMe);
  std::erase_if(match.ignoredPlayers, isMe);
  match.removePlayerFromList(*this);
  // Has to follow the removal, or the one who leaves could be elected again.
  if (match.curTypeGame == TypeGame::normal) ElectLeader();
}
