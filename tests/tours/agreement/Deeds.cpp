/*
 * Keeps track of which players run or are away, and holds the table of deeds from which random
 * sequences are drawn. Each deed gets all players and the one who acts, looks at or changes the
 * state inside his game through Ask or Read, lets time pass through the tour, and returns whether
 * it came about; if not, the moment is struck from the sequence. Deeds that take a player away for
 * a while enter him in the shared absences, and BringBack, called before each moment and by Rest,
 * ends them. Differences found on the way go into the shared faults.
 */
#include "tours/agreement/Deeds.h"

#include <ranges>

#include "combatants/player/PlayerBehavior.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/deathmatch/TeamExtensions.h"
#include "match/objectives/ControllablePoint.h"
#include "match/rounds/RoomTimer.h"
#include "modes/critterra/CritterraBehaviour.h"
#include "modes/critterra/CritterraController.h"
#include "modes/critterra/DocStantion.h"
#include "modes/flags/ZAVFlag.h"
#include "modes/race/RaceController.h"
#include "modes/skyblock/SkyBlockController.h"
#include "modes/skyblock/SkyFlag.h"
#include "support/TourDriving.h"
#include "support/TourParties.h"
#include "tours/agreement/Account.h"
#include "vehicles/EntityBehavior.h"

// --- Who is there ---

bool Players::IsThere(const std::string& name) const {
  return std::ranges::count(tour.Players(), name, &Player::Name) > 0;
}

// Whoever has merely lost his link is in the absences too, but not aside: he goes on acting in his
// own game.
bool Players::IsAside(const std::string& name) const {
  const auto absence = absences.find(name);
  return absence != absences.end() && absence->second.isAside;
}

// Running games are searched first, so that only one who has left is restarted. A name not yet
// known starts a new game from the shared start, whose name is overwritten each time.
Player Players::Call(const std::string& name) {
  const std::vector<Player> running = tour.Players();
  if (const auto found = std::ranges::find(running, name, &Player::Name); found != running.end()) return *found;
  if (const auto left = std::ranges::find(all, name, &Player::Name); left != all.end()) {
    left->Restart();
    return *left;
  }
  start.name = name;
  return all.emplace_back(tour.Veteran(start));
}

// All parties are complete before any leader chooses the mode, and only leaders choose. With
// {"Ada", "Bob"} and {"Cleo", "Dan"} the count is 4, so everyone waits until his room has 4
// players. A party must not be empty, as its first name is the leader's. Outside the royale the
// room's name is kept in the shared start too, so that later newcomers join it.
void Players::Meet(TypeGame mode, const std::vector<std::vector<std::string>>& parties) {
  int count = 0;
  for (const std::vector<std::string>& party : parties) {
    for (const std::string& name : party) Call(name).GoToLobby(), ++count;
    Player leader = Call(party.front());
    for (const std::string& name : party | std::views::drop(1)) {
      Player other = Call(name);
      GatherParty(leader, other);
    }
  }
  for (const std::vector<std::string>& party : parties) Call(party.front()).ChooseMode(mode);
  for (Player& player : all) {
    player.WaitUntil("all are there", [&] { return Room::PlayerCount() == count; }, 90);
    if (mode != TypeGame::Brawlfields)  // else he cannot come back
      player.Start().room = start.room = player.Ask([] { return std::string(Room::Name()); });
  }
}

// An absence ends at the first call after its time is up, not by itself: 8 s begun at 100 end with
// the next moment from 108 on. Both the pause and the cut are undone, whichever it was.
void Players::BringBack(bool areAll) {
  for (Player player : tour.Players()) {
    const auto absence = absences.find(player.Name());
    if (absence == absences.end() || (!areAll && tour.Time() < absence->second.end)) continue;
    absences.erase(absence);
    player.Read(Frame::Resume);
    player.RestoreLink();
  }
}

// True while a room still counts more players than there are running games, such as 4 in the room
// with 3 running.
bool Players::IsGoneOneAwaited() const {
  const int present = static_cast<int>(tour.Players().size());
  return std::ranges::any_of(tour.Players(),
                             [&](const Player& player) { return player.Ask(Room::PlayerCount) > present; });
}

