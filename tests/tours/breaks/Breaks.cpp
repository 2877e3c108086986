/*
 * Plays a mode by a script, once whole and then with links broken, and reports each topic in which
 * the two end differently. The scripts, such as PlayRound or PlayRoyale, call Story::Reach at
 * named moments. There the breaks happen, and there the story stands still for the same span
 * whether or not any is due, which keeps both plays in step. What the scripts write into
 * Story::outcome comes back from Play together with the moments reached. The test draws its breaks
 * from those moments, so the whole play has to come first.
 */
#include <algorithm>
#include <cstdlib>
#include <iostream>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Failures.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Random.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "hud/results/RAVLOEndWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/zombies/ZombieController.h"
#include "net/connection/NetworkSession.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "support/TourParties.h"
#include "vehicles/EntityBehavior.h"

/// A broken link costs a player what he could have done meanwhile, and nothing else. Each mode plays a short match as
/// it is, and the same one again in which somebody loses his link for a moment, again and again. A mode to come is a
/// line of the table below.
///
///   ./test Tour.Breaks                // some modes; TOUR_SEED=2 takes others, and other players and breaks
///   BREAKS=Teams ./test Tour.Breaks   // this one, with each moment in a match of its own; `all` for every mode

namespace {

/// One player's link breaks as the match reaches that moment, and holds again so many seconds later.
struct Break {
  // Has to be the very text that a script gives to Reach; another one breaks nothing.
  std::string moment;
  double seconds = 0;  // 0: it goes on by another network
  std::string player;
};
constexpr double lengths[] = {0, 1, 8, 20};

/// What each has of the match, in words.
using Outcome = std::map<std::string, std::string>;

struct Story {
  Tour& tour;
  std::vector<Break> breaks;
  // In the order of the script. From the whole play the test learns where links can break.
  std::vector<std::string> moments = {};  // that it has reached
  Outcome outcome = {};

