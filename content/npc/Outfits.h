#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Ref.h"

class Mesh;

/// What the computer's people wear, each a mesh for a whole figure: "Clerk", "Thug", "Policeman" …
std::vector<Ref<Mesh>> AllOutfits();
/// Its place among all. Throws for an unknown name.
int OutfitNumber(std::string_view name);
Ref<Mesh> Outfit(std::string_view name);
/// With which voice cries who wears it (content/combatants/Voice.h).
int VoiceIn(std::string_view outfit);
std::vector<int> VoicesInAllOutfits();
