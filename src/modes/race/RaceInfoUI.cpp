/*
 * Shows the race on screen: running figures, refreshed each frame, and a table of passing times
 * that opens for a few seconds at a checkpoint. Update reads the controller and decides which
 * parts are visible and whose figures they show. The table is driven by RacePoint::OnPassed
 * instead: a passing by the local player opens it, and one by somebody else refreshes it while
 * that point and lap are on show. Its rows match the controller's raceResult in number, and Reset
 * rebuilds them when that no longer holds.
 */
#include "modes/race/RaceInfoUI.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/windows/GameInfoWindow.h"
#include "modes/race/RaceController.h"
#include "modes/race/RacePoint.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(PlayerRaceUI, Component) {
  FIELD(playerName).Required();
  FIELD(timeText).Required();
}

DESCRIBE(RaceInfoUI, Component) {
  FIELD(speedLabel).Required();
  FIELD(timeLabel).Required();
  FIELD(placeLabel).Required();
  FIELD(circleLabel).Required();
  FIELD(checkpointInfoShowingTime);
  FIELD(samplePlayerInfo).Required();
  FIELD(parentGrid).Required();
  FIELD(checkpointInfoWindow);
  FIELD(resetCarButton).Required();
  FIELD(figures);
  FIELD(waiting);
  FIELD(missedPoint);
  FIELD(watched);
  OPERATION(RespawnCar);
}

namespace {

constexpr Color white{1, 1, 1, 1}, red{1, 0.35f, 0.3f, 1}, green{0, 1, 0, 1};

struct PassingRow {
  std::string name;
  float time = -1;  // below 0: not there yet
  bool isLocal = false;
};

/// The last passing of each racer in that lap.
std::vector<PassingRow> RowsOf(const RacePoint& point, int lap) {
  // Each entry of raceResult yields one row, passed or not. The table relies on this, as Reset
  // makes its lines from the same list.
  std::vector<PassingRow> rows;
  for (const RaceResult& racer : RaceController::instance->raceResult) {
    PassingRow& row = rows.emplace_back(racer.name);
    // There is no early exit, so a later entry for the same racer and lap overwrites an earlier
    // one.
    for (const RaceCheckpointPlayer& passing : point.CheckpointPassTime())
      if (passing.circleIndex == lap && passing.playerId == racer.idPlayer)
        row = {passing.name, passing.time, passing.isLocal};
  }
  // Those who have passed come first, by time; then the local player, then the rest by name. Times
  // 12.5, -1 and 11.9 end up as 11.9, 12.5, -1.
  std::ranges::stable_sort(rows, [](const PassingRow& a, const PassingRow& b) {
    if (a.time >= 0 && b.time >= 0) return a.time < b.time;
    if (a.time >= 0 || b.time >= 0) return a.time >= 0;
    return a.isLocal != b.isLocal ? a.isLocal : CompareNames(a.name, b.name) < 0;
  });
  return rows;
}

// Whole hours drop out: 3725 seconds are 62 minutes and 5 seconds and read "02:05.00". Below one
// minute the text has no minutes part.
std::string ClockText(const RaceClock& clock) {
  const std::string text = Join(Padded(clock.seconds, 2), ".", Padded(clock.hundredths, 2));
  return clock.minutes > 0 ? Join(Padded(clock.minutes % 60, 2), ":", text) : text;
}

/// The first one's time, and how far the others are behind it.
void ShowTimeOf(Label& label, const PassingRow& row, const PassingRow& first) {
  // Compares addresses, not contents, so both rows must be references into the same list. A copy
  // of the first row would be taken for a follower.
  const bool isFirst = &row == &first;
  const float span = isFirst ? row.time : row.time - first.time;
  label.color = isFirst || row.time <= 0 ? white : red;
  // The missing time is tested first, because the span means nothing then. With 61.25 for the
  // first and 62.75 for the next, the labels read "01:01.25" and "+01.50"; a gap that rounds to no
  // millisecond loses its plus.
  label.text = row.time <= 0               ? "--:--"
               : Rounded(span * 1000) == 0 ? "00.00"
                                           : (isFirst ? "" : "+") + ClockText(RaceClock(span));
}

}  // namespace

// --- Its figures ---

void RaceInfoUI::Start() {
  Reset();
  // News of others neither opens the table nor prolongs it, since the refresh leaves the running
  // timer alone.
  RacePoint::OnPassed.Add(this, [this](RacePoint& point, const RaceCheckpointPlayer& passing) {
    if (passing.isLocal) {
      ShowPassedCheckpoint(point, passing.circleIndex);
    } else if (_showing.IsRunning() && _shownPoint == Ref(point) && _shownLap == passing.circleIndex) {
      UpdateCheckpointInfo(point, passing.circleIndex);
    }
  });
}

