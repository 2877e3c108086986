#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

/// Puts its object on the maps while it is enabled. Its fields may be written at any time.
class MapItem : public Component {
 public:
  int type = 0;  // a kind of the MapSheet; an unknown one has no icon
  int depth = 0;
  Color color;
  bool hasCustomColor = false;              // else that of its kind
  float iconScale = 1, borderScale = 1.3f;  // times the size of the sheet's icons
  bool isInteractive = false;               // its icon can be touched, and has the border of its kind
  bool isOwnPlayer = false;                 // the maps follow it, and its icon shows where it heads
  bool isKeptInView = false;                // beyond the edge of a map its icon stands there
  bool isShopExhibit = false;               // it is not in the world: no icon
  int role = 0;                             // any but 0 has its new icons announced by MapSheet::iconMade

  /// By the name of a kind. Without a sheet, or with an unknown name, it becomes 0.
  void SetType(std::string_view name);

  /// The enabled ones.
  static const std::vector<Ref<MapItem>>& All();

  void OnEnable() override;
  void OnDisable() override;
};
