/*
 * Writes down what one game currently shows of its match, as a map from facts to answers that can
 * be held against the map of another game. TellOfMatch hands one Account to the helpers for
 * players, vehicles and the room, and to those for the royale and the chests if their controllers
 * exist. Words have to be equal, whereas positions, the zone's radius and the clock are stored as
 * places and may differ a little. Details that a game does not get of distant ones are marked as
 * unheard, and such an answer agrees with any other.
 */
#include "tours/agreement/Account.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "inventory/chests/ChestController.h"
#include "match/GameController.h"
#include "match/objectives/GameTypeRulesController.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/critterra/CritterraController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlayersAliveControll.h"
#include "modes/zone/KillSphere.h"
#include "npc/traffic/TrafficCar.h"
#include "support/TestItems.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

// Death is asked first, so whoever is dead while still waiting for resurrection counts as dead,
// not as down.
std::string LifeOf(const PlayerBehavior& player) {
  return player.isDead() ? "dead" : player.waitingResurrection ? "down" : "alive";
}

std::string NameOf(const EntityBehavior& vehicle) { return Join(vehicle.Type, " ", vehicle.viewId()); }

// Looks from both sides: the player names his vehicle, then its seats are searched for him. If no
// seat holds him the answer is "none of" that vehicle, so a mismatch within one game shows too.
std::string SeatOf(const PlayerBehavior& player) {
  const Ref<EntityBehavior> vehicle = player.CurrentCar();
  if (!vehicle) return "on foot";
  for (int seat = 0; seat < std::ssize(vehicle->sitPoints); ++seat)
    if (vehicle->getHuman(seat).Get() == &player) return Join(seat, " of ", NameOf(*vehicle));
  return "none of " + NameOf(*vehicle);
}

/// The flag of a carrier is blue for his own side, and red for the other.
std::string CargoOf(const PlayerBehavior& player) {
  if (const Ref<CritterraController> hunt = CritterraController::instance)
    for (const auto& [creature, carrier, way] : hunt->carriers)
      if (carrier == player.ownerId()) return std::string(creature);
  const auto isShown = [](const Ref<SceneObject>& flag) { return flag && flag->IsActive(); };
  return isShown(player.redFlag) || isShown(player.blueFlag) ? "something" : "nothing";
}

/// Nobody rests so far from where another game shows him.
constexpr float tolerance = 1.5f;

struct Account {
  std::map<Fact, Answer> facts = {};

  // Appends instead of replacing: two players called Ada who are both alive give "alivealive",
  // which disagrees with the "alive" of a game that has her once.
  template <typename T>
  void Tell(const char* topic, const std::string& about, const T& value) {
    facts[{topic, about}].words += ToText(value);  // whoever is there twice shows
  }
  void TellPlace(const char* topic, const std::string& about, Vector3 place) { facts[{topic, about}].place = place; }
  /// On the large maps only who is near hears more of it than where it is.
  void LeaveOutDetails(const Mortal& mortal, const std::string& about, const std::vector<const char*>& details) {
    if (mortal.isMine() || mortal.IsPlayerSubscribed()) return;
    for (const char* topic : details) facts[{topic, about}].isHeard = false;
  }
};

void TellOfPlayer(Account& account, const PlayerBehavior& player) {
  const std::string name = player.nick();
  account.Tell("life", name, LifeOf(player));
  account.Tell("health", name, player.health());
  account.Tell("armour", name, player.armor());
  account.Tell("side", name, player.localTeam());
  account.Tell("role", name, player.isZombie ? "zombie" : "human");
  account.Tell("seat", name, SeatOf(player));
  account.Tell("weapon", name, player.Weapon() ? player.Weapon()->name : "none");
  account.Tell("cargo", name, CargoOf(player));
  account.Tell("points", name, player.Points());
  account.Tell("deaths", name, player.DeathCount);
  // Side, role, seat, cargo and deaths are not in this list, so games must agree on them at any
  // distance.
  account.LeaveOutDetails(player, name, {"health", "armour", "weapon", "points"});
  // The dead have no stance, body or place, and their life stays heard even from afar.
  if (player.isDead()) return;
  account.Tell("stance", name, player.tController->playerState);
  account.Tell("body", name, player.visible ? "seen" : "unseen");
  account.TellPlace("place", name, player.object.Position());
  account.LeaveOutDetails(player, name, {"life", "stance", "body"});  // he may be down
}

