/*
 * Follows missions from their first step to their pay, along with the beacons that hand them out,
 * the gates of a drive and the counter on the screen. Mostly a fixture puts missions of kill steps
 * into a manager, a test reports deaths to it, and then reads what the manager, the giver or the
 * indicator makes of them. The current mission is static, so helpers and assertions reach it
 * without passing it along. A mission must be in the manager's list before it can be started by
 * its id.
 */
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "missions/beacons/CheckpointForMT.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/beacons/MissionBeaconHolder.h"
#include "missions/hud/IndicatorMissions.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetCheckpoint.h"
#include "missions/story/MissionTargetKills.h"
#include "npc/street/EnemyBehavior.h"
#include "progression/levels/LevelManager.h"
#include "support/GameTest.h"
#include "support/ServerClock.h"
#include "support/TestCars.h"
#include "support/TestHud.h"
#include "vehicles/cars/CarBehavior.h"

namespace {

/// Its steps ask for so many deaths of bandits.
Ref<MissionBase> MakeMission(const std::string& id, const std::vector<int>& deaths) {
  // The object bears the id, which is the name that the manager is later asked for. The steps hang
  // below it as children.
  SceneObject& root = SceneObject::CreateTemplate(id);
  MissionBase& mission = root.Add<MissionBase>();
  mission.GiveMoney = 100;
  for (const int count : deaths) {
    // The size is read before the step is added, so {2, 3} gives step0 with a maximum of 2 and
    // step1 with a maximum of 3. An empty list gives a mission without steps.
    const std::string name = Join("step", mission.listTargetParams.size());
    MissionTargetKillMob& target = SceneObject::Create(name, &root).Add<MissionTargetKillMob>();
    target.Civilian = false;
    // The steps are set to save their counts, since a start with false is expected to find them
    // again.
    mission.listTargetParams.push_back({.target = target, .maxValue = count, .autoSaveValue = true});
  }
  return mission;
}

// Puts up the manager, its missions and one body to report as dead. The initializer of the manager
// runs before the constructor's body, so it exists by the time the list is handed over.
struct Story {
  explicit Story(std::vector<Ref<MissionBase>> missions, bool isInLobby = false) {
    settings::SetOfflineMode(true);
    // A GameController makes this a match. Without one the manager behaves as in the lobby, where
    // a kill completes no step.
    if (!isInLobby) SceneObject::Create("match").Add<GameController>();
    manager.listMission = std::move(missions);
    SceneObject& body = SceneObject::Create("somebody");
    // The body stays inactive for good: it is just the argument of OnKillMob, and so the same one
    // can die as often as a test asks.
    body.SetActive(false);
    victim = body.Add<EnemyBehavior>();
  }

  // Reports the deaths in one go and then lets one step of the game run. The default model counts
  // for the steps of MakeMission, a civilian does not.
  void Kill(int count, BehaviorModel model = BehaviorModel::Aggressive) {
    victim->behaviorModel = model;
    for (; count > 0; --count) ManagerMissions::OnKillMob(*victim);
    Steps(1);
  }
  // Needs a running mission, as the current one is empty once it has ended.
  int Step() const { return ManagerMissions::currMission->numCurStep; }

  ManagerMissions& manager = SceneObject::Create("missions").Add<ManagerMissions>();
  Ref<EnemyBehavior> victim;
};

}  // namespace

