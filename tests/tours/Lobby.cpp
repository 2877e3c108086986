/*
 * Plays through the lobby as a user would, tapping, typing and dragging on controls found by name,
 * then checks what is shown and what the game holds. Work passed to Ask, Read or WaitUntil runs
 * against the state of the player it is called on, so two players in one tour answer separately.
 * Steps build on each other: a tap counts on the window that the one before it opened, and an
 * Escape gives back what lay behind. Several tours restart a player to see which choices were
 * stored, and the pictures record how windows look in other sizes and languages.
 */
#include "backend/leaderboards/LeaderBoardServer.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/device/DeviceFacts.h"
#include "engine/device/Screen.h"
#include "engine/network/Network.h"
#include "engine/picture/Camera.h"
#include "engine/store/Preferences.h"
#include "engine/text/Json.h"
#include "engine/widgets/controls/Slider.h"
#include "engine/widgets/layout/CenterOnChild.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/CustomiseSettings.h"
#include "foundation/storage/VolumeController.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "lobby/options/OptionsUIController.h"
#include "lobby/play/GameModesUI.h"
#include "lobby/profile/PlayerProfile.h"
#include "lobby/scene/LobbyCharacter.h"
#include "lobby/widgets/SimpleButtons.h"
#include "net/matchmaking/ManagerScrollButMap.h"
#include "progression/levels/LevelManager.h"
#include "support/OnScreen.h"
#include "support/Tour.h"

namespace {

// Picks how LookAtPanels leaves a panel. The tour of the panels uses one way for each of its
// players, so both the key and the buttons get tried.
enum class ClosedBy : bool { Escape, Button };

/// Opens every panel, takes its picture and closes it.
void LookAtPanels(Player player, const std::string& suffix, ClosedBy way) {
  const auto look = [&](const OnScreen& button, const std::string& name) {
    player.Tap(button);
    // The lobby counts as covered once Lobby/Leaders offers no point to tap. For a page opened
    // from inside another panel that is true already, so there only the next wait gives it time to
    // appear.
    player.WaitUntil("it covers the lobby", [] { return !OnScreen("Lobby/Leaders").Point(); }, 0.2);
    // The end is fixed once, when the capture is made: asked at 50, the player's clock has to pass
    // 51.
    player.WaitUntil("it stands", [until = player.Ask(Clock::RealTime) + 1] { return Clock::RealTime() > until; });
    player.Picture(name + suffix);
  };
  // With Escape the button is ignored, but what should come back must still be right: a panel
  // opened over another one uncovers that panel, not the lobby.
  const auto close = [&](const OnScreen& button = "close", const OnScreen& behind = "Lobby/Leaders") {
    if (way == ClosedBy::Escape) player.Press("Escape");
    else player.Tap(button);
    // Without this wait the next tap could land on a panel that is still closing.
    player.WaitUntil("what lay behind it can be tapped", [&] { return behind.Point().has_value(); }, 1);
  };
  player.Picture("main" + suffix);
  look("Start/Play", "modes");
  close("back");
  look("Lobby/Training", "training");
  look("PVP_map_info/pvp1_island", "map");
  // The map was opened from the training panel, so a map card there has to become reachable again.
  // The training panel itself stays open for the next picture and is closed after it.
  close("close", "PVP_map_info/pvp8_hospital");
  player.Picture("the chosen map" + suffix);
  close();
  look("profile", "profile");
  // Both counters are pages of the profile, so a single close after the second one leads back to
  // the lobby.
  look("Profile/Online", "counters");
  look("Profile/Offline", "offline");
  close();
  look("Profile/Statistics", "statistics");
  close();
  look("Lobby/Leaders", "leaders");
  close();
  look("settings", "options");
  look("Options/Fight", "combat");
  look("Options/Controls", "controls");
  // The layout editor opens over the options. Shot2 is tapped before the picture is taken, and two
  // closes follow: one back to the options, one to the lobby.
  player.Tap("Options/Layout");
  look("Shot2", "layout");
  close("Profile/Done", "Options/Layout");
  close();
}

// Needs the control to be on the screen and within reach: Point is empty otherwise, and value()
// then throws instead of giving a place.
Vector2 PlaceOnScreen(Player player, const char* control) {
  return player.Ask([&] { return OnScreen(control).Point().value(); });
}

void StoreALongCareer(const std::string&) {
  int count = 1000;
  // The count grows before each store, so the twelve keys get 1789, 2578, 3367 and so on up to
  // 10468. As no two are equal, a picture shows which counter stands where.
  for (const char* key :
       {"PVPKills", "PVPWins", "SandboxKills", "DestroyedOnlineCars", "DestroyedOnlineBoats", "DestroyedOfflineTanks",
        "KilldOfflineCops", "KilldOfflineBandits", "KilldOfflineZombies", "Player_Profile_Rounds_Played_TDM",
        "Player_Profile_Players_Killd_TDM", "Player_Profile_Deaths_TDM"})
    ZAVStorage::Set<int>(key, count += 789, true);
}

/// As the two sliders show them.
Vector2 Sensitivities(Player player) {
  // Reads the first control found under that name, so the page with both sliders has to be open.
  // Looking ends up in x and Aiming in y.
  const auto shown = [](const char* slider) { return OnScreen(slider).Controls().at(0)->Find<Slider>()->Value(); };
  return player.Ask([&] { return Vector2{shown("Looking"), shown("Aiming")}; });
}

}  // namespace

