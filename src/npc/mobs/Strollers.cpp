/*
 * Shows the walkers near the camera with bodies from a pool, while their places are worked out
 * from the shared time alone. A stroller is just a number: StanceOf turns it into a place and a
 * direction. Twice a second KeepNear gives back bodies that IsGone releases and has Dress take
 * others; between those passes Update moves the living ones with Place. The map from number to
 * body is what these steps share.
 */
#include "npc/mobs/Strollers.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/Network.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/start/Device.h"
#include "foundation/storage/settings.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/navigation/BesidePlayer.h"
#include "world/objects/Walkers.h"

DESCRIBE_RECORD(StrollersRound) { FIELD(corners); }

DESCRIBE(Strollers, Component) {
  FIELD(rounds).Required();
  FIELD(onEachRound);
  FIELD(speed);
  FIELD(nearTo);
  FIELD(body).Required();
  FIELD(outfits).Required();
  FIELD(cries);
  FIELD(lastCries);
}

void Strollers::Start() {
  constexpr int most = 40;
  if (settings::offlineMode()) return SetEnabled(false);
  // The pool's size is the limit on bodies at one time: 40, or 20 on weak devices.
  PoolManager::instance->AddNewPoolRec(body->object.name, body->object, Device::isWeakDevice() ? most / 2 : most,
                                       false);
  StartRoutine(KeepNear());
}

void Strollers::Update() {
  for (const auto& [stroller, figure] : _bodies)
    if (!figure->isDead() && figure != _halted) Place(stroller);
}

Routine Strollers::KeepNear() {
  for (;; co_await Seconds(0.5)) {
    const Ref<Camera> view = Camera::Main();
    // This still passes through the half second of waiting in the loop's head.
    if (!view) continue;
    for (int stroller = 0; stroller < std::ssize(rounds) * onEachRound; ++stroller) {
      if (const auto shown = _bodies.find(stroller); shown != _bodies.end()) {
        if (!IsGone(stroller, *view)) continue;
        PoolManager::instance->ReturnToPool(body->object.name, shown->second->object);
        _bodies.erase(shown);
      }
      // Also reached by one whose body was given back just above, so he can rise elsewhere in the
      // same pass.
      if (Distance(StanceOf(stroller).place, view->object.Position()) < nearTo) Dress(stroller);
    }
  }
}

/// Of who lies there nobody shall see that he walks on at once.
bool Strollers::IsGone(int stroller, const Camera& view) const {
  constexpr float margin = 12;
  constexpr double rest = 30;
  const FakeZombie& figure = *_bodies.at(stroller);
  const Vector3 eyes = view.object.Position(), next = StanceOf(stroller).place;
  // Bodies are given below 75 metres and taken back beyond 87, so that one at the edge does not
  // come and go with each pass.
  const bool isFar = Distance(figure.object.Position(), eyes) > nearTo + margin;
  if (!figure.isDead()) return isFar;
  // The dead one has to be far off or have lain for 30 seconds, and in both cases the place where
  // he would walk on must not be near and in view.
  return (isFar || Clock::GameTime() > figure.diedAt + rest) &&
         !(Distance(next, eyes) < nearTo && view.Sees({next, Vector3::One}));
}

/// None is dressed while all bodies are in the streets.
void Strollers::Dress(int stroller) {
  const Ref<FakeZombie> figure = PoolManager::instance->TakeFromPool<FakeZombie>(body->object.name);
  if (!figure) return;
  figure->object.SetActive(true);
  figure->Init();
  figure->fakeZombieAnimator->SetTrigger("QuickStand");
  figure->fakeZombieAnimator->SetBool("IsMoving", true);
  // Follows from the number, so a stroller wears the same after he was away: number 10 of 4
  // outfits wears index 2.
  const std::size_t outfit = stroller % outfits.size();
  figure->fakeZombieAnimator->object.FindBelow<SkinnedRenderer>()->mesh = outfits[outfit];
  if (outfit < cries.size()) figure->getDamageClips = {cries[outfit]};
  if (outfit < lastCries.size()) figure->killClips = {lastCries[outfit]};
  _bodies[stroller] = figure;
  // Place covers only a short step a frame and would have him slide over from where the body was
  // last.
  figure->object.SetPosition(StanceOf(stroller).place);
  Place(stroller);
}

void Strollers::Place(int stroller) {
  SceneObject& figure = _bodies.at(stroller)->object;
  const auto [place, way] = StanceOf(stroller);
  // At twice the walking speed he catches up after a halt: 10 seconds at 1.3 m/s leave him 13
  // metres behind, and on a straight way he makes them good in another 10.
  const float hurried = 2 * speed * Clock::FrameTime();
  figure.SetPose(MoveToward(figure.Position(), place, hurried), Quaternion::Look(way));
  if (const std::optional<Vector3> aside = PlaceBesidePlayer(figure)) figure.SetPosition(*aside);
}

void Strollers::Halt(const Ref<FakeZombie>& body) {
  if (body == _halted) return;
  // The exchange comes first in the list, so _halted is already the new one when the loop
  // compares: the old one gets his walking speed back, the new one 0.
  for (const Ref<FakeZombie>& one : {std::exchange(_halted, body), body}) {
    if (!one || one->isDead()) continue;
    const Ref<AnimatorWalkEnabler> legs = one->fakeZombieAnimator->object.Find<AnimatorWalkEnabler>();
    one->fakeZombieAnimator->SetFloat("SpeedStraight", one == _halted ? 0 : legs->speed);
  }
}

/// Every second one goes the other way round.
Strollers::Stance Strollers::StanceOf(int stroller) const {
  // With 8 on each round, numbers 0 to 7 walk the first and 8 to 15 the second.
  const std::vector<Vector3>& corners = rounds[stroller / onEachRound].corners;
  const std::size_t count = corners.size();
  float length = 0;
  for (std::size_t i = 0; i < count; ++i) length += Distance(corners[i], corners[(i + 1) % count]);

  const bool isBackwards = stroller % 2;
  // Spreads them along the way: number 3 gives 111 % 100, so he starts 11 percent into it.
  const float start = length * static_cast<float>(stroller * 37 % 100) / 100;
  // On a square of 100 metres at 1.3 m/s, number 3 has at time 100 gone 130 + 11, which leaves 41;
  // backwards that is 59. Two sides of 25 are taken off, and he is 9 metres along the third,
  // facing against it.
  auto left = static_cast<float>(std::fmod(Network::Time() * speed + start, length));
  if (isBackwards) left = length - left;
  for (std::size_t i = 0; i < count; ++i) {
    const Vector3 from = corners[i], way = corners[(i + 1) % count] - from;
    if (left <= way.Length()) return {from + way.Normalized() * left, isBackwards ? -way : way};
    left -= way.Length();
  }
  // Reached when rounding leaves a trace of the length after the last side.
  return {corners[0], corners[1] - corners[0]};
}
