/*
 * Lends out models for loot items and animates the one that is singled out. LootPreviewPool::Get
 * reuses a spare or copies one from the asset bundle, then gives it the material of the item;
 * Return clears the model and queues it under its object name. A lent model starts inactive, and
 * its previewItem must be set before Float, because the rim takes its color from it.
 */
#include "inventory/pickup/LootPreviewPool.h"

#include "backend/bundles/AssetBundleCommander.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/Renderer.h"
#include "inventory/chests/ChestController.h"

DESCRIBE(LootPreviewItem, Component) { FIELD(rendererItem); }
DESCRIBE(LootPreviewPool, Component) {}

void LootPreviewItem::Float() { SetFloating(true); }

void LootPreviewItem::OnDisable() {
  if (_isFloating) SetFloating(false);
}

void LootPreviewItem::SetFloating(bool isFloating) {
  _isFloating = isFloating;
  object.Find<Collider>()->SetEnabled(!isFloating);
  object.Child(0).SetLocalPosition({});
  for (const auto& part : object.Child(0).FindAllBelow<Renderer>(Among::All)) {
    Material& material = part->OwnMaterial();
    material.shader = "Character";
    material.switches.insert("RIMLIGHT_ON");
    material.figure = object;
    // Switching off leaves shader and switch in place and only makes the rim color fully
    // transparent.
    material.colors["_RimColor"] = isFloating ? previewItem->Color() : Color{0, 0, 0, 0};
  }
  if (rendererItem) rendererItem->SetEnabled(!isFloating);
}

void LootPreviewItem::LateUpdate() {
  if (!_isFloating || !Camera::Main()) return;
  // Only the camera's turn about the vertical axis is copied, so the model stays upright when the
  // camera looks up or down.
  object.SetEulerAngles({0, Camera::Main()->object.EulerAngles().y, 0});
  // Bobs by up to 0.06 to either side of the origin; a full swing takes 2π / 3, about 2.1 seconds
  // of game time.
  object.Child(0).SetLocalPosition({0, 0.06f * static_cast<float>(std::sin(Clock::GameTime() * 3)), 0});
}

LootPreviewPool& LootPreviewPool::instance() {
  static thread_local Ref<LootPreviewPool> pool;
  if (!pool) pool = SceneObject::Create("LootPreviewPool").Add<LootPreviewPool>();
  return *pool;
}

std::string LootPreviewPool::AssetName(std::string preview) { return Without(std::move(preview), "RAVLO_"); }

Ref<LootPreviewItem> LootPreviewPool::Get(const ItemBase& item) {
  const std::string& key = item.Prototype ? item.Prototype->preview : item.Id;
  auto& spares = lootPreviewPoolDictionary[key];
  const Ref<LootPreviewItem> model = spares.empty() ? Make(key) : spares.front();
  if (!spares.empty()) spares.pop_front();
  // Products of different rarity may share a model.
  if (model && model->rendererItem)
    model->rendererItem->materials = {GetMatrial(item, model->rendererItem->materials.at(0))};
  return model;
}

Ref<LootPreviewItem> LootPreviewPool::Make(const std::string& key) {
  const auto original =
      AssetBundleCommander::GetAsset<LootPreviewItem>(AssetBundleCommander::AB_LOOT_PREVIEWS, AssetName(key));
  if (!original) return nullptr;
  // The name is the pool key: Return reads it back to find the queue that Get looks in.
  LootPreviewItem& model = Copy(*original, {.name = key, .parent = &object});
  model.object.SetActive(false);
  model.object.SetLocalScale(Vector3::One * 1.5f);
  return model;
}

Ref<Material> LootPreviewPool::GetMatrial(const ItemBase& item, const Ref<Material>& current) {
  // One material per item id is made and then shared; `current` serves as the template only the
  // first time.
  Ref<Material>& material = lootMaterials[item.Id];
  if (material) return material;
  material = Resources::Copy(*current);
  material->shader = "Quormex/GlossnesShader";
  material->textures["_GlossTex"] = ChestController::instance->GetGlossTexture(item.RaryType);
  material->floats["_Speed"] = 0.5f;
  return material;
}

void LootPreviewPool::Return(LootPreviewItem& model) {
  // The item is gone before the model is switched off. SetFloating reads it only when floating
  // starts, so OnDisable does not need it.
  model.previewItem = nullptr;
  model.BaseChest = nullptr;
  model.object.SetActive(false);
  lootPreviewPoolDictionary[model.object.name].push_back(model);
}
