#pragma once

#include <string>
#include <vector>

#include "content/ui/Ui.h"

// How keys are shown: alone beside what they press, and all of them in a list.

/// In the middle of the area, as wide as its name.
Widget& AddKeyName(const Area& area, const std::string& key);
/// The same at a corner of something that stays for everybody: only who plays with keys sees it.
void AddKeyCap(const Area& area, const std::string& key);

/// What the keys do here, in columns that are objects below the holder. Those with a frame are fitted to the lines.
void AddKeyList(SceneObject& holder, const std::vector<Area>& columns);