  /// The match has come there. Whatever happens now, the story goes on at the same time.
  void Reach(const std::string& moment);
};

struct Mode {
  std::string name;
  TourStart start;
  void (*play)(Story& story, const Mode& mode);
  std::string rule = {};  // of content/match/Rules.cpp; else the master draws it
  int players = 2;
};

PlayerBehavior& Me() { return *PlayerBehavior::MyPlayer(); }

bool IsBack() {
  // Whoever has his place in a battle royale need not come back into it.
  if (BrawlfieldsController::instance && BrawlfieldsController::instance->IsPaid()) return Network::IsConnected();
  // Being in the room is not enough: he is back once he sees as many characters as the room counts
  // players.
  return Room::IsJoined() && PlayerBehavior::MyPlayer() && !NetworkSession::IsCutOff() &&
         std::ssize(GameController::Players()) == Room::PlayerCount();
}

void Story::Reach(const std::string& moment) {
  constexpr double longest = 25;
  // Noted before anything breaks, so the list does not depend on how the break turns out.
  moments.push_back(moment);
  // The end is set beforehand. A break of 8 seconds leaves 17 for coming back, one of 20 leaves 5,
  // and the story goes on 25 seconds after the moment in either case.
  const double end = tour.Time() + longest;
  // All stand idle during the moment, and an infection sends idle zombies home. So they are
  // stirred before it and again after it.
  std::ranges::for_each(tour.Players(), StirInInfection);
  for (const Break& wanted : breaks) {
    if (wanted.moment != moment) continue;
    for (Player player : tour.Players()) {
      // Who is not in a room just now has no link to the match that could break.
      if (player.Name() != wanted.player || !player.Ask(Room::IsJoined)) continue;
      tour.Note(Join(moment, ": the link of ", player.Name(), " breaks for ", wanted.seconds, " s"));
      // With 0 seconds there is no gap: he changes his address and has to be known again by the
      // others.
      if (wanted.seconds > 0) player.CutLink();
      else player.ChangeAddress();
      tour.Wait(wanted.seconds);
      player.RestoreLink();
      player.WaitUntil("he is back", IsBack, longest - wanted.seconds);
    }
  }
  // Whatever is left of the 25 seconds, or all of them if no link broke here.
  tour.Wait(end - tour.Time());
  std::ranges::for_each(tour.Players(), StirInInfection);
}

// --- Rounds ---

std::string Side() { return ToText(TDMManager::MyTeam()); }
int Cash() { return settings::CashCount(); }

// In the order of the players given. Whoever subtracts these later has to go through the same list
// in the same order.
std::vector<int> CashOf(const std::vector<Player>& all) {
  std::vector<int> cash;
  for (const Player& player : all) cash.push_back(player.Ask(Cash));
  return cash;
}

// Me() does not test for a missing character, so that is asked before it. The controls must show
// as well, as a round may run while a window still covers them.
bool IsPlaying() {
  return Network::IsConnected() && PlayerBehavior::MyPlayer() && !Me().isDead() && RoomTimer::IsRoundRunning() &&
         OnScreen(IsGameOfDrivers() ? "steering stick" : "joystick").Point();
}

/// In a machine he loses that.
Mortal& BodyOf(PlayerBehavior& player) {
  return IsGameOfDrivers() && player.CurrentCar() ? static_cast<Mortal&>(*player.CurrentCar()) : player;
}

void Kill(Tour& tour, const Player& killer, Player victim) {
  // Asked in the victim's own game, which knows best whether he is alive and no longer protected.
  const auto canBeHurt = [] { return IsPlaying() && !BodyOf(Me()).isDead() && !BodyOf(Me()).IsImmortal(); };
  victim.WaitUntil("he can be hurt", canBeHurt, 60);
  tour.Wait(1);
  // The blow is repeated until the victim's game has felt it, as it may be under way or lost when
  // first asked.
  while (victim.Ask(canBeHurt)) {
    killer.Read([&] {
      Mortal& body = BodyOf(CharacterOf(victim.Name()));
      // In the killer's game he may be dead already while his own has not heard of it. A second
      // blow then could count as a second kill.
      if (!body.isDead())
        body.GetDamage(static_cast<float>(body.health()), DamageType::Special, Me().viewId(), Me().object.Position(),
                       std::nullopt, 1, "Weapon_Rifle01");
    });
    tour.Wait(0.5);
  }
}

/// In the ball game nobody is killed, and in an infection only once.
void Fight(Story& story, const Player& ada, Player bob) {
  // The moment "dead" is not reached there, so no break is drawn for it either.
  if (ada.Ask([] { return GameController::IsPlaying(TypeGame::Boostball); })) return;
  Kill(story.tour, ada, bob);
  story.tour.Wait(1);
  story.Reach("dead");
  // This kill comes after the break at "dead", so the counts show whether points gained before it
  // and after it both remain.
  if (!bob.Ask([] { return bool(ZombieController::instance); })) Kill(story.tour, ada, bob);
  story.tour.Wait(20);
}

void PlayRound(Story& story, const Mode& mode) {
  Tour& tour = story.tour;
  TourStart start = mode.start;
  start.room = "breaks";
  Player ada = tour.Veteran(start);
  // The rule is set while Ada is alone, before somebody else comes into the room.
  if (!mode.rule.empty()) PlayRule(ada, mode.rule);
  // Only Ada is there yet. A break drawn for Bob at this moment finds nobody and changes nothing.
  story.Reach("searching");
  Player bob = tour.Veteran(start);
  std::vector<Player> all{ada, bob};
  while (std::ssize(all) < mode.players) all.push_back(tour.Veteran(start));
  for (Player player : all) player.WaitUntil("the round runs", RoomTimer::IsRoundRunning, 60);
  // Before the first fight, so that the later difference is what this round has paid.
  const std::vector<int> cash = CashOf(all);
  story.Reach("beginning");
  for (const Player& player : all) story.outcome[player.Name() + "'s side"] = player.Ask(Side);

  Fight(story, ada, bob);
  story.Reach("fighting");
  for (const Player& player : all) {
    story.outcome[player.Name() + "'s kills"] = ToText(player.Ask([] { return Me().Points(); }));
    story.outcome[player.Name() + "'s deaths"] = ToText(player.Ask([] { return Me().DeathCount; }));
  }
  // Ended in each game, not in one alone, so that all agree that the time is up.
  for (const Player& player : all) player.Read([] { RoomTimer::instance->EndTimerImmidetly(); });
  tour.Wait(5);
  story.Reach("results");

  const auto result = [] { return GameController::instance->CurrentGameMode().matchResultParams->ToString(); };
  // The counter walks along with the players, so each result is reckoned with the cash of the same
  // one.
  for (int i = 0; Player player : all) {
    story.outcome[player.Name() + "'s result"] = player.Ask(result);
    story.outcome[player.Name() + "'s cash"] = ToText(player.Ask(Cash) - cash[i++]);
  }
  // All tap before anybody is waited for, so nobody's wait holds up another one's tap.
  for (Player player : all) player.Tap("Hud/PlayOn");
  for (Player player : all) player.WaitUntil("he plays on", IsPlaying, 60);
}

// --- Races ---

void PlayRace(Story& story, const Mode& mode) {
  Tour& tour = story.tour;
  TourStart start = mode.start;
  start.room = "breaks";
  Player ada = tour.Veteran(start);
  story.Reach("searching");
  Player bob = tour.Veteran(start);
  const std::vector<Player> all{ada, bob};
  for (Player player : all)
    player.WaitUntil("the race begins", [] { return RaceController::instance->enableMove; }, 60);
  const std::vector<int> cash = CashOf(all);
  RushThroughLap(tour, all);
  story.Reach("racing");
  // Two laps after the break and one before it make three, so progress from both sides of the
  // break goes into the result.
  for (int lap = 0; lap < 2; ++lap) RushThroughLap(tour, all);
  for (Player player : all) player.WaitFor("Hud/PlayOn");
  story.Reach("results");
  for (int i = 0; const Player& player : all) {
    // The names in the order in which his game lists them. Each game has its own topic, so one
    // that lists the racers otherwise after a break stands out.
    std::string& results = story.outcome["in the game of " + player.Name()];
    player.Read([&] {
      for (const RaceResult& racer : RaceController::instance->raceResult) results += racer.name + " ";
    });
    story.outcome[player.Name() + "'s cash"] = ToText(player.Ask(Cash) - cash[i++]);
  }
}

// --- Battle royale ---

constexpr Vector3 meadow{-212, 0.3f, 100};

void Strike(Tour& tour, const Player& killer, Player victim, const Player::Condition& isEnough) {
  victim.WaitUntil("he can be hurt", [] { return PlayerBehavior::MyPlayer() && !Me().IsImmortal(); });
  // Up to 20 blows of 100, half a second apart, so some ten seconds. The victim's game decides
  // when it is enough, which lets one function serve for being down and for being dead.
  for (int blow = 0; blow < 20 && !victim.Ask(isEnough); ++blow) {
    killer.Read([&] {
      CharacterOf(victim.Name())
          .GetDamage(100, DamageType::Special, Me().viewId(), Me().object.Position(), std::nullopt, 1,
                     "Weapon_Rifle01");
    });
    tour.Wait(0.5);
  }
  // Thrown rather than passed over: a script that went on with him alive would tell of another
  // match.
  if (!victim.Ask(isEnough)) throw std::runtime_error(victim.Name() + " cannot be struck down");
}

bool IsDead() { return Me().isDead(); }
bool IsDown() { return Me().waitingResurrection; }

void JumpAndLand(Story& story, const std::vector<Player>& all) {
  for (Player player : all) player.WaitUntil("he rides the plane", [] { return Me().inPlane; }, 90);
  story.Reach("countdown");
  // Nobody jumps by himself here; they ride until all are dropped.
  for (Player player : all) player.WaitUntil("all fall", [] { return Me().isFreeFalling || Me().inParachute; }, 90);
  // Put side by side, 2.5 apart, from where they can reach each other.
  for (float aside = 0; Player player : all) {
    player.Read([&] { Me().object.SetPosition(meadow + Vector3{aside += 2.5f, 5, 0}); });
    player.WaitForSpawn();
  }
  story.Reach("beginning");
}

void TellPlaces(Story& story, const std::vector<Player>& all, const std::vector<int>& cash) {
  for (int i = 0; Player player : all) {
    player.WaitFor("Hud/ToLobby", 60);
    // Read before the tap, which leads away from the window that shows it.
    story.outcome[player.Name() + "'s place"] =
        player.Ask([] { return Scenes::Find<RAVLOEndWindow>()->_placeInAlivePlayer->text; });
    story.outcome[player.Name() + "'s cash"] = ToText(player.Ask(Cash) - cash[i++]);
    player.Tap("Hud/ToLobby");
    player.GoToLobby();
  }
}

void PlayRoyale(Story& story, const Mode& mode) {
  Tour& tour = story.tour;
  Player ada = tour.Veteran(), bob = tour.Veteran(), cleo = tour.Veteran();
  const std::vector<Player> all{ada, bob, cleo};
  for (Player player : all) {
    player.GoToLobby();
    player.ChooseMode(mode.start.mode);
    // Only Ada goes on from here, and she comes first. So "searching" is reached while she waits
    // alone, before Bob and Cleo have chosen the mode.
    if (player.Name() != ada.Name()) continue;
    player.WaitFor("Hud/GetReady", 60);
    story.Reach("searching");
  }
  const std::vector<int> cash = CashOf(all);
  JumpAndLand(story, all);
  // A value below the full one, so that a game which forgot it during the break and began with
  // another would show at the next topic.
  ada.Read([] { Me().SetHealth(60); });
  story.Reach("fighting");
  story.outcome["Ada's health"] = ToText(ada.Ask([] { return Me().health(); }));
  Strike(tour, ada, bob, IsDead);
  story.Reach("dead");
  // Two moments in a row: one break may hit just after a death, and another while two are left.
  story.Reach("the last two");
  Strike(tour, ada, cleo, IsDead);
  ada.WaitFor("Royale/Place");
  story.Reach("results");
  TellPlaces(story, all, cash);
}

/// The second of the first party falls, and wins all the same.
void PlayRoyaleOfParties(Story& story, const Mode& mode) {
  Tour& tour = story.tour;
  Player ada = tour.Veteran(), bob = tour.Veteran(), cleo = tour.Veteran(), dan = tour.Veteran();
  const std::vector<Player> all{ada, bob, cleo, dan};
  for (Player player : all) player.GoToLobby();
  GatherParty(ada, bob);
  GatherParty(cleo, dan);
  // Ada and Cleo lead their parties, and their mates follow them without choosing.
  for (Player player : {ada, cleo}) player.ChooseMode(mode.start.mode);
  for (Player player : all) player.WaitUntil("all are there", [] { return Room::PlayerCount() == 4; }, 60);
  const std::vector<int> cash = CashOf(all);
  JumpAndLand(story, all);
  // With a mate still standing, Bob is first only down. The moment lies between the two strikes,
  // so a link can break while he waits for help.
  Strike(tour, cleo, bob, IsDown);
  story.Reach("down");
  story.outcome["Bob is"] = bob.Ask(IsDown) ? "down" : "not down any more";
  Strike(tour, cleo, bob, IsDead);
  story.Reach("dead and watching");
  Strike(tour, ada, cleo, IsDown);
  Strike(tour, ada, cleo, IsDead);
  story.Reach("the last two");
  // Cleo is dead by now, so Dan is struck until he is dead without a stop at being down.
  Strike(tour, ada, dan, IsDead);
  story.Reach("results");
  TellPlaces(story, all, cash);
}

// --- Comparing ---

const std::vector<Mode> modes{
    {"Deathmatch", {.mode = TypeGame::deathmath}, &PlayRound},
    {"Teams", {.mode = TypeGame::TDM}, &PlayRound, "Plain"},
    {"Fort", {.mode = TypeGame::TDM}, &PlayRound, "IslandAssault"},
    {"Royale", {.mode = TypeGame::Brawlfields}, &PlayRoyale},
    {"MechBattle", {.scene = "mech1_avenue", .mode = TypeGame::MechdropV2}, &PlayRound},
    {"Robots", {.scene = "mech2_quarry", .mode = TypeGame::WalkingRobots}, &PlayRound},
    {"Tanks", {.scene = "tank1_ridge", .mode = TypeGame::tanks}, &PlayRound},
    {"Parties", {.mode = TypeGame::Brawlfields}, &PlayRoyaleOfParties},
    {"Hospital", {.scene = "pvp8_hospital", .mode = TypeGame::Zombie}, &PlayRound},
    {"Infection", {.scene = "pvp11_Zombie", .mode = TypeGame::Zombie}, &PlayRound, "", 4},
    {"Chase", {.scene = "cr_1", .mode = TypeGame::CopsAndRobbers}, &PlayRound},
    {"SkyIslands", {.scene = "sky1_islands", .mode = TypeGame::SkyBlock}, &PlayRound, "SkyBlocks"},
    {"Race", {.scene = "race1_valley", .mode = TypeGame::race}, &PlayRace},
    {"Hunt", {.scene = "critter1_glade", .mode = TypeGame::Critterra}, &PlayRound, "Creatures"},
    {"Ball", {.scene = "ball1_stadium", .mode = TypeGame::Boostball}, &PlayRound},
};

struct Played {
  std::vector<std::string> moments;
  Outcome outcome;
};

Played Play(const Mode& mode, const std::vector<Break>& breaks) {
  Played played;
  Tour::Run("Breaks", [&](Tour& tour) {
    tour.frameSeconds = 1 / 10.0;
    tour.SetDelay(0.1);
    Story story{tour, breaks};
    // A script that fails is an outcome too: it stands under "the story", where Compare sees it
    // like any other topic and the test sees that a whole play did not work.
    try {
      mode.play(story, mode);
    } catch (const std::exception& failure) {
      story.outcome["the story"] = failure.what();
      for (Player player : tour.Players()) player.Picture(mode.name + " " + player.Name());
    }
    for (const Player& player : tour.Players())
      player.Read([&] {
        for (const std::string& message : Failures::Messages()) {
          // One topic for each player, so of several messages the last one stays.
          story.outcome[player.Name() + "'s game"] = message;
          Failures::Announce(message);
        }
      });
    played = {story.moments, story.outcome};
  });
  return played;
}

void Compare(const Mode& mode, const std::vector<Break>& breaks, const Outcome& whole) {
  const Outcome broken = Play(mode, breaks).outcome;
  std::string differences;
  // A topic that one play lacks reads "none", so a story that broke off early differs in all it
  // did not tell.
  const auto value = [](const Outcome& outcome, const std::string& topic) {
    const auto found = outcome.find(topic);
    return found == outcome.end() ? "none" : found->second;
  };
  // The topics of both plays together; the values kept here are not used. Cash of 120 after breaks
  // and 150 without gives "Ada's cash: 120, not 150".
  Outcome topics = broken;
  topics.insert(whole.begin(), whole.end());
  for (const auto& [topic, _] : topics)
    if (value(broken, topic) != value(whole, topic))
      differences += Join("\n  ", topic, ": ", value(broken, topic), ", not ", value(whole, topic));
  if (differences.empty()) return;
  std::string told;
  for (const Break& each : breaks) told += Join("\n  ", each.moment, ": ", each.player, " for ", each.seconds, " s");
  ADD_FAILURE() << mode.name << " ends otherwise after links have broken:" << told << "\nSo there is" << differences;
}

}  // namespace

