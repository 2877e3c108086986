/*
 * Writes items as text and builds them again from text that other players sent. Writing finds the
 * exporter by the exact class of the item, reading by the name in front of the record; both then
 * pass through the common fields and on to those of the class. Fields have no names, so OwnFields
 * and SetFields must keep the same order and change together. Each level has its own separator: $
 * ends a record, + ends the exporter's name, ? parts fields, / parts lists and a comma parts the
 * fields of an attachment. Whatever does not fit throws DamagedItemText, which makes the whole
 * list none.
 */
#include "inventory/items/ItemFactoryRPCExporter.h"

#include <typeindex>

#include "engine/core/Log.h"
#include "engine/text/Split.h"
#include "inventory/items/ItemWeapon.h"
#include "inventory/items/ProductItemConverter.h"

namespace {

// Means bad input only. An item class without an exporter throws std::logic_error instead, which
// nothing here catches.
struct DamagedItemText : std::runtime_error {
  using runtime_error::runtime_error;
};

/// The pieces of a text, one after the other; empty ones do not count.
class ItemFields {
 public:
  ItemFields(std::string_view text, char separator) : _fields(SplitFilled(text, separator)) {}

  bool AtEnd() const { return _index == _fields.size(); }
  // The reference points into these fields, and holds only as long as they live.
  const std::string& Text() {
    if (AtEnd()) throw DamagedItemText("a field is missing");
    return _fields[_index++];
  }
  int Number(int least = 0, int most = ItemFactoryRPCExporter::MostUnits) {
    const std::optional<int> number = ReadInt(Text());
    if (!number || *number < least || *number > most) throw DamagedItemText("a number is none, or out of range");
    return *number;
  }
  float Fraction() {
    const std::optional<float> number = ReadFloatWithComma(Text());
    // Asked this way round, it also refuses NaN, for which both comparisons are false.
    if (!number || !(*number >= 0 && *number <= 1)) throw DamagedItemText("a fraction is none, or out of range");
    return *number;
  }
  template <typename E>
  E Member() {
    // Checked before the cast, so that no number without a member becomes an E.
    const int number = Number();
    if (!MembersOf(E{}).Has(number)) throw DamagedItemText("a kind is unknown");
    return static_cast<E>(number);
  }

