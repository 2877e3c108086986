#pragma once

#include "inventory/chests/BaseChest.h"

/// The weapon of a fallen player, which floats where he fell. Only the killer's game has it.
class PreviewBetterWeaponChest : public BaseChest {
 public:
  static constexpr float HIDE_SECOND = 30;

  /// Until it is taken, or its time is over.
  static void Offer(const ItemPtr& weapon, Vector3 place);

 protected:
  std::string GetChestItemsPresetName() override { return "PreviewBetterWeaponChest"; }
  void ActionChestBecameEmpty() override;
  int CanPickUpItem(const ItemPtr& item) const override;
  /// Fully loaded, into the place of its kind.
  void PickUpItem(const ItemPtr& item) override;
  void GetOnCreateCallback(LootPreviewItem& preview) override;

 private:
  static Routine HideChest(Ref<BaseChest> chest);
};
