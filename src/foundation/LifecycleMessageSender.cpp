/*
 * Defines the six lifecycle events, one set for each thread, so listeners hear only senders on
 * their own thread.
 */
#include "foundation/LifecycleMessageSender.h"

#include "engine/core/Describe.h"

DESCRIBE(LifecycleMessageSender, Component) {}

thread_local Event<> LifecycleMessageSender::onAwake, LifecycleMessageSender::onEnable, LifecycleMessageSender::onStart,
    LifecycleMessageSender::onUpdate, LifecycleMessageSender::onDisable, LifecycleMessageSender::onDestroy;
