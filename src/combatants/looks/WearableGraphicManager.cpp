/*
 * Decides, for the slots in config, which look each shared renderer carries. Slots on one renderer
 * compete by displayPriority, and a worn id is stored even while a higher slot covers it, so that
 * it can come back once that slot is emptied. Worn pieces, usual defaults and defaults of a skin
 * all end in Show, which swaps mesh and material and raises OnShowGraphic. Looks are found by a
 * name built with graphicType, so that has to be set before anything is shown; changing it later
 * redresses nothing by itself.
 */
#include "combatants/looks/WearableGraphicManager.h"

#include <algorithm>

#include "backend/bundles/AssetBundleCommander.h"
#include "catalogue/products/ProductWearable.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/SkinnedRenderer.h"

DESCRIBE(GraphicLinks, Component) {
  FIELD(mesh).Required();
  FIELD(material).Required();
}
DESCRIBE_RECORD(WearableGraphicConfig) {
  FIELD(type);
  FIELD(skinnedMeshRenderer).Required();
  FIELD(displayPriority);
  FIELD(defaultGaraphicLinks);
  FIELD(minIndexWeakDevice);
}
DESCRIBE(WearableGraphicManager, Component) {
  FIELD(graphicType);
  FIELD(config);
}

namespace {

// A default counts as well, so a slot in which nothing is worn can still cover the slots below it.
bool HasALook(const WearableGraphicConfig& slot) { return !slot.id.empty() || !slot.defaultGaraphicLinks.empty(); }

}  // namespace

std::string GraphicLinks::GetPostfix(GraphicType graphicType) {
  if (graphicType == GraphicType::Default) return "";
  return graphicType == GraphicType::Better ? "_Better" : "_None";
}

const WearableGraphicConfig* WearableGraphicManager::GetConfigInstance(WearableGraphicType type) const {
  const auto slot = std::ranges::find(config, type, &WearableGraphicConfig::type);
  return slot == config.end() ? nullptr : &*slot;
}

WearableGraphicConfig* WearableGraphicManager::Slot(WearableGraphicType type) {
  return const_cast<WearableGraphicConfig*>(GetConfigInstance(type));
}

// --- Putting on and taking off ---

void WearableGraphicManager::ShowGraphic(WearableGraphicType type, std::string wearableID) {
  wearableID = Product::OriginalId(std::move(wearableID));
  WearableGraphicConfig* slot = Slot(type);
  if (!slot) return;
  if (wearableID.empty()) return HideGraphic(type);
  slot->id = std::move(wearableID);
  if (!IsShowHigherPriorityConfig(*slot)) Show(*slot, FindLook(slot->id));
}

void WearableGraphicManager::ShowGraphic(const WearableGraphicInterface& wearable) {
  ShowGraphic(wearable.GetPlaceType(), wearable.GetID());
}

void WearableGraphicManager::HideGraphic(WearableGraphicType type) {
  WearableGraphicConfig* slot = Slot(type);
  if (!slot) return;
  slot->id.clear();
  if (IsShowHigherPriorityConfig(*slot)) return;
  // The id was just cleared, so here only a default can make this true.
  if (HasALook(*slot)) return ShowDefaultGraphic(*slot);

  // The renderer goes to the highest slot below that has a look. With priorities 0, 1 and 2 on one
  // renderer and 2 emptied, 1 is shown if it has an id or a default, otherwise 0.
  const WearableGraphicConfig* below = nullptr;
  for (const WearableGraphicConfig& other : config)
    if (other.skinnedMeshRenderer == slot->skinnedMeshRenderer && other.displayPriority < slot->displayPriority &&
        HasALook(other) && (!below || other.displayPriority > below->displayPriority))
      below = &other;
  if (below) return below->id.empty() ? ShowDefaultGraphic(*below) : Show(*below, FindLook(below->id));
  slot->skinnedMeshRenderer->mesh = nullptr;
  slot->skinnedMeshRenderer->materials.clear();
  OnHideGraphic(type);
}

void WearableGraphicManager::ResetAll() {
  // Slots are emptied one by one, so a piece worn in a lower slot may appear until its own turn
  // comes.
  for (const WearableGraphicConfig& slot : config) HideGraphic(slot.type);
}

bool WearableGraphicManager::IsShowHigherPriorityConfig(const WearableGraphicConfig& slot) const {
  return std::ranges::any_of(config, [&](const WearableGraphicConfig& other) {
    // Strictly higher: slots of equal priority do not cover each other, and the one shown last is
    // seen.
    return other.skinnedMeshRenderer == slot.skinnedMeshRenderer && other.displayPriority > slot.displayPriority &&
           HasALook(other);
  });
}

// --- Where nothing is worn ---

void WearableGraphicManager::ShowDefaultGraphic() {
  for (const WearableGraphicConfig& slot : config) {
    if (!slot.id.empty()) continue;
    ShowDefaultGraphic(slot);
    OnHideGraphic(slot.type);
  }
}

void WearableGraphicManager::SetSkin(const std::string& skinId) {
  _skinId = skinId;
  // A worn or covered slot is left alone; it uses the new skin when it next falls back to its
  // default.
  for (const WearableGraphicConfig& slot : config)
    if (slot.id.empty() && !IsShowHigherPriorityConfig(slot)) ShowDefaultGraphic(slot);
}

void WearableGraphicManager::ShowDefaultGraphic(const WearableGraphicConfig& slot) {
  // A slot without a usual default gets no look from the skin either.
  if (slot.defaultGaraphicLinks.empty()) return;
  const Ref<GraphicLinks> ofSkin = _skinId.empty() ? nullptr : FindLook(Join(_skinId, "_", slot.type));
  Show(slot, ofSkin ? ofSkin : FindLook(slot.defaultGaraphicLinks));
}

// --- Looks ---

Ref<GraphicLinks> WearableGraphicManager::FindLook(const std::string& name) const {
  // At Default the name "cap" is looked up as it is, at Better as "cap_Better", at None as
  // "cap_None".
  const Ref<SceneObject> look = AssetBundleCommander::GetAsset<SceneObject>(
      AssetBundleCommander::AB_WEARABLE_PREFABS, name + GraphicLinks::GetPostfix(graphicType));
  return look ? look->Find<GraphicLinks>() : nullptr;
}

void WearableGraphicManager::Show(const WearableGraphicConfig& slot, const Ref<GraphicLinks>& look) {
  if (!look) return;
  slot.skinnedMeshRenderer->mesh = look->mesh;
  slot.skinnedMeshRenderer->materials = {look->material};
  OnShowGraphic(slot.type);
}
