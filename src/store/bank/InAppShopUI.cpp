/*
 * Builds the bank's tiles on waking, by copying one of two templates for each pack that InAppShop
 * lists, and puts the subscription's tile into the same list. From then on RefreshProducts decides
 * which of them can be used: it resets them all, then gives those that the store reports their
 * index in the store's list. Tiles and store products are matched by idItems, so the two lists may
 * differ in order and length.
 */
#include "store/bank/InAppShopUI.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/outside/DeviceStore.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/widgets/ActivityIndicator.h"
#include "hud/Showing.h"
#include "store/bank/InAppProduct.h"
#include "store/bank/InAppShop.h"
#include "store/bank/PromoRewardCotrollerUI.h"

DESCRIBE(InAppShopUI, Component) {
  FIELD(promoRewardCotrollerUI).Required();
  FIELD(hardInAppButton).Required();
  FIELD(softInAppButton).Required();
  FIELD(subscription).Required();
  FIELD(hardInAppButtons_Grid).Required();
  FIELD(softInAppButtons_Grid).Required();
}

thread_local Ref<InAppShopUI> InAppShopUI::instance;

void InAppShopUI::Wake() {
  instance = this;
  AddTiles(InAppShop::instance->HardInAppInfoList, *hardInAppButton, *hardInAppButtons_Grid);
  AddTiles(InAppShop::instance->SoftInAppInfoList, *softInAppButton, *softInAppButtons_Grid);
  subscription->InitSubscription();
  // This tile stands in the scene and is not copied, so it has to join the list by hand before the
  // refresh, or FindTile would miss it.
  listProducts.push_back(subscription);
  RefreshProducts();
}

/// A store that could not tell its prices is asked again with each visit.
void InAppShopUI::OnEnable() {
  if (InAppShop::instance->Products().empty()) DeviceStore::Connect();
}

void InAppShopUI::AddTiles(const std::vector<InAppInfo>& packs, const InAppProduct& example, Grid& grid) {
  for (const InAppInfo& pack : packs) {
    InAppProduct& tile = *Copy(example.object, {.parent = &grid.object}).Find<InAppProduct>();
    tile.Init(pack);
    // The templates are kept switched off, so a copy is switched on here, once Init has filled it.
    tile.object.SetActive(true);
    listProducts.emplace_back(tile);
  }
  grid.LayOut();
}

Ref<InAppProduct> InAppShopUI::FindTile(const std::string& id) const {
  const auto found = std::ranges::find_if(listProducts, [&](const auto& tile) { return tile->idItems == id; });
  return found == listProducts.end() ? nullptr : *found;
}

void InAppShopUI::RefreshProducts() {
  for (const Ref<InAppProduct>& tile : listProducts) tile->reset();
  // The reset above has already run, so while the indicator is up no tile has an index, and
  // another refresh is needed afterwards.
  if (ActivityIndicator::activEnabled) return;  // one purchase at a time
  const std::vector<std::string>& sold = InAppShop::instance->Products();
  // The index counts in the store's list, not in listProducts: if the store gives "b", "a", the
  // tile of "a" gets 1. An id without a tile is skipped.
  for (int i = 0; i < std::ssize(sold); ++i)
    if (const Ref<InAppProduct> tile = FindTile(sold[i])) tile->vklBut(i);
}
