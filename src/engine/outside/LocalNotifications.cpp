/*
 * Keeps scheduled notices in a map by id, so that they can be looked at or cancelled. No time is
 * counted here: a notice stays until Cancel or CancelAll takes it out, even when its delay is
 * over.
 */
#include "engine/outside/LocalNotifications.h"

#include "engine/outside/OutsideServices.h"

namespace {

struct LocalNotificationsState {
  std::map<int, LocalNotification> waiting;
  int lastId = 0;
};
thread_local LocalNotificationsState localNotifications;

}  // namespace

int LocalNotifications::Schedule(LocalNotification notification) {
  OutsideServices::Note("notifications: ", notification.title, " in ", notification.delay, " s");
  // Ids begin at 1 and go on after a cancellation, so an old id never hits a newer notice.
  const int id = ++localNotifications.lastId;
  localNotifications.waiting.emplace(id, std::move(notification));
  return id;
}

void LocalNotifications::Cancel(int id) { localNotifications.waiting.erase(id); }
void LocalNotifications::CancelAll() { localNotifications.waiting.clear(); }
const std::map<int, LocalNotification>& LocalNotifications::Waiting() { return localNotifications.waiting; }
