/*
 * Two loops run side by side while the component is enabled: one adds points for held flags where
 * this game is the master, the other notes at which flag the local player stands. Holders are
 * counted anew at each scoring tick, so a flag that changes hands needs no bookkeeping here. When
 * a side is full, the master calls EndRound in all games, which fills in the final score and puts
 * off a Reset. WriteState and ReadState carry the scores and must keep the same order of fields.
 */
#include "modes/flags/ZAVFlagController.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/network/Room.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(ZAVFlagController, Component) {
  FIELD(pointForOneFlag);
  FIELD(timeForPoint);
  FIELD(maxPoint);
  OPERATION(Reset);
  REMOTE(EndRound, From::Master);
}

thread_local Ref<ZAVFlagController> ZAVFlagController::instance;

void ZAVFlagController::Wake() {
  instance = this;
  if (const Ref<NetView> view = object.Find<NetView>()) view->streamed.push_back(this);
}

void ZAVFlagController::OnEnable() {
  StartRoutine(UpdateForMaster());
  StartRoutine(UpdateForPlayer());
}

void ZAVFlagController::AddFlag(ZAVFlag& flag) {
  listFlags.emplace_back(flag);
  FlagCaptured();
}

void ZAVFlagController::UpdateInfoForFlag() {
  for (const Ref<ZAVFlag>& flag : listFlags)
    if (flag) flag->UpdateInfoForFlag();
}

void ZAVFlagController::Reset() {
  // Assigning only the base part clears both counts and showEndWindow at once, and leaves the
  // flags and the settings alone.
  static_cast<FlagScores&>(*this) = {};
  for (const Ref<ZAVFlag>& flag : listFlags)
    if (flag) flag->Reset();
  FlagCaptured();
}

// --- Points ---

Routine ZAVFlagController::UpdateForMaster() {
  for (;;) {
    co_await Seconds(timeForPoint);
    // Mastership is asked at each tick and not once at the start, so a game that becomes master
    // later scores on without starting anything.
    if (Room::IsMaster() && RoomTimer::IsRoundRunning()) UpdateCountForMaster();
  }
}

int ZAVFlagController::CountHeldBy(CapturedTeam side) const {
  return static_cast<int>(
      std::ranges::count_if(listFlags, [&](const Ref<ZAVFlag>& flag) { return flag && flag->capturedFlag == side; }));
}

void ZAVFlagController::UpdateCountForMaster() {
  // A full side stops the scoring for both, but the test for a winner below still runs. So a new
  // master who took over a full score can still announce the end.
  if (countRedTeam != maxPoint && countBlueTeam != maxPoint) {
    // Cut to what is left: at 99 of 100 three flags bring 1, not 3. The count thus lands exactly
    // on maxPoint, and the victory points grow by the same amount.
    const int red = std::min(pointForOneFlag * CountHeldBy(CapturedTeam::Red), maxPoint - countRedTeam);
    const int blue = std::min(pointForOneFlag * CountHeldBy(CapturedTeam::Blue), maxPoint - countBlueTeam);
    countRedTeam += red;
    countBlueTeam += blue;
    // By these all games show the score and find the winner.
    if (red > 0) VictoryPointManager::Instance().AddVictoryPoint(MatchTeam{Team::Two}, red);
    if (blue > 0) VictoryPointManager::Instance().AddVictoryPoint(MatchTeam{Team::One}, blue);
  }
  const bool hasRedWon = countRedTeam >= maxPoint, hasBlueWon = countBlueTeam >= maxPoint;
  // Both sides can fill up in the same tick, and then nobody wins.
  if (hasRedWon || hasBlueWon)
    AnnounceEnd(hasRedWon && hasBlueWon ? NetTeam::none : hasRedWon ? NetTeam::red : NetTeam::blue);
}

// --- The end ---

void ZAVFlagController::AnnounceEnd(NetTeam winner) {
  // The score stays full until Reset, so each further tick comes here again; the exchange lets
  // only the first one call.
  if (!std::exchange(showEndWindow, true)) object.Find<NetView>()->Call("EndRound", To::All, winner);
}

void ZAVFlagController::EndRound(NetTeam winner) {
  if (PVPManager::instance) PVPManager::instance->TimeOut();
  // A draw passes both tests and fills both sides.
  if (winner != NetTeam::red) countBlueTeam = maxPoint;
  if (winner != NetTeam::blue) countRedTeam = maxPoint;
  CallLater("Reset", 5.5f);
  if (Room::IsMaster()) NetworkSession::SetCustomProperties(TypeCustomProperties::StartRoundTime, {});
}

// --- The player here ---

Routine ZAVFlagController::UpdateForPlayer() {
  for (;;) {
    co_await Seconds(0.5f);
    CeckCaptureFlag();
  }
}

void ZAVFlagController::CeckCaptureFlag() {
  // Cleared first, so that it is empty once he has left. If several flags claim him, the last in
  // the list counts.
  ourPlayerCaptureFlag = nullptr;
  for (const Ref<ZAVFlag>& flag : listFlags)
    if (flag && flag->iCapturedFlag) ourPlayerCaptureFlag = flag;
}

// --- For who may have to go on with it ---

void ZAVFlagController::WriteState(StateWriter& state) { state.Write(countRedTeam, countBlueTeam, showEndWindow); }

void ZAVFlagController::ReadState(StateReader& state) {
  const int red = state.Read<int>(), blue = state.Read<int>();
  const bool isOver = state.Read<bool>();
  // Checked only after all three values are read, and dropped as a whole: with a maxPoint of 100,
  // a count of 101 leaves the present scores as they are.
  if (std::min(red, blue) < 0 || std::max(red, blue) > maxPoint) return;
  static_cast<FlagScores&>(*this) = {red, blue, isOver};
}
