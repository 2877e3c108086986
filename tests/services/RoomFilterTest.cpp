/*
 * Checks RoomFilter in three steps: which texts match one fixed set of properties, which are
 * refused with std::invalid_argument, and that altered texts lead to nothing worse than that
 * exception.
 */
#include <gtest/gtest.h>

#include "services/rooms/RoomFilter.h"
#include "support/Fuzz.h"

namespace {

const NetProperties room{{"C0", 16}, {"C2", "False"}, {"C4", 7}, {"C5", "pvp6_port"}, {"f", 16.0f}};

TEST(RoomFilter, Matches) {
  // AND binds more tightly than OR, and brackets change that: "(C0 = 16 OR C0 = 2) AND C4 = 8" is
  // false, but would be true without them. A missing property fails even "<>".
  const std::pair<const char*, bool> cases[] = {
      {"", true},
      {R"(C0 = 16 AND C2 = "False" AND C4 <= 7 AND C5 =  "pvp6_port")", true},
      {R"(C0 = 16 AND C4 <= 7 AND ( C5 = "Level1" OR C5 = "pvp6_port" ))", true},
      {R"(C0=16AND C4<=7)", true},
      {"C4 <= 6", false},
      {"C4 < 8 AND C4 > 6 AND C4 >= 7 AND C4 <> 8", true},
      {R"(C2 = "false")", false},
      {R"(C2 <> "false")", true},
      {"C0 = 1 OR C0 = 2 AND C4 = 7 OR C0 = 16", true},
      {"(C0 = 16 OR C0 = 2) AND C4 = 8", false},
      {"C9 = 1", false},
      {"C9 <> 1", false},  // missing
      {"f = 16", false},   // of another type
      {R"(C0 = "16")", false},
      {"C0 > -99999999999", true},
  };
  for (const auto& [text, matches] : cases) EXPECT_EQ(RoomFilter(text).Matches(room), matches) << text;
}

TEST(RoomFilter, RefusesWhatItCannotRead) {
  // Ten thousand open brackets must end in the exception too, not in an exhausted stack.
  const std::string deep(10'000, '(');
  for (const std::string& text :
       {std::string("C0"), std::string("C0 ="), std::string("C0 = 1 AND"), std::string("C0 = 1 C1 = 2"),
        std::string("(C0 = 1"), std::string(R"(C0 = "open)"), std::string("= 1"), std::string("C0 == 1"),
        std::string("C0 = 99999999999999999999"), deep})
    EXPECT_THROW(RoomFilter{text}, std::invalid_argument) << text.substr(0, 40);
}

TEST(RoomFilter, SurvivesAnyText) {
  // Only std::invalid_argument is caught, so any other exception fails the test.
  Fuzz({R"(C0 = 16 AND C2 = "False" AND C4 <= 7 AND ( C5 = "Level1" OR C5 = "pvp6_port" ))", "C0 <> -1 OR (C1 = 1)"},
       100'000, [](const std::string& text) {
         try {
           RoomFilter(text).Matches(room);
         } catch (const std::invalid_argument&) {
         }
       });
}

}  // namespace