// The first half makes choices, the restart in the middle wipes whatever was not stored, and the
// second half checks the choices in the lobby, in a match and in its pause. A step changed at the
// top therefore has its check far below.
TOUR(Lobby) {
  Player ada = tour.Graduate();
  ada.Tap("Start/Accept");
  ada.Tap(OnScreen("name").In("name entry"));
  ada.Picture("name");
  // Backspace and Return hand in no usable name. It has to be refused with a message, and the
  // entry has to stay open for the next try.
  ada.Type("\b\n");
  ada.WaitFor("Common/wrongNickName");
  // The colour tag, the space and the emoji must all be dropped, leaving the three letters that
  // are then expected on the screen and in the profile.
  ada.Type("[ff0000]Ада 😀\n");  // over the suggested one
  ada.WaitFor("Ада");
  EXPECT_EQ(ada.Ask(PlayerProfile::PlayerName), "Ада");

  ada.Tap("settings");
  // Later taps still find their controls by keys such as Options/Sound. The Russian word awaited
  // after the restart shows that the language was kept.
  ada.Tap("Русский");
  ada.Tap("Options/Sound");
  ada.Tap("Options/Music");
  ada.Tap("Options/Low");
  ada.Tap("Options/Fight");
  ada.Tap("Options/AutoFire");
  ada.Tap("Options/Controls");
  ada.DragBy("Looking", {-100, 0});
  ada.DragBy("Aiming", {-150, 0});
  // Read while the sliders are still showing, to be compared with the same pair after the restart.
  const Vector2 sensitivities = Sensitivities(ada);
  ada.Tap("Options/Layout");
  ada.Tap("Options/LeftHand");
  ada.DragBy("Jump", {60, 300});
  // Tapping a control in the editor selects it, and Options/Shown then acts on that one. In the
  // match crouch must therefore be out of reach.
  ada.Tap("Crouch");
  ada.Tap("Options/Shown");
  // Taken after the drag and before leaving the editor. The left-handed layout puts jump left of
  // 640, the middle between the two places 210 and 1070 that are dragged at later.
  const Vector2 jump = PlaceOnScreen(ada, "Jump");
  EXPECT_LT(jump.x, 640);
  ada.Tap("Profile/Done");
  ada.Press("Escape");
  // The new name has to reach both windows at once, before any restart could load it afresh.
  for (const auto& [button, list] : {std::pair("profile", "name"), {"Lobby/Leaders", "page"}}) {
    ada.Tap(button);
    ada.WaitFor(OnScreen("Ада").In(list));
    ada.Press("Escape");
  }

  // From here on only what was stored before this point can answer for the choices above.
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  ada.WaitFor("Играть");
  ada.WaitFor("Ада");
  EXPECT_EQ(ada.Ask(VolumeController::VolumeMusic), 0);
  EXPECT_EQ(ada.Ask(VolumeController::VolumeSound), 0);
  EXPECT_EQ(ada.Ask(Screen::QualityLevel), 0);
  ada.Tap("settings");
  // One tap took the music to 0 before the restart, so one more has to bring it back to 1.
  ada.Tap("Options/Music");
  EXPECT_EQ(ada.Ask(VolumeController::VolumeMusic), 1);
  ada.Tap("Options/High");
  EXPECT_TRUE(ada.Ask([] { return bool(CustomiseSettings::AutoFire); }));
  ada.Tap("Options/Controls");
  EXPECT_EQ(Sensitivities(ada), sensitivities);
  // Opened and left without a change. As this stores the whole layout again, the checks in the
  // match also show that jump has not moved and crouch is still hidden.
  ada.Tap("Options/Layout");
  ada.Press("Escape");  // the editor has stored all controls again
  ada.Press("Escape");

  ada.GoIntoMatch();
  EXPECT_LT(Distance(PlaceOnScreen(ada, "jump"), jump), 3);
  EXPECT_GT(PlaceOnScreen(ada, "joystick").x, 640);
  EXPECT_FALSE(ada.CanTap("crouch"));
  ada.Picture("left-handed");
  // Drags 40 sideways from the given x and returns the angle between the camera's rotations before
  // and after. The half second lets a view that follows late arrive.
  const auto turnByDragAt = [&](float x) {
    const auto view = [] { return Camera::Main()->object.Rotation(); };
    const Quaternion before = ada.Ask(view);
    ada.DragAt({x, 500}, {40, 0});
    tour.Wait(0.5);
    return Angle(ada.Ask(view), before);
  };
  // The height of the forward direction grows as the camera looks up. The difference keeps its
  // sign, which is how an inverted view shows later: the same drag then gives a negative number.
  const auto riseByDragAt = [&](float x) {
    const auto height = [] { return Camera::Main()->object.Forward().y; };
    const float before = ada.Ask(height);
    ada.DragAt({x, 500}, {0, 40});
    tour.Wait(0.5);
    return ada.Ask(height) - before;
  };
  EXPECT_GT(riseByDragAt(210), 0.01f);
  // Kept as the measure for the faster setting: if this gives 5, the last check wants more than
  // 10.
  const float slowTurn = turnByDragAt(210);
  EXPECT_GT(slowTurn, 2);
  EXPECT_LT(turnByDragAt(1070), 1) << "that side is the stick's";
  const Vector3 place = ada.Place();
  // The stick has moved to the right with the layout, and pushing it there must still make her
  // walk.
  ada.DragBy("joystick", {0, 60}, 1);
  EXPECT_GT(Distance(ada.Place(), place), 0.5f);

  // The pause has the same options, and the controls follow at once.
  ada.Press("Escape");
  ada.Tap("Hud/Options");
  ada.Tap("Options/Low");
  ada.Picture("options in the pause");
  ada.Tap("Options/High");
  ada.Tap("Options/Controls");
  ada.DragBy("Looking", {250, 0});
  ada.Tap("Options/Invert");
  ada.Tap("Options/Layout");
  // Takes back the left-handed layout, the moved jump and the hidden crouch together. The checks
  // after the pause rely on it, while Looking and Invert stay changed.
  ada.Tap("Options/Reset");
  // One Escape each for the editor, the options and the pause.
  for (int screen = 0; screen < 3; ++screen) ada.Press("Escape");
  ada.WaitFor("crouch");
  EXPECT_LT(PlaceOnScreen(ada, "joystick").x, 640);
  EXPECT_LT(riseByDragAt(1070), -0.01f) << "upside down";
  EXPECT_GT(turnByDragAt(1070), 2 * slowTurn) << "the view has changed sides too, and turns faster";
}

