/*
 * Goes through the tutorial once to its end, then leaves it early by touch and by keyboard, and
 * checks each time that it counts as done and how automatic fire is set.
 */
#include "foundation/storage/CustomiseSettings.h"
#include "tours/Pupil.h"

TOUR(Tutorial) {
  Player ada = tour.Newcomer();
  Pupil{tour, ada}.Learn();
  ExpectTutorialBehind(ada);
  EXPECT_TRUE(ada.Ask([] { return bool(CustomiseSettings::AutoFire); }));
}

TOUR(TutorialSkipped) {
  Player ada = tour.Newcomer();
  ada.Tap("Start/Accept");
  ada.WaitUntil("she is to look around", [] { return LessonNow() == "Look"; });
  ada.Kill();
  ada.Restart();
  // The game was ended in the second lesson, yet it starts with the first: progress within the
  // tutorial is not kept.
  ada.WaitUntil("it begins anew", [] { return LessonNow() == "Welcome"; });

  ada.WaitUntil("she is to look around", [] { return LessonNow() == "Look"; });
  ada.Tap("pause");
  ada.Tap("Hud/Replay");
  ada.WaitUntil("it starts over", [] { return LessonNow() == "Welcome"; });

  ada.Tap("pause");
  ada.Tap("Hud/Leave");
  ExpectTutorialBehind(ada);

  Player bob = tour.Newcomer({.hasMouse = true});
  bob.Tap("Start/Accept");
  bob.WaitFor("Lessons/Look_keys");
  bob.Press("C");
  // Gives a wrong key time to take effect; asked at once, the lesson would still be the old one in
  // either case.
  tour.Wait(0.5);
  EXPECT_EQ(bob.Ask(LessonNow), "Look") << "the key for crouching ends no lesson";
  bob.Press("P");
  bob.Tap("Lobby/Ok");
  ExpectTutorialBehind(bob);
  EXPECT_FALSE(bob.Ask([] { return bool(CustomiseSettings::AutoFire); })) << "his mouse button has to fire";
}
