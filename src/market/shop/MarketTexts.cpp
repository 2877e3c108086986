/*
 * Derives what the shop shows of a product's level requirement, lock and rarity colour.
 */
#include "market/shop/MarketTexts.h"

#include "catalogue/products/Product.h"
#include "engine/maths/Color.h"
#include "engine/text/Enums.h"
#include "engine/text/Text.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/widgets/RAVLOColors.h"
#include "progression/levels/LevelManager.h"

std::string LevelRequiredText(const Product& product) {
  return Fill(ScriptLocalization::Get("Market/itemLeagueRequired"), {ToText(product.level)});
}

bool IsLockedByLevel(const Product& product) {
  // Reaching the level is enough: a product for level 12 is locked at 11 and open at 12. An owned
  // one is never locked.
  return !product.Purchased() && LevelManager::CurrentLevel() < product.level;
}

Color RareColorOf(Product& product) {
  return RAVLOColors::Get(Join("RareType_", ZAVUtils::GetBestRareTypeInLastUpgraid(product)));
}
