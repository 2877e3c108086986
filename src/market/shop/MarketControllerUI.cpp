/*
 * Runs the shop's screen in the lobby and the bank that opens over it, and keeps the category,
 * folder, product and info panels in step. ShowMarket swaps the game's interface for the shop and
 * selects from the outermost level inwards; HideMarket clears the selections and swaps back. The
 * bank lives in a scene of its own that is loaded on first demand, and bankHolder together with
 * loadedBank tells whether a load is still needed. While the shop is open, its width is checked in
 * every Update but applied only when it changes.
 */
#include "market/shop/MarketControllerUI.h"

#include <algorithm>
#include <utility>

#include "backend/cloud/GameServicesWrapper.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/maths/Vector.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "lobby/play/GameModeSettings.h"
#include "lobby/play/GameModesUI.h"
#include "lobby/scene/GameUI.h"
#include "lobby/scene/LoadingPanel.h"
#include "market/buying/BuyMessagePanel.h"
#include "market/buying/MarketMainButtons.h"
#include "market/previews/MarketPreviewController.h"
#include "market/previews/RotationObject.h"
#include "market/shop/MarketCategories.h"
#include "market/shop/MarketProductsPanel.h"
#include "market/stats/InfoPanelChoice.h"
#include "market/stats/MarketProductInfo.h"
#include "progression/adverts/DailyCoinsInterface.h"
#include "progression/levels/LevelManager.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/bank/CoinShopManager.h"

DESCRIBE(MarketControllerUI, Component) {
  FIELD(marketHolder).Required();
  FIELD(marketPanel).Required();
  FIELD(previewArea).Required();
  FIELD(categoriesPanel).Required();
  FIELD(subcategoriesPanel).Required();
  FIELD(productsPanel).Required();
  FIELD(suppliesPanel).Required();
  FIELD(previewController).Required();
  FIELD(miniInfoPanel).Required();
  FIELD(additionalInfoContainer).Required();
  FIELD(mainButtons).Required();
  FIELD(buyingMessage);
  FIELD(notForRAVLO).Required();
  FIELD(mainCamera).Required();
  FIELD(bankHolder);
  FIELD(bankManager);
  FIELD(freeMoneyHolder);
  FIELD(dailyCoins);
  FIELD(productGrids);
  FIELD(collumsCount_4x3);
  FIELD(collumsCount_16x10);
  FIELD(collumsCount_16x9);
  FIELD(collumsCount_18x9);
  FIELD(scrollOffset_4x3);
  FIELD(scrollOffset_16x10);
  FIELD(scrollOffset_16x9);
  FIELD(scrollOffset_18x9);
  OPERATION(HideMarketUI);
  OPERATION(HideBank);
  OPERATION(HideNotForRAVLO);
  OPERATION(ShowFreeHolder);
}

thread_local Ref<MarketControllerUI> MarketControllerUI::instance;
thread_local Event<> MarketControllerUI::OnHideMarketUI;

void MarketControllerUI::Wake() {
  instance = this;
  if (dailyCoins) dailyCoins->Init();
}

void MarketControllerUI::OnDestroy() {
  if (dailyCoins) dailyCoins->Unsubscribe();
}

void MarketControllerUI::Update() {
  if (marketHolder->IsActiveSelf()) SetMarketWidth();  // the window may have another shape now
}

// --- The market ---

void MarketControllerUI::ShowMarket(const Ref<Product>& product) {
  // Leaves before anything is switched, so a hidden product does not disturb the current screen.
  if (product && product->categoryName == MarketController::categoryHidden) return;
  ShowNotForRAVLO();
  // Besides closing an open bank, this switches the info panels back on, which ShowBank had
  // hidden.
  HideBank();
  GameUI::instance->object.SetActive(false);
  marketHolder->SetActive(true);
  if (product) return ShowProduct(*product);
  categoriesPanel->Select(std::string(MarketController::categoryWeapon), true);
  categoriesPanel->InitButtons();
}

