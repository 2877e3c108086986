#pragma once

#include <vector>

#include "engine/physics/CharacterController.h"
#include "engine/physics/ColliderVolume.h"

struct ColliderPart;

/// The space that a character takes up: a capsule that stands on its feet, and so reaches down through the skin.
struct WalkerShape {
  float radius;
  float height;
  float stepOffset;
};

/// One move of a character through the solids around it.
class CharacterWalk {
 public:
  CharacterWalk(const ColliderPart& self, const WalkerShape& figure, Vector3 feet)
      : _self(self), _figure(figure), _feet(feet) {}

  /// Moves, and then stands on what is below. Who began on the ground follows it down.
  void Go(Vector3 way, bool beganOnGround);

  Vector3 Feet() const { return _feet; }
  Touched GetTouched() const { return _touched; }
  /// What it stands on, or none.
  Collider* Ground() const { return _ground; }

 private:
  /// A convex piece of a solid.
  struct Piece {
    ColliderVolume volume;
    Collider* collider;
    const SceneObject* person = nullptr;  // whose body it is, for another person
  };
  /// How far the figure sinks into a piece.
  struct Sunk {
    float depth = 0;
    VolumeGap gap;
    const Piece* piece = nullptr;
  };

  void LookAround(Vector3 way);
  bool IsWithin(const SceneObject& person) const;
  VolumeGap MeasureTo(const Piece& piece, Vector3 feet) const;
  Sunk Deepest(Vector3 feet) const;

  void Advance(Vector3 way);
  bool TryStep(Vector3 step);
  bool FindRoom(Vector3& feet);
  void ClimbOut();
  Vector3 WayOut(const Sunk& sunk, Vector3 feet);
  Vector3 WayAround(const Sunk& sunk, Vector3 feet);
  Vector3 WayOutOfInside(const ColliderVolume& volume, Vector3 feet) const;
  Vector3 Aside(const VolumeGap& gap) const;
  float Rise(const Sunk& sunk, Vector3 feet) const;
  std::optional<Vector3> EdgeOfStep(const VolumeGap& gap, Vector3 feet) const;
  bool IsFlatFace(const Sunk& sunk) const;

  void Stand(float reach);
  float Drop(const Piece& piece, float reach) const;
  bool HasFooting(Vector3 feet) const;
  std::optional<float> FloorBelow(Vector3 from, float length) const;
  bool IsWedged(Vector3 feet) const;
  bool IsHeld();

  const ColliderPart& _self;
  const WalkerShape _figure;
  Vector3 _feet;
  Vector3 _heading;  // the level part of the way
  bool _isOnGround = false;
  Touched _touched = Touched::Nothing;
  Collider* _ground = nullptr;
  std::vector<Piece> _around;  // all that can be stood on
  std::vector<Piece> _people;
};
