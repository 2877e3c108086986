#pragma once

#include <string>
#include <vector>

#include "store/bank/InAppInfo.h"

/// What the bank sells, the smaller packs of a row first. While money counts threefold, each gives three times its
/// amount.
namespace Packs {

/// For real money: four of gold, then four of cash.
std::vector<InAppInfo> ForRealMoney();
/// Cash that is paid in gold.
std::vector<InAppInfo> ForGold();

}  // namespace Packs
