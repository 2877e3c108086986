#pragma once

#include "engine/core/Component.h"

/// The bar of a dead player who watches others.
class SpectatorUI : public Component {
 public:
  static thread_local Ref<SpectatorUI> instance;

  Ref<SceneObject> nextTargetButton, prevTargetButton, exitButton;

  void ToggleUI(bool enable);
  /// Offers only the directions in which there is somebody.
  void UpdateUI();

  // --- Its buttons ---
  void Next();
  void Previous();
  void Exit();

  void Wake() override;
};

/// Ends the free fall.
class ButtonParachuteStage : public Component {
 public:
  void OnClick();
};
