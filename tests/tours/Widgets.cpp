/*
 * Operates a page of widgets like a user: typing, dragging a slider, scrolling and tapping.
 */
#include "engine/core/Scenes.h"
#include "engine/widgets/controls/Slider.h"
#include "support/Tour.h"

TOUR(Widgets) {
  const OnScreen slider("the slider", [] { return Ref(Scenes::Find<Slider>()->object); });
  const auto share = [] { return Scenes::Find<Slider>()->value; };

  Player ada = tour.Newcomer({.scene = "Widgets", .width = 1024, .height = 768});
  ada.Tap("Write something");
  // The backspace removes the wrong letter: "Hellp" becomes "Hell", and the "o" completes "Hello".
  ada.Type("Hellp\bo");
  ada.WaitFor("Hello", 1);

  ada.Drag(slider, "Player 1");
  EXPECT_EQ(ada.Ask(share), 1);
  ada.HoldOn("Settings", [&] { ada.DragBy(slider, {-400, 0}); });
  EXPECT_EQ(ada.Ask(share), 0);

  for (const char* far : {"Player 12", "medkit"}) {
    // Out of reach at first, so the tap below succeeds only thanks to the scrolling.
    EXPECT_FALSE(ada.CanTap(far));
    ada.ScrollTo(far);
    ada.Tap(far);
  }
  EXPECT_FALSE(ada.CanTap(OnScreen("Play").In("elsewhere")));
  ada.Picture("used");
}
