/*
 * Brings news to the top of the screen in two independent ways. General messages wait in a queue
 * sorted by priority, and `Update` takes one whenever the label is off. The leader announcement
 * keeps no queue: it remembers just the latest name and waits until the previous announcement has
 * faded. Both drop news on purpose, so a caller can't count on every message being seen.
 */
#include "hud/messages/GameplayNotificationController.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/localisation/Localisation.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameInfoWindow.h"

DESCRIBE_RECORD(TypeNotificationUI) {
  FIELD(notificationType);
  FIELD(notificationColor);
}

DESCRIBE(GameplayNotificationController, Component) {
  FIELD(notificationTypeUI);
  FIELD(lableTop);
  FIELD(lableDown);
}

thread_local Ref<GameplayNotificationController> GameplayNotificationController::instance;

DESCRIBE(LeaderHUD, Component) { FIELD(labeltText).Required(); }

void GameplayNotificationController::Wake() {
  instance = this;
  // What passes is in the old language.
  Localisation::OnChange().Add(this, &GameplayNotificationController::ClearBufer);
  ClearBufer();
}

void GameplayNotificationController::AddTopNotification(const std::string& text, int priority, TypeOfNotification type,
                                                        bool allowDuplicate) {
  const bool isShown = lableTop && lableTop->object.IsActive() && lableTop->text == text;
  if (!allowDuplicate && (isShown || std::ranges::count(_messagesQueueTop, text, &GPNotificationMessage::text) > 0))
    return;
  _messagesQueueTop.push_back({text, priority, GetColorForNotification(type)});
  // The sort is stable, so equal priorities keep their order of arrival: a new 1 added to 1, 2
  // goes between them.
  std::ranges::stable_sort(_messagesQueueTop, {}, &GPNotificationMessage::priority);
}

void GameplayNotificationController::Update() {
  if (_messagesQueueTop.empty() || !lableTop || lableTop->object.IsActiveSelf()) return;
  ShowTopNotification(_messagesQueueTop.front().text, _messagesQueueTop.front().color);
  // Erased only after the call, which receives references into this entry. It goes even if the
  // call showed nothing.
  _messagesQueueTop.erase(_messagesQueueTop.begin());
}

void GameplayNotificationController::ShowTopNotification(const std::string& text, const Color& color) {
  if (!lableTop || !GameInfoWindow::instance || GameInfoWindow::instance->holder->IsActiveSelf()) return;
  if (const Ref<SceneObject> loading = MessageWindow::panelLoading(); loading && loading->IsActiveSelf()) return;
  lableTop->text = text;
  lableTop->color = color;
  lableTop->object.SetActive(true);
}

void GameplayNotificationController::ClearBufer() {
  _messagesQueueTop.clear();
  SetShown(lableTop, false);
  SetShown(lableDown, false);
}

Color GameplayNotificationController::GetColorForNotification(TypeOfNotification type) const {
  const auto found = std::ranges::find(notificationTypeUI, type, &TypeNotificationUI::notificationType);
  // A type without an entry gets a glaring magenta, so the gap shows on the screen.
  return found != notificationTypeUI.end() ? found->notificationColor : Color::Hex(0xff00ff);
}

// --- LeaderHUD ---

namespace {
constexpr float leaderRise = 0.2f;  // in the world; a hidden announcement waits so far above
}

void LeaderHUD::Start() {
  // A second start must not take the raised position for the resting one.
  if (_startPos) return;
  _startPos = labeltText->object.Position();
  labeltText->color.a = 0;
  labeltText->object.Move(Vector3::Up * leaderRise);
}

void LeaderHUD::NewLeader(PlayerBehavior& leader) {
  _leader = leader.nick();
  // While a wait is pending, only the name is replaced; the pending callback reads it when it
  // runs.
  if (std::exchange(_isNewsWaiting, true)) return;
  // Waits for `_startPos` too, since news may come before `Start` and `Move` needs the position.
  // `known` is the name on show when the news came: if A is shown, B takes the lead and A regains
  // it before the line is gone, nothing is announced. With no line on show it is empty, so a
  // leader is named even if he was the last one announced.
  When(
      this, [this] { return _startPos && !_isShown; },
      [this, known = _isShown ? _announced : ""] {
        _isNewsWaiting = false;
        if (_leader != known) Show();
      });
}

void LeaderHUD::Show() {
  _isShown = true;
  _announced = _leader;
  labeltText->text = Fill(ScriptLocalization::Get("Game_Common/become_leader"), {_announced});
  Move(1, 0, 0.5f);
  Later(this, 5, [this] { Hide(); });
}

void LeaderHUD::Hide() {
  Move(0, leaderRise, 0.3f);
  // Cleared only when the fade is over, so the next announcement can't cut into it.
  Later(this, 0.3f, [this] { _isShown = false; });
}

void LeaderHUD::Move(float alpha, float rise, float seconds) {
  // Ends a movement still under way, which would otherwise pull the label towards its old goal.
  Tweens::KillAllOf(*labeltText);
  Tweens::Alpha(*labeltText, alpha, seconds).Target(labeltText);
  Tweens::Position(labeltText->object, _startPos.value() + Vector3::Up * rise, seconds).Target(labeltText);
}
