#pragma once

#include <optional>
#include <string_view>

#include "inventory/items/ItemBase.h"

/// Items as text, on their way to other players. Only what differs between two items of one product travels, and not
/// the rounds in a magazine:
///
///   ItemAmmoRPCExporter+RAVLO_ammoRifle?60?LOOT_9?90?60?2?$
class ItemFactoryRPCExporter {
 public:
  /// No larger stack can be read. Far above any real one, and far from overflowing when stacks are added up.
  static constexpr int MostUnits = 1'000'000;
  /// In one text, and in one chest.
  static constexpr int MostItems = 200;

  /// None among them is left out.
  static std::string ConvectorListItemsToString(const ItemList& listItems);
  static std::string ConvectorItemToString(const ItemPtr& item) { return ConvectorListItemsToString({item}); }

  /// All or nothing: a text with anything wrong in it gives none, and a line in the log.
  static std::optional<ItemList> ConvectorStringToListItems(std::string_view text);
  /// The first; none for an empty or a damaged text.
  static ItemPtr ConvectorStringToItem(std::string_view text);
};
