/*
 * Runs the chase in each game and leaves the room's part of it to the master. Start launches
 * WatchRoom, which looks at the room twice a second; Update waits until the player here can take
 * part, then StartGame begins the mode's round and the loop that feeds the display. The stage is
 * not stored but read from the gates. After a round EndGame has the master run ResetRoom, which
 * closes the gates, while Restart clears the player's own flags.
 */
#include "modes/robbers/CopsAndRobbersController.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "engine/physics/Collider.h"
#include "hud/messages/GameplayNotificationController.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/robbers/CRGate.h"
#include "modes/robbers/CopsAndRobbersInterface.h"
#include "modes/robbers/CopsRobbersSettings.h"
#include "net/connection/NetworkSession.h"
#include "net/properties/PlayerPropsKeys.h"

DESCRIBE(CopsAndRobbersController, Component) {
  FIELD(gates).Required();
  FIELD(inventoryBonus).Required();
}

DESCRIBE(InventoryBonus, Component) {}

thread_local Ref<CopsAndRobbersController> CopsAndRobbersController::instance;

void CopsAndRobbersController::Wake() {
  instance = this;
  if (!GameController::IsPlaying(TypeGame::CopsAndRobbers)) return SetEnabled(false);
  // Added after the check of the mode, so that in other modes no point is given from here.
  RoomTimer::judging.Add(this, &CopsAndRobbersController::JudgeRound);
}

void CopsAndRobbersController::Start() {
  cRSettings = CopsRobbersSettings::Instance();
  StartRoutine(WatchRoom());
}

// --- The round of the player here ---

void CopsAndRobbersController::Update() {
  // Polled, as the running round, the player, his property and his team may come in any order.
  if (!gameIsStarted && RoomTimer::IsRoundRunning() && PlayerBehavior::MyPlayer() &&
      NetPlayer::Me().Get<bool>(PlayerPropsKeys::startPVP) && TDMManager::MyTeam() != Team::None)
    StartGame();
}

void CopsAndRobbersController::StartGame() {
  if (std::exchange(gameIsStarted, true)) return;
  if (const Ref<CopsAndRobbersInterface>& display = CopsAndRobbersInterface::instance) {
    display->ResetUI(gates);
    // A loop left from the round before would remember its last stage; a new one begins by telling
    // the side again.
    _interfaceUpdate.Stop();
    _interfaceUpdate = StartRoutine(InterfaceUpdate());
  }
  GameController::instance->CurrentGameMode().StartRound();
}

// Assigns the ChaseRound part alone: the gates, a bonus still lying there and the routines stay as
// they are.
void CopsAndRobbersController::Restart() { static_cast<ChaseRound&>(*this) = {}; }

Routine CopsAndRobbersController::InterfaceUpdate() {
  constexpr float toRead = 7;  // at the beginning he still has to appear
  // The wait stands in the loop's head, so that a pass cut short by continue waits too instead of
  // spinning.
  for (std::optional<int> told;; co_await Seconds(0.5)) {
    const Ref<CopsAndRobbersInterface>& display = CopsAndRobbersInterface::instance;
    if (!display || !display->IsActive()) continue;  // the results may still be open
    display->UpdateAllInterface(gates);
    const int stage = GetCurrentStage();
    // Who joins with two gates open has stage 2 but is told 0 first. From then on 2 is remembered,
    // and the next notice comes when the stage changes.
    const int news = told ? stage : 0;  // at first whether he is a cop or a robber, also if he comes late
    if (std::exchange(told, stage) != stage) display->Notify(TDMManager::MyTeam(), news, toRead);
  }
}

void CopsAndRobbersController::FinishGame() {
  PVPManager::instance->TimeOut();
  EndGame();
}

// Called again and again by WatchRoom while a gate is harmed outside a round, so a reset that runs
// must not be started twice.
void CopsAndRobbersController::EndGame() {
  // Not before it is judged, nor in the next one, which others may play while he reads of this.
  if (Room::IsMaster() && !RoomTimer::RoomSaysStarted() && !_resetRoom.IsRunning())
    _resetRoom = StartRoutine(ResetRoom());
  if (_bonus) Destroy(_bonus);
}

// --- Gates ---

int CopsAndRobbersController::GetCurrentStage() const {
  // Goes by opend, not by health. With the first two of three gates open this gives 2; with all
  // open, or no gates, -1.
  const auto closed = std::ranges::find_if(gates, [](const Ref<CRGate>& gate) { return !gate->opend; });
  return closed == gates.end() ? -1 : static_cast<int>(closed - gates.begin());
}

Ref<CRGate> CopsAndRobbersController::GetCurrentGate() const {
  const int stage = GetCurrentStage();
  return stage < 0 ? nullptr : gates[stage];
}

