/*
 * Keeps one shared table of layer names and of layer pairs that pass through each other. A
 * LayerTable fills it, and the functions of Layers then look names, masks and pairs up in it, so
 * the filling has to come first.
 */
#include "engine/physics/Layers.h"

#include <array>

namespace {

struct Table {
  std::array<std::string_view, 32> names{"Default"};
  std::array<LayerMask, 32> strangers{};
  LayerMask queried = Layers::All;
};

/// Filled before the game starts and constant from then on.
Table& TheTable() {
  static Table table;
  return table;
}

}  // namespace

LayerTable::LayerTable(std::initializer_list<Name> names, LayerMask unqueried,
                       std::initializer_list<std::pair<int, LayerMask>> strangers) {
  Table& table = TheTable();
  for (const Name& n : names) table.names.at(n.layer) = n.name;
  table.queried = ~unqueried;
  for (const auto& [layer, others] : strangers) {
    table.strangers.at(layer) |= others;
    // Kept both ways: if layer 3 names 5 as a stranger, the entry of 5 gets bit 3 too, so Meet(3,
    // 5) and Meet(5, 3) agree.
    for (int other = 0; other < 32; ++other)
      if (Layers::Has(others, other)) table.strangers[other] |= Layers::Mask(layer);
  }
}

int Layers::Number(std::string_view name) {
  // Layers without a name hold an empty one, which would otherwise be found here.
  if (name.empty()) return -1;
  const auto& names = TheTable().names;
  for (int layer = 0; layer < 32; ++layer)
    if (names[layer] == name) return layer;
  return -1;
}

std::string_view Layers::Name(int layer) { return layer >= 0 && layer < 32 ? TheTable().names[layer] : ""; }

LayerMask Layers::Mask(std::initializer_list<std::string_view> names) {
  LayerMask mask = None;
  for (std::string_view name : names) mask |= Mask(Number(name));
  return mask;
}

LayerMask Layers::Queried() { return TheTable().queried; }
bool Layers::Meet(int a, int b) { return !Has(TheTable().strangers[a], b); }
