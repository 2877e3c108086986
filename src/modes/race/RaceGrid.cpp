// Who starts where, and how he gets into his car there.

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/physics/RigidBody.h"
#include "hud/Showing.h"
#include "modes/race/RaceController.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/garage/RaceCar.h"

/// It is told anew whenever somebody takes a place, and one who comes back has missed how far the others have got.
void RaceController::SetSpawnIndex(int slot) {
  if (0 <= slot && slot < std::ssize(startPositions)) spawnIndex = slot;
  constexpr float delay = 0.5f;  // until he knows whose progress it is
  Later(this, delay, [this] { TellMyProgress(); });
}

void RaceController::SaveSpawnIndexPlayer(int slot, PlayerBehavior& player) {
  if (slot < 0 || slot >= std::ssize(startPositions) || playerResp[slot] == Ref(player)) return;
  playerResp[slot] = player;
  std::optional<PlayerRace>& racer = playersRace[slot];
  const bool isBack = racer && !racer->player && racer->idPlayer == player.props->playerId;
  if (isBack) racer->player = player;
  else racer.emplace(player);
  racer->isOutdated = enableMove;
  if (enableMove) _playerCountInRace = std::max(_playerCountInRace, GetPlayerCount());
}

void RaceController::GetSpawnIndexForPlayer(PlayerBehavior& player) {
  if (std::ranges::find(playerResp, Ref(player)) == playerResp.end()) {
    const auto wasHis = [&](const std::optional<PlayerRace>& racer) {
      return racer && !racer->player && racer->idPlayer == player.props->playerId;
    };
    const auto former = std::ranges::find_if(playersRace, wasHis);
    const auto slot = former != playersRace.end() ? former - playersRace.begin()
                                                  : std::ranges::find(playerResp, nullptr) - playerResp.begin();
    if (slot < std::ssize(playerResp)) SaveSpawnIndexPlayer(static_cast<int>(slot), player);
  }
  for (int slot = 0; slot < std::ssize(playerResp); ++slot)
    if (playerResp[slot]) playerResp[slot]->SendRespawnIndex(slot);
}

/// The master may be gone by the time he is asked.
Routine RaceController::TakePlace() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  me->recieveRespawnIndex = false;
  while (me && !me->recieveRespawnIndex) {
    me->AskRespawnIndex();
    co_await Seconds(0.5);
  }
  if (!gameIsEnded) SpawnCar();
}

/// Who comes back into a lap goes on before his next point.
void RaceController::SpawnCar() {
  const SpawnPoint start{GetRespanw().Position(), GetRespanw().Rotation()};
  const bool isBack = enableMove && activeCheckPointIndex > 0;
  _takingPlace = StartRoutine(RaceCar::Take(isBack ? InOwnLane(BeforeNextPoint()).value_or(start) : start));
}

void RaceController::PutCarOnGrid() const {
  const Ref<CarBehavior> car = RaceCar::Mine();
  if (!car) return;
  car->object.SetPose(GetRespanw().Position(), GetRespanw().Rotation());
  car->object.Find<RigidBody>()->SetVelocity(Vector3::Zero);
  car->object.Find<RigidBody>()->SetAngularVelocity(Vector3::Zero);
  car->FullHealthAndArmor();  // he may have driven while he waited
  RaceCar::FillUp();
}
