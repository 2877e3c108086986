#pragma once

#include "engine/core/Component.h"

class Panel;
class SelectableButton;

/// The root of the lobby's interface. Screens that cover all of it switch it off meanwhile.
class GameUI : public Component {
 public:
  static thread_local Ref<GameUI> instance;

  Ref<Panel> panelPartyLobbyController;
  Ref<SelectableButton> currSelectableButton;  // applies itself again whenever the root comes back

  void Wake() override { instance = this; }
  void OnEnable() override;
};
