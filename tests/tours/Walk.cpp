/*
 * Takes one player through the ways of moving: walking, jumping, crouching, climbing a ladder and
 * swimming, each confirmed by her state or height before the next begins.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "support/Tour.h"

TOUR(Walk) {
  const auto me = [] { return PlayerBehavior::MyPlayer(); };
  // The inner lambda copies `stance`, which is gone by the time the wait asks for it, and looks up
  // the player anew each time.
  const auto is = [&](PlayerState stance) { return [=] { return me()->tController->playerState == stance; }; };

  Player ada = tour.Graduate();
  ada.WaitFor("Accept");
  ada.Picture("start");
  ada.Tap("Accept");
  ada.GoToLobby();
  ada.Picture("lobby");
  ada.GoIntoMatch();

  ada.WalkTo("tower");
  ada.WalkTo({1, 0, -7});
  ada.Press("Space");
  ada.WaitUntil("she is in the air", [&] { return me()->object.Position().y > 0.4f; }, 1);
  ada.Picture("jump");
  // Lets her land before the next key.
  tour.Wait(1.5);

  ada.Press("C");
  ada.WaitUntil("she crouches", is(PlayerState::Crouch), 1);
  tour.Wait(1);
  ada.Picture("crouch");
  ada.Press("C");
  ada.WaitUntil("she stands", is(PlayerState::Stand), 1);

  // Two short walks with a narrow tolerance line her up, so that holding W leads straight onto the
  // ladder.
  ada.WalkTo({0, 0, -5}, 0.3f);
  ada.WalkTo({0, 0, -4}, 0.3f);
  ada.KeyDown("W");
  ada.WaitUntil("she is half way up", [&] { return me()->onLadder() && me()->object.Position().y > 3; }, 5);
  ada.Picture("climb");
  ada.WaitUntil("she is off the ladder", [&] { return !me()->onLadder(); }, 5);
  ada.KeyUp("W");
  tour.Wait(0.5);
  EXPECT_GT(ada.Place().y, 6);

  ada.WalkTo({0, 0, 7});
  ada.WalkTo({6, 0, 0});
  ada.WalkTo({38, 0, 0});
  ada.WaitUntil("she swims", is(PlayerState::Swimming), 1);
  ada.TurnTo({0, 3, 0});
  ada.Picture("swim");
  ada.WalkTo({20, 0, 0});
  ada.WaitUntil("she stands on the shore", is(PlayerState::Stand), 1);
}
