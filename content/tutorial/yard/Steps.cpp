/*
 * Sets up the whole course before it begins: the scene builds the yard, the match and the HUD,
 * hands their parts to the course and then lines up the steps. A step is a switched-off object
 * under the course, kept in a list beside the pause that goes before it. The two story pictures
 * are templates, and the first is copied into the scene from the start.
 */
#include "content/Builder.h"
#include "content/controls/CameraRig.h"
#include "content/hud/Words.h"
#include "content/match/Match.h"
#include "content/modes/Arena.h"
#include "content/picture/Build.h"
#include "content/tutorial/yard/Yard.h"
#include "content/tutorial/yard/YardHud.h"
#include "content/vehicles/Cars.h"
#include "engine/widgets/controls/Button.h"
#include "npc/mobs/MobGroup.h"
#include "npc/mobs/SectorMobManager.h"
#include "npc/street/EnemyBehavior.h"
#include "tutorial/course/CourseHelpers.h"
#include "tutorial/course/ScriptHuman.h"
#include "tutorial/course/TutCar.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "tutorial/course/TutorialStepKill.h"
#include "tutorial/course/TutorialSteps.h"
#include "vehicles/cars/CarBehavior.h"

/// The old course, step after step. `./play --scene Tutorial` leads there.
namespace {

using Id = TutorialButtonId;

/// Adds a step that begins so many seconds after the last one, with these controls on the screen.
template <typename Step>
Step& Then(TutorialManagerOld& course, float wait, std::vector<Id> controls) {
  // All steps are made at once, so each is switched off here. listTutorial and listStepWait run
  // side by side: the wait at an index belongs to the step at that index, so what is put into one
  // needs its partner in the other.
  Step& step = SceneObject::Create(ReadableName(typeid(Step)), &course.object).template Add<Step>();
  step.object.SetActive(false);
  controls.push_back(Id::rotate);  // he may always look around
  step.arrActiveButton = std::move(controls);
  course.listTutorial.push_back(step);
  course.listStepWait.push_back(wait);
  return step;
}

// With no controls of its own, a story leaves him just the rotate that Then adds. The step is
// returned so that a caller can give it a picture already made.
TutorialStepComics& TellStory(TutorialManagerOld& course, const char* picture) {
  auto& story = Then<TutorialStepComics>(course, 0.5f, {});
  story.pictureName = picture;
  return story;
}

template <typename Step>
void BringEnemies(TutorialManagerOld& course, const char* message, const std::string& kind, const char* body,
                  std::vector<Vector3> places) {
  Step& fight = Then<Step>(course, 0.5f, {Id::joystick, Id::shoot, Id::jump, Id::switchWeapon});
  fight.message = message;
  fight.attackMessage = "src_Tutorial_Shoot_InEye";
  fight.body = Resources::Load<EnemyBehavior>(Join("Enemies/Bodies/", body));
  // A kind and a place go in together, so listMobs[i] belongs to listPlaces[i]. The rifle lesson
  // has two places and so gets two Thugs, at x -5 and 5.
  for (const Vector3 place : places) {
    fight.listMobs.push_back(Resources::Load<MobParameters>("Enemies/Kinds/" + kind));
    fight.listPlaces.push_back(AddPlace(course.object, "there he waits", place));
  }
}

void TeachDriving(TutorialManagerOld& course) {
  TutCar& driving = Then<TutCar>(course, 0.5f, {Id::joystick, Id::jump});
  SceneObject& road = SceneObject::Create("checkpoints of the road");
  driving.chekpointGetCar = yard::AddCheckpoint(road, {0, 0, -7}, 3);
  driving.chekpointGetCar->OtklCheckPoint();
  for (const Vector3 place : yard::route) {
    TutorialCheckpoint& next = yard::AddCheckpoint(road, place, 9);
    next.triggerCar = true;
    next.object.SetActive(false);
    driving.listCheckPoint.push_back(next);
  }
  // From the first point the road bears right by some 42 degrees towards [1], then back left to
  // some 21 degrees towards [2]. These indexes follow the bends of yard::route and need at least
  // three points there; with other bends they must be chosen anew.
  driving.chekpointRotateCarRight = {driving.listCheckPoint[1]};
  driving.chekpointRotateCarLeft = {driving.listCheckPoint[2]};
  driving.chekpointRotateCarEnd = driving.listCheckPoint[2];
}

void AddSteps(TutorialManagerOld& course, SceneObject& firstPicture) {
  TutorialStepComics& welcome = TellStory(course, "Welcome");
  welcome.picture = firstPicture;
  welcome.pictureIsLoading = true;
  Then<TutorialCreateNickName>(course, 0.3f, {});
  Then<TutHello>(course, 0, {});
  Then<TutorialStepLookAround>(course, 0.5f, {});
  TutMoving& walk = Then<TutMoving>(course, 0.3f, {Id::joystick});
  // Four wide around z -28.5, it is entered at z -30.5, which is 13.5 from the start, and ends 2.5
  // short of the guide.
  walk.listCheckPoint = {yard::AddCheckpoint(SceneObject::Create("to the guide"), yard::greeting, 4)};
  BringEnemies<TutorialStepKillMelee>(course, "Fists", "Idler", "Civilian", {{0, 0, -32}});
  Then<TutChooseGun>(course, 1, {Id::joystick, Id::shoot, Id::jump, Id::switchWeapon});
  BringEnemies<TutorialStepKill>(course, "Rifle", "Thug", "Aggressive", {{-5, 0, -34}, {5, 0, -34}});
  TellStory(course, "Road");
  TeachDriving(course);
  Then<TutorialStepGetFreeWeapon>(course, 0.5f, {});
  Then<TutEnd>(course, 0.3f, {});
}

void AddPicture(SceneObject& root, const std::string& name, const std::string& texture) {
  AddInterfacePanel(root, 100);
  Widget& veil = AddVeil(root);
  MakeButton(veil);
  // Cut from below: the small line takes the lowest 30, the story the 84 above it. Of the 528
  // inside the margins, 390 stay for the image once both gaps of 12 are off.
  Area card = AddPanel(At(root, {}, {860, 560})).Inset(16);
  AddLabel(card.CutBottom(30), Term("Tutorial/TapOn"), TextLook::Small);
  AddLabel(card.CutBottom(84), Term(Join("Tutorial/Story", name)));
  AddImage(card, texture).keepsAspect = true;
}

}  // namespace

