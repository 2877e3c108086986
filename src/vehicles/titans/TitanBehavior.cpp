/*
 * Keeps a walking mech going from waking to parking. Wake records its values as built, for
 * upgrades to multiply later; GetIn hands it to a driver and enables it; Update then runs steps,
 * jetpack and weapons until the driver is gone, and Disable silences it. Two routines run beside
 * this, one sampling the speed and one hiding the mech after a delay, and each is stopped when the
 * use of the mech changes. The damage trigger and the refilling of fuel are left to the copy whose
 * player rides.
 */
#include "vehicles/titans/TitanBehavior.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "foundation/Smoothing.h"
#include "foundation/runtime/ColliderEvents.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/start/Device.h"
#include "foundation/storage/settings.h"
#include "hud/markers/PointerController.h"
#include "match/GameController.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "vehicles/garage/CarSlot.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "vehicles/titans/TitanAnimatorWrapper.h"
#include "vehicles/titans/TitanController.h"
#include "vehicles/titans/TitanControlls.h"
#include "vehicles/titans/TitanSpawner.h"
#include "vehicles/titans/TitanTargetDetector.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

// Reads the arguments by place, so their order must match the parameters of SetPrivateCarPosition:
// first the position, then the rotation.
bool IsSoundTitanPose(const CallInfo&, Arguments arguments) {
  return lerpTransformNet::IsInTheWorld(arguments[0], arguments[1]);
}

}  // namespace

DESCRIBE(TitanBehavior, EntityBehavior) {
  FIELD(cameraUpOffset);
  FIELD(topTitanPart);
  FIELD(topTitanPartPosition);
  FIELD(bottomTitanPart);
  FIELD(leftArmTransform);
  FIELD(rightArmTransform);
  FIELD(topAnimatorWrapper);
  FIELD(bottomAnimatorWrapper);
  FIELD(titanController);
  FIELD(damageTrigger);
  FIELD(damageLayers);
  FIELD(touchDownDamageRarius);
  FIELD(oneShotSource);
  FIELD(jatpackSource);
  FIELD(moveSource);
  FIELD(brockenSource);
  FIELD(deathAudioClip);
  FIELD(impactClips);
  FIELD(jumpSpeed);
  FIELD(fillJetpackFuelWithTime);
  FIELD(spendJetpackFuelWithTime);
  FIELD(jetpackParticles);
  FIELD(mainWeapons);
  FIELD(additionalWeapons);
  FIELD(mainWeaponsAnimations);
  FIELD(additionalWeaponsAnimations);
  FIELD(mainWeaponReloadAnimation);
  FIELD(additionalWeaponReloadAnimation);
  FIELD(mainWeaponsIsHoming);
  FIELD(additionalWeaponsIsHoming);
  FIELD(timeBetweenMainWeaponShots);
  FIELD(timeBetweenAdditWeaponShots);
  FIELD(cycleShootAnimation);
  FIELD(mainWeaponsMaxTimeToReload);
  FIELD(reloadMainWeaponsTime);
  FIELD(additionalWeaponsShootingTime);
  FIELD(reloadAdditionalWeaponsTime);
  FIELD(spawnFallTime);
  FIELD(fallAudioClip);

  REMOTE(ShowWeaponShot, From::Owner.AtMost(30));
  REMOTE(SetPrivateCarPosition, From::Creator.If(&IsSoundTitanPose));
}

void TitanBehavior::Wake() {
  // A shop car leaves before all of the set-up below, so it has no recorded values and no
  // initialised weapons.
  if (shopCar) return SetEnabled(false);
  ToggleTopRenderers(true);
  EntityBehavior::Wake();
  damageTrigger->onTriggerEnter = [this](Collider& other) { DamageByDamageTrigger(other); };
  InitWeapons();
  initialPosition = object.Position();
  initialRotation = object.Rotation();
  // Taken before any upgrade, because ApplyCarUpgrades counts from these values.
  _initial = {maxHealth(), titanController->moveSpeed, {}, {}};
  for (const Ref<BaseWeapon>& weapon : mainWeapons) _initial.mainWeapons.push_back(weapon->damage);
  for (const Ref<BaseWeapon>& weapon : additionalWeapons) _initial.additionalWeapons.push_back(weapon->damage);
  if (leftArmTransform) initialArmsRotation = leftArmTransform->LocalRotation();
  FullHealthAndArmor();
}

void TitanBehavior::InitWeapons() {
  for (const auto* group : {&additionalWeapons, &mainWeapons})
    for (const Ref<BaseWeapon>& weapon : *group) weapon->Init(collisionLayer, vehicleColliders(), false);
}

void TitanBehavior::Start() {
  EntityBehavior::Start();
  SetIconType("Titan");
  if (isMine()) setIconMiniMap(false);
}

bool TitanBehavior::IsMyRide() { return PlayerBehavior::IsMyCurrentVehicle(this); }

// A height of 0 stands for none given, and becomes 8.
int TitanBehavior::GetBodyHeight() const { return BodyHeight() != 0 ? BodyHeight() : DefaultTitanHeight; }

