/*
 * Checks the marks laid over the view: hits by direction, pointers to targets, damage numbers and
 * the track arrow. The tests open the HUD first, as the controllers are reached through their
 * instances, and those with pointers also need a camera before time passes. Positions are read
 * after enough time for movements to settle, except where the movement itself is under test.
 */
#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/localisation/Localisation.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Label.h"
#include "hud/markers/HitDisplayController.h"
#include "hud/markers/HitMarks.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/markers/TrackArrowController.h"
#include "support/GameTest.h"
#include "support/TestHud.h"
#include "support/TestMatch.h"

GAME_TEST(HitMarks, LightTheNearestSectorAndStayDarkOnceReset) {
  OpenHud();
  HitMarks& hits = *HitMarks::instance;
  const auto isLit = [](const Ref<MarkAnimation>& mark) { return mark->widget->color.a > 0; };
  // The sectors are 45 degrees wide, and an angle halfway between two goes to the even one: 22.5
  // is 0.5 sectors and gives 0, 67.5 is 1.5 and gives 2. 337.5 is 7.5, which becomes 8 and wraps
  // round to 0. -90 counts as 270, sector 6.
  for (const auto& [angle, sector] : {std::pair(-90.0f, 6), {360.0f, 0}, {22.5f, 0}, {67.5f, 2}, {337.5f, 0}}) {
    hits.ShowHit(angle, 1);
    hits.ShowStartHit(angle, 1, {1, 0, 0});
    EXPECT_EQ(std::ranges::find_if(hits.marks, isLit) - hits.marks.begin(), sector) << angle;
    EXPECT_TRUE(isLit(hits.arrowMarks[0]));
    hits.ResetMark();
    // The marks are animated, so they are looked at after two frames, in which a running animation
    // could light them again.
    Steps(2);
    EXPECT_TRUE(std::ranges::none_of(hits.marks, isLit) && std::ranges::none_of(hits.arrowMarks, isLit));
  }
}

GAME_TEST(Pointers, StandOverTheirTargetOrAtTheBorderAndGoWithIt) {
  OpenHud();
  PointerController& pointers = *PointerController::instance;
  pointers.mainCamera = SceneObject::Create("view").Add<Camera>();
  SceneObject& target = SceneObject::Create("target");
  const Ref<PointerPanel> pointer = pointers.AddPointer(target, {});
  // A target has one pointer at most; asking again gives an empty reference.
  EXPECT_FALSE(pointers.AddPointer(target, {}));

  constexpr float aboveTarget = 60;
  target.SetPosition({0, 0, 10});
  Pass(1);
  EXPECT_FALSE(pointer->arrowObject->IsActive());
  // Icons are placed relative to the controller's object, so the middle of the view lies at the
  // negative of that object's own offset.
  const float middleOfView = -pointers.object.LocalPosition().y;
  EXPECT_NEAR(pointer->iconObject->LocalPosition().y, middleOfView + aboveTarget, 0.1f);

  for (const auto& [language, unit] : {std::pair("Russian", " м"), {"English (United States)", " m"}}) {
    Localisation::SetLanguage(language);
    Pass(0.1f);
    EXPECT_TRUE(pointer->distanceLabel->text.ends_with(unit)) << pointer->distanceLabel->text;
  }

  target.SetPosition({100, 0, 10});
  Pass(1);
  // A target far to the right puts the icon at the right border, drawn in by the size of the arrow
  // so that this still fits.
  EXPECT_NEAR(pointer->iconObject->LocalPosition().x, pointers.borderWidget->width / 2.0f - pointer->arrowSize, 1);
  EXPECT_NEAR(pointer->arrowObject->Up().x, 1, 0.03f);

  for (const float side : {-1.0f, 1.0f}) {
    // Projected plainly, a point behind the camera would change sides. The arrow has to point to
    // the side on which the target really is.
    target.SetPosition({side * 100, 0, -50});  // behind
    Pass(1);
    EXPECT_GT(pointer->arrowObject->Up().x * side, 0.5f);
  }
  target.SetPosition({0, 1, -50});
  Pass(1);
  EXPECT_TRUE(pointer->arrowObject->IsActive()) << "as if it were ahead";
  // The target is straight behind and a little higher, yet the arrow points down.
  EXPECT_LT(pointer->arrowObject->Up().y, -0.9f);

  target.SetActive(false);
  Pass(0.7f);
  EXPECT_FALSE(pointer);
}

GAME_TEST(Pointers, StandSideBySideWhereTheirTargetsAreInTheSameDirection) {
  OpenHud();
  PointerController& pointers = *PointerController::instance;
  pointers.mainCamera = SceneObject::Create("view").Add<Camera>();
  // Three targets on one line from the camera fall on the same point of the view, so the pointers
  // have to make way for each other. The lines lead right, left, up and behind.
  for (const Vector3 way : {Vector3{1, 0, 0.1f}, {-1, 0, 0.1f}, {0, 1, 0.1f}, {0.1f, 0, -1}}) {
    std::vector<Ref<PointerPanel>> all;
    for (const float distance : {30.0f, 50.0f, 70.0f}) all.push_back(pointers.AddPointer(way * distance, {}));
    Pass(1);
    constexpr float size = 60;
    for (std::size_t i = 0; i < all.size(); ++i)
      for (std::size_t j = 0; j < i; ++j)
        EXPECT_GT(Distance(all[i]->iconObject->LocalPosition(), all[j]->iconObject->LocalPosition()), size) << way.x;
    // Pointers left from one direction would take up room in the next.
    pointers.RemoveAllPointers();
  }
}

