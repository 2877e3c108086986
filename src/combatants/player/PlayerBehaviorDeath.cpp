// What every copy of a player does when he dies. The kill is counted and told in PlayerBehaviorKills.cpp.

#include "backend/bundles/AssetBundleCommander.h"
#include "buffs/PlayerBuffManager.h"
#include "buffs/sources/BuffController.h"
#include "combatants/animation/IKControl.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/health/RagdollController.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/movement/TriggerEnterCollector.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/KillCameraController.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "devtools/testing/TestSceneController.h"
#include "engine/core/Clock.h"
#include "engine/physics/CharacterController.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/start/Device.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/markers/PointerPanel.h"
#include "hud/messages/MessageWindow.h"
#include "hud/results/DeathMessage.h"
#include "hud/results/DeathWindowManager.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/status/rednessScreen.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/pickup/PlayerDropManager.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchEquipManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/KillConfirmController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "progression/levels/LevelManager.h"
#include "social/party/PartyManager.h"
#include "social/party/PartyWatcher.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/explosives/GrenadeWeapon.h"
#include "weapons/explosives/OnChargeExplosion.h"
#include "weapons/firing/BaseWeapon.h"
#include "world/map/MapWindow.h"

namespace {

/// Weak devices keep the body.
Ref<RagdollController> TakeRagdoll() {
  // Null tells both callers to stop before they hide the body, so the player's own model stays in
  // view.
  if (Device::indexWeakDevice() > 1 || !PoolManager::instance) return nullptr;
  return PoolManager::instance->TakeFromPool<RagdollController>(RagdollController::Pool);
}

// TellOfDeath asks this to choose between StayDead and a timed respawn. In the test mode players
// come back as in other modes.
bool IsRoyaleDeath() {
  return GameController::IsPlaying(TypeGame::Brawlfields) && !BrawlfieldsController::testModeRAVLO();
}

}  // namespace

/// A killer sees his victim fall at once. What counts or tells of the death waits for the victim's own game.
void PlayerBehavior::Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
                          const std::string& weaponId, const CallInfo& info) {
  // An info that is set marks a call from the network; an empty one comes from this device. For a
  // player who is away, a death decided here is dropped, while one that was sent still counts.
  if (!info && IsAway()) return;
  NoteHitBy(iKillerId);
  const bool isSaidByOwner = info && !isMine();  // his state, which says that nobody can help, may come later
  ResetEffects();
  StopActing();
  if (!isSaidByOwner && canResurrect()) {
    // Another device may not decide whether he dies or goes down, so it stops here and waits for
    // the owner. In the owner's game a downed player whom somebody can still help is not killed by
    // a further call; otherwise he goes down now.
    if (!isMine() || waitingResurrection) return;
    lastDamagePlayerId = iKillerId;  // not every death comes with a blow
    return OnStartWaitingResurrection();
  }
  if (isMine()) {
    // Ends the downed state before the death, so that the hidden controls come back and the
    // countdown flag does not outlive him.
    if (waitingResurrection) OnStopWaitingResurrection();
    if (MapWindow::instance && MapWindow::instance->worldMapShow)
      GameController::instance->showWindowGame();  // closes it
  }
  isCriticalDamage = criticalDamage;  // of a first hit that kills, only this tells the owner
  // A kill decided on another device makes the victim fall there and is put on the waiting list.
  // When the owner's word comes, KillConfirm settles that guess.
  KillConfirmController& guesses = KillConfirmController::Instance();
  const bool wasGuessed = isSaidByOwner && guesses.KillConfirm(*this);
  // He may have fallen here already. If the owner has now confirmed the guess, what was held back
  // is told; any further call for the same death ends without effect.
  if (isDead()) {
    if (wasGuessed) TellOfDeath(iKillerId, criticalDamage, weaponId);
    return;
  }
  if (buffManager) buffManager->ResetTriggersOnBuffs();
  if (settings::offlineMode()) Clock::SetTimeScale(1);
  CancelRespawn();  // its protection may still be running
  Humanoid::Kill(iKillerId, killerWeaponId, hitPoint, criticalDamage, weaponId, info);
  Fall(iKillerId, killerWeaponId, hitPoint);
  // The owner's word is enough to tell at once, also on devices that had guessed nothing.
  // Otherwise the fall is shown now and the telling is left to a later Kill from the owner.
  if (isMine() || isSaidByOwner) TellOfDeath(iKillerId, criticalDamage, weaponId);
  else guesses.StartWaitConfirm(*this);
}