// Waits 20 s, longer if something happens, but 60 at most. Begun at 100, it ends at 120; a tap on
// the button at 115 moves that to 125, while one at 105 changes nothing, as 115 is earlier than
// 120.
void Players::Rest() {
  constexpr double atLeast = 20, untilNextRound = 10, patience = 60;
  const bool isForOneMatch = start.mode == TypeGame::Brawlfields;
  BringBack(true);
  const double last = tour.Time() + patience;
  for (double end = tour.Time() + atLeast; tour.Time() < std::min(end, last);) {
    for (Player player : tour.Players())
      if (!isForOneMatch && player.TapIfOffered("Hud/PlayOn")) end = std::max(end, tour.Time() + untilNextRound);
    tour.Wait(1);
    if (IsGoneOneAwaited()) end = std::max(end, tour.Time() + 1);
  }
}

namespace {

PlayerBehavior& Me() { return *PlayerBehavior::MyPlayer(); }

/// Where all drive he loses his vehicle instead.
Mortal& BodyOf(PlayerBehavior& player) {
  return IsGameOfDrivers() && player.CurrentCar() ? static_cast<Mortal&>(*player.CurrentCar()) : player;
}

// The player is checked before Me() dereferences him, so whatever uses Me() should run after this.
bool IsActing() { return Room::IsJoined() && PlayerBehavior::MyPlayer() && !Me().isDead() && !Me().IsInTheSky(); }

void Hit(Mortal& victim, float damage) {
  victim.GetDamage(damage, DamageType::Special, Me().viewId(), Me().object.Position(), std::nullopt, 1,
                   "Weapon_Rifle01");
}

template <typename T>
Ref<T> Nearest(std::vector<Ref<T>> all) {
  // The smallest element of an empty list would be its end, which must not be dereferenced.
  if (all.empty()) return nullptr;
  return *std::ranges::min_element(
      all, {}, [](const Ref<T>& one) { return Distance(one->object.Position(), Me().object.Position()); });
}

/// None if he sees nobody whom he can hurt.
Ref<PlayerBehavior> Foe() {
  std::vector<Ref<PlayerBehavior>> foes = GameController::Players();
  std::erase_if(foes, [](const auto& player) { return player->isMine() || player->isDead() || player->IsTeammate(); });
  return Nearest(foes);
}

/// With a seat, unless it is to be blown up. Those that nobody has called yet are hidden.
Ref<EntityBehavior> Vehicle(bool isForRide) {
  // A copy, as the filter below must not remove anything from the game's own list. Empty entries
  // are tested first, before anything is asked of them.
  std::vector<Ref<EntityBehavior>> vehicles = GameController::instance->arrAllCar;
  std::erase_if(vehicles, [&](const auto& one) {
    return !one || one->isDead() || one->object.Position() == EntityBehavior::HidingPlace ||
           (isForRide && !one->isFree());
  });
  return Nearest(vehicles);
}

// --- Prizes ---

/// What somebody can take in this mode.
std::optional<Vector3> Prize() {
  // A hunt without creatures falls through to the other modes' prizes. Of several creatures or
  // blocks the first is taken, not the nearest.
  if (const auto hunt = CritterraController::instance; hunt && !hunt->actualCritterras.empty())
    return hunt->actualCritterras.front()->object.Position();
  if (const auto islands = SkyBlockController::instance)
    for (const Ref<SkyFlag>& block : islands->flags)
      if (block->team != TeamExtensions::ColourOf(TDMManager::MyTeam())) return block->object.Position();
  if (const Ref<ControllablePoint> point = Scenes::Find<ControllablePoint>()) return point->object.Position();
  if (const Ref<ZAVFlag> flag = Scenes::Find<ZAVFlag>()) return flag->object.Position();
  return std::nullopt;
}

/// Where he brings it.
std::optional<Vector3> Home() {
  if (const auto hunt = CritterraController::instance)
    return (TDMManager::MyTeam() == Team::One ? hunt->_redDocStantion : hunt->_blueDocStantion)
        ->object.PointToWorld({0, 0.3f, -1.5f});
  if (const auto islands = SkyBlockController::instance)
    for (const Ref<SkyFlagDropZone>& zone : islands->dropZones)
      if (zone->team == TeamExtensions::ColourOf(TDMManager::MyTeam())) return zone->object.Position();
  return std::nullopt;
}

// --- The table ---

/// Takes no time: another one may do something at the same moment.
Doing Acts(std::string name, bool (*act)(), int weight = 1) {
  // The act runs only if IsActing holds, in the same call, so it may use Me() without a check of
  // its own.
  return {std::move(name), [act](Players&, const Player& who) { return who.Ask([&] { return IsActing() && act(); }); },
          weight};
}

Doing Holds(std::string name, std::string key, double seconds, int weight = 1) {
  return {std::move(name),
          [=](Players&, Player who) {
            // Only the player's state decides whether this counts: holding "E" on foot comes about
            // as well, even if nothing happens.
            if (!who.Ask(IsActing)) return false;
            who.Hold(key, seconds);
            return true;
          },
          weight};
}

Doing GoesTo(std::string name, std::optional<Vector3> (*place)()) {
  return {std::move(name), [place](Players& players, const Player& who) {
            const bool isThere = who.Ask([&] {
              // Nobody is moved while he sits in a vehicle; the deed then does not come about,
              // just as in a mode without such a place.
              const std::optional<Vector3> goal = IsActing() && !Me().inCar ? place() : std::nullopt;
              if (goal) Me().object.SetPosition(*goal + Vector3::Up * 0.1f);
              return goal.has_value();
            });
            if (isThere) players.tour.Wait(1);
            return isThere;
          }};
}

// Puts him beside the nearest vehicle with a free seat and presses the key. It counts even if he
// does not get in.
bool Boards(Players& players, Player who) {
  const bool isBeside = who.Ask([] {
    const Ref<EntityBehavior> vehicle = IsActing() && !Me().inCar ? Vehicle(true) : nullptr;
    if (vehicle) Me().object.SetPosition(vehicle->object.PointToWorld({-1.9f, 0.2f, 0}));
    return bool(vehicle);
  });
  if (!isBeside) return false;
  players.tour.Wait(0.5);
  who.Press("E");
  players.tour.Wait(1);
  return true;
}

/// Others go on meanwhile.
bool LeavesFor(double seconds, Players& players, const Player& who, bool isAside) {
  const double end = players.tour.Time() + seconds;
  // Whoever is away already keeps his first absence, with its end and kind, and the caller then
  // neither pauses him nor cuts his link.
  return who.Ask(Room::IsJoined) && players.absences.try_emplace(who.Name(), end, isAside).second;
}

bool PutsGameAside(Players& players, Player who) {
  if (!LeavesFor(3, players, who, true)) return false;
  who.Read(Frame::Pause);
  return true;
}

Doing LosesTheWay(int seconds) {
  return {Join("loses the way for ", seconds, " s"), [=](Players& players, Player who) {
            if (!LeavesFor(seconds, players, who, false)) return false;
            who.CutLink();
            return true;
          }};
}

/// In the hunt, where nobody keeps one for longer than a minute.
bool IsACreatureAboutToBeLost() {
  // Longer than the 16 s that IsCutOffInCalm takes for the break and for catching up, so no
  // creature is lost by time in between. If one may be kept for 60 s, this holds from 40 s on.
  constexpr double soon = 20;
  const Ref<CritterraController> hunt = CritterraController::instance;
  return hunt && std::ranges::any_of(hunt->carriers, [](const CritterraRound::Carrier& carrier) {
           return carrier.player != CritterraRound::nobody &&
                  Network::Time() > carrier.way.since + Carrying::longest - soon;
         });
}

/// While nobody does anything: so nothing may be different afterwards. An infection sends home who stands still.
bool IsCutOffInCalm(Players& players, Player who) {
  // Asked again after each wait, as the match may be over by then and TellOfMatch needs one.
  const auto isInMatch = [&] { return who.Ask([] { return bool(GameController::instance); }); };
  if (!isInMatch()) return false;
  // This also ends all absences, so that he alone is cut off afterwards.
  players.Rest();
  while (isInMatch() && who.Ask(IsACreatureAboutToBeLost)) players.tour.Wait(1);
  if (!isInMatch()) return false;
  // His game is compared with itself before and after the break, not with the games of others.
  const std::map<Fact, Answer> before = who.Ask(TellOfMatch);
  who.CutLink();
  players.tour.Wait(8);
  who.RestoreLink();
  players.tour.Wait(8);
  if (!isInMatch()) return true;
  const std::map<Fact, Answer> after = who.Ask(TellOfMatch);
  const Fact round{"round", "the room"};
  if (before.contains(round) && !before.at(round).AgreesWith(after.at(round))) return true;  // another one has begun
  for (const auto& [fact, answer] : after) {
    const auto& [topic, about] = fact;
    const auto former = before.find(fact);
    const bool isAboutPlayer = std::ranges::count(Players::names, about) > 0;  // vehicles and clocks go on
    if (isAboutPlayer && former != before.end() && !answer.AgreesWith(former->second))
      players.faults.insert(Join("after a break there is another ", topic, ": of ", about, ": ", answer.ToString(),
                                 ", not ", former->second.ToString(), ", for ", who.Name()));
  }
  return true;
}

/// In all games, as nobody would believe him alone.
bool EndsRound(Players& players, const Player&) {
  // Becomes true if at least one game had a running round to end; otherwise the deed does not come
  // about.
  bool isRunning = false;
  for (const Player& player : players.tour.Players())
    player.Read([&] {
      if (!RoomTimer::instance || !RoomTimer::IsRoundRunning()) return;
      RoomTimer::instance->EndTimerImmidetly();
      isRunning = true;
    });
  return isRunning;
}

/// At once: for the others he is still there.
bool Crashes(Players& players, Player who) {
  if (players.tour.Players().size() < 2) return false;  // the room would end
  // A leftover absence must not outlive the old game, and the new one needs its link.
  players.absences.erase(who.Name());
  who.RestoreLink();
  who.Kill();
  who.Restart();
  return true;
}

// Does not start him again: Call does so when a later moment names him, but a closed stage passes
// over whoever is gone.
bool Quits(Players& players, Player who) {
  if (players.tour.Players().size() < 2) return false;  // the room would end
  players.absences.erase(who.Name());
  who.RestoreLink();
  who.Quit();
  return true;
}

}  // namespace