TOUR(LobbyPanels) {
  // Ada has the default screen and no stored career. Bob's wide screen, Russian words and numbers
  // of up to five digits show whether the same panels have room enough.
  Player ada = tour.Veteran(),
         bob = tour.Veteran({.width = 2400, .height = 1080, .language = "ru", .stored = StoreALongCareer});
  ada.GoToLobby();
  bob.GoToLobby();
  tour.Wait(4);
  // Sent before the round of panels; the same 12 has to stand in the leaders when she opens them
  // again afterwards.
  ada.Read([] { LeaderBoardServer::instance->SendStars(12, TypeGame::TDM); });
  LookAtPanels(ada, "", ClosedBy::Escape);
  LookAtPanels(bob, " ru", ClosedBy::Button);
  ada.Tap("Lobby/Leaders");
  ada.WaitFor("12");
  ada.Press("Escape");

  const auto facing = [] { return Scenes::Find<GameObjectForRotation>()->playerRotation->EulerAngles().y; };
  const float before = ada.Ask(facing);
  // The drag has to turn the character by more than 20 either way, and the same touch must not
  // count as a tap on him.
  ada.DragBy("character", {100, 0}, 0.4);
  EXPECT_GT(std::abs(ada.Ask(facing) - before), 20);
  EXPECT_FALSE(ada.Sees("Profile/Copy")) << "only a tap opens his statistics";
  ada.Tap("character");
  ada.Tap("Profile/Copy");
  ada.Press("Escape");

  // Read before the level is added, so the reward counts whether it is paid at once or when the
  // window is tapped away.
  const int cash = ada.Ask(settings::CashCount);
  ada.Read(LevelManager::AddLevel);
  tour.Wait(2);
  ada.Picture("level");
  ada.Tap("Profile/Great");
  EXPECT_GT(ada.Ask(settings::CashCount), cash);
}

