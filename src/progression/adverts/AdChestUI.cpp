/*
 * Turns AdChestManager's state into the lobby's two buttons and its windows. While enabled,
 * AdChestUI calls RefreshUI once a second; a pause that has run out does not light a button until
 * Confirm has loaded the server's time anew. Taps come in through ShowAd and OpenFreeChest, which
 * pass them on to the manager, and the manager calls back to open and close the windows. Both
 * buttons go through the same Refresh and differ in the function that tells the seconds left.
 */
#include "progression/adverts/AdChestUI.h"

#include "backend/config/JSONManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "lobby/controllerMenu.h"
#include "progression/adverts/AdChestManager.h"
#include "progression/rewards/RewardsGrid.h"
#include "store/adverts/VideoAdWrapper.h"

DESCRIBE(AdChestButton, Component) {
  FIELD(texture);
  FIELD(activeBG).Required();
  FIELD(inactiveBG).Required();
  FIELD(coolDownLabel).Required();
  FIELD(buttonText).Required();
}

DESCRIBE(AdChestNextAdUI, Component) {
  FIELD(title).Required();
  FIELD(coolDownLabel).Required();
  FIELD(nextAdRewards).Required();
  FIELD(bgRed).Required();
  FIELD(bgGreen).Required();
  FIELD(showAdButton).Required();
  FIELD(OKButton).Required();
  OPERATION(RefreshUI);
  OPERATION(Hide);
}

DESCRIBE(AdChestMessageWindow, Component) {
  FIELD(messageLabel).Required();
  OPERATION(Hide);
}

DESCRIBE(AdChestUI, Component) {
  FIELD(adRewardUI).Required();
  FIELD(nextAdUI).Required();
  FIELD(messageWindow).Required();
  FIELD(adChestButton).Required();
  FIELD(freeChestButton).Required();
  FIELD(buttons).Required();
  FIELD(freeChestMark).Required();
  OPERATION(ShowAd);
  OPERATION(OpenFreeChest);
  OPERATION(RefreshUI);
}

thread_local Ref<AdChestUI> AdChestUI::instance;

// --- A button ---

bool AdChestButton::IsActive() const { return activeBG->IsActiveSelf(); }

// Which background is on is also the button's record of its state: IsActive reads it back, and
// Refresh goes by it.
void AdChestButton::Active(bool isActive) {
  activeBG->SetActive(isActive);
  inactiveBG->SetActive(!isActive);
}

// 0 would be shown as a time; only a negative number empties the label and so brings the button's
// own text back.
void AdChestButton::SetCoolDown(int seconds) { SetInfo(seconds < 0 ? "" : ZAVExtensions::SecondsToTimeLong(seconds)); }
/// In place of what the button does.
void AdChestButton::SetInfo(const std::string& text) {
  coolDownLabel->text = text;
  buttonText->object.SetActive(text.empty());
}
void AdChestButton::SetInfoInActive(const std::string& text) { buttonText->text = text; }

// --- The next video ---

void AdChestNextAdUI::Show() {
  RefreshUI();
  const AdChest* chest = AdChestManager::instance->currentChest();
  nextAdRewards->ShowRewards(chest ? chest->currentRewards() : std::vector<Reward>(), "", nullptr);
  object.SetActive(true);
  // Show can be called while the window is open, and must not add a second repeating call then.
  // OnDisable drops the call when the window closes.
  if (!IsCallWaiting("RefreshUI")) CallLater("RefreshUI", 1, 1);
}

void AdChestNextAdUI::RefreshUI() {
  const AdChestManager& chests = *AdChestManager::instance;
  // There are three states: no video or no server time, a pause still running, and ready. With 75
  // seconds left the countdown shows with bgRed and OKButton; with 0 the label is empty and
  // showAdButton appears.
  const bool isThere = chests.adsAvailable && AdChestManager::internetConnected();
  const int left = chests.currentCoolDown();
  const bool isReady = isThere && left < 1;
  title->text = ScriptLocalization::Get(!isThere  ? "Bank/lb_noVideoAvailable"
                                        : isReady ? "Bank/lb_watchVideo"
                                                  : "Bank/lb_nextVideo");
  coolDownLabel->text = isThere && !isReady ? ZAVExtensions::SecondsToTimeLong(left) : "";
  for (const auto& part : {showAdButton, bgGreen}) part->SetActive(isReady);
  for (const auto& part : {OKButton, bgRed}) part->SetActive(!isReady);
}

void AdChestNextAdUI::Hide() { object.SetActive(false); }
void AdChestNextAdUI::OnDisable() { CancelCalls("RefreshUI"); }

// --- A message ---

void AdChestMessageWindow::Show(const std::string& text) {
  messageLabel->text = text;
  object.SetActive(true);
}

