/*
 * Goes through the old course step by step, once to its end and once with breaks, a replay, a kill
 * and a skip. StepNow reads from the game which step runs, and Beginner waits for it, takes
 * pictures and fights. A step has to be reached before its task is done, as the course moves on
 * only from the step that has started. The cash read early in each tour is what the pay is
 * measured against in the lobby.
 */
#include "combatants/player/PlayerBehavior.h"
#include "content/tutorial/yard/Yard.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "npc/street/EnemyBehavior.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "tutorial/course/TutorialStepKill.h"

namespace {

std::string StepNow() {
  const Ref<TutorialManagerOld> course = TutorialManagerOld::instance;
  // The order matters: the course may not exist yet, and stepTutorial may stand past the end of
  // the list, so both are checked before the list is indexed. A step that is due but not started
  // gives an empty name, too.
  if (!course || !course->tutorialIsStart || course->stepTutorial >= std::ssize(course->listTutorial)) return "";
  const Ref<TutorialBase> step = course->listTutorial[course->stepTutorial];
  return step && step->isStarted ? step->object.name : "";
}

/// Somebody who does what the old course asks.
struct Beginner {
  Tour& tour;
  Player player;
  // Counted from 10 in the names, so that up to 90 pictures sort in the order they were taken; it
  // also tells apart the two visits to TutorialStepComics.
  int pictures = 0;

  void Reach(const std::string& step) {
    player.WaitUntil("the step is " + step, [&] { return StepNow() == step; });
    tour.Wait(0.7);
    player.Picture(Join(player.Name(), " ", 10 + pictures++, " ", step));
  }

  void Beat(const std::string& step, double pause) {
    // Ends when the step changes, when nobody is left alive, or after 60 tries, so a stuck fight
    // fails at the next Reach instead of going on for ever.
    for (int tries = 0; tries < 60 && player.Ask(StepNow) == step; ++tries) {
      const Vector3 enemy = player.Ask([&] {
        Vector3 place;
        // Asked again, as the step may have changed since the loop looked. On another kind of step
        // the cast to a reference would throw.
        if (StepNow() == step)
          for (const Ref<EnemyBehavior>& one :
               dynamic_cast<TutorialStepKill&>(
                   *TutorialManagerOld::instance->listTutorial[TutorialManagerOld::instance->stepTutorial])
                   .enemyList)
            if (!one->isDead()) place = one->object.Position();
        return place;
      });
      if (enemy == Vector3()) break;
      // The melee step needs her close, so she goes up to an enemy more than 2 away; in the other
      // one she fires from where she stands.
      if (step == "TutorialStepKillMelee" && Distance(player.Place(), enemy) > 2) player.WalkTo(enemy, 1.4f);
      player.TurnTo(enemy + Vector3::Up * 1.1f);
      if (tries == 2) player.Picture(Join(player.Name(), " fights in ", step));
      player.Hold("Left Mouse", pause);
    }
  }
};

int CashOfBeginner() { return settings::CashCount(); }

}  // namespace

TOUR(OldTutorial) {
  Player ada = tour.Veteran({.scene = "Tutorial", .hasMouse = true});
  Beginner beginner{tour, ada};
  beginner.Reach("TutorialStepComics");
  const int before = ada.Ask(CashOfBeginner);
  tour.Wait(0.5);  // at first taps do not count
  ada.Tap("veil");
  beginner.Reach("TutorialCreateNickName");
  ada.Tap("Profile/Done");
  beginner.Reach("TutorialStepLookAround");
  ada.TurnTo(yard::guide + Vector3::Up);
  ada.MoveMouse({60, 0});
  beginner.Reach("TutMoving");
  ada.TurnTo(yard::guide + Vector3::Up);
  ada.KeyDown("W");
  ada.WaitFor("Tutorial/src_Tutorial_Hello");
  ada.KeyUp("W");
  tour.Wait(0.5);
  ada.Picture("Ada is greeted");
  beginner.Reach("TutorialStepKillMelee");
  beginner.Beat("TutorialStepKillMelee", 0.5);
  beginner.Reach("TutChooseGun");
  ada.Press("1");
  beginner.Reach("TutorialStepKill");
  beginner.Beat("TutorialStepKill", 0.4);
  beginner.Reach("TutorialStepComics");
  tour.Wait(0.5);  // at first taps do not count
  ada.Tap("veil");
  beginner.Reach("TutCar");
  ada.WalkTo({-4, 0, -12});
  ada.WalkTo({-2, 0, 0}, 0.6f);
  ada.WaitFor("car door");
  ada.Picture("Ada at the car");
  ada.Press("E");
  ada.WaitUntil("she drives", [] { return bool(PlayerBehavior::MyPlayer()->inCar); });
  tour.Wait(1);
  ada.Picture("Ada drives");
  // One point for each call, with its own limit of 30, so that she can be pictured at each.
  for (const Vector3 place : yard::route) {
    DriveThrough(tour, ada, {place}, 30);
    tour.Wait(0.3);
    ada.Picture(Join("Ada has come to ", place.z));
  }
  beginner.Reach("TutorialStepGetFreeWeapon");
  ada.Tap("Tutorial/Take");
  beginner.Reach("TutEnd");
  tour.Wait(2);
  ada.Picture("Ada has passed");
  ada.GoToLobby();
  ada.WaitUntil("she is online", [] { return Network::IsReady() && !Network::IsOffline(); });
  // Her cash is checked only once she is online. Passing pays 40,000 more than breaking off, which
  // leaves 5 in the other tour.
  EXPECT_EQ(ada.Ask(CashOfBeginner), before + 40005);
  EXPECT_TRUE(ada.Ask([] { return settings::learningCompleted; }));
  ada.Picture("Ada in the lobby");

  ada.Tap("Lobby/City");
  ada.WaitForSpawn();
  ada.WaitFor("respect_tutor/In_Adventure");
  tour.Wait(0.5);
  ada.Picture("Ada in the city");
}

