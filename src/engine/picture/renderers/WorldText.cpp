/*
 * Builds a mesh with one quad for each letter and draws it with the font's texture. Drawing,
 * bounds and width all go through Letters, which rebuilds the mesh only when the text, the font or
 * the size differs from what it was built for.
 */
#include "engine/picture/renderers/WorldText.h"

DESCRIBE(WorldText, Renderer) {
  FIELD(text);
  FIELD(font);
  FIELD(size);
  FIELD(color);
}

namespace {

float WidthOf(std::u16string_view line, const Font& font) {
  float width = 0;
  for (const char16_t letter : line) width += font.GlyphOf(letter).advance;
  return width;
}

void AddLine(Mesh& letters, std::u16string_view line, const Font& font, Vector2 pen, float size) {
  for (const char16_t letter : line) {
    const Glyph& glyph = font.GlyphOf(letter);
    const Rect& uv = glyph.uv;
    const float left = pen.x + glyph.place.x * size, bottom = pen.y + glyph.place.y * size;
    const float right = left + glyph.place.width * size, top = bottom + glyph.place.height * size;
    letters.AddQuad({left, bottom}, {left, top}, {right, top}, {right, bottom});
    // Replaces the last four texture coordinates, those of the new quad, in the order of its
    // corners: bottom left, top left, top right, bottom right.
    std::copy_n(
        std::array<Vector2, 4>{
            {{uv.x, uv.y}, {uv.x, uv.y + uv.height}, {uv.x + uv.width, uv.y + uv.height}, {uv.x + uv.width, uv.y}}}
            .begin(),
        4, letters.uv.end() - 4);
    pen.x += glyph.advance * size;
  }
}

}  // namespace

const Mesh& WorldText::Letters() const {
  const Ref<Font> shown = ShownFont();
  if (_shown == std::tie(text, shown, size)) return _letters;
  _shown = {text, shown, size};
  _letters.Clear();
  if (shown) {
    const std::u16string units = ToUnits(text);
    const float lineHeight = size * shown->lineHeight;
    const auto lines = std::ranges::count(units, u'\n') + 1;
    // Centers the block on the object. Two lines of height 1.2 with ascent 0.9 at size 1 put the
    // first baseline at 0.3 and the second at -0.9.
    float y = lineHeight * lines / 2 - size * shown->ascent;
    // The end itself is still a valid start, so empty text and a final line break give an empty
    // line. After the last line, start is one past the size and the loop ends.
    for (std::size_t start = 0; start <= units.size(); y -= lineHeight) {
      const std::size_t end = std::min(units.find(u'\n', start), units.size());
      const std::u16string_view line = std::u16string_view(units).substr(start, end - start);
      AddLine(_letters, line, *shown, {-WidthOf(line, *shown) * size / 2, y}, size);
      start = end + 1;
    }
  }
  _letters.Changed();
  return _letters;
}

Bounds WorldText::WorldBounds() const { return Letters().bounds.Transformed(object.ToWorld()); }

void WorldText::Collect(DrawList& list) const {
  const Ref<Font> shown = ShownFont();
  if (!shown) return;
  for (const Ref<Material>& material : materials) {
    if (!material) continue;
    if (!material->textures["_MainTex"]) material->textures["_MainTex"] = shown->GetTexture();
    list.Add(Letters(), *material, object.ToWorld(), color);
  }
}
