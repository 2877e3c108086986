/*
 * Shows an animator and an arrow on a control when TutorialManager says that one of its tasks can
 * be shown. Wake pairs the task ids with an entity, enabling tries to show, disabling hides, and a
 * change of step or a completed quest flips the state. The derived classes supply the entity, or
 * narrow down when the arrow is seen.
 */
#include "tutorial/quests/TutorialTaskExecutor.h"

#include <algorithm>

#include "catalogue/products/Product.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "foundation/animations/UIAnimator.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "lobby/play/PlayButtons.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketProductButton.h"
#include "tutorial/quests/TutorialManager.h"

DESCRIBE(TutorialTaskExecutor, Component) {
  FIELD(_taskIds);
  FIELD(_animator);
  FIELD(_tutorArrow);
}

DESCRIBE(TutorialTaskExecutorGameMode, TutorialTaskExecutor) { FIELD(_buttonPlayChoosedGame).Required(); }
DESCRIBE(TutorialTaskExecutorBuy, TutorialTaskExecutor) {}
DESCRIBE(TutorialTaskExecutorMarketProduct, TutorialTaskExecutor) { FIELD(_marketProductButton).Required(); }

void TutorialTaskExecutor::Wake() {
  SetEntity("");
  StopAnimation();
}

// Replaces the whole list, so a later call changes the entity and adds no pairs: tasks a and b
// with entity x give (a, x) and (b, x).
void TutorialTaskExecutor::SetEntity(const std::string& entityId) {
  _configTaskIds.clear();
  for (const std::string& taskId : _taskIds) _configTaskIds.push_back({taskId, entityId});
}

void TutorialTaskExecutor::Start() {
  TutorialManager::onChangeStep.Add(this, &TutorialTaskExecutor::CheckUpdateAnimation);
  TutorialManager::onCompleteQuest.Add(this, &TutorialTaskExecutor::CheckUpdateAnimation);
}

void TutorialTaskExecutor::StartAnimation() {
  const Ref<TutorialManager> manager = TutorialManager::instance;
  // Uses the manager without a test, which holds because the null check in the next line comes
  // first and cuts the search off.
  const auto canShow = [&](const FullTaskIds& ids) { return manager->CanShow(ids.taskId, ids.entityId); };
  if (!manager || std::ranges::none_of(_configTaskIds, canShow)) return;
  Show(true);
  // One pair that can be shown is enough to get here, and then the display is counted for all
  // pairs of the list.
  for (const auto& [taskId, entityId] : _configTaskIds) manager->IncDisplayCount(taskId, entityId);
}

void TutorialTaskExecutor::StopAnimation() { Show(false); }

void TutorialTaskExecutor::Show(bool isShown) {
  if (_animator) _animator->SetEnabled(isShown);
  SetShown(_tutorArrow, isShown);
  _isActive = isShown;
}

void TutorialTaskExecutor::CheckUpdateAnimation() {
  if (!object.IsActive()) return;
  if (_isActive) StopAnimation();
  else StartAnimation();
}

// --- On a mode's card ---

void TutorialTaskExecutorGameMode::Wake() {
  TutorialTaskExecutor::Wake();
  // Has to follow the base Wake, which fills the list with an entity of its own and would
  // overwrite this one.
  SetEntity(ToText(_buttonPlayChoosedGame->typeGame));
}

// --- On the button for buying ---

void TutorialTaskExecutorBuy::Update() {
  const Ref<Product> selected =
      MarketControllerUI::instance ? MarketControllerUI::instance->selectedProduct() : nullptr;
  if (!selected) return;
  // A purchased product that has a next one is judged by the price of that next one.
  const Product& offered = selected->Purchased() && selected->nextProduct ? *selected->nextProduct : *selected;
  // Runs in each frame and so has the last word on the arrow; the animator stays as Show left it.
  SetShown(_tutorArrow, IsShowing() && settings::CanAfford(offered.Price(), offered.PriceIn()));
}

// --- On a product's tile ---

void TutorialTaskExecutorMarketProduct::Wake() {
  TutorialTaskExecutor::Wake();
  _marketProductButton->onInitButton.Add(this, &TutorialTaskExecutorMarketProduct::InitAndStartAnimation);
}

void TutorialTaskExecutorMarketProduct::InitAndStartAnimation() {
  // The entity goes first, because the check asks the manager about the pairs that are made here.
  SetEntity(_marketProductButton->product->id);
  CheckUpdateAnimation();
}
