/*
 * Holds the table of deeds that one player can do in a battle royale, and brings everybody down
 * onto one spot. A deed asks the player's own game whether it is possible at all, then acts by
 * moving his character, pressing keys or tapping, and tells whether it came about. PlaysNextMatch
 * is the one that reaches beyond a single player: it reads the results of all present, notes odd
 * ones in players.faults, leads everybody into a new room and lands them there with LandTogether.
 */
#include <set>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "hud/results/RAVLOEndWindow.h"
#include "inventory/chests/ChestController.h"
#include "match/GameController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlayersAliveControll.h"
#include "modes/zone/KillSphere.h"
#include "social/party/ConnectPartyController.h"
#include "support/TourFighting.h"
#include "tours/agreement/Deeds.h"

namespace {

constexpr Vector3 meadow{-212, 0.3f, 100};

// Whoever is dead, down, falling or in a car stands nowhere he could be moved from. The test for a
// missing character comes before its use.
bool StandsInRoyale() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return Room::IsJoined() && me && !me->isDead() && !me->IsInTheSky() && !me->inCar && !me->waitingResurrection;
}

/// Says whether there is such a place, and puts him there.
bool GoTo(const Player& who, const std::function<std::optional<Vector3>()>& place) {
  return who.Ask([&] {
    // The place is sought only once he stands in the match, so the functions handed in may use
    // MyPlayer without testing it.
    const std::optional<Vector3> goal = StandsInRoyale() ? place() : std::nullopt;
    if (goal) PlayerBehavior::MyPlayer()->object.SetPosition(*goal + Vector3::Up * 0.1f);
    return goal.has_value();
  });
}

std::optional<Vector3> PlaceOfDownedMate() {
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (player->waitingResurrection && player->IsTeammate() && !player->isMine()) return player->object.Position();
  return std::nullopt;
}

bool HelpsMate(Players& players, Player who) {
  if (!GoTo(who, &PlaceOfDownedMate)) return false;
  players.tour.Wait(1);
  who.Press("E");
  // One second more than a revival takes. What follows is not looked at: the deed counts once he
  // has been put beside his mate.
  players.tour.Wait(PlayerBehavior::timeOfRevival + 1);
  return true;
}

Ref<BaseChest> NearestChest() {
  // True where the first chest lies nearer, so min_element yields the nearest: of chests 3 and 7
  // away, the one at 3.
  const auto isFarther = [](const auto& a, const auto& b) {
    const Vector3 here = PlayerBehavior::MyPlayer()->object.Position();
    return Distance(a->position, here) < Distance(b->position, here);
  };
  std::vector<Ref<BaseChest>> chests = ChestController::instance->Chests();
  // Chests without items go from this local list only, so whoever gets a chest from here may take
  // its front item.
  std::erase_if(chests, [](const auto& chest) { return chest->listItem.empty(); });
  return chests.empty() ? nullptr : *std::ranges::min_element(chests, isFarther);
}

bool TakesLoot(Players& players, Player who) {
  const auto place = [] {
    const Ref<BaseChest> chest = NearestChest();
    return chest ? std::optional(chest->position) : std::nullopt;
  };
  if (!GoTo(who, place)) return false;
  // Asked again from where he now stands, so the nearest is the chest he was just put at.
  const std::string item = who.Ask([] { return std::string(NearestChest()->listItem.front()->Id); });
  players.tour.Wait(0.5);
  who.Press("I");
  const bool isTaken = who.TapIfOffered(LyingAround(item), 2);
  who.Press("I");
  return isTaken;
}

bool LeavesZone(Players&, const Player& who) {
  return GoTo(who, []() -> std::optional<Vector3> {
    const KillSphere& zone = *BrawlfieldsController::instance->killSphere;
    if (!zone.IsShown()) return std::nullopt;
    // Out from the middle towards the meadow. With the middle at (-212, 0.3, 0) and a radius of
    // 100 he comes to z = 105, five beyond the edge, and 30 above it.
    const Vector3 outward = (meadow - zone.Middle()).Normalized();
    return zone.Middle() + outward * (zone.Radius() + 5) + Vector3::Up * 30;
  });
}

bool SeesZoneCloseIn(Players& players, const Player&) {
  players.BringBack(true);
  players.tour.Pass(60);
  return true;
}

