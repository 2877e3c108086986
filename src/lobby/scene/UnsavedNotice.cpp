/*
 * Every three seconds shows the notice if saving has failed and a new attempt fails as well.
 */
#include "lobby/scene/UnsavedNotice.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/store/Preferences.h"

DESCRIBE(UnsavedNotice, Component) { FIELD(notice).Required(); }

Routine UnsavedNotice::Watch() {
  for (;;) {
    // Flush is tried only after a failure; once it succeeds, the notice goes.
    notice->SetActive(Preferences::HasFailed() && !Preferences::Flush());
    co_await Seconds(3);
  }
}
