/*
 * Lays out a text and writes it into the widget's shape as one quad per visible letter. Layout
 * breaks the lines, shrinks and cuts them as overflow demands; Draw, and PrintedSize for labels
 * that grow, both build on it. Describe gathers what the look depends on into a fingerprint, which
 * also tells PrintedSize when its stored measurement is out of date. A new field that changes the
 * layout therefore has to be added to Describe.
 */
#include "engine/widgets/Label.h"

#include "engine/widgets/TextLayout.h"

DESCRIBE(Label, Widget) {
  FIELD(text);
  FIELD(font);
  FIELD(fontSize);
  FIELD(alignment);
  FIELD(verticalAlignment);
  FIELD(overflow);
  FIELD(maxLines);
  FIELD(hasMarkup);
  FIELD(effect);
  FIELD(effectColor);
  FIELD(hasGradient);
  FIELD(gradientTop);
  FIELD(gradientBottom);
  FIELD(letterSpacing);
  FIELD(lineSpacing);
}

void Label::Describe(Fingerprint& print) const {
  Widget::Describe(print);
  print.Add(std::string_view(text)).Add(font.Identity()).Add(fontSize).Add(letterSpacing).Add(lineSpacing);
  // Packed into one number, four bits for each enum; a value above 15 would run into its
  // neighbour.
  print.Add(static_cast<int>(alignment) | static_cast<int>(verticalAlignment) << 4 | static_cast<int>(overflow) << 8 |
            hasMarkup << 12 | static_cast<int>(effect) << 16 | hasGradient << 20);
  print.Add(maxLines);
  // Colours that are not in use stay out, so changing them does not count as a change.
  if (effect != TextEffect::None) print.Add(effectColor);
  if (hasGradient) print.Add(gradientTop).Add(gradientBottom);
}

std::optional<TextLayout> Label::Layout() const {
  const Ref<Font> shown = ShownFont();
  if (!shown) return std::nullopt;
  TextLayout layout(ReadLetters(text, color, hasMarkup));
  // A single line and a label that grows get endless width, so only the text itself can start a
  // new line.
  const bool breaks = maxLines != 1 && overflow != Overflow::Grow;
  const auto wide = static_cast<float>(width), high = static_cast<float>(height);
  const auto breakAtSize = [&](float size) {
    layout.BreakLines({shown.Get(), size, letterSpacing, lineSpacing}, breaks ? wide : Infinity);
  };
  breakAtSize(fontSize);
  if (overflow == Overflow::Shrink) {
    constexpr float smallestShare = 0.4f;  // smaller ones could not be read
    constexpr float smallestWhole = 0.7f;  // a word that would need less is rather broken
    const auto fits = [&] {
      // One line may be higher than the widget; otherwise a low label would shrink without need.
      return layout.Size().x <= wide && layout.Size().y <= std::max(high, layout.style.LineHeight()) &&
             (maxLines <= 0 || std::ssize(layout.lines) <= maxLines);
    };
    float share = 1;
    // Goes down in steps of 5 percent until isRight agrees. By the time it is asked, share is
    // already the next size to try: a text that fits at 0.9 leaves 0.85. The second call goes on
    // from where the first stopped.
    const auto shrink = [&](float smallest, const auto& isRight) {
      for (; share > smallest && !isRight(); share -= 0.05f) breakAtSize(fontSize * share);
    };
    shrink(smallestWhole, [&] { return !layout.BreaksWord(); });
    // A word is too long even at the smallest size for whole words, so it starts over at full size
    // with broken words and shrinks only until the text fits.
    if (layout.BreaksWord()) breakAtSize(fontSize * (share = 1));
    shrink(smallestShare, fits);
  }
  std::size_t mostLines = maxLines > 0 ? maxLines : layout.lines.size();
  // Whole lines that fit the height, at least one: 50 units hold two lines of 20. The small
  // addition keeps a rounding error from losing a line that just fits.
  if (overflow == Overflow::Cut || overflow == Overflow::Shrink)
    mostLines = std::clamp<std::size_t>(high / layout.style.LineHeight() + 0.01f, 1, mostLines);
  layout.Cut(mostLines, overflow == Overflow::Grow ? Infinity : wide);
  return layout;
}

Vector2 Label::PrintedSize() const {
  Fingerprint print;
  Describe(print);
  // Stores the new fingerprint and compares the old one in one go; the text is laid out again only
  // if they differ.
  if (std::exchange(_measured, print.Value()) != print.Value()) {
    const auto layout = Layout();
    _printedSize = layout ? layout->Size() : Vector2();
  }
  return _printedSize;
}

