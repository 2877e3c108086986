/*
 * Sets up the camp's scene and lines up its lessons as steps of one manager. The scene builds the
 * level, camera, match and HUD, then passes one Course through the four Teach functions; the order
 * of their calls is the order of the steps. Course also keeps the list of controls still hidden,
 * and a new step takes that list as it is at that moment. So a Reveal works for the steps added
 * after it, and moving it changes which lesson first shows a control.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/tutorial/Camp.h"
#include "content/tutorial/TutorialHud.h"
#include "content/world/Props.h"
#include "foundation/animations/ObjectRotate.h"
#include "tutorial/firstmatch/Drills.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"
#include "tutorial/firstmatch/GamePlayTutorialStepKill.h"

/// The first three minutes of every player. The texts of a lesson stand in content/texts/Lessons.cpp under its name.
namespace {

using Way = std::vector<Vector3>;

/// It turns above a goal, for as long as that step runs.
void AddBeacon(SceneObject& goal) {
  // Taking off the goal's own height keeps the beacon 2.5 above the ground: a goal at height 2
  // gets it 0.5 higher, one at 0 gets it 2.5 higher.
  SceneObject& beacon = AddPlace(goal, "beacon", {0, 2.5f - goal.Position().y, 0});
  ObjectRotate& turning = beacon.Add<ObjectRotate>();
  turning.time = 3;
  turning.direction = Vector3::Up;
  // The slabs are 0.18 thick and 0.18 apart, so they touch. Their widths grow upwards, 0.16, 0.38,
  // 0.6 and 0.82, which makes a stepped tip that points down at the goal.
  for (int i = 0; i < 4; ++i) {
    const float width = 0.16f + 0.22f * i;
    Add(beacon, {{0, 0.18f * i, 0}, {width, 0.18f, width}, i % 2 ? Palette::Yellow : Palette::Orange, "Box", "Bright"})
        .castsShadow = false;
  }
}

/// Adds one step after the other. Controls stay hidden until a lesson has brought them.
class Course {
 public:
  // The manager is held by reference and must outlive the course. The course itself may go once
  // the steps are added, as they belong to the manager.
  explicit Course(GamePlayTutorialManager& manager) : _manager(manager) {}

  /// The coach speaks for so many seconds, and what he said stays to be read.
  template <typename Step>
  Step& Add(const std::string& name, float seconds) {
    Step& step = SceneObject::Create(name, &_manager.object).Add<Step>();
    // Steps wait switched off, so that none runs before its turn.
    step.object.SetActive(false);
    step.stepName = name;
    step.dialogPersonId = "Coach";
    // The text keys come from the name: "Walk" speaks "Lessons/Walk" and sets the task
    // "Lessons/WalkTask". Renaming a step therefore means renaming its texts, too.
    step.gialogMessage = "Lessons/" + name;
    step.gialogMessageTime = seconds;
    step.taskMessage = "Lessons/" + name + "Task";
    step.hideDialogOnComplete = false;
    // This is a copy, so a later Reveal leaves the steps already added as they are.
    step.ojectsTagsToDisable = _hidden;
    _manager.tutorialSteps.push_back(step);
    return step;
  }

  // The goal hangs below the step's object, so it and its beacon appear and vanish with the step.
  // The distance is how near he must come for the step to be done.
  template <typename Step = GamePlayTutorialStepGoToPoint>
  Step& Lead(const std::string& name, float seconds, Vector3 place, float within = 2) {
    Step& step = Add<Step>(name, seconds);
    step.point = AddPlace(step.object, "goal", place);
    step.maxDistance = within;
    AddBeacon(*step.point);
    return step;
  }

  // A step to a place where these items are picked up. Lessons that use the items must come after
  // it.
  void Supply(const std::string& name, float seconds, Vector3 place, std::vector<ItemNameAndCount> items) {
    auto& step = Lead<GamePlayTutorialStepPickUp>(name, seconds, place);
    step.pointerIcon = "hand";
    step.contents.productIDs = std::move(items);
  }

  /// The coach makes room for the view.
  template <typename Step>
  Step& Fight(const std::string& name, float seconds, const char* mob, const char* weapon,
              const std::vector<Way>& ways) {
    // Add leaves the dialog standing; here that is turned round. Each way makes one enemy, so
    // their number is the number of ways, and all of them carry the same weapon.
    Step& step = Add<Step>(name, seconds);
    step.hideDialogOnComplete = true;
    step.enemyPrefabName = mob;
    for (const Way& way : ways) step.EnemyParameterses.push_back({Mark(way), weapon});
    return step;
  }

  // Keeps the points in the order given. They hang below the manager, not the step, so switching a
  // step off does not touch them. The positions are those of the camp as long as the manager's
  // object stays at the origin.
  SceneObject& Mark(const Way& way) {
    SceneObject& marks = SceneObject::Create("way", &_manager.object);
    for (const Vector3 point : way) AddPlace(marks, "point", point);
    return marks;
  }

  // A tag that is not in the list is passed over in silence, so a misspelt one leaves its control
  // hidden.
  void Reveal(std::initializer_list<const char*> tags) {
    for (const char* tag : tags) std::erase(_hidden, tag);
  }

 private:
  GamePlayTutorialManager& _manager;
  // The tags must match those the HUD gives its controls. Seven of the sixteen are revealed by the
  // lessons; the others, from "Grenade slot" to "Map", stay hidden to the last step.
  std::vector<std::string> _hidden{"Joystick", "Jump",         "Run",          "Shot",     "Shot2",  "Recharge",
                                   "Grenade",  "Grenade slot", "ShootingType", "FreeLook", "Crouch", "LieDown",
                                   "CarCall",  "Aim",          "Scores",       "Map"};
};

// Adds to the list, so a step can show several hints. The tag names the control on which the
// picture is placed.
void Hint(GamePlayTutorialStep& step, const char* tag, const char* hint = "Tutorial/Finger") {
  step.uiAnimations.push_back({tag, Resources::Load<SceneObject>(hint)});
}

void TeachMoving(Course& course) {
  // Add has filled in a task's key; it is cleared, as there is nothing to do but listen.
  course.Add<GamePlayTutorialStepMessage>("Welcome", 5).taskMessage.clear();
  auto& look = course.Lead<GamePlayTutorialStepLook>("Look", 3, camp::coach + Vector3::Up * 2);
  look.pointerIcon = "eye";
  Hint(look, "View", "Tutorial/Swipe");
  // Until here he can look but not walk, so Look cannot be passed by running about. Walk needs
  // these controls and so comes after.
  course.Reveal({"Joystick", "Jump", "Run"});
  Hint(course.Lead("Walk", 3, camp::coach + Vector3::Up * 2, 4), "Joystick button");
  course.Supply("PickUp", 4, camp::firstChest, {{"RAVLO_ammoRifle", 600}});
}

void TeachShooting(Course& course) {
  auto& draw = course.Add<GamePlayTutorialStepSelectWeapon>("Draw", 6);
  draw.weaponId = "Weapon_Smg01";
  draw.hideDialogOnComplete = true;
  Hint(draw, "Weapon");
  // The panel asks the question itself, so the coach gets no time and the texts that Add derived
  // from the name are emptied again.
  auto& choice = course.Add<GamePlayTutorialStepUIPanel>("WayOfFiring", 0);
  choice.showMessagesOnStart = false;
  choice.gialogMessage = choice.taskMessage = "";
  choice.uiPanelPrefab = Resources::Load<SceneObject>("Tutorial/WayOfFiring");
  course.Lead("ToRange", 3, camp::firingLine);

  course.Reveal({"Shot", "Shot2"});
  // Three bandits come from behind towards the firing line at z = -14. Their ways end at -4, -4
  // and -2, which leaves 10 to 12 between them and the line.
  auto& shoot = course.Fight<GamePlayTutorialStepKill>("Shoot", 5, "Bandit", "",
                                                       {{{-8.5f, 0, -0.8f}, {-5, 0, -1}, {-3, 0, -4}},
                                                        {{8.5f, 0, -0.8f}, {5, 0, -1}, {3, 0, -4}},
                                                        {{-10, 0, 0.4f}, {-3, 0, 0.4f}, {0, 0, -2}}});
  Hint(shoot, "Shot button");
  shoot._listTagsForDeleteAnimations = {"Shot button"};
  // Other words for whoever chose automatic fire in WayOfFiring, since he has no button to press
  // for a shot.
  shoot.autoFireMessage = "Lessons/ShootAuto";
  shoot.autoFireTask = "Lessons/ShootAutoTask";
  course.Reveal({"Recharge"});
  Hint(course.Add<GamePlayTutorialStepReload>("Reload", 3), "Recharge button");
}

void TeachThrowing(Course& course) {
  course.Lead("ToPen", 3, camp::throwingLine);
  course.Reveal({"Grenade"});
  std::vector<Way> ways, circles;
  // Both sides are mirror images about the middle of the pen: at(1, 6.2f) is x = -1 for the first
  // and x = 1 for the second, both at z = 22.2. A way ends at (1.2, 0), where its circle begins
  // and also ends, so the walk passes into the loop and round again without a jump.
  for (const float side : {-1.0f, 1.0f}) {
    const auto at = [side](float x, float z) { return camp::pen + Vector3{side * x, 0, z}; };
    ways.push_back({at(1, 6.2f), at(3.6f, 5.5f), at(3, 2.5f), at(1.2f, 0)});
    circles.push_back({at(1.2f, 0), at(1.8f, -1.2f), at(1.2f, -2.4f), at(0.6f, -1.2f), at(1.2f, 0)});
  }
  auto& grenades = course.Fight<GamePlayTutorialStepKillZombies>("Throw", 7, "Zombie", "", ways);
  // The circles are added in the order of the ways, so that the same index means the same zombie.
  for (const Way& circle : circles) grenades.loopedTrajectories.push_back(course.Mark(circle));
  Hint(grenades, "Grenade button");
}

void TeachWinning(Course& course) {
  // The chest holds what the next lessons need, medkits for Heal and the rifle for DrawRifle, so
  // it has to come before both.
  course.Supply("Resupply", 4, camp::secondChest,
                {{"Tutorial_Rifle"}, {"RAVLO_Medkit_Kit", 2}, {"RAVLO_ammoRifle", 500}});
  Hint(course.Add<GamePlayTutorialStepHeal>("Heal", 3), "Medicine button");
  auto& draw = course.Add<GamePlayTutorialStepSelectWeapon>("DrawRifle", 2);
  draw.weaponId = "Tutorial_Rifle";
  Hint(draw, "Weapon");
  course.Lead("ToHideout", 4, camp::barricade);
  // The enemies start at the north end, z = 48 for their first points, and stop at 38, about 11
  // short of the barricade. In LastFight they are three instead of two, carry rifles and come a
  // little nearer.
  course.Fight<GamePlayTutorialStepKillEnemies>(
      "Fight", 5, "Bandit", "Weapon_Pistol01",
      {{{9, 0, 48}, {6, 0, 47}, {6, 0, 41}, {7, 0, 38}}, {{0, 0, 48}, {3, 0, 47}, {3, 0, 41}, {2, 0, 38}}});
  course.Fight<GamePlayTutorialStepKillEnemies>("LastFight", 3, "Bandit", "Weapon_Rifle01",
                                                {{{13, 0, 48}, {15.7f, 0, 47}, {15.7f, 0, 41}, {13, 0, 37}},
                                                 {{-3, 0, 48}, {-6.8f, 0, 47}, {-6.8f, 0, 41}, {-1, 0, 37}},
                                                 {{10, 0, 48}, {5, 0, 47}, {5, 0, 42}, {6, 0, 36}}});
  course.Add<GamePlayTutorialStepMessage>("Farewell", 6).taskMessage.clear();
}

}  // namespace

// The HUD is made before the lessons, whose hints and hidden controls refer to it by tags.
SCENE("Camp") {
  camp::Build();
  AddCameraRig({-14, 12, -44}, {0, 0, -10});
  ShareSpawns(AddMatch({TypeGame::Tutorial}), SpawnsAt({camp::start}, camp::firingLine));
  AddTutorialHud();

  GamePlayTutorialManager& manager = SceneObject::Create("lessons").Add<GamePlayTutorialManager>();
  manager.fixProductOnComplete = {"Weapon_Smg01", "Tutorial_Rifle"};
  manager.timedBuffName = "Rookie";
  // The mobs that Fight names must be in this list; a lesson with another kind needs its template
  // added here.
  for (const char* mob : {"Tutorial/Bandit", "Tutorial/Zombie"})
    manager.listMobs.push_back(Resources::Load<SceneObject>(mob));
  // One course for all four, because the list of hidden controls must carry over from one to the
  // next.
  Course course(manager);
  TeachMoving(course);
  TeachShooting(course);
  TeachThrowing(course);
  TeachWinning(course);
}

ARENA("Camp") {
  arena.title = {"Training camp", "Учебный лагерь"};
  arena.isForTraining = false;
}
