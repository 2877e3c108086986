#pragma once

#include <memory>
#include <vector>

class Joint;
class RigidBody;
class btDiscreteDynamicsWorld;
class btTypedConstraint;
struct BodyPart;

/// The enabled joints as the solver knows them.
class Joints {
 public:
  explicit Joints(btDiscreteDynamicsWorld& world);
  ~Joints();

  void Add(Joint& joint);
  void Remove(const Joint& joint);
  /// The body leaves the solver, or is put together anew.
  void Loosen(const BodyPart& body);
  /// Before a step: all that are loose and can hold.
  void Tie();

 private:
  struct Link {
    Joint* joint;
    std::unique_ptr<btTypedConstraint> constraint;  // none while it is loose
  };

  static BodyPart* DynamicPartOf(const RigidBody* body);
  void Tie(Link& link);
  void Loosen(Link& link);

  btDiscreteDynamicsWorld& _world;
  std::vector<Link> _links;
};
