#pragma once

#include <map>

#include "engine/core/Event.h"
#include "engine/maths/Vector.h"
#include "engine/tweens/Ease.h"
#include "inventory/items/ItemBase.h"
#include "lobby/widgets/SelectableButton.h"

class Grid;
class Image;
class ItemSlotSelector;
class Label;
class Sprite;
class Tween;
class WidgetButtonEvents;

/// A bar that runs down over a button, which is blocked meanwhile. It runs on while it is hidden.
class CooldownBar : public Component {
 public:
  Ref<Sprite> bar;
  Ref<SceneObject> blockedObject;
  Event<> onEnd;

  bool onCoolDown() const { return bool(_countdown); }
  float maxCooldownTime() const { return _maxCooldownTime; }
  /// With `timeLeft` of `time` seconds still to go.
  void StartCoolDown(float time, float timeLeft);
  void StopCoolDown();

 private:
  float _maxCooldownTime = 0;
  Ref<Tween> _countdown;
};

/// One item in the strip of a selector.
class ItemSlot : public SelectableButton {
 public:
  Ref<Image> icon;
  Ref<CooldownBar> cooldown;
  ItemPtr item;

  /// `timeLeft` is above 0 where the item is still cooling down.
  void Init(const ItemPtr& item, ItemSlotSelector& owner, float timeLeft);
  void StartCoolDown(float time, float timeLeft);
  void StopCoolDown();

  void OnClick() override;
  void OnDrop() { OnClick(); }

 private:
  Ref<ItemSlotSelector> itemSlotSelector;
};

/// A button that uses a grenade or a medkit, and a strip that rolls out of it to choose which.
class ItemSlotSelector : public SelectableButtonController {
 public:
  Event<const ItemPtr&> onSlotSelected;          // the main button was pressed; none without a choice
  Event<const ItemPtr&, bool> onItemSelected;    // by the user, or not
  Event<const ItemPtr&, bool> onCoolDownChange;  // a slot's began, or ended

  std::string slotSelectorID;  // under which its last choice is stored
  Ref<Grid> strip;
  Ref<ItemSlot> slotExample;
  Ref<WidgetButtonEvents> slotButton, slideButton;
  Ref<SceneObject> slideButtonHolder;
  float slidebuttonSize = 5;
  float rollOutTime = 0.5f, rollInTime = 0.5f;
  Ease rollOutEase = Ease::OutCubic, rollInEase = Ease::OutCubic;
  Ref<Image> selectedItemIcon;
  Ref<Label> selectedItemCount;
  Ref<CooldownBar> cooldown;  // of the main button

  /// Builds the strip anew. Cooldowns go on in the new slots.
  void Init(const ItemList& items);
  bool SelectButton(const Ref<SelectableButton>& button, bool byUser) override;
  /// Chooses what the player has equipped elsewhere.
  void Follow(const ItemPtr& equipped);
  Ref<ItemSlot> SelectedSlot() const;
  ItemPtr selectedItem() const;
  /// It was used, and is blocked for so many seconds.
  void Use(const ItemPtr& item, float time);
  void ClearAllCooldowns();

  bool IsRolling() const { return bool(_rolling); }
  void RollOut();
  void RollIn();
  void ToggleRoll();

  void Wake() override;

 private:
  std::vector<Ref<ItemSlot>> Slots() const;
  std::string LastSelectedKey() const { return slotSelectorID + "_lastSelected"; }
  /// 0 where none is left.
  float CheckCooldown(const std::string& id) const;
  void UpdateSelectedItemUI();
  Vector3 RolledInPosition() const;
  void PlaceRolledIn();
  void OnDragButton(Vector2 movement);

  std::map<std::string, double> _dictionaryCooldowns;  // their ends by the shared clock, by product
  Ref<Tween> _rolling;
  bool rolledOut = false;
  bool pressed = false;
  bool _isSelecting = false;
};
