/*
 * Plays training alone in three arenas: start it from the lobby, wait for an opponent, aim, and
 * fire until a point is scored. Each arena gets a fresh player, who quits before the next begins.
 * The first arena is also played to the end of its round and into the following one.
 */
#include "combatants/player/PlayerBehavior.h"
#include "foundation/storage/settings.h"
#include "match/rounds/RoomTimer.h"
#include "npc/street/EnemyBehavior.h"
#include "support/TourFighting.h"

namespace {

/// He stands still, dies and comes back, until the time is over.
void PlayToTheEndAndOn(Player player, Tour& tour) {
  tour.Pass(60);
  player.Picture("after a minute");
  player.WaitUntil("the round is over", [] { return !RoomTimer::IsRoundRunning(); }, 250);
  player.WaitFor("Hud/PlayOn");
  tour.Wait(2);
  player.Picture("results");
  player.Tap("Hud/PlayOn");
  player.WaitForSpawn();
  player.WaitUntil("the next round runs", RoomTimer::IsRoundRunning);
  player.WaitUntil("somebody comes again", [] { return bool(Opponent()); }, 15);
  // She had scored before this was called, so a zero shows that points do not carry over into the
  // next round.
  EXPECT_EQ(player.Ask([] { return PlayerBehavior::MyPlayer()->Points(); }), 0);
}

}  // namespace

/// Whoever is alone has opponents at once, in every arena, and is paid for them.
TOUR(Training) {
  for (const char* arena : {"pvp1_island", "pvp8_hospital", "pvp6_port"}) {
    Player ada = tour.Veteran();
    ada.GoToLobby();
    ada.Tap("Lobby/Training");
    ada.Tap(OnScreen(Join("PVP_map_info/", arena)));
    ada.Tap("Lobby/Start");
    ada.WaitForSpawn();
    ada.WaitUntil("the round runs", RoomTimer::IsRoundRunning);
    // Read before the first shot, as the sum to compare with after the fight.
    const int cash = ada.Ask([] { return settings::CashCount(); });
    ada.WaitUntil("somebody comes", [] { return bool(Opponent()); }, 15);
    ada.Picture(Join(arena, " announced"));
    ada.WaitUntil(
        "he has found her",
        [] {
          const Ref<EnemyBehavior> enemy = Opponent();
          return enemy && enemy->currentState == EnemyState::Aggressive && enemy->isPlayerVisible();
        },
        15);
    const EnemyBehavior* enemy = ada.Ask([] { return Opponent().Get(); });
    ada.TurnTo([=] { return enemy->object.Position() + Vector3::Up * 1.2f; });
    ada.Picture(Join(arena, " opponent"));
    // At most twelve bursts of a second each, ending with the first point. The aim is renewed
    // before each burst, since the opponent moves or may have been replaced; while there is none,
    // she fires where she last aimed.
    for (int burst = 0; burst < 12 && ada.Ask([] { return PlayerBehavior::MyPlayer()->Points(); }) == 0; ++burst) {
      if (const EnemyBehavior* next = ada.Ask([] { return Opponent().Get(); }))
        ada.TurnTo([=] { return next->object.Position() + Vector3::Up * 1.2f; });
      ada.Hold("Left Mouse", 1);
    }
    EXPECT_GT(ada.Ask([] { return PlayerBehavior::MyPlayer()->Points(); }), 0) << arena;
    tour.Wait(6);
    ada.Picture(Join(arena, " next group"));
    EXPECT_GE(ada.Ask([] { return settings::CashCount(); }), cash);
    // `arena` is a plain pointer, so the `string_view` is what makes this compare the letters and
    // not the addresses.
    if (arena == std::string_view("pvp1_island")) PlayToTheEndAndOn(ada, tour);
    ada.Quit();
  }
}
