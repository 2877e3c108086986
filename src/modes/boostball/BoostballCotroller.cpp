/*
 * Runs the ball match from kick-off to goal and on to the next kick-off. The ball's owner reports
 * a goal through Goal, and OnGoal then judges it in every game by that game's own view of time,
 * owner, place and flight. An accepted goal is kept as a score to be reached, which the master
 * alone turns into a point; then the ball explodes and KickOff brings it back. The flags
 * boostballStarted and inRestartWindow decide whether goals and saves have any effect for the
 * local player.
 */
#include "modes/boostball/BoostballCotroller.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/vehicles/CarController.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/Showing.h"
#include "hud/markers/PointerController.h"
#include "hud/messages/MessageManager.h"
#include "hud/windows/StartGameWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/boostball/BoostballBall.h"
#include "modes/boostball/BoostballGameMode.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/garage/RaceCar.h"

DESCRIBE(BoostballCotroller, Component) {
  FIELD(boostballBall).Required();
  FIELD(boostballBallSpawnPoint).Required();
  FIELD(ballSpace);
  FIELD(boostballStadium);
  FIELD(mateColor);
  FIELD(enemyColor);
  FIELD(mateSkin);
  FIELD(enemySkin);
  FIELD(explosionTemplate);
  FIELD(goalObjectRed);
  FIELD(goalObjectBlue);
  FIELD(explosionRadius);
  FIELD(explosionForce);
  FIELD(explosionUp);
  FIELD(explosionForceMode);
}

thread_local Ref<BoostballCotroller> BoostballCotroller::instance;
thread_local Event<int> BoostballCotroller::OnMyGoal;
thread_local Event<> BoostballCotroller::OnMySave;

namespace {

constexpr int scorePerGoal = 100;

// Red is Team::Two and blue is Team::One. Any other value becomes None, which IsInGoalFor turns
// down.
Team TeamOf(NetTeam team) { return team == NetTeam::red ? Team::Two : team == NetTeam::blue ? Team::One : Team::None; }

}  // namespace

void BoostballCotroller::Wake() {
  // Set in every mode, before the test, so an instance alone does not mean that Boostball is
  // played.
  instance = this;
  if (!GameController::IsPlaying(TypeGame::Boostball)) return;
  SetShown(goalObjectRed, false);
  SetShown(goalObjectBlue, false);
}

void BoostballCotroller::OnEnable() {
  // In other modes it switches itself off before it subscribes to anything.
  if (!GameController::IsPlaying(TypeGame::Boostball)) return SetEnabled(false);
  PVPManager::onPVPStarted.Add(this, &BoostballCotroller::StartGame);
  PlayerBehavior::OnRespawnMyPlayer.Add(this, [this] {
    Later(this, 0.1f, [this] { SpawnCar(); });  // he is put to his place after this
  });
  // Counted at this event too and not just in Update, so that a goal need not wait for the next
  // frame.
  RoomTimer::judging.Add(this, &BoostballCotroller::CountLastGoal);
}

void BoostballCotroller::Update() {
  if (_holdsCar) SwitchEngine(false);  // he may have got into it just now
  if (Clock::FrameNumber() % 15 == 0) ShowTeams();
  CountLastGoal();
  const Vector3 place = boostballBall->object.LocalPosition();
  // The space lies evenly around the parent: a width of 200 allows -100 to 100.
  const auto isOut = [](float way, float width) { return std::abs(way) > width / 2; };
  if (isOut(place.x, ballSpace.x) || isOut(place.y, ballSpace.y) || isOut(place.z, ballSpace.z)) RespawnBall();
}

// --- The cars ---

void BoostballCotroller::SpawnCar() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  // After two respawns in a row only the later request for a car goes on.
  _takingCar.Stop();
  _takingCar = StartRoutine(RaceCar::Take({me->object.Position(), me->object.Rotation()}));
}

void BoostballCotroller::ShowTeams() const {
  const bool isOtherSide = TDMManager::MyTeam() == Team::Two;
  if (boostballStadium) boostballStadium->SetLocalEulerAngles({0, isOtherSide ? 180.0f : 0.0f, 0});
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    const Ref<EntityBehavior> car = player->CurrentCar();
    const Ref<Texture>& skin = player->isMine() || player->IsTeammate() ? mateSkin : enemySkin;
    // This runs again and again because players change cars; the comparison keeps it from setting
    // the same skin each time.
    if (car && skin && car->GetCurrentSkin() != skin) car->SwitchTexture(skin, true);
  }
}

void BoostballCotroller::SwitchEngine(bool isOn) {
  // While this is set, Update repeats the call every frame, which also catches a car entered
  // during the wait.
  _holdsCar = !isOn;
  // Switching on has no effect for a car without a driver: its engine stays off.
  if (const Ref<CarBehavior> car = RaceCar::Mine()) car->kitCarController->isEngineRunning = isOn && car->haveDriver();
}

// --- A round ---

