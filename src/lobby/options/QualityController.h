#pragma once

#include "engine/core/Component.h"

class SelectableButtonController;

/// How fine the picture is: as the player has chosen, else as his device allows.
class QualityController : public Component {
 public:
  Ref<SelectableButtonController> choices;  // the plainest first
  Ref<SceneObject> plainestOnly;            // an option that the others have no use for

  static void SetCurrentQuality();

  void SetLowQuality() { Choose(0); }
  void SetMidQuality() { Choose(1); }
  void SetHighQuality() { Choose(2); }

  void OnEnable() override;

 private:
  void Choose(int level);
  void ShowOptions() const;
};
