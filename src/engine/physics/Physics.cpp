/*
 * Answers rays and overlaps from the collider parts of the PhysicsWorld, and passes gravity, steps
 * and smoothing on to the world and its solver. A question is first checked for unusable numbers,
 * then the world offers parts near the ray or bounds, and these are filtered by layer and measured
 * exactly. Results are put in an order that does not depend on how the world visits its parts.
 * Questions go to PhysicsWorld::Now(), while gravity and steps go to PhysicsWorld::Latest().
 */
#include "engine/physics/Physics.h"

#include <algorithm>
#include <limits>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/physics/Notices.h"
#include "engine/physics/PhysicsSolver.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/TriangleMesh.h"
#include "engine/picture/Mesh.h"

// --- Rays ---

namespace {

/// The texture coordinate at a place in a triangle of a mesh collider.
Vector2 TextureCoordinate(const Collider& collider, const VolumeHit& met) {
  const auto* meshCollider = dynamic_cast<const MeshCollider*>(&collider);
  const Ref<Mesh> mesh = meshCollider ? meshCollider->GetMesh() : nullptr;
  // Without one coordinate for each vertex, the vertex indices below could reach past the end of
  // the list.
  if (!mesh || met.triangle < 0 || mesh->uv.size() != mesh->vertices.size()) return {};
  const auto corner = [&](int i) { return mesh->uv[mesh->triangles[3 * met.triangle + i]]; };
  // The place weighs the two edges from the first corner: with corners (0, 0), (1, 0) and (0, 1),
  // a place of (0.25, 0.5) gives (0.25, 0.5), and (0, 0) gives the first corner.
  return corner(0) + (corner(1) - corner(0)) * met.place.x + (corner(2) - corner(0)) * met.place.y;
}

RayHit ToHit(const ColliderPart& part, const VolumeHit& met, Vector3 origin, Vector3 direction) {
  RayHit hit{.collider = part.collider, .object = ObjectOf(part.collider)};
  hit.point = origin + direction * met.distance;
  hit.normal = met.normal;
  hit.distance = met.distance;
  hit.uv = TextureCoordinate(part.collider, met);
  return hit;
}

/// Brings the question into the form that the volumes need. Says whether anything can be hit.
bool Prepare(Vector3 origin, Vector3& direction, float& length) {
  if (!IsUsable(origin) || !direction.IsFinite() || std::isnan(length)) {
    Log::Error("A ray was cast with numbers that are none: it hits nothing");
    return false;
  }
  // Halved until its square is finite too.
  const float largest = std::max({std::abs(direction.x), std::abs(direction.y), std::abs(direction.z)});
  if (largest == 0 || length < 0) return false;
  // After the division the largest component is 1 or -1, so squaring neither overflows for (1e30,
  // 0, 0) nor vanishes for (1e-30, 0, 0).
  direction = (direction / largest).Normalized();
  // The default length is infinite; from here on it is a finite number to reckon with.
  length = std::min(length, 1e9f);
  return true;
}

std::vector<Ref<Collider>> Overlapping(const ColliderVolume& volume, LayerMask layers) {
  if (!IsUsable(volume.bounds.center) || !IsUsable(volume.bounds.extents)) {
    Log::Error("An overlap was asked for with numbers that are none: nothing is found");
    return {};
  }
  std::vector<const ColliderPart*> parts;
  PhysicsWorld::Now().ForEachWithin(volume.bounds, [&](const ColliderPart& part) {
    if (Layers::Has(layers, part.layer) && Overlap(volume, part.volume)) parts.push_back(&part);
  });
  // Sorted only after the visit, as the parts arrive in the order of the world's search and not by
  // number.
  std::ranges::sort(parts, {}, &ColliderPart::number);
  std::vector<Ref<Collider>> colliders;
  for (const ColliderPart* part : parts) colliders.push_back(part->collider);
  return colliders;
}

}  // namespace

