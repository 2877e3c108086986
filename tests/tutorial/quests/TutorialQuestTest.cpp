/*
 * Checks that quests advance by hints given and by events of the game, and that their progress
 * outlives a run. StartRun replaces the one static manager, and each Marked then makes a control
 * that asks whether its task's arrow is to be seen. Asking is not neutral: it counts as a showing
 * and can complete a step, so the order in which the tests make their marks matters.
 */
#include "catalogue/ownership/MarketController.h"
#include "engine/core/Destroy.h"
#include "match/GameController.h"
#include "missions/weekly/WeeklyQuestUI.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"
#include "tutorial/quests/TutorialQuest.h"
#include "tutorial/quests/TutorialTaskExecutor.h"

namespace {

// Zero sets no limit: a task with 3 runs and 0 showings is shown twice in one run. Note that runs
// come before showings here, but after them in the config.
TutorialTaskConfig Task(const char* taskId, TaskAction action = TaskAction::none, int runs = 0, int showings = 0) {
  return {.taskId = taskId, .repeatCountInSession = showings, .repeatCountBetweenSessions = runs, .action = action};
}

/// As a start of the game makes it: only what is stored remains.
TutorialManager& StartRun(std::vector<TutorialStepConfig> steps) {
  if (TutorialManager::instance) DestroyNow(TutorialManager::instance->object);
  SceneObject& object = SceneObject::Create("quests");
  // The manager becomes active only once its quests are set, so it can match them with what is
  // stored.
  object.SetActive(false);
  TutorialManager& manager = object.Add<TutorialManager>();
  manager.questsConfig = {{"Quest", std::move(steps)}};
  object.SetActive(true);
  return manager;
}

// Holds references, so the control stays in the scene after a temporary Marked has gone. The
// single frame lets the mark decide about its arrow.
struct Marked {
  SceneObject& control = SceneObject::Create("control");
  SceneObject& arrow = SceneObject::Create("arrow", &control);

  explicit Marked(const char* taskId) {
    control.SetActive(false);
    TutorialTaskExecutor& marker = control.Add<TutorialTaskExecutor>();
    marker._taskIds = {taskId};
    marker._tutorArrow = arrow;
    control.SetActive(true);
    Steps(1);
  }
};

}  // namespace

GAME_TEST(TutorialQuest, GivesAHintInSoManyRunsAndThenGoesOnByItself) {
  const std::vector<TutorialStepConfig> steps{{"a", {Task("first", TaskAction::none, 3)}}, {"b", {Task("second")}}};
  for (int run = 0; run < 3; ++run) {
    StartRun(steps);
    EXPECT_TRUE(Marked("first").arrow.IsActive()) << run;
    EXPECT_TRUE(Marked("first").arrow.IsActive()) << "one run counts once";
  }
  const TutorialManager& manager = StartRun(steps);
  // Made before anybody asks for "first" in this fourth run, so the quest still stands at step "a"
  // and this arrow is hidden. The next mark finds all 3 runs used up, which moves the quest on.
  Marked second("second");
  EXPECT_FALSE(second.arrow.IsActive());
  EXPECT_FALSE(Marked("first").arrow.IsActive());
  EXPECT_EQ(manager.Quests()[0]->NumCurrentStep(), 1) << "asking has completed it";
  EXPECT_TRUE(second.arrow.IsActive()) << "a hidden mark looks again at each new step";
}

GAME_TEST(TutorialQuest, CountsTheShowingsOfOneRun) {
  const std::vector<TutorialStepConfig> steps{{"a", {Task("first", TaskAction::none, 0, 2)}}};
  for (int run = 0; run < 2; ++run) {
    StartRun(steps);
    // The count begins anew with each run: two showings, then none, both times.
    for (const bool isShown : {true, true, false}) EXPECT_EQ(Marked("first").arrow.IsActive(), isShown);
  }
}

GAME_TEST(TutorialQuest, IsDoneByPlayingBuyingAndLookingAtTheQuests) {
  Product& anything = Resources::Create<Product>();
  const std::vector<TutorialStepConfig> steps{
      {"play", {Task("play", TaskAction::startGameMode)}},
      {"buy", {{.taskId = "buy", .entityId = "cap", .action = TaskAction::buyProduct}}},
      {"look", {Task("look", TaskAction::buttonWeeklyQuest)}}};
  int changes = 0, ends = 0;
  TutorialManager& manager = StartRun(steps);
  TutorialManager::onChangeStep.Add(&manager, [&] { ++changes; });
  TutorialManager::onCompleteQuest.Add(&manager, [&] { ++ends; });

  GameController::onSetGameMode(TypeGame::Tutorial);
  EXPECT_EQ(changes, 0);
  EXPECT_EQ(manager.ProductToBuy(), "");
  GameController::onSetGameMode(TypeGame::TDM);
  // The second start of a mode finds the quest at "buy" already and must not advance it again.
  GameController::onSetGameMode(TypeGame::TDM);
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(manager.ProductToBuy(), "cap");

  // This product is given no id, and still the quest can end at the next event: the "cap" in the
  // step does not restrict which purchase counts.
  MarketController::onBuyProduct(anything);
  EXPECT_EQ(ends, 0);
  WeeklyQuestMainMenuButton::OnOpenWeeklyQuest();
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(manager.ProductToBuy(), "");
  EXPECT_TRUE(StartRun(steps).Quests()[0]->IsComplete());
}

GAME_TEST(TutorialQuest, SendsNobodyShoppingWhoCannotPay) {
  OpenCatalogue();
  // The marked task names no product itself; the price comes from the other task of the same step.
  StartRun({{"buy",
             {Task("shop", TaskAction::buyProduct),
              {.taskId = "product", .entityId = "Weapon_Frag01", .action = TaskAction::buyProduct}}}});
  // One coin too few hides the arrow, the exact price shows it.
  for (const int missing : {1, 0}) {
    settings::SetCashCount(TheProduct("Weapon_Frag01").Price() - missing);
    EXPECT_EQ(Marked("shop").arrow.IsActive(), missing == 0);
  }
}
