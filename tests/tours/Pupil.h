/*
 * Plays the first match's tutorial from its welcome to its farewell, by touch or with mouse and
 * keys. Progress is followed through the name of the manager's current step: Listen waits for that
 * name and the coach's text, and the other methods add the walking, looting or fighting that the
 * lesson asks for. Learn calls them in the order in which the lessons come, so a step left out or
 * moved leaves the next Listen waiting for a name that does not appear. ExpectTutorialBehind is
 * for afterwards, when the lobby must be reachable without lessons.
 */
#pragma once

#include "buffs/sources/TimedBuff.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "inventory/carrying/InventoryController.h"
#include "npc/mobs/MobBehavior.h"
#include "support/Tour.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"
#include "tutorial/firstmatch/GamePlayTutorialStepKill.h"

// Looks for the manager and its step before using them, so it can be polled while either is
// absent.
inline std::string LessonNow() {
  const Ref<GamePlayTutorialManager> manager = GamePlayTutorialManager::instance;
  return manager && manager->currentTutorialStep ? manager->currentTutorialStep->stepName : "";
}

template <typename Step>
Step& LessonAs() {
  // Call it only once the lesson is known: the manager and step must exist, and a step of another
  // type makes the cast throw std::bad_cast.
  return dynamic_cast<Step&>(*GamePlayTutorialManager::instance->currentTutorialStep);
}

/// Where the marker of the lesson stands.
inline Vector3 LessonGoal() { return LessonAs<GamePlayTutorialStepGoToPoint>().point->Position(); }

/// Somebody who does what the screen tells him, with his fingers or with mouse and keys.
struct Pupil {
  Tour& tour;
  Player player;
  int pictures = 0;

  bool HasKeys() { return player.Start().hasMouse; }

  // Numbers start at 10 so that they keep two digits and the pictures sort by name in the order
  // taken, as in "Ada 10 Welcome", "Ada 11 Look".
  void Picture(const std::string& name) { player.Picture(Join(player.Name(), " ", 10 + pictures++, " ", name)); }

  /// Until the coach has said it all.
  void Listen(const std::string& lesson) {
    player.WaitUntil("the lesson is " + lesson, [&] { return LessonNow() == lesson; });
    // On touch the lesson "Shoot" waits for "Lessons/ShootAuto", as Learn has chosen automatic
    // fire there. "Fight" keeps its plain text either way.
    const bool firesByItself = lesson == "Shoot" && !HasKeys();
    player.WaitFor("Lessons/" + lesson + (firesByItself ? "Auto" : ""));
    Picture(lesson);
  }

  void Use(const OnScreen& control, const std::string& key) {
    if (HasKeys()) player.Press(key);
    else player.Tap(control);
  }

  void Follow(const std::string& lesson, std::initializer_list<Vector3> corners = {}, float within = 1) {
    Listen(lesson);
    const Vector3 goal = player.Ask(LessonGoal);
    for (const Vector3 corner : corners) player.WalkTo(corner);
    player.WalkTo(goal, within);
  }

  void Empty(const std::string& lesson, int items) {
    Follow(lesson, {}, 2.5f);
    // The goal is asked for again after the walk, which works only while the same step is still
    // current.
    player.TurnTo(player.Ask(LessonGoal));
    player.WaitFor("loot row");
    Picture("chest");
    for (int i = 0; i < items; ++i) {
      Use("loot row", "E");
      tour.Wait(0.5);
    }
  }

  /// Attacks the first who lives, until the lesson is over.
  void Win(const std::string& lesson, const std::function<void(std::function<Vector3()>)>& attack) {
    // The limit ends a fight that is never won. No failure is reported here; the wait for the next
    // lesson notices it.
    for (int tries = 0; tries < 40 && player.Ask(LessonNow) == lesson; ++tries)
      attack([&, last = Vector3()]() mutable {
        // The lesson may change while he still turns, and then the cast to a kill step would
        // throw. The last aim is kept for that case, and for when all are dead.
        if (LessonNow() == lesson)
          for (const Ref<MobBehavior>& enemy : LessonAs<GamePlayTutorialStepKill>().enemies)
            if (!enemy->isDead()) return last = enemy->object.Position() + Vector3::Up * 1.1f;
        return last;
      });
  }

  void Shoot(const std::string& lesson) {
    Listen(lesson);
    tour.Wait(5);
    // The five seconds before give the first enemy time to open fire. He must hold it in "Shoot"
    // and return it in the other fights.
    const bool shootBack = player.Ask([] { return LessonAs<GamePlayTutorialStepKill>().enemies[0]->isShooting; });
    EXPECT_EQ(shootBack, lesson != "Shoot") << lesson;
    Win(lesson, [&](const auto& enemy) {
      player.TurnTo(enemy);
      if (HasKeys()) player.Hold("Left Mouse", 0.3);
      else player.HoldOn("view", 0.3);
    });
  }

  /// Whoever has fired his last round does so by himself, and hears nothing of it.
  void Reload() {
    player.WaitUntil("the lesson is Reload", [] { return LessonNow() == "Reload"; });
    const auto isEmpty = [] {
      return std::ranges::any_of(InventoryController::Inventory()->Weapons(),
                                 [](const auto& gun) { return gun->CurrAmmo() == 0; });
    };
    if (player.Ask(isEmpty)) return;
    Listen("Reload");
    Use("reload", "R");
  }

  void Throw() {
    Listen("Throw");
    tour.Wait(4);
    Win("Throw", [&](const auto& enemy) {
      player.TurnTo(enemy);
      // On touch the picture is taken while the finger is still down, as the arc is to be seen
      // before the throw.
      if (HasKeys()) player.Hold("G", 1);
      else player.HoldOn("throw", [&] { tour.Wait(1), Picture("arc"); });
      tour.Wait(5);
    });
  }

  void Learn() {
    player.Tap("Start/Accept");
    Listen("Welcome");
    Listen("Look");
    player.TurnTo(player.Ask(LessonGoal));
    Follow("Walk", {}, 3);
    Empty("PickUp", 1);
    Listen("Draw");
    Use(OnScreen("item").In("weapon 1"), "1");
    player.WaitFor("Tutorial/Button");
    Picture("choice");
    EXPECT_TRUE(player.CanTap("Tutorial/Skip"));
    if (HasKeys()) player.Press("Escape");
    else player.Tap("Tutorial/AutoFire");
    Follow("ToRange");
    player.TurnTo({0, 1, 0});
    Shoot("Shoot");
    Reload();
    Follow("ToPen");
    Throw();
    Empty("Resupply", 3);
    Listen("Heal");
    Use("medicine", "H");
    // Waits for the end of this lesson and not for a certain next one, because "DrawRifle" comes
    // only in some runs.
    player.WaitUntil("he is healed", [] { return LessonNow() != "Heal"; });
    if (player.Ask(LessonNow) == "DrawRifle") Use(OnScreen("item").In("weapon 1"), "1");
    Follow("ToHideout", {{8, 0, 10}});
    Shoot("Fight");
    Shoot("LastFight");
    Listen("Farewell");
  }
};

inline void ExpectTutorialBehind(Player player) {
  player.GoToLobby();
  player.Read([] {
    EXPECT_FALSE(GamePlayTutorialManager::isActive);
    EXPECT_EQ(DeathMatchGrenadeCooldown::COOLDOWN_TIME(), 10);
    EXPECT_EQ(TimedBuffManager::activeTimedBuffs().size(), 1u);
  });
  player.WaitUntil("he is online", [] { return Network::IsReady() && !Network::IsOffline(); });
  player.Kill();
  player.Restart();
  player.GoToLobby();
}
