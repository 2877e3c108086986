#pragma once

#include <cstdint>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

/// Lets the lobby offer something, once a visit and not at once: the bank's threefold money, another game, or a word in
/// the store.
class X3AndBonusInMenu : public Component {
 public:
  /// None outside of the lobby.
  static thread_local Ref<X3AndBonusInMenu> instance;

  Ref<SceneObject> x3Event, bonusEvent;

  /// No window lies over the lobby, and nothing is under way.
  static bool IsLobbyFree();
  /// The player has looked around: the offer need not wait any longer.
  void CanShowMessage();
  void Close();
  void OpenShop();

  // --- The pop-ups, for EventX3Manager ---
  Routine ShowPromo();
  Routine ShowX3();

  void Wake() override { instance = this; }
  void Start() override;
  void OnPause(bool isPaused) override;

 private:
  Routine Delay();
  Routine Select();

  RoutineHandle _timer;
  bool _canShow = false;
  bool _marathonUnAvailable = false;  // an award of the marathon comes alone
  int64_t pauseUnixTime = 0;
};
