/*
 * Notes each scheduled or cancelled notice and hands out ids from 1 upwards for each thread,
 * without keeping the notices themselves.
 */
#include "engine/outside/Notifications.h"

#include "engine/outside/OutsideServices.h"

namespace {

thread_local int lastNotification = 0;

}  // namespace

int Notifications::Schedule(const Notification& notification) {
  OutsideServices::Note("notifications: ", ++lastNotification, " in ", notification.seconds,
                        " s: ", notification.title);
  return lastNotification;
}

void Notifications::Cancel(int id) { OutsideServices::Note("notifications: cancel ", id); }
