#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/text/Enums.h"
#include "progression/rewards/Reward.h"

class Button;
class Label;
class RewardPanelUI;

/// Explains how money is earned: the first three times offline, and the first three online.
/// No match has one any more: the guided courses speak there.
class HowTakeMoneyPanel : public Component {
 public:
  Ref<Button> buttonOK;  // nothing reads this yet
  Ref<SceneObject> grayScreen;

  void Start() override;
  void DeactivateGrayScreen();
};

/// Lists what a finished course brings.
class EndTutorialPanel : public Component {
 public:
  Ref<RewardPanelUI> rewardPanelUI;
  std::vector<Reward> rewards;

  void Start() override { Show(); }
  void Show();
  void Hide();
};

NAMED_ENUM(TutorialMessageType, none = 0, Sandbox = 1, PvpMap = 2, Adventure = 3);

/// Says once, at the beginning of a match, what that kind of match is about. It waits for a stored flag of that kind.
class TutorialShowMessageInGame : public Component {
 public:
  static constexpr const char* usualFlag = "TutorialMessagNeedShow";

  Ref<SceneObject> messageWindow;
  Ref<Label> labelMessage;
  float timeWaitShowMessage = 3, timeShowMessage = 5;
  std::string needShow = usualFlag;  // with the kind behind it
  std::string tableName = "respect_tutor/";

  /// For each kind, once. He has finished the old course, and knows none of them yet.
  static void AskForAll();
  static TutorialMessageType WhatGameMode();

  void Update() override;

 private:
  void MessegeCanShow();
  Routine ShowMessage(std::string kind);

  bool isRun = false;
};
