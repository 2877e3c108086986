/*
 * Builds missions and their lobby widgets by hand, without the real scenes, and checks what is
 * offered, listed and shown. MakeOffer supplies small missions with one kill target, and
 * ManagerMissions moves them from listMission to startedMission, from which the lobby lists take
 * their rows. The tests wire the references first and then run some steps, since the components
 * build their rows and move their parts frame by frame. The banner is tested alone, by counting
 * steps through its coming, staying and leaving.
 */
#include "engine/core/content/Resources.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "missions/hud/MissionBanners.h"
#include "missions/lobby/MissionList.h"
#include "missions/lobby/QuestScrollFactory.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetKills.h"
#include "support/GameTest.h"

namespace {

// The target sits on a child of the mission's own template object, and the icon "skull" is what a
// lobby row later shows for such a fight.
Ref<MissionBase> MakeOffer(const std::string& id, const std::string& giver) {
  SceneObject& root = SceneObject::CreateTemplate(id);
  MissionBase& mission = root.Add<MissionBase>();
  mission.giver = giver;
  MissionTargetKillMob& target = SceneObject::Create("step", &root).Add<MissionTargetKillMob>();
  mission.listTargetParams.push_back({.target = target, .nameIcon = "skull"});
  return mission;
}

// Keeps the order of startedMission, so the tests can also see that a new mission is added behind
// the running ones.
std::vector<std::string> Running(const ManagerMissions& manager) {
  std::vector<std::string> ids;
  for (const Ref<MissionBase>& mission : manager.startedMission) ids.push_back(mission->object.name);
  return ids;
}

}  // namespace

// There is room for three, but "First" and "Second" share a giver, so only one of them runs beside
// "Race". When "First" is done its place goes to "Second", at the end of the list.
GAME_TEST(MissionLobby, OffersTheNextOfEachGiverToChooseFrom) {
  ManagerMissions& manager = SceneObject::Create("missions").Add<ManagerMissions>();
  manager.MaxCountAccessMissions = 3;
  const Ref<MissionBase> first = MakeOffer("First", "Mia");
  manager.listMission = {first, MakeOffer("Second", "Mia"), MakeOffer("Race", "Rico")};
  // This makes "Race" the one whose choice turns on the PVP arrow. The other missions leave it
  // off.
  manager.listMission[2]->offlineMission = false;
  manager.CheckIsExistCompleteMissions();
  EXPECT_EQ(Running(manager), (std::vector<std::string>{"First", "Race"}));

  SceneObject& example = SceneObject::Create("row");
  ButScrollMission& row = example.Add<ButScrollMission>();
  row.iconMission = example.Add<Sprite>();
  row.lbTitleMission = SceneObject::Create("title", &example).Add<Label>();
  ManagerScrollMissions& list = SceneObject::Create("list").Add<ManagerScrollMissions>();
  list.exampleBut = row;
  list.gridScript = list.object.Add<Grid>();
  MainMenuMissionArrow& arrow = SceneObject::Create("lobby").Add<MainMenuMissionArrow>();
  arrow.PVP = SceneObject::Create("arrow");
  Steps(10);
  // Stops the test here if rows are missing, because they are indexed below.
  ASSERT_EQ(list.listButton.size(), 2u);
  MountContent();
  row.SetInfoMission(*Resources::Load<MissionBase>("MyMissions/MissionObj/HarbourWatch"));
  EXPECT_EQ(row.iconMission->sprite, "skull") << "it begins with two gates, but is a fight";
  list.listButton[0]->Mission_click();
  EXPECT_FALSE(arrow.PVP->IsActiveSelf());
  list.listButton[1]->Mission_click();
  EXPECT_TRUE(arrow.PVP->IsActiveSelf());
  EXPECT_EQ(ManagerMissions::currMission->object.name, "Race");

  first->listTargetParams[0].SetIsCompletedTarget(true);  // done in the city
  manager.CheckIsExistCompleteMissions();
  EXPECT_EQ(Running(manager), (std::vector<std::string>{"Race", "Second"}));
}