void PlayerBehavior::Fall(int killerView, const std::string& killerWeaponId, Vector3 hitPoint) {
  // Leaves the car while the flags still say that he rides; the next line then clears them for the
  // helicopter as well.
  if (_currentCar) GetOutOfCar(false);
  inCar = inHelic = false;
  SwitchOnPlayerColliders(false);
  SetIsShooting(false);
  ShowKill(DamageType::Non);
  SetShown(_pointer, false);
  // Three views of one death: the victim's game runs DieHere, the killer's may throw a ragdoll,
  // and on other devices ShowKill above has to do.
  if (isMine()) DieHere(killerView, killerWeaponId, hitPoint);
  else if (IsMyView(killerView)) FallBeforeKiller(*MyPlayer());
  if (animatorWrapper) animatorWrapper->BlockAnimation(5);
  EndDrop();
}

/// The one place where a death counts: in each game once, as the victim's own says it.
void PlayerBehavior::TellOfDeath(int killerView, bool isHeadShot, const std::string& weaponId) {
  TellOfKill(killerView, isHeadShot, weaponId);
  if (isMine()) ShowDeathWindow(killerView);
  else CountDeathOfAnother(killerView);
  // Raised before the leaderboard is drawn again, so that the new number is on it.
  ++DeathCount;
  if (PvPLeaderbord::instance) PvPLeaderbord::instance->Refrash();
  UpdateParty();
  OnDead(*this);
  RiseEvent(this, "OnPlayerDeath", {killerView});
  constexpr float fall = 0.5f;
  // ShowKill has run by now and may have changed timeForRespawn. With 3 seconds there, resetLocal
  // comes after 3.5, the half second being for the fall. In a battle royale no respawn is planned.
  if (IsRoyaleDeath()) StartRoutine(StayDead());
  else CallLater("resetLocal", fall + timeForRespawn);
}

// A death that this device has guessed does not count until the owner confirms it.
bool PlayerBehavior::HasDied() const { return isDead() && !KillConfirmController::Instance().IsWaiting(*this); }

void PlayerBehavior::FollowOwner(bool isDeadThere, int health, double time) {
  // Brings a copy in line with the owner's state when the two disagree. The info names the owner
  // as sender, so Kill takes it as his word and does not ask whether he can be helped. Neither a
  // blow nor a weapon is known here.
  if (isDeadThere && !isDead()) {
    Kill(NoBlow, "", Vector3::Zero, false, NoWeapon, {ownerId(), time, netView()});
  } else if (!isDeadThere && isDead()) {
    LiveOn();
  }
  // Comes last, so that the owner's number is applied over whatever Kill or LiveOn has left.
  SetHealth(health);
}

void PlayerBehavior::LiveOn() {
  // Ragdolls come from a pool and this one may have gone to another player since, so it is hidden
  // just when it still shows him.
  if (myRagdoll && myRagdoll->player.Get() == this) myRagdoll->Hide();
  Respawn(object.Position(), object.Rotation());
  // The pending call is dropped because ressurect runs right here; otherwise it would run a second
  // time later.
  CancelCalls("ressurect");
  ressurect();  // nothing protects him
}

/// While he still lives: the dead do not get up from a stun, and would stay in it after their respawn.
void PlayerBehavior::ResetEffects() {
  ResetBleeding();
  ResetBlinding();
  if (IsStunned()) ResetStun();
  RemoveBuffSpeedNegative();
}

