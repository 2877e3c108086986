/*
 * Registers VideoAdWrapper and defines its shared instance, one per thread.
 */
#include "store/VideoAdWrapper.h"

#include "engine/core/Describe.h"

DESCRIBE(VideoAdWrapper, Component) {}

thread_local Ref<VideoAdWrapper> VideoAdWrapper::instance;
