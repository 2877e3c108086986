/*
 * Plays with mouse and keys and checks that no touch controls are in view, that prompts name what
 * E will do, and that held keys act as they should. Look takes a picture and demands that
 * ButtonsInView finds nothing. Use goes to a place, waits for the right word and only then presses
 * E, and Board builds on it to get into a vehicle and drive it. As PutAt moves players directly,
 * the tours go from one thing to the next without walking the whole way.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "controls/buttons/ButtonPositionLoader.h"
#include "engine/core/Scenes.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Sprite.h"
#include "foundation/storage/CustomiseSettings.h"
#include "hud/windows/MatchScreen.h"
#include "match/GameController.h"
#include "support/Tour.h"
#include "tours/Pupil.h"
#include "vehicles/cars/BasicInput.h"

namespace {

/// The controls that he sees as large as fingers need them.
std::string ButtonsInView() {
  // A control counts only if its sprite is more than faintly visible and its face has a scale of
  // exactly 1. The names are joined with spaces, so an empty text means that none is in view, and
  // a failure names the ones that are.
  std::string names;
  for (const Ref<ButtonPositionLoader>& control : Scenes::FindAll<ButtonPositionLoader>()) {
    const SceneObject& face = *control->_objectToDisable;
    const Ref<Sprite> drawn = face.FindBelow<Sprite>();
    if (drawn && drawn->ShownAlpha() > 0.01f && face.LocalScale().x == 1) names += control->keyButton + " ";
  }
  return names;
}

void Look(Player player, const std::string& picture) {
  player.Picture(picture);
  EXPECT_EQ(player.Ask(ButtonsInView), "") << picture;
}

void PutAt(Player player, Vector3 place) {
  // The place is captured by value, so the function does not depend on a variable of the caller.
  player.Read([=] { PlayerBehavior::MyPlayer()->object.SetPosition(place); });
}

/// Goes where a word says what E does, and presses it.
void Use(Player player, const std::string& word, Vector3 place) {
  // E opens doors, boards vehicles and takes the zip line, so the word must be there first, or the
  // key could do something else.
  PutAt(player, place);
  player.WaitFor("KeyPrompts/" + word);
  Look(player, word);
  player.Press("E");
}

void Board(Player player, Vector3 place, const std::string& vehicle) {
  Use(player, "GetIn", place);
  player.WaitUntil("it is boarded", [] { return bool(PlayerBehavior::MyPlayer()->CurrentCar()); });
  // A short drive, so that the picture also shows what appears once the vehicle moves.
  player.Hold("W", 1.5);
  Look(player, vehicle);
}

/// An eighth of the way across the table.
void ExpectAnEighthOfATurn(Tour& tour, Player player) {
  const auto heading = [] { return Camera::Main()->object.EulerAngles().y; };
  const float before = player.Ask(heading);
  player.MoveMouse({987, 0});
  tour.Wait(tour.frameSeconds);
  // Headings wrap round at 360, so they are compared with DeltaAngle. From 340 to 25 is a turn of
  // 45, though plain subtraction gives -315.
  EXPECT_NEAR(DeltaAngle(before, player.Ask(heading)), 45, 1);
}

}  // namespace

/// What hides a control for a moment does not make him press its key anew.
TOUR(HeldKeys) {
  Player ada = tour.Veteran({.room = "island", .hasMouse = true});
  Player bob = tour.Veteran({.scene = "ball1_stadium", .room = "ball", .mode = TypeGame::Boostball, .hasMouse = true});
  ada.WaitForSpawn();
  bob.WaitUntil("he sits in his car", [] { return bool(PlayerBehavior::MyPlayer()->CurrentCar()); });
  const auto fires = [] { return PlayerBehavior::MyPlayer()->HoldsTrigger(); };
  const auto boosts = [] { return BasicInput::Boost > 0; };
  // Held down from here on. Ada does not let go during the grenade, nor Bob during the pause and
  // the new kick-off, so whatever comes back comes without a new press.
  ada.KeyDown("Left Mouse");
  bob.KeyDown("Left Shift");
  ada.WaitUntil("she fires", fires);
  bob.WaitUntil("he boosts", boosts);
  ada.Press("G");
  // The firing has to be seen to stop first. Otherwise the next wait would be met by the shots
  // from before the throw.
  ada.WaitUntil("she throws a grenade", [&] { return !fires(); });
  ada.WaitUntil("she fires on", fires);
  // The first Escape opens the pause and the second one closes it.
  for (int i = 0; i < 2; ++i) bob.Press("Escape");
  bob.WaitUntil("he boosts on after a pause", boosts);
  // Stands in for the next kick-off: he is out of his car for a moment and then back in it.
  bob.Read([] { PlayerBehavior::MyPlayer()->FirstSpawn(0); });
  bob.WaitUntil("he gets out", [&] { return !boosts(); });
  bob.WaitUntil("he boosts on from the next kick-off", boosts);
  ada.Quit();
  bob.Quit();

  // Who runs to a car and gets in does not race off, though run and boost are one key.
  Player cleo = tour.Veteran({.scene = "Track", .hasMouse = true});
  const auto car = [] { return Scenes::FindObject("vehicles")->Child("_car_hatch")->Position(); };
  const Vector3 parked = cleo.Ask(car);
  // Pressed before she gets in, so in the car it is still the key she was running with.
  cleo.KeyDown("Left Shift");
  tour.Wait(0.2);
  PutAt(cleo, parked + Vector3{-2, 0.1f, 0});
  tour.Wait(0.15);
  cleo.Press("E");
  cleo.WaitUntil("she sits in it", [] { return bool(PlayerBehavior::MyPlayer()->CurrentCar()); }, 1);
  tour.Wait(1.5);
  // After 1.5 seconds with the key held the car must still be where it was parked. Only letting go
  // and pressing again makes it boost.
  EXPECT_LT(Distance(cleo.Ask(car), parked), 0.5f);
  cleo.KeyUp("Left Shift");
  cleo.KeyDown("Left Shift");
  cleo.WaitUntil("she boosts", boosts);
  // Shift stays down as she gets out, so this time the held key has to carry over and make her
  // run.
  cleo.KeyDown("W");
  tour.Wait(0.5);
  cleo.Press("E");
  cleo.WaitUntil(
      "she is out, and runs on",
      [] { return !PlayerBehavior::MyPlayer()->CurrentCar() && PlayerBehavior::MyPlayer()->tController->isRunning; },
      6);
}

/// Mouse and keys are all that these players have.
TOUR(Desk) {
  Player bob = tour.Newcomer({.name = "Bob", .width = 1024, .height = 768, .language = "ru", .hasMouse = true});
  Pupil{tour, bob}.Learn();
  EXPECT_EQ(bob.Ask(ButtonsInView), "");
  ExpectTutorialBehind(bob);
  // Who aims with a mouse is not given automatic fire.
  EXPECT_FALSE(bob.Ask([] { return bool(CustomiseSettings::AutoFire); }));
  bob.GoIntoMatch();
  tour.Wait(0.5);
  Look(bob, "match");
  ExpectAnEighthOfATurn(tour, bob);
  bob.Press("Escape");
  bob.WaitFor("KeyUses/Reload");
  // The pause lists what the keys are for, and must leave out the uses that this match does not
  // have.
  for (const char* idle : {"LieDown", "FreeLook", "Scores", "Chat", "Map", "Drive"})
    EXPECT_FALSE(bob.Sees(Join("KeyUses/", idle))) << "it does nothing here";
  bob.Picture("pause");
  bob.Tap("Hud/Options");
  bob.Tap("Options/Controls");
  bob.WaitFor("KeyUses/Grenade");
  bob.Picture("options");
  bob.Quit();

  const TourStart team{.room = "island", .mode = TypeGame::TDM, .hasMouse = true};
  // Not kept in a variable, since nothing is asked of this player afterwards.
  tour.Veteran(team);
  Player cleo = tour.Veteran(team);
  cleo.Restart();
  cleo.WaitUntil("the match is in view", [] { return Situation::Now().isPlaying; });
  // Asked as soon as the match is in view, before the wait below, because a wrong place at the
  // start could have been put right a second later.
  EXPECT_LT(cleo.Place().y, 100) << "she is shown the void";
  tour.Wait(1);
  Look(cleo, "team match");
}

TOUR(DeskInTheCity) {
  Player ada = tour.Veteran({.scene = "Level1", .width = 960, .height = 540, .hasMouse = true});
  tour.Wait(0.5);
  Look(ada, "city");
  ExpectAnEighthOfATurn(tour, ada);
  // The spot before the café's door where OpenTheCafe stops in the city tour, raised by 0.1.
  const Vector3 beforeDoor = CityPlan::plaza + Vector3{-16, 0.1f, 11.5f};
  Use(ada, "OpenDoor", beforeDoor);
  const auto isOpen = [&] {
    // The doors are searched anew on each call and the nearest one to the spot is taken, so the
    // same function serves for opening and for closing.
    const auto doors = Scenes::FindAll<DoorUnit>();
    return std::ranges::min(doors, {}, [&](const auto& door) { return Distance(door->object.Position(), beforeDoor); })
        ->isOpen;
  };
  ada.WaitUntil("it is open", isOpen);
  // Once the door is open the word has to change, since the same key closes it now.
  ada.WaitFor("KeyPrompts/CloseDoor");
  tour.Wait(0.5);
  ada.Press("E");
  ada.WaitUntil("it is closed", [&] { return !isOpen(); });
  ada.Read([&] {
    const ItemPtr rifle = ProductItemConverter::ProductToItem(ProductConfig::GetProduct("Weapon_Rifle01"));
    // The box is put at the very spot where she stands, so the box and the door compete for E. The
    // door that she looks at must win.
    ChestController::instance->CreateChest(TypeChest::LOOTBOX, beforeDoor, {rifle});
  });
  ada.WaitFor("loot row");
  ada.TurnTo(beforeDoor + Vector3{0, 1, 5});
  ada.WaitFor("KeyPrompts/OpenDoor");
  Look(ada, "a box before a door");
  ada.Press("E");
  ada.WaitUntil("it is open, whatever lies before it", isOpen);
  const auto line = [] { return Scenes::FindObject("zip line")->Position(); };
  // The line's place is asked in her game first, and the spot 2.5 before it is worked out here.
  Use(ada, "ZipLine", ada.Ask(line) + Vector3{0, 0.1f, -2.5f});
  ada.WaitUntil("she rides it", [] { return GameController::instance->useZipLine; });
  ada.WaitUntil("she is there", [] { return !GameController::instance->useZipLine; });
  // The helicopter stands on the roof, at about the height where the lift ends in the city tour.
  Board(ada, {47, 32.6f, -24.5f}, "helicopter");
  ada.Press("E");
  ada.WaitUntil("she is out", [] { return !PlayerBehavior::MyPlayer()->CurrentCar(); });
  const Vector3 entrance = CityPlan::entrances[0].place;
  // Set down 2.9 short of the entrance and walked in, so that she enters it by moving and does not
  // simply appear inside.
  PutAt(ada, entrance + Vector3{0, 0.1f, -2.9f});
  ada.WalkTo(entrance);
  ada.WaitFor("Map/Fight");
  tour.Wait(1);  // it comes up under thumbs that are busy
  Look(ada, "entrance");
  ada.Press("T");
  ada.WaitUntil("she leaves", [] { return Scenes::Active() != "Level1"; });
  ada.Quit();

  Player bob = tour.Veteran({.scene = "Track", .hasMouse = true});
  const auto beside = [&](const char* vehicle, float way) {
    // Given relative to the vehicle, to the side of negative x, so he stands beside it whichever
    // way it is parked. The distance grows with the vehicle: 1.9 for the van, 2.4 for the mech.
    return bob.Ask([=] { return Scenes::FindObject("vehicles")->Child(vehicle)->PointToWorld({-way, 0.1f, 0}); });
  };
  Board(bob, beside("_car_van", 1.9f), "car");
  // A touch of the mouse takes hold of the view before the bend. Afterwards it has to swing back
  // behind the car by itself.
  bob.MoveMouse({5, 0});
  bob.KeyDown("W");
  bob.Hold("D", 1.5);
  const auto aside = [] {
    // DeltaAngle has a sign, and the view may lag to either side, so only the size counts.
    return std::abs(DeltaAngle(Camera::Main()->object.EulerAngles().y,
                               PlayerBehavior::MyPlayer()->CurrentCar()->object.EulerAngles().y));
  };
  bob.WaitUntil("the view is behind him again", [&] { return aside() < 15; }, 4);
  bob.KeyUp("W");
  bob.Press("E");
  bob.WaitUntil("he is out", [] { return !PlayerBehavior::MyPlayer()->CurrentCar(); });
  // Away from the van before he goes to the mech, as both offer the same word, GetIn.
  PutAt(bob, {0, 0.1f, 0});
  tour.Wait(1);
  Board(bob, beside("Titanic_02", 2.4f), "mech");
}
