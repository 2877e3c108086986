#pragma once

#include <array>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Random.h"
#include "engine/maths/Vector.h"

class Mesh;
class Renderer;

/// A sprite that stays upright and shows its front to the camera.
class BillboardUnit : public Component {
 public:
  float AdditionalHeight = 0;  // above its place in a BillboardArea

  void Start() override;
  void Update() override;

 private:
  Ref<Renderer> _renderer;
};

/// Looks to where the camera's stand is, without tilting.
class BilboardLOD : public Component {
 public:
  void Update() override;
};

/// A place for a billboard, which stands there while the camera is near.
struct BillboardDummy {
  Vector3 Position;
  Ref<SceneObject> Parent;
  Ref<BillboardUnit> unit;

  void Show(const SceneObject& templateObj);
  void Hide();
};

/// A triangle of a mesh over which billboards are strewn.
struct TriangleForBillboardArea {
  std::array<Vector3, 3> Vertices;
  float Square = 0;  // its size; for one with a right angle at the first corner 0
  float Weight = 0;  // its share of all, and so its chance to be drawn
};

/// Strews billboards over the mesh of its object; the same seed gives the same places. It begins switched off:
/// something else switches it on where the picture may cost that much.
class BillboardArea : public Component {
 public:
  int Count = 0;
  float AdditionalHeight = 0;  // kept with the area: billboards have their own
  int Seed = 0;
  Ref<SceneObject> TemplateObj;  // with a BillboardUnit

  std::vector<BillboardDummy> billboardDummies;
  std::vector<TriangleForBillboardArea> TriangleList;

  void Init();
  /// None where the mesh has no usable one.
  const TriangleForBillboardArea* GetRandomTriangle();
  Vector3 GetRandomPointInTriangle(Vector3 a, Vector3 b, Vector3 c);
  void Generate();
  void ClearAll();
  void CheckAllBillboards();

  void Start() override;
  void Update() override;

 private:
  Random _random;      // not the shared one: scenery would decide what the game draws next
  int _count = 0;      // for which the places were drawn
  float maxRange = 0;  // of the mesh, squared
  int frame = 0;       // of three
};
