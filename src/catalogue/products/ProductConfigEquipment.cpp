/*
 * Keeps which product sits in which equipment slot, along with the order of the weapon slots, and
 * carries both from run to run as two stored texts. Start waits for the rentals, then
 * LoadEquipProduct fills the slots, equips what they hold, fills bare weapon slots and sets
 * initialized; until then SaveEquipProduct writes nothing. Later changes of a slot pass through
 * EquipProduct, which swaps the product, remembers the displaced one unless it was rented, and
 * saves. That memory lets OnEndRent and StoredProduct bring back what a rental had replaced.
 */
#include <algorithm>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/ownership/RentProductManager.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "engine/core/Log.h"
#include "engine/maths/Random.h"
#include "engine/text/Split.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/StoreTransaction.h"

namespace {

constexpr StoredValue<bool> FIRST_EQUIP{"SHJHAKJSHDAJHD"};
// The number is the SlotType as an integer, the rest the product's id. An id must not contain '#'
// or '^', since LoadSlots splits at both.
constexpr StoredValue<std::string> SAVE_EQUIP_PRODUCT{"SDAWAGDAEWQRQWTQWT_SDASDWTQWRQW"};     // 1#id^2#id^
constexpr StoredValue<std::string> SAVE_EQUIP_SEQUENCE{"SDASRWQRWFRQWFASFSF__ASDAWRAWRAWR"};  // 1#2#3#4#5#

// Read in both directions, and the first match wins. Medkits and supplies both lead to
// ConsumableHealth, but ConsumableHealth leads back only to medkits, so the order of those two
// rows matters.
constexpr std::pair<SlotType, std::string_view> slotFolders[] = {
    {SlotType::FirstWeapon, MarketController::subCategoryRifles},
    {SlotType::SecondWeapon, MarketController::subCategoryShotguns},
    {SlotType::ThirdWeapon, MarketController::subCategorySniperRifles},
    {SlotType::FourthWeapon, MarketController::subCategoryPistols},
    {SlotType::FifthWeapon, MarketController::subCategoryMelee},
    {SlotType::Consumable, MarketController::subCategoryGrenades},
    {SlotType::ConsumableHealth, MarketController::subCategoryMedkit},
    {SlotType::ConsumableHealth, MarketController::subCategorySupplies},
    {SlotType::Clothes, MarketController::subCategoryClothesBody},
    {SlotType::Pants, MarketController::subCategoryClothesLeg},
    {SlotType::Boots, MarketController::subCategoryBoots},
    {SlotType::Armor, MarketController::subCategoryBody},
    {SlotType::Helmet, MarketController::subCategoryHats},
    {SlotType::ArmorBoots, MarketController::subCategoryClothesFoot},
};

std::string LastEquippedKey(const Product& product) { return "Last_Product_Equipped_In_" + product.subCategoryName; }

void RememberAsLastEquipped(const Product& product) {
  // A rental is not noted, so the key goes on naming the product that has to return when the
  // rental ends.
  if (!product.rented()) ZAVStorage::Set<std::string>(LastEquippedKey(product), product.id);
}

Ref<Product> LastEquippedInPlaceOf(const Product& product) {
  return ProductConfig::GetProduct(ZAVStorage::Get<std::string>(LastEquippedKey(product)));
}

/// A rental may have ended while the game was closed: what it replaced comes back.
Ref<Product> StoredProduct(const std::string& id) {
  // A rental that is still known is returned as it is. Otherwise the original product only tells
  // the subcategory; what comes back is the one remembered there, not the original itself.
  if (const Ref<Product> product = ProductConfig::GetProduct(id)) return product;
  if (!id.ends_with(Product::rentedSuffix)) return nullptr;
  const Ref<Product> lent = ProductConfig::GetProduct(Product::OriginalId(id));
  return lent ? LastEquippedInPlaceOf(*lent) : nullptr;
}

std::optional<SlotType> ReadSlot(std::string_view text) {
  const std::optional<int> number = ReadInt(text);
  // Text that is no number, or a number that is no member of SlotType, gives nullopt instead of an
  // invalid enum value.
  return number && MembersOf(SlotType()).Has(*number) ? std::optional(SlotType(*number)) : std::nullopt;
}

}  // namespace

// --- From run to run ---

void ProductConfig::Start() { StartRoutine(RestoreAfterRentals()); }

Routine ProductConfig::RestoreAfterRentals() {
  co_await Until{[] { return RentProductManager::initialized; }};
  // The slots may have been loaded during the wait; a second load would overwrite them with the
  // stored state.
  if (!initialized) LoadEquipProduct();
}

// The order counts: slots come before the separately stored keys, and UpdateWeapon runs once the
// stored products are in, so that it fills only what is still empty. The flag initialized is set
// just before the last call, because SaveEquipProduct returns at once without it.
void ProductConfig::LoadEquipProduct() {
  const StoreTransaction transaction;
  if (!FIRST_EQUIP) EquipForTheFirstTime();
  FIRST_EQUIP = true;
  LoadSlots();
  for (const auto& [slot, product] : equipedProduct)
    if (product) product->Equip();
  // Of the kinds that share a slot it knows only the last one.
  for (const std::string_view key :
       {MarketController::keyEquipedCar, MarketController::keyEquipedSkin, MarketController::keyEquipedClothesHead})
    if (const Ref<Product> product = StoredProduct(Load::LoadString(key)); product && !product->equiped)
      product->Equip();
  LoadSequence();
  UpdateWeapon();
  initialized = true;
  SaveEquipProduct();
}

