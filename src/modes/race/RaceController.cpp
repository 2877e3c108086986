/*
 * Leads a race from the grid to the reward. StartGame gives each racer present a fresh record, and
 * enableMove marks the race as running. A finish comes in through AddEndRaceResult, which tests it
 * against the record before it enters the list; for the local player it goes on through AwaitPlace
 * to the window, the pay and the watching of others. Who leaves early goes through BreakOff
 * instead, and _isPaid lets only one of the two ways count.
 */
#include "modes/race/RaceController.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/rounds/DefaultGameMode.h"
#include "modes/race/RacePoint.h"
#include "net/connection/NetworkSession.h"
#include "progression/rewards/RewardGenerator.h"
#include "social/party/ConnectPartyController.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "vehicles/garage/RaceCar.h"

DESCRIBE_RECORD(RaceTrackPath) {
  FIELD(center);
  FIELD(p0);
  FIELD(p1);
  FIELD(checkPointIndex);
}

DESCRIBE(RaceController, CheckTimerBaseController) {
  FIELD(startPositions).Required();
  FIELD(checkPoints).Required();
  FIELD(finish).Required();
  FIELD(raceTrackPath).Required();
  FIELD(circleCount);
  OPERATION(StopBlinking);
}

thread_local Ref<RaceController> RaceController::instance;

void RaceController::Wake() {
  if (!GameController::IsPlaying(TypeGame::race)) return SetEnabled(false);
  instance = this;
  // Both lists have one entry for each start position, so a single slot number serves all three.
  playerResp.resize(startPositions.size());
  playersRace.resize(startPositions.size());
  ActivateCheckPoint(0);
  const auto takePlace = [this] {
    // An attempt still under way is stopped first, so that two never run at once.
    _takingPlace.Stop();
    _takingPlace = StartRoutine(TakePlace());
  };
  PlayerBehavior::OnRespawnMyPlayer.Add(this, [=, this] {
    takePlace();
    if (!_checkTimers.IsRunning()) Restart();
  });
  NetworkSession::OnCreateMyPlayer.Add(this, [=, this] {
    if (gameIsEnded) takePlace();  // he is back, and has to know again who still races
  });
  // Passings may have gone unheard while the link was down, so what is known of all racers counts
  // as outdated from here on.
  NetworkSession::OnReconnect.Add(this, [this] {
    for (std::optional<PlayerRace>& racer : playersRace)
      if (racer) racer->isOutdated = true;
  });
}

void RaceController::Update() {
  // Every seventh frame is enough for places and missed points: at 60 frames a second, between
  // eight and nine times.
  if (!enableMove || Clock::FrameNumber() % 7 != 0) return;
  SeeWhoIsHere();
  if (!RaceCar::Mine()) return;
  SetPlaceLabels();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) LookForMissedPoint(*me);
}

// --- Before the race ---

bool RaceController::CheckStartGame() { return CheckTimerBaseController::CheckStartGame() && !enableMove; }

/// Who follows his leader is let in late: any other race would part them.
bool RaceController::IsWaitPlayerForStart() const {
  return ConnectPartyController::Instance().HasFollowedHere() || CheckTimerBaseController::IsWaitPlayerForStart();
}

void RaceController::StartFinalCountdown() {
  CheckTimerBaseController::StartFinalCountdown();
  // Until the final countdown the cars may drive about, so they have to be put back.
  PutCarOnGrid();
  RaceCar::ShowFromBehind();
}

void RaceController::StartGame() {
  constexpr float longestFrame = 2;
  PutCarOnGrid();
  for (std::optional<PlayerRace>& racer : playersRace) {
    if (!racer) continue;
    // The new record starts at zero laps. If this game begins more than two seconds after the
    // common start, others may already have passed something, and the record is marked as outdated
    // at once.
    if (racer->player) racer.emplace(*racer->player).isOutdated = RaceTime() > longestFrame;
    else racer.reset();
  }
  for (const Ref<RaceCheckPoint>& checkPoint : checkPoints) checkPoint->Forget();
  finish->Forget();
  enableMove = true;
  _isPaid = false;
  raceResult.clear();
  for (const Ref<PlayerBehavior>& player : GameController::Players()) Enlist(*player);
  _myTime = 0;
  // Counted once at the start, so the reward does not shrink when racers leave.
  _playerCountInRace = GetPlayerCount();
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_ROUNDS_COUNT_BY_MODES, {{"Round", "Race"}});
}

void RaceController::Enlist(const PlayerBehavior& player) {
  const std::string& id = player.props->playerId;
  // The id decides, not the name, so calling this again for the same player adds nothing. Who has
  // no id or name yet is left out until a later call.
  const bool isListed = std::ranges::count(raceResult, id, &RaceResult::idPlayer) > 0;
  if (!isListed && !id.empty() && !player.nick().empty()) raceResult.push_back({player.nick(), id});
}

void RaceController::Restart() {
  // Cleared before the base restarts, because CheckStartGame refuses while a race is running.
  enableMove = false;
  raceResult.clear();
  ActivateCheckPoint(0);
  _playerCountInRace = 0;
  CheckTimerBaseController::Restart();
}

void RaceController::ResetFlags() { isFinalCountdownState = isFindPlayerState = leaveRoom = gameIsStarted = false; }

float RaceController::RaceTime() const { return static_cast<float>(Network::Time() - currentTimer); }

// --- The end of a racer's race, in all games ---

