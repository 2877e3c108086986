/*
 * Follows a player's death as the two games see it: clothes, name plate, a refused hit, the real
 * one, the camera's excursion and the return. Ada's game deals the damage, but bob's decides
 * whether he dies, and the same strike is used for both outcomes. The lambdas at the top read the
 * state of whichever game runs them, and bob's camera values from before the fall are the measure
 * for those after it.
 */
#include "combatants/health/RagdollController.h"
#include "combatants/looks/PlayerNick.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/looks/WearableGraphicSynchronize.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/KillCameraController.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/WorldText.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "support/Tour.h"

/// One player dresses up and is killed: what both see of it.
TOUR(Fall) {
  const auto other = [] {
    const auto& players = GameController::instance->listPlayers;
    // With two players in the list, the one that is not mine is the other; both must have joined
    // before this is called.
    return players[players[0]->isMine() ? 1 : 0];
  };
  const auto fieldOfView = [] { return CameraSettings::instance->WorldCamera->fieldOfView; };
  const auto cameraSpeed = [] { return TPSCamera::instance->cameraSpeed; };

  Player ada = tour.Veteran({.room = "island"});
  const auto leftHanded = [](const std::string&) { settings::SetLeftHandControlEnable(true); };
  Player bob = tour.Veteran({.room = "island", .hasMouse = true, .stored = leftHanded});
  bob.Read([] {
    using enum WearableGraphicType;
    WearableGraphicManager& wardrobe = *PlayerBehavior::MyPlayer()->wearableGraphicManager;
    wardrobe.ShowGraphic(armorHat, "Armor_Hat02");
    wardrobe.ShowGraphic(armorBody, "Armor_Body03");
    wardrobe.ShowGraphic(clothesFoot, "Armor_Boots02");
    wardrobe.ShowGraphic(clothesLeg, "Clothes_Leg02");
    wardrobe.ShowGraphic(backBag, "RAVLO_BackBag02");
    // This comes after the five pieces, so that it covers all of them in what the other game is
    // given.
    PlayerBehavior::MyPlayer()->object.FindBelow<WearableGraphicSynchronize>()->SetAllToProps();
  });
  ada.WalkTo({6, 0, -2});
  bob.WalkTo({6, 0, 2});
  ada.TurnTo(bob);
  bob.TurnTo(ada);
  tour.Wait(3);
  const auto plate = [&] { return other()->playerNickLableScript->textField->text; };
  EXPECT_EQ(ada.Ask(plate), "Bob");
  ada.Picture("dressed");

  ada.Read([] {
    SceneObject& wall = SceneObject::Create("wall");
    // The players stand at z -2 and 2, and the wall fills x 4 to 8 and z -0.25 to 0.25 between
    // them. It goes after half a second; the waits of 0.2 and 0.5 check the plate while it stands
    // and outlast it before the strike.
    wall.SetPosition({6, 1, 0});
    wall.Add<BoxCollider>().SetSize({4, 4, 0.5f});
    Destroy(wall, 0.5f);
  });
  tour.Wait(0.2);
  EXPECT_EQ(ada.Ask(plate), "") << "a name does not betray who hides";
  tour.Wait(0.5);

  const float usualField = bob.Ask(fieldOfView), usualSpeed = bob.Ask(cameraSpeed);
  const auto strike = [&] {
    const PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    other()->GetDamage(1000, DamageType::Kinetic, me.viewId(), me.object.Position(), {}, 1, Mortal::NoWeapon);
  };
  const auto isBodyShown = [] { return bool(Scenes::Find<RagdollController>()); };
  // Only bob's own game knows that he cannot be hurt. Ada's therefore shows his body at once, and
  // must take it back when his does not confirm the death.
  bob.Read([] { PlayerBehavior::MyPlayer()->SetIsImmortal(true); });
  ada.Read(strike);
  EXPECT_TRUE(ada.Ask(isBodyShown));
  // The protection has to last until the hit has arrived in his game, so it is not lifted at once.
  tour.Wait(0.5);
  bob.Read([] { PlayerBehavior::MyPlayer()->SetIsImmortal(false); });
  tour.Wait(1);
  EXPECT_FALSE(ada.Ask(isBodyShown)) << "his own game has refused the hit";
  ada.Picture("lives on");

  ada.Read(strike);
  tour.Wait(0.9);
  ada.Picture("fallen");
  bob.Picture("own body");
  EXPECT_TRUE(bob.Ask([] { return KillCameraController::instance->inKillCameraMode; }));
  EXPECT_LT(bob.Ask([] { return PlayerBehavior::MyPlayer()->myRagdoll->ragdollHead->Position().y; }), 1);
  bob.Read([] {  // he held a gun, in a pose that a doll's joints do not allow
    const RagdollController& doll = *PlayerBehavior::MyPlayer()->myRagdoll;
    // Both arrays are matched by index, and bone 0 is left out. Local positions are offsets from
    // the parent, so a joint that is pulled apart by more than 0.04 shows up here, however the
    // doll lies.
    for (std::size_t i = 1; i < doll.arrayRagdollBones.size(); ++i) {
      const SceneObject& bone = *doll.arrayRagdollBones[i];
      EXPECT_LT(Distance(bone.LocalPosition(), PlayerBehavior::MyPlayer()->arrayBonesForRagdoll[i]->LocalPosition()),
                0.04f)
          << bone.name;
    }
  });
  tour.Wait(1.4);
  bob.Picture("the killer");
  // The camera has now left his body for the killer, with another field of view, so the equality
  // after his return proves a real restoration.
  EXPECT_NE(bob.Ask(fieldOfView), usualField);

  bob.WaitUntil("he is back", [] { return !PlayerBehavior::MyPlayer()->isDead(); });
  tour.Wait(2);
  EXPECT_EQ(bob.Ask(fieldOfView), usualField);
  EXPECT_EQ(bob.Ask(cameraSpeed), usualSpeed);
  const auto view = [] { return CameraSettings::instance->pivot->Rotation(); };
  const Quaternion before = bob.Ask(view);
  bob.MoveMouse({900, 0});
  tour.Wait(0.3);
  // It compares whole rotations, so the direction of the turn does not matter, only that it
  // exceeds 20 degrees.
  EXPECT_GT(Angle(bob.Ask(view), before), 20) << "the mouse turns the view again";
}
