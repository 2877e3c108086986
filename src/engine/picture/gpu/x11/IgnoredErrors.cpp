/*
 * Silences Xlib errors while an object lives by swapping the handler, then puts the former one
 * back.
 */
#include "engine/picture/gpu/x11/IgnoredErrors.h"

#include <X11/Xlib.h>

thread_local static XErrorHandler before;

IgnoredErrors::IgnoredErrors() {
  before = XSetErrorHandler([](Display*, XErrorEvent*) { return 0; });
}
IgnoredErrors::~IgnoredErrors() { XSetErrorHandler(before); }
