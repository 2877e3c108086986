/*
 * Gathers the rows of all product tables into one list and declares an asset for each. The tables
 * push entries through Catalogue::Add, the content group calls what each entry declares, and Fill
 * then copies offer and perk into the product before the kind's own build runs.
 */
#include "catalogue/products/MarketProductsHierarchy.h"
#include "content/catalogue/Offer.h"
#include "foundation/ZAVExtensions.h"

std::string Offer::Model() const { return ZAVExtensions::GetMaterialName(looksLike.empty() ? id : looksLike); }

/// There the best of all comes by air alone.
Offer Offer::Twin() const {
  const RareType found = rare == RareType::Legendary ? RareType::Airdrop : rare;
  // Level and cost are not passed on, so a twin has level 1 and is not sold, whatever the original
  // costs.
  return {.id = "RAVLO_" + id, .title = title, .info = info, .rare = found, .looksLike = id};
}

const std::vector<CatalogueEntry>& Catalogue::All() {
  static const Catalogue all = [] {
    Catalogue catalogue;
    // This order is the order of the shop: an entry's place in the list becomes its sortWeight, so
    // a row put in between moves all later ones.
    for (const auto add : {AddWeapons, AddSupplies, AddWearables, AddVehicles}) add(catalogue);
    return catalogue;
  }();
  return all._entries;
}

void Catalogue::Fill(Product& product, const Offer& offer, const Perk& perk, std::size_t place) {
  product.id = offer.id;
  product.nameForAnalytics = offer.title.english;
  product.texture = product.preview = offer.Model();
  product.rare = offer.rare;
  product.level = offer.level;
  product.price = offer.cost.amount;
  product.priceIn = offer.cost.money;
  product.availableForBuy = offer.cost.isOffered;
  product.sortWeight = static_cast<float>(place);
  product.chestPresetPoint = ChestPresetPoint::Small;
  // Without a perk the fields below keep their defaults. Whatever every product needs belongs
  // above this line.
  if (perk.buff.buffType == BuffType::None) return;
  product.listBuffs = {perk.buff};
  product.perkDestriptionID = Join("Market/", offer.id, "_perk");
  product.perkIconID = "star";
}

CONTENT_GROUP() {
  for (const CatalogueEntry& entry : Catalogue::All()) entry.declare(content);
}

ASSET(MarketProductsHierarchy, "MarketFolders") {
  // In each row the second name is one of the folders listed after it. A folder may stand in
  // several rows, as "Rifles" does.
  asset.marketCategories = {
      {"Weapons", "Rifles", {"Rifles", "Shotguns", "SniperRifles", "Pistols", "Melee"}},
      {"Supplies", "Grenades", {"Grenades", "MedKits", "Boosts", "Chests"}},
      {"Armor", "Body", {"Body", "Hats"}},
      {"Clothes", "ClothesBody", {"ClothesHead", "ClothesBody", "ClothesLeg", "ClothesFoot"}},
      {"Looks", "Male", {"Male", "Female"}},
      {"Rides", "Cars", {"Cars", "Bikes", "Tanks", "Titans"}},
      {"Hidden", "Hidden", {"Hidden", "Upgrades", "VehicleSkins", "FreeVehicleUpgrades"}},
      {"RAVLO", "Rifles", {"Melee", "Pistols", "Rifles", "SniperRifles", "Grenades", "Hats", "Body", "Hidden"}},
  };
}
