/*
 * Scatters copies of one zombie over randomly drawn markers, then checks twice a second how far
 * each stands from the camera. Bullets wear a figure down through GetDamage, while a vehicle's
 * touch is deadly at once. Kill does not remove the body: it marks him dead, and ManageZombies
 * destroys him once the camera is out of range.
 */
#include "npc/mobs/FakeZombie.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "foundation/start/Device.h"
#include "missions/achievements/AchievementsManager.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(FakeZombie, Mortal) {
  FIELD(fakeZombieAnimator).Required();
  FIELD(audioSource).Required();
  FIELD(colliders).Required();
  FIELD(getDamageClips);
  FIELD(killClips);
}

DESCRIBE(FakeZombieManager, Component) {
  FIELD(zombieCount);
  FIELD(enableZombieDistance);
  FIELD(zombiePoints).Required();
  FIELD(zombiePrefab).Required();
}

// --- One of them ---

bool FakeZombie::IsZombie() const { return bool(object.FindAbove<FakeZombieManager>()); }

// The manager calls this right after copying, so a figure starts with full health whatever the
// prefab held.
void FakeZombie::Init() {
  Mortal::Init();
  SetHealth(maxHealth());
  SetIsDead(false);
  colliders->SetActive(true);
}

// ManageZombies switches figures off and on with distance, so the pose is set again at each
// return.
void FakeZombie::OnEnable() { fakeZombieAnimator->SetTrigger("PoseStandUp"); }

void FakeZombie::OnTriggerEnter(Collider& other) {
  // The collider may belong to a part of the vehicle, hence the search upwards. An empty vehicle
  // kills as well, but in nobody's name.
  const Ref<EntityBehavior> vehicle = other.object.FindAbove<EntityBehavior>();
  const Ref<Humanoid> driver = vehicle ? vehicle->getMainHuman() : nullptr;
  if (vehicle) DieBy(driver ? driver->viewId() : NoKiller);
}

void FakeZombie::GetDamage(float damage, DamageType, int iKillerId, Vector3, std::optional<Vector3>, int,
                           const std::string&) {
  if (isDead()) return;
  SetHealth(health() - Truncated(damage));
  if (health() < 1) DieBy(iKillerId);
  else if (!getDamageClips.empty()) audioSource->PlayOnce(Random::Shared().Pick(getDamageClips));
}

void FakeZombie::Kill(int iKillerId, const std::string&, Vector3, bool, const std::string&, const CallInfo&) {
  // A second call would count the deed again and replay the fall.
  if (isDead()) return;
  if (IsZombie() && PlayerBehavior::IsMyView(iKillerId)) AchievementsManager::Count(Deed::KillZombie);
  SetHealth(0);
  SetIsDead(true);
  diedAt = Clock::GameTime();
  fakeZombieAnimator->SetTrigger("Die");
  if (!killClips.empty()) audioSource->PlayOnce(Random::Shared().Pick(killClips));
  colliders->SetActive(false);
}

// --- All of them ---

void FakeZombieManager::Start() {
  zombiePoints->SetActive(false);
  if (Device::indexWeakDevice() < 2) InitZombies();
}

void FakeZombieManager::InitZombies() {
  // The flag is set before the work, so a repeated call places nobody and starts no second
  // routine.
  if (std::exchange(_initialized, true)) return;
  std::vector<Ref<SceneObject>> free = zombiePoints->Children();
  // With 50 wanted and 30 markers this gives 30, so Pick never meets an empty list. Each drawn
  // marker is struck off, so no two figures share one.
  zombieCount = std::min(zombieCount, static_cast<int>(free.size()));
  for (int i = 0; i < zombieCount; ++i) {
    const Ref<SceneObject> marker = Random::Shared().Pick(free);
    std::erase(free, marker);
    InstantiateZombie(*marker);
  }
  StartRoutine(ManageZombies());
}

void FakeZombieManager::InstantiateZombie(const SceneObject& marker) {
  FakeZombie& zombie = Copy(
      *zombiePrefab, {.name = "", .parent = &object, .position = marker.Position(), .rotation = marker.Rotation()});
  zombieList.push_back(zombie);
  zombie.Init();
}

Routine FakeZombieManager::ManageZombies() {
  for (;; co_await Seconds(0.5)) {
    const Ref<TPSCamera>& camera = TPSCamera::instance;
    for (Ref<FakeZombie>& zombie : zombieList) {
      // Without a camera everybody counts as far away.
      const bool isNear =
          camera && Distance(camera->object.Position(), zombie->object.Position()) < enableZombieDistance;
      // Near ones stay on, dead or alive. Far ones are switched off if alive and destroyed if
      // dead.
      if (isNear || !zombie->isDead()) zombie->object.SetActive(isNear);
      else Destroy(std::exchange(zombie, nullptr)->object);
    }
    // The loop leaves a null for each destroyed figure, since erasing there would invalidate its
    // iteration.
    std::erase(zombieList, nullptr);
  }
}
