#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Color.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetPlayer.h"
#include "engine/physics/RigidBody.h"
#include "foundation/Team.h"

class BoostballBall;
class PlayerBehavior;
class Texture;

/// The ball game of this scene: its ball, what follows a goal, and the kick-off.
class BoostballCotroller : public Component {
 public:
  static thread_local Ref<BoostballCotroller> instance;
  /// By the local player: his first goal of the match, his second …
  static thread_local Event<int> OnMyGoal;
  /// He has kept the ball out of his goal.
  static thread_local Event<> OnMySave;

  Ref<BoostballBall> boostballBall;
  Ref<SceneObject> boostballBallSpawnPoint;
  Vector3 ballSpace;                               // around the ball's parent; outside of it the ball begins anew
  Ref<SceneObject> boostballStadium;               // what has the teams' colours: one's own side is always the same
  Color mateColor, enemyColor;                     // of whose goal it is
  Ref<Texture> mateSkin, enemySkin;                // of the cars
  Ref<SceneObject> explosionTemplate;              // what a goal makes of the ball
  Ref<SceneObject> goalObjectRed, goalObjectBlue;  // close the goals in all other modes
  float explosionRadius = 350, explosionForce = 50'000, explosionUp = 20'000;
  PushKind explosionForceMode = PushKind::Impulse;

  int goalSeries = 0;  // of the local player
  bool boostballStarted = false;
  bool inRestartWindow = false;  // the round is over

  /// The others learn it from the one whose ball it is.
  void Goal(NetTeam team) const;
  /// What that player has told: in every game.
  void OnGoal(NetTeam team, PlayerBehavior& player, Vector3 place, double time);
  void GoalSave() const;
  static std::string SaveZoneOfMyTeam();

  void StartGame();
  void OnRestartGame();
  void RespawnBall();
  void BallExplosion();
  /// The kick-off, after a pause.
  void StartNewRound(float timer = 1.1f, float pause = 0);

  void Wake() override;
  void OnEnable() override;
  void Update() override;

 private:
  /// That all have seen: with it, the score is at least that.
  struct LastGoal {
    Team team = Team::None;
    int score = 0;
    double time = -Infinity;  // real time
  };

  void SwitchEngine(bool isOn);
  void SpawnCar();
  void ShowTeams() const;
  Routine KickOff(float timer, float pause);
  static bool IsInGoalFor(NetTeam team, Vector3 place);
  bool IsOfThisPlay(double time) const;
  void KeepGoal(Team team);
  void CountLastGoal();

  LastGoal _lastGoal;
  bool _holdsCar = false;  // until the kick-off
  RoutineHandle _takingCar, _kickOff;
};
