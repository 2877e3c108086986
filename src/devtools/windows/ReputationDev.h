#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "progression/reputation/ReputationManager.h"

class Button;
class Label;
class Slider;

/// The window of the player's reputation, district by district.
class ReputationDev : public Component {
 public:
  Ref<Label> nameLabel, statusLabel, repLabel;
  Ref<Slider> repSlider;
  Ref<Button> saveBuuton;

  void OnEnable() override;
  void ShowNext() { Turn(1); }
  void ShowPrev() { Turn(-1); }
  /// The slider was moved.
  void ChangeRep();
  void Save();

 private:
  void Turn(int by);
  void Refresh();

  ReputationManager::Infos info;
  std::vector<std::string> keys;  // of the districts
  int keyIndex = 0;
  ReputationMapInfo current;
  float newRep = 0;
};
