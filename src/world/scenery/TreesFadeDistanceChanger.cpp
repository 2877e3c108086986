#include "world/scenery/TreesFadeDistanceChanger.h"

#include "engine/core/content/Describe.h"

DESCRIBE(TreesFadeDistanceChanger, Component) {}

thread_local Ref<TreesFadeDistanceChanger> TreesFadeDistanceChanger::instance;
