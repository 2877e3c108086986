/*
 * Puts one vehicle at a time on show in the shop and dresses it in upgrades and skins.
 * InstantiateCarInShop starts a routine that loads the new model while the old one slides away;
 * when both are done, the old one is destroyed and Exhibit sets up a copy of the new. Exhibit also
 * gives the copy a VehicleUpgradesPreviewer and publishes it through MarketPreviewController,
 * where it was cleared at the request. loadedCarName holds the key last asked for, even while it
 * is still loading.
 */
#include "market/previews/CarInShopManager.h"

#include <array>
#include <cmath>
#include <utility>

#include "catalogue/products/ProductVehicle.h"
#include "engine/core/Clock.h"
#include "engine/core/Component.h"
#include "engine/core/Destroy.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Material.h"
#include "engine/picture/Texture.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "foundation/GameLayers.h"
#include "market/previews/Exhibits.h"
#include "market/previews/MarketPreviewController.h"
#include "vehicles/cars/CarBehavior.h"

DESCRIBE(VehicleUpgradesPreviewer, Component) {
  FIELD(vehicleRenderers);
  FIELD(defaultMaterial).Required();
  FIELD(previewMaterial).Required();
  FIELD(bodyUpgrades);
  FIELD(engineUpgrades);
  FIELD(intakeUpgrades);
  FIELD(wheelsUpgrades);
}

DESCRIBE(CarInShopManager, Component) {
  FIELD(shadows);
  FIELD(previewMaterial).Required();
  FIELD(timeDisappearance);
  FIELD(pow);
}

thread_local Ref<CarInShopManager> CarInShopManager::instance;

void VehicleUpgradesPreviewer::ShowBody(const Ref<Material>& material) {
  // Replaces the whole list, so a renderer that had several materials is left with this one.
  for (const Ref<Renderer>& renderer : vehicleRenderers) renderer->materials = {material};
  HideAllUpgrades();
}

void VehicleUpgradesPreviewer::HideAllUpgrades() {
  for (const auto* parts : {&bodyUpgrades, &engineUpgrades, &intakeUpgrades, &wheelsUpgrades})
    for (const Ref<SceneObject>& part : *parts) part->SetActive(false);
}

// The type serves as an index, so the four lists must stay in the order of UpgradeType; at()
// throws for a value beyond them. An upgradeNumber outside its list, such as -1, shows no part.
void VehicleUpgradesPreviewer::ShowUpgradeOfType(UpgradeType type, int upgradeNumber) {
  ShowTransparent();
  const auto& parts =
      *std::array{&bodyUpgrades, &engineUpgrades, &intakeUpgrades, &wheelsUpgrades}.at(static_cast<int>(type));
  if (upgradeNumber >= 0 && upgradeNumber < std::ssize(parts)) parts[upgradeNumber]->SetActive(true);
}

void VehicleUpgradesPreviewer::ShowSkin(const Ref<Texture>& texture) {
  if (!texture) return;
  // Comes first, so the skin goes over the default look and is not overwritten by it.
  ShowDefault();
  for (const Ref<Renderer>& renderer : vehicleRenderers) renderer->OwnMaterial().textures["_MainTex"] = texture;
}

// --- The car on show ---

void CarInShopManager::InstantiateCarInShop(const std::string& key) {
  if (key == loadedCarName || !object.IsActive()) return;
  loadedCarName = key;
  MarketPreviewController::upgradePreviewer = nullptr;  // the one before leaves as it is
  // Only the load is dropped. A slide already under way goes on, and the new LoadCar waits for it
  // instead of starting another.
  _loading.Stop();
  _loading = StartRoutine(LoadCar(key));
}

/// Its routines end here, perhaps half way.
void CarInShopManager::OnDisable() {
  StoptDisappearance();
  // Otherwise the same key would be ignored when the object comes back, though its car is gone.
  loadedCarName.clear();
}

