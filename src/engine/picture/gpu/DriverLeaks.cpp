#include "engine/picture/gpu/DriverLeaks.h"

#if __has_feature(address_sanitizer)

#include <sanitizer/lsan_interface.h>

/// What the software driver and the desktop's message bus keep elsewhere.
extern "C" const char* __lsan_default_suppressions() { return "leak:swrast_dri.so\nleak:libdbus"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

DriverLeaks::DriverLeaks() { __lsan_disable(); }
DriverLeaks::~DriverLeaks() { __lsan_enable(); }

#else

DriverLeaks::DriverLeaks() = default;
DriverLeaks::~DriverLeaks() = default;

#endif
