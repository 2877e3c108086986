/*
 * Tests reading and writing JSON: what is read must be written back unchanged, and unfit texts and
 * numbers must be refused rather than bent into shape.
 */
#include "engine/text/Json.h"
#include "support/Fuzz.h"
#include "support/GameTest.h"

namespace {

TEST(Json, KeepsKindsAndTheOrderOfMembers) {
  // The first number is 2^53 + 1, which a double cannot hold, `1.0` must not shrink to `1`, and
  // "z" stands before "a" to show that members are not sorted.
  const std::string text = R"({"z":9007199254740993,"a":1.0,"t":"7","n":null,"l":[true,"Юг"]})";
  const std::optional<Json> value = ReadJson(text);
  ASSERT_TRUE(value);
  EXPECT_TRUE((*value)["z"].is_number_integer());
  EXPECT_TRUE((*value)["a"].is_number_float());
  EXPECT_EQ(WriteJson(*value), text);
}

TEST(Json, WhatCannotBeReadIsNone) {
  // Besides broken syntax this covers bytes that are not UTF-8, a second value after the first,
  // and nesting deeper than 64 levels.
  for (const std::string& text :
       {std::string(), std::string("{"), std::string("[1 2]"), std::string("NaN"), std::string("\"\xff\""),
        std::string("1 1"), std::string(10'000, '['), std::string(65, '[') + std::string(65, ']')})
    EXPECT_FALSE(ReadJson(text)) << text.substr(0, 20);
  EXPECT_TRUE(ReadJson(std::string(64, '[') + std::string(64, ']')));
  // Brackets inside a string are no nesting, so a hundred of them are fine, and the escaped quote
  // does not end the string.
  EXPECT_TRUE(ReadJson("\"" + std::string(100, '[') + "\\\"" + "\""));
}

TEST(Json, ANumberThatItsTypeCannotHoldIsNotTaken) {
  const Json numbers = *ReadJson("[1e300, 4294967296, -1, 2147483648.0, 2.7]");
  EXPECT_THROW(numbers[0].get<int>(), Json::exception);
  EXPECT_THROW(numbers[0].get<float>(), Json::exception);
  EXPECT_THROW(numbers[1].get<int>(), Json::exception);
  EXPECT_THROW(numbers[2].get<uint32_t>(), Json::exception);
  // 2147483648.0 is one more than the largest int. A fraction that fits is cut off instead: 2.7
  // gives 2.
  EXPECT_THROW(numbers[3].get<int>(), Json::exception);
  EXPECT_EQ(numbers[1].get<int64_t>(), 4294967296);
  EXPECT_EQ(numbers[4].get<int>(), 2);
}

TEST(Json, DamagedTextsBreakNothing) {
  Fuzz({R"({"friends":[{"id":12,"status":"3"}],"chat":{"user_messages":[["a \"b\" \u0416",1.5e3,"7"]]}})",
        "[[[[]]],-0]"},
       100'000, [](const std::string& text) {
         const auto value = ReadJson(text);
         // Damaged text may be refused, but whatever is accepted must survive being written and
         // read again.
         EXPECT_TRUE(!value || ReadJson(WriteJson(*value)));
       });
}

}  // namespace
