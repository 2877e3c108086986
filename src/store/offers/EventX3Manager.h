#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// Money that is bought counts threefold on every second day, by the server's clock. It also keeps what the lobby still
/// has to show: one pop-up a visit.
class EventX3Manager : public Component {
 public:
  using Action = std::function<void()>;

  /// None before the lobby has started.
  static thread_local Ref<EventX3Manager> Instance;
  static thread_local Event<> EventX3Updated;

  bool IsEventX3Active() const { return _eventX3Active; }
  /// Seconds; 0 on other days.
  int64_t EventX3RemainedTime() const;
  /// By the device.
  static int64_t CurrentUnixTime();

  /// Shows one of those that are left; once none is, all come again.
  void ShowNext();

  void Start() override;
  void Update() override;

 private:
  std::vector<Action> AllPromos() const;

  std::vector<Action> promoList;
  bool _eventX3Active = false;
};
