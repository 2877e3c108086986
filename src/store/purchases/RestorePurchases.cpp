/*
 * Saves the ids of purchased products through GameServicesWrapper and buys them again from the
 * list it returns. RestoreAll covers the screen and loads the ids; Restore works through them over
 * several frames, and End shows the result and calls back. The panels and the cover belong to a
 * scene, whose InfoForRestorePurchase hands them to the lasting RestorePurchases when it wakes.
 * ButResorePurchase starts it all and takes no touches until the callback.
 */
#include "store/purchases/RestorePurchases.h"

#include "backend/cloud/GameServicesWrapper.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/text/Split.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"

DESCRIBE(RestorePurchases, Component) {}

DESCRIBE(InfoForRestorePurchase, Component) {
  FIELD(loadingTexture);
  FIELD(cloudPanel_Restore);
  FIELD(cloudPanel_NotRestored);
  FIELD(cloudPanel_NoInternet);
  FIELD(blockScreen);
}

DESCRIBE(LoadPurchasesBlockScreen, Component) {
  FIELD(Button).Required();
  FIELD(LoadAnimation).Required();
  FIELD(textLable).Required();
  OPERATION(OnClickHandler);
  // CallLater and CancelCalls use this name as text, so renaming the method means changing those
  // strings, too.
  OPERATION(GiveUp);
}

DESCRIBE(ButResorePurchase, Component) { OPERATION(OnClick); }
DESCRIBE(ButHideRestoredPanel, Component) { OPERATION(OnClick); }
DESCRIBE(ButHideNotRestored, Component) { OPERATION(OnClick); }

thread_local Ref<RestorePurchases> RestorePurchases::instance;

// --- Saving ---

void RestorePurchases::SavePurchase(const std::string& productID) { GameServicesWrapper::AddForFutureSave(productID); }

void RestorePurchases::SaveAllPurchases() {
  for (const auto& [id, product] : ProductConfig::instance->allProducts)
    if (product->Purchased()) SavePurchase(id);
  // Called once behind the loop, so that all ids go out in one save.
  GameServicesWrapper::SaveProducts();
}

void RestorePurchases::DeleteAll() { GameServicesWrapper::DeleteProducts(); }

// --- Restoring ---

void RestorePurchases::RestoreAll(Done onComplete) {
  if (blockScreen) blockScreen->ShowLoad();
  // The answer may come after this object is gone, hence the Ref that is checked first. Ids and
  // errors arrive in the same string, and the comma tells them apart.
  GameServicesWrapper::LoadProducts([self = Ref(this), onComplete](const std::string& idsOrError) {
    if (!self) return;
    // One id alone has a comma, too.
    if (idsOrError.find(',') != idsOrError.npos) self->StartRoutine(self->Restore(idsOrError, onComplete));
    else
      self->End(idsOrError == "Authenticate error" ? "not_restored_purchases2" : "not_restored_purchases1", onComplete);
  });
}

// Takes its arguments by value, as they have to last over many frames.
Routine RestorePurchases::Restore(std::string ids, Done onComplete) {
  co_await NextFrame();
  for (const std::string& id : SplitFilled(ids, ',')) {
    const Ref<Product> product = ProductConfig::GetProduct(id);
    // Skips ids that the catalogue does not know and products already owned, so restoring twice
    // does not buy twice.
    if (!product || product->Purchased()) continue;
    MarketController::BuyProduct(*product, true);
    // One product a frame, which spreads the work of a long list.
    co_await NextFrame();
  }
  GameServicesWrapper::LoadStars();
  co_await NextFrame();
  GameServicesWrapper::LoadAccountVip();
  co_await NextFrame();
  End("restored_purchases", onComplete);
}

void RestorePurchases::End(const std::string& term, const Done& onComplete) {
  // The cover is optional, but the callback below runs with or without it.
  if (blockScreen) blockScreen->ShowEnd(ScriptLocalization::Get("Common/" + term));
  SetShown(loadingTexture, false);
  if (onComplete) onComplete();
}

void RestorePurchases::HideRestoredPanel() { SetShown(cloudPanel_Restored, false); }
void RestorePurchases::HideNotRestoredPanel() { SetShown(cloudPanel_NotRestored, false); }
void RestorePurchases::HideNoInternetPanel() { SetShown(cloudPanel_NoInternet, false); }

void InfoForRestorePurchase::Wake() {
  const Ref<RestorePurchases>& restore = RestorePurchases::instance;
  // Without a RestorePurchases there is nobody to hand the panels to. Otherwise all five are
  // replaced, also by empty ones, so none of an earlier scene stays behind.
  if (!restore) return;
  restore->loadingTexture = loadingTexture;
  restore->cloudPanel_Restored = cloudPanel_Restore;
  restore->cloudPanel_NotRestored = cloudPanel_NotRestored;
  restore->cloudPanel_NoInternet = cloudPanel_NoInternet;
  restore->blockScreen = blockScreen;
}

// --- What is seen of it ---

void LoadPurchasesBlockScreen::Show(bool isLoading, const std::string& text) {
  // Drops a pending GiveUp first; otherwise one left from ShowLoad could later replace the result
  // with a failure. ShowLoad therefore has to set its own after Show.
  CancelCalls("GiveUp");
  object.SetActive(true);
  Button->SetActive(!isLoading);
  LoadAnimation->SetActive(isLoading);
  textLable->text = text;
}

void LoadPurchasesBlockScreen::ShowLoad() {
  Show(true, ScriptLocalization::Get("Common/restoring_purchases"));
  CallLater("GiveUp", 15);
}

void LoadPurchasesBlockScreen::GiveUp() { ShowEnd(ScriptLocalization::Get("Common/not_restored_purchases1")); }
void LoadPurchasesBlockScreen::ShowEnd(const std::string& status) { Show(false, status); }
void LoadPurchasesBlockScreen::OnClickHandler() { object.SetActive(false); }

void ButResorePurchase::Wake() { collider = object.Find<Collider>(); }
// Needs the collider that Wake has found. A button that is shown again can be pressed again.
void ButResorePurchase::OnEnable() { collider->SetEnabled(true); }

void ButResorePurchase::OnClick() {
  collider->SetEnabled(false);
  // The button may be gone with its scene by the time the restoring ends, so the callback checks
  // its Ref.
  RestorePurchases::instance->RestoreAll([button = Ref(this)] {
    if (button) button->collider->SetEnabled(true);
  });
}
