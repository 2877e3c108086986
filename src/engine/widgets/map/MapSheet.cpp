/*
 * Looks up kinds by number or by name with a linear search, in which the first of several equal
 * ones wins.
 */
#include "engine/widgets/map/MapSheet.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/picture/Texture.h"
#include "engine/widgets/Atlas.h"

DESCRIBE_RECORD(MapKind) {
  FIELD(type);
  FIELD(name);
  FIELD(sprite);
  FIELD(color);
  FIELD(border);
}

DESCRIBE(MapSheet, Component) {
  FIELD(picture);
  FIELD(ground);
  FIELD(atlas).Required();
  FIELD(kinds);
  FIELD(iconSize);
  FIELD(backing);
  FIELD(backingColor);
  FIELD(figureShare);
}

thread_local Ref<MapSheet> MapSheet::instance;

// The pointer leads into kinds, so it must not be kept across a change of that vector.
const MapKind* MapSheet::KindOf(int type) const {
  const auto kind = std::ranges::find(kinds, type, &MapKind::type);
  return kind != kinds.end() ? &*kind : nullptr;
}

int MapSheet::TypeNamed(std::string_view name) const {
  const auto kind = std::ranges::find(kinds, name, &MapKind::name);
  return kind != kinds.end() ? kind->type : 0;
}
