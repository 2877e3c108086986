/*
 * Scores are kept by player number, and an entry in the map is what marks a player as being at the
 * flag. Readers get whole numbers through GetPlayerScore, while the map itself holds fractions.
 * EndRound notes the winner in each game that runs it, but only the master empties the map and the
 * start time.
 */
#include "modes/flags/ZAVFlagManager.h"

#include <algorithm>
#include <cmath>

#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "match/GameController.h"
#include "match/rounds/PVPManager.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(ZAVFlagManager, Component) {
  FIELD(radius);
  FIELD(maxScore);
  REMOTE(EndRound, From::Master);
}

thread_local Ref<ZAVFlagManager> ZAVFlagManager::instance;

float ZAVFlagManager::GetPlayerScore(int playerId) const {
  const auto entry = playersInRadiusScore.find(playerId);
  if (entry == playersInRadiusScore.end()) return -1;
  // Rounded up and kept from 1 to maxScore: 0.2 gives 1, 41.3 gives 42. Nobody at the flag can be
  // mistaken for the -1 of one who is away.
  return std::clamp(std::ceil(entry->second), 1.0f, static_cast<float>(maxScore));
}

std::map<int, int> ZAVFlagManager::GetScores() const {
  std::map<int, int> scores;
  for (const auto& [player, _] : playersInRadiusScore) scores[player] = static_cast<int>(GetPlayerScore(player));
  return scores;
}

void ZAVFlagManager::ClearPlayers() {
  if (Room::IsMaster()) playersInRadiusScore.clear();
}

bool ZAVFlagManager::CheckPlayerInRadius(Vector3 positionPlayer) const {
  // Height is left out, so a player far above the flag counts too, as does one exactly on the
  // edge.
  return Distance(Vector2{positionPlayer.x, positionPlayer.z}, centerPoint) <= radius;
}

void ZAVFlagManager::EndRound(NetTeam winner) {
  // Only sky blocks set beganRestart, since the exchange is not reached in other modes; there a
  // second call changes nothing.
  if (GameController::IsPlaying(TypeGame::SkyBlock) && std::exchange(beganRestart, true)) return;
  winerTeam = winner;
  if (PVPManager::instance) PVPManager::instance->TimeOut();
  if (!Room::IsMaster()) return;
  ClearPlayers();
  NetworkSession::SetCustomProperties(TypeCustomProperties::StartRoundTime, {});
}
