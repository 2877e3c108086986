#pragma once

#include "combatants/health/Effect.h"

/// Somebody burns. Where it is the one who plays here, the edges of his screen do too.
class MlotovFireEffect : public Effect {
 public:
  void Set(EffectDisplayer& displayer, SceneObject& point, float duration) override;
  void Remove() override;

 private:
  void ShowOverlay(bool isShown) const;
};