std::string Label::FittingEnd(std::string_view text) const {
  const Ref<Font> shown = ShownFont();
  if (!shown) return std::string(text);
  const TextStyle style{shown.Get(), fontSize, letterSpacing, lineSpacing};
  float width = 0;
  // Measures the whole text, then takes characters off its front until the rest fits the width.
  // Without a font nothing can be measured, and the text comes back whole.
  for (std::string_view rest = text; !rest.empty();) width += style.Advance(TakeCharacter(rest));
  while (width > Size().x && !text.empty()) width -= style.Advance(TakeCharacter(text));
  return std::string(text);
}

Vector2 Label::Size() const {
  const Vector2 authored = Widget::Size();
  // Layout reads the width and height fields and not Size, so measuring does not lead back here.
  if (overflow == Overflow::Grow) return PrintedSize();
  if (overflow == Overflow::GrowHeight) return {authored.x, PrintedSize().y};
  return authored;
}

void Label::Draw(WidgetShape& shape) {
  const auto layout = Layout();
  if (!layout) return;
  const Vector2 size = Size();
  // Rounded up so that the printed text still fits, and set before DrawLetters aligns the lines in
  // LocalRect.
  width = RoundedUp(size.x);
  height = RoundedUp(size.y);

  shape.texture = layout->style.font->GetTexture().Get();
  shape.shader = "Text";
  const float unit = layout->style.size;
  // Outline and shadow are written first, so the letters themselves come after them and lie on
  // top.
  if (effect == TextEffect::Outline) {
    constexpr float outline = 0.07f;  // in heights of the font
    DrawLetters(shape, *layout, {}, &effectColor, {outline / layout->style.font->growth, 0});
  }
  if (effect == TextEffect::Shadow) DrawLetters(shape, *layout, {0, -0.07f * unit}, &effectColor, {0.06f, 0.1f});
  DrawLetters(shape, *layout, {}, nullptr, {});
}

/// Into room that is there already, as a list that grows with each letter is slower.
static void WriteQuad(WidgetShape::Corner* quad, const Rect& place, const Rect& uv, const Color& color, Vector2 uv2) {
  const float right = place.x + place.width, top = place.y + place.height;
  const float uvRight = uv.x + uv.width, uvTop = uv.y + uv.height;
  // From the lower left corner clockwise; the gradient in DrawLetters relies on this order.
  quad[0] = {{place.x, place.y}, {uv.x, uv.y}, color, uv2};
  quad[1] = {{place.x, top}, {uv.x, uvTop}, color, uv2};
  quad[2] = {{right, top}, {uvRight, uvTop}, color, uv2};
  quad[3] = {{right, place.y}, {uvRight, uv.y}, color, uv2};
}

void Label::DrawLetters(WidgetShape& shape, const TextLayout& layout, Vector2 shift, const Color* own,
                        Vector2 uv2) const {
  const auto aligned = [](auto alignment, float room) {  // 0, half or all of what is left over
    return room * static_cast<int>(alignment) / 2;
  };
  const TextStyle& style = layout.style;
  const Rect rect = LocalRect();
  std::size_t count = 0;
  for (const TextLayout::Line& line : layout.lines) count += line.letters.size();
  std::size_t used = shape.corners.size();
  // Makes room for every letter at once, so pointers to the corners stay valid throughout the
  // loop.
  shape.corners.resize(used + 4 * count);
  float top = rect.y + rect.height - aligned(verticalAlignment, rect.height - layout.Size().y) + shift.y;
  for (const TextLayout::Line& line : layout.lines) {
    // Centres the span from descent to ascent in the line. With a line of 24, size 20, ascent 0.8
    // and descent 0.2 the base line is 12 + 6 = 18 below the top, which leaves 2 free above and
    // below.
    const float baseLine = top - style.LineHeight() / 2 - (style.font->ascent - style.font->descent) / 2 * style.size;
    float pen = rect.x + aligned(alignment, rect.width - line.width) + shift.x;
    for (const Letter& letter : line.letters) {
      const Glyph& glyph = style.font->GlyphOf(letter.character);
      // The effect's colour takes on the letter's alpha, so a faint letter has an equally faint
      // shadow.
      const Color color = own ? own->WithAlpha(own->a * letter.color.a) : letter.color;
      if (glyph.place.width > 0) {
        WidgetShape::Corner* const quad = &shape.corners[used];
        WriteQuad(quad,
                  {pen + glyph.place.x * style.size, baseLine + glyph.place.y * style.size,
                   glyph.place.width * style.size, glyph.place.height * style.size},
                  glyph.uv, color, uv2);
        used += 4;
        // Corners 0 and 3 are the lower ones, where i % 3 is 0. Effects keep their plain colour.
        if (hasGradient && !own)
          for (int i = 0; i < 4; ++i) quad[i].color = color * (i % 3 ? gradientTop : gradientBottom);
      }
      // Outside the check for a picture, so that spaces move the pen too.
      pen += glyph.advance * style.size + style.letterSpacing;
    }
    top -= style.LineHeight();
  }
  shape.corners.resize(used);  // spaces have no picture
}
