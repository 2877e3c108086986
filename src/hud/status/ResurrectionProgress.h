#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Label;
class PlayerBehavior;
class Sprite;
class Tween;

/// Hangs over a downed player and counts down until he is up: for the mate who helps him, after a tap on its button,
/// and for himself.
class ResurrectionProgress : public Component {
 public:
  static thread_local Ref<ResurrectionProgress> instance;

  Ref<SceneObject> startRessuractionButton;
  Ref<Label> resurrectioningTimer;
  Ref<Sprite> resurrectionProgressBar;
  float playerPositionOffset = 1;

  Ref<PlayerBehavior> resurrectioningPlayer;  // none while it is hidden

  /// Offers the revival; he himself only waits.
  void Init(PlayerBehavior& downed, float time);
  void StartRessuractionButtonPressed();
  void StartRessuraction();
  void StopRessuraction();
  void Hide();

  void Wake() override;
  void Update() override;

 private:
  Vector3 Place() const;
  void ShowSecondsLeft();
  void Complete();
  bool IsOfUse() const;

  static constexpr float noTime = -1;
  float ressuractionTime = noTime;  // seconds
  Ref<Tween> _filling;
};
