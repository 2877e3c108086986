#pragma once

#include "engine/core/Component.h"
#include "inventory/items/ItemBase.h"

class Label;
class Sprite;
class Storage;
class Tween;

/// Tells how many cells of the backpack are in use: "5/8".
class InventoryWeight : public Component {
 public:
  Ref<Label> countInStoredLabel;

  void Start() override;

 protected:
  virtual void UpdateLable(const Storage& stored);

 private:
  void OnChange(const ItemPtr&);
};

/// The button of the HUD that opens the inventory. It is there while that is closed.
class InventoryShowButton : public InventoryWeight {
 public:
  Ref<Sprite> uiSpriteBarinventory;
  float _timeToFill = 0.6f;

  void Start() override;
  void OnClick();

 protected:
  void UpdateLable(const Storage& stored) override;

 private:
  void UpdateButton();

  Ref<Tween> _filling;
};

/// Any other control that opens and closes the inventory.
class ButtonShowInventoryWindow : public Component {
 public:
  void OnClick();
};
