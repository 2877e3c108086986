/*
 * Turns a font file into a table of letters and one texture of distances. Decode opens the file
 * with FreeType, draws the characters of the ranges one by one and lets Shelf pack their pictures,
 * then calls Loaded. Loaded needs just the described fields: it builds the look-up table for
 * GlyphOf and the texture, whose pixels are filled in by Unpack.
 */
#include "engine/picture/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H

#include <span>

DESCRIBE_RECORD(Glyph) {
  FIELD(place);
  FIELD(uv);
  FIELD(advance);
}

DESCRIBE(Font, Asset) {
  FIELD(glyphs);
  FIELD(ascent);
  FIELD(descent);
  FIELD(lineHeight);
  FIELD(growth);
  FIELD(distances);
}

namespace {

constexpr int pixelSize = 48;
constexpr int reach = 8;  // pixels around a letter that know their distance from it: room for outlines
constexpr char32_t missing = U'?';

/// Latin, Greek and Cyrillic with their marks, as names have them; punctuation, and the signs that texts of a game use.
constexpr std::pair<char32_t, char32_t> ranges[] = {
    {0x20, 0x7e},     {0xa0, 0x17f},    {0x218, 0x21b},   {0x386, 0x3ce},   {0x400, 0x45f},   {0x48a, 0x4f9},
    {0x2010, 0x2026}, {0x2030, 0x203a}, {0x20ac, 0x20ac}, {0x20bd, 0x20bd}, {0x2116, 0x2116}, {0x2122, 0x2122},
    {0x2190, 0x2193}, {0x2212, 0x2212}, {0x221e, 0x221e}, {0x2248, 0x2248}, {0x25a1, 0x25a1}, {0x25cf, 0x25cf}};

/// Letters may hang over a little; one that lies far over the next has got a wrong width from its font, as "ъ" has.
FT_Pos RoomOf(const FT_GlyphSlotRec& glyph) {
  // FreeType counts in 64ths of a pixel, so the tolerance is 4.8 pixels. With a bearing of 2, a
  // width of 30 and an advance of 20, the end at 32 is beyond 24.8, and the letter gets 32 + 2 =
  // 34: the same margin on both sides.
  const FT_Pos bearing = glyph.metrics.horiBearingX, end = bearing + glyph.metrics.width;
  return end > glyph.advance.x + pixelSize * 64 / 10 ? end + bearing : glyph.advance.x;
}

/// By way of a grey picture: straight from the outline it takes many times as long.
bool DrawDistances(FT_GlyphSlotRec& glyph) {
  // Both calls return 0 on success. The order matters, as the second makes its distances from the
  // bitmap that the first leaves in the slot.
  return !FT_Render_Glyph(&glyph, FT_RENDER_MODE_NORMAL) && !FT_Render_Glyph(&glyph, FT_RENDER_MODE_SDF);
}

struct Library {
  FT_Library library = nullptr;
  FT_Face face = nullptr;

  bool Open(std::string_view file) {
    if (FT_Init_FreeType(&library)) return false;
    const FT_Int spread = reach;
    // "bsdf" is the renderer that starts from a bitmap, as DrawDistances does.
    FT_Property_Set(library, "bsdf", "spread", &spread);
    // FreeType does not copy the file, so its bytes must outlive the face.
    return !FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(file.data()),
                               static_cast<FT_Long>(file.size()), 0, &face) &&
           !FT_Set_Pixel_Sizes(face, 0, pixelSize);
  }
  ~Library() {
    // The face goes first, because closing the library frees its faces as well. Either may be null
    // after a failed Open.
    if (face) FT_Done_Face(face);
    if (library) FT_Done_FreeType(library);
  }
};

/// White, and as solid as the distances say.
class LetterTexture : public Texture {
 public:
  Bytes distances;

  void Unpack() const override {
    // Filled once; later calls keep the pixels.
    if (!pixels.IsEmpty()) return;
    const std::span<const uint8_t> alphas = distances.Read();
    std::vector<uint8_t>& all = pixels.Write();
    all.assign(alphas.size() * 4, 255);
    for (std::size_t i = 0; i < alphas.size(); ++i) all[4 * i + 3] = alphas[i];
  }
};

/// Puts pictures side by side, row after row; the last row is the upper one.
struct Shelf {
  std::vector<uint8_t>& pixels;
  int x = 0, y = 0, height = 0;

