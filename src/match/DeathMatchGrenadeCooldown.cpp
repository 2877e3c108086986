/*
 * Defines the event for cooldown grenades, separately for each thread.
 */
#include "match/DeathMatchGrenadeCooldown.h"

thread_local Event<bool> DeathMatchGrenadeCooldown::OnUseCooldownGrenade;