// --- In use and parked ---

void TitanBehavior::Enable() {
  SetEnabled(true);
  ResetWeapons();
  if (isMine()) {
    CancelResetCarWithDelay();
    titanController->SetEnabled(true);
  }
  // Boarding again without a Disable in between must not leave two samplers writing the same
  // speed.
  _speedSampler.Stop();
  _speedSampler = StartRoutine(SampleSpeed());
}

void TitanBehavior::Disable() {
  ResetWeapons();
  if (isMine() && TitanControlls::instance) TitanControlls::instance->StopReloadAnimation();
  _speedSampler.Stop();
  // With the sampler stopped, nothing else here would bring the speed down.
  currentSpeed = 0;
  StopJetpack();
  if (moveSource) moveSource->volume = 0;
  TargetDetector().StopWatchEnemyTitans();
  EntityBehavior::Disable();
  setIconMiniMap(false);
}

Ref<SceneObject> TitanBehavior::GetIn(Humanoid& player, int n) {
  const Ref<SceneObject> seat = EntityBehavior::GetIn(player, n);
  // Without a seat nothing about the mech changes.
  if (!seat) return nullptr;
  // A hiding still pending from before would carry the mech out of the world with its new driver.
  _hiding.Stop();
  if (player.isMine()) TurnWithTop();
  HandOverToDriver();
  Enable();
  if (player.isMine()) {
    if (PointerController::instance) PointerController::instance->RemovePointer(Ref(object));
    GameController::instance->SwitchInterface(true);
    player.canMove = true;
    if (GameController::IsPlaying(TypeGame::MechdropV2)) TitanSpawner::Instance().ResetTitanSpawnRecharge();
  }
  TargetDetector().StartWatchEnemyTitans();
  setIconMiniMap(!player.isMine());
  if (IsMyRide()) AnalyticsWrapper::LogEvent("Mechdrop_stats", {{"Titan_spawn_stats", object.name}});
  return seat;
}

/// His view comes round behind the whole mech, which is to look where its upper body does.
void TitanBehavior::TurnWithTop() {
  // Both headings are noted first, because turning the whole mech carries its halves along. With
  // the top at 90 degrees and the legs at 30, the mech turns to 90 and both halves still face
  // where they did.
  const Quaternion top = topTitanPart->Rotation(), legs = bottomTitanPart->Rotation();
  object.SetRotation(top);
  topTitanPart->SetRotation(top);
  bottomTitanPart->SetRotation(legs);
}

Ref<SceneObject> TitanBehavior::GetOut(Humanoid& player, bool withAnim) {
  const Ref<SceneObject> exit = EntityBehavior::GetOut(player, withAnim);
  Disable();
  return exit;
}

void TitanBehavior::reset() {
  _hiding.Stop();
  jetpackFuel = 100;
  ShowDamage(false);
  EntityBehavior::reset();
  // PropperlyHideTitan may have switched the controller off.
  titanController->SetEnabled(true);
  ToggleTopRenderers(true);
  for (const Ref<SceneObject>& half : {topTitanPart, bottomTitanPart}) half->SetLocalRotation(Quaternion::Identity);
  bottomAnimatorWrapper->SetTrigger("Reset");
  topAnimatorWrapper->SetTrigger("Reset");
}

void TitanBehavior::PropperlyHideTitan(float delay) {
  // A second call replaces the first, so the delay counts from the latest.
  _hiding.Stop();
  _hiding = CoroutineRunner::Invoke(delay, [self = Ref(this)] {
    // The timer belongs to the runner and not to the mech, which may be gone by the time it fires.
    if (!self) return;
    self->titanController->SetEnabled(false);
    self->object.SetPosition({-1000, -1000, -1000});
  });
}

void TitanBehavior::SetPrivateCarPosition(Vector3 pos, const Quaternion& rot) { object.SetPose(pos, rot); }

TitanTargetDetector& TitanBehavior::TargetDetector() {
  // A detector already on the object is preferred to a new one, and its myTitan is filled in only
  // where it is empty.
  if (!_titanDetector) _titanDetector = object.Find<TitanTargetDetector>();
  if (!_titanDetector) _titanDetector = object.Add<TitanTargetDetector>();
  if (!_titanDetector->myTitan) _titanDetector->myTitan = this;
  return *_titanDetector;
}

std::vector<Ref<Renderer>> TitanBehavior::allTopRenderers() const {
  return topTitanPart->FindAllBelow<Renderer>(Among::All);
}

void TitanBehavior::ToggleTopRenderers(bool enable) {
  for (const Ref<Renderer>& part : allTopRenderers()) part->SetEnabled(enable);
}

