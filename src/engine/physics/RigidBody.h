#pragma once

#include <memory>
#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector.h"

struct BodyPart;

/// How a push acts. Content stores the numbers.
enum class PushKind : uint8_t {
  Force,         // acts for one physics step, by the mass
  Acceleration,  // the same, whatever the mass
  Impulse,       // at once, by the mass
};

/// Joins the colliders on its object and below into one body that moves by forces, or, while kinematic, by its object's
/// pose alone. Writing the pose of a dynamic one moves it at once, without a sweep, and keeps its velocity.
class RigidBody : public Component {
 public:
  RigidBody();
  ~RigidBody() override;

  float mass = 1;
  float angularDrag = 0.05f;  // share of the spin lost in a second
  bool usesGravity = true;
  bool isRotationFrozen = false;
  /// Between two steps its object stands on the way from one to the other, so that a camera can follow it at any rate
  /// of frames.
  bool isSmoothed = false;
  /// The velocity of a kinematic one, where that is known better than by its way. It pushes with it, and goes on with
  /// it between two frames.
  std::optional<Vector3> glide;

  bool IsKinematic() const { return _isKinematic; }
  /// One that becomes dynamic starts at rest.
  void SetKinematic(bool isKinematic);

  /// Metres a second, in the world. Writes to a kinematic one are ignored, here and below.
  Vector3 Velocity();
  void SetVelocity(Vector3 velocity);
  /// Radians a second, about the world's axes.
  Vector3 AngularVelocity();
  void SetAngularVelocity(Vector3 velocity);

  /// Changes the velocity inside the call, by the mass of this moment.
  void Push(Vector3 push, PushKind kind = PushKind::Force);
  /// Along the body's own axes.
  void PushLocal(Vector3 push, PushKind kind = PushKind::Force);
  /// Off the centre it also turns the body.
  void PushAt(Vector3 push, Vector3 worldPoint, PushKind kind = PushKind::Force);

  /// In the object's own space. Until it is set it lies amid the colliders.
  Vector3 CenterOfMass();
  void SetCenterOfMass(Vector3 center);

  bool IsAsleep();
  void Sleep();

  void OnEnable() override;
  void OnDisable() override;

 protected:
  bool _isKinematic = false;
  std::optional<Vector3> _centerOfMass;

 private:
  friend class Joints;
  friend class PhysicsSolver;
  std::unique_ptr<BodyPart> _part;
};
