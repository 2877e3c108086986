#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

struct ColorPreset {
  std::string name;
  Color color;
};

/// The named colours of the interface and of the players' markings. Content keeps them in the template "RAVLOColors".
class RAVLOColors : public Component {
 public:
  std::vector<ColorPreset> colorsList;
  std::map<std::string, Color> colorsDictionary;

  static RAVLOColors& Instance();
  /// Magenta where the palette has no such name.
  static Color Get(const std::string& name);
  static bool Contains(const std::string& name);
};
