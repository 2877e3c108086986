/*
 * Shows on the HUD what lies in the chests nearby. NearbyContainers lends a chest a list through
 * Take and gets it back through Return; a list whose referensOnChest is null is spare and can be
 * lent again. The list fills its rows through Init, and a tap travels back from the row to
 * GetItemFromChest, which asks the chest for the item or opens the inventory. While a list is
 * enabled, it is redrawn whenever the inventory gains an item, since the arrows depend on what is
 * carried.
 */
#include "inventory/pickup/ItemContainerUI.h"

#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/Grid.h"
#include "hud/markers/UITagManager.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/BaseChest.h"
#include "inventory/screens/InventoryUI.h"

DESCRIBE(ItemInfoUI, Component) {
  FIELD(_nameItem).Required();
  FIELD(_textureItem).Required();
  FIELD(_bestItemArrow).Required();
  FIELD(_badItemArrow).Required();
  FIELD(_buttonOpenInventory).Required();
  OPERATION(ClickItem);
  OPERATION(ClickArrow);
}
DESCRIBE(ItemContainerUI, Component) { FIELD(_listItems); }
DESCRIBE(NearbyContainers, Component) { FIELD(grid).Required(); }

thread_local Ref<NearbyContainers> NearbyContainers::instance;

namespace {

/// What weapons, and what armour, are compared by.
std::optional<float> Merit(const ItemPtr& item) {
  // Weapons compare by efficiency and wearables by effectiveHealth; the rest have no merit and get
  // no arrow. An ItemWearable must have a ProductWearable as its prototype, since the cast to a
  // reference throws otherwise.
  if (const auto* weapon = dynamic_cast<const ProductWeapon*>(item->Prototype.Get())) return weapon->efficiency;
  if (ItemAs<ItemWearable>(item)) return dynamic_cast<const ProductWearable&>(*item->Prototype).effectiveHealth;
  return std::nullopt;
}

}  // namespace

// --- A row ---

void ItemInfoUI::Init(const ItemPtr& item, ItemContainerUI& container, ComparisonItem comparison) {
  _item = item;
  _container = container;
  _nameItem->text = item->GetLocalizationTitle();
  _nameItem->color = item->Color();
  _textureItem->texture = item->Texture;
  _bestItemArrow->SetActive(comparison == ComparisonItem::Best);
  _badItemArrow->SetActive(comparison == ComparisonItem::Bad);
}

void ItemInfoUI::ClickItem() { _container->GetItemFromChest(_item); }

void ItemInfoUI::ClickArrow() { _container->GetItemFromChest(nullptr); }

// --- A list ---

void ItemContainerUI::OnEnable() {
  if (const auto inventory = InventoryController::Inventory())
    inventory->onAddItemToInventory.Add(this, [this](const ItemPtr&) { RefreshChestInfo(); });
}

void ItemContainerUI::OnDisable() {
  if (const auto inventory = InventoryController::Inventory()) inventory->onAddItemToInventory.RemoveAll(this);
}

ComparisonItem ItemContainerUI::GetComparisonType(const ItemPtr& item) {
  if (!item || !Merit(item)) return ComparisonItem::None;
  const ItemPtr carried = InventoryController::Inventory()->GetItemByType(item->Type);
  // With nothing carried, the item is Best. Carried 40 against 55 in the chest gives Best, 55
  // against 40 gives Bad, and equal values give None. A carried item without merit is an empty
  // optional, which compares below any number.
  if (!carried || Merit(carried) < Merit(item)) return ComparisonItem::Best;
  return Merit(carried) > Merit(item) ? ComparisonItem::Bad : ComparisonItem::None;
}

void ItemContainerUI::RefreshChestInfo() {
  const ItemList& items = referensOnChest->listItem;
  for (size_t i = 0; i < _listItems.size(); ++i) {
    ItemInfoUI& row = *_listItems[i];
    row.object.SetActive(i < items.size());
    if (i < items.size()) row.Init(items[i], *this, GetComparisonType(items[i]));
    // Only the last row can show the button, and only when items are left over. With 3 rows and 5
    // items it appears on the third row; with 3 items it does not.
    row._buttonOpenInventory->SetActive(i + 1 == _listItems.size() && items.size() > _listItems.size());
  }
}

void ItemContainerUI::GetItemFromChest(const ItemPtr& item) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || player->isDead() || !referensOnChest) return;
  // The arrow comes here with a null item. ShowHide is a toggle, so it is not called for a chest
  // that is open already.
  if (item) referensOnChest->TakeByHand(item);
  else if (!referensOnChest->chestIsOpen()) InventoryUI::instance->ShowHide();
}

// --- All lists ---

ItemContainerUI& NearbyContainers::Take(BaseChest& chest) {
  // The search must reach inactive lists too, because Return switches off the ones that become
  // spare.
  const auto lists = grid->object.FindAllBelow<ItemContainerUI>(Among::All);
  const auto spare = std::ranges::find_if(lists, [](const auto& list) { return !list->referensOnChest; });
  ItemContainerUI& list =
      spare != lists.end() ? **spare : *ContainerControllerUI::instance->CreateInfoPanel().Find<ItemContainerUI>();
  list.object.SetParent(&grid->object, false);
  // Set before the list is activated, as RefreshChestInfo reads the chest without a check and an
  // enabled list may be refreshed by any addition to the inventory.
  list.referensOnChest = chest;
  list.object.SetActive(true);
  list.RefreshChestInfo();
  grid->LayOut();
  return list;
}

/// Whoever rides gets out by the key that takes things on foot.
void NearbyContainers::Update() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  grid->object.SetActive(!me || !me->CurrentCar());
}

/// The key takes from the first list, so that one is not free while another shows a chest.
void NearbyContainers::Return(ItemContainerUI& list) {
  list.referensOnChest = nullptr;
  list.object.SetActive(false);
  const auto lists = grid->object.FindAllBelow<ItemContainerUI>(Among::All);
  const auto shown = std::ranges::find_if(lists, [](const auto& other) { return bool(other->referensOnChest); });
  if (&list == lists.front().Get() && shown != lists.end()) {
    // Held in a Ref of its own, because the list's field is cleared when that list is returned.
    // Told false and then true, the chest can give up its later list and get the first spare one,
    // which is now the front one.
    const Ref<BaseChest> chest = (*shown)->referensOnChest;
    for (const bool isNear : {false, true}) chest->ShowChestUI(isNear);
  }
  grid->LayOut();
}
