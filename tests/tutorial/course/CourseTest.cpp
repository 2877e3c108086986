/*
 * Checks the lessons and hints of the old tutorial course without playing a level. Each test
 * builds bare objects, fills in just the fields that the component needs, calls its methods or
 * triggers directly, and lets time run with Steps or Pass before it looks at the result. Several
 * tests depend on saved settings that outlive the objects, so the order of calls within them
 * matters.
 */
#include "engine/core/Destroy.h"
#include "engine/physics/Collider.h"
#include "engine/store/Preferences.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "npc/mobs/SectorMobManager.h"
#include "support/GameTest.h"
#include "support/Gunner.h"
#include "tutorial/course/CourseHelpers.h"
#include "tutorial/course/CoursePanels.h"
#include "tutorial/course/Learning.h"
#include "tutorial/course/TutorialManagerOld.h"

namespace {

GAME_TEST(OldCourse, PaysOnceHoweverOftenItEnds) {
  // An empty scene under this name is enough, as nothing here looks at the lobby itself.
  Scenes::Register("Lobby", [] {});
  SceneObject::Create("settings").Add<settings>();
  TutorialManagerOld& course = SceneObject::Create("course").Add<TutorialManagerOld>();
  // All sums are checked against these, so it does not matter what the settings start with.
  const int before = settings::CashCount(), gold = settings::MonetBCount();
  course.Skip();
  course.Skip();
  EXPECT_EQ(settings::CashCount(), before + 40000);
  EXPECT_EQ(settings::MonetBCount(), gold + 150);
  // Skipping pays the large reward but does not mark the learning as completed; that and 5 more in
  // cash come with the end of the course object.
  EXPECT_FALSE(settings::learningCompleted);
  Destroy(course.object);
  Steps(2);
  EXPECT_EQ(settings::CashCount(), before + 40005);
  EXPECT_TRUE(settings::learningCompleted) << "later matches have all controls";
  EXPECT_FALSE(TutorialManagerOld::TuturialWorking());

  // A second course finds the learning completed, so neither its skip nor its end may pay
  // anything.
  TutorialManagerOld& again = SceneObject::Create("course").Add<TutorialManagerOld>();
  again.Skip();
  Destroy(again.object);
  Steps(2);
  EXPECT_EQ(settings::CashCount(), before + 40005);
  EXPECT_EQ(settings::MonetBCount(), gold + 150);
}

GAME_TEST(OldCourse, FindsThePlaceBehindThePlayer) {
  Gunner gunner;
  TutorialManagerOld& course = SceneObject::Create("course").Add<TutorialManagerOld>();
  course.sectorMob = SceneObject::Create("sector").Add<SectorMobManager>();
  course.sectorMob->sectorPoints = {{0, 0, 9}, {0, 0, 4}};
  EXPECT_EQ(course.GetPoint().z, 4);
  // The new points go to the front with the farther one first, so taking the first would give -30.
  // The point at 4 is nearer than -20 but lies ahead: one behind wins, and among those the
  // nearest.
  course.sectorMob->sectorPoints.insert(course.sectorMob->sectorPoints.begin(), {{0, 0, -30}, {0, 0, -20}});
  EXPECT_EQ(course.GetPoint().z, -20);
}

GAME_TEST(OldCourse, CheckpointStaysReachedUnlessItIsToBeLeft) {
  for (const bool needEventExit : {false, true}) {
    TutorialCheckpoint& place = SceneObject::Create("place").Add<TutorialCheckpoint>();
    // The marker is a child of the checkpoint, which hides it when reached and shows it again if
    // leaving counts.
    SceneObject& marker = SceneObject::Create("marker", &place.object);
    place.needEventExit = needEventExit;
    BoxCollider& visitor = SceneObject::Create("visitor").Add<BoxCollider>();
    // The visitor has no tag yet, so his entry must change nothing. The same collider enters again
    // as the player.
    place.OnTriggerEnter(visitor);
    EXPECT_FALSE(place.isActive);
    visitor.object.tag = "Player";
    place.OnTriggerEnter(visitor);
    EXPECT_TRUE(place.isActive && !marker.IsActive());
    place.OnTriggerExit(visitor);
    EXPECT_EQ(place.isActive, !needEventExit);
    EXPECT_EQ(marker.IsActive(), needEventExit);
  }
}

GAME_TEST(Learning, GoesOnOnlyWhereItPoints) {
  settings::learningCompleted = false;
  SceneObject& object = SceneObject::Create("learning");
  // Switched off beforehand, so that the later check proves that startLearning switches it on.
  object.SetActive(false);
  Learning& learning = object.Add<Learning>();
  learning.finger = SceneObject::Create("finger");
  learning.fieldMessage = SceneObject::Create("message").Add<Label>();
  for (const char* name : {"first", "second"}) {
    SceneObject& element = SceneObject::Create(name);
    element.Add<LearningCallback>();
    learning.items.push_back({.itemTransform = element, .itemText = name});
  }
  const auto press = [&](int item) {
    learning.items[item].itemTransform->Find<LearningCallback>()->OnPress(true);
    Steps(3);
  };
  learning.startLearning();
  Steps(2);
  EXPECT_TRUE(object.IsActive());
  // The second element is made active by hand. If its press is ignored now, that is because it is
  // not its turn, not because it is hidden.
  learning.items[1].itemTransform->SetActive(true);
  press(1);
  EXPECT_EQ(learning.fieldMessage->text, "first");
  press(0);
  EXPECT_EQ(learning.fieldMessage->text, "second");
  press(1);
  EXPECT_EQ(learning.fieldMessage->text, "Okey, now you are ready!");
  // The farewell stays for a while after the last item, and then the whole object goes off.
  Pass(4.2f);
  EXPECT_FALSE(object.IsActive());
}

GAME_TEST(HowTakeMoneyPanel, IsShownThreeTimesInEachKindOfPlay) {
  // Each call makes a new panel, so the count of showings has to be kept outside of it.
  const auto isShown = [] {
    HowTakeMoneyPanel& panel = SceneObject::Create("panel").Add<HowTakeMoneyPanel>();
    panel.grayScreen = SceneObject::Create("gray");
    panel.grayScreen->SetActive(false);
    Steps(1);
    return panel.grayScreen->IsActive();
  };
  // Three showings offline must not use up those online: the second pass starts from three again.
  for (const bool isOffline : {true, false}) {
    settings::SetOfflineMode(isOffline);
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(isShown());
    EXPECT_FALSE(isShown());
  }
}

GAME_TEST(TutorialShowMessageInGame, IsSeenOnceAndOnlyIfAskedFor) {
  const auto begin = []() -> TutorialShowMessageInGame& {
    TutorialShowMessageInGame& hint = SceneObject::Create("hint").Add<TutorialShowMessageInGame>();
    hint.messageWindow = SceneObject::Create("window");
    hint.messageWindow->SetActive(false);
    hint.labelMessage = SceneObject::Create("label").Add<Label>();
    Pass(3.2f);
    return hint;
  };
  EXPECT_FALSE(begin().object.IsActive());
  // The request is a saved flag, and the key has to be spelled just as the hint reads it.
  ZAVStorage::Set<bool>("TutorialMessagNeedShownone", true);
  TutorialShowMessageInGame& hint = begin();
  EXPECT_TRUE(hint.messageWindow->IsActive());
  Pass(5.2f);
  EXPECT_FALSE(hint.messageWindow->IsActive());
  // Nobody has cleared the flag here, so the hint that was shown must have used it up.
  EXPECT_FALSE(begin().object.IsActive());
}

}  // namespace
