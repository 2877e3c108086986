/*
 * Runs copies of the mission templates and keeps the list of missions on offer. StartMission
 * places a copy below the manager, and Update drives the copies once a mission was started in a
 * match. Which steps are done lies in storage under names that template and copy share, so a
 * template can tell whether its mission is complete. In the lobby CheckIsExistCompleteMissions
 * announces and removes a complete mission, and UpdateListAccessMissions fills the free places.
 * Ids in the static _untold outlive the manager of a scene and carry completed missions over to
 * the next one.
 */
#include "missions/story/ManagerMissions.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "missions/hud/MissionHUD.h"
#include "missions/lobby/MissionList.h"
#include "missions/story/MissionBase.h"
#include "progression/rewards/FirstWinConfig.h"

DESCRIBE(ManagerMissions, Component) {
  FIELD(hud);
  FIELD(listMission);
  FIELD(MaxCountAccessMissions);
}

thread_local Ref<ManagerMissions> ManagerMissions::instance;
thread_local Ref<MissionBase> ManagerMissions::currMission;
thread_local std::string ManagerMissions::soughtGiver;
// Holds ids instead of references, because the running copies are gone with their scene while the
// templates can be found again by name.
thread_local std::vector<std::string> ManagerMissions::_untold;

thread_local Event<> ManagerMissions::updateTarget, ManagerMissions::completeTarget;
thread_local Event<> ManagerMissions::startMission, ManagerMissions::completeMission, ManagerMissions::stopMission;
thread_local Event<EnemyBehavior&> ManagerMissions::killMob;
thread_local Event<> ManagerMissions::killPlayer;

namespace {

constexpr std::string_view keyArrAccessMissions = "keyArrAccessMissions";
constexpr StoredMoment storedDay{"MissionsDay"};

// Works for templates and running copies alike, as StartMission gives a copy the name of its
// template.
const std::string& IdOf(const Ref<MissionBase>& mission) { return mission->object.name; }

Ref<MissionBase> Find(const std::vector<Ref<MissionBase>>& missions, const std::string& id) {
  const auto found = std::ranges::find(missions, id, &IdOf);
  return found == missions.end() ? nullptr : *found;
}

bool MayBePlayedHere(const MissionBase& mission) {
  if (!GameController::instance) return true;  // the lobby only shows it
  // An empty nameScene fits any scene. The mode has to match in both directions: an offline
  // mission is refused online, and an online one offline.
  return (mission.nameScene.empty() || mission.nameScene == Scenes::Active()) &&
         mission.offlineMission == settings::offlineMode();
}

}  // namespace

// --- Running them ---

void ManagerMissions::Update() {
  if (!isStarted) return;
  // Walks a copy of the list, so that a change of startedMission during an update does not break
  // the loop.
  for (const Ref<MissionBase>& mission : std::vector(startedMission))
    if (mission && !mission->isCompleted) mission->OnUpdateMission();
}

Ref<MissionBase> ManagerMissions::StartMissionWithId(const std::string& id, bool reset) {
  // Comes before the lookup, so what was running is stopped even if the id is unknown or the
  // mission is not started in the end.
  StopAllMission();
  if (Hud()) Hud()->HideMissionCompleate();
  const Ref<MissionBase> original = Find(listMission, id);
  if (!original) return nullptr;
  // A mission that is to be stopped is also taken off the offers here. StartAllCurrentMissions
  // walks a copy of the ids for this reason.
  if (original->NeedForceStop) {
    std::erase(listIdCurMissions, id);
    return nullptr;
  }
  // Stays false in the lobby, where Update therefore does nothing.
  if (GameController::instance) isStarted = true;
  return StartMission(*original, reset);
}

Ref<MissionBase> ManagerMissions::StartMission(const MissionBase& original, bool reset) {
  if (!MayBePlayedHere(original)) return nullptr;
  // The name has to be handed on: it is the id by which Running finds the copy, and part of the
  // keys under which the steps are stored.
  MissionBase& mission = Copy(original, {.name = original.object.name, .parent = &object});
  mission.object.SetLocalPosition({});
  mission.object.SetLocalRotation(Quaternion::Identity);
  ScriptLocalization::SetMissionLocalizatiion(mission);
  // Set before the start below, because a mission without steps completes at once and
  // ShowMissionCompleate needs currMission by then.
  currMission = mission;
  startedMission.emplace_back(mission);
  // ResetMission clears the stored steps and then calls OnStartMission itself, so the mission is
  // started once on either way.
  if (reset) mission.ResetMission();
  else mission.OnStartMission();
  startMission();
  updateTarget();
  return mission;
}

void ManagerMissions::StopAllMission() {
  for (const Ref<MissionBase>& mission : startedMission) {
    mission->OnStopMission();
    Destroy(mission->object);
  }
  // Raised even when nothing was running, and before the list is emptied.
  stopMission();
  startedMission.clear();
}

