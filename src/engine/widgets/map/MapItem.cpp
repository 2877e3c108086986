/*
 * Enabled items enter and leave a list of their thread, which the map views read in each refresh.
 */
#include "engine/widgets/map/MapItem.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/map/MapSheet.h"

DESCRIBE(MapItem, Component) {
  FIELD(type);
  FIELD(depth);
  FIELD(color);
  FIELD(hasCustomColor);
  FIELD(iconScale);
  FIELD(borderScale);
  FIELD(isInteractive);
  FIELD(isOwnPlayer);
  FIELD(isShopExhibit);
  FIELD(role);
}

namespace {
thread_local std::vector<Ref<MapItem>> enabledItems;
}

// This is the live list, not a copy: enabling or disabling an item while looping over it
// invalidates the iterators.
const std::vector<Ref<MapItem>>& MapItem::All() { return enabledItems; }

void MapItem::OnEnable() { enabledItems.push_back(this); }
void MapItem::OnDisable() { std::erase(enabledItems, Ref(this)); }

void MapItem::SetType(std::string_view name) { type = MapSheet::instance ? MapSheet::instance->TypeNamed(name) : 0; }
