/*
 * Checks that the font covers the letters of the game's texts, falls back for a letter it lacks,
 * and refuses a broken file.
 */
#include "engine/core/content/Describe.h"
#include "engine/localisation/TextTable.h"
#include "engine/picture/Font.h"
#include "engine/picture/renderers/WorldText.h"
#include "engine/text/Text.h"
#include "support/GameTest.h"

GAME_TEST(Font, TheGamesLettersAreLatinAndCyrillic) {
  MountContent();
  const Ref<Font> font = Font::Main();
  ASSERT_TRUE(font);
  for (const char32_t letter : U"Aż5Яёґ№…") {
    // The loop runs over the array of the literal, whose last element is the closing zero.
    if (letter == 0) continue;
    EXPECT_TRUE(font->glyphs.contains(letter)) << uint32_t(letter);
    EXPECT_GT(font->GlyphOf(letter).advance, 0);
  }

  EXPECT_EQ(font->GlyphOf(U'☃').advance, font->GlyphOf(U'?').advance);

  WorldText& text = SceneObject::Create("text").Add<WorldText>();
  text.text = "Да";
  const Vector3 one = text.WorldBounds().Size();
  text.text = "Да\nДа";
  const Vector3 two = text.WorldBounds().Size();
  EXPECT_NEAR(two.x, one.x, 0.001f);
  // The same word on a second line leaves the width alone and adds exactly one lineHeight.
  EXPECT_NEAR(two.y, one.y + font->lineHeight, 0.001f);
}

GAME_TEST(Font, HasTheLettersOfAllTexts) {
  MountContent();
  const Ref<Font> font = Font::Main();
  for (const Ref<TextTable>& table : Resources::LoadAll<TextTable>("Texts/"))
    for (const auto& [term, translations] : table->terms)
      for (std::string_view text : translations)
        while (!text.empty()) {
          // TakeCharacter cuts the letter off the front of text, which is what ends the loop; text
          // is only a view, so the table stays whole.
          const char32_t letter = TakeCharacter(text);
          EXPECT_TRUE(letter == U'\n' || font->glyphs.contains(letter)) << term << " " << uint32_t(letter);
        }
}

GAME_TEST(Font, ABrokenFileLeavesItAlone) {
  Font& font = Resources::Create<Font>();
  EXPECT_FALSE(font.Decode("no font"));
  EXPECT_TRUE(font.glyphs.empty());
}
