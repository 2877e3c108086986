#include <string>

#include "content/Builder.h"
#include "content/catalogue/Possessions.h"
#include "content/lobby/LobbyScreen.h"
#include "content/tutorial/Courses.h"
#include "lobby/controllerMenu.h"
#include "lobby/play/GameModesUI.h"
#include "lobby/play/PlayButtons.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketProductButton.h"
#include "market/shop/ShopEntries.h"
#include "missions/weekly/WeeklyQuestUI.h"
#include "tutorial/hints/AfterTutorial.h"
#include "tutorial/quests/TutorialManager.h"
#include "tutorial/quests/TutorialTaskExecutor.h"

/// Play a mode, buy something, look at the weekly quests: what is next is marked in the lobby, in three runs at most.
namespace {

constexpr const char *mode = "Mode", *shop = "Shop", *product = "Product", *weeklyQuests = "WeeklyQuests";
constexpr int runs = 3;

template <typename Marker = TutorialTaskExecutor>
Marker& Mark(SceneObject& control, const std::string& taskId, Vector3 place, float turn) {
  Marker& marker = control.Add<Marker>();
  marker._taskIds = {taskId};
  SceneObject& arrow = Off(SceneObject::Create("mark", &control));
  arrow.SetLocalPosition(place);
  arrow.SetLocalEulerAngles({0, 0, turn});
  AddPointingFinger({arrow, Vector2{64, 64}}).depth = 20;  // above the control's own parts
  marker._tutorArrow = arrow;
  return marker;
}

}  // namespace

POSSESSION(121) {
  const auto task = [](const char* taskId, const std::string& entityId, TaskAction action) {
    return TutorialTaskConfig{
        .taskId = taskId, .entityId = entityId, .repeatCountBetweenSessions = runs, .action = action};
  };
  root.Add<TutorialManager>().questsConfig = {
      {"FirstSteps",
       {{"play", {task(mode, ToText(TypeGame::deathmath), TaskAction::startGameMode)}},
        {"buy", {task(shop, "", TaskAction::buyProduct), task(product, "Weapon_Frag01", TaskAction::buyProduct)}},
        {"quests", {task(weeklyQuests, "", TaskAction::buttonWeeklyQuest)}}}}};
}

void AddProductMark(MarketProductButton& tile) {
  Mark<TutorialTaskExecutorMarketProduct>(tile.object, product, {0, 30, 0}, 0)._marketProductButton = tile;
}

LOBBY_PIECE(101) {
  ButtonPlayChoosedGame& join = *lobby.menu.object.Find<GameModesUI>()->_gameModeDummy->buttonPlayGame;
  Mark<TutorialTaskExecutorGameMode>(join.object, mode, {162, 30, 0}, 0)._buttonPlayChoosedGame = join;
  Mark(lobby.leftColumn.object.FindBelow<butShowShopToMenu>(Among::All)->object, shop, {170, 0, 0}, -90);
  Mark(lobby.leftColumn.object.FindBelow<WeeklyQuestMainMenuButton>(Among::All)->object, weeklyQuests, {170, 0, 0},
       -90);
  Mark(*lobby.root.Parent()->FindBelow<MarketControllerUI>(Among::All)->object.Descendant("buy"), shop, {0, 68, 0}, 0);

  for (const Ref<Button>& button : lobby.mainMenu.FindAllBelow<Button>(Among::All))
    button->object.Add<ClickFirstButtonAfterTutorial>().keyButton = button->object.name;
}
