#pragma once

#include "engine/animation/Animator.h"

/// Draws the hands of the character beside whose animator it stands to the weapon that he holds.
class IKControl : public Component, public HandPlacer {
 public:
  bool ikActive = false;
  bool ikActiveAdditional = true;  // not while he sprints
  float timeReaction = 0.5f;       // seconds until the hands are there
  Ref<SceneObject> rightHandObj, leftHandObj;

  void PlaceHands(Animator& animator) override;

 private:
  float _weightValue = 0;
};
