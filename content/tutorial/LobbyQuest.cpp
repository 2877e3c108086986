/*
 * Defines a short quest for the lobby and hangs its marks on the controls it speaks of. The
 * manager's configuration names tasks by id, and a marker on a control carries the same id and the
 * sign to be shown there. The manager is made for the whole run, while the marks are added when
 * the lobby or a product tile is built.
 */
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

// These ids join the tasks to their marks, so both sides take them from here.
constexpr const char *mode = "Mode", *shop = "Shop", *product = "Product", *weeklyQuests = "WeeklyQuests";
constexpr int runs = 3;

template <typename Marker = TutorialTaskExecutor>
Marker& Mark(SceneObject& control, const std::string& taskId, SceneObject& sign) {
  Marker& marker = control.Add<Marker>();
  marker._taskIds = {taskId};
  // The sign starts switched off; the marker holds it to show it when its task is due.
  marker._tutorArrow = Off(sign);
  return marker;
}

template <typename Marker = TutorialTaskExecutor>
Marker& PointAt(SceneObject& control, const std::string& taskId, Vector3 place, float turn) {
  SceneObject& arrow = SceneObject::Create("mark", &control);
  arrow.SetLocalPosition(place);
  // The finger points down by itself. A mark 170 to the right with a turn of -90 therefore points
  // left, at the control, and its bounce turns along.
  arrow.SetLocalEulerAngles({0, 0, turn});
  AddPointingFinger({arrow, Vector2{64, 64}}).depth = 20;  // above the control's own parts
  return Mark<Marker>(control, taskId, arrow);
}

}  // namespace

POSSESSION(121) {
  const auto task = [](const char* taskId, const std::string& entityId, TaskAction action) {
    return TutorialTaskConfig{
        .taskId = taskId, .entityId = entityId, .repeatCountBetweenSessions = runs, .action = action};
  };
  // Buying has two tasks at once: the way into the shop and the product in it.
  root.Add<TutorialManager>().questsConfig = {
      {"FirstSteps",
       {{"play", {task(mode, ToText(TypeGame::deathmath), TaskAction::startGameMode)}},
        {"buy", {task(shop, "", TaskAction::buyProduct), task(product, "Weapon_Frag01", TaskAction::buyProduct)}},
        {"quests", {task(weeklyQuests, "", TaskAction::buttonWeeklyQuest)}}}}};
}

/// The shop opens with this product chosen, so that the finger points at what comes next.
void AddProductMark(MarketProductButton& tile) {
  Sprite& ring = AddIcon(At(tile.object, {0, 30}, {92, 92}), "ring", Palette::Yellow);
  ring.depth = 20;
  Mark<TutorialTaskExecutorMarketProduct>(tile.object, product, ring.object)._marketProductButton = tile;
}

LOBBY_PIECE(101) {
  // The marker also needs the button itself, so the reference is set on what PointAt returns.
  ButtonPlayChoosedGame& join = *lobby.menu.object.Find<GameModesUI>()->_gameModeDummy->buttonPlayGame;
  PointAt<TutorialTaskExecutorGameMode>(join.object, mode, {0, 20, 0}, 0)._buttonPlayChoosedGame = join;
  PointAt(lobby.menuColumn.object.FindBelow<butShowShopToMenu>(Among::All)->object, shop, {170, 0, 0}, -90);
  PointAt(lobby.menuColumn.object.FindBelow<WeeklyQuestMainMenuButton>(Among::All)->object, weeklyQuests, {170, 0, 0},
          -90);
  // The second mark with the shop's id: the menu button leads in, this one buys. The shop is not
  // below the lobby's root, so the search starts at its parent.
  PointAt<TutorialTaskExecutorBuy>(
      *lobby.root.Parent()->FindBelow<MarketControllerUI>(Among::All)->object.Descendant("buy"), shop, {0, 68, 0}, 0);

  for (const Ref<Button>& button : lobby.mainMenu.FindAllBelow<Button>(Among::All))
    button->object.Add<ClickFirstButtonAfterTutorial>().keyButton = button->object.name;
}
