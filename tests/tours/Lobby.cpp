#include "backend/leaderboards/LeaderBoardServer.h"
#include "engine/core/Clock.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/CustomiseSettings.h"
#include "foundation/storage/VolumeController.h"
#include "foundation/storage/settings.h"
#include "lobby/profile/PlayerProfile.h"
#include "progression/levels/LevelManager.h"
#include "support/OnScreen.h"
#include "support/Tour.h"

namespace {

/// Opens every panel and takes its picture.
void LookAtPanels(Player player, const std::string& suffix) {
  const auto look = [&](const OnScreen& button, const std::string& name) {
    player.Tap(button);
    player.WaitUntil("it stands", [until = player.Ask(Clock::RealTime) + 1] { return Clock::RealTime() > until; });
    player.Picture(name + suffix);
  };
  const auto escape = [&](int times) {
    for (; times > 0; --times) player.Press("Escape");
    player.WaitFor("Lobby/Leaders");
  };
  player.Picture("main" + suffix);
  look("Start/Play", "modes");
  escape(1);
  look("Lobby/Training", "training");
  look("PVP_map_info/pvp1_island", "map");
  player.Press("Escape");
  EXPECT_TRUE(player.CanTap("PVP_map_info/pvp6_port")) << "one screen at a time";
  escape(1);
  look("profile", "profile");
  look("Profile/Online", "counters");
  look("Profile/Offline", "offline");
  escape(1);
  look("Profile/Statistics", "statistics");
  escape(1);
  look("Lobby/Leaders", "leaders");
  escape(1);
  look("settings", "options");
  look("Options/Fight", "combat");
  look("Options/Voice", "voice");
  look("Options/Controls", "controls");
  player.Tap("Options/Layout");
  look("Shot2", "layout");
  escape(2);
}

Vector2 PlaceOnScreen(Player player, const char* control) {
  return player.Ask([&] { return OnScreen(control).Point().value(); });
}

}  // namespace

TOUR(Lobby) {
  Player ada = tour.Graduate();
  ada.Tap("Start/Accept");
  ada.Tap(OnScreen("name").In("name entry"));
  ada.Picture("name");
  ada.Type(std::string(19, '\b') + "\n");
  ada.WaitFor("Common/wrongNickName");
  ada.Type(std::string(19, '\b') + "[ff0000]Ада \n");
  ada.WaitFor("Ада");
  EXPECT_EQ(ada.Ask(PlayerProfile::PlayerName), "Ада");

  ada.Tap("settings");
  ada.Tap("Русский");
  ada.Tap("Options/Music");
  ada.Tap("Options/Low");
  ada.Tap("Options/Voice");
  ada.Tap("Options/Microphone");
  ada.Tap("Options/Controls");
  ada.Tap("Options/Layout");
  ada.Tap("Options/LeftHand");
  ada.DragBy("Jump", {60, 300});
  ada.Tap("Crouch");
  ada.Tap("Options/Shown");
  const Vector2 jump = PlaceOnScreen(ada, "Jump");
  EXPECT_LT(jump.x, 640);
  ada.Tap("Profile/Done");
  ada.Press("Escape");

  ada.Restart();
  ada.GoToLobby();
  ada.WaitFor("Играть");
  ada.WaitFor("Ада");
  EXPECT_EQ(ada.Ask(VolumeController::VolumeMusic), 0);
  EXPECT_EQ(ada.Ask(Screen::QualityLevel), 0);
  ada.Tap("settings");
  ada.Tap("Options/Music");
  EXPECT_EQ(ada.Ask(VolumeController::VolumeMusic), 1);
  ada.Tap("Options/High");
  ada.Tap("Options/Voice");
  EXPECT_FALSE(ada.Ask([] { return bool(CustomiseSettings::MicrophoneEnabled); }));
  ada.Tap("Options/Controls");
  ada.Tap("Options/Layout");
  ada.Press("Escape");  // the editor has stored all controls again
  ada.Press("Escape");

  ada.GoIntoMatch();
  EXPECT_LT(Distance(PlaceOnScreen(ada, "jump"), jump), 3);
  EXPECT_GT(PlaceOnScreen(ada, "joystick").x, 640);
  EXPECT_FALSE(ada.CanTap("crouch"));
  ada.Picture("left-handed");
  const auto turnByDragAt = [&](float x) {
    const auto view = [] { return Camera::Main()->object.Rotation(); };
    const Quaternion before = ada.Ask(view);
    ada.DragAt({x, 500}, {40, 0});
    tour.Wait(0.5);
    return Angle(ada.Ask(view), before);
  };
  EXPECT_GT(turnByDragAt(210), 5);
  EXPECT_LT(turnByDragAt(1070), 1) << "that side is the stick's";
  const Vector3 place = ada.Place();
  ada.DragBy("joystick", {0, 60}, 1);
  EXPECT_GT(Distance(ada.Place(), place), 0.5f);

  // The pause has the same options, and the controls follow at once.
  ada.Press("Escape");
  ada.Tap("Hud/Options");
  ada.Picture("options in the pause");
  ada.Tap("Options/Controls");
  ada.Tap("Options/Layout");
  ada.Tap("Options/Reset");
  for (int screen = 0; screen < 3; ++screen) ada.Press("Escape");
  ada.WaitFor("crouch");
  EXPECT_LT(PlaceOnScreen(ada, "joystick").x, 640);
  EXPECT_GT(turnByDragAt(1070), 5) << "the view has changed sides too";
}

TOUR(LobbyPanels) {
  Player ada = tour.Veteran(), bob = tour.Veteran({.width = 2400, .height = 1080, .language = "ru"});
  ada.GoToLobby();
  bob.GoToLobby();
  tour.Wait(4);
  ada.Read([] { LeaderBoardServer::instance->SendStars(12, TypeGame::TDM); });
  LookAtPanels(ada, "");
  LookAtPanels(bob, " ru");
  ada.Tap("Lobby/Leaders");
  ada.WaitFor("12");
  ada.Press("Escape");

  const int cash = ada.Ask(settings::CashCount);
  ada.Read(LevelManager::AddLevel);
  tour.Wait(2);
  ada.Picture("level");
  ada.Tap("Profile/Great");
  EXPECT_GT(ada.Ask(settings::CashCount), cash);
}

TOUR(LobbyOnATablet) {
  Player ada = tour.Veteran({.width = 1024, .height = 768});
  ada.GoToLobby();
  ada.Picture("main");
  ada.Tap("Start/Play");
  ada.Tap("Common/TDM");
  ada.WaitFor("GameModes/TDM");
  ada.Picture("modes");
  ada.Press("Escape");
  ada.Tap("settings");
  ada.Tap("Options/Controls");
  ada.Tap("Options/Layout");
  ada.Tap("Options/InCar");
  ada.DragBy("CarGas", {-900, 900});
  EXPECT_GT(PlaceOnScreen(ada, "CarGas").x, 512) << "it stays on its side";
  ada.Picture("car");
}
