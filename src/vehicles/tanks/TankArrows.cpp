/*
 * Lays arrows along a curve that bends with a tank's steering, and chooses which set of them is
 * shown. TankArrowsController passes its car to the front and back sets in Init, then picks one
 * set or none in its updates, with gas going before brake and brake before turning. A TankArrows
 * reshapes its curve first and then places its arrows on it.
 */
#include "vehicles/tanks/TankArrows.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/vehicles/CarController.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/tanks/BezierCurve.h"

DESCRIBE(TankArrows, Component) {
  FIELD(arrows);
  FIELD(bezierCurve).Required();
}

DESCRIBE(TankArrowsController, Component) {
  FIELD(tankArrowsFront).Required();
  FIELD(tankArrowsBack).Required();
  FIELD(tankArrowsSides).Required();
}

// --- One set ---

void TankArrows::Init(CarController& controller, bool isFront) {
  // Only the first Init may read the shape as built, since by a later one SetArrowCurve has moved
  // the point.
  if (!carController) {
    const BezierPoint& bending = *bezierCurve->points.at(1);
    initialBezierPoint = bending.object.LocalPosition();
    initialHandleWidth = std::abs(bending.handle.x);
  }
  carController = controller;
  sign = isFront ? 1 : -1;
}

void TankArrows::Update() {
  if (!carController) return;
  SetArrowCurve();
  SetArrowsPosition();
}

/// The farther it swings out, the nearer it comes.
void TankArrows::SetArrowCurve() {
  constexpr float widest = 2;  // times its place as built
  BezierPoint& bending = *bezierCurve->points[1];
  const auto [x, y, z] = initialBezierPoint;
  // Uses the place set by the last update. As built, swing is 0.5 and reach 1.5; the built x must
  // not be 0.
  const float swing = bending.object.LocalPosition().x / (widest * x), reach = 2 - std::abs(swing);
  bending.object.SetLocalPosition({carController->steerInput * widest * sign * std::abs(x), y, z * reach});
  // Falls from 1 at no swing through 0 at half to -1 at full swing, which turns the handle round.
  const float straight = std::clamp((0.5f - std::abs(swing)) * 2, -1.0f, 1.0f);
  bending.handle = {-initialHandleWidth * swing, bending.handle.y, -straight};
}

void TankArrows::SetArrowsPosition() {
  const auto count = static_cast<float>(arrows.size());
  for (int i = 0; i < std::ssize(arrows); ++i) {
    const auto step = static_cast<float>(i);
    const Vector3 here = bezierCurve->PointAt(step / count);
    arrows[i]->SetPosition(here);
    // Faces the next place on the curve. Of 4 arrows the last sits at 0.75 and looks to the
    // curve's end at 1.
    arrows[i]->SetForward(bezierCurve->PointAt((step + 1) / count) - here);
  }
}

// --- Which are shown ---

void TankArrowsController::Init() {
  Show(false, false, false);
  // carController must be set before this call, which dereferences it.
  tankArrowsFront->Init(*carController, true);
  tankArrowsBack->Init(*carController, false);
}

void TankArrowsController::Show(bool front, bool back, bool sides) {
  tankArrowsFront->object.SetActive(front);
  tankArrowsBack->object.SetActive(back);
  tankArrowsSides->SetActive(sides);
}

void TankArrowsController::Update() {
  constexpr float slow = 15;
  const Ref<CarBehavior> car = carController ? carController->object.Find<CarBehavior>() : nullptr;
  if (!car || !car->isMine() || !car->haveDriver()) return Show(false, false, false);
  if (carController->gasInput > 0) return Show(true, false, false);
  if (carController->brakeInput > 0) return Show(false, true, false);
  const float turn = carController->tankTurnInput;
  // Returning without Show leaves the arrows as they were.
  if (turn != 0 && car->GetCurrentSpeed() > slow) return;  // until it has come to a stand
  Show(false, false, turn != 0);
  // A negative x scale mirrors the set for a turn to the left.
  if (turn != 0) tankArrowsSides->SetLocalScale({turn > 0 ? 1.0f : -1.0f, 1, 1});
}