GAME_TEST(Missions, AreDoneStepByStepAndPaidOnce) {
  Story story({MakeMission("Hunt", {2, 3})});
  const int cash = settings::CashCount();
  std::string completed;
  // The listener reads the current mission, so that must still be set when the event comes. Names
  // are appended, so a second call would leave "HuntHunt" and fail the comparison below.
  ManagerMissions::completeMission.Add(&story.manager, [&] { completed += ManagerMissions::currMission->object.name; });
  story.manager.StartMissionWithId("Hunt", true);
  // Five would be enough for both steps together, so a single civilian that counted would show.
  story.Kill(5, BehaviorModel::Civilian);
  EXPECT_EQ(story.Step(), 0);
  story.Kill(2);
  EXPECT_EQ(story.Step(), 1);
  // Two of the three that the second step asks for, so the mission is left halfway through it.
  story.Kill(2);

  // With false the mission goes on from where it was: step 1 with a count of 2, which is why one
  // more kill ends it.
  story.manager.StartMissionWithId("Hunt", false);  // as after a pause of days
  Steps(2);
  EXPECT_EQ(story.Step(), 1);
  EXPECT_EQ(ManagerMissions::currMission->StartedTarget()->curValue, 2);
  story.Kill(1);
  EXPECT_EQ(completed, "Hunt");
  EXPECT_FALSE(ManagerMissions::currMission);
  EXPECT_FALSE(story.manager.ExistStartedMissions());
  // Kills after the end must not pay again: the cash has grown by 100 once, not twice.
  story.Kill(3);
  EXPECT_EQ(settings::CashCount(), cash + 100);
  EXPECT_TRUE(story.manager.listMission[0]->MissionIsComplete());
}

/// Each start begins anew.
GAME_TEST(Missions, ABrokenOffStepIsNotShownAsDone) {
  Story story({MakeMission("Hunt", {2, 3})});
  story.manager.StartMissionWithId("Hunt", true);
  story.Kill(2);
  EXPECT_EQ(story.Step(), 1);
  // Takes the match away at once, so that the next start happens without a GameController.
  DestroyNow(GameController::instance->object);  // as in the lobby
  story.manager.StartMissionWithId("Hunt", false);
  EXPECT_FALSE(story.manager.GetStartedTargetsAllMission().at(0).isComplete);
}

GAME_TEST(Missions, OneThatMayNotBePlayedHereStillEndsTheOthers) {
  const Ref<MissionBase> fine = MakeMission("Fine", {1}), elsewhere = MakeMission("Elsewhere", {1}),
                         online = MakeMission("Online", {1}), withdrawn = MakeMission("Withdrawn", {1});
  elsewhere->nameScene = "Nowhere";
  // Refused because the fixture has switched to offline mode.
  online->offlineMission = false;
  withdrawn->NeedForceStop = true;
  Story story({fine, elsewhere, online, withdrawn});
  // "Fine" is started anew in each round because the refusal before has ended it. Without a
  // running mission the last check would hold even if a refusal ended nothing.
  for (const char* id : {"Elsewhere", "Online", "Withdrawn", "Unknown"}) {
    EXPECT_TRUE(story.manager.StartMissionWithId("Fine", true));
    EXPECT_FALSE(story.manager.StartMissionWithId(id, true)) << id;
    EXPECT_FALSE(story.manager.ExistStartedMissions()) << id;
  }
}

GAME_TEST(Missions, TheLobbyOffersTheFirstThatIsNotDone) {
  // A mission without steps counts as done from the beginning, so the manager has to pass over it,
  // and over the withdrawn one after it.
  const Ref<MissionBase> done = MakeMission("Done", {}), withdrawn = MakeMission("Withdrawn", {1});
  withdrawn->NeedForceStop = true;
  Story story({done, withdrawn, MakeMission("Next", {1}), MakeMission("Last", {1})}, true);
  story.manager.CheckIsExistCompleteMissions();
  // One mission is offered at a time: "Last" is open as well, but stands behind "Next".
  EXPECT_EQ(story.manager.listIdCurMissions, std::vector<std::string>{"Next"});
  ASSERT_EQ(story.manager.startedMission.size(), 1u);
  story.Kill(1);
  EXPECT_FALSE(story.manager.startedMission[0]->isCompleted) << "no step runs in the lobby";
}

