#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class Label;

/// Counts down before a round, in real time: while players are awaited, or to the "GO!".
class StartGameWindow : public Component {
 public:
  static thread_local Ref<StartGameWindow> instance;

  Ref<SceneObject> holder;
  Ref<Label> timerLabelStartRace, timerLabelFindPlayers;
  Event<> onTimeOut;

  float timeLeft = -1;
  bool timerStarted = false;

  /// More than two minutes end at once.
  void StartTimer(float time, bool findPlayers);
  void StopTimer();

  void Wake() override;
  void Update() override;

 private:
  void Show(const std::string& figure) const;

  bool _findPlayers = true;
};
