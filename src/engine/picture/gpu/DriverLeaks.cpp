#if __has_feature(address_sanitizer)

/// The software driver and the desktop's message bus keep some memory until the process ends. That is no leak of ours.
extern "C" const char* __lsan_default_suppressions() { return "leak:swrast_dri.so\nleak:libdbus"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

#endif