MissionBeacon& AddGiver(const char* name, std::vector<Ref<SceneObject>> missions, SceneObject* holder = nullptr) {
  SceneObject& object = SceneObject::Create(name, holder);
  // The giver is inactive while its missions and icon are set, so it never goes active half
  // filled. Under an inactive holder it waits further, until the holder goes active too.
  object.SetActive(false);
  MissionBeacon& giver = object.Add<MissionBeacon>();
  giver.missions = std::move(missions);
  giver.icon = object.Add<MapItem>();
  object.SetActive(true);
  return giver;
}

GAME_TEST(MissionBeacons, GiveTheirMissionsOneAfterTheOther) {
  const Ref<MissionBase> first = MakeMission("First", {1}), second = MakeMission("Second", {1});
  Story story({first, second});
  // The saved name belongs to none of her missions, and she must begin with the first one all the
  // same. The key is made of a prefix and the name of her object.
  ZAVStorage::Set<std::string>("MissionBeacon_Mia", "OneOfAnOlderGame");
  MissionBeacon& mia = AddGiver("Mia", {first->object, second->object});
  Steps(1);

  for (const char* id : {"First", "Second"}) {
    EXPECT_EQ(mia.cMissionName, id);
    EXPECT_TRUE(mia.visible);
    story.manager.StartMissionWithId(id, true);
    EXPECT_FALSE(mia.visible);
    story.Kill(1);
    // The next offer does not come at once, so a little over three seconds go by before the giver
    // is asked again.
    Pass(3.1f);
  }
  EXPECT_FALSE(mia.visible);
  EXPECT_EQ(ZAVStorage::Get<std::string>("MissionBeacon_Mia"), "NoMission");
}

GAME_TEST(MissionBeacons, HaveTheSameWorkOnTheNextDayForHalfTheMoney) {
  // The division cuts the time down to whole days and the half day makes it noon: 1,700,000,000
  // becomes 1,699,920,000 and then 1,699,963,200. Adding whole days therefore stays at noon, far
  // from a change of day.
  constexpr int monday = 1'700'000'000 / secondsOfDay * secondsOfDay + secondsOfDay / 2;
  ServerClock server;
  server.ComeBackAt(monday);
  SceneObject::Create("levels").Add<LevelManager>().playerLevelList.resize(3, {1000});
  const Ref<MissionBase> first = MakeMission("First", {1}), second = MakeMission("Second", {1});
  first->GiveExp = 40;
  Story story({first, second});
  MissionBeacon& mia = AddGiver("Mia", {first->object, second->object});
  // Does the mission that is offered and answers how much cash it brought. The experience is
  // checked on the way: it is 40 for "First" also when the money is halved.
  const auto work = [&](const char* id) {
    Pass(5);
    EXPECT_EQ(mia.cMissionName, id);
    const int cash = settings::CashCount(), experience = LevelManager::SumExpiriance();
    story.manager.StartMissionWithId(id, true);
    story.Kill(1);
    EXPECT_EQ(LevelManager::SumExpiriance() - experience, id == std::string("First") ? 40 : 0);
    return settings::CashCount() - cash;
  };
  EXPECT_EQ(work("First"), 100);
  server.ComeBackAt(monday + secondsOfDay);
  EXPECT_EQ(work("Second"), 100) << "what is new comes first";
  // Done the day before, so it is back for half of its 100. With both done on this day, she has
  // nothing left to give.
  EXPECT_EQ(work("First"), 50);
  Pass(5);
  EXPECT_FALSE(mia.visible);
  server.ComeBackAt(monday + 30 * secondsOfDay);
  for (const char* id : {"First", "Second"}) EXPECT_EQ(work(id), 50);
  // The last work was done on day 30, which lies ahead once the clock is set back. Day 2 brings
  // nothing new, and on day 3 there is work again.
  for (const int day : {2, 3}) {
    server.ComeBackAt(monday + day * secondsOfDay);
    Pass(5);
    EXPECT_EQ(mia.visible, day == 3) << "the clock was ahead";
  }
}

