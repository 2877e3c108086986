// What the games of a hunt tell each other.

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/text/Split.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/critterra/CritterraBehaviour.h"
#include "modes/critterra/CritterraController.h"
#include "modes/critterra/DocStantion.h"
#include "net/properties/TypeCustomProperties.h"

DESCRIBE_RECORD(CritterraController::Critterra) {
  FIELD(nameCritterra);
  FIELD(go);
}

DESCRIBE(CritterraController, Component) {
  FIELD(_listCritterras);
  FIELD(pointSpawnCritterra);
  FIELD(_redDocStantion).Required();
  FIELD(_blueDocStantion).Required();
  FIELD(_audioCaughtCritterra).Required();
  FIELD(_ourTeamColor);
  FIELD(_enemyTeamColor);
  FIELD(keyPoolParticle);

  // Requests count only in the master's game. PlayerIn gives the zero-based place of the player's
  // number among the arguments, 1 for the two requests about creatures and 0 for ConnectNewPlayer,
  // so it has to change along with the signatures.
  const From::Condition isForMaster = [](const CallInfo&, Arguments) { return Room::IsMaster(); };
  REMOTE(CritterraCaught, From::PlayerIn(1).If(isForMaster));
  REMOTE(SendMasterCapturedCritterra, From::PlayerIn(1).If(isForMaster));
  REMOTE(ConnectNewPlayer, From::PlayerIn(0).If(isForMaster).AtMost(1));
  REMOTE(PlayerCatchCritterra, From::Master.AtAnyRate());
  REMOTE(CapturedCritterra, From::Master.AtAnyRate());
  REMOTE(SwitchInterface, From::Master.AtAnyRate());
  REMOTE(SendInfo, From::Master.AtAnyRate().UpTo(600));
  REMOTE(EndCritterraRound, From::Master);
}

namespace {

/// Of a hand from what it takes. A player who runs is further on in his own game than in the master's.
constexpr float reach = 8, dockReach = 14;

/// The character of a player who can do something just now, as far as the master can tell.
Ref<PlayerBehavior> HunterAt(int player, Vector3 place, float within) {
  const Ref<PlayerBehavior> hunter = GameController::instance->FindPlayer(player);
  // He must be alive, on foot, in a team and nearer than the given distance; a running round is
  // asked for below. Whoever fails one of these is treated like a player who is not there.
  const bool isThere = hunter && !hunter->isDead() && !hunter->CurrentCar() && hunter->localTeam() != Team::None &&
                       Distance(hunter->object.Position(), place) < within;
  return isThere && RoomTimer::IsRoundRunning() ? hunter : nullptr;
}

}  // namespace

// --- Caught ---

void CritterraController::CritterraCaught(const std::string& name, int player) {
  // The name must be one of the known creatures, nobody may carry it yet, and the player may carry
  // no other. So when two players ask for the same one, the second is refused once the first is
  // recorded.
  const Carrier* creature = FindCarrier(name);
  if (!creature || creature->player != nobody || CarriedBy(player)) return;
  const auto free = std::ranges::find(actualCritterras, name, &CritterraBehaviour::nameCritterra);
  if (free == actualCritterras.end() || !HunterAt(player, (*free)->object.Position(), reach)) return;
  // Announced before the creature is destroyed, because SwitchInterface takes the start of the
  // carrier's way from its position.
  object.Find<NetView>()->Call("PlayerCatchCritterra", To::All, name, player);
  // The loop goes over a copy, since a creature's OnDestroy erases it from actualCritterras.
  for (const Ref<CritterraBehaviour>& caught : std::vector(actualCritterras))
    if (caught->nameCritterra == name) Network::Destroy(caught->object);
}

void CritterraController::PlayerCatchCritterra(const std::string& name, int player) {
  SwitchInterface(player, true, name);
}

// --- Delivered ---

void CritterraController::SendMasterCapturedCritterra(NetTeam dock, int player, const std::string& name) {
  const Carrier* creature = FindCarrier(name);
  // Only the recorded carrier can deliver, and once a winner is named no delivery counts.
  if (!creature || creature->player != player || dock == NetTeam::none || showEndWindow) return;
  const Vector3 place = DockOf(dock)->object.Position();
  // The way starts at the creature, from which the catcher may have stood up to 8 away, and ends
  // up to 14 from the dock; hence a slack of 8 + 14 = 22. One already marked as dropped is about
  // to be let free and cannot be delivered.
  if (creature->way.dropped || !creature->way.CanHaveReached(place, reach + dockReach)) return;
  const Ref<PlayerBehavior> carrier = HunterAt(player, place, dockReach);
  // Two different enums are compared by number, so the values of Team and NetTeam must stay in
  // step.
  if (carrier && static_cast<int>(carrier->localTeam()) == static_cast<int>(dock))
    object.Find<NetView>()->Call("CapturedCritterra", To::All, dock, player, name);
}

