/*
 * Offers one of several items on a main button and the rest on a strip that rolls out beside it.
 * Init builds the slots and restores the last choice, and SelectButton is where a choice from the
 * user, from Follow or from Init takes effect. Use starts the cooldowns and records their ends by
 * network time, from which rebuilt slots and the main button take the time that is left. Strip and
 * slide button move together, and while they do, clicks on slots and further rolls are ignored.
 */
#include "inventory/screens/ItemSlotSelector.h"

#include "catalogue/products/ProductComsumable.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "hud/Showing.h"
#include "inventory/carrying/InventoryController.h"

DESCRIBE(CooldownBar, Component) {
  FIELD(bar).Required();
  FIELD(blockedObject).Required();
}
DESCRIBE(ItemSlot, SelectableButton) {
  FIELD(icon).Required();
  FIELD(cooldown).Required();
  OPERATION(OnDrop);
}
DESCRIBE(ItemSlotSelector, SelectableButtonController) {
  FIELD(slotSelectorID);
  FIELD(strip).Required();
  FIELD(slotExample).Required();
  FIELD(slotButton).Required();
  FIELD(slideButton).Required();
  FIELD(slideButtonHolder).Required();
  FIELD(slidebuttonSize);
  FIELD(rollOutTime);
  FIELD(rollInTime);
  FIELD(rollOutEase);
  FIELD(rollInEase);
  FIELD(selectedItemIcon).Required();
  FIELD(selectedItemCount).Required();
  FIELD(cooldown).Required();
}

void CooldownBar::StartCoolDown(float time, float timeLeft) {
  // Ends a countdown that may still be running, so that it cannot report its end into the new one.
  // When no time is left, the bar simply stays cleared.
  StopCoolDown();
  if (timeLeft <= 0) return;
  _maxCooldownTime = time;
  blockedObject->SetActive(true);
  // With 4 of 10 seconds left the bar starts at 0.4 and is empty after 4 seconds. Linear easing
  // keeps it equal to the share of time that remains.
  bar->SetFillAmount(timeLeft / time);
  _countdown = TweenFill(*bar, 0, timeLeft).Ease(Ease::Linear).OnComplete(this, [this] {
    // Comes before onEnd, so listeners already find onCoolDown() false.
    StopCoolDown();
    onEnd();
  });
}

void CooldownBar::StopCoolDown() {
  // Clearing _countdown is what makes onCoolDown() false. A countdown that is stopped this way
  // does not raise onEnd.
  Tweens::Kill(std::exchange(_countdown, nullptr));
  blockedObject->SetActive(false);
  bar->SetFillAmount(0);
}

// --- A slot ---

void ItemSlot::Init(const ItemPtr& shown, ItemSlotSelector& owner, float timeLeft) {
  item = shown;
  id = item->Id;
  selectableButtonController = itemSlotSelector = owner;
  icon->texture = item->Texture;
  object.SetActive(true);
  // When the bar runs out by itself, this passes the news on to the selector's listeners.
  cooldown->onEnd.Add(this, &ItemSlot::StopCoolDown);
  const auto medicine = ItemAs<ItemConsumableCooldown>(item);
  // Medicine brings its own cooldown, anything else takes the common grenade time. The full time
  // only sets the scale of the bar; `timeLeft` decides whether it starts.
  StartCoolDown(medicine ? medicine->Settings().cooldown : DeathMatchGrenadeCooldown::COOLDOWN_TIME(), timeLeft);
}

void ItemSlot::StartCoolDown(float time, float timeLeft) {
  if (timeLeft <= 0) return;
  cooldown->StartCoolDown(time, timeLeft);
  itemSlotSelector->onCoolDownChange(item, true);
}

void ItemSlot::StopCoolDown() {
  cooldown->StopCoolDown();
  itemSlotSelector->onCoolDownChange(item, false);
}

void ItemSlot::OnClick() {
  if (!itemSlotSelector->IsRolling()) SelectableButton::OnClick();
}

// --- The selector ---

