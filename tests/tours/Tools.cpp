/*
 * Works the developers' console through its buttons and checks the effect in the game itself where
 * it can be read. Four tours cover the windows and the test match, a bot that plays in the
 * player's place, the speed of a tank, and the workbench, where there is no player. Use() opens a
 * window from the console and returns there, so that windows can be used one after another.
 * Settings for the bot are applied in the lobby, before the match in which they must show.
 */
#include <filesystem>

#include "combatants/player/PlayerBehavior.h"
#include "devtools/testing/PlayerBotManager.h"
#include "devtools/testing/TestSceneController.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/store/Preferences.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/storage/settings.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "missions/achievements/AchievementsManager.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/zone/KillSphere.h"
#include "progression/gacha/GotchaManager.h"
#include "progression/reputation/ReputationManager.h"
#include "store/vip/ManagerVip.h"
#include "support/Tour.h"
#include "support/TourTanks.h"
#include "vehicles/EntityBehavior.h"

namespace {

// The player must be sitting in a vehicle with a CarController, as each step of the chain is
// dereferenced.
float SpeedOfMyTank() { return PlayerBehavior::MyPlayer()->CurrentCar()->object.Find<CarController>()->maxSpeed; }

/// From the console, and back to it.
void Use(Player& player, const std::string& window, const std::function<void()>& use) {
  player.Tap(window);
  use();
  // The picture gets the part behind the slash, "Chests" for "Tools/Chests". Without a slash
  // find() gives npos, and one more wraps round to 0, which keeps the whole name.
  player.Picture(window.substr(window.find('/') + 1));
  player.Press("Escape");
}

void UseWindows(Player& ada) {
  Use(ada, "Tools/Chests", [&] {
    // The window has such a field for more than one chest, so In() says which is meant.
    ada.Tap(OnScreen("number").In("Wooden"));
    ada.Type("6");
    ada.Tap(OnScreen("Tools/Add").In("Wooden"));
    ada.Tap(OnScreen("Tools/Simulate").In("Wooden"));
    // The number typed is not the one expected: the simulation has to use up the chests until one
    // is left.
    ada.WaitUntil("one chest is left", [] { return GotchaManager::instance().WoodenChest.count() == 1; });
  });
  Use(ada, "Tools/Reputation", [&] {
    ada.DragBy({"the slider", [] { return Ref(Scenes::Find<Slider>()->object); }}, {2000, 0});
    ada.Tap("Tools/Save");
    ada.WaitFor("Tools/Captured");
  });
  Use(ada, "Tools/Achievements", [&] {
    ada.Tap("Spring in the step");
    ada.Tap(OnScreen("number").In("Tools/Achievements"));
    // The backspace takes a character out of the field first. A 0 there would otherwise stay in
    // front of the 1000.
    ada.Type("\b1000");
    ada.Tap(OnScreen("Tools/Apply").In("Tools/Achievements"));
    ada.WaitUntil("it is achieved", [] {
      const auto& all = AchievementsManager::instanse->allAchievements;
      // Found by its ID, since the title tapped above is merely the text on the screen.
      return std::ranges::any_of(
          all, [](const auto& one) { return one->achievementNameID == "jump_1000" && one->achieved; });
    });
  });
  Use(ada, "Tools/World", [&] { ada.Tap("Tools/SnowOn"); });
}

}  // namespace

TOUR(Tools) {
  Player ada = tour.Veteran({.scene = "Lobby", .hasTools = true});
  ada.GoToLobby();
  ada.Tap("tools");
  UseWindows(ada);
  ada.Tap("Tools/Everything");
  EXPECT_TRUE(ada.Ask(ManagerVip::HasVip));
  ada.Tap("Tools/FrameRate");
  ada.Tap("Tools/Bot");
  ada.Tap("Tools/Apply");
  tour.Wait(1);
  ada.Picture("console");

  ada.Tap("Tools/TestMatch");
  ada.Picture("TestMatch");
  ada.Tap("Tools/Enter");
  ada.WaitForSpawn();
  EXPECT_EQ(ada.Ask([] { return ChestController::instance->Chests().size(); }), 4u);
  // The tools have just given her everything, so the test match must not lead into a room with
  // others.
  EXPECT_TRUE(ada.Ask(Network::IsOffline)) << "nobody else meets what the tools have changed";
  ada.Picture("test scene");
}

