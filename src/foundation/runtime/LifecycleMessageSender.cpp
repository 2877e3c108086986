/*
 * Defines the shared events, one set for each thread, so subscribers hear only the senders running
 * on their own thread.
 */
#include "foundation/runtime/LifecycleMessageSender.h"

#include "engine/core/content/Describe.h"

DESCRIBE(LifecycleMessageSender, Component) {}

thread_local Event<> LifecycleMessageSender::onAwake, LifecycleMessageSender::onEnable, LifecycleMessageSender::onStart,
    LifecycleMessageSender::onUpdate, LifecycleMessageSender::onDisable, LifecycleMessageSender::onDestroy;
