#pragma once

#include <deque>
#include <map>

#include "engine/core/Component.h"
#include "inventory/items/ItemBase.h"

class BaseChest;
class Material;
class Renderer;

/// The model of an item that lies on a chest.
class LootPreviewItem : public Component {
 public:
  Ref<Renderer> rendererItem;
  ItemPtr previewItem;
  Ref<::BaseChest> BaseChest;

  /// Until it is switched off it bobs, shows its side to the camera, glows at the rim and cannot be hit.
  void Float();

  void LateUpdate() override;
  void OnDisable() override;

 private:
  void SetFloating(bool isFloating);

  bool _isFloating = false;
};

/// Makes such models, gives them the gloss of their rarity, and keeps them for the next chest.
class LootPreviewPool : public Component {
 public:
  /// Made at the first call in a scene.
  static LootPreviewPool& instance();
  /// The name of a product's model in the bundles of previews.
  static std::string AssetName(std::string preview);

  /// Inactive. None for an item without a model.
  Ref<LootPreviewItem> Get(const ItemBase& item);
  void Return(LootPreviewItem& model);

 private:
  Ref<LootPreviewItem> Make(const std::string& key);
  Ref<Material> GetMatrial(const ItemBase& item, const Ref<Material>& current);

  std::map<std::string, Ref<Material>> lootMaterials;                                 // by product
  std::map<std::string, std::deque<Ref<LootPreviewItem>>> lootPreviewPoolDictionary;  // by their names
};