void RaceInfoUI::Update() {
  const Ref<RaceController> race = RaceController::instance;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool isRacing = race && me && race->enableMove;
  // Acts on the change from not racing to racing, so the display is cleared once per race and not
  // in each frame.
  if (isRacing && !_isRacing) Reset();
  _isRacing = isRacing;
  // Somebody watched counts just while he is still driving; after that his figures give way.
  const Ref<PlayerBehavior> other = race && race->watched && race->IsRacing(*race->watched) ? race->watched : nullptr;
  const bool hasResults = GameInfoWindow::instance && GameInfoWindow::instance->roundEnded;
  // The results hide the figures, unless there is someone to watch.
  SetShown(figures, isRacing && (!hasResults || other));
  SetShown(waiting, !isRacing);
  SetShown(missedPoint, isRacing && !race->gameIsEnded && race->hasMissedPoint);
  SetShown(resetCarButton, !race || !race->gameIsEnded);
  SetShown(watched, bool(other));
  if (me && race && !race->gameIsEnded) ShowFiguresOf(*me);
  // Comes after the player's own figures and writes to the same labels, so the watched racer wins
  // if both are shown.
  if (other) ShowFiguresOf(*other);
}

void RaceInfoUI::ShowFiguresOf(PlayerBehavior& racer) {
  RaceController& race = *RaceController::instance;
  SetSpeed(ToText(racer.CurrentCar() ? Rounded(racer.CurrentCar()->GetCurrentSpeed()) : 0));
  // The speed is live before the start as well; the other figures mean something only during a
  // race.
  if (!_isRacing) return;
  SetTime(ClockText(RaceClock(race.RaceTime())));
  SetPlace(race.GetRacePlace(racer));
  // The record counts finished laps, hence the 1 for the lap he is in. The cap keeps a finisher in
  // a race of 3 laps at "3/3" instead of "4/3".
  SetCircle(Join(std::min(race.GetPlayerCircleNumber(racer) + 1, race.circleCount), "/", race.circleCount));
  if (watched) watched->text = Fill(ScriptLocalization::Get("Race/StillRaces"), {racer.nick()});
}

void RaceInfoUI::SetSpeed(const std::string& text) {
  speedLabel->text = Fill(ScriptLocalization::Get("Hud/Speed"), {text});
}
void RaceInfoUI::SetTime(const std::string& text) { timeLabel->text = text; }
void RaceInfoUI::SetPlace(const std::string& text) { placeLabel->text = text; }
void RaceInfoUI::SetCircle(const std::string& text) { circleLabel->text = text; }

void RaceInfoUI::RespawnCar() { RaceController::instance->Respawn(); }

// --- The table ---

void RaceInfoUI::Reset() {
  HideCheckpointInfo();
  SetSpeed("0");
  SetTime("0");
  SetPlace("");
  resetCarButton->SetActive(true);

  ClearCheckpointInfo();
  // The lines are filled in order of time, so the grid must keep the order in which they were
  // added.
  parentGrid->sortsByName = false;
  if (!RaceController::instance) return;
  for (size_t i = 0; i < RaceController::instance->raceResult.size(); ++i) {
    SceneObject& row = Copy(*samplePlayerInfo, {.parent = &parentGrid->object});
    row.SetLocalScale(Vector3::One);
    row.SetActive(true);
    checkpointInfo.push_back(row.Find<PlayerRaceUI>());
  }
  parentGrid->LayOut();
}

void RaceInfoUI::ShowPassedCheckpoint(RacePoint& point, int lap) {
  if (!checkpointInfoWindow) return;
  _shownPoint = point;
  _shownLap = lap;
  UpdateCheckpointInfo(point, lap);
  // The former timer has to go first. With 4 seconds of showing and passings at 0 and 3, it would
  // close the new table at 4 instead of 7.
  _showing.Stop();
  _showing = Later(this, checkpointInfoShowingTime, [this] { HideCheckpointInfo(); });
}

void RaceInfoUI::UpdateCheckpointInfo(const RacePoint& point, int lap) {
  const std::vector<PassingRow> rows = RowsOf(point, lap);
  // Keeps the index below within checkpointInfo when the number of racers has changed. Reset also
  // hides the table, which the last call here opens again.
  if (rows.size() != checkpointInfo.size()) Reset();
  for (size_t i = 0; i < rows.size(); ++i) {
    PlayerRaceUI& line = *checkpointInfo[i];
    line.time = rows[i].time;
    ShowTimeOf(*line.timeText, rows[i], rows[0]);
    line.playerName->color = rows[i].isLocal ? green : white;
    line.playerName->text = rows[i].isLocal ? ScriptLocalization::Get("Game_Common/lb_You") : rows[i].name;
  }
  parentGrid->LayOut();
  ShowCheckpointsInfo();
}

void RaceInfoUI::ClearCheckpointInfo() {
  for (const Ref<PlayerRaceUI>& row : checkpointInfo)
    if (row) Destroy(row->object);
  // The destroyed rows must leave the list too, or Reset would append the new ones behind them.
  checkpointInfo.clear();
}

void RaceInfoUI::HideCheckpointInfo() {
  if (checkpointInfoWindow) checkpointInfoWindow->SetActive(false);
}

void RaceInfoUI::ShowCheckpointsInfo() {
  if (checkpointInfoWindow) checkpointInfoWindow->SetActive(true);
}
