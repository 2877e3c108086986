/*
 * Decides by a product's runtime type what the shop's stage shows. Vehicle parts and paints act on
 * the car that already stands there; other products set the name panels and the fitting room, then
 * get the car stage, the model stage or an empty one. Models load in a routine whose handle is
 * stopped before the stage changes hands, so a late load cannot bring back what was left. Both
 * stages share one rotator, which is pointed at whichever is in use.
 */
#include "market/previews/MarketPreviewController.h"

#include <utility>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductChest.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductVehicle.h"
#include "catalogue/products/ProductWearable.h"
#include "engine/core/Component.h"
#include "engine/core/Destroy.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Vector.h"
#include "engine/tweens/Tween.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "market/previews/CarInShopManager.h"
#include "market/previews/Exhibits.h"
#include "market/previews/RotationObject.h"
#include "market/stats/MarketMiniInfoPanel.h"
#include "market/stats/VehiclePanels.h"

DESCRIBE(MarketPreviewController, Component) {
  FIELD(rotator).Required();
  FIELD(carPreviewPoint).Required();
  FIELD(shopPreviewObject).Required();
  FIELD(cars).Required();
  FIELD(fittingRoom).Required();
  FIELD(namePanel).Required();
  FIELD(carPanel).Required();
  FIELD(titanPanel).Required();
}

thread_local Ref<VehicleUpgradesPreviewer> MarketPreviewController::upgradePreviewer;

void MarketPreviewController::Wake() {
  initialCarPreviewPosition = carPreviewPoint->LocalPosition();
  // A car may arrive after its product was selected. Running the last selection again lets a paint
  // or a part reach the car that now stands there.
  cars->onExhibit.Add(this, [this] { Show(_shown); });
}

void MarketPreviewController::Show(const Ref<Product>& product) {
  // Stored before the early returns, so that a part or a paint is also repeated when another car
  // is exhibited.
  _shown = product;
  Product* shown = product.Get();
  // On the vehicle that stands there
  if (auto* part = dynamic_cast<ProductVehicleUpgrade*>(shown)) return carPanel->SetUpgradeInfo(*part);
  if (auto* paint = dynamic_cast<ProductVehicleSkin*>(shown)) return ShowPaint(*paint);
  ShowName(product);
  const bool isWorn = dynamic_cast<ProductWearable*>(shown) || dynamic_cast<ProductSkin*>(shown);
  const bool isTriedOn = isWorn && !dynamic_cast<ProductClothes*>(shown);
  fittingRoom->object.SetActive(isTriedOn);
  if (isTriedOn) fittingRoom->TryOn(*shown);

  // These three come before the isWorn test, which would clear the stage without recording the
  // product as the current armour, hat or boots. The test for none must precede IsVehicle(), which
  // needs a product.
  if (dynamic_cast<ProductArmor*>(shown)) ShowArmorPreview(product);
  else if (dynamic_cast<ProductHat*>(shown)) ShowHatPreview(product);
  else if (dynamic_cast<ProductBoot*>(shown)) ShowBootPreview(product);
  else if (!shown || isWorn) ClearStage();
  else if (shown->IsVehicle()) ShowCarPreview(*shown);
  else Show3DObject(*shown);
}

void MarketPreviewController::ShowName(const Ref<Product>& product) {
  Product* shown = product.Get();
  const bool isTitan = dynamic_cast<ProductTitan*>(shown);
  // SetInfo runs only for a panel that is shown. With no product each condition is false, so the
  // null pointer is not followed.
  const auto showIf = [shown](auto& panel, bool isShown) {
    panel.object.SetActive(isShown);
    if (isShown) panel.SetInfo(*shown);
  };
  showIf(*namePanel, dynamic_cast<ProductSkin*>(shown) || dynamic_cast<ProductClothes*>(shown) ||
                         dynamic_cast<ProductChest*>(shown));
  showIf(*carPanel, shown && shown->IsVehicle() && !isTitan);
  showIf(*titanPanel, isTitan);
}

void MarketPreviewController::ClearFor(Ref<Product>& current, const Ref<Product>& product) {
  ClearStage();
  current = product;
}

