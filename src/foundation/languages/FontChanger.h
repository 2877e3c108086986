#pragma once

#include <vector>

#include "engine/core/SceneObject.h"

class Font;
class Label;

/// A tool for content: gives all labels below an object, or all there are, one font.
class FontChanger : public Component {
 public:
  Ref<SceneObject> parentObject;
  Ref<Font> wantedFont;

  void ChangeFonts();
  std::vector<Ref<Label>> GetLabels() const;
};
