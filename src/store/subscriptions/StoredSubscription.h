#pragma once

#include <string>

#include "foundation/storage/ZAVStorage.h"

/// The subscription that runs. Its times are those of the server's clock.
namespace StoredSubscription {

inline constexpr StoredValue<std::string> id{"subscriptionId"};    // empty where there is none
inline constexpr StoredMoment startTime{"subscriptionStartTime"};  // 0 while its time has not begun
inline constexpr StoredMoment cycleStart{"REWARDStartTime"};

}  // namespace StoredSubscription