void MarketControllerUI::ShowProduct(const Product& product) {
  // The order runs from the outside in: the folder panel ignores a Select while no category is
  // set, and its InitButtons lists the folders of the selected category. Passing false keeps each
  // level from choosing its default and overriding the product's own place. Each InitButtons
  // follows its Select so that the new buttons come up lit correctly.
  categoriesPanel->Select(product.categoryName, false);
  categoriesPanel->InitButtons();
  subcategoriesPanel->Select(product.subCategoryName, false);
  subcategoriesPanel->InitButtons();
  productsPanel->Select(product.id, false);
  productsPanel->InitButtons();
}

void MarketControllerUI::HideMarket() {
  // Clearing the names matters for the next opening, since Select returns at once for a name that
  // is already selected.
  categoriesPanel->Unselect();
  subcategoriesPanel->Unselect();
  productsPanel->Unselect();
  GameServicesWrapper::SaveProducts();
  if (buyingMessage) buyingMessage->object.SetActive(false);
  productsPanel->ClearButtons();
  additionalInfoContainer->Hide();
  marketHolder->SetActive(false);
  HideBank();
  GameUI::instance->object.SetActive(true);
  // Raised last, so listeners find the shop closed and the game's interface back.
  OnHideMarketUI();
}

void MarketControllerUI::HideMarketUI() { MarketController::Instance().HideMarket(); }
bool MarketControllerUI::MarketActive() const { return OnlyBankActive() || marketHolder->IsActiveSelf(); }

const std::string& MarketControllerUI::selectedCategory() const { return categoriesPanel->selected; }
const std::string& MarketControllerUI::selectedSubcategory() const { return subcategoriesPanel->selected; }

Ref<Product> MarketControllerUI::selectedProduct() const {
  // A supply counts only while its panel is on; a selection left in the hidden panel must not win
  // over the product grid.
  const bool isSupply = suppliesPanel->object.IsActiveSelf() && suppliesPanel->selectedProduct;
  return isSupply ? suppliesPanel->selectedProduct : productsPanel->selectedProduct;
}

void MarketControllerUI::SetMarketWidth() {
  const float aspect = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
  // The limits lie between the usual shapes: 2400x1080 gives 2.22 and takes the 18x9 set,
  // 1920x1080 gives 1.78 and takes 16x9, 1920x1200 gives 1.6 and takes 16x10, and 1024x768 gives
  // 1.33 and takes 4x3. The limit of 1.59 rather than 1.6 leaves room for rounding.
  const auto [columnsCount, additionalWidht] = aspect > 1.9f     ? std::pair(collumsCount_18x9, scrollOffset_18x9)
                                               : aspect >= 1.7f  ? std::pair(collumsCount_16x9, scrollOffset_16x9)
                                               : aspect >= 1.59f ? std::pair(collumsCount_16x10, scrollOffset_16x10)
                                                                 : std::pair(collumsCount_4x3, scrollOffset_4x3);
  // Negative, because it is measured leftwards from the right edge. Three columns of 100, a
  // category column of 150 and an extra 275 give -300 - 150 - 275 = -725.
  const float offset =
      -columnsCount * productsPanel->buttonsGrid->cellWidth - categoriesPanel->panel->clipSize.x - additionalWidht;
  // Stores the new offset and compares it with the old one in a single step. Without this return,
  // Update would lay out all the grids and anchors every time. The start value of 0 lets the first
  // real offset through.
  if (std::exchange(currentWidth, offset) == offset) return;
  for (const Ref<Grid>& grid : productGrids) {
    grid->cellsPerLine = columnsCount;
    grid->LayOut();
  }
  // Both areas get the same edge, so the shop and the preview meet without a gap or an overlap.
  marketPanel->left = previewArea->right = {1, offset};
  marketPanel->Refresh();
  previewArea->Refresh();
  Anchors::RefreshAll();
}