void ItemSlotSelector::Wake() {
  slideButton->onClick.Add(this, &ItemSlotSelector::ToggleRoll);
  slotButton->onClick.Add(this, [this] { onSlotSelected(selectedItem()); });
  for (const auto& button : {slotButton, slideButton}) {
    button->onPress.Add(this, [this](bool isPressed) { pressed = isPressed; });
    button->onDrag.Add(this, &ItemSlotSelector::OnDragButton);
  }
}

void ItemSlotSelector::Init(const ItemList& items) {
  for (const auto& slot : std::exchange(allButtons, {})) Destroy(slot->object);
  // The slot it pointed to has just been destroyed.
  selectedButton = nullptr;
  std::erase_if(_dictionaryCooldowns, [](const auto& entry) { return entry.second <= Network::Time(); });
  for (const ItemPtr& item : items) {
    ItemSlot& slot = Copy(*slotExample, {.parent = &strip->object});
    slot.Init(item, *this, CheckCooldown(item->Id));
    allButtons.push_back(slot);
  }
  PlaceRolledIn();

  auto chosen = std::ranges::find(allButtons, ZAVStorage::Get<std::string>(LastSelectedKey()), &SelectableButton::id);
  // The stored item may be gone from the list, and then the first slot is taken. For an empty list
  // `chosen` is the end, which the next line does not dereference.
  if (chosen == allButtons.end()) chosen = allButtons.begin();
  SelectButton(items.empty() ? nullptr : *chosen, false);
  slotButton->object.SetActive(!items.empty());
  slideButtonHolder->SetActive(items.size() > 1);
}

bool ItemSlotSelector::SelectButton(const Ref<SelectableButton>& button, bool byUser) {
  // Calls that come back in during the base call are turned away here; otherwise one choice would
  // start another inside itself.
  if (std::exchange(_isSelecting, true)) return false;  // the buttons tell us what we are doing
  const bool isNew = SelectableButtonController::SelectButton(button, byUser);
  _isSelecting = false;
  UpdateSelectedItemUI();
  if (isNew) ZAVStorage::Set<std::string>(LastSelectedKey(), button->id);
  RollIn();
  if (const Ref<ItemSlot> slot = SelectedSlot()) {
    // The main button repeats the cooldown of the chosen slot: the full time comes from the slot's
    // bar, the rest from the recorded end. A rest of 0 just clears the bar left by the choice
    // before.
    const bool isBlocked = slot->cooldown->onCoolDown();
    cooldown->StartCoolDown(slot->cooldown->maxCooldownTime(), isBlocked ? CheckCooldown(slot->id) : 0);
    onCoolDownChange(slot->item, isBlocked);
  }
  // Losing the choice is reported even if the base class sees nothing new, so listeners also hear
  // of an empty list.
  if (isNew || !button) onItemSelected(selectedItem(), byUser);
  return isNew;
}

void ItemSlotSelector::Follow(const ItemPtr& equipped) {
  // What is already chosen is not chosen again, which would roll the strip in for nothing. An item
  // without a slot here is ignored.
  if (!equipped || ItemBase::Equal(equipped, selectedItem())) return;
  const auto slot = std::ranges::find(allButtons, equipped->Id, &SelectableButton::id);
  if (slot != allButtons.end()) SelectButton(*slot, false);
}

std::vector<Ref<ItemSlot>> ItemSlotSelector::Slots() const { return strip->object.FindAllBelow<ItemSlot>(Among::All); }

Ref<ItemSlot> ItemSlotSelector::SelectedSlot() const { return dynamic_cast<ItemSlot*>(selectedButton.Get()); }

ItemPtr ItemSlotSelector::selectedItem() const { return selectedButton ? SelectedSlot()->item : nullptr; }

void ItemSlotSelector::UpdateSelectedItemUI() {
  const ItemPtr item = selectedItem();
  selectedItemIcon->texture = item ? item->Texture : nullptr;
  selectedItemCount->text = item ? ToText(InventoryController::Inventory()->GetCountItem(item)) : "";
}

// --- Cooldowns ---

