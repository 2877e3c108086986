#pragma once

#include <optional>
#include <string>
#include <vector>

#include "match/rounds/CheckTimerBaseController.h"
#include "match/teams/SpawnPointChief.h"
#include "modes/race/PlayerRace.h"

class CarBehavior;
class RaceCheckPoint;
class RaceFinish;
class RacePoint;

/// The race of this scene. Every game keeps the progress of all racers, by what each of them says of his own.
class RaceController : public CheckTimerBaseController {
 public:
  static thread_local Ref<RaceController> instance;

  std::vector<Ref<SceneObject>> startPositions;
  std::vector<Ref<RaceCheckPoint>> checkPoints;  // in driving order
  Ref<RaceFinish> finish;
  std::vector<RaceTrackPath> raceTrackPath;  // in driving order, the last one at the finish
  int circleCount = 10;                      // laps

  std::vector<RaceResult> raceResult;  // who has finished, by time, then the others
  bool enableMove = false;             // the race is running
  /// Also while others are awaited; then all stand on the grid.
  bool MayDrive() const { return enableMove || !isFinalCountdownState; }
  int activeCheckPointIndex = 0;  // that the local car has to pass next; after the last one comes the finish

  void Wake() override;
  void Update() override;

  // --- Places on the grid (RaceGrid.cpp); one entry for each ---
  int spawnIndex = 0;  // the local player's
  std::vector<Ref<PlayerBehavior>> playerResp;
  std::vector<std::optional<PlayerRace>> playersRace;

  const SceneObject& GetRespanw() const { return *startPositions.at(spawnIndex); }
  void SetSpawnIndex(int slot);
  void SaveSpawnIndexPlayer(int slot, PlayerBehavior& player);
  /// The master gives the player a place, and tells all who stands where.
  void GetSpawnIndexForPlayer(PlayerBehavior& player);
  void SpawnCar();

  // --- From the start to the end ---
  void Restart() override;
  void ResetFlags();
  /// Seconds since the start.
  float RaceTime() const;
  void AddEndRaceResult(PlayerBehavior& player, const std::string& name, float time);
  /// Ends the race for the local player before he is paid for it, and answers how much of it he has behind him.
  float BreakOff();

  // --- The laps (RaceLaps.cpp) ---
  void ActivateCheckPoint(int index);
  void CheckPointPassed(RaceCheckPoint& checkPoint);
  void CirclePassed();
  /// These two come from others, and change nothing where he cannot have got there.
  void PlayerSetCheckPoint(PlayerBehavior& player, int number, float time);
  void PlayerSetCircle(PlayerBehavior& player, int number, float time);
  /// As he tells whoever comes into the race, or comes back: it may be less than before, if his game was begun anew.
  void LearnProgress(PlayerBehavior& player, int laps, int checkPoint, float time);
  /// He has driven past the next point, until he is back before it. All that he drives meanwhile counts for nothing.
  bool hasMissedPoint = false;

  int PlayerCirclePassed(const PlayerBehavior& player);
  int GetPlayerCircleNumber(const PlayerBehavior& player) const;
  void SetPlayerCircleNumber(const PlayerBehavior& player, int number);
  int GetPlayerCheckPointNumber(const PlayerBehavior& player) const;
  void SetPlayerCheckPointNumber(const PlayerBehavior& player, int number);
  void SetPlayerLineIndex(const PlayerBehavior& player, int line);

  /// Puts the local car back onto the track. Who has missed a point gets before it again.
  void Respawn();
  void StopBlinking();

  // --- Who leads (RacePlaces.cpp) ---
  /// Those who race, or have finished.
  int GetPlayerCount() const;
  /// None stands for the local player.
  int GetPlacePlayer(const Ref<PlayerBehavior>& player = nullptr);
  /// Such as "2/5".
  std::string GetRacePlace(const Ref<PlayerBehavior>& player = nullptr);
  void SetPlaceLabels();
  bool IsRacing(const PlayerBehavior& player) const;
  /// Whom the local player sees once he has finished himself: the first of those who still race, one after the other.
  Ref<PlayerBehavior> watched;
  /// What is left of his way: less is further ahead.
  float GetPlayerDistance(const PlayerBehavior& player);
  int GetNearestIndex(Vector2 place, int checkPointNumber) const;
  int GetNearestLineIndex(int line, Vector2 place) const;
  bool LineIsPassed(int line, Vector2 place) const;
  static float DistanceTo(Vector2 p0, Vector2 p1, Vector2 p);

 protected:
  void StartGame() override;
  bool CheckStartGame() override;
  bool IsWaitPlayerForStart() const override;
  void StartFinalCountdown() override;

 private:
  Routine TakePlace();
  Routine AwaitPlace();
  void ShowEndGameWindow();
  void PutCarOnGrid() const;
  Routine StartBlinkingCar(Ref<CarBehavior> car);
  void Enlist(const PlayerBehavior& player);
  static void UpdateResults();
  Routine WatchOthers();
  void Watch(const Ref<PlayerBehavior>& racer);
  Ref<PlayerBehavior> FirstOfRacing();
  void TellMyProgress();

  PlayerRace* RecordOf(const PlayerBehavior& player);
  const PlayerRace* RecordOf(const PlayerBehavior& player) const;
  const RacePoint& PointAt(int number) const;
  bool CanBeAt(const PlayerRace& racer, int laps, int checkPoint, float time) const;
  bool HasFinished(const PlayerRace& racer, float time) const;
  void SeeWhoIsHere();
  int NextLine(Vector2 place, int checkPointNumber) const;
  void LookForMissedPoint(const PlayerBehavior& me);
  struct WayBack {
    Vector2 place, direction;
  };
  WayBack BeforeNextPoint() const;
  /// On the road beside him. Who lies in a gully gets his run-up before it again.
  WayBack FindWayBack(const PlayerBehavior& player) const;
  /// Nobody lands in another car.
  std::optional<SpawnPoint> InOwnLane(const WayBack& back) const;

  int _playerCountInRace = 0;
  float _myTime = 0;  // of the last passing, until the finish
  bool _isPaid = false;
  RoutineHandle _takingPlace;
};
