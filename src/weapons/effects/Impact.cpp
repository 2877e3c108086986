/*
 * Shows bullet holes lent out of a pool and gives them back. ShowAt picks the parent and the
 * surface tag, takes an Impact and calls ShowHole, which switches on the fitting holes, places the
 * object and starts the timer. When the time is up, HideLater goes through ForceHide, which
 * returns the object under the pool name it was shown with. HoleScript stands apart and destroys
 * its object.
 */
#include "weapons/effects/Impact.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/sound/AudioSource.h"
#include "foundation/runtime/PoolManager.h"
#include "world/audio/StepSoundManager.h"

DESCRIBE_RECORD(SmartImpact) {
  FIELD(tag);
  FIELD(holeObject).Required();
}

DESCRIBE(Impact, Component) {
  FIELD(listSmartHole);
  FIELD(_audioSource).Required();
  FIELD(_soundsOfHit);
  FIELD(timeForHide);
}

DESCRIBE(HoleScript, Component) { FIELD(liveTime); }

namespace {

TypeSurface SurfaceOf(std::string_view tag) {
  // ShowAt relies on "Untagged" meaning rock: it passes that tag for ground that is not soft.
  if (tag == "Car" || tag == "Untagged") return TypeSurface::Rock;
  if (tag == "ground" || tag.empty()) return TypeSurface::Ground;
  if (tag == "Wood") return TypeSurface::Tree;
  if (tag == "Metal") return TypeSurface::Metal;
  return tag == "WaterMesh" ? TypeSurface::Water : TypeSurface::None;
}

/// Walls, roads and rocks are ground, too. A step tells them from sand and grass.
bool IsSoft(Vector3 place) {
  if (!StepSoundManager::instance) return true;
  const SfxId step = StepSoundManager::instance->GetSfxId(place);
  return step == SfxId::SandWalk || step == SfxId::GrassWalk;
}

/// Holes on one spot lie at ten heights, and so do not flicker.
float NextHeight() {
  static thread_local int index = 0;
  // Runs from 1 to 10 and starts over: after 10 comes 10 % 10 + 1 = 1, so the heights go from
  // 0.001 to 0.01.
  index = index % 10 + 1;
  return 0.001f * static_cast<float>(index);
}

}  // namespace

void Impact::ShowAt(const RayHit& hit) {
  if (!PoolManager::instance) return;
  SceneObject& met = hit.collider->object;
  SceneObject* door = met.name.find("Door") != std::string::npos ? &met : nullptr;
  if (const Ref<Impact> impact = PoolManager::instance->TakeFromPool<Impact>(SMART_HOLE, door))
    impact->ShowHole(SMART_HOLE, met.tag == "ground" && !IsSoft(hit.point) ? "Untagged" : met.tag, hit.point,
                     hit.normal);
}

void Impact::ShowHole(std::string nameFromPool, std::string_view tag, Vector3 position, Vector3 normal) {
  _nameFromPool = std::move(nameFromPool);
  object.SetActive(false);  // what plays on it begins anew, and where it is shown now
  for (const SmartImpact& hole : listSmartHole) hole.holeObject->SetActive(hole.tag == SurfaceOf(tag));
  const Vector3 scale = object.Parent() ? object.Parent()->WorldScale() : Vector3::One;
  // Cancels the parent's scale, so that a door stretched to 2 along an axis gives 0.5 here and the
  // hole keeps its size.
  object.SetLocalScale({1 / scale.x, 1 / scale.y, 1 / scale.z});
  object.SetPose(position + normal * NextHeight(), Quaternion::Look(-normal));
  object.SetActive(true);
  if (!object.IsActive()) return;

  _hiding = StartRoutine(HideLater());
  if (!_soundsOfHit.empty()) _audioSource->PlayOnce(Random::Shared().Pick(_soundsOfHit));
}

Routine Impact::HideLater() {
  co_await Seconds(timeForHide);
  // Cleared first, because ForceHide stops whatever the handle holds, and that would be this very
  // routine.
  _hiding = {};
  ForceHide();
}

void Impact::ForceHide() {
  _hiding.Stop();
  for (const SmartImpact& hole : listSmartHole) hole.holeObject->SetActive(false);
  if (PoolManager::instance) PoolManager::instance->ReturnToPool(_nameFromPool, object);
}

void HoleScript::Start() { Destroy(object, liveTime); }
