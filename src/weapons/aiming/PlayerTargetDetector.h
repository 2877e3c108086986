#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

class BoxCollider;
class PlayerBehavior;

/// Chooses the enemy player whom the aids to aiming work on. A new one is picked only while a finger turns the view;
/// one who is held may get a little farther and a little more beside the crosshair before he is dropped.
class PlayerTargetDetector : public Component {
 public:
  struct TargetInfo {
    Ref<PlayerBehavior> target;
    float targetDistance = 0;
    float targetAngle = 0;  // from the view's middle to his chest or head,
    float maxAngle = 0;     // and how much it may be
  };

  static thread_local TargetInfo targetInfo;  // for others to read
  static thread_local Event<> OnTargetChange, OnTargetMiss;

  static void MissTarget();
  static bool CoversScreenCenter(const Ref<BoxCollider>& box);
  /// Both the local player and his camera see that point of him.
  static bool CheckObstacle(const PlayerBehavior& player, Vector3 endPoint);

  void Wake() override;
  void Update() override;
  void OnDestroy() override { targetInfo.target = nullptr; }

 private:
  void EndRoundEventHandler();
  void CheckHeldTarget();
  std::optional<TargetInfo> BestCandidate();
  bool IsOurPlayerValid() const;
  bool IsPlayerValid(const PlayerBehavior& player) const;
  /// These fill in what they measure.
  bool CheckDistance(TargetInfo& info, bool withThreshold);
  bool CheckAngle(TargetInfo& info, bool withThreshold) const;

  Ref<PlayerBehavior> myPlayer;
  float lastMaxDistanceToTarget = 0;
};
