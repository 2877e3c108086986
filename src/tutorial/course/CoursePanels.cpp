/*
 * Shows explanations and rewards over the game. The money panel counts its showings in
 * Preferences, separately for offline and online play, while the rewards panel shows its list as
 * soon as it starts. The match message works out the kind of match and appears if the flag stored
 * for that kind is set: AskForAll sets the flags, and ShowMessage clears the one it has used.
 */
#include "tutorial/course/CoursePanels.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/store/Preferences.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "progression/rewards/RewardsGrid.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "world/city/ManagerPreloadingSectors.h"

DESCRIBE(HowTakeMoneyPanel, Component) {
  FIELD(buttonOK);
  FIELD(grayScreen).Required();
  OPERATION(DeactivateGrayScreen);
}

DESCRIBE(EndTutorialPanel, Component) {
  FIELD(rewardPanelUI).Required();
  FIELD(rewards);
  OPERATION(Hide);
}

DESCRIBE(TutorialShowMessageInGame, Component) {
  FIELD(messageWindow).Required();
  FIELD(labelMessage).Required();
  FIELD(timeWaitShowMessage);
  FIELD(timeShowMessage);
  FIELD(needShow);
  FIELD(tableName);
}

// --- Money ---

void HowTakeMoneyPanel::Start() {
  constexpr int mostTimes = 3;
  // While the course runs, nothing is shown and none of the three times is used up.
  if (TutorialManagerOld::TuturialWorking()) return;
  const std::string_view counter =
      settings::offlineMode() ? settings::keyHowTakeMoneyFreePlay : settings::keyHowTakeMoneyOnline;
  const int times = Preferences::Int(counter);
  if (times >= mostTimes) return;
  grayScreen->SetActive(true);
  Preferences::SetInt(counter, times + 1);
}

void HowTakeMoneyPanel::DeactivateGrayScreen() { grayScreen->SetActive(false); }

// --- Rewards ---

void EndTutorialPanel::Show() {
  rewardPanelUI->ShowRewards(rewards);
  object.SetActive(true);
}

void EndTutorialPanel::Hide() { object.SetActive(false); }

// --- Kinds of matches ---

void TutorialShowMessageInGame::AskForAll() {
  using enum TutorialMessageType;
  for (const TutorialMessageType kind : {Sandbox, PvpMap, Adventure})
    ZAVStorage::Set<bool>(Join(usualFlag, kind), true);
}

void TutorialShowMessageInGame::Update() {
  const Ref<ManagerPreloadingSectors>& sectors = ManagerPreloadingSectors::thisScript;
  // Asked anew each frame until the city's first loading is over; without a sector manager it goes
  // on at once. isRun then keeps it to a single run.
  if (isRun || (sectors && sectors->isFirstLoading)) return;
  isRun = true;
  MessegeCanShow();
}

TutorialMessageType TutorialShowMessageInGame::WhatGameMode() {
  using enum TutorialMessageType;
  if (!GameController::instance) return none;
  const bool isInCity = Scenes::Active() == "Level1";
  if (settings::offlineMode()) return isInCity ? Adventure : none;
  return isInCity ? Sandbox : PvpMap;
}

void TutorialShowMessageInGame::MessegeCanShow() {
  const std::string kind = ToText(WhatGameMode());
  // AskForAll writes keys that begin with usualFlag, so it does not reach a component whose
  // needShow was set to something else.
  if (ZAVStorage::Get<bool>(needShow + kind)) StartRoutine(ShowMessage(kind));
  else object.SetActive(false);
}

// The kind is taken by value, because the routine outlives the caller's local string.
Routine TutorialShowMessageInGame::ShowMessage(std::string kind) {
  co_await Seconds(timeWaitShowMessage);
  labelMessage->text = ScriptLocalization::Get(Join(tableName, "In_", kind));
  messageWindow->SetActive(true);
  // Cleared only once the window is up, so leaving during the wait keeps the message for another
  // match. With the default times it appears after 3 seconds and goes after 8.
  ZAVStorage::Set<bool>(needShow + kind, false);
  co_await Seconds(timeShowMessage);
  messageWindow->SetActive(false);
  object.SetActive(false);
}
