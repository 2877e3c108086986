#pragma once

#include <string>

#include "engine/core/Component.h"

class KillNotificationGrid;

/// The kill feed. It stands in two places, for walking and for driving, and both get every line.
class KillNotificationController : public Component {
 public:
  /// Whose kill it is.
  enum class TypeKilled { None = 0, MyTeam = 1, EnemyTeam = 2 };

  static thread_local Ref<KillNotificationController> instance;

  Ref<KillNotificationGrid> _topGrid, _downGrid;

  /// `nameWeapon` names an icon; `isMine` says that the local player is one of the two.
  void AddNotification(const std::string& killerNick, const std::string& killedNick, const std::string& nameWeapon,
                       bool isMine, TypeKilled team);
  void ShowTopNotifiction();
  void ShowDownNotification();

  void Wake() override { instance = this; }
  void Update() override;
};
