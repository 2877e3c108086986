#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Grid;
class InAppProduct;
class PromoRewardCotrollerUI;
struct InAppInfo;

/// The tiles of the bank: packs for real money above, and below those that are paid in gold.
class InAppShopUI : public Component {
 public:
  /// None before the lobby's bank was loaded.
  static thread_local Ref<InAppShopUI> instance;

  Ref<PromoRewardCotrollerUI> promoRewardCotrollerUI;
  Ref<InAppProduct> hardInAppButton, softInAppButton;  // templates, switched off
  Ref<InAppProduct> subscription;
  Ref<Grid> hardInAppButtons_Grid, softInAppButtons_Grid;

  std::vector<Ref<InAppProduct>> listProducts;

  /// None for what the bank does not show.
  Ref<InAppProduct> FindTile(const std::string& id) const;
  void RefreshProducts();

  void Wake() override;
  void OnEnable() override;

 private:
  void AddTiles(const std::vector<InAppInfo>& packs, const InAppProduct& example, Grid& grid);
};
