#pragma once

#include <string>
#include <tuple>

#include "engine/picture/Font.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/Renderer.h"

/// Letters that stand in the world, around the place of their object: read by who looks along its forward axis.
/// A material without a texture is given the font's letters.
class WorldText : public Renderer {
 public:
  std::string text;  // with line breaks
  Ref<Font> font;    // none takes the common one
  float size = 1;    // height of a line
  Color color;

  /// Of its longest line, in its object's own measures.
  float Width() const { return Letters().bounds.Size().x; }

  Bounds WorldBounds() const override;
  void Collect(DrawList& list) const override;

 private:
  Ref<Font> ShownFont() const { return font ? font : Font::Main(); }
  const Mesh& Letters() const;

  mutable Mesh _letters;
  mutable std::tuple<std::string, Ref<Font>, float> _shown;  // by the letters
};
