/*
 * Plays a drawn or kept story of one round in four games and compares what their result windows
 * say. DrawRound writes the story as a list of moments, and LiveRound carries them out one by one
 * upon a Round. Round::Begin comes first, as it notes the cash from which pay is reckoned later.
 * Round::Wait is what brings back the absent and calls Note, so windows are read only while the
 * story waits through it. At the end AskAll compares the readings and PlayOn the round after.
 * Whatever differs goes into players.faults, which LiveRound returns.
 */
#include <ranges>
#include <sstream>

#include "combatants/player/PlayerBehavior.h"
#include "engine/Frame.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "hud/results/TeamResult.h"
#include "hud/scores/PlayersInfoScroll.h"
#include "hud/scores/TDMinfoUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/RoomTimer.h"
#include "progression/levels/LevelManager.h"
#include "progression/rewards/RewardGenerator.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "tours/agreement/Account.h"
#include "tours/agreement/Deeds.h"
#include "vehicles/EntityBehavior.h"

/// All read the same of a round, also who was away as it ended. Four play one of some mode, and around its end one or
/// two are put aside, cut off or gone, or the services start anew, while the others may end the next one, too. What
/// each reads is noted as his window opens.
///
///   TOUR_SEEDS=1-300 ./test Tour.Verdicts      // support/Sequences.h says more

namespace {

struct RoundStage {
  // The first moment of a story has to be one of these names, letter for letter.
  std::string name;
  TourStart start;
  std::string rule = {};  // of content/match/Rules.cpp; else the master draws it
};

const std::vector<RoundStage> roundStages{
    {"deathmatch", {.mode = TypeGame::deathmath}},
    {"teams", {.mode = TypeGame::TDM}, "Plain"},
    {"the infection", {.scene = "pvp11_Zombie", .mode = TypeGame::Zombie}},
    {"the fort", {.mode = TypeGame::TDM}, "IslandAssault"},
    {"the chase", {.scene = "cr_1", .mode = TypeGame::CopsAndRobbers}},
    {"the ball game", {.scene = "ball1_stadium", .mode = TypeGame::Boostball}},
    {"the hunt", {.scene = "critter1_glade", .mode = TypeGame::Critterra}, "Creatures"},
    {"flags", {.mode = TypeGame::TDM}, "IslandFlags"},
    {"sky blocks", {.scene = "sky1_islands", .mode = TypeGame::SkyBlock}, "SkyBlocks"},
    {"the mech battle", {.scene = "mech1_avenue", .mode = TypeGame::MechdropV2}},
    {"robots", {.scene = "mech2_quarry", .mode = TypeGame::WalkingRobots}},
    {"tanks", {.scene = "tank1_ridge", .mode = TypeGame::tanks}},
    {"the hospital", {.scene = "pvp8_hospital", .mode = TypeGame::Zombie}},
};

// --- What somebody reads ---

struct Reading {
  std::map<std::string, std::string> facts;  // on which all have to agree
  std::string own;                           // how he has done
  int cash = 0, owed = 0;                    // what he has been paid, and the least that his place brings
};

// A row becomes "2 Bob 3 1; ". Read counts the semicolons to learn how many played, and
// CompareResults looks for the name between blanks with the place before it, so this form cannot
// change alone.
std::string RowsOf(const Ref<PlayersInfoScroll>& list) {
  std::string rows;
  if (!list) return rows;
  // Rows that are switched off hold nobody and are passed over. A missing list gives an empty
  // text.
  for (const Ref<PlayerInfoPanel>& row : list->playerInfoPanelList)
    if (row->object.IsActiveSelf())
      rows += Join(row->placeLabel->text, " ", row->nameLabel->text, " ", row->stateLabel1->text, " ",
                   row->stateLabel2->text, "; ");
  return rows;
}

/// What stands on his side first, and on the other in the next game.
std::string InAnyOrder(std::string one, std::string other) {
  // Ada's game has her side first and Bob's has his, yet both come out alike once the smaller text
  // leads. The bar between them later tells CompareResults in which list a name stands.
  if (other < one) std::swap(one, other);
  return Join(one, "| ", other);
}

Ref<GameWindow> OpenResults() {
  const Ref<GameInfoWindow>& info = GameInfoWindow::instance;
  // Null until the round has ended and the window is up, by which Note knows whether there is
  // something to read.
  const bool isOpen = info && info->roundEnded && info->holder->IsActive();
  return isOpen ? info->holder->FindBelow<GameWindow>() : nullptr;
}

/// Without what a day's first match or win brings besides.
int OwedTo(int players, int place) {
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  const DefaultGameMode& rules = GameController::instance->CurrentGameMode();
  const Reward cash =
      RewardGenerator().GetRewardCash(GameController::instance->curTypeGame, static_cast<float>(players),
                                      static_cast<float>(place), round.PaidKills(), round.DamagePerRound);
  // A reward of 100 with half the share earned and a full part taken comes to 50.
  return Rounded(static_cast<float>(cash.rewardAmount) * RoomTimer::instance->EarnedShare() * rules.PartTaken());
}

Reading Read() {
  // Both are used without a test, so this may be asked only where OpenResults has just found a
  // window.
  const GameWindow& window = *OpenResults();
  const MatchResultParams& result = *GameController::instance->CurrentGameMode().matchResultParams;
  Reading reading{.own = Join(ToText(result.matchResult), " ", result.place)};
  reading.facts["lists"] = InAnyOrder(RowsOf(window._myTeamLeaderboard), RowsOf(window._enemyTeamLeaderboard));
  const auto players = std::ranges::count(reading.facts["lists"], ';');
  // For a zombie game owed stays 0, and AskAll then demands no more than some pay at all. With
  // teams the place is given as 0, since the side decides and not the single player.
  if (!GameController::IsPlaying(TypeGame::Zombie))
    reading.owed = OwedTo(static_cast<int>(players), TDMManager::isTeamGameType() ? 0 : result.place);
  // A mode without a score has no such topic. CompareFacts looks up each topic of the first
  // reading in all the others, so within one round they must all have it.
  if (window._score)
    reading.facts["score"] = InAnyOrder(window._score->myTamScoreLabel->text, window._score->enemyTeamScoreLabel->text);
  return reading;
}

// --- A round ---

struct Round {
  Players& players;
  const RoundStage& stage;
  // What each had before the fighting, by names.
  std::map<std::string, int> cash = {};
  std::map<std::string, Reading> readings = {};  // by names
  // Whether those who have read their results tap on into the next round while others are still
  // away.
  bool doOthersPlayOn = false;