GAME_TEST(MissionBeacons, LeadToTheNearestWhoHasWorkWithoutTurningBackAndForth) {
  WalkOffline();
  SceneObject& player = PlayerBehavior::MyPlayer()->object;
  ManagerMissions& manager = SceneObject::Create("missions").Add<ManagerMissions>();
  SceneObject& givers = SceneObject::Create("givers");
  // The holder goes active after both givers hang below it and have their missions and places.
  givers.SetActive(false);
  for (const auto& [name, place] : {std::pair("Mia", 0.0f), {"Rico", 100.0f}}) {
    manager.listMission.push_back(MakeMission(Join("Of", name), {1}));
    AddGiver(name, {manager.listMission.back()->object}, &givers).object.SetPosition({place, 0, 0});
  }
  MissionBeaconHolder& holder = givers.Add<MissionBeaconHolder>();
  givers.SetActive(true);
  // Moves the player, gives the holder about two seconds to choose again, and answers the name of
  // the giver it leads to, or an empty text for none.
  const auto soughtAt = [&](float place) {
    player.SetPosition({place, 0.1f, 0});
    Pass(2.1f);
    return holder.soughtBeacon ? holder.soughtBeacon->object.name : "";
  };
  holder.LeadOn();
  // Mia stands at 0 and Rico at 100. From 70 he is 40 nearer. At 45 Mia is nearer by 10, which is
  // too little to turn round for; at 30 she is nearer by 40, and the lead changes. At 55 the same
  // margin of 10 keeps it with her.
  EXPECT_EQ(soughtAt(70), "Rico");
  EXPECT_EQ(soughtAt(45), "Rico") << "Mia is hardly nearer";
  EXPECT_EQ(soughtAt(30), "Mia");
  EXPECT_EQ(soughtAt(55), "Mia");
  EXPECT_EQ(soughtAt(12), "Mia") << "he may not have seen her yet";
  // Four away counts as met, while twelve did not. After that the leading is over, even where Rico
  // would be the nearest.
  EXPECT_EQ(soughtAt(4), "");
  EXPECT_EQ(soughtAt(70), "") << "he has met her, and goes his own way";
}

// --- Gates, of a mission of the game ---

namespace {

/// Starts the mission's gates, and drives that vehicle into the first one. Answers how many are passed.
int PassFirstGateIn(const char* vehicle) {
  CarBehavior& car = DriveOffline(vehicle);
  ManagerMissions& manager = SceneObject::Create("missions").Add<ManagerMissions>();
  const Ref<MissionBase> mission = Resources::Load<MissionBase>("MyMissions/MissionObj/RushHour");
  mission->nameScene = "";
  manager.listMission = {mission};
  MissionBase& running = *manager.StartMissionWithId("RushHour", true);
  // The gates belong to the second step. With the first one marked as done, the started target is
  // the one that the unchecked cast below needs.
  running.listTargetParams[0].SetIsCompletedTarget(true);
  Steps(2);
  auto& gates = static_cast<MissionTargetCheckpoint&>(*running.StartedTarget()->target);
  // The trigger is called directly with a collider of the car, so the result does not depend on
  // steering or physics.
  gates.arrCheckpoint[0]->OnTriggerEnter(*car.object.FindBelow<Collider>());
  return gates.curCountTarget;
}

}  // namespace