RayHit Physics::CastRay(Vector3 origin, Vector3 direction, float length, LayerMask layers) {
  if (!Prepare(origin, direction, length)) return {};
  const ColliderPart* first = nullptr;
  VolumeHit nearest;
  PhysicsWorld::Now().ForEachOnRay(origin, direction, length, [&](const ColliderPart& part, float& reach) {
    if (!Layers::Has(layers, part.layer)) return;
    const auto met = Cast(origin, direction, reach, part.volume);
    // Of two at the same place the older one, in whatever order they are visited.
    if (!met || (first && met->distance == nearest.distance && first->number < part.number)) return;
    first = &part;
    nearest = *met;
    // Shortens the ray for the parts still to come: after a hit at 4, one that would be met at 7
    // gives none.
    reach = met->distance;
  });
  return first ? ToHit(*first, nearest, origin, direction) : RayHit();
}

std::vector<RayHit> Physics::CastRayThrough(Vector3 origin, Vector3 direction, float length, LayerMask layers) {
  if (!Prepare(origin, direction, length)) return {};
  std::vector<std::pair<const ColliderPart*, VolumeHit>> all;
  // Here the reach stays as it is, so that hits behind the nearest are found too.
  PhysicsWorld::Now().ForEachOnRay(origin, direction, length, [&](const ColliderPart& part, float& reach) {
    if (!Layers::Has(layers, part.layer)) return;
    if (const auto met = Cast(origin, direction, reach, part.volume)) all.emplace_back(&part, *met);
  });
  std::ranges::sort(all, {}, [](const auto& hit) { return std::pair(hit.second.distance, hit.first->number); });
  std::vector<RayHit> hits;
  for (const auto& [part, met] : all) hits.push_back(ToHit(*part, met, origin, direction));
  return hits;
}

RayHit Physics::CastSegment(Vector3 from, Vector3 to, LayerMask layers) {
  // The difference is brought to length 1 by Prepare, so the length goes along separately. Two
  // equal points give a zero direction and thus a miss.
  return CastRay(from, to - from, Distance(from, to), layers);
}

// --- Overlaps ---

std::vector<Ref<Collider>> Physics::OverlapSphere(Vector3 center, float radius, LayerMask layers) {
  return Overlapping(ColliderVolume::Round(center, Vector3::Zero, radius), layers);
}
std::vector<Ref<Collider>> Physics::OverlapBox(Vector3 center, Vector3 halfSize, const Quaternion& rotation,
                                               LayerMask layers) {
  // The rotation may come from the caller at any length, while a box needs axes of length 1.
  return Overlapping(ColliderVolume::Box(center, rotation.Normalized(), halfSize), layers);
}

// --- Rules ---

void Physics::Ignore(const Ref<Collider>& a, const Ref<Collider>& b, bool isIgnored) {
  // Leaving when nothing would change also keeps a collider from being listed twice.
  if (!a || !b || a == b || a->Ignores(*b) == isIgnored) return;
  for (const auto& [one, other] : {std::pair(a, b), std::pair(b, a)}) {
    // Both lists are kept alike, so either side can be asked. Colliders that are gone are swept
    // out on the way, which keeps the lists from growing.
    std::erase_if(one->_ignored, [&](const Ref<Collider>& c) { return !c || c == other; });
    if (isIgnored) one->_ignored.push_back(other);
    one->Changed();
  }
}

Vector3 Physics::Gravity() { return PhysicsWorld::Latest().GetSolver().Gravity(); }

void Physics::SetGravity(Vector3 gravity) {
  if (!IsUsable(gravity)) return Log::Error("Gravity was set to what is no number: it stays");
  PhysicsWorld::Latest().GetSolver().SetGravity(gravity);
}

void Physics::ShowStepped() { PhysicsWorld::Now().GetSolver().ShowSmoothed(0); }

void Physics::ShowBetweenSteps() {
  // The small addition covers rounding: with a step of 0.02, a time that should be 0.06 but lies a
  // hair below would leave almost 0.02 instead of 0, and the bodies would be shown a whole step
  // too far ahead.
  const double sinceStep = std::fmod(Clock::GameTime() + 1e-6, Clock::PhysicsStep);
  PhysicsWorld::Now().GetSolver().ShowSmoothed(Clock::PhysicsStep - static_cast<float>(sinceStep));
}

void Physics::Step() { PhysicsWorld::Latest().Step(); }
void Physics::Settle() { PhysicsWorld::Latest().Settle(); }