  void Begin();
  void Wait(double seconds);
  void Note();
  void AskAll();
  void CompareFacts();
  void CompareResults();
  void PlayOn();
};

void Round::Begin() {
  players.start = stage.start;
  players.start.room = "verdict";
  players.start.stored = [](const std::string&) { LevelManager::SetCurrentLevel(1000); };  // new ones bring gifts
  // The first is alone in the room while the rule is set, so the others come into a match that
  // already has it.
  const Player first = players.Call(Players::names.front());
  if (!stage.rule.empty()) PlayRule(first, stage.rule);
  for (const char* name : Players::names) players.Call(name);
  for (Player player : players.all)
    player.WaitUntil(
        "he plays",
        [] {
          return RoomTimer::instance->TimerIsStarted() && !PlayerBehavior::MyPlayer()->isDead() &&
                 !PlayerBehavior::MyPlayer()->IsInTheSky();
        },
        60);
  players.tour.Wait(6);  // nobody can be hurt before
  // Taken only when all are in play, so that what arriving brought them is not counted as pay.
  // With 500 here and 620 at the results, Note puts down 120.
  for (const Player& player : players.all) cash[player.Name()] = player.Ask(settings::CashCount);
}

/// Each reads as soon as his window is filled, and may then play on.
void Round::Note() {
  for (Player player : players.tour.Players()) {
    // A game put aside runs no frames, so it is not asked before it is back.
    if (players.IsAside(player.Name())) continue;
    // The first reading stays. Otherwise the window of the next round would replace it, and
    // players would be compared over different rounds.
    if (readings.contains(player.Name())) {
      if (doOthersPlayOn) player.TapIfOffered("Hud/PlayOn");
    } else if (player.Ask([] { return bool(OpenResults()); })) {
      players.tour.Wait(0.5);
      Reading& reading = readings[player.Name()] = player.Ask(Read);
      reading.cash = player.Ask(settings::CashCount) - cash[player.Name()];
    }
  }
}

void Round::Wait(double seconds) {
  // Ended by the clock and not by a count of steps, since Note waits half a second itself for each
  // new reading.
  for (const double end = players.tour.Time() + seconds; players.tour.Time() < end;) {
    players.tour.Wait(0.5);
    players.BringBack();
    Note();
  }
}

void Round::AskAll() {
  for (const Player& player : players.tour.Players())
    if (!readings.contains(player.Name())) players.faults.insert("somebody has no results: " + player.Name());
  // CompareFacts takes its topics from the first reading, so there has to be one.
  if (readings.empty()) return;
  CompareFacts();
  CompareResults();
  // If nobody got anything, the round paid nothing and nobody complains. Once one is paid, each
  // who has read must have at least 1, or what he is owed if that is more.
  const bool isPaid = std::ranges::any_of(readings, [](const auto& reading) { return reading.second.cash > 0; });
  for (const auto& [name, reading] : readings)
    if (isPaid && reading.cash < std::max(1, reading.owed))
      players.faults.insert(Join("too little pay: ", reading.cash, ", not ", reading.owed, ", for ", name));
}

void Round::CompareFacts() {
  for (const auto& [topic, first] : readings.begin()->second.facts) {
    std::string told;
    for (const auto& [name, reading] : readings) told += Join("\n  ", name, ": ", reading.facts.at(topic));
    // All are held against the first by name. The fault lists every reading, as the first may be
    // the one that is wrong.
    const auto agrees = [&](const auto& reading) { return reading.second.facts.at(topic) == first; };
    if (!std::ranges::all_of(readings, agrees)) players.faults.insert(Join("other ", topic, ": ", told));
  }
}

/// The winners stand in one list, the losers in the other; without teams each has the place at which he stands.
void Round::CompareResults() {
  const bool hasTeams = players.tour.Players().front().Ask(TDMManager::isTeamGameType);
  std::map<std::string, std::set<std::string>> results;
  for (const auto& [name, reading] : readings) {
    const std::string& lists = reading.facts.at("lists");
    // The blanks keep a name from being found within a longer one.
    const std::size_t row = lists.find(Join(" ", name, " "));
    if (row == std::string::npos) continue;  // he was lost to the room as it was judged
    const std::string before = lists.substr(0, row);
    // Of "1 Ada 3 0; 2" this leaves "2". For the very first row there is no blank, and npos + 1
    // wraps to 0, so the whole text "1" is the place.
    const std::string place = before.substr(before.rfind(' ') + 1);
    // No bar before the name means the first list. Each list gathers the different results that
    // its people have read, which should come to one.
    if (hasTeams) results[before.find('|') == std::string::npos ? "first" : "second"].insert(reading.own);
    else if (!reading.own.ends_with(" " + place))
      players.faults.insert(Join("another place than in the list: ", reading.own, " for ", name, " in ", lists));
  }
  std::set<std::string> all;
  // Each set here holds at least one result, as it came about by an insertion, so its first may be
  // read.
  for (const auto& [side, his] : results) {
    if (his.size() > 1) players.faults.insert(Join("one side reads two results: ", *his.begin(), ", ", *his.rbegin()));
    // The second side with the same text cannot be inserted again. That is a fault unless it reads
    // of a draw.
    if (!all.insert(*his.begin()).second && !his.begin()->starts_with("Draw"))
      players.faults.insert("two sides read the same result: " + *his.begin());
  }
}

/// Then all are in the next one, and nothing of the last is left.
void Round::PlayOn() {
  constexpr double patience = 40;
  if (stage.start.mode == TypeGame::tanks) return;  // it is somewhere else
  // All are tapped on about every ten seconds, some four times, as one may open his window later
  // than the others.
  for (const double end = players.tour.Time() + patience; players.tour.Time() < end; players.tour.Wait(10))
    for (Player player : players.tour.Players()) {
      player.TapIfOffered("Hud/PlayOn");
      StirInInfection(player);  // else all zombies are sent home
    }
  // For each fact the different answers to it. One answer means that the games agree.
  std::map<Fact, std::set<std::string>> answers;
  for (const Player& player : players.tour.Players())
    for (const auto& [fact, answer] : player.Ask(TellOfMatch))
      if (const std::string& topic = fact.first;
          topic == "side" || topic == "points" || topic == "score" || topic == "round" || topic == "rule")
        answers[fact].insert(answer.words);
  // The set is sorted, so the fault shows the first and the last answer by the alphabet; a third
  // between them is not named. A lone "does not run" is a fault too, though all agree on it.
  for (const auto& [fact, told] : answers)
    if (told.size() > 1 || told.contains("does not run"))
      players.faults.insert(
          Join("in the next round another ", fact.first, ": ", fact.second, ": ", *told.begin(), ", ", *told.rbegin()));
}

// --- Moments ---

Mortal& VictimOf(PlayerBehavior& player) {
  // Among drivers the machine is hit instead of the man in it. The cast gives both branches the
  // common type Mortal.
  return IsGameOfDrivers() && player.CurrentCar() ? static_cast<Mortal&>(*player.CurrentCar()) : player;
}

bool Kills(Players& players, const Player& killer, const std::string& victim) {
  if (!players.IsThere(victim) || players.IsAside(killer.Name())) return false;
  const bool isHit = killer.Ask([&] {
    const auto all = GameController::Players();
    const auto found = std::ranges::find_if(all, [&](const auto& player) { return player->nick() == victim; });
    // DrawRound draws both names freely, so "Bob kills Bob" or one mate killing another does
    // occur, and passes without a blow.
    if (found == all.end() || (*found)->isMine() || !PlayerBehavior::MyPlayer() || (*found)->IsTeammate()) return false;
    Mortal& body = VictimOf(**found);
    body.GetDamage(10'000, DamageType::Special, PlayerBehavior::MyPlayer()->viewId(),
                   PlayerBehavior::MyPlayer()->object.Position(), std::nullopt, 1, "Weapon_Rifle01");
    return true;
  });
  if (isHit) players.tour.Wait(1);
  return isHit;
}

bool Leaves(Players& players, Player who, const std::string& how, double seconds) {
  if (how == "gone") {
    // One of the four may quit, and no second after him. The story then goes on as if that moment
    // were not there.
    if (players.tour.Players().size() < Players::names.size()) return false;  // they are needed to play on
    // He leaves the list of the absent, else LiveRound would wait for somebody who does not
    // return.
    players.absences.erase(who.Name());
    who.RestoreLink();
    who.Quit();
    return true;
  }
  const bool isAside = how != "cut off";
  // Who is already away stays away as first planned: a second absence is not entered and does not
  // move the end of the first.
  if (!players.absences.try_emplace(who.Name(), players.tour.Time() + seconds, isAside).second) return false;
  // Put aside, his game stands still while its link holds; cut off, it runs on without one.
  if (isAside) who.Read(Frame::Pause);
  else who.CutLink();
  return true;
}

/// In all games, as nobody would believe him alone. Where the master has just been lost, once there is another one.
void EndRound(Round& round) {
  constexpr double patience = 15;
  const double last = round.players.tour.Time() + patience;
  for (bool isRunning = false, wasRunning = false; round.players.tour.Time() < last; round.Wait(0.5)) {
    // What the last pass found moves into wasRunning, and isRunning starts afresh. If pass one
    // ends a running round and pass two finds none running, it is over. If none has run yet, the
    // tries go on for up to 15 seconds.
    wasRunning |= std::exchange(isRunning, false);
    for (const Player& player : round.players.tour.Players()) {
      // The absent cannot end it with the others, so neither their round nor their answer counts
      // here.
      if (round.players.absences.contains(player.Name())) continue;
      player.Read([&] {
        if (!RoomTimer::instance || !RoomTimer::IsRoundRunning()) return;
        RoomTimer::instance->EndTimerImmidetly();
        isRunning = true;
      });
    }
    if (!isRunning && wasRunning) return;
  }
}

/// All come back by the long way, and the first of them makes the room again.
void StartAnew(Tour& tour) {
  tour.Rooms().StopServer();
  tour.Wait(2);
  tour.Rooms().StartServer();
}

Differences LiveRound(Tour& tour, Sequences::Moments& moments) {
  tour.frameSeconds = 1 / 10.0;
  tour.SetDelay(0.1);
  // The start is filled in by Round::Begin, once the stage is known.
  Players players{tour, {}};
  const auto stage = std::ranges::find(roundStages, moments.front(), &RoundStage::name);
  if (stage == roundStages.end()) throw std::runtime_error("There is no mode \"" + moments.front() + '"');
  Round round{players, *stage};
  round.Begin();
  bool hasEnded = false;
  for (const std::string& moment : moments | std::views::drop(1)) {
    tour.Note(moment);
    std::istringstream words(moment);
    std::string who, deed, rest;
    // "Cleo is cut off for 15" gives who "Cleo", deed "is" and rest "cut off for 15"; the rest is
    // then split into "cut off" and 15. "Bob kills Ada" leaves just "Ada".
    words >> who >> deed;
    std::getline(words >> std::ws, rest);
    // The fixed sentences are compared whole before any name is looked up, since "the" or "all" is
    // nobody. After them, a moment of somebody who is not there is skipped.
    if (moment == "all wait") round.Wait(1);
    else if (moment == "the round ends") EndRound(round), hasEnded = true;
    else if (moment == "others play on") round.doOthersPlayOn = true;
    else if (moment == "the services start anew") StartAnew(tour);
    else if (!players.IsThere(who)) continue;
    else if (deed == "kills") Kills(players, players.Call(who), rest);
    else Leaves(players, players.Call(who), rest.substr(0, rest.find(" for")), std::stod(rest.substr(rest.rfind(' '))));
  }
  // A story written by hand may leave out the end of the round, but there is nothing to read
  // without one.
  if (!hasEnded) EndRound(round);
  // Where others play on, they need the longer time to get into the next round, which is then
  // ended as well.
  round.Wait(round.doOthersPlayOn ? 12 : 5);
  if (round.doOthersPlayOn) EndRound(round);  // the next one, too, while somebody may still read of the first
  while (!players.absences.empty()) round.Wait(1);
  round.Wait(12);
  // Judged before PlayOn moves everybody on, as CompareResults still asks a running game whether
  // it has teams.
  round.AskAll();
  round.PlayOn();
  return players.faults;
}

Sequences::Moments DrawRound(Random& random) {
  // The upper bound is not drawn, so 0 to 4 picks one of four names. Likewise there are one to
  // five kills and one or two absences.
  const auto somebody = [&] { return std::string(Players::names[random.Range(0, 4)]); };
  Sequences::Moments moments{roundStages[random.Range(0, static_cast<int>(roundStages.size()))].name};
  for (int kill = random.Range(1, 6); kill > 0; --kill) moments.push_back(Join(somebody(), " kills ", somebody()));
  const int absences = random.Range(1, 3), end = random.Range(0, absences + 1);
  // One pass more than there are absences, so that the end may fall before, between or after them.
  // With two absences and end = 2, the third pass adds the end and stops.
  for (int i = 0; i <= absences; ++i) {
    if (i == end) moments.push_back("the round ends");
    if (i == absences) break;
    // Twice in the list is twice as likely: one in five is gone. He gets a number of seconds as
    // well, which Leaves does not use for him.
    const char* const ways[] = {"put aside", "cut off", "put aside", "cut off", "gone"};
    const int seconds[] = {3, 6, 8, 10, 15, 18, 28};
    moments.push_back(Join(somebody(), " is ", ways[random.Range(0, 5)], " for ", seconds[random.Range(0, 7)]));
    if (random.Value() < 0.5f) moments.emplace_back("all wait");
  }
  if (random.Value() < 0.5f) moments.emplace_back("others play on");
  return moments;
}

}  // namespace

TEST(Tour, Verdicts) {
  // The kept stories are in the words that LiveRound reads: a name of roundStages first, then the
  // moments.
  TrySequences({.draw = &DrawRound,
                .live = &LiveRound,
                .kept = {"teams, Bob kills Ada, the round ends, the services start anew",
                         "the infection, Cleo is cut off for 15, the services start anew, all wait, the round ends"},
                .seeds = {1, 2}});
}
