#pragma once

#include "engine/core/Component.h"
#include "inventory/items/ItemBase.h"

class BaseChest;
class Grid;
class Image;
class ItemContainerUI;
class Label;

/// An item in a chest against the carried one of its kind.
enum class ComparisonItem { None = 0, Best = 1, Bad = 2 };

/// A row of such a list; a tap takes its item.
class ItemInfoUI : public Component {
 public:
  Ref<Label> _nameItem;
  Ref<Image> _textureItem;
  Ref<SceneObject> _bestItemArrow, _badItemArrow;
  Ref<SceneObject> _buttonOpenInventory;

  void Init(const ItemPtr& item, ItemContainerUI& container, ComparisonItem comparison);
  void ClickItem();
  void ClickArrow();

 private:
  ItemPtr _item;
  Ref<ItemContainerUI> _container;
};

/// The first items of a box that the player stands near, on the HUD.
class ItemContainerUI : public Component {
 public:
  std::vector<Ref<ItemInfoUI>> _listItems;
  Ref<BaseChest> referensOnChest;

  static ComparisonItem GetComparisonType(const ItemPtr& item);
  void RefreshChestInfo();
  /// None opens the inventory, which shows them all.
  void GetItemFromChest(const ItemPtr& item);

  void OnEnable() override;
  void OnDisable() override;
};

/// Holds the lists of all boxes nearby, side by side, and those that are spare.
class NearbyContainers : public Component {
 public:
  /// None in a scene without a HUD.
  static thread_local Ref<NearbyContainers> instance;

  Ref<Grid> grid;

  ItemContainerUI& Take(BaseChest& chest);
  void Return(ItemContainerUI& list);

  void Wake() override { instance = this; }
  void Update() override;
};
