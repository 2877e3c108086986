/*
 * Checks how a chat message is tidied before sending and how its time is written for the reader's
 * language and time zone.
 */
#include "engine/core/Clock.h"
#include "engine/localisation/Localisation.h"
#include "social/chat/ChatMessageChecker.h"
#include "social/chat/FriendsUIChatMessage.h"
#include "support/GameTest.h"

namespace {

TEST(Chat, SendsWhatTheBackendTakes) {
  EXPECT_EQ(ChatMessageChecker::Check("  he said \"yes\" "), "he said 'yes'");
  EXPECT_EQ(ChatMessageChecker::Check(" \t "), "");
  // The space is the 140th of 150 characters. It goes together with the ys, so no blank is left
  // where the text is cut.
  EXPECT_EQ(ChatMessageChecker::Check(std::string(139, 'x') + " " + std::string(10, 'y')), std::string(139, 'x'));
}

GAME_TEST(Chat, SaysWhenInTheFormOfTheLanguage) {
  MountContent();
  constexpr int64_t evening = 1'900'000'000;  // 2030-03-17 17:46:40 in London
  // Seven hours on, 17:46:40 becomes 0:46:40 of the next day. The device clock runs 5000 s ahead
  // of the message, so showing the present time instead would fail.
  Clock::SetDeviceTime(evening + 5000, 7 * 3600);
  Localisation::SetLanguage("Russian");
  EXPECT_EQ(FriendsUIChatMessage::SetTime(evening), "18.03.2030 0:46:40");
  Localisation::SetLanguage("English (United States)");
  EXPECT_EQ(FriendsUIChatMessage::SetTime(evening), "3/18/2030 12:46:40 AM");
  Clock::SetDeviceTime(evening, -5 * 3600);
  EXPECT_EQ(FriendsUIChatMessage::SetTime(evening), "3/17/2030 12:46:40 PM");
}

}  // namespace
