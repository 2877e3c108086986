/*
 * Switches the overlays that lie over a match, and reacts to the player's entering and leaving the
 * ways to other maps. Most calls just show or hide an object; the shaken view hides after a delay,
 * and the blinding is timed by changing the settings of its animator. Wake publishes the instance
 * and subscribes to the map triggers. The loading panel belongs to SceneLoadBar, so it is looked
 * up at each use and may be absent.
 */
#include "hud/messages/MessageWindow.h"

#include "backend/loading/SceneLoadBar.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Sprite.h"
#include "foundation/widgets/ActivityIndicator.h"
#include "hud/Showing.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/windows/WindowManager.h"
#include "match/GameController.h"
#include "weapons/aiming/AimsController.h"
#include "world/map/MapEntrance.h"

DESCRIBE(MessageWindow, Component) {
  FIELD(panelReconnect);
  FIELD(blockPanel);
  FIELD(hitMarks);
  FIELD(redness);
  FIELD(deformationPanel);
  FIELD(blindingPanel);
  FIELD(noConnection);
  FIELD(mapUnavailable);
  FIELD(windowChangeMap);
  OPERATION(ShowMessageNoConnection);
  OPERATION(ShowMapUnAvailable);
}

thread_local Ref<MessageWindow> MessageWindow::instance;

void MessageWindow::Wake() {
  instance = this;
  for (const Ref<SceneObject>& overlay : {panelLoading(), hitMarks, redness}) SetShown(overlay, true);
  ToggleBlockPanel(false);
  MapEntrance::OnEnterMapTrigger.Add(this, &MessageWindow::OnEnterMapTriggerEventHandler);
  MapEntrance::OnExitMapTrigger.Add(this, &MessageWindow::OnExitMapTriggerEventHandler);
}

// The loading panel and the indicator's flag are not part of this window, so they are reset here
// rather than left on after it.
void MessageWindow::OnDestroy() {
  SetShown(panelLoading(), false);
  ActivityIndicator::activEnabled = false;
}

// --- Loading and the connection ---

Ref<SceneObject> MessageWindow::panelLoading() {
  return SceneLoadBar::instance ? &SceneLoadBar::instance->object : nullptr;
}

void MessageWindow::SetVisiblePanelLoading(bool isShown, const std::string& scene) {
  if (isShown) GameController::instance->hideAllPanels();
  if (isShown && scene != "zatichka" && SceneLoadBar::instance)
    SceneLoadBar::instance->needToRandomLoadScreen = scene != "exit";
  SetShown(panelLoading(), isShown);
}

void MessageWindow::ToggleBlockPanel(bool isShown) { SetShown(blockPanel, isShown); }

void MessageWindow::showPanelReconnect() {
  if (WindowManager::instance) WindowManager::instance->HideAllWindow();
  SetShown(panelReconnect, true);
  ActivityIndicator::activEnabled = true;
}

void MessageWindow::hidePanelReconnect() {
  SetShown(panelReconnect, false);
  ActivityIndicator::activEnabled = false;
}

// --- The view ---

void MessageWindow::ToggleDeforamationPanel(bool isActive, float timeToKill) {
  if (!deformationPanel) return;
  if (isActive) {
    // A new jolt cancels a hiding that is still pending, or the panel would vanish in the middle
    // of it.
    _hidingDeformation.Stop();
    deformationPanel->SetActive(true);
  } else if (deformationPanel->IsActiveSelf() && !_hidingDeformation.IsRunning()) {
    // While a hiding is pending, further calls do not postpone it: the delay of the first call
    // holds.
    _hidingDeformation = Later(this, timeToKill, [this] { deformationPanel->SetActive(false); });
  }
}

void MessageWindow::ToggleBlindingPanel(bool isShown) { SetShown(blindingPanel, isShown); }

// Searches only the first step of the animator's sequence. The end value is compared exactly,
// which suits the 0 and 1 that the callers pass. The pointer leads into the animator's own
// settings, so writing through it changes the animation.
ZAV::UI::Animation::TweenSettings* MessageWindow::BlindingFade(float alpha) const {
  using namespace ZAV::UI::Animation;
  const Ref<UIAnimator> animator = blindingPanel ? blindingPanel->Child(0).Find<UIAnimator>() : nullptr;
  if (!animator || animator->sequence.empty()) return nullptr;
  for (TweenSettings& entry : animator->sequence.front().tweenSettings)
    if (entry.animationType == AnimType::Alpha && entry.endFloat == alpha) return &entry;
  return nullptr;
}

void MessageWindow::SetDurationBlinding(float seconds) {
  auto *fadeIn = BlindingFade(1), *fadeOut = BlindingFade(0);
  // The fade-out has to wait for the fade-in as well: 3 seconds with a fade-in of 0.2 give an
  // offset of 3.2. Negative seconds count as 0, and if either entry is missing nothing changes.
  if (fadeIn && fadeOut) fadeOut->offset = std::max(seconds, 0.0f) + fadeIn->time;
}

float MessageWindow::GetTimeToKillBlinding() const {
  const auto* fadeOut = BlindingFade(0);
  return fadeOut ? fadeOut->time : 0;
}

// Fades in for 0.5 seconds, stays until 2 and is gone at 2.5. Ending the old tweens first lets a
// repeated call start over, without the earlier one switching the message off midway.
void MessageWindow::Flash(Sprite& message) {
  Tweens::KillAllOf(message);
  message.object.SetActive(true);
  message.color.a = 0;
  Tweens::Alpha(message, 1, 0.5f).Target(message);
  Tweens::Alpha(message, 0, 0.5f).Delay(2).Target(message).OnComplete(message, [&message] {
    message.object.SetActive(false);
  });
}

// --- The ways to other maps ---

void MessageWindow::OnEnterMapTriggerEventHandler(const std::string& nameScene) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Players in a car or helicopter, or looking through a sniper scope, get no offer to change the
  // map.
  if (!player || player->inCar || player->inHelic || player->isSniperModeEnabled()) return;
  if (AimsController::instance) AimsController::instance->ToggleAimsActive(false);
  // The window is filled in before it is shown.
  if (windowChangeMap) windowChangeMap->Find<MapEntranceWindow>()->SetInfo(nameScene);
  SetShown(windowChangeMap, true);
  if (PvPLeaderbord::instance) PvPLeaderbord::instance->SwitchListPlayers(false);
}

// Undoes the entry: the window closes and the aims come back. The leaderboard stays as it is.
void MessageWindow::OnExitMapTriggerEventHandler() {
  SetShown(windowChangeMap, false);
  if (AimsController::instance) AimsController::instance->ToggleAimsActive(true);
}
