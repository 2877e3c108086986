#include "modes/royale/PlayersAliveControll.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"

DESCRIBE(PlayersAliveControll, Component) { FIELD(countOfPlayers).Required(); }

thread_local Ref<PlayersAliveControll> PlayersAliveControll::instance;

void PlayersAliveControll::SetNumberOfPlayersStarted() {}
int PlayersAliveControll::CountPlayerOrTeam() const { return 0; }
int PlayersAliveControll::GetCountPlayersAlive() const { return 0; }