Ref<MissionBase> ManagerMissions::Running(const std::string& id) const { return Find(startedMission, id); }

// Asks about running missions alone: one that is stored as complete but has no running copy gives
// false.
bool ManagerMissions::MissionIsComplete(const std::string& id) const {
  const Ref<MissionBase> mission = Running(id);
  return mission && mission->MissionIsComplete();
}

bool ManagerMissions::ExistStartedMissions() const {
  // With nothing started all_of holds, so the answer is false.
  return !std::ranges::all_of(startedMission, &MissionBase::isCompleted, &Ref<MissionBase>::operator*);
}

std::vector<TargetParameter> ManagerMissions::GetStartedTargetsAllMission() const {
  std::vector<TargetParameter> steps;
  // StartedTarget is null when no step is left, so that is tested first. The steps are handed out
  // as copies and do not depend on the mission's lifetime.
  for (const Ref<MissionBase>& mission : startedMission)
    if (const TargetParameter* step = mission->StartedTarget(); step && mission->isStarted && !mission->isCompleted)
      steps.push_back(*step);
  return steps;
}

void ManagerMissions::LocalizeMissionText() {
  for (const Ref<MissionBase>& mission : startedMission) ScriptLocalization::SetMissionLocalizatiion(*mission);
}

// --- Every day ---

Routine ManagerMissions::FollowDays() {
  // The first look comes at once, the wait of two seconds after it.
  for (;; co_await Seconds(2)) FollowDay();
}

void ManagerMissions::FollowDay() {
  const int today = FirstWinConfig::currentDay();  // 0 as long as nobody knows the date
  // Lets just a day later than the stored one through, so the work below is done once a day
  // although it is asked for every two seconds.
  if (today <= storedDay.NotAfter(today)) return;
  // The new day and the reopened missions belong together. If the day alone were stored, the
  // missions would stay closed until the next one.
  const StoreTransaction transaction;
  storedDay = today;
  for (const Ref<MissionBase>& mission : DoneToday()) mission->OfferAgain();
  if (!GameController::instance) UpdateListAccessMissions();
}

std::vector<Ref<MissionBase>> ManagerMissions::DoneToday() const {
  std::vector<Ref<MissionBase>> done;
  // Asks the templates, whose MissionIsComplete reads the stored marks, so work done by a copy in
  // another scene counts too.
  std::ranges::copy_if(listMission, std::back_inserter(done), &MissionBase::MissionIsComplete,
                       &Ref<MissionBase>::operator*);
  return done;
}

// --- The lobby ---

Ref<MissionBase> ManagerMissions::GetCurCompleteMission() const {
  for (const Ref<MissionBase>& mission : startedMission)
    if (mission->MissionIsComplete()) return mission;
  return nullptr;
}

void ManagerMissions::TakeUpCompletedMissions() {
  // The list is emptied before the loop, since starting a mission can complete it at once and add
  // an id to _untold.
  for (const std::string& id : std::exchange(_untold, {}))
    if (const Ref<MissionBase> original = Find(listMission, id)) StartMission(*original, false);
}

void ManagerMissions::CheckIsExistCompleteMissions() {
  // Takes the first complete mission. If there are more, the others wait for the next call.
  if (const Ref<MissionBase> complete = GetCurCompleteMission()) {
    if (ManagerHUDMissionLobby::instance) ManagerHUDMissionLobby::instance->ShowWindowCompleteMission(*complete);
    if (currMission == complete) currMission = nullptr;
    RemoveIdCurrentMissions(*complete);
  }
  // Runs whether or not something was complete, so a place that has just become free is filled
  // again at once.
  UpdateListAccessMissions();
}

/// He gives the next one once that is done.
bool ManagerMissions::OffersOneOf(const std::string& giver) const {
  // An empty giver means none, so missions without one do not keep each other off the list.
  return !giver.empty() && std::ranges::any_of(listIdCurMissions, [&](const std::string& id) {
    const Ref<MissionBase> mission = Find(listMission, id);
    return mission && mission->giver == giver;
  });
}

void ManagerMissions::UpdateListAccessMissions() {
  const auto isFull = [&] { return std::ssize(listIdCurMissions) >= MaxCountAccessMissions; };
  if (isFull()) return;
  listIDNewMissions.clear();
  // Sorted as a copy, because listMission has to stay in the order of the story.
  std::vector<Ref<MissionBase>> offers = listMission;
  // Being stable, it keeps the story's order within both groups. If A and C of A, B, C, D were
  // done before, the offers become B, D, A, C.
  std::ranges::stable_partition(offers, [](const auto& mission) { return !mission->WasDoneBefore(); });
  for (const Ref<MissionBase>& mission : offers) {
    if (isFull()) break;
    const std::string& id = IdOf(mission);
    if (mission->NeedForceStop || mission->MissionIsComplete() || std::ranges::count(listIdCurMissions, id) > 0 ||
        OffersOneOf(mission->giver))
      continue;
    // Added at once, so that OffersOneOf already sees it and a second mission of the same giver is
    // passed over in this same loop.
    listIdCurMissions.push_back(id);
    listIDNewMissions.push_back(id);
  }
  SaveListIdAccessMissions();
  ShowInfoAndStartNewMissions();
}