/// Also who only goes down.
void PlayerBehavior::StopActing() {
  // On the other devices stopping his shots is all there is to do. Camera, sticks, cooldowns and
  // triggers below belong to the player's own game.
  if (!isMine() && Weapon()) Weapon()->StopOnlineShoot();
  if (!isMine()) return;
  weaponManager->ResetCooldownDash();
  weaponManager->ResetApplicationDash();
  if (lerpScript) lerpScript->isTeleported = true;
  if (MessageWindow::instance) MessageWindow::instance->ToggleBlindingPanel(false);
  if (tController && tController->joyScript) tController->joyScript->ResetParameters();
  if (TPSCamera::instance) TPSCamera::instance->ResetObserve();
  isShootingFromButton = false;
  if (buffController) buffController->CancelBuff();
  if (playerStateController) {  // switched off, they would not learn that he has left what is around him now
    playerStateController->canLieDownTriggerEnterCollector->ClearCollidersInside();
    playerStateController->canStandUpTriggerEnterCollector->ClearCollidersInside();
  }
  if (ikControl) ikControl->ikActive = false;
  // If he was helping up a mate, he lets go, and all devices are told that the mate is free for
  // another helper.
  InterapRessurection();
  if (auto* grenade = dynamic_cast<GrenadeWeapon*>(Weapon().Get())) grenade->StopWaitForThrowGrenadeAnimation(true);
  if (Weapon()) Weapon()->StopWaitingAnimationBeforeHit();
}

void PlayerBehavior::ShowKill(DamageType damage) {
  if (weaponManager) weaponManager->SetVisibleWeapon(false);
  Humanoid::ShowKill(damage);
  // In these modes the game mode sets the wait for each team. A time of zero or less leaves the
  // previous one in force. This must come before the death window gets the time below.
  if (GameController::IsPlaying(GameTypes::Clocked)) {
    const float time = GameController::instance->CurrentGameMode().GetTimeForRespawn(_localTeam);
    if (time > 0) timeForRespawn = time;
  }
  if (isMine() && !GameController::IsPlaying(TypeGame::Brawlfields) && DeathWindowManager::instance)
    DeathWindowManager::instance->SetRespawnTime(timeForRespawn);
  // A respawn still planned from before would bring him back too early. TellOfDeath plans the new
  // one.
  CancelCalls("resetLocal");
}

// --- On his own device ---

void PlayerBehavior::DieHere(int killerView, const std::string& killerWeaponId, Vector3 hitPoint) {
  // Null when the zone killed him or the killer is gone; the ragdoll, the camera and the death
  // window each accept that.
  const Ref<PlayerBehavior> killer = FindPlayer(killerView);
  if (cController) {
    // The controller must be on for the body to drop to the ground. The routine started next
    // switches it off again.
    cController->SetEnabled(true);
    StartRoutine(CheckMovementAfterDead());
  }
  GameController::instance->SwitchInterface(false);
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::killerId, killerView);
  FallAsMyRagdoll(killer, killerWeaponId, hitPoint);
  OnMyDeath();
  HideOpticalAimer();
  StopAdditionalAiming();
  if (killerView != KilledByZone) playerDeadReputationReduce = true;
  if (GameTopWindow::instance) GameTopWindow::instance->SetIsDeath(true);
  if (rednessScreen::inst) rednessScreen::inst->ResetMark();
  if (InventoryUI::instance) InventoryUI::instance->Close();
  settings::updateKolDead(settings::tekKolDead + 1);
  ++GameController::instance->offlineKolDied;

  const Ref<KillCameraController>& killCamera = KillCameraController::instance;
  // Offline there is neither a kill camera nor a count for the mode.
  if (!settings::offlineMode()) {
    CountMyDeathForTheMode(killerView);
    if (TPSCamera::instance) TPSCamera::instance->SetCamera(BaseCamera::CameraType::Kill, nullptr, true);
    if (killCamera) killCamera->EnterKillCamera(killer);
  }
  OnDeadMyPlayer();
  GameController::instance->KillPlayer();
}

