#pragma once

#include "engine/core/Component.h"

/// Tries the record of purchases that all devices of a player share. What it holds comes into the log.
class TestGameServices : public Component {
 public:
  void Load();
  void Save();
};
