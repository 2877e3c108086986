#include "match/rounds/DefaultGameMode.h"

#include "engine/network/Room.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/MatchSettings.h"

thread_local Event<> DefaultGameMode::OnStartRound;
thread_local Event<> DefaultGameMode::OnRestartRound;
thread_local Event<> DefaultGameMode::OnRoundEnd;

void DefaultGameMode::RestartRound() {
  if (Room::IsJoined()) Room::SetListed(true);
  OnRestartRound();
}

void DefaultGameMode::EndRound() {
  _roundIndex = GetIndexRound() + 1;
  NetworkSession::SetCustomProperties(TypeCustomProperties::IndexRound, _roundIndex);
  OnRoundEnd();
}

int DefaultGameMode::GetIndexRound() {
  if (_roundIndex < 0) _roundIndex = NetworkSession::GetCustomProperties<int>(TypeCustomProperties::IndexRound);
  return _roundIndex;
}
