#pragma once

#include "engine/maths/Color.h"
#include "inventory/screens/InventoryCellBaseUI.h"

class InventoryDragDropUI;
class Label;
class ScrollView;
class Sprite;
class Tween;

/// A cell of any storage: weapons, armour, clothes, the backpack, loot.
class InventoryCellUI : public InventoryCellBaseUI {
 public:
  Ref<SceneObject> _spriteBG, _spriteSelectedBG, _spriteLockBG;
  Ref<SceneObject> _emptyHint;  // what belongs here
  Ref<Widget> _colorBG;         // takes the colour of the item's rarity
  Ref<Label> _countLabel;
  Ref<InventoryDragDropUI> _inventoryDragDropUI;
  Ref<Sprite> _spriteApplication, _spriteCooldown;  // fill while the item is applied, and while it cools down
  float _percentAmmot = 25;                         // from here down the label warns
  Color _colorDefault;
  Color _colorEnding{1, 0, 0, 1};

  void SetItem(const ItemPtr& item) override;
  /// It only looks so: the storage decides what fits.
  void SetIsLock(bool isLock);
  /// A finger on it scrolls the view, and then drags nothing.
  void AddScrollViewDragScript(ScrollView& scrollView);

  /// From `startValue` on, of a fill that takes `delay` seconds in all. One that runs goes on.
  void ShowCooldown(float delay, bool isApplication, float startValue = 0);
  void HideCooldown();

  bool IsAvalible(const InventoryCellBaseUI& source) const override;
  bool CanAdd(const InventoryCellBaseUI& source) const override;
  bool CanSwap(const InventoryCellBaseUI& source) const override;
  bool AddItem(InventoryCellBaseUI& source) override;
  bool MoveItem(InventoryCellBaseUI& source) override;
  bool Swap(InventoryCellBaseUI& source) override;
  bool RemoveItem() override;
  bool ThrowItem() override;

 protected:
  virtual bool IsSelected() const;
  virtual void SetLabel();
  /// The units that this cell's storage took. The rest goes back to where it came from.
  int TakeFrom(const InventoryCellBaseUI& source);

 private:
  void ResumeCooldown();
  static void GiveBackRest(const InventoryCellBaseUI& source, int placed);

  Ref<Sprite> currentSprite;
  Ref<Tween> tween;
};

/// Shows the stack that is ready for quick use, with all units that are carried of it.
class InventoryCellEquippedUI : public InventoryCellUI {
 public:
  bool IsAvalible(const InventoryCellBaseUI& source) const override;
  /// Always false, so that nobody takes it for a change of weapon slots.
  bool AddItem(InventoryCellBaseUI& source) override;

 protected:
  void SetLabel() override;
  virtual bool Takes(const ItemPtr& item) const = 0;
  virtual void Equip(const ItemPtr& item) = 0;
};

class InventoryCellGrenadeUI : public InventoryCellEquippedUI {
 protected:
  bool IsSelected() const override;
  bool Takes(const ItemPtr& item) const override;
  void Equip(const ItemPtr& item) override;
};

/// For a medkit or a boost.
class InventoryCellConsumableCooldown : public InventoryCellEquippedUI {
 protected:
  bool Takes(const ItemPtr& item) const override;
  void Equip(const ItemPtr& item) override;
};
