#include "engine/core/Destroy.h"
#include "engine/physics/Collider.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/messages/GoalCard.h"
#include "hud/status/rednessScreen.h"
#include "combatants/health/DamageType.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/buttons/ButtonPositionLoader.h"
#include "engine/core/Scenes.h"
#include "engine/widgets/Sprite.h"
#include "foundation/storage/CustomiseSettings.h"
#include "support/Tour.h"
#include "tours/Pupil.h"

namespace {

/// The controls that he sees as large as fingers need them.
std::string ButtonsInView() {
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

}  // namespace

/// Mouse and keys are all that he has.
TOUR(Desk) {
  Player bob = tour.Newcomer({.name = "Bob", .width = 1024, .height = 768, .language = "ru", .hasMouse = true});
  Pupil{tour, bob}.Learn();
  EXPECT_EQ(bob.Ask(ButtonsInView), "");
  ExpectTutorialBehind(bob);
  EXPECT_FALSE(bob.Ask([] { return bool(CustomiseSettings::AutoFire); }));
  bob.GoIntoMatch();
  Look(bob, "match");
  bob.Press("Escape");
  bob.WaitFor("KeyUses/Reload");
  bob.Picture("pause");
  bob.Tap("Hud/Options");
  bob.Tap("Options/Controls");
  bob.WaitFor("KeyUses/Grenade");
  bob.Picture("options");
  bob.Quit();

  Player ada = tour.Veteran({.scene = "Level1", .width = 960, .height = 540, .hasMouse = true});
  tour.Wait(0.5);
  Look(ada, "city");
  ada.Read([] { PlayerBehavior::MyPlayer()->object.SetPosition({47, 32.6f, -24.5f}); });
  ada.WaitFor("KeyPrompts/GetIn");
  Look(ada, "at a helicopter");
  ada.Press("E");
  ada.WaitUntil("she is in", [] { return PlayerBehavior::MyPlayer()->inHelic; });
  ada.Hold("W", 2);
  Look(ada, "helicopter");
  ada.Quit();

  Player cleo = tour.Veteran({.scene = "Track", .hasMouse = true});
  for (const auto& [vehicle, side] : {std::pair("_car_van", 1.9f), {"Titanic_02", 2.4f}}) {
    const auto door = [&] { return Scenes::FindObject("vehicles")->Child(vehicle)->PointToWorld({-side, 0.1f, 0}); };
    cleo.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(door()); });
    tour.Wait(0.5);
    cleo.WaitFor("KeyPrompts/GetIn");
    Look(cleo, Join("at ", vehicle));
    cleo.Press("E");
    cleo.WaitUntil("she drives", [] { return PlayerBehavior::MyPlayer()->inCar; });
    cleo.Hold("W", 1);
    Look(cleo, vehicle);
    cleo.Press("E");
    cleo.WaitUntil("she is out", [] { return !PlayerBehavior::MyPlayer()->inCar; });
    tour.Wait(1);
  }
}

TOUR(DeskLooks) {
  Player ada = tour.Veteran({.scene = "Level1", .hasMouse = true});
  ada.Read([] { rednessScreen::inst->RednessScreen(25); });
  tour.Wait(1);
  ada.Picture("hurt");
  ada.Read([] { GoalCard::instance->Show(ScriptLocalization::Get("Match/FortAttack")); });
  ada.TurnTo(ada.Place() + Vector3{8, 1, 8});
  for (const float back : {1.8f, 1.2f, 0.8f, 0.5f}) {
    ada.Read([&] {
      const SceneObject& me = PlayerBehavior::MyPlayer()->object;
      SceneObject& wall = SceneObject::Create("wall");
      wall.SetPose(me.Position() - Vector3{0.7f, -1, 0.7f} * back, Quaternion::Euler(0, 45, 0));
      wall.Add<BoxCollider>().SetSize({12, 8, 0.1f});
      Destroy(wall, 1.5f);
    });
    tour.Wait(1.4f);
    ada.Picture(Join("wall ", back));
    tour.Wait(0.5f);
  }
  Player cleo = tour.Veteran({.room = "island", .width = 960, .height = 540, .language = "ru", .hasMouse = true});
  cleo.Read([] { GoalCard::instance->Show(ScriptLocalization::Get("Match/FortAttack")); });
  tour.Wait(1);
  cleo.Picture("goal");
}
