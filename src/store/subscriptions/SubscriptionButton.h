#pragma once

#include <string>

#include "engine/core/Component.h"

class FlyingDrone;
class Label;

/// The player's subscription in the lobby: a drone, the time until its next reward, and the days that are left. A tap
/// takes a reward that is due.
class SubscriptionButton : public Component {
 public:
  Ref<Label> timer, infoText, noConnection;
  Ref<SceneObject> takeReward;
  Ref<SceneObject> holder;  // of all of these; hidden while the drone is on its way
  Ref<FlyingDrone> flyingDrone;

  void OnClick();
  /// Once a second.
  void ShowTime();

  static std::string WriteTime(int seconds);
  /// The form of the word "day" for that number, in the player's language.
  static std::string GetLocalizationForRemainingDays(int days);

  void Wake() override;
  void Start() override { Init(); }
  void OnEnable() override;

 private:
  void Init();
  void Hide();
  void StartTimerEventHandler();
  void EndSubscriptionEventHandler();
  void StartAndShowTimer();

  bool _inited = false;
  bool canTakeReward = false;
};
