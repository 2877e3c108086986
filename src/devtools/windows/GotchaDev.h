#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "progression/gacha/GotchaChest.h"

class Grid;
class Image;
class InputField;
class Label;
class ScrollView;

/// The window of the player's chests, with a log of what was in them.
class GotchaDev : public Component {
 public:
  Ref<ScrollView> logScrollView;
  Ref<Grid> logGrid;
  Ref<Label> logMessageObj;  // the example of a line

  void ShowDevWindow() { object.SetActive(true); }
  void CloseDevWindow();
  void Log(const std::string& message, const Color& color);
  void ClearLog();

 private:
  std::vector<Ref<Label>> rewardLog;
};

/// The chests of one grade in that window.
class ChestDev : public Component {
 public:
  Ref<GotchaDev> gotchaDev;
  GotchaChestType chestType = GotchaChestType::Non;
  Ref<Label> name, count;
  Ref<Image> texture;
  Ref<InputField> openTime, addCount;  // seconds of waiting for a chest; how many more there are to be

  void Wake() override;
  void OnEnable() override { SetDevUI(); }

  void AddChest();
  void RemoveAll();
  /// Until the game is started anew.
  void SetOpenTime();
  /// Opens all but the last, one in each frame, and keeps what was in them.
  void Simulate();

 private:
  GotchaChest& Chest() const;
  void SetDevUI();
  static Routine OpenChests(Ref<ChestDev> panel);
  bool OpenOne(int number);
};
