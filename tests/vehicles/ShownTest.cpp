/*
 * Drives each vehicle of the catalogue in game 0 and measures how well its copy in game 1 follows
 * over a slow, uneven and lossy link. Each vehicle gets a fresh match of two games, in which it is
 * parked and boarded over a good link; only then is the link made worse. Three runs follow: on the
 * flat, against a box laid in its way, and down after a lift of 6.
 */
#include "engine/input/Input.h"
#include "support/TestCars.h"
#include "support/TestView.h"
#include "vehicles/cars/BasicInput.h"

/// As he drives, and as he comes down from somewhere, over a link like those of phones.
TEST(Shown, AnothersVehicleIsWhereHeDrivesItAndNeverInTheGround) {
  const auto all = [] { return CatalogueVehicles([](CarType) { return true; }); };
  for (const std::string& id : TestMatch(1).Ask(0, all)) {
    SCOPED_TRACE(id);
    TestMatch match(2);
    const auto vehicle = []() -> SceneObject& { return NetView::Find(501)->object; };
    const auto place = [&] { return vehicle().Position(); };
    for (const int game : {0, 1}) match.In(game, [&] { ParkVehicle(id, {0, 0.1f, 50}); });
    match.SpawnAll();
    std::optional<TestView> view;
    match.In(0, [&] {
      view.emplace();
      AskForSeat(*vehicle().Find<EntityBehavior>());
    });
    match.Seconds(2);
    match.delay = 0.05;
    match.jitter = 0.03;
    match.loss = 0.02;
    match.In(0, [] {
      BasicInput::Forward = 1;
      Input::FeedKey("W", true);
    });
    match.Seconds(1);

    constexpr int frames = 120;
    float apart = 0, highest = 0, lowest = 0;
    for (int i = 0; i < frames; ++i) {
      match.Step();
      // Each frame adds a 120th of its distance, so this ends as the mean; a single late frame may
      // lie above 0.3.
      apart += Distance(match.Ask(0, place), match.Ask(1, place)) / frames;
    }
    EXPECT_LT(apart, 0.3f);
    const float end = match.Ask(0, place).z;
    for (const int game : {0, 1}) match.In(game, [=] { AddTestBox({0, 0, end + 14}, {40, 1.8f, 20}); });
    for (int i = 0; i < frames; ++i) {
      match.Step();
      highest = std::max(highest, match.Ask(1, place).y - match.Ask(0, place).y);
    }
    EXPECT_LT(highest, 2) << "no step throws it into the air";
    match.In(0, [&] { vehicle().Move(Vector3::Up * 6); });
    for (int i = 0; i < frames; ++i) {
      match.Step();
      lowest = std::min(lowest, match.Ask(1, place).y);
    }
    EXPECT_GT(lowest, -0.5f) << "deeper than its springs give way";
    match.In(0, [&] { view.reset(); });
  }
}
