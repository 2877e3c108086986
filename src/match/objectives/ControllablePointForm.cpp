/*
 * Tests whether a position lies in the area around an object: a ball, an upright column without
 * limits in height, or a box. The sides of column and box follow the world's axes.
 */
#include "match/objectives/ControllablePointForm.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(ControllablePointFormAbstract, Component) {}

DESCRIBE(ControllablePointFormCircle, ControllablePointFormAbstract) { FIELD(_maxDistance); }

DESCRIBE(ControllablePointFormSquare, ControllablePointFormAbstract) {
  FIELD(_widthX);
  FIELD(_widthZ);
}

DESCRIBE(ControllablePointFromCube, ControllablePointFormAbstract) {
  FIELD(_widthX);
  FIELD(_widthY);
  FIELD(_widthZ);
}

bool ControllablePointFormCircle::IsInside(Vector3 position) const {
  // Height counts here too, and at the default distance of 0 nobody is inside.
  return Distance(position, object.Position()) < _maxDistance;
}

void ControllablePointFormSquare::Init(float widthX, float widthZ) {
  _widthX = widthX;
  _widthZ = widthZ;
}

bool ControllablePointFormSquare::IsInside(Vector3 position) const {
  const Vector3 off = position - object.Position();
  // The widths are full ones, centred on the object: 10 reaches from -5 to 5, edges included.
  return std::abs(off.x) <= _widthX / 2 && std::abs(off.z) <= _widthZ / 2;
}

bool ControllablePointFromCube::IsInside(Vector3 position) const {
  const Vector3 off = position - object.Position();
  return std::abs(off.x) <= _widthX / 2 && std::abs(off.y) <= _widthY / 2 && std::abs(off.z) <= _widthZ / 2;
}
