#include "store/adverts/VideoAdWrapper.h"

#include "engine/core/content/Describe.h"

DESCRIBE(VideoAdWrapper, Component) {}

thread_local Ref<VideoAdWrapper> VideoAdWrapper::instance;
