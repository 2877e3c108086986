/*
 * Prints how a walking character moves, for reading by eye: nothing is compared. Say writes one
 * line with place, speeds and states after each push of the stick. One run repeats the same moves
 * at four frame rates, so their lines can be laid side by side; the other walks into the water of
 * the island and back.
 */
#include <chrono>
#include <cstdio>
#include "combatants/PlayerAnimatorWrapper.h"
#include "combatants/PlayerStateController.h"
#include "combatants/Walker.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/physics/CharacterController.h"
static void Say(Walker& w, const char* what) {
  std::printf("%s: %.3f %.3f %.3f speed %.3f vert %.3f velo %.2f grounded %d state %d stop %d touched %d | wrapper grounded %d changing %d jumpend %d water %d\n", what, w.Place().x, w.Place().y, w.Place().z, w.motor.moveSpeed, w.motor.verticalSpeed, w.motor.animatorWrapper->currentVelocuty,
   w.motor.IsGrounded(), int(w.motor.playerState), w.motor.needStopPlayer, int(w.motor.controller->LastTouched()), w.motor.animatorWrapper->isGrounded(), w.motor.animatorWrapper->changingState, w.motor.animatorWrapper->inJumpEndAnimation, w.player.inWater());
}
GAME_TEST(Scratch, Rates) {
  for (int rate : {20, 30, 60, 144}) {
    // A new client for each rate, so that nothing is carried over from the last one.
    Client game;
    game.Run([&] {
      Walker walker;
      std::printf("-- %d\n", rate);
      Say(walker, "start");
      // Time is given in quarters of a second, so 2 is half a second at whatever rate.
      const auto push = [&](const char* n, Vector2 stick, int quarters) { walker.Push(stick, quarters / 4.0f, rate); Say(walker, n); };
      push("ahead", {0, 1}, 4);
      push("right", {1, 0}, 2);
      push("back", {-0.5f, -0.5f}, 3);
      // Setting the time of the button to now stands for pressing it; the next three pushes follow
      // the jump.
      walker.motor.lastJumpButtonTime = Clock::GameTime();
      push("jump", {0, 1}, 1);
      push("jump", {0, 1}, 1);
      push("jump", {0, 1}, 2);
      push("stop", {}, 1);
    });
  }
}
GAME_TEST(Scratch, Water) {
  MountContent();
  Scenes::Load("pvp1_island");
  Steps(2);
  // The walker joins a match, so a controller is made if the scene has brought none.
  if (!GameController::instance) SceneObject::Create("match").Add<GameController>();
  Walker walker(JoinMatch());
  walker.PutAt({3, 0.1f, 21}, 0);
  for (int i = 0; i < 10; ++i) walker.Push({0, 1}, 0.4f), Say(walker, "in");
  // Eight seconds back after four seconds in.
  for (int i = 0; i < 20; ++i) walker.Push({0, -1}, 0.4f), Say(walker, "out");
}
