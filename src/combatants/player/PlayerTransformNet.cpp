/*
 * Carries a player's condition from his owner to the copies, on top of the positions that
 * SyncTransformNet handles. The owner's WriteState packs it into three integers; ReadState and
 * ReadPlayer take it out in the same order and apply it to the copy. Update plays jumps on the
 * copy from the flag that ReadState left, and EndJump closes them after a set time or when a
 * forced position arrives. Ordinary positions are then ignored until the copy has come near its
 * goal.
 */
#include "combatants/player/PlayerTransformNet.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "match/GameController.h"
#include "net/sync/DataPacker.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(PlayerTransformNet, SyncTransformNet) {}

namespace {

// The limits set the width of each packed field, so writer and reader must share them: 180 takes 8
// bits and 1500 takes 11. A changed width would shift all the fields behind it.
constexpr int MAX_HEALTH = 1500, MAX_ARMOR = 560, MAX_ANGLE = 180, MAX_KILLS = 127, MAX_STATES = 10, MAX_PERCENT = 100,
              MAX_INCREMENT = 20, MAX_NUMBER = 65'535;

constexpr int mostHealth = 100'000;  // that is believed

}  // namespace

void PlayerTransformNet::Wake() {
  SyncTransformNet::Wake();
  if (!player) player = object.Find<PlayerBehavior>();
  if (!_thirdPersonController) _thirdPersonController = object.Find<ThirdPersonController>();
}

void PlayerTransformNet::Start() {
  SyncTransformNet::Start();
  if (isMine) isTeleported = true;  // until he has spawned
}

// --- The owner writes ---

void PlayerTransformNet::WriteState(StateWriter& state) {
  SyncTransformNet::WriteState(state);
  PlayerBehavior& me = *player;
  // An increment that is too large is sent as 0, not cut down to the limit.
  if (incrementHealth > MAX_INCREMENT) incrementHealth = 0;

  DataPacker packed(3);  // 92 bits
  // Shifted by 90 so that no sign has to be packed: a pitch of -10 travels as 80, and ReadPlayer
  // takes the 90 off again.
  packed.PackInt(Pitch() + 90, MAX_ANGLE);
  packed.PackBool(me.isDead());
  packed.PackInt(me.health(), MAX_HEALTH);
  packed.PackInt(me.armor(), MAX_ARMOR);
  packed.PackInt(me.Points(), MAX_KILLS);
  packed.PackInt(me.DeathCount, MAX_KILLS);
  // HasFired moves its stored times along, so it may be asked just once for each state.
  packed.PackBool(HasFired(me));
  packed.PackBool(me.IsImmortal());
  packed.PackInt(static_cast<int>(_thirdPersonController->playerState), MAX_STATES);
  packed.PackBool(me.canResurrect());
  packed.PackBool(me.waitingResurrection);
  packed.PackInt(me.currentResurrectionHP(), MAX_PERCENT);
  packed.PackInt(me.reduceArmorProcent, MAX_PERCENT);
  packed.PackInt(me.reduceHelmetProcent, MAX_PERCENT);
  packed.PackBool(_thirdPersonController->needSprintAnimation);
  packed.PackBool(me.jetpackShow());
  packed.PackBool(me.jetpackParticleShow());
  packed.PackInt(me.HelperNumber(), MAX_NUMBER);

  state.Write(_isJumpingLocal, me.maxHealth(), packed.GetInt(0), packed.GetInt(1), packed.GetInt(2), incrementHealth,
              me.RoundScore());
}

int PlayerTransformNet::Pitch() const {
  if (!TPSCamera::instance || !TPSCamera::instance->mainCamera) return 0;
  const int angle = static_cast<int>(TPSCamera::instance->mainCamera->object.EulerAngles().x);
  // Brings the upper half of the circle below zero: 350 degrees become -10.
  return angle > 180 ? angle - 360 : angle;
}

/// One record after each landing says so.
bool PlayerTransformNet::SendNeedAssignForcePosition() {
  const bool wasJumping = _isJumpingLocal;
  // WriteState sends this same flag, so the others learn of a jump only after it was sampled here.
  _isJumpingLocal = _thirdPersonController->IsJumping();
  return wasJumping && !_isJumpingLocal;
}

// --- The others read ---

void PlayerTransformNet::ReadState(StateReader& state) {
  SyncTransformNet::ReadState(state);
  const bool wasJumping = std::exchange(_isJumpingLocal, state.Read<bool>());
  if (wasJumping && !_isJumpingLocal) MarkLanding();  // the record that said so may have been lost
  player->SetMaxHealth(std::clamp(state.Read<int>(), 1, mostHealth));
  const int first = state.Read<int>(), second = state.Read<int>(), third = state.Read<int>();
  DataPacker packed({first, second, third});
  incrementHealth = std::clamp(state.Read<int>(), 0, MAX_INCREMENT);
  ReadPlayer(packed, state.Time());
  player->SetRoundScore(state.Read<int>());
}

