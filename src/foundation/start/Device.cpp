/*
 * Sorts the device into a power class from its platform, memory, clock and graphics, and lets
 * components show or remove objects accordingly.
 */
#include "foundation/start/Device.h"

#include <optional>

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/device/DeviceFacts.h"
#include "foundation/ZAVDebug.h"

DESCRIBE(ActivateObjectFromDevicePower, Component) {
  FIELD(_forWeakDevice);
  FIELD(_forStrongDevice);
}
DESCRIBE(DestroyOnWeak, Component) {}

namespace {

// Only Android is graded. With 4000 MB, 1800 MHz and graphics other than Gles2 the clock rules out
// 0 and the result is 1; with 1500 MB it is 2.
int Measure(const DeviceFacts& facts) {
  if (facts.platform != Platform::Android) return 0;
  if (facts.memoryMegabytes >= 3001 && facts.clockMegahertz >= 1901) return 0;
  return facts.graphics != GraphicsKind::Gles2 && facts.memoryMegabytes >= 1901 ? 1 : 2;
}

}  // namespace

int Device::indexWeakDevice() {
  // Measured and logged on the first call in each thread, then remembered.
  thread_local std::optional<int> index;
  if (!index) {
    const DeviceFacts& facts = DeviceFacts::Mine();
    index = Measure(facts);
    ZAVDebug::Log(Join(facts.memoryMegabytes, " MB, ", facts.clockMegahertz, " MHz, class ", *index), "quality");
  }
  return *index;
}

void ActivateObjectFromDevicePower::OnEnable() {
  const bool isWeak = Device::isWeakDevice();
  for (const Ref<SceneObject>& o : _forWeakDevice) o->SetActive(isWeak);
  for (const Ref<SceneObject>& o : _forStrongDevice) o->SetActive(!isWeak);
}

void DestroyOnWeak::Wake() {
  if (Device::isWeakDevice()) Destroy(object);
  else Destroy(*this);
}
