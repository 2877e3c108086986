/*
 * Answers for an item's colour, texts and ids, the texts by asking its product and falling back to
 * Id without one. A unique id is made when it is first asked for and kept until another is set.
 */
#include "inventory/items/ItemBase.h"

#include "backend/ZAVServer.h"
#include "engine/network/NetPlayer.h"
#include "foundation/widgets/RAVLOColors.h"

const std::string& ItemBase::UniqueId() const {
  if (_uniqueId.empty()) _uniqueId = ItemUniqueIdGenerator::GetNextPlayerUniqueId();
  return _uniqueId;
}

Color ItemBase::Color() const { return RAVLOColors::Get(Join("RareType_", RaryType)); }

std::string ItemBase::GetLocalizationTitle() const { return Prototype ? Prototype->GetLocalizationTitle() : Id; }

std::string ItemBase::GetLocalizationCategory() const { return Prototype ? Prototype->GetLocalizationCategory() : Id; }

std::string ItemBase::GetLocalizationInfo() const { return Prototype ? Prototype->GetLocalizationInfo() : Id; }

std::string ItemBase::ToString() const { return Join(Id, "_", Type, "_", RaryType); }

std::string ItemUniqueIdGenerator::GetNextPlayerUniqueId() {
  static thread_local int count = 0;
  // Whom the backend does not know yet is told from the others by his number in the room.
  const std::string player = ZAVServer::idPlayer.empty() ? Join("R", NetPlayer::Me().Number()) : ZAVServer::idPlayer;
  // The count goes up before it is used. Number 3 in the room, still without a backend id, gets
  // PLR_R3_1 first and PLR_R3_2 next.
  return Join("PLR_", player, "_", ++count);
}

std::string ItemUniqueIdGenerator::GetNextLootUniqueId() {
  static thread_local int count = 0;
  return Join("LOOT_", ++count);
}