void ItemSlotSelector::Use(const ItemPtr& item, float time) {
  // Using an item may have changed its count on the main button.
  UpdateSelectedItemUI();
  if (ItemBase::Equal(item, selectedItem())) cooldown->StartCoolDown(time, time);
  for (const auto& slot : Slots()) {
    if (!ItemBase::Equal(item, slot->item)) continue;
    slot->StartCoolDown(time, time);
    _dictionaryCooldowns.emplace(slot->id, Network::Time() + time);
  }
}

float ItemSlotSelector::CheckCooldown(const std::string& id) const {
  const auto end = _dictionaryCooldowns.find(id);
  // An end at 130 leaves 6 seconds at time 124, and 0 once 130 has passed.
  return end == _dictionaryCooldowns.end() ? 0 : std::max(end->second - Network::Time(), 0.0);
}

void ItemSlotSelector::ClearAllCooldowns() {
  cooldown->StopCoolDown();
  for (const auto& slot : Slots()) slot->StopCoolDown();
  _dictionaryCooldowns.clear();
}

// --- Rolling ---

Vector3 ItemSlotSelector::RolledInPosition() const {
  // One cell fewer than there are children, because the chosen one is hidden while the strip is
  // out. Four children at a width of 100 give -300; with one or none it is still a full cell,
  // -100.
  return {-std::max(strip->object.ChildCount() - 1, 1) * strip->cellWidth, 0, 0};
}

// Jumps to the closed state without a tween. Running tweens are killed first, or they would go on
// moving the parts towards positions meant for the old strip.
void ItemSlotSelector::PlaceRolledIn() {
  Tweens::Kill(std::exchange(_rolling, nullptr));
  Tweens::KillAllOf(*slideButtonHolder);
  rolledOut = false;
  strip->object.SetActive(false);
  strip->object.SetLocalPosition(RolledInPosition());
  slideButtonHolder->SetLocalPosition({slidebuttonSize, 0, 0});
  slideButtonHolder->SetLocalRotation(Quaternion::Identity);
}

void ItemSlotSelector::RollOut() {
  if (IsRolling() || rolledOut || allButtons.size() < 2) return;
  // One press gives at most one roll by dragging; OnDragButton does nothing more until the next
  // press.
  pressed = false;
  for (const auto& slot : allButtons) slot->object.SetActive(slot != selectedButton);  // that is on the main button
  strip->object.SetActive(true);
  strip->LayOut();
  Tweens::LocalEulerAngles(*slideButtonHolder, {0, 0, 180}, rollOutTime).Ease(rollOutEase);
  // The slide button travels as far as the strip does: with a size of 5 and the strip at -300 it
  // goes from 5 to 305.
  Tweens::LocalPosition(*slideButtonHolder, Vector3{slidebuttonSize, 0, 0} - RolledInPosition(), rollOutTime)
      .Ease(rollOutEase);
  _rolling = Tweens::LocalPosition(strip->object, {}, rollOutTime).Ease(rollOutEase);
  rolledOut = true;
}

void ItemSlotSelector::RollIn() {
  if (IsRolling() || !rolledOut) return;
  pressed = false;
  Tweens::LocalEulerAngles(*slideButtonHolder, {}, rollInTime).Ease(rollInEase);
  Tweens::LocalPosition(*slideButtonHolder, {slidebuttonSize, 0, 0}, rollInTime).Ease(rollInEase);
  _rolling =
      Tweens::LocalPosition(strip->object, RolledInPosition(), rollInTime).Ease(rollInEase).OnComplete(this, [this] {
        // Hidden only at the end of the movement, so the strip can be seen sliding in.
        strip->object.SetActive(false);
      });
  // Changes as soon as the movement starts: it tells where the strip is heading, and IsRolling
  // whether it is still on its way.
  rolledOut = false;
}

void ItemSlotSelector::ToggleRoll() { rolledOut ? RollIn() : RollOut(); }

void ItemSlotSelector::OnDragButton(Vector2 movement) {
  constexpr float flick = 3;
  // Measured along the strip's own axis, so the gesture follows a strip that is turned. Each
  // movement counts by itself: 5 rolls out, -3 rolls in, and several of 2 in a row do nothing.
  const float along = strip->object.DirectionToLocal({movement.x, movement.y, 0}).x;
  if (pressed && along >= flick) RollOut();
  if (pressed && along <= -flick) RollIn();
}
