/*
 * Offers the missions of a list one after the other to a player who walks up. cMissionName holds
 * the id on offer and is stored under the beacon's name; Start reads it back, and a finished
 * mission replaces it with what Next finds. Refresh keeps looking whether there is something to
 * offer and shows or hides the figure. While the player stands at it, onTrigger holds his collider
 * and the mission window is open; EndVisit ends both.
 */
#include "missions/beacons/MissionBeacon.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "world/city/DistrictDetector.h"
#include "world/objects/Triggers.h"

DESCRIBE(MissionBeacon, Component) {
  FIELD(missions);
  FIELD(icon).Required();
  FIELD(tonyAnimator);
}

namespace {

constexpr const char* noMission = "NoMission";
constexpr StoredValue<std::string> startedBeacon{"MissionBeacon_Started"};

// A running mission is recognised by its object's name, which has to equal the id on offer.
bool Runs(const std::string& id) {
  return std::ranges::any_of(ManagerMissions::instance->startedMission, [&](const Ref<MissionBase>& mission) {
    return !mission->isCompleted && mission->object.name == id;
  });
}

}  // namespace

// --- His missions ---

void MissionBeacon::Start() {
  cMissionName = ZAVStorage::Get<std::string>("MissionBeacon_" + object.name);
  // A stored id that the list does not contain starts the story anew. noMission is not in the list
  // either, but is a valid state and stays.
  if (cMissionName != noMission && !Offered()) ResetMission();
  ManagerMissions::completeMission.Add(this, &MissionBeacon::OnMissionCompleate);
  ManagerMissions::startMission.Add(this, &MissionBeacon::OnMissionStart);
  StartRoutine(Refresh());
}

Ref<MissionBase> MissionBeacon::Offered() const {
  const auto found = std::ranges::find(missions, cMissionName, [](const auto& mission) { return mission->name; });
  return found == missions.end() ? nullptr : (*found)->Find<MissionBase>();
}

std::string MissionBeacon::Next() const {
  // Two passes in list order: first what was never done, then what was. If A was done on an
  // earlier day and B and C never, the order is B, C, A. What counts as complete now is skipped in
  // both passes.
  for (const bool again : {false, true})
    for (const Ref<SceneObject>& mission : missions)
      if (const Ref<MissionBase> base = mission->Find<MissionBase>();
          base->WasDoneBefore() == again && !base->MissionIsComplete())
        return mission->name;
  return noMission;
}

void MissionBeacon::ResetMission() {
  // Needs at least one mission, as at() throws on an empty list.
  cMissionName = missions.at(0)->name;
  Remember();
  RememberDistrict(false);
  startedBeacon = "";
}

void MissionBeacon::Remember() const { ZAVStorage::Set<std::string>("MissionBeacon_" + object.name, cMissionName); }

void MissionBeacon::RememberDistrict(bool hasEnded) const {
  // Without a detector the mark goes under "Missions_Ended" with no district behind it.
  const std::string district =
      DistrictDetector::instance ? DistrictDetector::instance->GetCurrentDistrictName(object.Position()) : "";
  ZAVStorage::Set<bool>("Missions_Ended" + district, hasEnded);
}

void MissionBeacon::StartMission(const std::string& id, bool reset) {
  ManagerMissions::instance->StartMissionWithId(id, reset);
}

void MissionBeacon::OnMissionStart() {
  // The event does not say which mission has started, so each beacon compares the current one with
  // its own.
  if (!ManagerMissions::currMission || ManagerMissions::currMission->object.name != cMissionName) return;
  EndVisit();
  startedBeacon = object.name;
  Remember();
  // Done now, as the next pass of Refresh may be seconds away.
  UpdateBeaconVisible();
}

void MissionBeacon::OnMissionCompleate() {
  if (!ManagerMissions::currMission || ManagerMissions::currMission->object.name != cMissionName) return;
  oneMissionCompleate = true;
  cMissionName = Next();
  // The district is marked as ended once this beacon has nothing left; ResetMission takes the mark
  // back.
  if (cMissionName == noMission) RememberDistrict(true);
  Remember();
  startedBeacon = "";
}

// --- In the street ---

Routine MissionBeacon::Refresh() {
  for (;;) {
    UpdateBeaconVisible();
    // The random pause keeps several beacons from doing their passes in step.
    co_await Seconds(Random::Shared().Range(1, 4));
  }
}

void MissionBeacon::UpdateBeaconVisible() {
  if (!ManagerMissions::instance) return;
  if (cMissionName == noMission) cMissionName = Next();  // a new day has begun
  ShowBeacon(cMissionName != noMission && settings::offlineMode() && !Runs(cMissionName));
}

void MissionBeacon::ShowBeacon(bool isShown) {
  // `visible` starts as true, so that the ShowBeacon(false) of Wake gets past this and really
  // switches everything off.
  if (isShown == visible) return;
  visible = isShown;
  icon->SetEnabled(isShown);
  for (const Ref<Renderer>& renderer : object.FindAllBelow<Renderer>(Among::All)) renderer->SetEnabled(isShown);
  for (const Ref<Collider>& collider : object.FindAllBelow<Collider>(Among::All)) collider->SetEnabled(isShown);
}

void MissionBeacon::OnTriggerEnter(Collider& other) {
  // A visit that is under way is not begun again, and a mission that runs already is not offered.
  if (!visible || onTrigger || !IsOwnCharacter(other) || Runs(cMissionName)) return;
  onTrigger = other;
  ManagerMissions::instance->ShowNewMissionWindow(*Offered());
}

void MissionBeacon::OnTriggerExit(Collider& other) {
  if (visible && onTrigger && IsOwnCharacter(other)) EndVisit();
}

/// Who dies or boards a vehicle has his collider switched off, of which no trigger is told.
void MissionBeacon::Update() {
  if (onTrigger && !onTrigger->IsActive()) EndVisit();
}

void MissionBeacon::EndVisit() {
  // If this stayed set, OnTriggerEnter would refuse the next visit.
  onTrigger = nullptr;
  ManagerMissions::instance->HideMissionWindow();
}
