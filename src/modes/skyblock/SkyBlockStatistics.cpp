/*
 * Counters that SkyBlockController raises and resets, and SkyBlockGameMode reports.
 */
#include "modes/skyblock/SkyBlockStatistics.h"

thread_local int SkyBlockStatistics::blocksPickedUp = 0;
thread_local int SkyBlockStatistics::blocksStacked = 0;
