#pragma once

#include <string>

#include "engine/core/Component.h"

class GameTimerUI;
class Image;
class Label;
class Sprite;

/// How a match stands in which each plays for himself: the time, and the local player's place and kills. In the mech
/// battle also the button that calls his mech, with its meter.
class MechdropUI : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<MechdropUI> instance;

  Ref<GameTimerUI> gameTimerUI;
  Ref<Label> myPlace, kills;

  // The button is somewhere else on the screen: it fills, can be pressed, or finds no room for a mech.
  Ref<SceneObject> spawnTitanButtonInactive, spawnTitanButtonEnabled, spawnTitanButtonDisabled;
  Ref<Sprite> spawnTitanButtonBar;
  Ref<Image> activeTitanTexure1, activeTitanTexure2, inactiveTitanTexture;
  Ref<SceneObject> tutorArrow, tutorText;

  void SetMyPlace(int place);
  void SetMyKill(int count);
  /// The pictures of that mech. An empty name changes nothing.
  void SetTitanTextures(const std::string& titanName);
  /// Says so where there is no room for it.
  void SpawnTitan();

  void Wake() override;
  void Update() override;

 private:
  std::string currentTitanName;
};
