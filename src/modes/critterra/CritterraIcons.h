#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Sprite;

/// The creatures on the HUD: those of the own side, those that are still to be had, and those of the others.
class CritterraIcons : public Component {
 public:
  using Names = std::vector<std::string>;  // of sprites; an empty one stands for a creature that somebody carries

  static thread_local Ref<CritterraIcons> instance;

  std::vector<Ref<Sprite>> ours, onScene, theirs;

  void Show(const Names& ofOurs, const Names& ofOnScene, const Names& ofTheirs);

  void Wake() override { instance = this; }
};
