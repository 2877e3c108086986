#pragma once

#include "engine/core/Component.h"

/// Gives a new player a skin by chance, once.
class RandomSkin : public Component {
 public:
  static constexpr std::string_view keyRandomSkin = "keysRandomSkin";

  void Start() override { StartRoutine(GiveOnce()); }
  static void GiveRandomSkin();

 private:
  Routine GiveOnce();
};
