#pragma once

#include <string>

#include "engine/core/Component.h"

/// The kill feed.
// STAND-IN: it shows nothing
class KillNotificationController : public Component {
 public:
  static thread_local Ref<KillNotificationController> instance;

  enum class TypeKilled { None, MyTeam, EnemyTeam };  // the killer's side

  void AddNotification([[maybe_unused]] const std::string& killerNick, [[maybe_unused]] const std::string& killedNick,
                       [[maybe_unused]] const std::string& nameWeapon, [[maybe_unused]] bool isMine, TypeKilled) {}

  void Wake() override { instance = this; }
};
