/*
 * Shows one district's reputation at a time and lets a slider change it. OnEnable fetches the list
 * and its keys, Turn moves through the keys, and Refresh fills the widgets from the current entry.
 * ChangeRep only alters newRep and its label; Save hands it to the manager.
 */
#include "devtools/windows/ReputationDev.h"

#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/languages/ScriptLocalization.h"

DESCRIBE(ReputationDev, Component) {
  FIELD(nameLabel).Required();
  FIELD(statusLabel).Required();
  FIELD(repLabel).Required();
  FIELD(repSlider).Required();
  FIELD(saveBuuton).Required();
  OPERATION(ShowNext);
  OPERATION(ShowPrev);
  OPERATION(ChangeRep);
  OPERATION(Save);
}

void ReputationDev::OnEnable() {
  ReputationManager::Instance().TryDownloadJson();
  info = ReputationManager::Instance().GetInfo(false);
  keys.clear();
  for (const auto& [key, district] : info) keys.push_back(key);
  Refresh();
}

void ReputationDev::Turn(int by) {
  const int count = static_cast<int>(keys.size());
  // Adding count keeps the sum from going below zero: with 5 keys, one back from 0 is (0 - 1 + 5)
  // % 5 = 4.
  keyIndex = (keyIndex + by + count) % count;
  Refresh();
}

void ReputationDev::Refresh() {
  current = info.at(keys.at(keyIndex));
  newRep = current.curReputation;
  nameLabel->text = current.name;
  const bool isKnown = current.state == DistrictState::Captured || current.state == DistrictState::Locked;
  statusLabel->text = ScriptLocalization::Get(Join("Tools/", isKnown ? current.state : DistrictState::Unlocked));
  repSlider->SetValue(current.reputationPercent());
  repLabel->text = Join(newRep, "/", current.maxReputation);
  repLabel->color = Color{1, 1, 1};
  saveBuuton->SetEnabled(false);
}

void ReputationDev::ChangeRep() {
  const float value = repSlider->Value();
  // Compares with the former newRep, so it has to come before the next line replaces it.
  if (std::abs(value - newRep / current.maxReputation) > 0.001f) saveBuuton->SetEnabled(true);
  // Cut to one decimal: 0.3337 of 100 gives 333 tenths, which is 33.3.
  newRep = static_cast<float>(Truncated(value * current.maxReputation * 10)) / 10;
  repLabel->text = Join(newRep, "/", current.maxReputation);
  repLabel->color = Color{0, 1, 0};
}

void ReputationDev::Save() {
  ReputationManager::Instance().DebugSetReputation(newRep, current.name);
  // Reads everything again, so the window shows what the manager now holds.
  OnEnable();
}
