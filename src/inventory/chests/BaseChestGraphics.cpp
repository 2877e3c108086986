/*
 * Shows a chest's model, the previews of its items and its list on the HUD, all of them borrowed
 * and given back. UpdateChestGraphics is the common path: it refreshes the list, returns the old
 * previews and lays out new ones if there is a model to lay them on. The model and the HUD list
 * are switched separately, by ShowChestGraphics and HideChestGraphics and by ShowChestUI.
 */
#include <ranges>

#include "engine/maths/Random.h"
#include "foundation/runtime/PoolManager.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/ChestItemsPreset.h"
#include "inventory/pickup/ItemContainerUI.h"
#include "inventory/pickup/LootPreviewPool.h"

void BaseChest::ShowChestGraphics() {
  if (chestItemsPreset || !PoolManager::instance) return;
  ChestController& controller = *ChestController::instance;
  // Remembered because the name depends on fields that may change while the model is out, and the
  // model must go back to the pool it came from.
  _shownPreset = GetChestItemsPresetName();
  chestItemsPreset = PoolManager::instance->TakeFromPool<ChestItemsPreset>(_shownPreset, &controller.object);
  if (!chestItemsPreset) return;
  SceneObject& model = chestItemsPreset->object;
  model.SetPose(controller.GroundBelow(position), rotation);
  model.SetLocalScale(Vector3::One);
  model.SetActive(true);
  OnChestBecameVisible(true);
  UpdateChestGraphics();
}

void BaseChest::HideChestGraphics() {
  if (!chestItemsPreset) return;
  OnChestBecameVisible(false);
  HidePreviews();
  PoolManager::instance->ReturnToPool(_shownPreset, std::exchange(chestItemsPreset, nullptr)->object);
}

void BaseChest::UpdateChestGraphics() {
  if (containerUI) containerUI->RefreshChestInfo();
  HidePreviews();
  if (!chestItemsPreset || !showLootPreviews()) return;
  // A model with 8 points shows at most 13 items; further ones stay in listItem unseen.
  constexpr std::size_t strewnAround = 5;  // beside those that have a place
  for (const ItemPtr& item : listItem | std::views::take(chestItemsPreset->itemPoints().size() + strewnAround))
    ShowPreview(item);
}

void BaseChest::ShowPreview(const ItemPtr& item) {
  // A reference into the item, so a point once found stays its own when the previews are rebuilt.
  // An index that this model has no point for is replaced.
  int& index = item->chestPreviewPointIndex;
  const auto points = chestItemsPreset->itemPoints();
  if (index < 0 || index >= std::ssize(points)) index = chestItemsPreset->FindFreePoint(*item, listItem);
  const Ref<LootPreviewItem> preview = LootPreviewPool::instance().Get(*item);
  if (!preview) return;
  preview->previewItem = item;
  preview->BaseChest = this;
  GetOnCreateCallback(*preview);

  if (index >= 0) {
    preview->object.SetPose(points[index]->Position(), points[index]->Rotation());
  } else {
    // The height is dropped, so the item lies within 2 units of the model to the side: (0.5, 0.3,
    // -0.4) becomes an offset of (1, 0, -0.8).
    const Vector3 way = Random::Shared().InUnitBall() * 2;
    preview->object.SetPose(chestItemsPreset->object.Position() + Vector3{way.x, 0, way.z},
                            Random::Shared().Pick(points)->Rotation());
  }
  preview->object.SetActive(true);
  itemPreviews.push_back(preview);
}

void BaseChest::HidePreviews() {
  for (const auto& preview : std::exchange(itemPreviews, {}))
    if (preview) LootPreviewPool::instance().Return(*preview);
}

void BaseChest::ShowChestUI(bool isNear) {
  // Telling it the same thing twice does nothing, so the chest stands in chestsNear only once.
  if (std::exchange(_isNear, isNear) == isNear) return;
  auto& chestsNear = ChestController::instance->chestsNear;
  if (isNear) {
    chestsNear.push_back(this);
    if (!showLootPreviews() && NearbyContainers::instance) containerUI = NearbyContainers::instance->Take(*this);
  } else {
    std::erase(chestsNear, Ref(this));
    if (containerUI) NearbyContainers::instance->Return(*std::exchange(containerUI, nullptr));
  }
}
