#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class Grid;
class Label;
class PlayerBehavior;
class RacePoint;

/// A row of the table below.
class PlayerRaceUI : public Component {
 public:
  Ref<Label> playerName, timeText;
  float time = 0;
};

/// What a racer sees of his race: speed, time, place and lap, and, at each checkpoint, how far the others are from the
/// first one there.
class RaceInfoUI : public Component {
 public:
  Ref<Label> speedLabel, timeLabel, placeLabel, circleLabel;
  float checkpointInfoShowingTime = 4;  // seconds
  std::vector<Ref<PlayerRaceUI>> checkpointInfo;
  Ref<SceneObject> samplePlayerInfo;
  Ref<Grid> parentGrid;
  Ref<SceneObject> checkpointInfoWindow;
  Ref<SceneObject> resetCarButton;
  Ref<SceneObject> figures, waiting;  // the one or the other is shown
  Ref<SceneObject> missedPoint;       // says so, and what to do
  Ref<Label> watched;                 // whose figures these are, once the player has finished himself

  /// For a race that begins.
  void Reset();
  void SetSpeed(const std::string& text);
  void SetTime(const std::string& text);
  void SetPlace(const std::string& text);
  void SetCircle(const std::string& text);
  void ShowPassedCheckpoint(RacePoint& point, int lap);
  void UpdateCheckpointInfo(const RacePoint& point, int lap);
  void ClearCheckpointInfo();
  void HideCheckpointInfo();
  void ShowCheckpointsInfo();
  void RespawnCar();

  void Start() override;
  void Update() override;
  /// What would hide the table ends with it.
  void OnDisable() override { HideCheckpointInfo(); }

 private:
  void ShowFiguresOf(PlayerBehavior& racer);

  bool _isRacing = false;
  Ref<RacePoint> _shownPoint;
  int _shownLap = 0;
  RoutineHandle _showing;
};