void MarketPreviewController::ClearStage() {
  // A load left running would end in Spin and switch the stage on again. The loaded model and its
  // name are kept, so choosing it again needs no new load.
  resourceRequest.Stop();
  ShowSkinPreview();
  shopPreviewObject->SetActive(false);
}

void MarketPreviewController::ShowSkinPreview() {
  rotator->usedAnimation = false;
  carPreviewPoint->SetActive(false);
}

// --- Models ---

void MarketPreviewController::Show3DObject(const Product& product) {
  // The name changes only once a load has finished. If A stands there and B is still loading,
  // going back to A stops B and finds A in place, still turning.
  resourceRequest.Stop();
  carPreviewPoint->SetActive(false);
  if (product.preview != loadedCarID)
    resourceRequest = CoroutineRunner::Instance().StartRoutine(LoadModel(product.preview));
  else if (!shopPreviewObject->IsActiveSelf()) Spin(*shopPreviewObject);
}

Routine MarketPreviewController::LoadModel(std::string preview) {
  const auto load = Resources::LoadLater("ShopGuns/" + preview);
  co_await load;
  // The old model stays until the new load is over, so the stage does not stand empty meanwhile.
  Destroy(std::exchange(currentObject, nullptr));
  loadedCarID = preview;
  if (const Ref<SceneObject> model = load->Get<SceneObject>()) {
    currentObject = ExhibitModel(*model, *shopPreviewObject);
    // The exhibit is one unit across, so this makes it 1.5. The angle is set on the exhibit while
    // the rotator turns the stage above it, so the two add up.
    currentObject->SetLocalScale(Vector3::One * 1.5f);
    currentObject->SetLocalEulerAngles({0, 145, 0});
  }
  Spin(*shopPreviewObject);
}

void MarketPreviewController::Spin(SceneObject& stage) {
  stage.SetActive(true);
  rotator->rotateObject = stage;
  rotator->usedAnimation = true;
  // Last, because the restart has to work on the new stage and lets the next Update begin the
  // spin.
  rotator->ResetRotation();
}

// --- Cars ---

void MarketPreviewController::ShowPaint(const ProductVehicleSkin& paint) {
  if (const Ref<Product> car = carPanel->currentProduct) carPanel->SetInfo(*car);  // without a part's figure
  Paint(paint);
}

void MarketPreviewController::Paint(const ProductVehicleSkin& paint) {
  if (upgradePreviewer) upgradePreviewer->ShowSkin(Resources::Load<Texture>("Cars/Skins/" + paint.skinTextureName));
}

/// What the player has only looked at is gone.
void MarketPreviewController::ShowAsItIs(const Product& vehicle) {
  // The first equipped paint made for this vehicle wins. The vehicle's id goes through OriginalId
  // before it is compared with the paint's target.
  for (const Ref<Product>& product : ProductConfig::instance->products)
    if (const auto* paint = dynamic_cast<const ProductVehicleSkin*>(product.Get());
        paint && paint->targetId == Product::OriginalId(vehicle.id) && paint->Equipped())
      return Paint(*paint);
}

void MarketPreviewController::ShowCarPreview(const Product& product) {
  resourceRequest.Stop();
  // A slide still under way would go on moving the point after it is put back.
  Tweens::Kill(SlideOutTweener);
  shopPreviewObject->SetActive(false);
  carPreviewPoint->SetLocalPosition(initialCarPreviewPosition);
  Spin(*carPreviewPoint);
  cars->InstantiateCarInShop(product.preview);
  ShowAsItIs(product);
}

void MarketPreviewController::SlideOutCar() {
  slideOutCarComplete = false;
  Tweens::Kill(SlideOutTweener);
  // The target is reckoned from the initial position and not the present one, so repeated calls do
  // not push the car further: from x = 2 it ends at 12 each time.
  SlideOutTweener = Tweens::LocalPosition(*carPreviewPoint, initialCarPreviewPosition + Vector3{10, 0, 0}, 0.25f)
                        .RealTime()
                        .OnComplete(this, [this] { slideOutCarComplete = true; });
}