void ProductConfig::EquipForTheFirstTime() {
  const std::vector<Ref<Product>> owned = GetPurchasedProducts();
  // Where several owned products belong to one slot, each replaces the one before, so the last in
  // the list stays.
  for (const Ref<Product>& product : owned)
    if (product->equippable()) EquipProduct(product->subCategoryName, product);
  // Tanks and mechs share the car's place: who calls his vehicle gets a car first.
  const auto car = std::ranges::find(owned, MarketController::keyEquipedCar, &Product::GetEquipedKey);
  if (car != owned.end()) EquipProduct((*car)->subCategoryName, *car);
}

void ProductConfig::LoadSlots() {
  for (const std::string& piece : SplitFilled(std::string(SAVE_EQUIP_PRODUCT), '^')) {
    const std::vector<std::string> parts = SplitFilled(piece, '#');
    const std::optional<SlotType> slot = parts.size() >= 2 ? ReadSlot(parts[0]) : std::nullopt;
    // A well-formed entry whose product can't be found puts null in the slot without a warning;
    // UpdateWeapon may then fill it if it is a weapon slot.
    if (slot) equipedProduct[*slot] = StoredProduct(parts[1]);
    else Log::Warning("A slot of the stored equipment is damaged and stays empty: ", piece);
  }
}

void ProductConfig::LoadSequence() {
  const std::string text = SAVE_EQUIP_SEQUENCE;
  std::vector<SlotType> stored;
  // An unreadable piece is kept as None rather than dropped, so that damage shows up in the
  // comparison below.
  for (const std::string& piece : SplitFilled(text, '#')) stored.push_back(ReadSlot(piece).value_or(SlotType::None));
  // The stored order counts only if it names the same slots equally often. With slots 1, 2 and 3,
  // "3#1#2#" is taken, while "3#1#" and "1#1#2#" leave the present order alone.
  if (std::ranges::is_permutation(stored, _sequenceWeapons)) _sequenceWeapons = stored;
  else if (!text.empty()) Log::Warning("The stored order of the weapons is damaged: ", text);
}

void ProductConfig::UpdateWeapon() {
  for (const SlotType slot : _sequenceWeapons)
    if (!GetEquipedProduct(slot)) MarketController::Equip(GetPurchasedWeapon(ConverctorSlotTypeToCategory(slot)));
}

void ProductConfig::OnPause(bool isPaused) {
  if (isPaused) SaveEquipProduct();
}

void ProductConfig::SaveEquipProduct() {
  if (!initialized) return;  // empty slots would take the place of the stored ones
  std::string slots, sequence;
  // Empty slots are left out of the text, and a slot missing from it is simply not set by
  // LoadSlots.
  for (const auto& [slot, product] : instance->equipedProduct)
    if (product) slots += Join(static_cast<int>(slot), "#", product->id, "^");
  for (const SlotType slot : SequenceWeapons()) sequence += Join(static_cast<int>(slot), "#");
  const StoreTransaction transaction;
  SAVE_EQUIP_PRODUCT = slots;
  SAVE_EQUIP_SEQUENCE = sequence;
}

// --- What is equipped ---

Ref<Product> ProductConfig::GetEquipedProduct(SlotType slot) {
  // Looks up with find, since operator[] would add an entry for each slot asked about. Null means
  // either no entry or an emptied slot.
  const auto found = instance->equipedProduct.find(slot);
  return found == instance->equipedProduct.end() ? nullptr : found->second;
}

Ref<Product> ProductConfig::GetEquipedProductFromMarket(std::string_view subCategory) {
  return GetEquipedProduct(ConverctorCategoryToSlotType(subCategory));
}

// Goes by the stored key, not by the slots, so it can also tell apart kinds that share one slot.
Ref<Product> ProductConfig::GetEquipedProductByKey(std::string_view equipedKey) {
  return GetProduct(Load::LoadString(equipedKey));
}

SlotType ProductConfig::GetEquipedSlotByProduct(const Product& product) {
  for (const auto& [slot, held] : instance->equipedProduct)
    if (held.Get() == &product) return slot;
  return SlotType::None;
}

ProductConfig::Products ProductConfig::GetListEquipedProduct() {
  Products list;
  // Slots contribute only what reports itself equipped; the three supplies folders are then added
  // whole, without that test.
  for (const auto& [slot, product] : instance->equipedProduct)
    if (product && product->Equipped()) list.push_back(product);
  for (const std::string_view folder :
       {MarketController::subCategorySuppliesGrenades, MarketController::subCategorySuppliesMedKits,
        MarketController::subCategorySuppliesBoosts})
    std::ranges::copy(GetProducts(MarketController::categorySupplies, folder), std::back_inserter(list));
  return list;
}