void MarketControllerUI::ShowNotForRAVLO() {
  constexpr StoredValue<int> notForRavloShows{"Market_NotForRavloShows"};
  if (GameModesUI::instance) {
    const auto& modes = GameModesUI::instance->gameModes;
    const auto royale = std::ranges::find(modes, TypeGame::Brawlfields, &GameModeSettings::gameType);
    // Nobody is warned of a mode that the lobby does not offer.
    if (royale == modes.end() || LevelManager::CurrentLevel() < royale->GetNeededLevelToPlayFromJSON()) return;
  }
  // Stored counts from 0 to 3 still pass, so a count that starts at 0 lets the notice appear four
  // times.
  if (notForRavloShows > 3) return;
  // The constant holds no count itself; the assignment writes it to storage, where it outlasts
  // this call.
  notForRavloShows = notForRavloShows + 1;
  notForRAVLO->SetActive(true);
  constexpr float toRead = 8;
  // The method is given as a string, so renaming it means changing this line as well.
  CallLater("HideNotForRAVLO", toRead);
}

void MarketControllerUI::HideNotForRAVLO() { notForRAVLO->SetActive(false); }

// --- The bank ---

void MarketControllerUI::OpenBank(MoneyType moneyType) {
  if (instance) instance->StartRoutine(instance->ShowBank(moneyType));
}

Routine MarketControllerUI::ShowBank(MoneyType moneyType) {
  // Waits only when this call starts the load itself. If another load is still on its way, the
  // check below finds no bank and the call ends without opening one.
  if (!bankHolder && !loadedBank) co_await LoadBank();
  if (!bankHolder || !bankManager) co_return;
  // Only read while the bank is closed. On a second call turning is already off, and saving that
  // would make HideBank restore the wrong state.
  if (!OnlyBankActive()) couldTurn = controllerMenu::thisScript->rotatePlayer->IsEnabled();
  controllerMenu::AllowTurning(false);
  bankHolder->SetActive(true);
  controllerMenu::thisScript->ActivateNoConnect(true);
  ShowInfoPanels(false);
  if (moneyType == MoneyType::Cash) bankManager->OpenTabCash();
  else if (moneyType == MoneyType::Gold) bankManager->OpenTabGold();
  else bankManager->OpenTabFree();
}

Routine MarketControllerUI::LoadBank() {
  // Set before the first wait, so that a call arriving during the load does not load the scene
  // twice.
  loadedBank = true;
  LoadingPanel::instance->ShowLoadingPanel(true);
  const auto load = Scenes::Load("Lods_Level_2", Scenes::Mode::Additive);
  co_await load;
  LoadingPanel::instance->Hide();
  loadedBank = bool(bankHolder);  // else the next call tries again
  if (!bankHolder) co_return;
  // PrepareBank wants the bank ready but unseen; ShowBank switches it on itself once this routine
  // is done.
  bankHolder->SetActive(false);
  bankHolder->SetLocalScale(Vector3::One);
  bankManager = bankHolder->FindBelow<CoinShopManager>(Among::All);
  // The free tab's content belongs to this component, not to the bank's scene, so it has to be
  // handed over after each load.
  bankManager->tabFree = freeMoneyHolder;
}

void MarketControllerUI::PrepareBank() {
  if (instance && !instance->bankHolder && !instance->loadedBank) instance->StartRoutine(instance->LoadBank());
}

void MarketControllerUI::HideBank() {
  // Turning is restored only if the bank was really open. ShowMarket and HideMarket also come here
  // without one, when couldTurn may be out of date.
  if (OnlyBankActive()) {
    bankHolder->SetActive(false);
    controllerMenu::AllowTurning(couldTurn);
    controllerMenu::thisScript->ActivateNoConnect(false);
  }
  // Outside of the condition on purpose: the panels come back whether or not a bank was open.
  ShowInfoPanels(true);
}

bool MarketControllerUI::OnlyBankActive() const { return bankHolder && bankHolder->IsActiveSelf(); }

void MarketControllerUI::ShowFreeHolder() {
  if (VideoAdWrapper::instance) VideoAdWrapper::instance->CheckRewardedVideo();
  if (dailyCoins) dailyCoins->object.SetActive(true);
}

void MarketControllerUI::ShowInfoPanels(bool areShown) {
  miniInfoPanel->object.SetActive(areShown);
  productsPanel->productInfoPanel->object.SetActive(areShown);
  additionalInfoContainer->object.SetActive(areShown);
}
