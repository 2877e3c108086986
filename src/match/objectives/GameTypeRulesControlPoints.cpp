/*
 * Ties a set of control points to the network, the pointers, the local player's progress bar and
 * the victory points. The base offers Award(), a loop that pays the owner of a point; the two
 * variants decide when it runs. GameTypeRulesAllControl pays once for the whole set while one side
 * holds it, GameTypeRulesSingleControl for each captured point by itself. The capture events they
 * listen to are shared by all points, so each handler first asks IsListed().
 */
#include "match/objectives/GameTypeRulesControlPoints.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "match/objectives/ControllablePoint.h"
#include "match/objectives/ControllablePointForm.h"
#include "match/objectives/ControllablePointUI.h"
#include "match/objectives/VictoryPointManager.h"

DESCRIBE(GameTypeRulesControlPointBase, GameTypeRulesBase) {
  FIELD(_controllablePoints).Required();
  FIELD(pointPerSecond);
  FIELD(seconds);
  FIELD(pointerPanel);
}
DESCRIBE(GameTypeRulesAllControl, GameTypeRulesControlPointBase) {}
DESCRIBE(GameTypeRulesSingleControl, GameTypeRulesControlPointBase) {}

void GameTypeRulesControlPointBase::Start() {
  GameTypeRulesBase::Start();
  // Comes before the check on IsReplaced(), so the points are streamed in either case. The object
  // must have a NetView, which is used unchecked.
  AddObservTarget();
  if (!IsReplaced()) AddPointers();
}

void GameTypeRulesControlPointBase::AddObservTarget() {
  NetView& view = *object.Find<NetView>();
  view.streamed.insert(view.streamed.end(), _controllablePoints.begin(), _controllablePoints.end());
}

void GameTypeRulesControlPointBase::AddPointers() {
  // Checked before the old pointers are removed, so without a panel or a controller those stay.
  if (!pointerPanel || !PointerController::instance) return;
  PointerController::instance->RemoveAllPointers();
  for (const Ref<ControllablePoint>& point : _controllablePoints) {
    PointerPanel& pointer = PointerController::instance->AddPointer(point->object, *pointerPanel->Find<PointerPanel>());
    if (const auto withBar = pointer.object.Find<PointerPanelControllablePoint>()) withBar->controllablePoint = point;
  }
}

void GameTypeRulesControlPointBase::Update() { UpdateControllablrPointUI(); }

void GameTypeRulesControlPointBase::UpdateControllablrPointUI() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || !ControllablePointUI::instance) return;
  // Where areas overlap, the first in the list wins. Outside all of them the panel gets null,
  // which hides it.
  const auto point = std::ranges::find_if(_controllablePoints, [&](const Ref<ControllablePoint>& point) {
    return point->ControllablePointForm()->IsInside(me->object.Position());
  });
  ControllablePointUI::instance->SetControllablePoint(point == _controllablePoints.end() ? nullptr : *point);
}

bool GameTypeRulesControlPointBase::IsListed(const ControllablePoint& point) const {
  // Compares addresses, so it is this very point that must be in the list, not one with equal
  // values.
  return std::ranges::count(_controllablePoints, &point, &Ref<ControllablePoint>::Get) > 0;
}

/// In every game, so that it goes on when another becomes the master.
Routine GameTypeRulesControlPointBase::Award(Ref<ControllablePoint> point) {
  for (;;) {
    // Pays at once and then after every wait. pointPerSecond is the amount of one payment: 2 with
    // seconds at 5 gives 2 points at 0, 5 and 10 seconds. The owner is read anew each time.
    VictoryPointManager::Instance().AddVictoryPoint(point->CaptureOwner, pointPerSecond);
    co_await Seconds(seconds);
  }
}

// --- All points ---

void GameTypeRulesAllControl::Start() {
  GameTypeRulesControlPointBase::Start();
  ControllablePoint::OnCapturedPoint.Add(this, &GameTypeRulesAllControl::StartAward);
  ControllablePoint::OnUncapturedPoint.Add(this, &GameTypeRulesAllControl::StopAward);
}

bool GameTypeRulesAllControl::CheckAllPointIsCapture(const ControllablePoint& point) const {
  return std::ranges::all_of(_controllablePoints, [&](const Ref<ControllablePoint>& other) {
    // Being captured is not enough: if A holds two points and B takes the third, nobody is paid.
    return other->IsCaptured() && other->CaptureOwner == point.CaptureOwner;
  });
}

void GameTypeRulesAllControl::StartAward(ControllablePoint& point) {
  // The capture that completes the set starts the loop, so there is one payment for all points
  // together, not one for each.
  if (IsListed(point) && CheckAllPointIsCapture(point)) _award = StartRoutine(Award(point));
}

void GameTypeRulesAllControl::StopAward(ControllablePoint& point) {
  // Losing any one point breaks the set, so the loop ends whichever it was.
  if (IsListed(point)) _award.Stop();
}

// --- Each point ---

void GameTypeRulesSingleControl::Start() {
  GameTypeRulesControlPointBase::Start();
  ControllablePoint::OnCapturedPoint.Add(this, &GameTypeRulesSingleControl::StartAward);
  ControllablePoint::OnUncapturedPoint.Add(this, &GameTypeRulesSingleControl::StopAward);
}

void GameTypeRulesSingleControl::StartAward(ControllablePoint& point) {
  // One loop for each point. A point fires this again only after it was uncaptured, and
  // StopAward() has ended its earlier loop by then.
  if (IsListed(point)) _awards[point] = StartRoutine(Award(point));
}

void GameTypeRulesSingleControl::StopAward(ControllablePoint& point) {
  // Ends the payments for this point alone; those for the others go on.
  if (IsListed(point)) _awards[point].Stop();
}
