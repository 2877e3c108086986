#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>
#include <utility>

/// One bit for each layer: `|` joins masks, `~` gives all others.
using LayerMask = uint32_t;

/// The layers that scene objects stand on, 0 to 31, by name. The game declares them with a LayerTable.
class Layers {
 public:
  static constexpr LayerMask None = 0;
  static constexpr LayerMask All = ~0u;

  static constexpr LayerMask Mask(int layer) { return layer >= 0 && layer < 32 ? 1u << layer : None; }
  /// Names that nobody knows add nothing.
  static LayerMask Mask(std::initializer_list<std::string_view> names);
  static constexpr bool Has(LayerMask mask, int layer) { return (mask & Mask(layer)) != 0; }

  /// -1 for a name that nobody knows.
  static int Number(std::string_view name);
  /// Empty for a layer without one.
  static std::string_view Name(int layer);
  /// What queries look at when they are given no mask.
  static LayerMask Queried();
  /// Whether colliders of these layers touch each other.
  static bool Meet(int a, int b);
};

/// Declares the layers, once and before the game starts, as a constant in some .cpp.
struct LayerTable {
  struct Name {
    int layer;
    std::string_view name;
  };
  /// `unqueried` are left out of queries that give no mask. All layers meet but the pairs of `strangers`.
  LayerTable(std::initializer_list<Name> names, LayerMask unqueried,
             std::initializer_list<std::pair<int, LayerMask>> strangers);
};
