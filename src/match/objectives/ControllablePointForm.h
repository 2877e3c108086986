#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// An area around its object, whose rotation and scale do not matter.
class ControllablePointFormAbstract : public Component {
 public:
  virtual bool IsInside(Vector3 position) const = 0;
};

/// A ball, without its edge.
class ControllablePointFormCircle : public ControllablePointFormAbstract {
 public:
  float _maxDistance = 0;

  bool IsInside(Vector3 position) const override;
};

/// At any height.
class ControllablePointFormSquare : public ControllablePointFormAbstract {
 public:
  float _widthX = 0, _widthZ = 0;

  void Init(float widthX, float widthZ);
  bool IsInside(Vector3 position) const override;
};

class ControllablePointFromCube : public ControllablePointFormAbstract {
 public:
  float _widthX = 0, _widthY = 0, _widthZ = 0;

  bool IsInside(Vector3 position) const override;
};
