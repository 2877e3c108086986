/*
 * Plays a whole round of stealing blocks in one room and checks that every player's game tells the
 * same story. Islands() puts the score and the carriers of one game into a text, so equal texts
 * mean equal state. Steal() and BringHome() work as a pair: the first ends when the thief carries
 * a block, the second needs that and ends when he carries none. Three players start, one leaves
 * and another comes late, and the score goes from 0 : 0 to 2 : 1 and on to the results, after
 * which the next round must begin at nothing.
 */
#include "combatants/player/PlayerBehavior.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/deathmatch/TeamExtensions.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "modes/skyblock/SkyBlockController.h"
#include "support/TourFighting.h"

namespace {

// Opposite() changes the sign of x and z and keeps the height, so the block at z 54 has its
// counterpart at z -54 and the home at 39 has one at -39.
constexpr Vector3 northBlock{0, 0.4f, 54}, northHome{0, 0.1f, 39};  // those in the south lie opposite

/// Such as "2 : 0, Bob carries": the roads of both teams, and the thieves, as this player's game has it.
std::string Islands() {
  const SkyBlockController& islands = *SkyBlockController::instance;
  std::string text = Join(islands.GetCountBlocks(NetTeam::blue), " : ", islands.GetCountBlocks(NetTeam::red));
  // Either flag makes him a carrier, so the text does not depend on which team he steals for. With
  // nobody carrying it ends after the numbers, as in "1 : 0".
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (player->redFlag->IsActive() || player->blueFlag->IsActive()) text += Join(", ", player->nick(), " carries");
  return text;
}

void GoTo(Player player, Vector3 place) {
  // The player has to be there first, because the next step dereferences MyPlayer() in his game.
  player.WaitForSpawn();
  player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place); });
}

Vector3 Opposite(Vector3 place) { return {-place.x, place.y, -place.z}; }

void Steal(Tour& tour, Player thief) {
  const bool isNorthern = thief.Ask(TDMManager::MyTeam) == Team::One;
  // The block to steal is the other team's: someone of Team::One, who lives in the north, goes to
  // z -54.
  GoTo(thief, isNorthern ? Opposite(northBlock) : northBlock);
  thief.WaitUntil("he has the block", [] { return SkyBlockController::instance->hasFlag(); }, 5);
  // The wait above asks the thief's own game. The checks that follow ask the others as well, and
  // this pause gives them time to hear of it.
  tour.Wait(0.5);
}

void BringHome(Tour& tour, Player thief) {
  const bool isNorthern = thief.Ask(TDMManager::MyTeam) == Team::One;
  GoTo(thief, isNorthern ? northHome : Opposite(northHome));
  // Put there, he is sooner at home than anybody could be.
  thief.WaitUntil("he has delivered it", [] { return !SkyBlockController::instance->hasFlag(); }, 15);
  tour.Wait(1);
}

}  // namespace

TOUR(SkyBlocks) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "sky1_islands", .room = "sky", .mode = TypeGame::SkyBlock};
  Player ada = tour.Veteran(start);
  // Bob's start differs in the language alone. Scene, room and mode stay the same, or he would not
  // meet the others.
  TourStart russian = start;
  russian.language = "ru";
  Player bob = tour.Veteran(russian), cleo = tour.Veteran(start);
  for (Player player : {ada, bob, cleo}) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning);
  tour.Wait(3);
  cleo.Picture("at home");
  bob.Picture("at home on the other side");

  // She walks around, over the planks.
  GoTo(ada, {12, 0.1f, 36});
  for (const Vector3 corner :
       {Vector3{13.5f, 0, 33.4f}, {17.6f, 0, 25.6f}, {20, 0, 18}, {20, 0, 6}, {16.2f, 0, 0}, {7, 0, 0}})
    ada.WalkTo(corner, 1);
  ada.TurnTo({0, 2, 20});
  ada.Picture("in the middle");

  Steal(tour, ada);
  for (const Player& player : {ada, bob, cleo}) EXPECT_EQ(player.Ask(Islands), "0 : 0, Ada carries");
  ada.Picture("with a block");
  bob.Picture("his block is stolen");
  BringHome(tour, ada);
  for (const Player& player : {ada, bob, cleo}) EXPECT_EQ(player.Ask(Islands), "1 : 0");

  // Who falls loses what he carries.
  Steal(tour, bob);
  EXPECT_EQ(cleo.Ask(Islands), "1 : 0, Bob carries");
  GoTo(bob, {60, 0, 0});
  // Nothing was delivered, so the score must stay and the carrier's name alone goes from the text.
  cleo.WaitUntil("the block is back", [] { return Islands() == "1 : 0"; });

  // The master leaves while somebody carries, and somebody comes late.
  Steal(tour, cleo);
  ada.Quit();
  Player dan = tour.Veteran(start);
  dan.WaitForSpawn();
  tour.Wait(2);
  // Dan saw neither the first delivery nor the theft, so his text is right only if the state of
  // the room reached him when he joined.
  for (const Player& player : {bob, cleo, dan}) EXPECT_EQ(player.Ask(Islands), "1 : 0, Cleo carries");
  BringHome(tour, cleo);
  cleo.TurnTo({0, 0, 20});
  cleo.Picture("the road grows");
  Steal(tour, bob);
  BringHome(tour, bob);
  // Cleo's delivery made it 2 : 0 and Bob's, for the other side, 2 : 1.
  for (const Player& player : {bob, cleo, dan}) EXPECT_EQ(player.Ask(Islands), "2 : 1");

  // The results below take everybody but Bob for a winner, which holds only if Dan plays on Cleo's
  // side.
  ASSERT_EQ(dan.Ask(TDMManager::MyTeam), cleo.Ask(TDMManager::MyTeam));
  std::vector<int> cash;
  // Kept in the order bob, cleo, dan. The loops below count through it with i and must go through
  // the players in the same order.
  for (const Player& player : {bob, cleo, dan}) cash.push_back(player.Ask(settings::CashCount));
  // Three more deliveries, for 2, 3 and 4, take Cleo's team from 2 to 5, and then the results are
  // due.
  for (int block = 2; block < 5; ++block) {
    Steal(tour, cleo);
    BringHome(tour, cleo);
  }
  const auto result = [] { return GameController::instance->CurrentGameMode().matchResultParams->ToString(); };
  for (int i = 0; Player player : {bob, cleo, dan}) {
    player.WaitFor("Hud/PlayOn");
    const bool hasWon = player.Name() != "Bob";
    const MatchResultParams expected{TypeGame::SkyBlock, hasWon ? 1 : 2, hasWon ? TDMResult::Winner : TDMResult::Loser};
    EXPECT_EQ(player.Ask(result), expected.ToString());
    EXPECT_GT(player.Ask(settings::CashCount), cash[i]);
    // Read again after the payment, so that the next round is compared with the sum already paid
    // out.
    cash[i++] = player.Ask(settings::CashCount);
  }
  cleo.Picture("results");

  for (Player player : {bob, cleo, dan}) player.Tap("Hud/PlayOn");
  for (Player player : {bob, cleo, dan}) player.WaitUntil("the next round begins", RoomTimer::IsRoundRunning, 40);
  tour.Wait(3);
  for (int i = 0; const Player& player : {bob, cleo, dan}) {
    EXPECT_EQ(player.Ask(Islands), "0 : 0");
    EXPECT_EQ(player.Ask(settings::CashCount), cash[i++]) << "nobody is paid twice";
  }
  // Stealing and delivering have to work after the reset too. The waits inside both calls are the
  // check.
  Steal(tour, cleo);
  BringHome(tour, cleo);
}
