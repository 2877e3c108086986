#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Shapes.h"
#include "engine/physics/Layers.h"

class Collider;
class SceneObject;

/// Where a ray met a collider. After a miss all of it reads none or zero.
struct RayHit {
  Ref<Collider> collider;
  Ref<SceneObject> object;  // the one with the collider's body; without a body, the collider's own
  Vector3 point;
  Vector3 normal;
  float distance = 0;  // from the start
  Vector2 uv;          // on mesh colliders

  explicit operator bool() const { return bool(collider); }
};

/// Questions to the world of colliders, as it stands at this moment. All of them report triggers too, and none reports
/// what is disabled or inactive.
class Physics {
 public:
  /// The first hit. A ray does not see the colliders that it starts in. Only the sense of the direction counts; a zero
  /// one meets nothing.
  static RayHit CastRay(Vector3 origin, Vector3 direction, float length = Infinity,
                        LayerMask layers = Layers::Queried());
  static RayHit CastRay(const Ray& ray, float length = Infinity, LayerMask layers = Layers::Queried()) {
    return CastRay(ray.origin, ray.direction, length, layers);
  }
  /// Each collider once, the nearest first.
  static std::vector<RayHit> CastRayThrough(Vector3 origin, Vector3 direction, float length = Infinity,
                                            LayerMask layers = Layers::Queried());
  /// What stands first between two points.
  static RayHit CastSegment(Vector3 from, Vector3 to, LayerMask layers = Layers::Queried());

  /// Everything that reaches into the volume, oldest collider first.
  static std::vector<Ref<Collider>> OverlapSphere(Vector3 center, float radius, LayerMask layers = Layers::Queried());
  static std::vector<Ref<Collider>> OverlapBox(Vector3 center, Vector3 halfSize,
                                               const Quaternion& rotation = Quaternion::Identity,
                                               LayerMask layers = Layers::Queried());

  /// Two colliders stop or begin to notice each other, solid or trigger, until either is gone. Missing ones are
  /// skipped.
  static void Ignore(const Ref<Collider>& a, const Ref<Collider>& b, bool isIgnored = true);

  static Vector3 Gravity();
  static void SetGravity(Vector3 gravity);

 private:
  friend class Frame;
  /// Smoothed bodies stand where the last step left them, or where they are by the game's clock.
  static void ShowStepped();
  static void ShowBetweenSteps();
  /// Bodies move, and contacts and triggers are told.
  static void Step();
  /// Tells the triggers that changed since: before any wait that began after the change can end.
  static void Settle();
};