// The key is taken by value, because the routine may outlive the caller's string.
Routine CarInShopManager::LoadCar(std::string key) {
  // Requested before the slide begins, so that loading and sliding overlap.
  const auto load = Resources::LoadLater("Cars/PrivateCars/" + key);
  if (_currentCar && !_disappearance.IsRunning()) StartDisappearance();
  co_await load;
  co_await Until{[this] { return !_disappearance.IsRunning(); }};
  // Also moves the object back from where the slide ended, or the new car would appear there.
  StoptDisappearance();
  if (const Ref<SceneObject> model = load->Get<SceneObject>()) Exhibit(*model);
}

void CarInShopManager::Exhibit(const SceneObject& model) {
  // Handed over as beforeWaking, so that the copy is marked as a shop car and everything but its
  // renderers is off before it wakes. A kinematic body is not moved by gravity or forces.
  const auto silence = [](SceneObject& copy) {
    copy.Find<EntityBehavior>()->shopCar = true;
    if (const Ref<RigidBody> body = copy.Find<RigidBody>()) body->SetKinematic(true);
    for (const Ref<Component>& part : copy.FindAllBelow<Component>(Among::All))
      if (!dynamic_cast<Renderer*>(part.Get())) part->SetEnabled(false);
  };
  _currentCar = Copy(model, {.parent = &object, .beforeWaking = silence});
  if (const Ref<CarBehavior> car = _currentCar->Find<CarBehavior>()) {
    ScaleTo(car->shopScale, car->carParticlesScaler);
    SwitchShadow(car->currentShadowType);
  } else {
    // Without a CarBehavior there is no shopScale, so the vehicle is fitted to this height: a body
    // 5.6 high is scaled by 0.5.
    constexpr float roomHeight = 2.8f;
    ScaleTo(Vector3::One * (roomHeight / _currentCar->Find<EntityBehavior>()->GetBodyHeight()), 1);
  }
  ShowInInterface(*_currentCar, GameLayers::ShopCar);

  VehicleUpgradesPreviewer& previewer = _currentCar->Add<VehicleUpgradesPreviewer>();
  // Other kinds of renderer are left out and so keep their materials when the previewer changes
  // the look.
  for (const Ref<Renderer>& part : _currentCar->FindAllBelow<Renderer>())
    if (dynamic_cast<MeshRenderer*>(part.Get()) || dynamic_cast<SkinnedRenderer*>(part.Get()))
      previewer.vehicleRenderers.push_back(part);
  // The first material of the first renderer stands for the whole vehicle; at() throws if there is
  // none.
  previewer.defaultMaterial = previewer.vehicleRenderers.at(0)->materials.at(0);
  previewer.previewMaterial = previewMaterial;
  MarketPreviewController::upgradePreviewer = previewer;
  // Called last, so a listener already finds the new previewer in place.
  onExhibit();
}

void CarInShopManager::ScaleTo(Vector3 scale, float particles) {
  _currentCar->SetLocalScale(scale);
  for (const Ref<Particles>& effect : _currentCar->FindAllBelow<Particles>())
    for (auto* range : {&effect->size, &effect->speed}) {
      // The names refer to the effect's own range, which is changed in place, so a second call on
      // the same copy would multiply again.
      auto& [from, to] = *range;
      from *= particles;
      to *= particles;
    }
}

void CarInShopManager::StartDisappearance() { _disappearance = StartRoutine(Disappear()); }

Routine CarInShopManager::Disappear() {
  for (float time = 0; time < timeDisappearance;) {
    time += Clock::RealFrameTime();
    // With a pow of 2, half the time gives 7 * 0.25 = 1.75, a slow start that gathers speed. A
    // duration of zero never gets here, so nothing is divided by it.
    object.SetLocalPosition({7 * std::pow(time / timeDisappearance, pow), 0, 0});
    co_await NextFrame();
  }
}

void CarInShopManager::StoptDisappearance() {
  _disappearance.Stop();
  Destroy(std::exchange(_currentCar, nullptr));
  object.SetLocalPosition({});
}

void CarInShopManager::SwitchShadow(CarShadowType shadowType) {
  // The type is an index into shadows: one outside the list switches them all off, and empty
  // entries are skipped.
  for (int i = 0; i < std::ssize(shadows); ++i)
    if (shadows[i]) shadows[i]->SetActive(i == static_cast<int>(shadowType));
}

bool CarInShopManager::isShopCar(const CarBehavior& car) const { return _currentCar.Get() == &car.object; }
