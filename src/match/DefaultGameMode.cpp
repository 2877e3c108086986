/*
 * Defines the event for a round's end, separately for each thread.
 */
#include "match/DefaultGameMode.h"

thread_local Event<> DefaultGameMode::OnRoundEnd;
