#pragma once

#include <string_view>

#include "engine/core/Component.h"

class Animator;
class SkinnedRenderer;
class TitanTransformNet;

/// The way from game code to how one half of a mech looks while it moves.
// STAND-IN: it neither measures how the half moves nor shows anything
class TitanAnimatorWrapper : public Component {
 public:
  Ref<Animator> _animator;
  Ref<SkinnedRenderer> skinnedMesh;  // its movement counts while this is in view
  Ref<TitanTransformNet> lerpScript;
  bool inParent = false;  // it moves against its parent, not the world

  void SetTrigger(std::string_view name);
  void ResetTrigger(std::string_view name);
  void SetIsGrounded(bool value);
};
