/*
 * Runs the lines of a kill feed, which are reused instead of destroyed. A line moves from the pool
 * to the list, is filled by `Init`, and leaves either by fading after its time or at once when
 * there are too many. Both ways end in `Return`, which resets the line and hands it back to its
 * grid. `SetController` must come before that, as `Return` relies on the grid.
 */
#include "hud/messages/KillNotificationGrid.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/SpringMover.h"
#include "hud/Showing.h"
#include "match/rounds/DefaultGameMode.h"

DESCRIBE(KillNotification, Component) {
  FIELD(_mainObject).Required();
  FIELD(_killerNick).Required();
  FIELD(_killedNick).Required();
  FIELD(_spriteWeapon).Required();
  FIELD(_bg).Required();
  FIELD(_spriteMyPlayer);
  FIELD(_killerNameColor);
  FIELD(_killedNameColor);
  FIELD(_myTeamColor);
  FIELD(_enemyTeamColor);
  FIELD(timeForHide);
}

DESCRIBE(KillNotificationGrid, Component) {
  FIELD(_exampleNotification).Required();
  FIELD(_grid).Required();
  FIELD(_timeForHide);
  FIELD(maxNotification);
}

// --- A line ---

void KillNotification::SetController(KillNotificationGrid& controller) { _controller = controller; }

void KillNotification::Init(const Kill& kill, float deltaForStartHideMessage) {
  using enum KillNotificationController::TypeKilled;
  // The colours follow the side of the killer: with `MyTeam` the killer gets the own team's colour
  // and the victim the enemy's. Without teams each role has its own colour.
  _killerNick->color = kill.team == None ? _killerNameColor : kill.team == MyTeam ? _myTeamColor : _enemyTeamColor;
  _killedNick->color = kill.team == None ? _killedNameColor : kill.team == MyTeam ? _enemyTeamColor : _myTeamColor;
  _killerNick->text = kill.killerNick;
  _killedNick->text = kill.killedNick;
  _spriteWeapon->sprite = kill.nameWeapon;
  SetShown(_spriteMyPlayer, kill.isMine);
  // The plain background gives way to the highlight on the local player's lines, but stays if
  // there is no highlight to show.
  _bg->object.SetActive(!_spriteMyPlayer || !kill.isMine);
  _mainObject->object.SetActive(true);
  _mainObject->color.a = 1;
  // Lines are reused, so the flag from the last hiding must be cleared or this one could never
  // hide.
  _startHide = false;
  _startWait = Later(this, deltaForStartHideMessage, [this] { Hide(); });
}

void KillNotification::Hide() {
  if (std::exchange(_startHide, true)) return;
  _startWait.Stop();
  Tweens::Alpha(*_mainObject, 0, timeForHide).OnComplete(this, [this] { Return(); });
}

bool KillNotification::ForceHide() {
  // A line already fading is left to finish and answers false, so it is not returned to the pool
  // twice.
  if (std::exchange(_startHide, true)) return false;
  _startWait.Stop();
  Return();
  return true;
}

void KillNotification::Return() {
  // Stopped before the position is reset, or it could go on moving the line away from there.
  if (const Ref<SpringMover> mover = object.Find<SpringMover>()) mover->Stop();
  object.SetLocalPosition({});
  _mainObject->color.a = 0;
  _mainObject->object.SetActive(false);
  _controller->ReturnNotification(*this);
}

// --- The lines ---

void KillNotificationGrid::Wake() { DefaultGameMode::OnRoundEnd.Add(this, &KillNotificationGrid::ClearQueue); }

void KillNotificationGrid::AddNotification(const KillNotification::Kill& kill) {
  if (_poolNotification.empty()) InstantiateNotification();
  _listNotifications.push_back(_poolNotification.front());
  _poolNotification.pop_front();
  _listNotifications.back()->Init(kill, _timeForHide);

  // Names count back from the newest: of three lines the oldest becomes 002 and the latest 000.
  for (int age = std::ssize(_listNotifications); const Ref<KillNotification>& line : _listNotifications)
    line->object.name = Padded(--age, 3);
  // With a maximum of 4, a fifth line pushes out the one at index 0, the oldest. `ForceHide`
  // erases that line from the list, so the call goes through a copy of the reference, not the
  // list's own element.
  for (int i = 0; i < std::ssize(_listNotifications) - maxNotification; ++i)
    Ref<KillNotification>(_listNotifications[i])->ForceHide();
  _grid->LayOut();
}

void KillNotificationGrid::InstantiateNotification() {
  KillNotification& line = CopyBelow(*_exampleNotification, _grid->object);
  line.SetController(*this);
  _poolNotification.emplace_back(line);
}

void KillNotificationGrid::ReturnNotification(KillNotification& notification) {
  std::erase(_listNotifications, Ref(notification));
  // Put at the back while new lines are taken from the front, so the one idle longest is used
  // next.
  _poolNotification.emplace_back(notification);
}

void KillNotificationGrid::ClearQueue() {
  // `Hide` starts a fade and leaves the list alone until it ends; `ForceHide` would erase entries
  // during this loop.
  for (const Ref<KillNotification>& line : _listNotifications) line->Hide();
}
