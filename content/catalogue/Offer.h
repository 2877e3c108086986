#pragma once

#include <string>
#include <vector>

#include "buffs/kinds/BuffParameters.h"
#include "catalogue/products/Product.h"
#include "content/Builder.h"
#include "content/texts/Texts.h"
#include "engine/text/Text.h"

/// The tables of this folder are the one source of products. Assets, served tables, texts and pictures are made of
/// their rows, and whoever builds a template for a product loops over them.

struct Cost {
  int amount = 0;
  MoneyType money = MoneyType::Cash;
  bool isOffered = true;
};
constexpr Cost InCash(int amount) { return {amount, MoneyType::Cash}; }
constexpr Cost InGold(int amount) { return {amount, MoneyType::Gold}; }
inline constexpr Cost Free{};  // every player has it
inline constexpr Cost NotSold{.isOffered = false};

/// What every row begins with.
struct Offer {
  std::string id;
  Words title;
  Words info;
  RareType rare = RareType::Common;
  int level = 1;  // from which it is sold
  Cost cost = NotSold;
  std::string looksLike = {};  // the id of another product, whose model it has

  /// The name of its model and picture. Twins and the levels of an upgrade share theirs.
  std::string Model() const;
  bool IsTwin() const { return id.starts_with("RAVLO_"); }
  /// The same thing as it is found in a battle royale.
  Offer Twin() const;
};

/// The rows, and behind them each once more as it is found in a battle royale.
template <typename Row>
std::vector<Row> WithTwins(std::vector<Row> rows) {
  for (Row row : std::vector(rows)) {
    row.offer = row.offer.Twin();
    rows.push_back(row);
  }
  return rows;
}

/// Something that a product does for whoever carries it.
struct Perk {
  BuffParameters buff;
  Words words;
};

/// A product whose asset is still to be built.
struct CatalogueEntry {
  std::string folder;  // such as "Weapons/Rifles"
  Offer offer;
  Words perk;
  std::function<void(ContentBuilder&)> declare;
};

/// Collects the rows of all tables.
class Catalogue {
 public:
  /// In the order of the shop.
  static const std::vector<CatalogueEntry>& All();

  /// `build` adds what is the kind's own to an asset that has what the offer says.
  template <typename Kind, typename Build>
  void Add(const std::string& folder, const Offer& offer, Build build, const Perk& perk = {}) {
    const auto fill = [=, place = _entries.size()](Kind& product) {
      Fill(product, offer, perk, place);
      build(product);
    };
    const std::string path = Join("Product/", folder, "/", offer.id);
    _entries.push_back(
        {folder, offer, perk.words, [=](ContentBuilder& content) { content.AddAsset<Kind>(path, fill); }});
  }

 private:
  static void Fill(Product& product, const Offer& offer, const Perk& perk, std::size_t place);

  std::vector<CatalogueEntry> _entries;
};

void AddWeapons(Catalogue& catalogue);
void AddSupplies(Catalogue& catalogue);
void AddWearables(Catalogue& catalogue);
void AddVehicles(Catalogue& catalogue);
