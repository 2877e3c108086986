#pragma once

// STAND-IN: nothing is counted
struct SkyBlockStatistics {
  static thread_local int blocksPickedUp, blocksStacked;
};
