#include "engine/widgets/Label.h"
#include "engine/widgets/PanelLayout.h"
#include "support/GameTest.h"
#include "support/Interface.h"

namespace {

/// Every letter is half as wide as high, a capital as wide as high.
Font& MakeFont() {
  auto& font = Resources::Create<Font>();
  for (char32_t c = ' '; c < 0x460; ++c) font.glyphs[c] = {{0, 0, 0.4f, 0.7f}, {}, c >= 'A' && c <= 'Z' ? 1 : 0.5f};
  // The ellipsis lies outside the range filled above, so it needs a glyph of its own.
  font.glyphs[U'…'] = font.glyphs['a'];
  font.ascent = 0.8f;
  // Ascent and descent add up to 1, so a line is exactly as high as the font size.
  font.descent = 0.2f;
  font.distances.Write().resize(Font::textureWidth);
  font.Loaded();
  return font;
}

Label& AddLabel(Interface& ui, std::string text) {
  auto& label = ui.Add<Label>("label", {}, 200, 100);
  label.font = MakeFont();
  label.fontSize = 20;
  label.text = std::move(text);
  return label;
}

GAME_TEST(Label, MeasuresWithoutItsMarkup) {
  Interface ui;
  Label& label = AddLabel(ui, "[ff0000]bob[-]");
  EXPECT_EQ(label.PrintedSize(), (Vector2{30, 20}));
  label.hasMarkup = false;
  // With markup switched off, all 14 characters are printed.
  EXPECT_EQ(label.PrintedSize(), (Vector2{140, 20}));
  label.hasMarkup = true;
  // Only six or eight hex digits in closed brackets make a colour; anything else is printed and
  // measured as text. A "[-]" with nothing to close still vanishes.
  for (const auto& [text, width] : std::map<std::string, float>{
           {"[FF0000aa]жук", 30}, {"[12345]", 70}, {"[zzzzzz]", 80}, {"a[-]b", 20}, {"[ff0000", 70}, {"Ab", 30}}) {
    label.text = text;
    EXPECT_EQ(label.PrintedSize().x, width) << text;
  }
}

GAME_TEST(Label, ColoursWhatTheMarkupEncloses) {
  Interface ui;
  // The colours nest: each "[-]" returns to the one before, so "d" is green again and "e" has the
  // label's own colour.
  Label& label = AddLabel(ui, "a[00ff00]b[0000ff80]c[-]d[-]e");
  label.color = {1, 0, 0, 0.5f};
  Steps(1);
  std::vector<Color> colors;
  const auto& drawn = ui.panel.Layout().Batches().at(0).mesh->colors;
  // Each letter has four corners; the first one stands for the letter.
  for (std::size_t i = 0; i < drawn.size(); i += 4) colors.push_back(drawn[i]);
  // A markup colour replaces the label's colour, but its alpha is multiplied with the label's: 80
  // in hex is 128 of 255, times 0.5.
  const Color red{1, 0, 0, 0.5f}, green{0, 1, 0, 0.5f}, blue{0, 0, 1, 0.5f * 128 / 255};
  EXPECT_EQ(colors, (std::vector{red, green, blue, green, red}));
}

GAME_TEST(Label, FitsItsTextAsItIsTold) {
  Interface ui;
  Label& label = AddLabel(ui, "one two three four five");  // 230 wide in one line
  const auto size = [&](Overflow overflow, int maxLines = 0) {
    label.overflow = overflow;
    label.maxLines = maxLines;
    return label.PrintedSize();
  };
  EXPECT_EQ(size(Overflow::Grow), (Vector2{230, 20}));
  // "one two three four" takes 180, and "five" moves to a second line.
  EXPECT_EQ(size(Overflow::GrowHeight), (Vector2{180, 40}));
  EXPECT_LE(size(Overflow::Shrink, 1).x, 200);
  // 23 characters of half the font size are 11.5 times as wide as the line is high, at whatever
  // size was chosen.
  EXPECT_EQ(label.PrintedSize().y, label.PrintedSize().x / 11.5f);
  EXPECT_EQ(size(Overflow::Cut, 1), (Vector2{200, 20}));

  size(Overflow::Shrink);
  // 25 letters fit at size 16, since 25 * 8 = 200. For 40 the size would have to fall to 10; there
  // the word is broken into two lines of size 20.
  for (const auto& [letters, height] : {std::pair(20, 20), {25, 16}, {40, 40}}) {
    label.text = std::string(letters, 'a');
    EXPECT_NEAR(label.PrintedSize().y, height, 0.01f) << letters;  // only a very long word is broken
  }

  EXPECT_EQ(label.FittingEnd("one two three four"), "one two three four");
  // The end is kept and the beginning dropped: the last 20 characters, with the leading blank,
  // fill the 200 exactly.
  EXPECT_EQ(label.FittingEnd("one two three four five"), " two three four five");

  label.overflow = Overflow::Grow;
  label.text = "new";
  Steps(1);
  // With `Grow` a step writes the printed size back into the label's own width and height.
  EXPECT_EQ(std::pair(label.width, label.height), std::pair(30, 20));
}

}  // namespace
