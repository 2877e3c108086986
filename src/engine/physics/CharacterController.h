#pragma once

#include "engine/physics/Collider.h"

/// What a move touched, as bits.
enum class Touched : uint8_t { Nothing = 0, Sides = 1, Above = 2, Below = 4 };
constexpr Touched operator|(Touched a, Touched b) { return static_cast<Touched>(int(a) | int(b)); }
constexpr bool Has(Touched all, Touched one) { return (int(all) & int(one)) != 0; }

/// An upright capsule that game code walks through the world. It slides along solids, climbs steps and slopes, rests
/// one skin width above its feet and rides on what moves below it. Others see a kinematic capsule.
class CharacterController : public Collider {
 public:
  /// People walk around each other, but none stands on another. Two who lifted each other would rise without end, as
  /// each one's game shows the other a little late.
  bool isPerson = false;

  /// Moves by this way at once and says what it touched. Disabled, it does nothing.
  /// A move without an upward part that begins on the ground follows the ground down.
  Touched Move(Vector3 way);
  bool IsGrounded() const { return Has(_touched, Touched::Below); }
  /// The way really made by the last move, by the frame's length.
  Vector3 Velocity() const { return _velocity; }

  float Height() const { return _height; }
  /// Below two radii it is a sphere.
  void SetHeight(float height);
  float Radius() const { return _radius; }
  void SetRadius(float radius);
  float SkinWidth() const { return _skinWidth; }
  void SetSkinWidth(float width);
  float StepOffset() const { return _stepOffset; }
  void SetStepOffset(float offset);

  void OnEnable() override;
  void OnDisable() override;

 protected:
  ColliderVolume InWorld() const override;

  float _height = 2;
  float _radius = 0.5f;
  float _skinWidth = 0.08f;
  float _stepOffset = 0.3f;

 private:
  friend class PhysicsWorld;
  /// All of them move along with what they stand on.
  static void FollowGround();
  void FollowOwnGround();
  Touched Go(Vector3 way, bool beganOnGround);
  void StandOn(Collider* ground);

  Vector3 _velocity;
  Touched _touched = Touched::Nothing;
  Ref<Collider> _ground;
  Vector3 _place;  // where it stood when it was last moved, in the world and on the ground
  Vector3 _placeOnGround;
};
