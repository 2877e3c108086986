#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/content/Resources.h"
#include "engine/maths/Shapes.h"
#include "engine/picture/Texture.h"

/// A named part of an atlas, in pixels from the lower left.
struct AtlasPart {
  Rect place;
  Vector4 border;  // left, bottom, right, top: what a sliced sprite does not stretch
};

/// Many small pictures in one texture, so that the sprites which show them are drawn together.
class Atlas : public Asset {
 public:
  Ref<Texture> texture;
  std::map<std::string, AtlasPart> parts;
  float pixelsPerUnit = 1;  // of the widgets

  const AtlasPart* Find(const std::string& sprite) const;
  /// In alphabetical order.
  std::vector<std::string> Names() const;
};
