/*
 * Feeds the queue of on-screen notices and watches in quarter-second steps what comes up. Shown
 * reads the panel, WatchNotices collects the changes over some seconds, and Invite queues a notice
 * whose button counts up taken. The tests fix the order of the kinds, how repeated news is held
 * back, and what happens to waiting invitations once one is followed.
 */
#include "engine/widgets/controls/Button.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsUINotification.h"
#include "support/TestHud.h"

namespace {

FriendsUINotification& Notices() { return *FriendsUINotification::instance; }

std::string Shown() {
  const std::vector<std::string> texts = TextsBelow(*Notices()._mainPanel);
  return texts.empty() ? "" : texts.back();
}

/// Notices and how long after the last one each was there.
std::vector<std::string> WatchNotices(float seconds) {
  std::vector<std::string> all;
  for (float passed = 0; passed < seconds; passed += 0.25f) {
    Steps(1, 0.25f);
    const std::string now = Shown();
    // A notice that stays over several steps is listed once, and gaps between notices are left
    // out. Two equal ones in a row would also look like one.
    if (!now.empty() && (all.empty() || all.back() != now)) all.push_back(now);
  }
  return all;
}

void Invite(const std::string& text, TypeMessage type, int& taken) {
  Notices().AddInQueueActiveMsg(text, "Join", [&taken] { ++taken; }, type);
}

}  // namespace

GAME_TEST(Notices, ComeOneByOneAndOutliveASwitchedOffScreen) {
  OpenHud();
  SceneObject::Create("friends").Add<FriendsController>();
  FriendsController::playerDB()["7"].name = "[ff0000]Ann";
  int taken = 0;

  const FriendsChat::Counts fromAnn{{"7", 1}}, fromTwo{{"7", 1}, {"8", 1}};
  FriendsController::OnReciveNewMessages(fromTwo);
  FriendsController::OnReciveNewMessages(fromAnn);
  FriendsController::OnReciveNewInvites();
  Notices().AddInQueueWarninMsg("first answer");
  Notices().AddInQueueWarninMsg("second answer");
  Invite("come", TypeMessage::Invite, taken);
  Steps(10, 0.25f);
  // Queued last but shown first: an invitation overtakes the rest.
  EXPECT_EQ(Shown(), "come");
  Notices().object.SetActive(false);
  Steps(4, 0.25f);
  Notices().object.SetActive(true);
  // The notice on show when the screen went off does not return, the waiting ones do. Of the two
  // message notices only the later, from Ann alone, is left.
  EXPECT_EQ(WatchNotices(20), (std::vector<std::string>{"first answer", "New friend requests: 0", "second answer",
                                                        "New message from [ff0000]Ann"}));
  FriendsController::OnReciveNewMessages(fromTwo);
  EXPECT_EQ(WatchNotices(2), std::vector<std::string>{}) << "there was one of these just now";
  // The notice was held back, not thrown away.
  EXPECT_EQ(WatchNotices(12).size(), 1u);
}

GAME_TEST(Notices, WhoeverFollowsAnInvitationHearsNoOthers) {
  OpenHud();
  int taken = 0;
  for (const char* party : {"one", "two", "three"}) Invite(party, TypeMessage::Invite, taken);
  Invite("match", TypeMessage::None, taken);
  Steps(8, 0.25f);
  EXPECT_EQ(Shown(), "one");
  Notices().button->OnClick();
  // A second click on the same notice must not run the action again.
  Notices().button->OnClick();
  EXPECT_EQ(taken, 1);
  // "two" and "three" are dropped with the click, while "match" is of another type and still
  // comes.
  EXPECT_EQ(WatchNotices(12), (std::vector<std::string>{"one", "match"}));
  Steps(1);
  EXPECT_EQ(Shown(), "");
}