void TitanBehavior::ApplyCarUpgrades(float maxSpeedCoef, float weaponMain, float maxHealthCoef,
                                     float additionalWeapon) {
  // Multiplies the value as built and not the present one, so repeated calls do not add up: 1000
  // health at 1.2 is 1200 after the second call too, not 1440. The cast drops any fraction.
  SetMaxHealth(static_cast<int>(static_cast<float>(_initial.maxHealth) * maxHealthCoef));
  titanController->moveSpeed = _initial.maxSpeed * maxSpeedCoef;
  // Entry i was recorded from weapon i in Wake, so neither list of weapons may grow or change its
  // order afterwards.
  for (std::size_t i = 0; i < mainWeapons.size(); ++i) mainWeapons[i]->damage = _initial.mainWeapons[i] * weaponMain;
  for (std::size_t i = 0; i < additionalWeapons.size(); ++i)
    additionalWeapons[i]->damage = _initial.additionalWeapons[i] * additionalWeapon;
  const Ref<PrivateCarManager>& garage = PrivateCarManager::instance;
  if (isMine() && garage && !garage->slots.empty()) garage->slots[0]->LoadAndAddTexture(*this);
}

// --- In each frame ---

void TitanBehavior::Update() {
  if (!haveDriver()) return Disable();  // he has left the match
  SoundSteps();
  ShowJetpack();
  UpdateWeapons();
  // What is above runs on every copy with a driver; the rest is for the rider's own.
  if (!IsMyRide()) return;
  PlaceDamageTrigger();
  FillJetpack();
}

/// Measured and not taken from the controller, so that the other copies know it too.
Routine TitanBehavior::SampleSpeed() {
  constexpr float teleport = 150;
  double lastTime = Clock::GameTime();
  for (Vector3 last = object.Position();;) {
    co_await Seconds(0.1);
    // The exchange hands out the old place and stores the new one, so each step begins where the
    // last ended, even after a jump.
    const Vector3 step = object.Position() - std::exchange(last, object.Position());
    const auto time = static_cast<float>(Clock::GameTime() - std::exchange(lastTime, Clock::GameTime()));
    currentDirection = step.Normalized();
    // A step of 1.2 metres in 0.1 seconds is 12 metres a second, which at a moveSpeed of 12 gives
    // 1. An upgraded mech therefore also reads 1 at its own full speed. A jump of 150 metres or
    // more keeps the previous speed.
    if (const float length = step.Length(); length < teleport && time > 0)  // none in a pause
      currentSpeed = length / time / titanController->moveSpeed;
  }
}

void TitanBehavior::SoundSteps() {
  if (!moveSource) return;
  // Stays 0 in the air, where the sound plays on and fades instead of breaking off.
  float wanted = 0;
  if (titanController->isGrounded) {
    if (!moveSource->IsPlaying()) moveSource->Play();
    wanted = isMine() ? currentSpeed : currentSpeed / 2;
  }
  moveSource->volume = Lerp(moveSource->volume, wanted, ShareInFrame(3));
  // The floor of 0.8 keeps the steps from dropping in tone as the mech slows to a halt.
  moveSource->pitch = std::clamp(Lerp(moveSource->pitch, currentSpeed, ShareInFrame(2)), 0.8f, 1.0f);
}

void TitanBehavior::ShowJetpack() {
  constexpr float silent = 0.01f;
  // A weak device shows the jetpack of the player's own mech only.
  if (!isMine() && Device::isWeakDevice()) return;
  // Fuel is refilled only for the rider, so other copies go by usingJetpack alone.
  const bool thrusts = titanController->usingJetpack && (jetpackFuel > 1 || !isMine());
  for (const Ref<Particles>& flame : jetpackParticles)
    if (thrusts != flame->IsEmitting()) thrusts ? flame->Play() : flame->Stop();
  if (!jatpackSource) return;
  if (thrusts && !jatpackSource->IsPlaying()) jatpackSource->Play();
  const auto rate = static_cast<float>(jetpackParticles.size());
  // The rate grows with the number of flames and doubles for the fade: two flames give 2 on the
  // way up and 4 on the way down.
  jatpackSource->volume = Lerp(jatpackSource->volume, thrusts ? 1 : 0, ShareInFrame(thrusts ? rate : 2 * rate));
  // Easing only approaches 0, so the source is stopped once it is as good as silent.
  if (!thrusts && jatpackSource->volume <= silent) jatpackSource->Stop();
}

// Cuts flames and sound at once, without the fade of ShowJetpack, as the mech is going out of use.
void TitanBehavior::StopJetpack() {
  titanController->usingJetpack = false;
  for (const Ref<Particles>& flame : jetpackParticles) flame->Stop();
  if (jatpackSource) jatpackSource->Stop();
}

void TitanBehavior::PlaceDamageTrigger() {
  // The direction has a length of 1, so while the mech moves the trigger sits one metre ahead on
  // its way, even if the upper body looks elsewhere.
  damageTrigger->object.SetPose(object.Position() + currentDirection, topTitanPart->Rotation());
}

void TitanBehavior::FillJetpack() {
  // On the ground only: at 10 a second an empty tank takes ten seconds. The last step may end
  // slightly above 100, and then the filling stops.
  if (jetpackFuel < 100 && titanController->isGrounded) jetpackFuel += fillJetpackFuelWithTime * Clock::FrameTime();
}
