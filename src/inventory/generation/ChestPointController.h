#pragma once

#include "engine/core/Component.h"
#include "inventory/generation/ChestPoint.h"

class WorldText;

/// The places of a level that the chance tables fill.
class ChestPointController : public Component {
 public:
  std::vector<ChestPoint> listChestInfo;
};

/// Stands for such a place while a level is authored, and shows the number of its group.
class ChestPointInfo : public Component {
 public:
  TypeChest type = TypeChest::LOW;
  int chestGroup = 0;
  int minItem = 0, maxItem = 0;
  bool allowDuplicates = false;
  Ref<WorldText> text;

  void Init(TypeChest typeSchest);
  ChestPoint ToPoint() const;

  void Update() override;
};

/// The same for the tool below.
class SettingsChestPoint : public Component {
 public:
  int countMinItems = 0, countMaxItems = 0;
  bool allowDuplicates = false;
};

/// A tool for authors: turns its points into markers that can be moved about, and back.
class SettingsChestPointController : public Component {
 public:
  std::vector<ChestPoint> _listChests;
  bool pressButton = false;  // a new point gets its marker at once

  void ShowPoints();
  void SavePoints();
  /// Like the last one.
  void AddPoint();

 private:
  void ShowMarker(const ChestPoint& point);
};
