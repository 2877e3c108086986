/*
 * Dresses the vehicle in a skin, finds its preview picture and shows the crown. A skin chosen by
 * name ends in the overload that takes a texture, which remembers it and, if asked, puts it on the
 * vehicle's own renderers.
 */
#include <algorithm>

#include "engine/core/content/Content.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "foundation/GameLayers.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"

// --- Skins ---

void EntityBehavior::SwitchTexture(const std::string& textureName, bool findMaterial) {
  const auto skin =
      std::ranges::find_if(possibleCarTextures, [&](const auto& t) { return t && t->name == textureName; });
  if (skin != possibleCarTextures.end()) SwitchTexture(*skin, findMaterial);
}

void EntityBehavior::SwitchTexture(const Ref<Texture>& newTex, bool appliMaterial) {
  if (!newTex || Type == CarType::Titan) return;
  // Only a listed skin is remembered. The wreck's texture, unless listed, covers the model while
  // textCar still names the skin worn before.
  if (std::ranges::find(possibleCarTextures, newTex) != possibleCarTextures.end()) textCar = newTex;
  if (!appliMaterial) return;
  for (const Ref<MeshRenderer>& part : OwnParts<MeshRenderer>()) {
    const SceneObject& holder = part->object;
    if (holder.tag == "Weapon" || holder.tag == "Player" || holder.Layer() == GameLayers::OtherPlayer) continue;
    part->OwnMaterial().textures["_MainTex"] = newTex;
  }
}

Ref<Texture> EntityBehavior::LoadPreview() const {
  const Ref<Texture> inSkin = textCar ? Resources::Load<Texture>("AtlasGame/AG_" + textCar->name) : nullptr;
  return inSkin ? inSkin : Resources::Load<Texture>("AtlasGame/" + nameSpritePreview);
}

// --- The crown ---

void EntityBehavior::ApplyCrown() { netView()->Call("ApplyCrownRPC", To::All, ownerId()); }

void EntityBehavior::ApplyCrownRPC(int ownerId) {
  // Every crown on this device goes first, so that one at most is left.
  for (const Ref<EntityBehavior>& vehicle : GameController::instance->arrAllCar) vehicle->HideCrown();
  if (ownerId == this->ownerId()) ShowCrown();
}

void EntityBehavior::ShowCrown() {
  // Made at the first showing and afterwards only switched on and off.
  if (!crownGO) {
    crownGO = Copy(*Resources::Load<SceneObject>("BBCrown"), {.parent = carIndicatorHolder.Get()});
    crownGO->SetLocalPosition(Vector3::Zero);
    crownGO->SetLocalRotation(Quaternion::Identity);
    crownGO->SetLocalScale(Vector3::One);
  }
  crownGO->SetActive(true);
}

void EntityBehavior::HideCrown() {
  if (crownGO) crownGO->SetActive(false);
}