// Two missions without a giver both run, so an empty giver does not hold back the second. Showing
// the panel again must rebuild or keep its rows, not add to them.
GAME_TEST(MissionLobby, ListsEachJobOnceHoweverOftenItIsOpened) {
  ManagerMissions& manager = SceneObject::Create("missions").Add<ManagerMissions>();
  manager.MaxCountAccessMissions = 2;
  manager.listMission = {MakeOffer("Begun", ""), MakeOffer("Fresh", "")};
  // Gives the first mission two targets. With one of them complete it counts as begun but not
  // finished.
  manager.listMission[0]->listTargetParams.push_back(manager.listMission[0]->listTargetParams[0]);
  manager.UpdateListAccessMissions();
  manager.startedMission[0]->listTargetParams[0].isComplete = true;

  SceneObject& panel = SceneObject::Create("panel");
  // Inactive until its references are set, so that the factory does not start without them.
  panel.SetActive(false);
  QuestScrollFactory& jobs = panel.Add<QuestScrollFactory>();
  butQuestInfo& row = SceneObject::Create("row", &panel).Add<butQuestInfo>();
  row.ContainerGrid = row.object.Add<Widget>();
  row.ContainerGrid->height = 50;
  row.QuestText = SceneObject::Create("text", &row.object).Add<Label>();
  row.QuestCompletedBG = SceneObject::Create("back", &row.object).Add<Sprite>();
  row.CompletedText = SceneObject::Create("done", &row.object);
  jobs.ContainerButtonMission = row;
  jobs.ScrollPanel = SceneObject::Create("rows", &panel);
  jobs.NoJobs = SceneObject::Create("none", &panel);
  jobs.LabelJobs = SceneObject::Create("heading", &panel);
  for (const bool isShown : {true, false, true}) {
    panel.SetActive(isShown);
    Steps(2);
  }
  // Looks below ScrollPanel only, so the example row, which hangs on the panel itself, is not
  // counted. Hidden rows are included, so leftovers from an earlier opening would be found.
  const auto rows = jobs.ScrollPanel->FindAllBelow<butQuestInfo>(Among::All);
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(rows[0]->QuestCompletedBG->width, 214);
  EXPECT_TRUE(rows[0]->CompletedText->IsActiveSelf());
  EXPECT_EQ(rows[1]->QuestCompletedBG->width, 150);
  EXPECT_FALSE(rows[1]->CompletedText->IsActiveSelf());
  // One row height of 50 further down than the first.
  EXPECT_EQ(rows[1]->object.LocalPosition().y, -50);
  EXPECT_FALSE(jobs.NoJobs->IsActiveSelf());
}

// Three stretches of steps mark the phases: after 60 the parts have come in, after 270 the banner
// is still fully visible, and after 390 it has faded and reported its leaving exactly once.
GAME_TEST(MissionBanner, ComesStaysAndLeaves) {
  SceneObject& object = SceneObject::Create("banner");
  // Keeps the banner from starting before its widgets and labels exist. Activating it then puts
  // the top part at x 200, its place before the entry.
  object.SetActive(false);
  WindowCompleteMission& banner = object.Add<WindowCompleteMission>();
  for (Ref<Widget>* part : {&banner.widget, &banner.top, &banner.bot, &banner.reward})
    *part = SceneObject::Create("part", &object).Add<Widget>();
  for (Ref<Label>* label : {&banner.lbTitle, &banner.lbGiveMoney, &banner.lbGiveExp, &banner.lbGiveRep})
    *label = SceneObject::Create("label", &object).Add<Label>();
  int left = 0;
  banner.hasLeft.Add(&banner, [&] { ++left; });
  object.SetActive(true);
  EXPECT_EQ(banner.top->object.LocalPosition().x, 200);
  banner.ShowWindow(true);
  Steps(60);
  EXPECT_EQ(banner.reward->color.a, 1);
  EXPECT_LT(banner.top->object.LocalPosition().x, 10);
  Steps(210);
  EXPECT_EQ(banner.widget->color.a, 1);
  Steps(120);
  EXPECT_EQ(left, 1);
  EXPECT_EQ(banner.widget->color.a, 0);
  // The lower part ends at -200, on the opposite side from where the upper one began.
  EXPECT_EQ(banner.bot->object.LocalPosition().x, -200);
}
