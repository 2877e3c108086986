#pragma once

#include "engine/core/Component.h"

/// Asks the player once to accept the privacy policy.
class PrivacyPolicyUI : public Component {
 public:
  static bool privacyPolicyAccepted();

  Ref<SceneObject> content;  // shown until then

  void Accept();
  void Wake() override;
};