TOUR(TestPlayer) {
  Player ada = tour.Veteran({.scene = "Lobby", .hasTools = true});
  ada.GoToLobby();
  ada.Tap("tools");
  ada.Tap("Tools/Bot");
  ada.Tap("Tools/BotHalfway");
  ada.Tap("Tools/Apply");
  ada.Press("Escape");
  ada.ChooseMode(TypeGame::Brawlfields);
  ada.Tap("Royale/PlayAlone");
  // Nobody presses anything for the jump, so it shows that the bot has taken over.
  ada.WaitUntil("he jumps by himself", [] { return PlayerBehavior::MyPlayer()->isFreeFalling; }, 60);
  ada.Land({-90, 0, -50});
  ada.WaitUntil("he is armed", [] { return bool(InventoryController::WeaponInHands()); });
  const Vector3 landed = ada.Place();
  tour.Wait(5);
  // No key is pressed during these 5, so a way of more than 10 is the bot's own.
  EXPECT_GT(Distance(ada.Place(), landed), 10);
  ada.Picture("on his way");

  // The zone has to be visible once, or the last check would hold from the start without the
  // button doing anything.
  ada.WaitUntil("the zone has begun", [] { return BrawlfieldsController::instance->killSphere->IsShown(); }, 120);
  ada.Tap("tools");
  ada.Tap("Tools/World");
  ada.Tap("Tools/ZoneStops");
  EXPECT_FALSE(ada.Ask([] { return BrawlfieldsController::instance->killSphere->IsShown(); }));
}

TOUR(ToolsForTanks) {
  Player ada = tour.Veteran({.scene = "Lobby", .hasTools = true, .language = "ru"});
  ada.GoToLobby();
  ada.ChooseMode(TypeGame::tanks);
  ada.WaitUntil("he sits in his tank", IsInTank, 60);
  ada.Tap("tools");
  ada.Picture("console");
  Use(ada, "Tools/Tanks", [&] {
    ada.Tap("Tools/TopSpeed");
    // Four backspaces empty a field of up to four characters, so that 7 stands alone and is not
    // appended to the old speed.
    ada.Type("\b\b\b\b7");
    ada.Tap(OnScreen("Tools/Apply").In("Tools/Tanks"));
  });
  // Read from the vehicle he sits in, which proves that the new value reached a tank already in
  // use.
  EXPECT_EQ(ada.Ask(SpeedOfMyTank), 7);
}

TOUR(Workbench) {
  Player ada = tour.Newcomer({.scene = "Workbench", .hasTools = true, .language = "ru"});
  ada.DragAt({600, 200}, {150, 100}, 1);
  ada.Tap("Tools/Plant");
  ada.DragAt({650, 150}, {200, 0}, 2);
  ada.Tap("100");
  ada.Tap("Tools/HideObject");
  tour.Wait(0.5);
  ada.Picture("used");
  EXPECT_TRUE(ada.Ask([] { return std::filesystem::exists(Preferences::Folder() / "Meadow.png"); }));

  // The console does no harm where there is no player.
  ada.Tap("tools");
  // Nothing is compared afterwards. The commands and windows just have to come through without a
  // player to work on.
  for (const char* command : {"Tools/Everything", "Tools/ReadSaves", "Tools/WriteSaves"}) ada.Tap(command);
  for (const char* window : {"Tools/Chests", "Tools/Reputation", "Tools/Achievements", "Tools/World", "Tools/Tanks"}) {
    ada.Tap(window);
    ada.Press("Escape");
  }
}