void ManagerMissions::ShowInfoAndStartNewMissions() {
  if (listIDNewMissions.empty()) return;
  // Beside those that run: the player chooses from all.
  for (const std::string& id : listIDNewMissions) StartMission(*Find(listMission, id), false);
  // Each start above made its own mission the current one. This puts the first of the new ones
  // back in that place.
  currMission = Running(listIDNewMissions.front());
  listIDNewMissions.clear();
}

void ManagerMissions::RemoveIdCurrentMissions(const MissionBase& mission) {
  if (std::erase(listIdCurMissions, mission.object.name) > 0) SaveListIdAccessMissions();
  // The copy leaves the list but is not destroyed here, so the caller's reference to it stays
  // usable.
  std::erase(startedMission, Running(mission.object.name));
  if (ManagerScrollMissions::instance) ManagerScrollMissions::instance->UpdateListMissions();
}

void ManagerMissions::SaveListIdAccessMissions() const {
  Save::SaveStringArray(keyArrAccessMissions, listIdCurMissions);
}

void ManagerMissions::StartAllCurrentMissions() {
  for (const std::string& id : std::vector(listIdCurMissions)) StartMissionWithId(id, false);
  LocalizeMissionText();
}

// --- Windows of a match ---

Ref<MissionHUD> ManagerMissions::Hud() {
  const Ref<GameTopWindow> top = GameTopWindow::instance;
  // Looked up until a HUD is found, and then kept in hud. One that was set beforehand takes
  // precedence.
  if (!hud && top && top->missionHud) hud = top->missionHud->Find<MissionHUD>();
  return hud;
}

void ManagerMissions::ShowNewMissionWindow(MissionBase& mission) {
  ShowMissionFalled(false);
  if (Hud()) Hud()->ShowNewMissionWindow(mission);
}

void ManagerMissions::HideMissionWindow() {
  if (Hud()) Hud()->HideMissionWindow();
}

void ManagerMissions::ShowMissionFalled(bool isShown) {
  if (!Hud()) return;
  if (!isShown) Hud()->HideMissionFaled();
  else if (currMission) Hud()->ShowMissionFaled(*currMission);
}

void ManagerMissions::ShowMissionCompleate() {
  // Without a HUD nothing is noted, so a mission that is taken up again in the lobby does not
  // return to _untold.
  if (!Hud() || !currMission) return;
  // Noted before it is shown, so that OnAnnounced can strike it off even while the HUD is being
  // called.
  _untold.push_back(IdOf(currMission));
  Hud()->ShowMissionCompleate(*currMission);
}

void ManagerMissions::OnAnnounced(const MissionBase& mission) { std::erase(_untold, mission.object.name); }

void ManagerMissions::MissionCompleteSuccess(const std::string& id) {
  ShowMissionCompleate();
  if (const Ref<MissionBase> mission = Running(id)) std::erase(startedMission, mission);
}

// --- For developers ---

void ManagerMissions::ForceStartMissionWithNumberInArray(int index) {
  // Walks a copy, as RemoveIdCurrentMissions takes entries out of startedMission.
  for (const Ref<MissionBase>& mission : std::vector(startedMission)) RemoveIdCurrentMissions(*mission);
  for (int i = 0; i < std::ssize(listMission); ++i) {
    MissionBase& mission = *listMission[i];
    // With index 2, missions 0 and 1 are marked as done and paid, while 2 and all after it are
    // reset.
    if (i >= index) {
      mission.ResetMission();
      continue;
    }
    mission.MissionIsComplete();  // binds its steps
    for (TargetParameter& step : mission.listTargetParams) step.SetIsCompletedTarget(true);
    // Pays the full GiveMoney, also for a mission that was done before, unlike Money().
    settings::GiveCash(mission.GiveMoney);
  }
  listIdCurMissions = {IdOf(listMission.at(index))};
  SaveListIdAccessMissions();
  StartAllCurrentMissions();
}

void ManagerMissions::ClearAllMissions() {
  for (const Ref<MissionBase>& mission : listMission) mission->ResetMission();
}

void ManagerMissions::GetListMission() { listMission = Resources::LoadAll<MissionBase>("MyMissions/MissionObj"); }

// --- What happens ---

void ManagerMissions::OnMissionFaled() {
  if (instance) instance->ShowMissionFalled(true);
}

void ManagerMissions::OnCompleteMission() {
  // Raised while currMission is still set, so that listeners can see which mission it was.
  completeMission();
  currMission = nullptr;
}

void ManagerMissions::OnKillMob(EnemyBehavior& enemy) {
  if (instance) killMob(enemy);
}

void ManagerMissions::OnKillPlayer() {
  if (instance) killPlayer();
}