 private:
  std::vector<std::string> _fields;
  size_t _index = 0;
};

template <typename... Values>
std::string Separated(const char* separator, const Values&... values) {
  // The last value gets a separator too: 60 and 2 become "60?2?". So texts can simply be joined,
  // and the empty piece at the end is skipped in reading.
  return (Join(values, separator) + ...);
}

// --- What each class of item writes after the common fields, and reads again ---

std::string CommonFields(const ItemBase& item, const char* separator) {
  return Separated(separator, item.Id, item.Count(), item.UniqueId());
}

template <typename T>
std::shared_ptr<T> ReadCommonFields(ItemFields& fields) {
  // The item is built from its product first, so what the text leaves out comes from the
  // catalogue. The cast refuses, for example, ammunition under the helmet exporter.
  const auto item = ItemAs<T>(ProductItemConverter::Make(fields.Text()));
  if (!item) throw DamagedItemText("a product is unknown, or of another kind");
  item->SetCount(fields.Number());
  const std::string& uniqueId = fields.Text();
  // We pass it on, where it could break our own texts.
  constexpr std::size_t longestId = 40;
  // $ and + need no check: the text was already split by them on its way here.
  if (uniqueId.size() > longestId || uniqueId.find_first_of("?,/") != std::string::npos)
    throw DamagedItemText("a unique id is too long, or holds a separator");
  item->SetUniqueId(uniqueId);
  return item;
}

std::string OwnFields(const ItemOne&) { return {}; }
void SetFields(ItemOne&, ItemFields&) {}

std::string OwnFields(const ItemWearable& item) { return Separated("?", item.CurrStrength, item.ReduceProcent); }
void SetFields(ItemWearable& item, ItemFields& fields) {
  item.CurrStrength = fields.Number(-ItemFactoryRPCExporter::MostUnits);
  item.ReduceProcent = fields.Fraction();
}

std::string OwnFields(const ItemConsumable& stack) { return Separated("?", stack.MaxCountInCell, stack.Count()); }
// The count was among the common fields already and comes a second time here. Both must be read to
// keep the place, and the second one stays.
void SetFields(ItemConsumable& stack, ItemFields& fields) {
  stack.MaxCountInCell = fields.Number(1);
  stack.SetCount(fields.Number());
}

std::string OwnFields(const ItemAmmo& ammo) {
  // The cast picks the overload for plain stacks; without it this function would call itself for
  // ever.
  return OwnFields(static_cast<const ItemConsumable&>(ammo)) + Separated("?", static_cast<int>(ammo.WeaponAmmoType));
}
void SetFields(ItemAmmo& ammo, ItemFields& fields) {
  SetFields(static_cast<ItemConsumable&>(ammo), fields);
  ammo.WeaponAmmoType = fields.Member<WeaponAmmoType>();
}

std::string OwnFields(const ItemWeaponUpgrade& upgrade) { return ToText(static_cast<int>(upgrade.WeaponUpgradeType)); }
void SetFields(ItemWeaponUpgrade& upgrade, ItemFields& fields) {
  upgrade.WeaponUpgradeType = fields.Member<WeaponUpgradeType>();
}

// With a magazine of 30, ammunition kind 2, shooting types 1 and 0 and one empty slot this gives
// "30?2?2?1/0/?1?null/". The null keeps the last field from being empty, as the reader expects a
// text there whenever there are slots. Attachments use commas, since a ? would be split together
// with the fields of the weapon.
std::string OwnFields(const ItemWeapon& weapon) {
  std::string shootingTypes, upgrades;
  for (const ShootingType type : weapon.SupportedShootingTypes) shootingTypes += Separated("/", static_cast<int>(type));
  for (const auto& [type, upgrade] : weapon.Upgrades)
    upgrades += Separated("/", upgrade ? CommonFields(*upgrade, ",") + OwnFields(*upgrade) : "null");
  return Separated("?", weapon.MaxChargerAmmo, static_cast<int>(weapon.WeaponAmmoType),
                   weapon.SupportedShootingTypes.size(), shootingTypes, weapon.Upgrades.size()) +
         upgrades;
}

void SetUpgrades(ItemWeapon& weapon, ItemFields slots) {
  // An attachment that comes with the product, and was taken off, must not grow back.
  for (auto& slot : weapon.Upgrades) slot.upgrade = nullptr;
  while (!slots.AtEnd()) {
    const std::string& slot = slots.Text();
    if (slot == "null") continue;
    ItemFields fields(slot, ',');
    const auto upgrade = ReadCommonFields<ItemWeaponUpgrade>(fields);
    SetFields(*upgrade, fields);
    // The slot is found by the attachment's own type. One that has no slot on this weapon is left
    // out, without an error.
    weapon.AddUpgrade(upgrade);
  }
}

void SetFields(ItemWeapon& weapon, ItemFields& fields) {
  weapon.MaxChargerAmmo = fields.Number();
  weapon.WeaponAmmoType = fields.Member<WeaponAmmoType>();
  // With no types their field is empty and was skipped in splitting, so it must not be asked for;
  // the types of the product then stay. Otherwise their order counts, since the first one is in
  // use.
  if (const int count = fields.Number(0, std::ssize(MembersOf(ShootingType()).All()))) {
    ItemFields types(fields.Text(), '/');
    weapon.SupportedShootingTypes.clear();
    for (int i = 0; i < count; ++i) weapon.SupportedShootingTypes.push_back(types.Member<ShootingType>());
  }
  if (fields.Number() > 0) SetUpgrades(weapon, ItemFields(fields.Text(), '/'));
}

// --- The exporters: one for each class, known to other players by its name ---

struct ItemRPCExporter {
  std::string_view name;
  std::type_index itemClass;
  std::string (*ItemToString)(const ItemBase&);
  ItemPtr (*StringToItem)(ItemFields);
};

template <typename T>
ItemRPCExporter ExporterOf(std::string_view name) {
  // The static_cast holds because the writer picks an exporter only when the class of the item is
  // exactly T. Classes without an overload of their own use that of their nearest base, as
  // grenades do with ItemConsumable.
  return {name, typeid(T),
          [](const ItemBase& item) { return CommonFields(item, "?") + OwnFields(static_cast<const T&>(item)); },
          [](ItemFields fields) -> ItemPtr {
            const auto item = ReadCommonFields<T>(fields);
            SetFields(*item, fields);
            return item;
          }};
}

// A new item class needs an entry, even if its base has one, because classes are compared exactly.
// The names are part of the text, so both sides must agree on them.
const ItemRPCExporter Exporters[] = {
    ExporterOf<ItemOne>("ItemOneRPCExporter"),
    ExporterOf<ItemArmor>("ItemArmorRPCExporter"),
    ExporterOf<ItemHelmet>("ItemHelmetRPCExporter"),
    ExporterOf<ItemWeapon>("ItemWeaponRPCExporter"),
    ExporterOf<ItemWeaponUpgrade>("ItemWeaponUpgradeRPCExporter"),
    ExporterOf<ItemConsumable>("ItemConsumableRPCExporter"),
    ExporterOf<ItemAmmo>("ItemAmmoRPCExporter"),
    ExporterOf<ItemGrenade>("ItemGrenadeRPCExporter"),
    ExporterOf<ItemConsumableCooldown>("ItemConsumableCooldownRPCExporter"),
};

ItemPtr ReadItemRecord(ItemFields record) {
  const auto exporter = std::ranges::find(Exporters, record.Text(), &ItemRPCExporter::name);
  if (exporter == std::end(Exporters)) throw DamagedItemText("an exporter is unknown");
  return exporter->StringToItem(ItemFields(record.Text(), '?'));
}

}  // namespace

std::string ItemFactoryRPCExporter::ConvectorListItemsToString(const ItemList& listItems) {
  std::string text;
  for (const ItemPtr& held : listItems) {
    if (!held) continue;
    const ItemBase& item = *held;
    const auto exporter = std::ranges::find(Exporters, std::type_index(typeid(item)), &ItemRPCExporter::itemClass);
    if (exporter == std::end(Exporters)) throw std::logic_error(Join("no exporter writes the item ", item.ToString()));
    text += Join(exporter->name, "+", exporter->ItemToString(item), "$");
  }
  return text;
}

std::optional<ItemList> ItemFactoryRPCExporter::ConvectorStringToListItems(std::string_view text) {
  try {
    ItemList items;
    for (ItemFields records(text, '$'); !records.AtEnd();) {
      // Asked before the next record is read: 200 items pass, and a 201st makes the whole text
      // fail.
      if (std::ssize(items) == MostItems) throw DamagedItemText("there are more than a chest holds");
      items.push_back(ReadItemRecord({records.Text(), '+'}));
    }
    return items;
  } catch (const DamagedItemText& damage) {
    Log::Warning("Items that another player sent were dropped: ", damage.what(), ".");
    return std::nullopt;
  }
}

ItemPtr ItemFactoryRPCExporter::ConvectorStringToItem(std::string_view text) {
  const std::optional<ItemList> items = ConvectorStringToListItems(text);
  return items && !items->empty() ? items->front() : nullptr;
}