bool RaceController::HasFinished(const PlayerRace& racer, float time) const {
  // A racer with a time has finished already, so a repeated message has no effect.
  if (!enableMove || racer.timeEnded != 0) return false;
  if (racer.player->isMine()) return racer.circleIndex >= circleCount;
  if (racer.isOutdated && racer.circleIndex < circleCount) return CanBeAt(racer, circleCount, 0, time);
  // The laps must be full and the time within a second of his last passing: after one at 83.4, a
  // finish at 84.1 counts and one at 84.5 does not.
  return racer.circleIndex >= circleCount && std::abs(time - racer.lastPassing.time) < 1;
}

void RaceController::AddEndRaceResult(PlayerBehavior& player, const std::string& name, float time) {
  PlayerRace* racer = RecordOf(player);
  if (!racer || name != player.nick() || !HasFinished(*racer, time)) return;

  const std::string& id = player.props->playerId;
  // His waiting line goes before the one with his time comes, or he would stand in the list twice.
  std::erase_if(raceResult, [&](const RaceResult& result) { return result.idPlayer == id && result.time == 0; });
  // Cut to hundredths, not rounded: 83.456 becomes 83.45.
  const float finishTime = std::trunc(time * 100) / 100;
  if (!id.empty() && !name.empty()) raceResult.push_back({name, id, finishTime, player.isMine()});
  // Times rise from the top, and those without one come last. Being stable, the sort keeps equal
  // times and the waiting racers in the order they had.
  std::ranges::stable_sort(raceResult, [](const RaceResult& a, const RaceResult& b) {
    return a.time != 0 && (b.time == 0 || a.time < b.time);
  });
  racer->timeEnded = finishTime;

  if (player.isMine()) StartRoutine(AwaitPlace());
  else if (gameIsEnded) UpdateResults();
  // Empty if he is in no car, or in a vehicle of another kind; then nothing blinks.
  if (const Ref<CarBehavior> car = dynamic_cast<CarBehavior*>(player.CurrentCar().Get()))
    StartRoutine(StartBlinkingCar(car));
}

/// Out of the way of those who still race.
Routine RaceController::StartBlinkingCar(Ref<CarBehavior> car) {
  co_await Seconds(0.5);
  // The car may have gone during the wait.
  if (!car) co_return;
  car->StartBlinking();
  if (car->lerpScript) car->lerpScript->SetEnabled(false);
}

/// Who was there before him may only be heard once his link holds again.
Routine RaceController::AwaitPlace() {
  while (NetworkSession::IsCutOff()) co_await NextFrame();
  co_await Seconds(0.6);
  // If BreakOff has settled the race in the meantime, neither the window nor the pay follows.
  if (!std::exchange(_isPaid, true)) ShowEndGameWindow();
}

void RaceController::ShowEndGameWindow() {
  const int place = GetPlacePlayer();
  const TypeGame type = TypeGame::race;
  if (GameInfoWindow::instance) GameInfoWindow::instance->ShowEndGameWindow();
  StartRoutine(WatchOthers());
  LocalRound::PayOut(
      place, std::nullopt,
      RewardGenerator().GetRewardCash(type, static_cast<float>(_playerCountInRace), static_cast<float>(place), 0, 0));
  DefaultGameMode::OnRoundEndResultParams(
      {.typeGame = type, .place = place, .matchResult = place == 1 ? TDMResult::Winner : TDMResult::Loser});
}

Routine RaceController::WatchOthers() {
  // The view changes only when the one watched no longer races. If nobody is left, it stays with
  // the last one until the results are over.
  for (; gameIsEnded; co_await NextFrame())
    if (!watched || !IsRacing(*watched))
      if (const Ref<PlayerBehavior> next = FirstOfRacing()) Watch(next);
  Watch(nullptr);
}

void RaceController::Watch(const Ref<PlayerBehavior>& racer) {
  watched = racer;
  GameController::instance->SetTargetedPlayer(racer);  // whom he hears, too
}

/// His character may be gone, his place on the grid is not.
float RaceController::BreakOff() {
  const std::optional<PlayerRace>& me = playersRace.at(spawnIndex);
  // The order matters: the race stops for him in any case, but _isPaid is set only if it was
  // running and he has a record. In the other cases the answer is 0.
  if (!std::exchange(enableMove, false) || !me || std::exchange(_isPaid, true)) return 0;
  // The finish counts as one more point of the lap. With 4 checkpoints and 10 laps there are 50 in
  // all; after 2 laps and 3 checkpoints he has 13, which gives 0.26.
  const int points = static_cast<int>(checkPoints.size()) + 1;
  const int passed = me->circleIndex * points + me->checkPointIndex;
  return std::min(1.0f, static_cast<float>(passed) / static_cast<float>(circleCount * points));
}

/// Others arrive while they are shown.
void RaceController::UpdateResults() {
  const Ref<GameInfoWindow> window = GameInfoWindow::instance;
  if (!window) return;
  window->refreshLeaderboard = true;
  window->UpdateScrollForCurrentGameMode();
}

void RaceController::TellMyProgress() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!enableMove || !me) return;
  Enlist(*me);  // by now his name is known
  // After his finish he reports his final time instead of laps and checkpoints.
  if (gameIsEnded) return me->NotifyRaceEnded(_myTime);
  me->SendProgress(GetPlayerCircleNumber(*me), activeCheckPointIndex, _myTime);
}
