#pragma once

#include "engine/core/Component.h"

class KillSphere;
class Label;
class Sprite;

/// Shows how the zone of a battle royale closes in on the player: a bar from where its wall stood to where it will
/// stop, with him on it, and the time until it moves.
class ZoneIndicatorController : public Component {
 public:
  Ref<SceneObject> zoneIndicatorGameObject;
  Ref<Label> timerUntillMoveUnsafeSphere;
  Ref<SceneObject> playerIndicator;
  Ref<SceneObject> unsafeZoneIndicator, safeZoneIndicator;  // the two ends of the bar
  Ref<Sprite> unsafeBar;                                    // as far as the wall has come

  void StartWatchZoneIndicator() { _isWatching = true; }
  void StopWatchZoneIndicator();

  void Wake() override;
  void LateUpdate() override;

 private:
  void ShowPlaces(const KillSphere& zone);
  void ShowTime(const KillSphere& zone);
  void Place(float share);

  bool _isWatching = false;
  bool _hasToldOfMove = false;
};
