#pragma once

#include <string>

#include "engine/core/Component.h"

class InputField;
class Label;
class SelectableButtonController;

enum class TypeGame : int;

/// How the player has done in each mode, with his name and id.
class PlayerProfileUI : public Component {
 public:
  static thread_local Ref<PlayerProfileUI> instance;

  Ref<SceneObject> playerProfile;  // the screen
  Ref<SceneObject> playerName;     // asks one who has no name yet
  Ref<SelectableButtonController> gameTypeButtonController;
  Ref<InputField> playerNameInput;
  Ref<Label> playerIDLabel;
  Ref<Label> roundsCount, winsCount, killsCount, top5reultCount, maxKillsCount, headshotsCount;
  Ref<Label> winRatingCount, top5RatioCount, killRatingCount, kdRatioCount;

  /// With two decimals; "-" for a ratio by 0.
  static std::string UIDivide(int x, int y);

  void ShowProfile();
  void CloseProfile();
  void OnSubmitPlayerName();
  void CopyID();
  void SetStatsTDM();
  void SetStatsDeathmath();
  void SetStatsBrawlfields();

  void Wake() override;

 private:
  void SetStatsUI(TypeGame type);
};
