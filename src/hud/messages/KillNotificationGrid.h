#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/Color.h"
#include "hud/messages/KillNotificationController.h"

class Grid;
class Label;
class Sprite;
class Widget;

class KillNotificationGrid;

/// One line of the kill feed: it stays for a while, fades, and goes back to its grid.
class KillNotification : public Component {
 public:
  struct Kill {
    std::string killerNick, killedNick, nameWeapon;
    bool isMine = false;
    KillNotificationController::TypeKilled team{};
  };

  Ref<Widget> _mainObject;
  Ref<Label> _killerNick, _killedNick;
  Ref<Sprite> _spriteWeapon;
  Ref<Sprite> _bg;
  Ref<Sprite> _spriteMyPlayer;               // in the place of that, where the local player is concerned
  Color _killerNameColor, _killedNameColor;  // without teams
  Color _myTeamColor, _enemyTeamColor;
  float timeForHide = 1;  // of the fade

  void SetController(KillNotificationGrid& controller);
  void Init(const Kill& kill, float deltaForStartHideMessage);
  void Hide();
  /// At once, unless it fades already. Says whether it went.
  bool ForceHide();

  void OnDisable() override { Hide(); }

 private:
  void Return();

  Ref<KillNotificationGrid> _controller;
  bool _startHide = true;
  RoutineHandle _startWait;
};

/// The lines of the kill feed in one place, the newest first. It uses them again and again.
class KillNotificationGrid : public Component {
 public:
  Ref<KillNotification> _exampleNotification;
  Ref<Grid> _grid;  // sorts by name
  float _timeForHide = 5;
  int maxNotification = 5;

  std::vector<Ref<KillNotification>> _listNotifications;  // the oldest first

  void AddNotification(const KillNotification::Kill& kill);
  void ReturnNotification(KillNotification& notification);
  /// All fade.
  void ClearQueue();

  void Wake() override;

 private:
  void InstantiateNotification();

  std::deque<Ref<KillNotification>> _poolNotification;
};