void AdChestMessageWindow::Hide() { object.SetActive(false); }

// --- The buttons ---

void AdChestUI::OnEnable() { CallLater("RefreshUI", 1, 1); }
void AdChestUI::OnDisable() { CancelCalls("RefreshUI"); }

void AdChestUI::RefreshUI() {
  if (!AdChestManager::instance) return;
  const bool isConnected = AdChestManager::internetConnected();
  const std::string wait = ScriptLocalization::Get("Common/Key_0020");
  adChestButton->SetInfoInActive(isConnected ? ScriptLocalization::Get("Common/Key_0012") : wait);
  freeChestButton->SetInfoInActive(isConnected ? ScriptLocalization::Get("Common/Key_0013") : wait);

  const auto refresh = [&](AdChestButton& button, bool canBeKnown, int (*secondsLeft)()) {
    if (canBeKnown) return Refresh(button, secondsLeft);
    button.Active(false);
    button.SetInfo(wait);
  };
  // The plus makes a plain function pointer, which Confirm can still call after its wait; it looks
  // the manager up anew each time.
  refresh(
      *adChestButton, isConnected && AdChestManager::instance->adsAvailable,
      +[] { return AdChestManager::instance->currentCoolDown(); });
  refresh(*freeChestButton, isConnected, &AdChestManager::freeChestCoolDown);
  // Confirm may light the button only later, and the mark then follows at the next refresh.
  freeChestMark->SetActive(freeChestButton->IsActive());
}

// With 40 seconds left the countdown shows and the button is off. At 0 the countdown goes, but
// only Confirm turns the button on; the handle keeps the refreshes that follow from starting a
// second one meanwhile.
void AdChestUI::Refresh(AdChestButton& button, int (*secondsLeft)()) {
  const int left = secondsLeft();
  button.SetCoolDown(left < 1 ? -1 : left);
  if (left >= 1) button.Active(false);
  else if (!button.IsActive() && !button.confirming.IsRunning())
    button.confirming = StartRoutine(Confirm(&button, secondsLeft));
}

/// The game's own count may have been hurried, so the server has the last word.
Routine AdChestUI::Confirm(Ref<AdChestButton> button, int (*secondsLeft)()) {
  JSONManager& clock = JSONManager::Instance();
  co_await clock.LoadServerTime();
  // Counted again after the wait. If the time could not be loaded or seconds are left, the button
  // stays off and a later refresh tries again.
  const bool isOver = clock.ServerTimeLoad() && secondsLeft() < 1;
  button->Active(isOver);
  button->IsAvailable = isOver;
}

void AdChestUI::ShowAd() {
  AdChestManager& chests = *AdChestManager::instance;
  // Unless the manager has a request of its own open, the answer only updates adsAvailable, and no
  // video starts by itself.
  if (!chests.adsAvailable && VideoAdWrapper::instance) VideoAdWrapper::instance->CheckRewardedVideo();
  const bool isReady = AdChestManager::internetConnected() && chests.adsAvailable && chests.currentCoolDown() < 1;
  if (!isReady || !adChestButton->IsAvailable || !chests.currentChest()) return ShowNextAdUI();
  HideNextAdUI();
  // Up before the request, because the manager's answer takes it down again.
  ShowBlockPanel();
  chests.ShowAd();
}

void AdChestUI::OpenFreeChest() {
  if (AdChestManager::freeChestCoolDown() >= 1 || !freeChestButton->IsActive() || !freeChestButton->IsAvailable) return;
  // Cleared before the chest opens, so that a second tap gives nothing until Confirm sets it
  // again.
  freeChestButton->IsAvailable = false;
  HideNextAdUI();
  AdChestManager::instance->OpenFreeChest();
  RefreshUI();
}

// --- The windows ---

void AdChestUI::ShowAdRewardUI(const std::vector<Reward>& rewards, const std::string& titleKey,
                               std::function<void()> onOk) {
  HideBlockPanel();
  HideNextAdUI();
  adRewardUI->ShowRewards(rewards, titleKey, std::move(onOk));
  adRewardUI->object.SetActive(true);
}

void AdChestUI::HideAdRewardUI() { adRewardUI->object.SetActive(false); }

void AdChestUI::ShowNextAdUI() {
  HideBlockPanel();
  nextAdUI->Show();
}

void AdChestUI::HideNextAdUI() { nextAdUI->Hide(); }

void AdChestUI::ShowMessage(const std::string& text) {
  HideBlockPanel();
  messageWindow->Show(text);
}

void AdChestUI::ShowBlockPanel() { controllerMenu::thisScript->blockPanel->object.SetActive(true); }
void AdChestUI::HideBlockPanel() { controllerMenu::thisScript->blockPanel->object.SetActive(false); }
