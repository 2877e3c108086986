#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Matrix.h"
#include "engine/physics/Layers.h"

class Mesh;
class MeshRenderer;

enum class ShadowType : int32_t { TitanShadow, CarShadow, MotoShadow };

/// Lays a soft shadow on the ground under a vehicle: a mesh through the points that a fan of rays meets. It sits on an
/// object above the vehicle that looks straight down. The plainest picture alone shows it, where the sun throws none,
/// and only near the eye.
class ZAVShadowController : public Component {
 public:
  int step = 15;                        // degrees between two rays
  int cone = 90;                        // and over all of them
  LayerMask shadowMask = Layers::None;  // besides the layers of the ground
  float maxYDistance = 2;               // neighbours farther apart in height are not joined
  float recalculateTime = 0.01f;
  ShadowType shadowType = ShadowType::TitanShadow;
  Vector2 size;  // width and length of the vehicle

  void TurnOnEntityShadow(bool value);
  /// None before it was first seen.
  const Ref<MeshRenderer>& Shadow() const { return _shadow; }

  void Start() override;
  void LateUpdate() override;
  void OnDisable() override { Hide(); }
  void OnDestroy() override;

 private:
  bool IsWanted() const;
  void Hide();
  void Follow();
  bool IsOutdated() const;
  /// Says whether the angles fit; else they are a little nearer to it.
  bool FitFan();
  void UpdateMesh();
  void CastFan(Mesh& mesh) const;
  void Join(Mesh& mesh) const;

  Ref<MeshRenderer> _shadow;
  double _nextMesh = 0;
  // when the mesh was made
  Matrix _seenFrom;
  Vector3 _place;
  float _heading = 0;
};