/// Windows that were open before follow what has changed since.
TOUR(WindowsOpenedBefore) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  // The lambda below refers to this variable, so changing it later names the second round of
  // pictures " ru".
  std::string language = " en";
  const auto visit = [&](const OnScreen& button, const OnScreen& shows) {
    ada.Tap(button);
    ada.WaitFor(shows);
    tour.Wait(1);
    // Keeps what follows the slash: "Friends/none" gives "none en". A name without a slash stays
    // whole, since npos + 1 is 0.
    ada.Picture(shows.name.substr(shows.name.find('/') + 1) + language);
    ada.Press("Escape");
    tour.Wait(1);
  };
  const auto visitAll = [&] {
    visit("Districts/Title", "PVP_map_info/pvp8_hospital");
    visit("Friends/Friends", "Friends/none");
    visit(OnScreen("price").In("main menu"), "Bank/Pouch");
  };
  visitAll();
  // Opened once first, so that the window and its check box already exist when the setting changes
  // without them.
  ada.Tap("settings");
  ada.Tap("Options/Fight");
  ada.Press("Escape");
  ada.Read([] { CustomiseSettings::AutoFire = true; });  // as the first match does
  ada.Tap("settings");
  EXPECT_TRUE(ada.Ask([] { return Scenes::Find<OptionsUIController>()->autoShootCB->IsActive(); }));
  ada.Tap("Options/General");
  ada.Tap("Русский");
  language = " ru";
  ada.Press("Escape");
  // The same three windows again, this time built in English and shown in Russian.
  visitAll();
}