bool WatchesMate(Players&, Player who) {
  const bool isDead = who.Ask([] { return Room::IsJoined() && PlayerBehavior::MyPlayer()->isDead(); });
  return isDead && who.TapIfOffered("Royale/Watch", 5);  // not before he has seen who it was
}

/// As the end windows say it. Of a side all have the same place.
void CheckWinners(const std::vector<Player>& players, Differences& faults) {
  // The slash belongs to it, else "#10/12" would pass for a win.
  const auto hasWon = [] { return Scenes::Find<RAVLOEndWindow>()->_placeInAlivePlayer->text.starts_with("#1/"); };
  const auto isLeft = [] { return !PlayerBehavior::MyPlayer()->isDead(); };
  // Party 3 counts as 3 and a loner with number 3 as -3, so the two are not taken for one side.
  const auto side = [] {
    const int party = PlayerBehavior::MyPlayer()->props->partyId;
    return party >= 1 ? party : -NetPlayer::Me().Number();
  };
  std::set<int> winners;
  for (const Player& player : players) {
    if (player.Ask(hasWon)) winners.insert(player.Ask(side));
    else if (player.Ask(isLeft)) faults.insert("somebody is left and has not won: " + player.Name());
  }
  if (winners.size() > 1) faults.insert(Join("sides that have won: ", winners.size()));
}

/// Whose leader has quit is led into the lobby instead, as is he whose game has crashed, and chooses anew.
void SeekNextMatch(Tour& tour, Player who) {
  const auto seeks = [] {
    return Room::IsJoined() && BrawlfieldsController::instance && !BrawlfieldsController::StartOfMatch();
  };
  const auto decides = [] { return ConnectPartyController::Instance().GroupLeader(); };
  for (const double end = tour.Time() + 40; !who.Ask(seeks); tour.Wait(1)) {
    if (tour.Time() > end) throw std::runtime_error(who.Name() + " does not come into the next match");
    // In a party only the leader chooses; the others are merely asked again each second until they
    // are in.
    if (who.CanTap("Start/Play") && who.Ask(decides)) who.ChooseMode(TypeGame::Brawlfields);
  }
}

/// Once one side is left. Then each of them reads his results.
bool PlaysNextMatch(Players& players, const Player& who) {
  const auto isDecided = [] {
    return PlayersAliveControll::instance && PlayersAliveControll::instance->CountPlayerOrTeam() <= 1;
  };
  const std::vector<Player> all = players.tour.Players();
  // Who has no match running has no results to read, but he still has to find the next one.
  std::vector<Player> present = all;
  std::erase_if(present,
                [](const Player& player) { return !player.Ask([] { return bool(GameController::instance); }); });
  if (all.size() < 2 || !who.Ask(isDecided)) return false;
  players.BringBack(true);
  // All windows have to be open before CheckWinners reads them, and nobody taps his away before
  // that.
  for (Player& player : present) player.WaitFor("Hud/PlayOn");
  CheckWinners(present, players.faults);
  for (Player& player : present) player.Tap("Hud/PlayOn");
  for (const Player& player : all) SeekNextMatch(players.tour, player);
  LandTogether(players);
  return true;
}

}  // namespace

void LandTogether(Players& players) {
  std::vector<Player> all = players.tour.Players();
  for (Player& player : all) player.WaitFor("Royale/Jump", 120);
  for (Player& player : all) player.Tap("Royale/Jump");
  // They land side by side: the first at x = -209.5, the second at -207, each 5 above the meadow.
  for (float aside = 0; Player & player : all)
    player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(meadow + Vector3{aside += 2.5f, 5, 0}); });
  for (Player& player : all) player.WaitForSpawn();
  players.tour.Wait(4);  // nobody can be hurt before
}

const std::vector<Doing>& DeedsInRoyale() {
  // Where only these are drawn from, the next match comes up in 20 of 33 draws, but it declines
  // until one side is left.
  static const std::vector<Doing> deeds{
      {"helps a mate up", &HelpsMate, 6},
      {"takes loot", &TakesLoot, 4},
      {"leaves the zone", &LeavesZone},
      {"watches a mate", &WatchesMate},
      {"sees the zone close in", &SeesZoneCloseIn},
      {"plays the next match", &PlaysNextMatch, 20},
  };
  return deeds;
}
