/*
 * Checks the order of the friends' list: online before offline, then by name regardless of case.
 */
#include "social/screens/FriendInfoUI.h"
#include "support/GameTest.h"

namespace {

TEST(FriendsWindow, ShowsWhoIsOnlineFirst) {
  std::vector<PlayerInfo> players{{.name = "", .isOnline = true},
                                  {.name = "Bob"},
                                  {.name = "alice", .isOnline = true},
                                  {.name = "Carl", .isOnline = true},
                                  {.name = ""}};
  std::ranges::stable_sort(players, FriendInfoUI::ComesBefore);
  std::string names;
  for (const PlayerInfo& player : players) names += player.name + ",";
  // Players without a name come last even when online, hence the two bare commas at the end.
  EXPECT_EQ(names, "alice,Carl,Bob,,,");
}

}  // namespace
