/*
 * Checks which parts of the match screen are shown in a given situation. ScreenParts::For turns a
 * Situation into flags, and Shown turns the flags into a line of words that a test can compare
 * whole. A part that appears by mistake therefore fails a test just as a missing one does.
 */
#include "hud/windows/MatchScreen.h"
#include "support/GameTest.h"

namespace {

// The words come in the order of this table, whatever the situation, so the expected texts must
// keep to it. "fight" needs both flags, and "results" stands for the lack of standing.
std::string Shown(const Situation& now) {
  const ScreenParts parts = ScreenParts::For(now);
  std::string text;
  for (const auto& [isShown, name] : {std::pair(parts.onFoot, "walk"),
                                      {parts.inCar, "car"},
                                      {parts.inHelicopter, "fly"},
                                      {parts.map, "map"},
                                      {parts.onFoot && parts.actions, "fight"},
                                      {parts.jump, "jump"},
                                      {parts.jetpack, "jet"},
                                      {parts.weapons, "weapons"},
                                      {parts.bag, "bag"},
                                      {parts.parachute, "parachute"},
                                      {parts.lifeLeft, "life"},
                                      {!parts.standing, "results"},
                                      {parts.keySigns, "keys"},
                                      {parts.keyPrompts, "words"}})
    if (isShown) text += (text.empty() ? "" : " ") + std::string(name);
  return text;
}

}  // namespace

TEST(MatchScreen, FollowsTheSituationAlone) {
  using enum Movement;
  const Situation dead{.isPlaying = true, .hasMinimap = true};
  // Each case starts from a copy of the dead player, sets the movement and then applies its
  // change. No case can affect the next, and the change has the last word.
  const auto with = [&](Movement movement, auto change) {
    Situation now = dead;
    now.movement = movement;
    change(now);
    return Shown(now);
  };
  const auto usual = [](Situation&) {};
  const auto openInventory = [](Situation& now) { now.isInventoryOpen = true; };

  EXPECT_EQ(Shown(dead), "map");
  EXPECT_EQ(with(OnFoot, usual), "walk map fight jump weapons bag");
  EXPECT_EQ(with(OnFoot, [](Situation& now) { now.isUpright = false; }), "walk map fight weapons bag");
  EXPECT_EQ(with(OnFoot, [](Situation& now) { now.hasJetpack = true; }), "walk map fight jet weapons bag");
  // Outside of play the movement no longer counts, and even the small map goes. The large map,
  // when open, brings "map" back without the controls.
  EXPECT_EQ(with(OnFoot, [](Situation& now) { now.isPlaying = false; }), "") << "in the pause window";
  EXPECT_EQ(with(OnFoot,
                 [](Situation& now) {
                   now.isPlaying = false;
                   now.isLargeMapOpen = true;
                 }),
            "map");
  EXPECT_EQ(with(None, [](Situation& now) { now.isBetweenRounds = true; }), "map results");
  // Swimming, falling, gliding and lying downed keep the walking controls, but fighting, jumping,
  // weapons and the bag go.
  EXPECT_EQ(with(Swimming, usual), "walk map");
  EXPECT_EQ(with(Falling, usual), "walk map");
  EXPECT_EQ(with(Gliding, usual), "walk map parachute");
  EXPECT_EQ(with(Downed, usual), "walk map life");
  EXPECT_EQ(with(Passenger, usual), "car map weapons bag");
  // A passenger has his weapons and bag at hand; a driver gets the weapons while his inventory is
  // open, and not the bag.
  EXPECT_EQ(with(Driver, usual), "car map");
  EXPECT_EQ(with(Driver, openInventory), "car map weapons") << "to sort them";
  EXPECT_EQ(with(Helicopter, usual), "fly map");
  const auto atDesk = [](Situation& now) { now.hasKeys = true; };
  // Keys bring signs and prompts on foot. In the driver's seat the signs remain and the prompts
  // go.
  EXPECT_EQ(with(OnFoot, atDesk), "walk map fight jump weapons bag keys words");
  EXPECT_EQ(with(Driver, atDesk), "car map keys") << "his own door is a sign";
}
