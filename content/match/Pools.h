#pragma once

#include "content/Builder.h"
#include "content/Contribution.h"
#include "foundation/runtime/PoolManager.h"

/// The pools of every match.
struct MatchPools {
  std::vector<PoolManagerEntry>& entries;

  /// So many copies of a template. A pool that is not `reusable` grows when it is empty.
  PoolManagerEntry& Add(std::string name, std::string_view templatePath, int count, bool reusable = false);
};

/// Whoever needs a pool says so beside its template:
///
///   POOLS() { pools.Add("SMART_HOLE", "Effects/Hole", 20, true); }
#define POOLS() CONTRIBUTE(PoolContribution, 0, MatchPools& pools)
using PoolContribution = Contribution<int, MatchPools>;
