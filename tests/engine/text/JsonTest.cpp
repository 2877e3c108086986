#include "engine/text/Json.h"
#include "support/Fuzz.h"
#include "support/GameTest.h"

namespace {

TEST(Json, KeepsKindsAndTheOrderOfMembers) {
  const std::string text = R"({"z":9007199254740993,"a":1.0,"t":"7","n":null,"l":[true,"Юг"]})";
  const std::optional<Json> value = ReadJson(text);
  ASSERT_TRUE(value);
  EXPECT_TRUE((*value)["z"].is_number_integer());
  EXPECT_TRUE((*value)["a"].is_number_float());
  EXPECT_EQ(WriteJson(*value), text);
}

TEST(Json, WhatCannotBeReadIsNone) {
  for (const std::string& text :
       {std::string(), std::string("{"), std::string("[1 2]"), std::string("NaN"), std::string("\"\xff\""),
        std::string("1 1"), std::string(10'000, '['), std::string(65, '[') + std::string(65, ']')})
    EXPECT_FALSE(ReadJson(text)) << text.substr(0, 20);
  EXPECT_TRUE(ReadJson(std::string(64, '[') + std::string(64, ']')));
  EXPECT_TRUE(ReadJson("\"" + std::string(100, '[') + "\\\"" + "\""));
}

TEST(Json, DamagedTextsBreakNothing) {
  Fuzz({R"({"friends":[{"id":12,"status":"3"}],"chat":{"user_messages":[["a \"b\" \u0416",1.5e3,"7"]]}})",
        "[[[[]]],-0]"},
       100'000, [](const std::string& text) {
         const auto value = ReadJson(text);
         EXPECT_TRUE(!value || ReadJson(WriteJson(*value)));
       });
}

}  // namespace