  Rect Place(const FT_Bitmap& bitmap) {
    constexpr int shelfWidth = Font::textureWidth;
    const int width = static_cast<int>(bitmap.width), rows = static_cast<int>(bitmap.rows);
    // A picture 40 wide at x = 1000 would end at 1040, beyond 1024, so it opens a new row above
    // the tallest picture of this one.
    if (x + width > shelfWidth) {
      x = 0;
      y += std::exchange(height, 0);
    }
    height = std::max(height, rows);
    // Grows by whole rows, which keeps the size a multiple of the texture's width. New pixels are
    // 0, far outside a letter.
    pixels.resize(std::max(pixels.size(), std::size_t(y + rows) * shelfWidth));
    // FreeType's rows start at the top, so the first of 10 goes to y + 9.
    for (int row = 0; row < rows; ++row)
      std::copy_n(bitmap.buffer + row * bitmap.pitch, width,
                  pixels.begin() + std::size_t(y + rows - 1 - row) * shelfWidth + x);
    const Rect place{float(x), float(y), float(width), float(rows)};
    x += width;
    return place;
  }
};

}  // namespace

const Glyph& Font::GlyphOf(char32_t character) const {
  static const Glyph nothing;
  // The table has gaps, so an entry within its size may still be null. If the question mark is
  // lacking too, an empty glyph without advance is returned.
  if (character < _found.size() && _found[character]) return *_found[character];
  return missing < _found.size() && _found[missing] ? *_found[missing] : nothing;
}

bool Font::Decode(std::string_view file) {
  Library opened;
  if (!opened.Open(file)) {
    Log::Error("the font ", name, " is damaged, or no font file");
    return false;
  }
  const FT_Face face = opened.face;
  // From 64ths of a pixel to heights of the font: 48 * 64 = 3072 becomes 1.
  const auto size = [](FT_Pos value) { return value / 64.0f / pixelSize; };
  ascent = size(face->size->metrics.ascender);
  // FreeType gives the descender as negative below the base line.
  descent = -size(face->size->metrics.descender);
  lineHeight = size(face->size->metrics.height);
  growth = 2.0f * reach / pixelSize;

  distances = {};
  Shelf shelf{distances.Write()};
  for (const auto& [first, last] : ranges)
    for (char32_t character = first; character <= last; ++character) {
      const FT_UInt index = FT_Get_Char_Index(face, character);
      // Index 0 means that the font lacks the character; without an entry, GlyphOf falls back to
      // the question mark. Hinting would bend the outlines to the grid of 48 pixels, though they
      // are shown at other sizes.
      if (!index || FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING)) continue;
      Glyph& glyph = glyphs[character];
      glyph.advance = RoomOf(*face->glyph) / 64.0f / pixelSize;
      // A space has no outline, but its entry stays for the advance.
      if (face->glyph->outline.n_points == 0 || !DrawDistances(*face->glyph)) continue;
      const FT_Bitmap& bitmap = face->glyph->bitmap;
      const auto width = static_cast<float>(bitmap.width), rows = static_cast<float>(bitmap.rows);
      glyph.uv = shelf.Place(bitmap);
      // bitmap_top is the upper edge above the base line, so taking off the rows gives the lower
      // one: 40 - 52 = -12 pixels, or -0.25.
      glyph.place = {face->glyph->bitmap_left / float(pixelSize), (face->glyph->bitmap_top - rows) / pixelSize,
                     width / pixelSize, rows / pixelSize};
    }
  // Until here uv is in pixels, as the height is known only after the last letter.
  const float textureHeight = distances.Read().size() / float(textureWidth);
  for (auto& [character, glyph] : glyphs)
    glyph.uv = {glyph.uv.x / textureWidth, glyph.uv.y / textureHeight, glyph.uv.width / textureWidth,
                glyph.uv.height / textureHeight};
  Loaded();
  return true;
}

void Font::Loaded() {
  constexpr uint32_t lastLetter = 0x10FFFF;  // damaged content may hold others
  // The map is sorted, so its last key sets the size: 0x7e as the last gives 127 entries. They
  // point into glyphs, so after removing letters Loaded must run again.
  _found.assign(glyphs.empty() ? 0 : std::min(glyphs.rbegin()->first, lastLetter) + 1, nullptr);
  for (const auto& [character, glyph] : glyphs)
    if (character <= lastLetter) _found[character] = &glyph;

  auto& texture = Resources::Create<LetterTexture>();
  texture.distances = distances;
  texture.width = textureWidth;
  texture.height = static_cast<int>(distances.Read().size() / textureWidth);
  _texture = texture;
}

Ref<Font> Font::Main() { return Resources::Load<Font>("Fonts/Main"); }
