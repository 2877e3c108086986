/*
 * Checks when an offer may appear in the lobby: after a first match, one at a time, and not again
 * on the day it was closed, by the server's clock.
 */
#include "foundation/storage/ZAVStorage.h"
#include "store/offers/LobbyOffers.h"
#include "support/ServerClock.h"

GAME_TEST(LobbyOffers, OneAtATimeAfterAMatchAndNotAgainOnTheDayOfItsClosing) {
  ServerClock server;
  // The whole-number division cuts the time down to midnight, so a minute later is still the same
  // day.
  constexpr int noon = 1'700'000'000 / secondsOfDay * secondsOfDay + secondsOfDay / 2;
  server.ComeBackAt(noon);
  SceneObject &pack = SceneObject::Create("pack"), &bank = SceneObject::Create("bank");
  EXPECT_FALSE(LobbyOffers::MayShow(pack)) << "he has not played";
  LobbyOffers::NoteMatch();
  EXPECT_TRUE(LobbyOffers::MayShow(pack));

  LobbyOffers::Show(pack);
  EXPECT_TRUE(LobbyOffers::MayShow(pack));
  EXPECT_FALSE(LobbyOffers::MayShow(bank)) << "another one stands there";
  LobbyOffers::CloseForToday(pack);
  EXPECT_TRUE(LobbyOffers::MayShow(bank));
  server.ComeBackAt(noon + 60);
  EXPECT_FALSE(LobbyOffers::MayShow(pack));
  server.ComeBackAt(noon + secondsOfDay);
  EXPECT_TRUE(LobbyOffers::MayShow(pack));
}

GAME_TEST(LobbyOffers, WhoHasALevelOfAnEarlierVersionHasPlayed) {
  ZAVStorage::Set<int>("CerrentLevel_RAVLO", 2);
  EXPECT_TRUE(LobbyOffers::HasPlayedMatch());
}