void PlayerBehavior::ShowDeathWindow(int killerView) {
  const Ref<KillCameraController>& killCamera = KillCameraController::instance;
  // Called from TellOfDeath, after DieHere has entered the kill camera. Without a camera that is
  // in the game, no window appears.
  if (!killCamera || !killCamera->inGame || !DeathWindowManager::instance) return;
  const Ref<PlayerBehavior> killer = FindPlayer(killerView);
  DeathWindowManager::instance->SetKillerInfo(killer);
  // No killer, or he himself: then it is told as a mishap instead of a kill.
  if (!killer || killer.Get() == this) TellOfMishap(killerView);
  DeathWindowManager::instance->ShowWindow();
}

void PlayerBehavior::OnMyDeath() {
  ++GameRoundStatistic::Instance().DeathsPerRound;
  // In a battle royale the equipment flag and the grenade cooldown are left alone.
  if (!GameController::IsPlaying(TypeGame::Brawlfields)) {
    DeathMatchEquipManager::Instance().isEquipItems = false;
    if (InventoryController::instance) InventoryController::instance->grenadeCooldown.Reset();
  }
  if (const Ref<BaseWeapon> weapon = Weapon()) {
    weapon->SetIsReloading(false);
    weapon->StopShoot();
  }
}

/// The body still falls; once it lies, nobody runs into it any more.
Routine PlayerBehavior::CheckMovementAfterDead() {
  // Compares his place in one frame with that in the next and ends when both are equal. The far
  // starting point just lets the first round run.
  for (Vector3 last{-1000, -1000, -1000}; last != object.Position(); co_await NextFrame()) last = object.Position();
  // He may have respawned while this was waiting, and then needs his controller.
  if (isDead()) cController->SetEnabled(false);
}

void PlayerBehavior::FallAsMyRagdoll(const Ref<PlayerBehavior>& killer, const std::string& killerWeaponId,
                                     Vector3 hitPoint) {
  myRagdoll = TakeRagdoll();
  if (!myRagdoll) return;
  SetVisiblePlayerBesidesControl(false);
  myRagdoll->SpawnPlayerCloneDoll(*this, nullptr);
  // The player's controller is still on while the body falls, and the doll starts in the same
  // place; without this the two would push each other.
  myRagdoll->IgnoreCollider({cController});
  const Ref<BaseWeapon> weapon = killer ? killer->Weapon() : nullptr;
  if (!weapon) return;
  // An explosion pushes from the hit point, with the numbers of the weapon named by its id. Any
  // other weapon pushes along the line from its muzzle point, or from the weapon itself if it has
  // none.
  if (DamageTypeOf(*weapon) == DamageType::Explosive) UseExplosionForceOnMyRagdoll(killerWeaponId, hitPoint);
  else UseWeaponForceOnRagdoll(*weapon, *myRagdoll, weapon->pointForShoot ? *weapon->pointForShoot : weapon->object);
}

// --- On the devices of the others ---

void PlayerBehavior::CountDeathOfAnother(int killerView) {
  PlayerBuffManager::OnNewKill();
  OnNewKillAction(killerView, GetIdParticipant());
  // On the killer's device the victim's drop is carried out and the kill is credited; other
  // devices skip both.
  if (IsMyView(killerView)) {
    if (ChestController::instance)
      object.Find<PlayerDropManager>()->Execute({MyPlayer(), InventoryController::Inventory()});
    if (TestSceneController::instance) ++TestSceneController::instance->KillCount;
    CountKillOfMine();
  } else if (lastDamageInfo.weaponType != WeaponType::Non && lastDamageInfo.playerID != killerView) {
    ResetLastDamageInfo({.playerID = -1, .timeOfRespawn = 0});
  }
  // The marker is set first, whether or not there is an icon. The map icon goes off just when the
  // party manager has taken the marker, so the place is not shown twice.
  if (PartyManager::instance && PartyManager::instance->SetDeadMarker(props->playerId, object.Position()) &&
      iconMiniMap)
    iconMiniMap->SetEnabled(false);
}