void BoostballCotroller::StartGame() {
  // Further calls do nothing until OnRestartGame has cleared the flag, so the series of goals is
  // not reset in mid-match.
  if (!GameController::IsPlaying(TypeGame::Boostball) || boostballStarted) return;
  goalSeries = 0;
  boostballStarted = true;
  inRestartWindow = false;
  boostballBall->object.SetActive(false);  // until the kick-off
  // A cast to a reference throws if the type is wrong; this relies on the mode tested above.
  dynamic_cast<BoostballGameMode&>(GameController::instance->CurrentGameMode())
      .StartRoundWithAction([self = Ref(this)] {
        // The round may begin when this component is gone, hence the test.
        if (self) self->StartNewRound();
      });
}

void BoostballCotroller::OnRestartGame() {
  // Otherwise a kick-off still waiting would go on to hold the car or reset the ball. The next
  // line frees the engine that it may have left held.
  _kickOff.Stop();
  SwitchEngine(true);
  if (!RoomTimer::IsRoundRunning()) {  // else the others are playing with it
    // It has to be taken over first, because RespawnBall moves the ball only for its owner.
    boostballBall->ballView->TakeOver();
    RespawnBall();
  }
  if (const Ref<CarBehavior> car = RaceCar::Mine()) car->freeBoostAmount = 0;
  boostballStarted = inRestartWindow = false;
}

void BoostballCotroller::StartNewRound(float timer, float pause) {
  // A newer kick-off replaces the one under way, so that the ball is not put back twice.
  _kickOff.Stop();
  _kickOff = StartRoutine(KickOff(timer, pause));
}

/// The engines run a second before the ball is there.
Routine BoostballCotroller::KickOff(float timer, float pause) {
  if (pause > 0) co_await Seconds(pause);
  // The round may have ended during the pause.
  if (inRestartWindow) co_return;
  boostballBall->object.SetPose(boostballBallSpawnPoint->Position(), boostballBallSpawnPoint->Rotation());
  // With a timer of 3 the engines stand for 2 seconds and run for 1 before the ball comes; the
  // default 1.1 holds them for 0.1. At 1 or less the ball comes at once.
  if (timer > 1) {
    SwitchEngine(false);
    if (StartGameWindow::instance) StartGameWindow::instance->StartTimer(timer, false);
    co_await Seconds(timer - 1);
    SwitchEngine(true);
    co_await Seconds(1);
  }
  RespawnBall();
  // Needed again for a driver who got in during the last second, and for short timers that skip
  // the block above.
  SwitchEngine(true);
  RaceCar::FillUp();
}

void BoostballCotroller::RespawnBall() {
  SceneObject& ball = boostballBall->object;
  // The others get the place from the owner's messages. Showing and stopping the ball below
  // happens in every game.
  if (boostballBall->ballView->IsMine())
    ball.SetPose(boostballBallSpawnPoint->Position(), boostballBallSpawnPoint->Rotation());
  ball.SetActive(true);
  RigidBody& body = *boostballBall->ballRigidbody;
  // Without this it would leave the spawn point with the speed it had before.
  body.SetVelocity(Vector3::Zero);
  body.SetAngularVelocity(Vector3::Zero);
  body.angularDrag = 0;
  if (PointerController::instance)
    PointerController::instance->AddPointer(
        Ref(ball), {.iconSpriteName = "ball_icon", .drawIconOnVisibleTarget = false, .showDistance = false});
}

// --- Goals ---

void BoostballCotroller::Goal(NetTeam team) const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (inRestartWindow || !boostballStarted || !me) return;
  // The place goes along because each receiver checks it against what it knows of the ball itself.
  me->RPC("BoostballGoalRPC", To::All, team, PlayerBehavior::ID(), me->nick(), boostballBall->object.Position());
}

void BoostballCotroller::OnGoal(NetTeam team, PlayerBehavior& player, Vector3 place, double time) {
  // All four have to hold, or the message changes nothing here, neither score nor ball.
  if (!IsOfThisPlay(time) || !boostballBall->HasBelongedTo(player.ownerId()) || !IsInGoalFor(team, place) ||
      !boostballBall->CanHaveFlownTo(place, player))
    return;
  // This stands before the next test so that the score is kept even by a game that shows no goal
  // now.
  KeepGoal(TeamOf(team));
  // The ball is inactive from the explosion to the kick-off, so a second message in that time has
  // no further effect.
  if (!boostballStarted || inRestartWindow || !boostballBall->object.IsActive()) return;
  // Only the scorer's own game pays him, and not for an own goal.
  if (player.isMine() && TeamOf(team) == TDMManager::MyTeam()) {
    player.SetPoints(player.Points() + 1);
    player.SetRoundScore(player.RoundScore() + scorePerGoal);
    ++GameRoundStatistic::Instance().FeatsPerRound;
    // Counted up before the call: the first goal passes 1.
    OnMyGoal(++goalSeries);
  }
  const bool isOurs = TeamOf(team) == TDMManager::MyTeam();
  // It is an own goal if the point goes to a team other than the scorer's.
  const char* term = player.localTeam() == TeamOf(team) ? "Ball/Goal" : "Ball/OwnGoal";
  if (MessageManager::instance)
    MessageManager::instance->CreateMessage(ScriptLocalization::Get(term), isOurs ? mateColor : enemyColor, {0, 0, 0},
                                            TypeAnimMessage::missionComplete, 2);
  boostballBall->object.SetPosition(place);  // here it may have lagged behind
  // It reads the ball's position, so the ball has to be moved to the reported place first.
  BallExplosion();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->FirstSpawn(3);
  // A pause of 3 and a timer of 3 make 6 seconds, the same span as untilKickOff in CountLastGoal.
  // Change them together.
  StartNewRound(3, 3);
}

