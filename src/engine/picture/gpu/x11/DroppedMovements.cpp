#include "engine/picture/gpu/x11/DroppedMovements.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <X11/extensions/XInput2.h>

#include <array>

#include "engine/input/Input.h"

namespace {

using Counts = std::array<double, 2>;

/// Of the mouse, to the right and down; an axis that has not moved may be left out.
Counts CountsOf(const XIRawEvent& movement) {
  Counts counts{};
  const double* value = movement.raw_values;
  for (std::size_t axis = 0; axis < counts.size(); ++axis)
    if (movement.valuators.mask_len > 0 && XIMaskIsSet(movement.valuators.mask, axis)) counts[axis] = *value++;
  return counts;
}

class Movements {
 public:
  /// What SDL has counted.
  void Take(const SDL_MouseMotionEvent& movement) { _counted = {1.0 * movement.xrel, 1.0 * movement.yrel}; }

  void Take(const XIRawEvent& movement) {
    const Counts counts = CountsOf(movement);
    const bool isAlike = movement.time == _time && movement.deviceid == _device && counts == _counts;
    _alike = isAlike ? _alike + 1 : 1;
    _time = movement.time;
    _device = movement.deviceid;
    _counts = counts;
    const bool isTheMousesOwn = _alike > 1 && _alike % 2 == 1;
    // A device that tells places instead of ways has not moved.
    if (isTheMousesOwn && counts == _counted)
      Input::FeedMouseMovement({static_cast<float>(counts[0]), static_cast<float>(-counts[1])});
  }

 private:
  Counts _counts{}, _counted{};
  Time _time = 0;
  int _device = 0;
  int _alike = 0;
};

thread_local Movements movements;

/// Messages of the system are read here and go no further.
int Filter(void*, SDL_Event* event) {
  if (event->type == SDL_MOUSEMOTION) movements.Take(event->motion);
  if (event->type != SDL_SYSWMEVENT) return 1;
  const SDL_SysWMmsg& message = *event->syswm.msg;
  if (message.subsystem != SDL_SYSWM_X11 || !SDL_GetRelativeMouseMode()) return 0;
  const XGenericEventCookie& cookie = message.msg.x11.event.xcookie;
  if (cookie.type == GenericEvent && cookie.evtype == XI_RawMotion && cookie.data)
    movements.Take(*static_cast<const XIRawEvent*>(cookie.data));
  return 0;
}

}  // namespace

void CountDroppedMovements() {
  SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
  SDL_SetEventFilter(&Filter, nullptr);
}
