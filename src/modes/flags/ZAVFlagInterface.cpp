/*
 * Once a second the state of the flag at which the local player stands is copied into a bar, a
 * number and a sign for a contest. ZAVFlagController looks for that flag on its own, slower than
 * each frame, so the display may trail a little behind.
 */
#include "modes/flags/ZAVFlagInterface.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "hud/Showing.h"
#include "match/GameController.h"
#include "modes/flags/ZAVFlagController.h"

DESCRIBE(ZAVFlagInterface, Component) {
  FIELD(container).Required();
  FIELD(barFill).Required();
  FIELD(capturePoints).Required();
  FIELD(contested);
}

// Where the flags are not played the loop never starts, and it stays hidden.
void ZAVFlagInterface::Wake() { container->SetActive(false); }

void ZAVFlagInterface::OnEnable() {
  if (GameController::instance && GameController::instance->IsFlagGameType()) StartRoutine(OurPlayerCaptureFlag());
}

Routine ZAVFlagInterface::OurPlayerCaptureFlag() {
  for (;;) {
    Refresh();
    co_await Seconds(1);
  }
}

void ZAVFlagInterface::Refresh() {
  const Ref<ZAVFlagController>& flags = ZAVFlagController::instance;
  const Ref<ZAVFlag> flag = flags ? flags->ourPlayerCaptureFlag : nullptr;
  container->SetActive(bool(flag));
  if (!flag) return;
  // The cast keeps the fraction: 25 of 100 fills a quarter, where whole numbers would divide to 0.
  barFill->SetFillAmount(static_cast<float>(flag->Progress()) / flag->maxCountForCapture);
  barFill->color = flag->ColorOf(flag->Side());
  capturePoints->text = ToText(flag->Progress());
  SetShown(contested, flag->IsContested());
}

void ZAVFlagInterface::StopAnimation() {
  // The tweens go first, or one still running could write over the values set below.
  Tweens::KillAllOf(*capturePoints);
  capturePoints->object.SetLocalScale(Vector3::One);
  capturePoints->color = Color();
}
