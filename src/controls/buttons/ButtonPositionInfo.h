#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/maths/Vector.h"

/// Where the player has put a control, as it is stored: "180 95 0.5 0 1 ".
struct ButtonPositionInfo {
  Vector2 position;  // from the lower corner of its side, inwards
  float scale = 0;   // as the slider has it, 0 to 1
  bool isDisabled = false;
  bool isOnTheLeft = false;

  /// Every number ends with a blank. What is missing reads as 0; none where something is no number.
  static std::optional<ButtonPositionInfo> Read(std::string_view text);
  std::string ToString() const;

  /// None where the control has never been stored.
  static std::optional<ButtonPositionInfo> Stored(std::string_view keyButton);
  void Store(std::string_view keyButton) const;

  /// What a control is scaled by for a value of the slider.
  static Vector3 LocalScale(float scale, bool isInventoryPanel);
};
