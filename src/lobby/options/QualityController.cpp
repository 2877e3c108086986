/*
 * Applies a level of picture quality from 0 to 2 and keeps the player's choice. SetCurrentQuality
 * brings back the stored level, or one derived from the device, while the buttons go through
 * Choose, which stores, applies and redraws.
 */
#include "lobby/options/QualityController.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/store/Preferences.h"
#include "foundation/start/Device.h"
#include "lobby/widgets/SelectableButton.h"

DESCRIBE(QualityController, Component) {
  FIELD(choices).Required();
  FIELD(plainestOnly).Required();
  OPERATION(SetLowQuality);
  OPERATION(SetMidQuality);
  OPERATION(SetHighQuality);
}

namespace {
constexpr std::string_view qualityKey = "keyQualityLevel";
constexpr int finestQuality = 2;
}  // namespace

void QualityController::SetCurrentQuality() {
  // Without a choice, a weak-device index of 1 gives 2 - 1 = 1; an index of 3 would give -1, which
  // is clamped to 0.
  Screen::SetQualityLevel(
      std::clamp(Preferences::Int(qualityKey, finestQuality - Device::indexWeakDevice()), 0, finestQuality));
}

void QualityController::OnEnable() {
  choices->SelectButton(choices->allButtons.at(Screen::QualityLevel()), false);
  ShowOptions();
}

void QualityController::ShowOptions() const { plainestOnly->SetActive(Screen::QualityLevel() == 0); }

void QualityController::Choose(int level) {
  // Picking the level already in use stores nothing, so a level that came from the device stays
  // underived from any choice.
  if (level == Screen::QualityLevel()) return;
  Preferences::SetInt(qualityKey, level);
  Screen::SetQualityLevel(level);
  ShowOptions();
}
