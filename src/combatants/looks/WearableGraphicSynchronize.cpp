/*
 * Carries the skin and the worn ids from a character's owner to his copies on other devices. The
 * owner writes one property for each slot; a copy runs FollowOwner while it is enabled, compares
 * what is published with what it has on, and redresses only on a difference. Ids for slots pass
 * through GetID, which may put a fixed look in place of the published one. As state is read rather
 * than awaited as an event, a copy that is enabled late catches up on its first pass.
 */
#include "combatants/looks/WearableGraphicSynchronize.h"

#include <algorithm>

#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/looks/WearableGrapichInitialisation.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "foundation/start/Device.h"
#include "match/GameController.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"

DESCRIBE_RECORD(WearableGraphicSynchronize::CustomGraphicConfig) {
  FIELD(type);
  FIELD(customGraphicLinks);
}
DESCRIBE(WearableGraphicSynchronize, Component) {
  wakeOrder(1);  // after the player, who has to know whose he is
  FIELD(player).Required();
  FIELD(wearableGraphicManager).Required();
  FIELD(_zombieMercenaryConfig);
}

void WearableGraphicSynchronize::Wake() {
  // Set before the defaults are shown, because the names of the looks depend on it.
  wearableGraphicManager->graphicType =
      player->isMine() ? GraphicLinks::GraphicType::Better : GraphicLinks::GraphicType::Default;
  wearableGraphicManager->ShowDefaultGraphic();
}

// --- The owner tells ---

void WearableGraphicSynchronize::SetToProps(const WearableGraphicConfig& slot) {
  // An empty id is written too; that is how copies learn that a slot was emptied.
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), WearableGrapichInitialisation::GetKeyMesh(slot.type), slot.id);
}

void WearableGraphicSynchronize::SetAllToProps() {
  for (const WearableGraphicConfig& slot : wearableGraphicManager->config) SetToProps(slot);
}

// --- His copies follow ---

void WearableGraphicSynchronize::OnEnable() {
  if (!player->isMine()) _following = StartRoutine(FollowOwner());
}

Routine WearableGraphicSynchronize::FollowOwner() {
  for (;; co_await Seconds(1)) {
    if (const std::string skin = Published(PlayerPropsKeys::skin); skin != player->equipedSkinID)
      player->SetSkinFromProps(skin);
    for (const WearableGraphicConfig& slot : wearableGraphicManager->config) {
      // With a minimum of 2, a device of index 2 still shows the slot and one of index 3 skips it.
      if (slot.minIndexWeakDevice < Device::indexWeakDevice()) continue;
      if (const std::string id = GetID(slot.type); id != slot.id) wearableGraphicManager->ShowGraphic(slot.type, id);
    }
  }
}

std::string WearableGraphicSynchronize::GetID(WearableGraphicType type) const {
  const auto fixed = std::ranges::find(_zombieMercenaryConfig, type, &CustomGraphicConfig::type);
  // Until a match exists the published id counts, even for a foe; a later pass then changes to the
  // fixed look.
  if (fixed != _zombieMercenaryConfig.end() && GameController::instance &&
      !GameController::IsPlaying(TypeGame::Zombie) && !player->IsTeammate())
    return fixed->customGraphicLinks;
  return Published(WearableGrapichInitialisation::GetKeyMesh(type));
}

std::string WearableGraphicSynchronize::Published(std::string_view key) const {
  // An id of 100 characters passes; one of 101 counts as nothing worn.
  constexpr std::size_t longestId = 100;
  std::string id = NetPlayerExtentions::GetValueByKey(Room::Player(player->ownerId()), key, std::string());
  return id.size() <= longestId ? id : "";
}
