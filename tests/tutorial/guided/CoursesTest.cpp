/*
 * Plays guided courses on a small test screen and checks which step is current, what the panel
 * says and where the button goes that a step lifts. A test first writes its steps as templates
 * under the path of their course, then adds the course object and begins it, so that the tutorial
 * can find the steps by name. In nextSteps the first text is the key of what is to be used and the
 * second names the following step; an empty name leads to the end. Panel and record of ended
 * courses are reached statically, so courses that run side by side compete for the one panel.
 */
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Resources.h"
#include "engine/localisation/Localisation.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/ZAVStorage.h"
#include "match/GameController.h"
#include "support/GameTest.h"
#include "support/Interface.h"
#include "tutorial/guided/InGameTutorBlockPanel.h"
#include "tutorial/guided/InGameTutorial.h"
#include "tutorial/guided/InGameTutorialObject.h"
#include "tutorial/guided/InGameTutorialStep.h"

namespace {

/// An interface with a button, and courses made of steps that a test writes down.
struct Courses {
  Interface screen;
  Widget& button = screen.Add("button", {0, 100});
  InGameTutorialBtn& lesson = button.object.Add<InGameTutorialBtn>();
  SceneObject& panel = SceneObject::CreateTemplate("panel");

  Courses() {
    MountContent();
    lesson.values = {{.value = "Press", .enableOnThisStep = true, .unlockThis = true}};
    InGameTutorBlockPanel& parts = panel.Add<InGameTutorBlockPanel>();
    panel.Add<Panel>();
    panel.SetLayer(Interface::layer);
    parts.labelObj = SceneObject::Create("box", &panel);
    parts.textLabel = parts.labelObj->Add<Label>();
    parts.BlockBG = SceneObject::Create("veil", &panel);
    // The veil's depth of 20 is the bound that the first test compares with: a lifted button has
    // to lie above it to stay usable.
    parts.BlockBG->Add<Widget>().depth = 20;
  }

  static InGameTutorialStep& AddStep(const std::string& course, const std::string& name) {
    SceneObject& root = SceneObject::CreateTemplate(name);
    InGameTutorialStep& step = root.Add<InGameTutorialStep>();
    Resources::Add(Join("InGameTutorial/", course, "/", name), root);
    return step;
  }

  // Keeps the object inactive until key and panel are set, so that whatever the component does on
  // becoming active finds both.
  InGameTutorial& Add(const std::string& course) const {
    SceneObject& object = SceneObject::Create(course);
    object.SetActive(false);
    InGameTutorial& tutorial = object.Add<InGameTutorial>();
    tutorial.tutorialKey = course;
    tutorial.panelPrefab = panel;
    object.SetActive(true);
    return tutorial;
  }

  InGameTutorial& Start(const std::string& course) const {
    InGameTutorial& tutorial = Add(course);
    Begin(course);
    return tutorial;
  }

  void Begin(const std::string& course) const { Begin(course, screen.panel.object); }
  // Takes the parent separately because a course is bound to it, as the test that destroys its
  // parent shows. The three frames bring the first step into place before a test looks.
  static void Begin(const std::string& course, SceneObject& parent) {
    InGameTutorial::StartTutorial(course, parent, "", false);
    Steps(3);
  }

  // Compares with the translation of the key, so Says("Play") looks up respect_tutor/Play and
  // holds in any language. It needs an existing panel.
  static bool Says(const std::string& term) {
    return InGameTutorial::panel->ShowingText() &&
           InGameTutorial::panel->GetText() == Localisation::Translate("respect_tutor/" + term);
  }
  static bool IsBlocked() { return InGameTutorial::panel->BlockBG->IsActive(); }
  bool IsLifted() const { return button.object.Parent() == &InGameTutorial::panel->object; }
};

}  // namespace

GAME_TEST(GuidedCourse, LiftsWhatIsToBeUsedAndPutsItBackAsItWas) {
  Courses courses;
  // Stands behind the button among its siblings. Had the button been put back at the end of the
  // list, its index would be the greater one and the comparison below would fail.
  const Widget& after = courses.screen.Add("after");
  Courses::AddStep("lobby", "Start").nextSteps = {{"Press", "Second"}};
  // Nothing on the screen carries the key "Nothing", so this step has nothing to wait for.
  Courses::AddStep("lobby", "Second").nextSteps = {{"Nothing", ""}};
  const InGameTutorial& lobby = courses.Start("lobby");
  EXPECT_TRUE(courses.IsLifted());
  EXPECT_TRUE(Courses::IsBlocked());
  EXPECT_GT(courses.button.depth, 20);

  courses.screen.Tap({0, 100});
  Steps(2);
  EXPECT_EQ(lobby.GetStepName(), "") << "a step without anything to use ends by itself";
  EXPECT_FALSE(courses.IsLifted());
  EXPECT_LT(courses.button.object.SiblingIndex(), after.object.SiblingIndex());
  EXPECT_EQ(courses.button.depth, 0);
  EXPECT_FALSE(Courses::IsBlocked());
  EXPECT_TRUE(InGameTutorial::HasEnded("lobby"));
}

GAME_TEST(GuidedCourse, WhatItLiftsFollowsTheCornerThatItStandsIn) {
  Courses courses;
  SceneObject &corner = SceneObject::Create("corner", &courses.screen.root.object), &button = courses.button.object;
  button.SetParent(&corner);
  Courses::AddStep("lobby", "Start").nextSteps = {{"Press", ""}};
  courses.Start("lobby");
  ASSERT_TRUE(courses.IsLifted());
  // While lifted, the button is a child of the panel and no longer moves along with the corner by
  // itself; the tutorial has to carry the shift over.
  const Vector3 before = button.Position(), way{-0.5f, 0, 0};
  corner.SetPosition(corner.Position() + way);  // as in a window that becomes narrower
  Steps(1);
  EXPECT_EQ(button.Position(), before + way);
}

