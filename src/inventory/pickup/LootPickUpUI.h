#pragma once

#include "controls/buttons/TouchButtonDelayed.h"
#include "engine/core/SceneObject.h"

class ItemPreviewInfo;
class LootPreviewItem;

/// Describes the item that the player looks at, with a line from the panel to where it lies.
class LootPickUpUI : public Component {
 public:
  /// None in a scene without a HUD.
  static thread_local Ref<LootPickUpUI> instance;

  Ref<ItemPreviewInfo> itemPreviewInfo;
  Ref<SceneObject> lineStartAtInterface;
  float startPositionOffset = 1;  // of the line, in front of the camera

  void Show(LootPreviewItem& preview);
  void Hide() { object.SetActive(false); }
  void PickUp();

  void Wake() override { instance = this; }
  void LateUpdate() override;
  void OnDisable() override;

 private:
  Ref<LootPreviewItem> currentLootPreviewItem;
};

class ButtonPickUpLoot : public TouchButtonDelayed {
 public:
  Ref<LootPickUpUI> _lootPickUpUI;

 protected:
  void SetClicked() override { _lootPickUpUI->PickUp(); }
};
