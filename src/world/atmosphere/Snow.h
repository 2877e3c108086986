#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Vector.h"

/// Carries the snow's particles along above the camera, and ahead of it while the player moves.
class SnowController : public Component {
 public:
  float upOffset = 15;     // above the player
  float frontOffset = 25;  // before the camera

  void Start() override { object.SetParent(nullptr); }
  void OnEnable() override { StartRoutine(MeasureSpeed()); }
  void Update() override;

 private:
  Routine MeasureSpeed();

  float playerSpeed = 0;  // the square of the way in the last tenth of a second
  Vector3 lastPlayerPosition;
};

/// Decides from time to time whether it snows. It never does on weaker devices, in the plainest picture and in rooms.
class SnowEnabler : public Component {
 public:
  /// None where it never snows, and while its object is off.
  static thread_local Ref<SnowEnabler> instance;

  Ref<SceneObject> particleObject;
  float timeCheck = 60;
  float snowProbality = 0.5f;

  /// Not on while the player is in a room.
  void Snow(bool val);
  bool IsSnowing() const { return particleActive; }
  /// Decides anew from now on, or no more.
  void DevSnow(bool value) { SetEnabled(value); }

  void Wake() override;
  void OnEnable() override;

 private:
  Routine CheckSnow();
  void SwitchParticle(bool inRoom);

  RoutineHandle checkSnow;
  bool particleActive = false;
};

/// Lets it snow in one district of the city alone.
class SnowyDistrict : public Component {
 public:
  Ref<SnowEnabler> snow;  // on an object of its own
  std::string district;

  void Update() override;
};
