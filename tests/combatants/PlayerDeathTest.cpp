/*
 * Tests what one player of a match can change for another: calls on a character that come from a
 * stranger are ignored, while cleared properties do reach the others.
 */
#include "net/NetPlayerExtentions.h"
#include "net/PlayerPropsKeys.h"
#include "net/PlayerTransformNet.h"
#include "support/TestMatch.h"

TEST(PlayerDeath, ObeysOnlyTheOwner) {
  TestMatch match(2);
  match.SpawnAll();
  const Vector3 place = match.Ask(0, [&] { return match.Player(0).object.Position(); });
  // Player 1 calls on the character of player 0, whose game receives it through To::Others.
  match.In(1, [&] {
    NetView& view = *match.Player(0).netView();
    view.Call("Respawn", To::Others, Vector3{50, 0, 50}, Quaternion::Identity);
    view.Call("HideDeadPlayer", To::Others);
    view.Call("ChangeSkin", To::Others, "Skin_Other");
  });
  match.Step(5);
  match.In(0, [&] {
    EXPECT_LT(Distance(match.Player(0).object.Position(), place), 0.5f);
    EXPECT_TRUE(match.Player(0).visible);
    EXPECT_NE(match.Player(0).equipedSkinID, "Skin_Other");
  });
}

TEST(PlayerDeath, LeavingTheMatchMakesNobodyAPartyMateOrKiller) {
  TestMatch match(2);
  match.In(0, [] {
    // Clearing only queues the change; SendQueued hands it on before the steps.
    PlayerBehavior::ClearProps();
    NetPlayer::Me().SendQueued();
  });
  match.Step(3);
  match.In(1, [&] {
    const Ref<NetPlayer> other = Room::Player(match.Player(0).ownerId());
    // The default of 7 would show that nothing had arrived.
    EXPECT_EQ(other->Get(PlayerPropsKeys::partyId, 7), -1);
    EXPECT_EQ(other->Get(PlayerPropsKeys::killerId, 7), -1);
    EXPECT_EQ(other->Get(PlayerPropsKeys::privateCarRotation, Quaternion::Identity), Quaternion(0, 0, 0, 0));
  });
}