TOUR(OldTutorialBrokenOff) {
  Player ada = tour.Veteran({.scene = "Tutorial"});
  const int before = ada.Ask(CashOfBeginner);
  ada.WaitUntil("the first step runs", [] { return !StepNow().empty(); });
  tour.Wait(1.5);
  tour.Wait(0.5);  // at first taps do not count
  ada.Tap("veil");
  ada.Tap("Profile/Done");
  ada.WaitUntil("she is to walk or look", [] { return StepNow() == "TutorialStepLookAround"; });
  // The setting changes in the middle of the step, and the drag after it has to count in the zone
  // for the left hand.
  ada.Read([] {
    settings::SetLeftHandControlEnable(true);
    CameraZoneEnabler::instance->FollowHand();
  });
  ada.DragBy("view for the left hand", {120, 0}, 1);
  ada.WaitUntil("she is to walk", [] { return StepNow() == "TutMoving"; });
  // She goes to the car while the course still wants her to move, long before TutCar, and must not
  // be offered the door.
  ada.WalkTo({-3, 0, -10});
  ada.WalkTo({-2, 0, 0}, 0.6f);
  tour.Wait(1.5);
  EXPECT_FALSE(ada.Sees("car door")) << "she would not get out any more";
  ada.Tap("pause");
  ada.Tap("Hud/Replay");
  ada.WaitUntil("it begins anew", [] { return StepNow() == "TutorialStepComics"; });
  tour.Wait(1.5);
  ada.Tap("veil");
  ada.Tap("Profile/Done");
  ada.WaitUntil("she is to look around", [] { return StepNow() == "TutorialStepLookAround"; });
  ada.Tap("pause");
  ada.Picture("paused");
  ada.Tap("Hud/Options");
  EXPECT_FALSE(ada.Sees("Options/Welcome")) << "only the lobby can welcome her";
  ada.Tap("close");
  ada.Tap("Hud/Leave");
  ada.WaitFor("Lobby/AfterTutorial");
  ada.GoToLobby();
  ada.Tap("settings");
  ada.Tap("Options/Welcome");
  ada.WaitFor("Lobby/AfterTutorial");
  ada.GoToLobby();
  ada.WaitUntil("she is online", [] { return Network::IsReady() && !Network::IsOffline(); });
  EXPECT_EQ(ada.Ask(CashOfBeginner), before + 5);

  ada.Tap("Lobby/Training");
  ada.Tap("PVP_map_info/pvp1_island");
  ada.Tap("Lobby/Start");
  ada.WaitForSpawn();  // with all controls
  EXPECT_FALSE(ada.Sees("respect_tutor/In_PvpMap"));

  Player bob = tour.Veteran({.scene = "Tutorial"});
  bob.WaitUntil("the first step runs", [] { return !StepNow().empty(); });
  bob.Kill();
  // Otherwise Restart would take him straight into the Tutorial scene again; here he is to come up
  // in the lobby after the kill.
  bob.Start().scene.clear();
  bob.Restart();
  bob.GoToLobby();
  bob.WaitUntil("he is online", [] { return Network::IsReady() && !Network::IsOffline(); });

  bob.Start().scene = "Tutorial";
  bob.Restart();
  bob.WaitUntil("the first step runs", [] { return !StepNow().empty(); });
  bob.Tap("Tutorial/Skip");
  bob.GoToLobby();
  EXPECT_FALSE(bob.Ask(TutorialManagerOld::TuturialWorking));
}
