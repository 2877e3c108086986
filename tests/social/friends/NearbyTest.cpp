/*
 * Lets players on one pretended local network find each other and checks which packets are
 * believed. TestLan keeps the packets in lan.sent, where the tests read what was sent and push
 * packets of strangers. A packet is a JSON array with one player id, in two bytes per letter, and
 * accepted ids end up in lanPlayerInfo. Nothing is sent until a player opens the search tab.
 */
#include "social/friends/FindFriendsFromLocalLAN.h"
#include "social/friends/FriendsController.h"
#include "social/screens/FriendsUIController.h"
#include "support/TestLan.h"
#include "support/TestPlayers.h"

namespace {

using Texts = std::vector<std::string>;

constexpr int looking = 0, idle = 1;

Texts Heard(TestPlayers& players, int player) {
  return players.Ask(player, [] { return FindFriendsFromLocalLAN::lanPlayerInfo; });
}

std::string Wide(std::string_view text) {
  std::string bytes;
  // Gives UTF-16 with the low byte first, which holds for plain ASCII only.
  for (const char letter : text) bytes += {letter, '\0'};
  return bytes;
}

}  // namespace

TEST(Nearby, PlayersHearOfEachOtherAsSoonAsOneLooks) {
  TestLan lan;
  TestPlayers players{"Ann", "Boris"};
  for (const int player : {looking, idle})
    players.In(player, [&] {
      lan.Join(Join("10.0.0.", player));
      SceneObject::Create("nearby").Add<FindFriendsFromLocalLAN>();
    });
  players.Pass(40);
  EXPECT_TRUE(lan.sent.empty());
  players.In(looking, [] { FriendsUIController::currentTab = FriendUITab::Search; });
  players.Pass(1);
  ASSERT_EQ(lan.sent.size(), 2u) << "he has answered at once";
  EXPECT_EQ(lan.sent[0].bytes, (std::string{'[', 0, '"', 0, '1', 0, '"', 0, ']', 0}));
  EXPECT_EQ(Heard(players, looking), Texts{"2"});
  EXPECT_EQ(Heard(players, idle), Texts{"1"});
  // The packet holds nothing but the id, so the name was fetched separately.
  EXPECT_EQ(players.Ask(looking, [] { return FriendsController::playerDB()["2"].name; }), "Boris");
  players.Pass(28);
  // After 29 s there is still only the first pair, after 31 s a second: she calls about every 30 s
  // and is answered each time.
  EXPECT_EQ(lan.sent.size(), 2u);
  players.Pass(2);
  EXPECT_EQ(lan.sent.size(), 4u);

  // In the background she is deaf, and then the same as before.
  players.In(looking, Frame::Pause);
  // Arrives while she is paused and must be lost, not read late after Resume. The same packet
  // counts once she is back.
  lan.sent.push_back({"10.0.0.7", Wide("[\"7\"]")});
  players.In(looking, Frame::Resume);
  players.Pass(1);
  EXPECT_EQ(Heard(players, looking), Texts{"2"});
  lan.sent.push_back({"10.0.0.7", Wide("[\"7\"]")});
  players.Pass(1);
  EXPECT_EQ(Heard(players, looking), (Texts{"2", "7"}));
}

TEST(Nearby, TakesOnlyIdsFromOthers) {
  TestLan lan;
  TestPlayers players{"Ann", "Boris"};
  players.Befriend(looking, idle);
  players.In(looking, [&] {
    lan.Join("10.0.0.1");
    SceneObject::Create("nearby").Add<FindFriendsFromLocalLAN>();
  });
  players.Pass(1);
  const std::string stranger = "10.0.0.9";
  // Only three of these are good: "007" and 7 are the same player and give one entry, 12 the
  // other. Two ids in one packet, negative numbers, fractions and nested arrays are refused.
  for (const char* text : {"", "12", "{}", "[]", "[\"12\",\"13\"]", "[\"-1\"]", "[\"1,2\"]", "[null]", "[[3]]", "[1.5]",
                           "[\"1\"]", "[\"2\"]", "[\"007\"]", "[7]", "[12]"})
    lan.sent.push_back({stranger, Wide(text)});
  // One byte is only half a letter.
  lan.sent.push_back({stranger, "["});
  // Comes from her own address, so 13 is not taken up.
  lan.sent.push_back({"10.0.0.1", Wide("[\"13\"]")});
  players.Pass(1);
  EXPECT_EQ(Heard(players, looking), (Texts{"7", "12"})) << "neither herself nor her friend";

  // A thousand ids from one address fill only that device's share, in which 7 and 12 count too.
  for (int id = 1000; id < 2000; ++id) lan.sent.push_back({stranger, Wide(Join("[", id, "]"))});
  players.Pass(10);
  EXPECT_EQ(Heard(players, looking).size(), FindFriendsFromLocalLAN::mostOfDevice) << "others have room, too";
  // Now each id has an address of its own, so only the limit for the whole list holds.
  for (int id = 1000; id < 2000; ++id) lan.sent.push_back({Join("10.0.1.", id), Wide(Join("[", id, "]"))});
  players.Pass(10);
  EXPECT_EQ(Heard(players, looking).size(), FindFriendsFromLocalLAN::mostPlayers);
}