// The names are also the keys by which kept sequences find their deeds: "Dan loses the way for 20
// s" throws once no deed has exactly that name. The weight is the number of lots a deed gets, so
// "runs" with 4 is drawn four times as often as "jumps" with 1.
const std::vector<Doing>& Deeds() {
  static const std::vector<Doing> deeds{
      Holds("runs", "W", 0.7, 4),
      Holds("fires", "Left Mouse", 0.5, 2),
      Holds("throws a grenade", "G", 0.6),
      Holds("changes the weapon", "2", 0.1),
      Holds("crouches", "C", 0.1),
      Holds("lies down", "X", 0.1),
      Holds("jumps", "Space", 0.1),
      Holds("takes medicine", "H", 0.1),
      Holds("gets out", "E", 0.2, 2),
      {"waits",
       [](Players& players, const Player&) {
         players.tour.Wait(2);
         return true;
       },
       4},
      Acts(
          "wounds somebody",
          [] {
            const Ref<PlayerBehavior> foe = Foe();
            if (foe) Hit(BodyOf(*foe), 30);
            return bool(foe);
          },
          8),
      Acts(
          "kills somebody",
          [] {
            const Ref<PlayerBehavior> foe = Foe();
            if (foe) Hit(BodyOf(*foe), 10'000);
            return bool(foe);
          },
          8),
      Acts("falls to death",
           [] {
             Hit(BodyOf(Me()), 10'000);
             return true;
           }),
      Acts(
          "blows up a vehicle",
          [] {
            // Takes full vehicles too, even the one he sits in.
            const Ref<EntityBehavior> vehicle = Vehicle(false);
            if (vehicle) Hit(*vehicle, 100'000);
            return bool(vehicle);
          },
          2),
      {"boards a vehicle", &Boards, 3},
      {"calls the own car", [](Players&, Player who) { return who.TapIfOffered("call car"); }, 2},
      GoesTo("goes for a prize", &Prize),
      GoesTo("goes home", &Home),
      {"puts the game aside", &PutsGameAside, 2},
      LosesTheWay(1),
      LosesTheWay(8),
      LosesTheWay(20),
      {"is cut off while all rest", &IsCutOffInCalm},
      {"sees the round end", &EndsRound},
      {"changes the network",
       [](Players&, Player who) {
         who.ChangeAddress();
         return true;
       }},
      {"goes by train",  // with all others: from here on their links are poor
       [](Players& players, const Player&) {
         players.tour.SetDelay(0.3);
         players.tour.SetPhoneLinks();
         return true;
       }},
      {"quits", &Quits, 2},
      {"starts anew after a crash", &Crashes},
  };
  return deeds;
}
