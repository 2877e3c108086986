#pragma once

#include <optional>

#include "engine/core/Component.h"

class Button;
class ListPlayersPVP;

/// The scoreboard of a running match: both teams side by side, or everybody in one list. It is open while enabled.
class PvPLeaderbord : public Component {
 public:
  static thread_local Ref<PvPLeaderbord> instance;

  Ref<ListPlayersPVP> playersScroll_1, playersScroll_2;  // his team or everybody, and the other team
  Ref<Button> btn;                                       // opens and closes it
  Ref<SceneObject> BigButton;                            // shown while it is open
  float xPosition = 250;                                 // of each of two lists, from the middle

  /// Players or their points have changed.
  void Refrash();
  /// Opens or closes it; without a value it does the other one.
  void SwitchListPlayers(std::optional<bool> isOpen = std::nullopt);
  /// Online it hides the lists, whatever it is told, and leaves the board open.
  void EnableLeaderboard(bool canShow);

  void OnClick() { SwitchListPlayers(); }
  void Wake() override;
  void OnEnable() override { Refrash(); }

 private:
  void InitLists();
  void ShowLists(bool isShown);
};
