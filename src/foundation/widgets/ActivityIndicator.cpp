/*
 * Shows and turns one waiting sign according to the shared flag activEnabled, and releases unused
 * resources on a low-memory warning. The first instance to start registers for the warning and
 * persists; later ones destroy their whole root object.
 */
#include "foundation/widgets/ActivityIndicator.h"

#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/device/Application.h"
#include "engine/widgets/Widget.h"

DESCRIBE(ActivityIndicator, Component) {
  FIELD(texture).Required();
  FIELD(rotSpeed);
  OPERATION(iOSMemoryWarningReceiver);
}

thread_local Ref<ActivityIndicator> ActivityIndicator::thisScript;
thread_local bool ActivityIndicator::activEnabled = false;
thread_local bool ActivityIndicator::canClear = true;

void ActivityIndicator::Start() {
  if (thisScript) return Destroy(object.Root());
  Application::lowMemory.Add(this, &ActivityIndicator::iOSMemoryWarningReceiver);
  thisScript = this;
  object.Root().Persist();
}

void ActivityIndicator::LateUpdate() {
  texture->object.SetActive(activEnabled);
  // Reduced to one turn in double before the cast, so the angle stays exact in long runs: 180
  // degrees a second for 3 seconds is 540, hence -180.
  const double turned = rotSpeed * Clock::RealTime();
  texture->object.SetLocalEulerAngles({0, 0, -static_cast<float>(std::fmod(turned, 360))});
}

void ActivityIndicator::iOSMemoryWarningReceiver() {
  if (canClear) StartRoutine(CleanUp());
}

Routine ActivityIndicator::CleanUp() {
  canClear = false;
  co_await Seconds(0.1);
  Resources::ReleaseUnused();
  canClear = true;
}