TEMPLATE("Tutorial/TutorialComics/Welcome") { AddPicture(root, "Welcome", "Map/Level1"); }
TEMPLATE("Tutorial/TutorialComics/Road") { AddPicture(root, "Road", "Map/Track"); }

SCENE("Tutorial") {
  const yard::Places places = yard::Build();
  AddCameraRig({-16, 12, -52}, {0, 0, -20});
  ShareSpawns(AddMatch({TypeGame::Tutorial}), SpawnsAt({yard::start}, yard::guide));

  TutorialManagerOld& course = SceneObject::Create("course").Add<TutorialManagerOld>();
  course.startPlayerPosition = SpawnAt(yard::start, yard::guide);
  course.sectorMob = places.sector;
  course.carArrows = places.arrows;
  course.ukazatel = Resources::Load<SceneObject>("Tutorial/Marker");
  course.tony = yard::AddGuide();
  course.tonyWaitPoint = AddPlace(SceneObject::Create("beside the car"), "waits here", yard::besideCar);
  course.car = AddParkedCar("_car_van", {}).object;
  // This must come before AddSteps: it fills in course.CarControls, whose parent is asked for
  // below to hang the first story beside that window.
  AddYardHud(course);

  TutorialCollider& bounds = SceneObject::Create("bounds").Add<TutorialCollider>();
  bounds.colStart = places.walkBounds;
  bounds.colCar = places.driveBounds;
  SceneObject::Create("armourer").Add<TutorialAmmoManager>().loadout = {{"Tutorial_Rifle"}, {"RAVLO_ammoRifle", 300}};
  AddSteps(course, Copy(*Resources::Load<SceneObject>("Tutorial/TutorialComics/Welcome"),
                        {.name = "first story", .parent = course.CarControls->Parent()}));
}

ARENA("Tutorial") {
  arena.title = {"Driving school", "Автошкола"};
  arena.isForTraining = false;
}
