#pragma once

#include <vector>

#include "engine/core/Component.h"

class Label;
class Widget;

/// One block of the policy's text.
class PrivacyPolicyLableUI : public Component {
 public:
  Ref<Label> label;
  Ref<Widget> widget;  // its frame

  void Activate();
  /// The frame takes the size of the text.
  void Init();
};

/// Asks the player once to accept the privacy policy.
class PrivacyPolicyUI : public Component {
 public:
  static bool privacyPolicyAccepted();

  Ref<SceneObject> content;                           // shown until then
  std::vector<Ref<PrivacyPolicyLableUI>> _listLabel;  // are stacked from the first one down

  void Accept();

  void Wake() override;
  void Start() override { StartRoutine(StackBlocks()); }

 private:
  Routine StackBlocks();
};
