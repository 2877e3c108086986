/*
 * Compares the picture's quality with a threshold in each frame and switches its children when the
 * answer changes. The first frame counts as a change, since nothing is remembered yet.
 */
#include "world/scenery/FineScenery.h"

#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "world/scenery/Billboards.h"

DESCRIBE(FineScenery, Component) { FIELD(fromQuality); }

void FineScenery::Update() {
  const bool isShown = Screen::QualityLevel() >= fromQuality;
  if (isShown == _isShown) return;
  _isShown = isShown;
  StartRoutine(Show(isShown));
}

Routine FineScenery::Show(bool isShown) {
  for (const Ref<SceneObject>& part : object.Children()) part->SetActive(isShown);
  // Enabled any sooner, it would be off again.
  co_await NextFrame();  // an area switches itself off when it starts
  for (const Ref<BillboardArea>& area : object.FindAllBelow<BillboardArea>()) area->SetEnabled(true);
}