void PlayerBehavior::FallBeforeKiller(PlayerBehavior& killer) {
  // A killer at the wheel gets no ragdoll; the victim's own body stays visible.
  myRagdoll = killer.IsDriver() ? nullptr : TakeRagdoll();
  if (!myRagdoll) return;
  SetVisiblePlayerBesidesControl(false);
  myRagdoll->SpawnPlayerCloneDoll(*this, killer);
  const Ref<BaseWeapon> weapon = killer.Weapon();
  // The doll still falls after an explosion, but gets no push from the weapon in the killer's
  // hand.
  if (!weapon || killerInfo.damageType == DamageType::Explosive) return;
  // This runs in the killer's own game, so his shooting camera gives the direction; the weapon
  // stands in when there is no camera.
  UseWeaponForceOnRagdoll(*weapon, *myRagdoll,
                          TPSCamera::instance ? TPSCamera::instance->cameraForShoot->object : weapon->object);
}

// --- The body ---

void PlayerBehavior::UseWeaponForceOnRagdoll(const BaseWeapon& weapon, RagdollController& ragdoll,
                                             const SceneObject& aim) {
  // The aim gives start and direction of the line, while the weapon gives its reach, its own
  // position and the strength.
  ragdoll.Strike({aim.Position(), aim.Forward()}, weapon.maxDistance, weapon.object.Position(), weapon.impulseForce);
}

void PlayerBehavior::UseExplosionForceOnMyRagdoll(const std::string& weaponId, Vector3 hitPoint) {
  constexpr float share = 0.5f;
  // Empty for one who dies while downed, since KillByLastDamager passes no killer weapon; his doll
  // gets no blast.
  if (weaponId.empty()) return;
  // The blast is read from the prefab of the weapon's charge. If one link of that chain is
  // missing, nothing is pushed. Both forces are halved, so 800 becomes 400, while the radius stays
  // whole.
  const auto weapon = AssetBundleCommander::GetAsset<BaseWeapon>(AssetBundleCommander::AB_WEAPON_PREFABS, weaponId);
  const Ref<SceneObject> projectile = weapon ? weapon->charge.chargePrefab : nullptr;
  if (const Ref<OnChargeExplosion> blast = projectile ? projectile->Find<OnChargeExplosion>() : nullptr)
    RagdollController::Blast(hitPoint, blast->explosionRadius, blast->explosionForce * share,
                             blast->explosionUpForce * share);
}

void PlayerBehavior::SwitchOnPlayerColliders(bool isOn) {
  // Switching off remembers which parts were on, and switching on gives each part that remembered
  // state. A second switching off, as HideDeadPlayer does after Fall, finds them off already and
  // leaves the memory alone.
  for (PlayerCollider& part : collidersOnPlayer) {
    if (!part.collider) continue;
    if (isOn) part.collider->SetEnabled(part.isEnabled);
    else if (part.collider->IsEnabled()) {
      part.isEnabled = true;
      part.collider->SetEnabled(false);
    }
  }
}

void PlayerBehavior::HideDeadPlayer() {
  SetVisiblePlayerBesidesControl(false);
  SwitchOnPlayerColliders(false);
}

/// In a battle royale.
Routine PlayerBehavior::StayDead() {
  co_await Seconds(5);
  if (GameTopWindow::instance && GameTopWindow::instance->deathMessagePanel)
    GameTopWindow::instance->deathMessagePanel->Hide();
  if (const Ref<BrawlfieldsController> royale = BrawlfieldsController::instance) {
    // The victim's own game goes on to the result of the match. On other devices the team info is
    // brought up to date if there is a party watcher.
    if (isMine()) royale->ResultMatch();
    else if (PartyWatcher::CheckInstance()) royale->UpdateTeamInfo();
  }
  if (isMine()) {
    LevelManager::SetAddExpirianceimmediately(true);
    PartyWatcher::Init();
  }
  co_await Seconds(5);
  // Ten seconds after the death. If he lives again by then, his body must not be hidden.
  if (isDead()) RPC("HideDeadPlayer", To::Others);
}
