#pragma once

#include <string>

#include "content/ui/Ui.h"

// How keys are shown: alone beside what they press, and all of them in a list.

/// In the middle of the area, as wide as its name.
Widget& AddKeyName(const Area& area, const std::string& key);
/// The same at a corner of something that stays for everybody: only who plays with keys sees it.
void AddKeyCap(const Area& area, const std::string& key);

enum class KeyList : uint8_t {
  Match,
  World,  // the same, and what only a large level has
  Race,
  All
};
/// What the keys do. The lines move together where the columns are low.
void AddKeyList(std::vector<Area> columns, KeyList list = KeyList::World);
