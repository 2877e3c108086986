#pragma once

#include <BulletDynamics/Vehicle/btRaycastVehicle.h>

#include <span>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

class RigidBody;
class Wheel;

/// What one tyre does in a step.
struct TyreWork {
  float push = 0;   // newtons
  float brake = 0;  // the same; only without a push
  float grip = 1;   // the most that it holds, in multiples of its load
};

/// Springs and tyres: the library's ray-cast vehicle on one of our bodies, with rays into our world.
class Chassis final : btVehicleRaycaster {
 public:
  Chassis(RigidBody& body, btRigidBody& solid, std::span<const Ref<Wheel>> wheels, LayerMask ground);

  /// A body gets another solid each time that it is enabled.
  bool Carries(const btRigidBody& solid) const { return _vehicle.getRigidBody() == &solid; }
  void Set(int wheel, const TyreWork& work);
  /// Pushes the body, and tells the wheels what became of them.
  void Step();
  /// Out of the ground that the wheels stand on; straight up in the air.
  Vector3 GroundNormal() const;

 private:
  void* castRay(const btVector3& from, const btVector3& to, btVehicleRaycasterResult& result) override;
  void Show(Wheel& wheel, const btWheelInfo& info) const;

  RigidBody& _body;
  std::vector<Ref<Wheel>> _wheels;
  LayerMask _ground;
  btRaycastVehicle _vehicle;
  float _stiffness;  // of one spring, for each kilogram of the body
  int _nextRay = 0;  // the library asks for the wheels in their order
};