ProductConfig::Products ProductConfig::GetListEquipedAndBrokenProduct() {
  Products broken;
  for (const auto& [slot, product] : instance->equipedProduct)
    if (dynamic_cast<ProductWeapon*>(product.Get()) && product->EquipedAndBroken()) broken.push_back(product);
  return broken;
}

Ref<Product> ProductConfig::GetRandomEquipedWeapon() {
  Products candidates;
  for (const SlotType slot : SequenceWeapons())
    if (slot != SlotType::FifthWeapon && instance->equipedProduct.contains(slot))
      candidates.push_back(GetEquipedProduct(slot));
  return candidates.empty() ? nullptr : Random::Shared().Pick(candidates);
}

// --- Changing it ---

void ProductConfig::EquipProduct(SlotType slot, const Ref<Product>& product) {
  const auto* weapon = dynamic_cast<const ProductWeapon*>(product.Get());
  // Melee weapons, grenades and a null product leave lastEquippedWeapon as it was.
  if (weapon && weapon->weaponTypeSpecific != WeaponTypeSpecific::Melee &&
      weapon->weaponTypeSpecific != WeaponTypeSpecific::Grenades)
    instance->lastEquipedWeapon = product;

  const StoreTransaction transaction;
  // The new Ref is made before the slot is emptied, because the parameter may refer to this very
  // slot; without the copy the product would be lost.
  const Ref<Product> old = std::exchange(instance->equipedProduct[slot], Ref(product));
  if (old) RememberAsLastEquipped(*old);
  SaveEquipProduct();
}

void ProductConfig::EquipProduct(std::string_view subCategory, const Ref<Product>& product) {
  // A subcategory that slotFolders doesn't list lands in SlotType::None, which is a map entry like
  // the others and holds just the last product put there.
  EquipProduct(ConverctorCategoryToSlotType(subCategory), product);
}

void ProductConfig::TakeOutOfSlot(const Product& product) {
  RememberAsLastEquipped(product);
  const SlotType slot = ConverctorCategoryToSlotType(product.subCategoryName);
  if (slot != SlotType::None || GetEquipedProduct(slot).Get() == &product) EquipProduct(slot, nullptr);
}

// Suppose owned A gave way to rental B: EquipProduct noted A under their subcategory. When B ends,
// it is taken off first, its own removal leaves the note untouched, and A is equipped again.
void ProductConfig::OnEndRent(Product& rentdProduct) {
  if (!rentdProduct.Equipped()) return;
  MarketController::UnEquip(rentdProduct);
  MarketController::Equip(LastEquippedInPlaceOf(rentdProduct));
}

// --- Slots ---

void ProductConfig::ChangeSlot(SlotType first, SlotType second) {
  std::vector<SlotType>& sequence = instance->_sequenceWeapons;
  const auto one = std::ranges::find(sequence, first), other = std::ranges::find(sequence, second);
  // Both slots must be in the sequence, or nothing changes: swapping 1 and 3 in 1, 2, 3 gives 3,
  // 2, 1. The new order is stored with the next SaveEquipProduct, not here.
  if (one != sequence.end() && other != sequence.end()) std::iter_swap(one, other);
}

SlotType ProductConfig::GetAllowedSlotTypeForWeapon(WeaponTypeSpecific weaponType) {
  for (const SlotSettings& slot : instance->slotSettings)
    if (std::ranges::count(slot.allowedWeaponTypes, weaponType) > 0) return slot.slotType;
  return SlotType::None;
}

std::vector<WeaponTypeSpecific> ProductConfig::GetAllowedWeaponTypes(SlotType slotType) {
  const auto found = std::ranges::find(instance->slotSettings, slotType, &SlotSettings::slotType);
  return found == instance->slotSettings.end() ? std::vector<WeaponTypeSpecific>() : found->allowedWeaponTypes;
}

bool ProductConfig::ContainsThisTypeOfWeapon(SlotType slotType, WeaponTypeSpecific weaponType) {
  return std::ranges::count(GetAllowedWeaponTypes(slotType), weaponType) > 0;
}

SlotType ProductConfig::ConverctorCategoryToSlotType(std::string_view subCategory) {
  for (const auto& [slot, folder] : slotFolders)
    if (folder == subCategory) return slot;
  return SlotType::None;
}

std::string_view ProductConfig::ConverctorSlotTypeToCategory(SlotType slotType) {
  for (const auto& [slot, folder] : slotFolders)
    if (slot == slotType) return folder;
  return "";
}

// Nothing calls this yet.
SlotType ProductConfig::ConverctorInventorySlotToSlotType(StorageType storage) {
  switch (storage) {
    case StorageType::firstWeapon:
      return SlotType::FirstWeapon;
    case StorageType::secondWeapon:
      return SlotType::SecondWeapon;
    case StorageType::thirdWeapon:
      return SlotType::ThirdWeapon;
    case StorageType::fourthWeapon:
      return SlotType::FourthWeapon;
    case StorageType::meleeWeapon:
      return SlotType::FifthWeapon;
    default:
      return SlotType::None;
  }
}
