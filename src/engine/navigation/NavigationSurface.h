#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Shapes.h"
#include "engine/physics/Layers.h"

class WalkableMesh;

/// A box that is walked on or around.
struct NavigationSolid {
  Vector3 center, half;
  Quaternion rotation;

  /// The solid box colliders of those layers on the object and below it, but for those of bodies, which move.
  static std::vector<NavigationSolid> AllBelow(const SceneObject& level, LayerMask layers);
};

/// Where a person can walk in a scene. It is baked with the scene; a scene has one at most.
class NavigationSurface : public Component {
 public:
  /// What ways are found on; none in a scene without one.
  static thread_local Ref<NavigationSurface> instance;

  Bounds bounds;
  std::string baked;  // until it wakes

  NavigationSurface();
  ~NavigationSurface() override;

  /// What belongs into `baked`. It is slow: keep it from one bake to the next.
  static std::string Bake(const std::vector<NavigationSolid>& solids, const Bounds& bounds);

  /// Ways are found on it from now on. Whoever bakes ways into a scene calls it, since nothing wakes there.
  void Open();
  void Wake() override;

 private:
  friend class Pathfinder;
  std::unique_ptr<WalkableMesh> _mesh;
};
