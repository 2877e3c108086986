/*
 * Registers a component that describes no fields, and defines its per-thread instance.
 */
#include "world/TreesFadeDistanceChanger.h"

#include "engine/core/Describe.h"

DESCRIBE(TreesFadeDistanceChanger, Component) {}

thread_local Ref<TreesFadeDistanceChanger> TreesFadeDistanceChanger::instance;
