/*
 * Decides ten times a second which chests and item previews the watched player gets to see. A
 * short list of chests around him is rebuilt only when he has moved far enough or a refresh is
 * forced; ShowChest and FindLookedAtPreview then work on that list alone. Both use IsInSight,
 * which looks from the camera and not from the player. GroundBelow and FindNearChest serve the
 * laying and opening of chests.
 */
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/BaseCamera.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/Renderer.h"
#include "foundation/GameLayers.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/ChestItemsPreset.h"
#include "inventory/pickup/LootController.h"
#include "inventory/pickup/LootPickUpUI.h"
#include "inventory/pickup/LootPreviewPool.h"
#include "match/GameController.h"

namespace {

// Height is left out, so a chest on another floor counts as near.
float LevelDistance(Vector3 a, Vector3 b) { return Vector2{a.x - b.x, a.z - b.z}.Length(); }

/// Loot hides no loot, and nothing stands on it.
bool IsLoot(const RayHit& hit) {
  return hit.collider->object.tag == "star" || hit.collider->object.tag == "LootPreview";
}

bool CanPickUpNow() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return player && !player->isDead() && !player->inCar && !LootController::instance->isOpen();
}

}  // namespace

/// Hundreds of chests cost nothing: only those in the neighbourhood are looked at, and not in every frame.
Routine ChestController::ManageChestGraphics() {
  for (;;) {
    co_await Seconds(0.1);
    const Ref<PlayerBehavior> viewer = GameController::instance->TargetedPlayer();
    if (viewer) {
      UpdateListActualChests(viewer->object.Position());
      // The list may be older than the slots, so one freed since the last rebuild is skipped.
      for (const Ref<PoolChest>& slot : listActualChests)
        if (!slot->isFree) ShowChest(*slot->chest, *viewer);
    }
    if (!LootPickUpUI::instance) continue;
    // The preview is sought around the watched player, but only while this game's own player is
    // able to pick something up.
    if (const auto preview = viewer && CanPickUpNow() ? FindLookedAtPreview(*viewer) : nullptr)
      LootPickUpUI::instance->Show(*preview);
    else LootPickUpUI::instance->Hide();
  }
}

void ChestController::UpdateListActualChests(Vector3 viewer) {
  // The flag is read and cleared first, whatever the distance. A chest laid while the viewer
  // stands still enters the list only through this flag.
  if (!std::exchange(_forceRefreshActualChests, false) && LevelDistance(viewer, _listedAround) < _distanceSteps) return;
  _listedAround = viewer;
  listActualChests.clear();
  for (const auto& slot : _listAllChests) {
    BaseChest& chest = *slot->chest;
    if (LevelDistance(chest.position, viewer) < _distanceUpdateListActualChests) {
      listActualChests.push_back(*slot);
    } else {  // he may have left in one leap
      // Hidden here because ShowChest no longer reaches a chest that has dropped off the list.
      chest.ShowChestUI(false);
      if (!chest.alwaysShow && chest.chestType != TypeChest::AIRDROP) chest.HideChestGraphics();
    }
  }
}

void ChestController::ShowChest(BaseChest& chest, const PlayerBehavior& viewer) const {
  const float distance = (chest.position - viewer.object.Position()).Length();
  if (chest.alwaysShow || chest.chestType == TypeChest::AIRDROP || distance <= chestGraphicsDistance)
    chest.ShowChestGraphics();
  else chest.HideChestGraphics();

  const bool isHis = chest.belongingToTheTeam == Team::None || chest.belongingToTheTeam == viewer.localTeam();
  // The ray is cast last, only for a chest that passes the other tests. One without a
  // chestItemsPreset needs no clear sight.
  chest.ShowChestUI(distance <= chestUIDistance && isHis && !viewer.inCar && !viewer.isDead() &&
                    (!chest.chestItemsPreset || IsInSight(chest.chestItemsPreset->object, layersMaskChest)));
}

bool ChestController::IsInSight(const SceneObject& target, LayerMask layers) const {
  const Ref<SceneObject> pivot = BaseCamera::pivot();
  if (!pivot) return false;
  const Vector3 way = target.Position() - pivot->Position();
  // The ray runs one unit past the target, so 4 away means a ray of 5. The loop relies on hits
  // sorted from near to far. The target is tested before other loot, and if it is not hit at all
  // it counts as unseen.
  for (const RayHit& hit : Physics::CastRayThrough(pivot->Position(), way, way.Length() + 1, layers)) {
    if (&hit.collider->object == &target) return true;
    if (!IsLoot(hit)) return false;
  }
  return false;
}

Ref<LootPreviewItem> ChestController::FindLookedAtPreview(const PlayerBehavior& viewer) const {
  constexpr float betterWeaponReach = 1.2f;
  Ref<LootPreviewItem> found;
  float nearest = Infinity;
  for (const Ref<PoolChest>& slot : listActualChests)
    for (const Ref<LootPreviewItem>& preview : slot->chest->itemPreviews) {
      const Vector3 way = preview->object.Position() - viewer.object.Position();
      const float distance = way.Length();
      // A better weapon within 1.2 wins over whatever was found before, without regard to view or
      // distance. It then sets the mark: after one at 1.1, an ordinary preview must be nearer than
      // that and pass all its tests to replace it.
      const bool isCandidate = slot->chest->chestType == TypeChest::PreviewBetterWeapon
                                   ? distance <= betterWeaponReach
                                   : distance <= previewUIDistance && distance < nearest && preview->rendererItem &&
                                         preview->rendererItem->IsVisible() &&
                                         Angle(viewer.object.Forward(), way) < _angelToSeeLootPreview &&
                                         IsInSight(preview->object, layersMaskItemPreview);
      if (!isCandidate) continue;
      found = preview;
      nearest = distance;
    }
  return found;
}

Ref<Texture> ChestController::GetGlossTexture(RareType rarity) const {
  const size_t index = static_cast<size_t>(rarity);
  // A rarity beyond the list gives no texture; a negative one turns into a huge index and ends the
  // same way.
  return index < itemGloss.size() ? itemGloss[index] : nullptr;
}

/// On water it floats, also for who swims: he lies below the surface.
Vector3 ChestController::GroundBelow(Vector3 position) const {
  constexpr LayerMask water = GameLayers::Of(GameLayers::Water);
  constexpr float deepest = 2, draught = 0.15f;
  // Starts one unit up, so that a point slightly below the ground still finds it.
  Vector3 from = position + Vector3::Up;
  for (const RayHit& hit : Physics::CastRayThrough(position, Vector3::Up, deepest, water))
    if (hit.collider->IsTrigger()) from = hit.point + Vector3::Up * draught;
  for (const RayHit& hit : Physics::CastRayThrough(from, -Vector3::Up, 100, layersMaskChest | water)) {
    const bool isAfloat = hit.collider->object.Layer() == GameLayers::Water;
    if (!IsLoot(hit)) return hit.point - Vector3::Up * (isAfloat ? draught : 0);
  }
  // With nothing but loot, or nothing at all, within 100 below, the place stays as given.
  return position;
}

std::vector<Ref<BaseChest>> ChestController::FindNearChest() const {
  // Call it only while there is a targeted player. Opened and local chests stay in the result, so
  // the caller has to sift them out.
  const Vector3 viewer = GameController::instance->TargetedPlayer()->object.Position();
  std::vector<Ref<BaseChest>> chests = Chests();
  std::erase_if(chests, [&](const auto& chest) {
    return !dynamic_cast<RAVLOChest*>(chest.Get()) || (chest->position - viewer).Length() > maxDistanceOpenChest;
  });
  return chests;
}
