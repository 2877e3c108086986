/*
 * Tests the conversions between texts, numbers and enums, and the handling of UTF-8 text in units
 * of 16 bits. The expected values sit mostly at the edges, where one form changes into another or
 * input just stops being valid.
 */
#include <gtest/gtest.h>

#include "engine/text/Enums.h"
#include "engine/text/Split.h"
#include "engine/text/Text.h"

namespace {

TEST(Text, NumbersHaveOneForm) {
  // At most seven digits count. 1234567 is still written out while 12345678 is rounded and gets an
  // exponent; on the small side the change lies between 0.0001 and 0.00001. Negative zero loses
  // its sign.
  const std::pair<float, const char*> floats[] = {{5, "5"},
                                                  {0.15f, "0.15"},
                                                  {12345678, "1.234568E+07"},
                                                  {0.00001f, "1E-05"},
                                                  {-0.0f, "0"},
                                                  {1234567, "1234567"},
                                                  {-2.5f, "-2.5"},
                                                  {0.0001f, "0.0001"},
                                                  {1e20f, "1E+20"}};
  for (const auto& [value, text] : floats) EXPECT_EQ(ToText(value), text);
  EXPECT_EQ(ToText(0.1 + 0.2), "0.3");
  EXPECT_EQ(ToText(true), "True");
}

TEST(Text, FixedDecimalsRoundHalvesAwayFromZero) {
  EXPECT_EQ(Fixed(2.5, 0), "3");
  EXPECT_EQ(Fixed(-0.25, 1), "-0.3");
  // As a double 1.005 lies slightly below its decimal form, so rounding the binary value would
  // give 1.00. The decimal form decides.
  EXPECT_EQ(Fixed(1.005, 2), "1.01");
  // What rounds to zero has no minus sign.
  EXPECT_EQ(Fixed(-0.04, 1), "0.0");
  // The width counts digits; the sign comes on top.
  EXPECT_EQ(Padded(-7, 2), "-07");
}

TEST(Text, PartsAreTakenOut) {
  EXPECT_EQ(Split(",a,,b", ','), (std::vector<std::string>{"", "a", "", "b"}));
  EXPECT_EQ(SplitFilled(",a,,b", ','), (std::vector<std::string>{"a", "b"}));
  // Only whole matches go, so the "_U" at the end stays.
  EXPECT_EQ(Without("_UPgun_UP_U", "_UP"), "gun_U");
}

TEST(Text, ReadsNumbersWhole) {
  EXPECT_EQ(ReadInt(" +42 "), 42);
  // One more than the largest int, so it is refused and does not wrap round.
  EXPECT_EQ(ReadInt("2147483648"), std::nullopt);
  EXPECT_EQ(ReadInt("4x"), std::nullopt);
  EXPECT_EQ(ReadFloat("1E-05"), 0.00001f);
  EXPECT_EQ(ReadFloat("0,5"), std::nullopt);
  EXPECT_EQ(ReadFloatWithComma("0,5"), 0.5f);
  EXPECT_EQ(ReadBool("tRUE"), true);
}

TEST(Text, CountsAndCutsSixteenBitUnits) {
  const std::string text = "Привет 😀!";
  // Six letters, a blank, two units for the emoji and one for the exclamation mark.
  EXPECT_EQ(UnitCount(text), 10);
  // The eighth unit is the first half of the emoji. A half is dropped at either end of a cut, so
  // the next line starts with "!".
  EXPECT_EQ(Cut(text, 0, 8), "Привет ");
  EXPECT_EQ(Cut(text, 8), "!");
  EXPECT_EQ(Cut(text, 2, 3), "иве");
  EXPECT_EQ(FromUnits(ToUnits(text)), text);
  EXPECT_EQ(UnitCount("\xF0\x9F"), 2) << "cut-off bytes read as replacement characters";
  EXPECT_EQ(Cut("\xF4\x90\x80\x80", 0), "\uFFFD") << "so does what lies above the last character";
}

TEST(Text, HasOneFormForEachCharacterAndNoHalves) {
  // The first and last characters of the lengths in UTF-8, and the neighbours of the range kept
  // for surrogates. These valid texts must come through unchanged.
  for (const std::string text : {"\uFFFD", "\u07FF\u0800\uD7FF\uE000\uFFFF", "\U00010000\U0010FFFF"}) {
    EXPECT_TRUE(IsReadable(text));
    EXPECT_EQ(Readable(text), text);
  }
  for (const char* letter :
       {"\xED\xA0\x80", "\xED\xBF\xBF", "\xE0\x80\xAF", "\xC0\xAF", "\xF0\x80\x80\x80", "\xF8", "\x80"}) {
    EXPECT_FALSE(IsReadable(letter));
    // The quote after the bad bytes must survive: a broken start must not swallow the valid
    // characters behind it.
    const std::string mended = Readable(Join("a", letter, "\"b"));
    EXPECT_TRUE(IsReadable(mended));
    EXPECT_TRUE(mended.starts_with("a\uFFFD") && mended.ends_with("\"b")) << mended;
  }
  EXPECT_EQ(FromUnits(u"a\xD83D"), "a\uFFFD");
}

TEST(Text, NamesCompareByLettersFirst) {
  // By bare character codes the capital "В" would come before the small "б". Letters are compared
  // first, and case decides only between equal ones, as in the next line.
  EXPECT_EQ(CompareNames("боб", "ВОВА"), -1);
  EXPECT_EQ(CompareNames("Bob", "bob"), -1);
  EXPECT_EQ(CompareNames("bob", "Alice"), 1);
  // "ß" stays as it is, since its capital form would be two letters.
  EXPECT_EQ(UpperCase("ёж Straße ґанок Žižka αω"), "ЁЖ STRAßE ҐАНОК ŽIŽKA ΑΩ");
  EXPECT_EQ(LowerCase(UpperCase("ёж ґанок žižka αω")), "ёж ґанок žižka αω");
}

TEST(Text, FillNeverFails) {
  EXPECT_EQ(Fill("{0} of {1}", {"3", "7"}), "3 of 7");
  // No value for 2, no number between the braces, and no closing brace: each of these is left
  // standing as it is.
  EXPECT_EQ(Fill("{2} { } {0", {"3"}), "{2} { } {0");
}

NAMED_ENUM(Sample, none = -1, deathmath = 2, TDM = 0x10, Last);

TEST(Enums, GoBothWays) {
  EXPECT_EQ(ToText(Sample::TDM), "TDM");
  EXPECT_EQ(ToText(static_cast<Sample>(99)), "99");
  // `Last` has no number of its own and follows 0x10, so it is 17.
  EXPECT_EQ(ReadEnum<Sample>("Last"), static_cast<Sample>(17));
  EXPECT_EQ(ReadEnum<Sample>("tdm"), std::nullopt);
  EXPECT_EQ(ReadEnum<Sample>("tdm", true), Sample::TDM);
  EXPECT_EQ(ReadEnum<Sample>("-1"), Sample::none);
}

}  // namespace
