#include "match/deathmatch/DeathMatchGrenadeCooldown.h"

thread_local Event<bool> DeathMatchGrenadeCooldown::OnUseCooldownGrenade;