GAME_TEST(Pointers, GoRoundTheBorderWithoutJumpingOverEachOther) {
  OpenHud();
  PointerController& pointers = *PointerController::instance;
  SceneObject& view = SceneObject::Create("view");
  pointers.mainCamera = view.Add<Camera>();
  view.SetPosition({0, 3, 0});
  // The two targets lie in nearly the same direction, so their pointers compete for the same place
  // at the border during the whole turn.
  pointers.AddPointer({30, 0, 50}, {});
  const PointerPanel& second = *pointers.AddPointer({45, 0, 52}, {});
  constexpr float size = 84;  // by which it makes way
  std::optional<Vector3> before;
  for (int step = 0; step < 720; ++step) {
    // One full turn in half degrees, with 0.3 added at odd steps: 0, 0.8, 1, 1.8. The view thus
    // moves by 0.8 and 0.2 in turn.
    const float degrees = step / 2.0f + (step % 2 ? 0.3f : 0);  // by a hand that wavers
    view.SetLocalEulerAngles({10, degrees, 0});
    Steps(1);
    // Two places are compared when the pointer was at the border in both frames. Coming into view
    // empties the place, and the comparison starts afresh.
    if (before && second.placeAtBorder) EXPECT_LT(Distance(*before, *second.placeAtBorder), size) << degrees;
    before = second.placeAtBorder;
  }
}

GAME_TEST(Pointers, AreThoseOfWhomOneWatches) {
  OpenHud();
  PlayerBehavior& mate = JoinMatch();
  PlayerBehavior& me = JoinMatch();
  PointerController& pointers = *PointerController::instance;
  pointers.mainCamera = SceneObject::Create("view").Add<Camera>();
  mate.object.SetPosition({0, 0, 10});
  me.object.SetPosition({0, 0, -300});
  const Ref<PointerPanel> toMate = pointers.AddPointer(mate.object, {}), there = pointers.AddPointer({0, 0, 30}, {});
  for (const bool isWatching : {false, true}) {
    GameController::instance->SetTargetedPlayer(isWatching ? Ref(mate) : nullptr);
    Pass(0.1f);
    EXPECT_EQ(toMate->iconObject->IsActive(), !isWatching) << "he sees her back";
    // The distance is taken from the one who is watched: 30 less the mate's 10 is 20, while from
    // -300 it is 330.
    EXPECT_EQ(there->distanceLabel->text, isWatching ? "20 m" : "330 m");
  }
}

GAME_TEST(DamageNumbers, KeepApartWhileTheViewMoves) {
  OpenHud();
  HitDisplayController& numbers = *HitDisplayController::instance;
  PlayerBehavior& other = JoinMatch();
  JoinMatch();
  Camera& view = SceneObject::Create("view").Add<Camera>();
  PointerController::instance->mainCamera = view;
  numbers.AddHitInfo(other);
  for (int shot = 0; shot < 3; ++shot) {
    // The tilt would carry an older number to the height of the next, so rows that were fixed on
    // the screen at the time of the shot could meet.
    view.object.SetEulerAngles({-4.0f * shot, 0, 0});  // as far as from one row to the next
    numbers.ShowHit(other, {0, 0, 10}, 10, false);
  }
  Pass(0.5f);
  std::vector<float> heights;
  for (const Ref<HitDisplayItem>& number : Scenes::FindAll<HitDisplayItem>())
    heights.push_back(number->object.LocalPosition().y + number->_uiLabelCountDamage->object.LocalPosition().y);
  std::ranges::sort(heights);
  ASSERT_EQ(heights.size(), 3u);
  for (int i : {0, 1}) EXPECT_GT(heights[i + 1] - heights[i], 30);
}

GAME_TEST(DamageNumbers, AFourthTakesThePlaceOfTheOldest) {
  OpenHud();
  HitDisplayController& numbers = *HitDisplayController::instance;
  PlayerBehavior& other = JoinMatch();
  PlayerBehavior& me = JoinMatch();
  numbers.AddHitInfo(other);
  // The damage serves as the number of the shot, so the texts tell which hit was dropped.
  for (int damage = 1; damage <= 4; ++damage) numbers.ShowHit(other, {}, damage, damage == 4);
  // This player was not added with AddHitInfo, so a hit on him shows nothing and pushes no number
  // out.
  numbers.ShowHit(me, {}, 9, false);
  EXPECT_EQ(TextsBelow(numbers.object), (std::vector<std::string>{"2 HP", "3 HP", "4 HP"}));
  numbers.RemoveHitInfo(other);
  Pass(1);
  EXPECT_EQ(numbers.object.ChildCount(), 0);
}

GAME_TEST(TrackArrow, AnUnlimitedTrackDropsTheOthersAndOutlastsATimedOne) {
  OpenHud();
  TrackArrowController& arrow = *TrackArrowController::instance;
  arrow.AddTrack({.time = 100, .priority = 1}, false);
  // The unlimited track removes the one of 100 seconds. Had that stayed, it would become the
  // current track at the end, when the unlimited one is destroyed.
  arrow.AddTrack({.unlimited = true, .priority = 2}, false);
  arrow.AddTrack({.time = 1, .priority = 3}, false);
  EXPECT_EQ(arrow.curTrack()->priority, 3);
  // The third track lasts 1 second, and when it runs out the unlimited one is current again.
  Pass(1.1f);
  EXPECT_EQ(arrow.curTrack()->priority, 2);
  arrow.DestroyCurTrack();
  EXPECT_FALSE(arrow.curTrack());
}