void CritterraController::CapturedCritterra(NetTeam dock, int player, const std::string& name) {
  // The name goes onto the delivered list first, as SwitchInterface ends by redrawing the rows
  // from it.
  Display(dock, name);
  SwitchInterface(player, false, name);
  if (const Ref<PlayerBehavior> carrier = GameController::instance->FindPlayer(player)) {
    carrier->SetPoints(carrier->Points() + 1);
    VictoryPointManager::Instance().AddVictoryPoint(*carrier, 1);
  }
  if (player == NetPlayer::Me().Number()) LocalRound::Achieve("Delivery");
  // Each game runs this call, but the score lies in the room: if more than the master added to it,
  // one delivery would count several times.
  if (Room::IsMaster()) IncreaseScore(dock, 1);
}

void CritterraController::IncreaseScore(NetTeam team, int value) {
  Room::Set(ToText(team), Room::Get<int>(ToText(team)) + value);
  VictoryPointManager::Instance().AddVictoryPoint(MatchTeam{static_cast<Team>(team)}, value);
  // Check reads the scores back from the room, so it comes after they are written.
  Check();
}

void CritterraController::Check() {
  const auto hasWon = [](NetTeam team) { return Room::Get<int>(ToText(team)) >= maxCritterrasForWin; };
  // At 5 to 3 for red, only isRed holds and red wins; if both have reached 5, the result is none,
  // which means a draw.
  const bool isRed = hasWon(NetTeam::red), isBlue = hasWon(NetTeam::blue);
  if (showEndWindow || (!isRed && !isBlue)) return;
  // Set before the call, so that a further Check announces nothing and later deliveries are
  // refused until EndGame resets the round.
  showEndWindow = true;
  const NetTeam winner = isRed && isBlue ? NetTeam::none : isRed ? NetTeam::red : NetTeam::blue;
  object.Find<NetView>()->Call("EndCritterraRound", To::All, winner);
}

/// The round itself ends by the points, in every game.
void CritterraController::EndCritterraRound(NetTeam winner) {
  const bool isMine = static_cast<int>(winner) == static_cast<int>(TDMManager::MyTeam());
  // The same call gives each game its own result: with red as winner, red's players get Winner and
  // the others Loser. Draw is tested first, so that none is never compared with the player's team.
  winnerTeam = winner == NetTeam::none ? TDMResult::Draw : isMine ? TDMResult::Winner : TDMResult::Loser;
  PVPManager::instance->TimeOut();
  if (Room::IsMaster()) Room::Set(ToText(TypeCustomProperties::StartRoundTime), {});
}

// --- Carried, or not any more ---

void CritterraController::SwitchInterface(int player, bool isShown, const std::string& name) {
  Carrier* creature = FindCarrier(name);
  if (!creature || (!isShown && creature->player != player)) return;  // a former master's word may come late
  // The new way begins where the creature ran, or at zero if it is not in the list here. Replacing
  // the whole entry also clears an old dropped mark.
  const auto free = std::ranges::find(actualCritterras, name, &CritterraBehaviour::nameCritterra);
  const Vector3 place = free == actualCritterras.end() ? Vector3::Zero : (*free)->object.Position();
  *creature = {creature->creature, isShown ? player : nobody, {place}};
  if (const Ref<PlayerBehavior> carrier = GameController::instance->FindPlayer(player)) ShowCarrier(*carrier);
  if (player == NetPlayer::Me().Number()) SetCarrying(isShown);
  UpdateInterface();
}

// --- For newcomers ---

void CritterraController::SendInfo(const std::string& carried, const std::string& red, const std::string& blue) {
  _askingMaster.Stop();
  if (Room::IsMaster()) return;
  // The text looks like "Mossling 3,Glimbug -1,": free creatures are named too, with -1 for
  // nobody, so a carrier wrongly remembered here is cleared. Entries without two parts or with an
  // unknown name are passed over.
  for (const std::string& entry : SplitFilled(carried, ',')) {
    const std::vector<std::string> parts = SplitFilled(entry, ' ');
    Carrier* creature = parts.size() == 2 ? FindCarrier(parts[0]) : nullptr;
    const int player = creature ? ReadInt(parts[1]).value_or(nobody) : nobody;
    // An entry that already agrees is left alone, so the way recorded here is kept.
    if (creature && creature->player != player) *creature = {creature->creature, player};
  }
  // Display appends, so list and dock are emptied first; otherwise a second answer would show each
  // delivery twice.
  for (const auto& [team, names] : {std::pair(NetTeam::red, red), {NetTeam::blue, blue}}) {
    CapturedBy(team).clear();
    DockOf(team)->ClearCritterra();
    for (const std::string& name : SplitFilled(names, ' ')) Display(team, name);
  }
  SetCarrying(CarriedBy(NetPlayer::Me().Number()));
  ShowCarriers();
  UpdateInterface();
}
