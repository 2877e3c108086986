/*
 * Turns the saved place of a control into text and back, and keeps it in the preferences under
 * layoutKey followed by the control's own key. Read and ToString must agree on the order of the
 * fields: x, y, scale, disabled, left.
 */
#include "controls/buttons/ButtonPositionInfo.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/store/Preferences.h"
#include "engine/text/Split.h"
#include "engine/text/Text.h"

namespace {
constexpr std::string_view layoutKey = "KEY_SAVE_";
}

std::optional<ButtonPositionInfo> ButtonPositionInfo::Read(std::string_view text) {
  const std::vector<std::string> pieces = Split(text, ' ');
  std::array<float, 5> param{};
  // The last piece is skipped, being what follows the closing blank. Numbers after the fifth are
  // ignored.
  for (std::size_t i = 0; i < std::min(pieces.size() - 1, param.size()); ++i) {
    const std::optional<float> number = ReadFloatWithComma(pieces[i]);
    if (!number || !std::isfinite(*number)) return std::nullopt;
    param[i] = *number;
  }
  return ButtonPositionInfo{{param[0], param[1]}, param[2], param[3] == 1, param[4] == 1};
}

std::string ButtonPositionInfo::ToString() const {
  // x is written without its sign, as the side is told by isOnTheLeft.
  return Join(std::abs(position.x), " ", position.y, " ", scale, isDisabled ? " 1" : " 0", isOnTheLeft ? " 1 " : " 0 ");
}

std::optional<ButtonPositionInfo> ButtonPositionInfo::Stored(std::string_view keyButton) {
  const std::string key = Join(layoutKey, keyButton);
  return Preferences::Has(key) ? Read(Preferences::Text(key)) : std::nullopt;
}

void ButtonPositionInfo::Store(std::string_view keyButton) const {
  Preferences::SetText(Join(layoutKey, keyButton), ToString());
}

Vector3 ButtonPositionInfo::LocalScale(float scale, bool isInventoryPanel) {
  // From 0 to 1 on the slider, a control goes from 0.5 to 1.5 of its size, an inventory panel only
  // from 1 to 4/3.
  const float factor = isInventoryPanel ? scale / 3 + 1 : scale + 0.5f;
  return {factor, factor, 1};
}