/// All at once, each a button as a whole; keys move a mark and play.
TOUR(ModeCards) {
  Player ada = tour.Veteran();
  const auto marked = [&] { return ada.Ask([] { return GameModesUI::instance->MarkedCard()->object.name; }); };
  ada.GoToLobby();
  ada.Tap("Start/Play");
  ada.WaitFor("join");
  for (const GameModeSettings& mode : ada.Ask([] { return GameModesUI::instance->gameModes; }))
    EXPECT_TRUE(ada.CanTap(OnScreen("join").In(ToText(mode.gameType)))) << ToText(mode.gameType);
  const std::string first = marked();
  // The mark must stay where it is at the first card and not wrap round to the last.
  for (const char* key : {"Left", "Up"}) ada.Press(key);
  EXPECT_EQ(marked(), first) << "there is none before it";
  ada.Press("Down");
  ada.Press("Right");
  const std::string chosen = marked();
  EXPECT_NE(chosen, first);
  // Return plays the marked card, and that choice has to survive the restart as the card marked at
  // first.
  ada.Press("Return");
  tour.Wait(1);
  ada.Restart();
  ada.GoToLobby();
  ada.Tap("Start/Play");
  ada.WaitFor("join");
  tour.Wait(1);
  ada.Picture("the last one chosen");
  EXPECT_EQ(marked(), chosen);

  for (const OnScreen& way : {OnScreen("join"), OnScreen("Lobby/FindGame")}) {
    // She must be connected before the link is cut, or the message could be left over from an
    // earlier loss. Restoring the link at the end lets the second way begin the same.
    ada.WaitUntil("she is connected", Network::IsReady);
    ada.CutLink();
    ada.Tap(way);
    ada.WaitFor("Lobby/Reconnecting", 0.2);
    ada.RestoreLink();
  }
}

TOUR(LeadersFromFarDown) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  ada.CutLink();  // so the last answer stays
  ada.Read([] {
    Json leaders;
    // Stars fall with the place by whole division: 9000 for the first, 1285 for the seventh, 450
    // for the twentieth.
    for (int place = 1; place <= 30; ++place)
      leaders[ToText(place)] = {{"id", 100 + place}, {"nick", Join("Friend ", place)}, {"stars", 9000 / place}};
    // Puts her own id on place 20 in place of 120, far enough down that her row is out of view at
    // the top.
    leaders["20"]["id"] = ReadInt(PlayerProfile::PlayerID()).value();
    Preferences::SetText("keyLeadersCommon", WriteJson(leaders));
  });
  ada.Tap("Lobby/Leaders");
  ada.WaitFor("my place");
  ada.Picture("top");
  ada.Tap("my place");
  // Friend 19 is the row next to hers, so seeing it shows that the list has moved there.
  ada.WaitFor("Friend 19");
  tour.Wait(1);
  EXPECT_FALSE(ada.Sees("my place")) << "her own row is in view";
  ada.Tap("Common/TDM");
  EXPECT_FALSE(ada.Sees("my place")) << "there she is alone";
}

