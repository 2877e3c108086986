#pragma once

#include <functional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"
#include "engine/tweens/Ease.h"

/// Carries its object along a smooth curve through markers, whatever stands in the way.
class Mover : public Component {
 public:
  static constexpr int COUNT_SMOOTH_POINTS = 20;  // for each marker

  float speed = 0.4f;        // seconds for a metre
  Ease ease = Ease::Linear;  // of each piece

  bool isMoveing = false;
  std::vector<Vector3> currentTrajectory;

  /// A looped route jumps back to its start, and never completes.
  void StartMovement(const std::vector<Ref<SceneObject>>& markers, bool looped, std::function<void()> onComplete = {});
  void UpdateMovement(std::vector<Vector3> rest, bool looped, std::function<void()> onComplete);
  void Move(Vector3 from, Vector3 to, std::function<void()> onComplete);
  /// Nothing completes.
  void Stop();
};
