/*
 * Keeps two visibility flags: isVisibleFast follows the renderer at once, while online isVisible
 * falls only after 0.3 s.
 */
#include "net/sync/visibleObjNet.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/TransformView.h"
#include "foundation/storage/settings.h"

DESCRIBE(visibleObjNet, Component) {
  OPERATION(OnBecameVisible);
  OPERATION(delayInvisile);
}

void visibleObjNet::OnBecameVisible() {
  isVisibleFast = true;
  if (!settings::offlineMode() && !object.FindAbove<TransformView>()) return;
  isVisible = true;
  // A pending switch-off would otherwise hide it although it is seen again.
  CancelCalls("delayInvisile");
}

void visibleObjNet::OnBecameInvisible() {
  isVisibleFast = false;
  if (settings::offlineMode()) isVisible = false;
  else if (object.FindAbove<TransformView>()) CallLater("delayInvisile", 0.3f);
}