GAME_TEST(MissionGates, CountWhoDrivesAlone) {
  EXPECT_EQ(PassFirstGateIn("_car_hatch"), 1);
  // The mission goes on after the helper has returned, so its gates can be fetched from the
  // current mission.
  auto& gates = static_cast<MissionTargetCheckpoint&>(*ManagerMissions::currMission->StartedTarget()->target);
  std::vector<stateCP> states;
  for (const auto& gate : gates.arrCheckpoint) states.push_back(gate->curState);
  using enum stateCP;
  // The passed gate is gone, the next one is active, two more are shown ahead, and the rest stay
  // hidden.
  EXPECT_EQ(states, (std::vector{hide, showAndActiv, show, show, hide, hide, hide}));
  EXPECT_TRUE(gates.timerIsStarted);
  EXPECT_FALSE(gates.arrCheckpoint[0]->bigArrow->IsActiveSelf()) << "it is straight on";
  EXPECT_TRUE(gates.arrCheckpoint[2]->bigArrow->IsActiveSelf()) << "round the corner";
  EXPECT_FALSE(gates.arrCheckpoint[6]->arrow->IsActiveSelf()) << "nothing comes after the last";

  // Just past the time limit the drive starts over: no gate counts as passed, the first is active
  // again, and the timer waits.
  Pass(gates.timeForComplete + 0.1f);
  EXPECT_EQ(gates.curCountTarget, 0);
  EXPECT_EQ(gates.arrCheckpoint[0]->curState, showAndActiv);
  EXPECT_FALSE(gates.timerIsStarted);
}

GAME_TEST(MissionIndicator, CountsWhatThePresentStepAsksFor) {
  // The HUD comes first, because it brings the indicator whose instance is taken below.
  OpenHud();
  const Ref<MissionBase> hunt = MakeMission("Hunt", {2, 8});
  hunt->listTargetParams[0].nameIcon = "flag";
  hunt->listTargetParams[1].nameIcon = "skull";
  Story story({hunt});
  const IndicatorMissions& indicator = *IndicatorMissions::instance;
  story.manager.StartMissionWithId("Hunt", true);
  story.Kill(1);
  // Icon and text are joined, so one comparison covers both. The second kill completes the step,
  // and the display goes over to the next one with a count of 0.
  EXPECT_EQ(indicator.targetIcon->sprite + indicator.targetLabel->text, "flag1/2");
  story.Kill(1);
  EXPECT_EQ(indicator.targetIcon->sprite + indicator.targetLabel->text, "skull0/8");
}

GAME_TEST(MissionIndicator, GoesWithItsMission) {
  OpenHud();
  Story story({MakeMission("Hunt", {2}), MakeMission("Other", {3})});
  const auto counts = [] { return IndicatorMissions::instance->targetMission->IsActiveSelf(); };
  story.manager.StartMissionWithId("Hunt", true);
  Steps(1);
  EXPECT_TRUE(counts());
  story.manager.StopAllMission();
  Steps(1);
  EXPECT_FALSE(counts()) << "given up";
  story.manager.StartMissionWithId("Hunt", true);
  // Started over the running "Hunt", without a stop between them. The kill has to show as 1/3, and
  // not against the two of the first mission.
  story.manager.StartMissionWithId("Other", true);
  story.Kill(1);
  EXPECT_TRUE(counts());
  EXPECT_EQ(IndicatorMissions::instance->targetLabel->text, "1/3");
  story.Kill(2);
  EXPECT_FALSE(counts()) << "done";
}

GAME_TEST(MissionIndicator, CountsMinutesWithoutEnd) {
  SceneObject& object = SceneObject::Create("indicator");
  // A bare indicator with nothing but its timer. It is never set active, so the parts of the HUD
  // that it lacks are not needed.
  object.SetActive(false);
  IndicatorMissions& indicator = object.Add<IndicatorMissions>();
  indicator.timerMission = SceneObject::Create("time", &object);
  indicator.timerLabel = indicator.timerMission->Add<Label>();
  // Minutes are not turned into hours: 6000 seconds are 100 minutes, and the text grows to three
  // digits.
  for (const auto& [seconds, text] : {std::pair(0, "00:00"), {65, "01:05"}, {600, "10:00"}, {6000, "100:00"}}) {
    indicator.SetTime(seconds);
    EXPECT_EQ(indicator.timerLabel->text, text);
  }
  // No time left means no timer, even when it is asked to show.
  indicator.SetActiveTimer(true, 0);
  EXPECT_FALSE(indicator.timerMission->IsActiveSelf());
}
