/*
 * Lays out a row of reward tiles and shows it in a window over the scene. RewardWindowUI prepares
 * the list, hands it to its RewardsGrid and hides an open shop; the grid stores the action for the
 * button, and RewardPanelUI replaces the old tiles with copies of an example. Closing the window
 * brings the shop back if a product was selected there. The ShowRewards and ClearAll methods are
 * not virtual, so the class through which they are called decides which one runs.
 */
#include "progression/rewards/RewardsGrid.h"

#include <algorithm>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "market/shop/MarketControllerUI.h"
#include "progression/rewards/RewardUI.h"

DESCRIBE(RewardPanelUI, Component) {
  FIELD(exampleReward).Required();
  FIELD(grid).Required();
}

DESCRIBE(RewardsGrid, RewardPanelUI) {
  FIELD(title);
  OPERATION(OkButton);
}

DESCRIBE(RewardWindowUI, Component) {
  FIELD(_arrow).Required();
  FIELD(_rewardGrid).Required();
  OPERATION(Close);
}

thread_local Ref<RewardWindowUI> RewardWindowUI::_instance;

void RewardPanelUI::ShowRewards(const std::vector<Reward>& rewards) {
  ClearAll();
  for (const Reward& reward : rewards) _tiles.emplace_back(CopyBelow(*exampleReward, grid->object))->SetReward(reward);
  grid->LayOut();
  // The row is moved only if it lies in a scroll view; elsewhere it keeps its position.
  if (const Ref<ScrollView> list = grid->object.FindAbove<ScrollView>()) BringIntoView(*list);
}

/// From the first one on. Fewer than fill the list stand in its middle.
void RewardPanelUI::BringIntoView(const ScrollView& list) const {
  const Rect view = list.object.Find<Panel>()->Region();
  // With a view 600 wide and cells of 150, three tiles leave 150, so the first tile's centre lies
  // 75 + 75 from the left edge. Five tiles give -150, which counts as 0, and the row begins at the
  // edge.
  const float spare = view.width - grid->cellWidth * static_cast<float>(_tiles.size());
  Vector3 firstTile = grid->object.LocalPosition();
  firstTile.x = view.x + grid->cellWidth / 2 + std::max(spare / 2, 0.0f);
  grid->object.SetLocalPosition(firstTile);
}

void RewardPanelUI::ClearAll() {
  // The list is emptied before the tiles are destroyed, so it never holds dead ones. The example
  // is not in it and survives.
  for (const Ref<RewardUI>& tile : std::exchange(_tiles, {})) Destroy(tile->object);
}

void RewardsGrid::ShowRewards(const std::vector<Reward>& rewards, const std::string& titleKey,
                              std::function<void()> onOkButton) {
  if (title && !titleKey.empty()) title->text = ScriptLocalization::Get(titleKey);
  // Can be set before the tiles are replaced, because the base clears with its own ClearAll. The
  // one of this class would drop the action again.
  _onOkButton = std::move(onOkButton);
  RewardPanelUI::ShowRewards(rewards);
}

void RewardsGrid::ClearAll() {
  _onOkButton = nullptr;
  RewardPanelUI::ClearAll();
}

void RewardsGrid::OkButton() {
  // Runs a copy, because showing new rewards replaces the stored function, which must not be
  // destroyed while it runs.
  if (const auto action = _onOkButton) action();  // it may show the next rewards
}

// --- The window ---

RewardWindowUI& RewardWindowUI::Instance() {
  // The window is placed below the scene's WidgetRoot, so the scene needs one before the first
  // call.
  if (!_instance)
    _instance = CopyBelow(*Resources::Load<RewardWindowUI>("RewardWindowUI"), Scenes::Find<WidgetRoot>()->object);
  return *_instance;
}

void RewardWindowUI::ShowRewards(const std::vector<Reward>& rewards, bool inDetail, std::function<void()> onOkButton) {
  const std::vector<Reward> shown = inDetail ? InDetail(rewards) : rewards;
  _rewardGrid->ShowRewards(shown, "", std::move(onOkButton));
  // Counted after chests are opened and rewards merged: three tiles fit, a fourth brings up the
  // arrow.
  _arrow->SetActive(std::ssize(shown) > inView);
  if (MarketController::Instance().marketOpened) {
    // Noted before the shop is hidden. If more rewards follow while it is hidden, this block is
    // skipped and the product noted earlier is kept.
    if (MarketControllerUI::instance) _selectedProductInMarket = MarketControllerUI::instance->selectedProduct();
    MarketController::Instance().HideMarket();
  }
  _rewardGrid->object.SetActive(true);
}

// Opens chests one level deep; a chest inside a chest stays a tile. Cash 100 and a chest with cash
// 50 and a weapon become cash 150 and the weapon. A chest that is not found is left out.
std::vector<Reward> RewardWindowUI::InDetail(const std::vector<Reward>& rewards) {
  RewardsList merged;
  for (const Reward& reward : rewards) {
    if (reward.rewardGroup != RewardGroups::ProductChest) merged.Add(reward);
    else if (const auto chest = ProductConfig::GetProduct<ProductRewardsList>(reward.rewerdID))
      for (const Reward& inside : chest->rewards) merged.Add(inside);
  }
  return merged.List();
}

void RewardWindowUI::Close() {
  // Emptied as it is read, so that a later Close does not open the shop again for the same
  // product.
  if (const Ref<Product> product = std::exchange(_selectedProductInMarket, nullptr))
    MarketController::Instance().ShowMarket(product);
  _rewardGrid->object.SetActive(false);
}
