/*
 * Cuts off a driver who keeps his foot down and measures, in his own game, that the vehicle stops
 * and later drives on. Distances are taken over spans of seconds, so the order of the waits is
 * part of the test.
 */
#include "engine/input/Input.h"
#include "support/TestCars.h"
#include "support/TestView.h"
#include "vehicles/cars/BasicInput.h"

/// The others see him stand, and cannot hurt him.
TEST(CutOff, NobodyDrivesOnWhileNoGameHearsHim) {
  for (const char* id : {"_car_hatch", "_car_tank_Free", "Titanic_02", "Helicopter_taxi"}) {
    SCOPED_TRACE(id);
    TestMatch match(2);
    for (const int game : {0, 1}) match.In(game, [&] { ParkVehicle(id, {0, 0.1f, 50}); });
    match.SpawnAll();
    std::optional<TestView> view;
    match.In(1, [&] {
      view.emplace();
      AskForSeat(*NetView::Find(501)->object.Find<EntityBehavior>());
    });
    match.Seconds(4);
    const auto way = [&](double seconds) {
      const auto place = [] { return NetView::Find(501)->object.PointToWorld({0, 0, 10}); };  // turning moves it, too
      const Vector3 from = match.Ask(1, place);
      match.Seconds(seconds);
      return Distance(from, match.Ask(1, place));
    };
    match.In(1, [] {
      BasicInput::Forward = 1;
      Input::FeedKey("W", true);
    });
    EXPECT_GT(way(3), 3);
    match.In(1, [] { BasicInput::tankTurn = 1; });
    way(1);
    match.SetOnline(1, false);
    // Lets the vehicle roll out; only the next five seconds are measured.
    way(5);
    EXPECT_LT(way(5), 0.5f);
    // Ends the turning, so that the way measured below comes from the pedal.
    match.In(1, [] { BasicInput::tankTurn = 0; });
    match.SetOnline(1, true);
    way(5);
    EXPECT_GT(way(3), 3) << "he still holds the pedal";
    // The view was made inside game 1 and has to go there too, not at the end of the scope outside
    // of any game.
    match.In(1, [&] { view.reset(); });
  }
}