TEST(Tour, Breaks) {
  constexpr int modesAtOnce = 5;
  const std::string wanted = std::getenv("BREAKS") ? std::getenv("BREAKS") : "";
  Random chance(Tour::Seed());
  for (int number = 0; const Mode& mode : modes) {
    // Fifteen modes give steps of 15 / 5 + 1 = 4. With seed 1 the numbers 1, 5, 9 and 13 have
    // their turn: Teams, Robots, Infection and Hunt. Four seeds in a row go through the whole
    // table.
    const bool isItsTurn = (number++ - Tour::Seed()) % (std::ssize(modes) / modesAtOnce + 1) == 0;
    // Without BREAKS the turn decides. With it the turn does not matter, only "all" or the very
    // name of the mode.
    if (wanted.empty() ? !isItsTurn : wanted != "all" && wanted != mode.name) continue;
    const Played whole = Play(mode, {});
    // Without a whole play there is nothing to compare with, so the mode counts as failed and the
    // next one follows.
    if (const auto failed = whole.outcome.find("the story"); failed != whole.outcome.end()) {
      ADD_FAILURE() << mode.name << " cannot be played at all: " << failed->second;
      continue;
    }
    std::vector<Break> all;
    for (const std::string& moment : whole.moments) {
      // One break for each moment, drawn even where single ones are tried below.
      all.push_back({moment, lengths[chance.Range(0, static_cast<int>(std::size(lengths)))],
                     chance.Value() < 0.5f ? "Ada" : "Bob"});
      // Two players and four lengths make eight matches for each moment, each with a single break,
      // so that a difference points to its cause.
      if (!wanted.empty())
        for (const char* player : {"Ada", "Bob"})
          for (const double seconds : lengths) Compare(mode, {{moment, seconds, player}}, whole.outcome);
    }
    // Otherwise a single second match has to bear all the drawn breaks, one at each moment.
    if (wanted.empty()) Compare(mode, all, whole.outcome);
  }
}
