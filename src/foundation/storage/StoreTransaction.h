#pragma once

#include "engine/store/HeldFlush.h"

/// All that is stored while it lives reaches the disk in one write at its end, so that a game that is killed finds all
/// of it or nothing: no price without the goods. They may stand inside each other.
class StoreTransaction {
 public:
  ~StoreTransaction();

 private:
  HeldFlush _hold;
};