/// Whatever the street drives is elsewhere with each look.
void TellOfVehicle(Account& account, const EntityBehavior& vehicle) {
  const Ref<TrafficCar> traffic = vehicle.object.Find<TrafficCar>();
  if (traffic && traffic->IsDriven()) return;
  const std::string name = NameOf(vehicle);
  const Ref<Humanoid> driver = vehicle.getMainHuman();
  const auto* player = dynamic_cast<const PlayerBehavior*>(driver.Get());
  account.Tell("vehicle", name, vehicle.isDead() ? "a wreck" : "whole");
  account.Tell("vehicle's health", name, vehicle.health());
  account.Tell("fire", name, vehicle.IsBurning() ? "burns" : "out");
  account.Tell("driver", name, player ? player->nick() : driver ? "somebody" : "nobody");
  account.TellPlace("vehicle's place", name, vehicle.object.Position());
  account.LeaveOutDetails(vehicle, name, {"vehicle's health", "fire"});
}

void TellOfRoyale(Account& account, const BrawlfieldsController& match) {
  if (!BrawlfieldsController::StartOfMatch()) return;
  account.Tell("sides that are left", "the room", PlayersAliveControll::instance->CountPlayerOrTeam());
  account.Tell("stage", "the zone", match.killSphere->CurrentStage());
  account.TellPlace("middle", "the zone", match.killSphere->Middle());
  // Stored as the x of a place so that the tolerance applies: radii of 100 and 101 agree, 100 and
  // 102 do not.
  account.TellPlace("radius", "the zone", {match.killSphere->Radius(), 0, 0});
}

void TellOfChests(Account& account, const ChestController& chests) {
  for (const Ref<BaseChest>& chest : chests.Chests())
    if (!chest->isLocal) account.Tell("loot", Join("chest ", chest->id), Listed(chest->listItem));
}

void TellOfRoom(Account& account) {
  const auto tell = [&](const char* topic, const auto& value) { account.Tell(topic, "the room", value); };
  tell("master", Room::Master() ? Room::Master()->Number() : 0);
  tell("listed", Room::IsListed());
  // Without a rules controller the fact is missing altogether, which is not the same as having no
  // current rule.
  if (const auto rules = GameTypeRulesController::instance)
    tell("rule", rules->CurrentRule() ? rules->CurrentRule()->object.name : "the map's own");
  if (const auto scores = VictoryPointController::instance)
    for (const Team side : {Team::One, Team::Two})
      account.Tell("score", Join("side ", side), scores->GetPoints(MatchTeam{side}));
  const Ref<RoomTimer> timer = RoomTimer::instance;
  if (!timer) return;
  tell("round", timer->TimerIsStarted() ? "runs" : "does not run");
  if (timer->TimerIsStarted()) account.TellPlace("clock", "the room", {timer->GetTime(), 0, 0});
}

}  // namespace

// The distance must stay below 1.5, so 40 and 41 on one axis agree and 40 and 41.5 do not. This
// does not carry over: 0 agrees with 1 and 1 with 2, but 0 not with 2, so it matters which answer
// the others are compared with.
bool Answer::AgreesWith(const Answer& other) const {
  if (!isHeard || !other.isHeard) return true;
  return words == other.words && Distance(place, other.place) < tolerance;
}

// A zero place counts as none. Words and x are joined without a space, which works as no fact told
// here has both.
std::string Answer::ToString() const {
  return place == Vector3::Zero ? words : Join(words, Rounded(place.x), " ", Rounded(place.y), " ", Rounded(place.z));
}

// Needs a GameController, as it reads the vehicle list from it; callers check for one before they
// ask. Empty entries in that list are skipped.
std::map<Fact, Answer> TellOfMatch() {
  Account account;
  for (const Ref<PlayerBehavior>& player : GameController::Players()) TellOfPlayer(account, *player);
  for (const Ref<EntityBehavior>& vehicle : GameController::instance->arrAllCar)
    if (vehicle) TellOfVehicle(account, *vehicle);
  TellOfRoom(account);
  if (const auto match = BrawlfieldsController::instance) TellOfRoyale(account, *match);
  if (const auto chests = ChestController::instance) TellOfChests(account, *chests);
  return account.facts;
}