void PlayerTransformNet::ReadPlayer(DataPacker& packed, double time) {
  PlayerBehavior& copy = *player;
  yCameraAngle = static_cast<float>(packed.UnPackInt(MAX_ANGLE) - 90);
  // Taken out even if the guess below has no use for it, since a skipped field would spoil the
  // ones that follow.
  const bool isDead = packed.UnPackBool();
  const int health = packed.UnPackInt(MAX_HEALTH);
  // If the copy may know more than a state of this time, the owner's health only bounds its guess,
  // and isDead is not applied.
  if (copy.MayKnowMoreThan(time)) copy.BoundGuess(health, time);
  else copy.FollowOwner(isDead, health, time);
  copy.SetArmor(packed.UnPackInt(MAX_ARMOR));

  const int points = packed.UnPackInt(MAX_KILLS);
  if (points != copy.Points()) {
    copy.SetPoints(points);
    // Comes after SetPoints, so that the new score counts when the leader is decided.
    if (GameController::IsPlaying(TypeGame::normal)) copy.SetImLeader(PlayerBehavior::IsLeader(copy));
  }
  copy.DeathCount = packed.UnPackInt(MAX_KILLS);
  const bool isShooting = packed.UnPackBool();
  if (isShooting != copy.HoldsTrigger()) copy.SetIsShooting(isShooting);
  // His hands are asked themselves: a change of weapons or a seat lets go of the trigger without them.
  if (!copy.isDead() && copy.weaponManager && isShooting != copy.weaponManager->HoldsTrigger())
    copy.weaponManager->Shoot(isShooting, Vector3::Zero);
  copy.SetIsImmortal(packed.UnPackBool());
  // Has to follow the health above, because ShowStance refuses a change for a dead player.
  ShowStance(static_cast<PlayerState>(packed.UnPackInt(MAX_STATES)));

  copy.canResurrectOnline = packed.UnPackBool();
  copy.waitingResurrection = packed.UnPackBool();
  copy.SetCurrentResurrectionHP(packed.UnPackInt(MAX_PERCENT));
  copy.reduceArmorProcent = packed.UnPackInt(MAX_PERCENT);
  copy.reduceHelmetProcent = packed.UnPackInt(MAX_PERCENT);
  const bool isSprinting = packed.UnPackBool();
  if (isSprinting != _thirdPersonController->needSprintAnimation)
    _thirdPersonController->SprintAnimationOnline(isSprinting);
  if (const bool isWorn = packed.UnPackBool(); isWorn != copy.jetpackShow()) copy.SetJetpackShow(isWorn);
  if (const bool burns = packed.UnPackBool(); burns != copy.jetpackParticleShow()) copy.SetJetpackParticleShow(burns);
  copy.FollowHelper(packed.UnPackInt(MAX_NUMBER), time);
}

/// A single shot lasts one frame, and mostly falls between two states. Two of them tell of it, as one may get lost.
bool PlayerTransformNet::HasFired(const PlayerBehavior& me) {
  const Ref<BaseWeapon> weapon = me.Weapon();
  // Yields the time of the state before last. With states at 1.0, 1.1, 1.2 and 1.3, a shot at 1.15
  // is later than 1.0 and then than 1.1, so the last two both report it; the next compares with
  // 1.2 and does not.
  const double since = std::exchange(_stateTimeBefore, std::exchange(_lastStateTime, Clock::GameTime()));
  return me.isShootingFlow() || (weapon && weapon->lastShootTime > since);
}

void PlayerTransformNet::ShowStance(PlayerState stance) {
  const PlayerState shown = _thirdPersonController->playerState;
  // The packed field has room for numbers that are no PlayerState, and the cast lets them through,
  // so they are dropped here.
  if (stance == shown || player->isDead() || !MembersOf(stance).Has(static_cast<int>(stance))) return;
  if (shown == PlayerState::Grabble && stance == PlayerState::Crouch) _thirdPersonController->RevivePlayer();
  else _thirdPersonController->ChangeState(stance);
}

// --- Jumps on a copy ---

void PlayerTransformNet::Update() {
  if (!isMine) {
    if (_isJumpingGlobal != _isJumpingLocal) {
      _isJumpingGlobal = _isJumpingLocal;
      // A jump reported while the last one still plays is marked as shown but not played, nor made
      // up for later.
      if (_isJumpingGlobal && _isEndJump) {
        player->animatorWrapper->Jump();
        _isEndJump = false;
      }
    }
    // Lifts the hold that AssignForcePosition put on ordinary positions.
    if (Distance(object.Position(), _desiredPosition) < deltaY) _isWaitEndJump = false;
    if (!_isEndJump) {
      currentTimeJump += Clock::FrameTime();
      if (currentTimeJump >= timeJump) EndJump();
    }
  }
  SyncTransformNet::Update();
}

void PlayerTransformNet::EndJump() {
  // The timer and a forced position may both end the same jump; the second call must do nothing.
  if (_isEndJump) return;
  player->animatorWrapper->OnJumpEndMultiplayer();
  player->animatorWrapper->SetIsGrounded(true);
  _isEndJump = true;
  currentTimeJump = 0;
}

void PlayerTransformNet::AssignForcePosition(Vector3 position) {
  EndJump();
  // If the owner is still reported in the air, the next Update sees a difference and starts the
  // jump anew.
  _isJumpingGlobal = false;
  _isWaitEndJump = true;
  SyncTransformNet::AssignForcePosition(position);
}

void PlayerTransformNet::AssignPosition(Vector3 position) {
  if (!_isWaitEndJump) SyncTransformNet::AssignPosition(position);
}

void PlayerTransformNet::AssignDefaultParameters() {
  SyncTransformNet::AssignDefaultParameters();
  // Otherwise a hold from before the reset would go on blocking AssignPosition.
  _isWaitEndJump = false;
}
