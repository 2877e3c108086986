#pragma once

#include <string>
#include <vector>

#include "content/Contribution.h"
#include "content/picture/Portrait.h"
#include "content/texts/Texts.h"
#include "engine/maths/Vector.h"
#include "foundation/TypeGame.h"
#include "progression/rewards/FirstWinConfig.h"
#include "progression/rewards/RewardGenerator.h"

/// How players get into a mode.
enum class WayIn : uint8_t {
  Card,    // in the lobby's choice of modes
  Button,  // one of its own
  None     // not from the lobby
};

/// Those whose kills score and bring medals.
enum class Streaks : uint8_t { None, Alone, InTeams };

/// Its picture is a view of an arena's middle.
struct ModeCard {
  std::string arena;
  Vector3 eye;
  std::vector<Shot::Actor> cast{};
  bool isNew = false;  // says so until it was played; two at most, or nobody looks
};

/// The templates of GameWindow/ that show the players before and after a round.
struct RoundWindows {
  std::string start, end;
};

/// The tab of the lobby's statistics, and the operation of PlayerProfileUI that fills it.
struct StatisticsTab {
  int place = 0;
  std::string operation;
};

/// All that content says of a mode. Arenas are called by the names of their scenes.
struct Mode {
  TypeGame type{};
  int place = 100;  // among the modes, the lowest first
  WayIn wayIn = WayIn::Card;
  Words title, about;  // what one has to do, in one line of its card
  ModeCard card;

  std::vector<std::string> arenas;  // and those that name the mode themselves
  float weight = 1;                 // its chance where the game chooses
  int fewestPlayers = 2, mostPlayers = 10;
  float respawnSeconds = 5;
  bool waitsForPlayers = false;  // the screen before its round counts them
  bool isWatchedByTheDead = false;
  bool isOnFoot = false;  // nobody calls a vehicle of his own

  // One that is played in rounds has windows for them. Each round pays, and begins with a track.
  RoundWindows windows;
  int roundSeconds = 0;  // of GameTypes::Clocked; the controllers of others end their rounds
  int killsToWin = 0;
  // What a round is about is drawn among all of these. Here are templates of GameTypeRules/ …
  std::vector<std::string> rules;
  Words task;                           // of a round of the rule "Plain", whose goal adds the kills that win
  std::vector<std::string> arenaRules;  // … and here those that each arena has of its own: content/match/Rules.h
  bool hasFlags = false;                // among them are flags to take
  RewardConfig::RewardInfo pay{.cashBaseReward = 80,  // a middling match pays about 250
                               .cashPlaceFactor = 1.1f,
                               .cashRewardForKill = 20,
                               .cashRewardForDamage = 0.08f,
                               .expRewardByPlace = {160, 135, 120, 110, 100, 95, 90, 85, 80, 80},
                               .expBaseReward = 110,
                               .expFactorWin = 1.4f,
                               .expFactorDraw = 1,
                               .expFactorLose = 0.75f};
  FirstWinConfig::WinParameters firstWin;  // of a day. Without one, the day's first match pays twice

  Streaks streaks = Streaks::None;  // and then kills score nothing
  bool hasArenaChests = false;
  bool hasLeaders = false;  // a page among the lobby's leaders
  StatisticsTab statistics;

  bool IsPlayed() const { return wayIn != WayIn::None; }
  bool HasRounds() const { return !windows.end.empty(); }
};

/// All that content says of a mode stands in a file of its own in this folder:
///
///   MODE(TypeGame::tanks) {
///     mode.title = {"Tank battle", "Танковый бой"};
///     mode.about = {"Keep your front to the enemy.", "Держитесь к врагу лбом."};
///     mode.card = {"tank1_ridge", {-26, 24, -52}};
///     mode.arenas = {"tank1_ridge"};
///     mode.windows = {"TwoListsStart", "TwoLists"};
///     mode.roundSeconds = 300;
///   }
///
/// What is forgotten, the bake names.
#define MODE(type) CONTRIBUTE(ModeContribution, type, Mode& mode)
using ModeContribution = Contribution<TypeGame, Mode>;

/// By place, then by type.
const std::vector<Mode>& Modes();
/// Those that players find.
std::vector<Mode> PlayedModes();
/// All at once, as settings name them.
template <typename Condition>
TypeGame TypesOfModes(Condition isMeant) {
  TypeGame types{};
  for (const Mode& mode : Modes())
    if (isMeant(mode)) types = types | mode.type;
  return types;
}
