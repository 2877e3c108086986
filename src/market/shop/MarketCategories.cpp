/*
 * Fills the two upper levels of the shop's navigation, the categories and the folders within the
 * selected one, and hands a choice down to the level below. A click marks the tab and calls its
 * panel's Select with selectDefault set, which unselects the panel below and rebuilds its buttons.
 * Without selectDefault a panel only records the name, so a caller can set each level itself. Both
 * panels read the product hierarchy from MarketController.
 */
#include "market/shop/MarketCategories.h"

#include <algorithm>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/MarketProductsHierarchy.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/animations/UIAnimator.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketPanel.h"
#include "market/shop/MarketProductsPanel.h"

DESCRIBE(MarketSubcategoryButton, MarketButton) {
  FIELD(selectedAlpha);
  FIELD(notSelectedAlpha);
}

DESCRIBE(MarketCategoryButton, MarketSubcategoryButton) { FIELD(saleLabel); }
DESCRIBE(MarketCategoriesPanel, MarketPanel) {}
DESCRIBE(MarketSubcategoriesPanel, MarketPanel) { FIELD(normalButtonWight); }

namespace {

/// An empty one for an unknown name.
MarketCategory CategoryNamed(const std::string& name) {
  const auto& categories = MarketController::ProductHierarchy().marketCategories;
  const auto found = std::ranges::find(categories, name, &MarketCategory::name);
  return found == categories.end() ? MarketCategory{} : *found;
}

}  // namespace

void MarketSubcategoryButton::Init(const std::string& newId, MarketPanel& owner) {
  MarketButton::Init(newId, owner);
  SetIcon();
}

void MarketSubcategoryButton::OnClick() {
  // This only changes the look of the tabs; the panel's own Select then records the name. The
  // reverse order would work on a panel that still shows the old tab.
  Select(true);
  parentPanel->Select(id, true);
}

void MarketSubcategoryButton::Select(bool selected) {
  MarketButton::Select(selected);
  // Runs even when the base returns early for a tab that is already selected, so the alpha is
  // right in that case too.
  widget->color.a = selected ? selectedAlpha : notSelectedAlpha;
}

void MarketCategoryButton::OnEnable() {
  if (saleLabel) saleLabel->SetActive(false);
}

// --- Categories ---

void MarketCategoriesPanel::InitButtons() {
  ClearButtons();
  for (const MarketCategory& category : MarketController::ProductHierarchy().marketCategories)
    if (category.name != MarketController::categoryHidden && category.name != MarketController::categoryRAVLO)
      SetButton(category.name);
  buttonsGrid->LayOut();
}

void MarketCategoriesPanel::Select(const std::string& item, bool selectDefault) {
  if (item.empty() || item == selected) return;
  // Must be written before the panel below is used, as its Select and InitButtons both ask for the
  // selected category.
  selected = item;
  marketControllerUI->SetMarketWidth();
  if (!selectDefault) return;
  MarketSubcategoriesPanel& below = *marketControllerUI->subcategoriesPanel;
  below.Unselect();  // two categories may have a folder of the same name
  below.Select(CategoryNamed(item).dafaultSubcategory, true);
  // Comes after Select, because each new button compares its id with the panel's selection to
  // decide whether it is lit.
  below.InitButtons();
}

// --- Subcategories ---

void MarketSubcategoriesPanel::InitButtons() {
  ClearButtons();
  buttonsGrid->cellWidth = static_cast<float>(normalButtonWight);
  // CategoryNamed returns a copy. The loop binds to a member of that temporary, which keeps the
  // whole copy alive until the loop ends.
  for (const std::string& name : CategoryNamed(marketControllerUI->selectedCategory()).subCategories)
    if (name != MarketController::subCategoryHidden) SetButton(name, normalButtonWight);
  buttonsGrid->LayOut();
  for (const Ref<MarketButton>& button : panelButtons)
    if (button->uiAnimation) {
      // Start from transparent, otherwise the holder would show at full strength before the
      // animation takes over.
      button->holder->color.a = 0;
      button->uiAnimation->Play();
    }
}

void MarketSubcategoriesPanel::Select(const std::string& item, bool selectDefault) {
  const std::string& category = marketControllerUI->selectedCategory();
  if (category.empty() || item.empty() || item == selected) return;
  selected = item;
  if (category == MarketController::categoryBest) marketControllerUI->SetMarketWidth();
  if (!selectDefault) return;
  // The old product belongs to another folder, so it is dropped before the tiles are built; with
  // an empty selection an equipped product can become the selected one.
  marketControllerUI->productsPanel->Unselect();
  marketControllerUI->productsPanel->InitButtons();
}