TOUR(PressureJump) {
  Player ada = tour.Veteran({.language = "ru"});
  // Set before the lobby opens, so that the options offer the jump by pressure whatever the device
  // says.
  ada.Read([] { DeviceFacts::Mine().reportsPressure = true; });
  ada.GoToLobby();
  ada.Tap("settings");
  ada.Tap("Options/Fight");
  ada.Tap("Options/PressToJump");
  ada.Picture("options");
  ada.Press("Escape");
  ada.GoIntoMatch();

  // Holds one touch for three seconds and counts how often she rises more than 0.4 above where she
  // stood.
  const auto jumpsInThreeSeconds = [&](Vector2 pixel, float pressure) {
    const float ground = ada.Place().y;
    int jumps = 0;
    ada.Read([&] { Input::FeedTouch(0, TouchPhase::Began, pixel, pressure); });
    bool wasUp = false;
    for (const double end = tour.Time() + 3; tour.Time() < end; tour.Wait(0.05)) {
      const bool isUp = ada.Place().y > ground + 0.4f;
      // Counts only the change from down to up: down, up, up, down, up makes 2. The exchange has
      // to come first, because behind a false isUp it would be skipped and wasUp would never go
      // back to false.
      jumps += !std::exchange(wasUp, isUp) && isUp;
    }
    ada.Read([&] { Input::FeedTouch(0, TouchPhase::Ended, pixel, pressure); });
    // Lets her land, since the next call takes her height at its start as the ground.
    tour.Wait(1.5);
    return jumps;
  };
  const Vector2 view{800, 450}, stick = PlaceOnScreen(ada, "joystick");
  EXPECT_EQ(jumpsInThreeSeconds(stick, 0.1f), 0);
  EXPECT_GT(jumpsInThreeSeconds(stick, 1), 1) << "again and again";
  EXPECT_EQ(jumpsInThreeSeconds(view, 1), 0) << "there a hard press aims";

  ada.Press("Escape");
  for (const char* button : {"Hud/Options", "Options/Controls", "Options/Layout", "Options/LeftHand"}) ada.Tap(button);
  for (int screen = 0; screen < 3; ++screen) ada.Press("Escape");
  // Asked anew because the left-handed layout has moved the stick; the hard press has to work at
  // its new place.
  const Vector2 rightStick = PlaceOnScreen(ada, "joystick");
  EXPECT_GT(jumpsInThreeSeconds(rightStick, 1), 1);
  ada.Read([] { CustomiseSettings::Jump3DTouch = false; });
  EXPECT_EQ(jumpsInThreeSeconds(rightStick, 1), 0);
}

TOUR(LobbyParts) {
  Player ada = tour.Veteran({.scene = "LobbyParts"});
  for (const char* sample : {"Shrinks", "Can be grey", "Tells presses", "Shadows", "duo", "Second tab"})
    ada.Tap(sample);
  ada.Read([] {
    ManagerScrollButMap& list = *Scenes::Find<ManagerScrollButMap>();
    // The list is filled by hand with one room and redrawn, which must give "3/10" from its two
    // numbers.
    list.roomList = {{.name = "Harbour", .playerCount = 3, .maxPlayers = 10}};
    list.UpdateListRooms();
  });
  ada.WaitFor("3/10");
  tour.Wait(1);
  ada.Picture("parts");
}

TOUR(WindowsOnOddScreens) {
  // One screen far wider than usual and one upright. The width names the picture, and each player
  // quits before the next begins.
  for (const auto& [width, height] : {std::pair(2560, 720), {540, 960}}) {
    Player ada = tour.Veteran({.width = width, .height = height});
    ada.GoToLobby();
    EXPECT_TRUE(ada.CanTap("Start/Play"));
    ada.Tap("Quests/Title");
    tour.Wait(1);
    ada.Picture(ToText(width));
    EXPECT_FALSE(ada.CanTap("Start/Play")) << "it lies behind the window";
    ada.Quit();
  }
}

TOUR(LobbyOnATablet) {
  Player ada = tour.Veteran({.width = 1024, .height = 768});
  ada.GoToLobby();
  ada.Picture("main");
  ada.Tap("Start/Play");
  ada.WaitFor("GameModes/TDM");
  ada.Picture("modes");
  ada.Press("Escape");
  ada.Tap("settings");
  ada.Tap("Options/Controls");
  ada.Tap("Options/Layout");
  ada.Tap("Options/InCar");
  // 900 to the left is nearly the whole width of 1024, yet the pedal must stop right of the middle
  // at 512.
  ada.DragBy("CarGas", {-900, 900});
  EXPECT_GT(PlaceOnScreen(ada, "CarGas").x, 512) << "it stays on its side";
  ada.Picture("car");
}
