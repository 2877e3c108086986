#include "store/offers/EventX3Manager.h"

#include "engine/core/content/Describe.h"

DESCRIBE(EventX3Manager, Component) {}

thread_local Ref<EventX3Manager> EventX3Manager::Instance;
thread_local Event<> EventX3Manager::EventX3Updated;
