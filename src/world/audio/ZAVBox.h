#pragma once

#include <functional>
#include <vector>

#include "engine/maths/Vector.h"
#include "foundation/animations/ZAVPlane.h"

class BoxCollider;
struct Quaternion;

/// A box that stands anyhow in the world, and stays where it was when it was made.
class ZAVBox {
 public:
  explicit ZAVBox(const BoxCollider& boxCollider);
  ZAVBox(Vector3 center, Vector3 size, const Quaternion& rotation);

  /// Also on a face.
  bool InSide(Vector3 point) const;
  void Debug(Vector3 point) const;

 private:
  /// `corner` takes factors of -1 and 1.
  explicit ZAVBox(const std::function<Vector3(float, float, float)>& corner);

  std::vector<ZAVPlane> _planes;  // each is positive towards the middle
};
