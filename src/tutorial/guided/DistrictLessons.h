#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "tutorial/guided/TutorialWaits.h"

class Collider;
class MapDistrict;

// What a course points at on the map of the player's reputation. Nothing in this release gives reputation, so none of
// the courses leads there.

/// The district in which the player has filled his bar: used by being seen for some time, and not tapped meanwhile.
class InGameTutorialDistCaptured : public InGametutorialWatetime {
 public:
  Ref<MapDistrict> district;  // else the one above
  Ref<Collider> collider;

  void Wake() override;
  bool OnStepStart(const std::string& name) override;
  void OnEnd() override;
};

/// Lets the map's background take touches. No step can wait for it.
class InGameTutorialObjectEnableBlock : public InGameTutorialObject {
 public:
  bool OnStepStart(const std::string& name) override;
};

/// The same once the district shows its buttons, which then are all that can be used.
class inGameTutorialUnlockDistrict : public InGameTutorialObject {
 public:
  Ref<MapDistrict> mapDistrict;
  Ref<SceneObject> topPanel;
  Ref<Collider> collider;

  bool OnStepStart(const std::string& name) override;
};
