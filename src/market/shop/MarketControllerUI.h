#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "foundation/storage/settings.h"

class Anchors;
class BuyMessagePanel;
class Camera;
class CoinShopManager;
class DailyCoinsInterface;
class Grid;
class MarketCategoriesPanel;
class MarketMainButtons;
class MarketMiniProductInfo;
class MarketPreviewController;
class MarketProductAdditionalInfoContainer;
class MarketProductsPanel;
class MarketSubcategoriesPanel;
class MarketSuppliesPanel;
class Product;
class SceneObject;

/// The shop's screen in the lobby, and the way to the bank. Others open and close it through MarketController.
class MarketControllerUI : public Component {
 public:
  /// None outside of the lobby.
  static thread_local Ref<MarketControllerUI> instance;
  static thread_local Event<> OnHideMarketUI;

  Ref<SceneObject> marketHolder;
  Ref<Anchors> marketPanel, previewArea;  // the right part of the screen, and the rest
  Ref<MarketCategoriesPanel> categoriesPanel;
  Ref<MarketSubcategoriesPanel> subcategoriesPanel;
  Ref<MarketProductsPanel> productsPanel;
  Ref<MarketSuppliesPanel> suppliesPanel;
  Ref<MarketPreviewController> previewController;
  Ref<MarketMiniProductInfo> miniInfoPanel;
  Ref<MarketProductAdditionalInfoContainer> additionalInfoContainer;
  Ref<MarketMainButtons> mainButtons;
  Ref<BuyMessagePanel> buyingMessage;
  Ref<SceneObject> notForRAVLO;  // tells that nothing of this goes into a battle royale
  Ref<Camera> mainCamera;

  Ref<SceneObject> bankHolder;  // the bank's scene puts itself here
  Ref<CoinShopManager> bankManager;
  Ref<SceneObject> freeMoneyHolder;
  Ref<DailyCoinsInterface> dailyCoins;

  // By the shape of the screen
  std::vector<Ref<Grid>> productGrids;
  int collumsCount_4x3 = 2, collumsCount_16x10 = 3, collumsCount_16x9 = 3, collumsCount_18x9 = 4;
  float scrollOffset_4x3 = 210, scrollOffset_16x10 = 210, scrollOffset_16x9 = 275, scrollOffset_18x9 = 210;

  // --- The market ---

  /// Without a product at the weapons.
  void ShowMarket(const Ref<Product>& product);
  void ShowProduct(const Product& product);
  void HideMarket();
  /// For its close button.
  void HideMarketUI();
  /// Market or bank.
  bool MarketActive() const;
  void SetMarketWidth();
  void HideNotForRAVLO();

  const std::string& selectedCategory() const;
  const std::string& selectedSubcategory() const;
  Ref<Product> selectedProduct() const;

  // --- The bank ---

  /// For whoever lacks money. Outside of the lobby it does nothing.
  static void OpenBank(MoneyType moneyType);
  Routine ShowBank(MoneyType moneyType);
  /// Makes its screen, hidden, for a purchase that is still to be handed over.
  static void PrepareBank();
  void HideBank();
  bool OnlyBankActive() const;
  void ShowFreeHolder();

  void Wake() override;
  void Update() override;
  void OnDestroy() override;

 private:
  void ShowNotForRAVLO();
  Routine LoadBank();  // it stays hidden
  void ShowInfoPanels(bool areShown);

  bool loadedBank = false;  // or it is on its way
  bool couldTurn = true;    // the lobby's character, before the bank opened over it
  float currentWidth = 0;
};
