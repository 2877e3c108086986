#pragma once

#include <map>
#include <string_view>
#include <vector>

#include "engine/core/content/Resources.h"
#include "engine/maths/Shapes.h"
#include "engine/picture/Texture.h"

/// A letter, measured in heights of the font.
struct Glyph {
  Rect place;  // of its picture, from the pen on the base line
  Rect uv;     // of its picture in the font's texture
  float advance = 0;
};

/// Letters as distances to their edges: one texture that is sharp at every size. The shaders "Text" and "WorldText"
/// draw them.
class Font : public Asset {
 public:
  std::map<uint32_t, Glyph> glyphs;  // by code point
  float ascent = 0;                  // above the base line
  float descent = 0;                 // below it
  float lineHeight = 1;
  /// How far a letter grows, in heights of the font, where the second texture coordinate is 1.
  float growth = 0;
  Bytes distances;  // what the texture is made of
  static constexpr int textureWidth = 1024;

  const Ref<Texture>& GetTexture() const { return _texture; }
  /// For one that the font lacks, a question mark.
  const Glyph& GlyphOf(char32_t character) const;

  /// From the bytes of a font file, with the letters that we need. Answers whether they were one; a broken file is
  /// logged.
  bool Decode(std::string_view file);

  /// The one of the whole game, or none.
  static Ref<Font> Main();

  void Loaded() override;

 private:
  Ref<Texture> _texture;
  std::vector<const Glyph*> _found;  // by code point
};