int CopsAndRobbersController::GetRespawnTime(Team team) const {
  return cRSettings->GetRespawnTime(team, GetCurrentStage());
}

void CopsAndRobbersController::SetGatesMaxHealth() {
  // Fills the gates up to the maximum they have; the maximum itself stays as it is.
  for (const Ref<CRGate>& gate : gates) gate->SetHealth(gate->maxHealth());
}

void CopsAndRobbersController::RespawnGates() {
  for (const Ref<CRGate>& gate : gates) gate->Respawn();
}

void CopsAndRobbersController::ResetLevel() {
  SetGatesMaxHealth();
  RespawnGates();
  if (CopsAndRobbersInterface::instance) CopsAndRobbersInterface::instance->ResetUI(gates);
}

bool CopsAndRobbersController::IsHarmed() const {
  // A fallen gate counts as harmed until it is closed again, which is how WatchRoom knows the
  // remains of a round.
  return std::ranges::any_of(gates, [](const Ref<CRGate>& gate) { return gate->health() < gate->maxHealth(); });
}

// --- What the master does for all ---

/// Also to those who have come or gone since the round began.
void CopsAndRobbersController::FitGates() const {
  const auto robbers = std::ranges::count(GameController::Players(), CopsRobbersSettings::robbers,
                                          [](const Ref<PlayerBehavior>& player) { return player->localTeam(); });
  // FitTo passes over a gate that was hit, and takes no robbers as one, so repeating this is
  // harmless.
  for (const Ref<CRGate>& gate : gates) gate->FitTo(static_cast<int>(robbers));
}

Routine CopsAndRobbersController::ResetRoom() {
  // The start time is cleared before the gates close. In between, CanStartNow refuses a new round
  // as long as the first gate is open.
  co_await Seconds(1);
  NetworkSession::SetCustomProperties(TypeCustomProperties::StartRoundTime, {});
  co_await Seconds(3);
  ResetLevel();
}

/// Also what a former master has left undone.
Routine CopsAndRobbersController::WatchRoom() {
  co_await NextFrame();  // until the display has started
  if (CopsAndRobbersInterface::instance) CopsAndRobbersInterface::instance->ResetUI(gates);
  for (;; co_await Seconds(0.5)) {
    if (!Room::IsJoined()) continue;
    const bool isRunning = RoomTimer::IsRoundRunning();
    if (!isRunning && !gameIsStarted && GameplayNotificationController::instance)
      GameplayNotificationController::instance->AddTopNotification(
          GameController::instance->CurrentGameMode().GameModeTitle(), 0, TypeOfNotification::Default, false);
    // What follows changes the room, so it is left to the master; the title above is for everyone.
    if (!Room::IsMaster()) continue;
    FitGates();
    if (isRunning && GetCurrentStage() < 0) GivePoint(CopsRobbersSettings::robbers);
    if (!isRunning && IsHarmed()) EndGame();
  }
}

/// One, whoever was master when it was earned. For the robbers it ends the round.
void CopsAndRobbersController::GivePoint(Team winner) const {
  const MatchTeam team{winner};
  // WatchRoom comes here every half second once all gates are open, and JudgeRound may follow; the
  // test for zero keeps it at one point.
  if (VictoryPointManager::Instance().GetVictoryPoint(team) == 0)
    VictoryPointManager::Instance().AddVictoryPoint(team, 1);
}

/// Where nobody came, nobody was held off.
void CopsAndRobbersController::JudgeRound() {
  if (GetCurrentStage() < 0) GivePoint(CopsRobbersSettings::robbers);
  else if (IsHarmed() || LocalRound::WasPlayed()) GivePoint(CopsRobbersSettings::cops);
}

// --- The prize ---

void CopsAndRobbersController::SpawnInventoryBonus() {
  // The mode calls this some seconds into the round, which may be over by then.
  if (_bonus || pickedUpBonus || !RoomTimer::IsRoundRunning()) return;
  _bonus = Copy(*inventoryBonus, {.name = "bonus", .position = cRSettings->GetBonusSpawnPoint()});
}

void CopsAndRobbersController::PickUpInventoryBonus() {
  // Remembered until Restart, so that no second one is laid out in the same round.
  pickedUpBonus = true;
  if (_bonus) Destroy(_bonus);
}

void InventoryBonus::OnTriggerEnter(Collider& other) {
  const Ref<PlayerBehavior> player = other.object.FindAbove<PlayerBehavior>();
  // Other players' figures are passed over, as the prize is each player's own. A dead one leaves
  // it lying for later.
  if (!player || player != PlayerBehavior::MyPlayer() || player->isDead()) return;
  player->FullHealthAndArmor();
  CopsAndRobbersController::instance->PickUpInventoryBonus();
}