bool BoostballCotroller::IsInGoalFor(NetTeam team, Vector3 place) {
  constexpr float size = 25;
  if (TeamOf(team) == Team::None) return false;
  // Red scores in the blue gate and blue in the red one, as in the ball's OnTriggerEnter. If the
  // scene has no such gate, no goal counts.
  const Ref<SceneObject> goal = Scenes::FindTagged(team == NetTeam::red ? "BoostballGateBlue" : "BoostballGateRed");
  return goal && Distance(goal->Position(), place) < size;
}

/// Over a broken link a goal may come after the next kick-off.
bool BoostballCotroller::IsOfThisPlay(double time) const {
  constexpr double pause = 4;  // the next kick-off takes longer
  const double age = Network::Time() - time, sinceLastGoal = Clock::RealTime() - _lastGoal.time;
  // The goal must be no older than the round and at least 4 seconds younger than the last one. If
  // that was 10 seconds ago, a message 2 seconds old passes, as 2 + 4 <= 10; if it was 5 seconds
  // ago, it fails. Before the first goal the time since is infinite.
  return age <= RoomTimer::instance->GetTimeSinseRoundStarted() && age + pause <= sinceLastGoal;
}

/// Also while this player still looks at the last results and the others play.
void BoostballCotroller::KeepGoal(Team team) {
  if (!RoomTimer::IsRoundRunning()) return;
  // Kept as a total and not as a point to add. At a score of 2 this stores 3, so however often
  // CountLastGoal runs, it adds nothing once 3 is reached.
  _lastGoal = {team, VictoryPointManager::Instance().GetVictoryPoint(MatchTeam{team}) + 1, Clock::RealTime()};
  CountLastGoal();
}

/// Whoever leads by now: his link can have broken who led as it fell.
void BoostballCotroller::CountLastGoal() {
  constexpr double untilKickOff = 6;
  const double age = Clock::RealTime() - _lastGoal.time;
  // Without any goal the age is infinite and it ends here. The last test drops a goal from before
  // the present round.
  if (!Room::IsMaster() || age > untilKickOff || age > RoomTimer::instance->GetTimeSinseRoundStarted()) return;
  VictoryPointController::instance->Sum();
  if (VictoryPointManager::Instance().GetVictoryPoint(MatchTeam{_lastGoal.team}) < _lastGoal.score)
    VictoryPointManager::Instance().AddVictoryPoint(MatchTeam{_lastGoal.team}, 1);
}

std::string BoostballCotroller::SaveZoneOfMyTeam() {
  // Team Two guards the red gate. Every other value gets the blue zone, None included.
  return TDMManager::MyTeam() == Team::Two ? "BoostballGateRedSave" : "BoostballGateBlueSave";
}

void BoostballCotroller::GoalSave() const {
  if (boostballStarted && !inRestartWindow) OnMySave();
}

void BoostballCotroller::BallExplosion() {
  // Taken first, for the effect and the pushes all start from here.
  const Vector3 place = boostballBall->object.Position();
  boostballBall->object.SetActive(false);
  if (explosionTemplate) {
    SceneObject& explosion = Copy(*explosionTemplate, {.position = place});
    if (CameraModeControl::instance) CameraModeControl::instance->ShakeCameraExplosion(explosion, explosionRadius);
    Destroy(explosion, 3);
  }
  for (const Ref<Collider>& collider : Physics::OverlapSphere(place, explosionRadius)) {
    const Ref<RigidBody> body = collider->Body();
    // Colliders without a body cannot be pushed.
    if (!body) continue;
    const Vector3 way = body->object.Position() - place;
    // It weakens evenly with distance: 70 away at a radius of 350 it is 0.8, which gives 40,000
    // along the way and 16,000 upwards.
    const float strength = 1 - way.Length() / explosionRadius;
    Vector3 push = way.Normalized() * explosionForce * strength;
    // Replaces the upward part instead of adding to it, so the lift does not depend on whether the
    // body is above or below the ball.
    push.y = explosionUp * strength;
    // The push acts ahead of the body's position, so it can turn the body as well as throw it.
    body->PushAt(push, body->object.Position() + body->object.Forward(), explosionForceMode);
  }
}
