#pragma once

#include <string>
#include <vector>

#include "engine/widgets/touch/KeyFingers.h"
#include "inventory/chests/PVPChestConfig.h"
#include "tutorial/firstmatch/GamePlayTutorialStep.h"

class BaseChest;

// Steps that let the player try one control.

/// Until he faces the point, at whatever height.
class GamePlayTutorialStepLook : public GamePlayTutorialStepGoToPoint {
 protected:
  bool IsDone() override;
};

/// Puts a chest at the point, and waits until he has emptied it.
class GamePlayTutorialStepPickUp : public GamePlayTutorialStepGoToPoint {
 public:
  PVPChestItemsConfig contents;

  void OnStart() override;

 protected:
  bool IsDone() override;

 private:
  Ref<BaseChest> _chest;
};

/// Until no gun of his could take another round.
class GamePlayTutorialStepReload : public GamePlayTutorialStep {
 protected:
  bool IsDone() override;
};

/// Wounds him, and waits until he is better.
class GamePlayTutorialStepHeal : public GamePlayTutorialStep {
 public:
  int health = 40;

  void OnStart() override;

 protected:
  bool IsDone() override;
};

/// The window in which he says whether his gun is to fire by itself. Whoever closes it keeps what suits fingers or
/// keys.
class ShootingTypeChoice : public Component {
 public:
  KeyFinger closing;  // joins the keys of the HUD

  void Start() override;
  void ChooseAutoFire() { Choose(true); }
  void ChooseButton() { Choose(false); }
  void Close();

 private:
  void Choose(bool autoFire);
};
