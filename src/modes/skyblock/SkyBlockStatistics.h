#pragma once

/// What the players of a round have done with their blocks.
struct SkyBlockStatistics {
  static thread_local int blocksPickedUp, blocksStacked;

  static void ResetStatitics() { blocksPickedUp = blocksStacked = 0; }
};