GAME_TEST(GuidedCourse, GoesOnWhereItWasLeft) {
  Courses courses;
  Courses::AddStep("lobby", "Start").nextSteps = {{"Press", "Second"}};
  for (const char* name : {"Second", "Aside"}) {
    InGameTutorialStep& step = Courses::AddStep("lobby", name);
    step.nextSteps = {{"Press", "Aside"}};
    // Compares texts; without std::string it would compare two pointers.
    step.saveStep = name != std::string("Aside");
  }
  // The first tap leads from Start to Second, which is saved. The second leads on to Aside, which
  // is not, so the third start finds Second again.
  for (const char* expected : {"Start", "Second", "Second"}) {
    InGameTutorial& lobby = courses.Start("lobby");
    EXPECT_EQ(lobby.GetStepName(), expected);
    courses.screen.Tap({0, 100});
    DestroyNow(lobby.object);
  }
}

GAME_TEST(GuidedCourse, IsSilentWhileAMoreUrgentOneSpeaks) {
  Courses courses;
  InGameTutorialStep& quiet = Courses::AddStep("quiet", "Start");
  quiet.startStepMessage = {"Play"};
  quiet.waitAfterPrintText = 1;
  quiet.blockScreen = false;
  InGameTutorialStep& urgent = Courses::AddStep("urgent", "Start");
  urgent.startStepMessage = {"Match", "Mode"};
  urgent.waitAfterPrintText = 2;
  urgent.stepPriority = 1;

  for (const char* course : {"quiet", "urgent"}) courses.Add(course);
  courses.Begin("quiet");
  EXPECT_TRUE(Courses::Says("Play"));
  courses.Begin("urgent");
  EXPECT_TRUE(Courses::Says("Match"));
  Clock::SetTimeScale(0);
  // Sixty steps of 0.1 make 6 seconds, three times the urgent course's wait of 2, but with a time
  // scale of 0 none of it counts.
  Steps(60, 0.1f);
  EXPECT_TRUE(Courses::Says("Match")) << "nobody reads on while the game stands still";
  Clock::SetTimeScale(1);
  // These 2.5 seconds suffice for one wait of 2 but not for two, so the second message must be
  // showing.
  Steps(25, 0.1f);
  EXPECT_TRUE(Courses::Says("Mode"));
  // A tap here does not end the message, whereas the one at -200 does: the place of the tap
  // matters.
  courses.screen.Tap({0, 200});
  EXPECT_TRUE(Courses::Says("Mode"));
  courses.screen.Tap({0, -200});
  Steps(3);
  EXPECT_TRUE(InGameTutorial::HasEnded("urgent"));
  // More than the quiet course's own wait of 1 second has gone by, and yet its message is still to
  // be read once the panel is free.
  EXPECT_TRUE(Courses::Says("Play"));
}

GAME_TEST(GuidedCourse, LosesNoControlWithAMissingStep) {
  Courses courses;
  Courses::AddStep("lobby", "Start").nextSteps = {{"Press", "Unknown"}};
  courses.Start("lobby");
  courses.screen.Tap({0, 100});
  Steps(2);
  EXPECT_FALSE(InGameTutorial::panel);
  EXPECT_EQ(courses.button.object.Parent(), &courses.screen.panel.object);
  // The stored step remains one that exists, so a later start does not begin at the unknown name.
  EXPECT_EQ(ZAVStorage::Get<std::string>("lobby"), "Start");
}

GAME_TEST(GuidedCourse, EndsWithTheMatchIfItsStepSaysSo) {
  Courses courses;
  for (const bool ends : {false, true}) {
    const std::string name = ends ? "ending" : "staying";
    InGameTutorialStep& step = Courses::AddStep(name, "Start");
    step.nextSteps = {{"Press", ""}};
    step.skipOnLoaded = ends;
    courses.Start(name);
    GameController::changeLevel();
    // Asked without a frame in between, so the course has to end within changeLevel itself.
    EXPECT_EQ(InGameTutorial::HasEnded(name), ends);
  }
}

GAME_TEST(GuidedCourse, IsSilentOnceItsScreenHasGone) {
  Courses courses;
  InGameTutorialStep& left = Courses::AddStep("left", "Start");
  left.startStepMessage = {"Match", "Mode"};
  left.waitAfterPrintText = 1;
  InGameTutorialStep& present = Courses::AddStep("present", "Start");
  present.startStepMessage = {"Play"};
  present.nextSteps = {{"Press", ""}};
  for (const char* course : {"left", "present"}) courses.Add(course);

  SceneObject& match = SceneObject::Create("match");
  Courses::Begin("left", match);
  // Takes away the parent of the first course while its first message is showing.
  DestroyNow(match);
  courses.Begin("present");
  // Three seconds would be enough for both messages of the first course at 1 second each. If it
  // still spoke, it would disturb the panel of the second.
  Steps(30, 0.1f);
  EXPECT_TRUE(InGameTutorial::HasEnded("left"));
  EXPECT_TRUE(Courses::Says("Play"));
  EXPECT_TRUE(Courses::IsBlocked());
  EXPECT_TRUE(courses.IsLifted());
}
