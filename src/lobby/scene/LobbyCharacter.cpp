/*
 * Runs the player's character in the lobby: the weapon in his hand, his pose, his idle movements
 * and the name over the button that opens his statistics. The gun manager starts with a random
 * equipped weapon and turns to the last equipped one when the market is hidden. The weapon's
 * preview name selects both the model and, through LobbyWeaponSettings, the pose.
 */
#include "lobby/scene/LobbyCharacter.h"

#include <algorithm>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/ScreenLabels.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/widgets/Label.h"
#include "foundation/GameLayers.h"
#include "lobby/profile/PlayerProfile.h"
#include "lobby/profile/PlayerProfileUI.h"
#include "market/shop/MarketControllerUI.h"

DESCRIBE(GameObjectForRotation, Component) {
  FIELD(playerRotation).Required();
  FIELD(floatingName).Required();
}

DESCRIBE_RECORD(WeaponPreset) {
  FIELD(name);
  FIELD(animationType);
}

DESCRIBE(LobbyWeaponSettings, Asset) { FIELD(weaponsList); }

DESCRIBE(LobbyPlayerGunManager, Component) {
  FIELD(_weaponHolder).Required();
  FIELD(animatorWrapper).Required();
}

DESCRIBE(LobbyPlayerAnimationController, Component) {
  FIELD(minSecondsToAnimation);
  FIELD(maxSecondsToAnimation);
}

DESCRIBE(LobbyPlayerButton, Component) {
  FIELD(playerNameLabel).Required();
  OPERATION(OnPress);
}

void GameObjectForRotation::Start() {
  if (FloatingPlayerName::instance) FloatingPlayerName::instance->target = floatingName;
}

// --- His weapon ---

std::string LobbyWeaponSettings::Get(std::string_view weaponName) {
  const auto& presets = Resources::Load<LobbyWeaponSettings>("LobbyWeaponSettings")->weaponsList;
  const auto found = std::ranges::find(presets, weaponName, &WeaponPreset::name);
  return found == presets.end() ? "" : found->animationType;
}

void LobbyPlayerGunManager::Start() {
  // Without a ProductConfig the hand stays empty until the market is first hidden.
  if (ProductConfig::instance) Show(ProductConfig::GetRandomEquipedWeapon());
  MarketControllerUI::OnHideMarketUI.Add(this, &LobbyPlayerGunManager::Reequip);
}

void LobbyPlayerGunManager::Reequip() {
  const Ref<Product> weapon = ProductConfig::instance->lastEquipedWeapon;
  // Show destroys the model and copies it afresh, so an unchanged weapon is left alone.
  if (weapon != _currentUquippedWeaponProduct) Show(weapon);
}

void LobbyPlayerGunManager::Show(const Ref<Product>& weapon) {
  _currentUquippedWeaponProduct = weapon;
  if (!weapon) return;
  PutIntoHand(weapon->preview);
  std::string pose = LobbyWeaponSettings::Get(weapon->preview);
  // Weapons without a preset go by their sub-category: "Pistols" get the handgun pose and all
  // others the rifle pose.
  if (pose.empty()) pose = weapon->subCategoryName == "Pistols" ? HANDGUN_IDLE : RIFLE_IDLE;
  animatorWrapper->SetAnimationLobbyPose(pose);
}

void LobbyPlayerGunManager::PutIntoHand(const std::string& preview) {
  // The old model goes before the new one is looked up, so a missing model leaves the hand empty
  // instead of showing the wrong weapon.
  Destroy(_currentPreview);
  const auto model = Resources::Load<SceneObject>("ShopGuns/" + preview);
  if (!model) return Log::Error("Cannot load model for shop ShopGuns/", preview);

  _currentPreview = Copy(*model, {.parent = _weaponHolder.Get()});
  // Position, rotation and scale are reset so that the model sits exactly on the holder, however
  // it was placed when authored.
  _currentPreview->SetLocalPosition({});
  _currentPreview->SetLocalRotation({});
  _currentPreview->SetLocalScale(Vector3::One);
  for (const Ref<Renderer>& part : _currentPreview->FindAllBelow<Renderer>())
    part->object.SetLayer(GameLayers::LobbyWeapon);
}

// --- His moods ---

Routine LobbyPlayerAnimationController::Fidget() {
  const Ref<Animator> animator = object.Find<Animator>();
  // Without an animator the routine ends at once.
  while (animator) {
    co_await Seconds(Random::Shared().Range(minSecondsToAnimation, maxSecondsToAnimation));
    const char* variation = Random::Shared().Range(0, 2) == 0 ? "Reload" : "TurnAround";
    // The flag is up for a single frame, so it works like a trigger: left on, it could start the
    // same movement again.
    animator->SetBool(variation, true);
    co_await NextFrame();
    animator->SetBool(variation, false);
  }
}

// --- Tapping him ---

void LobbyPlayerButton::Wake() {
  // The event only tells of later changes, so the current name is filled in by hand right after.
  PlayerProfile::onPlayerNameChenged.Add(this, &LobbyPlayerButton::UpdateName);
  UpdateName();
}

void LobbyPlayerButton::UpdateName() { playerNameLabel->text = PlayerProfile::PlayerName(); }

void LobbyPlayerButton::OnPress(bool isPressed) {
  // A press only notes the time; the release decides. Pressed at 10.0 and released at 10.15 opens
  // the statistics, released at 10.5 does nothing.
  if (isPressed) startPresTime = Clock::RealTime();
  else if (Clock::RealTime() - startPresTime < 0.2) PlayerProfileUI::instance->ShowProfile();
}
