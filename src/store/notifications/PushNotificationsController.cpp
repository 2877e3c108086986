/*
 * Schedules local notifications when the game is paused and withdraws them when it returns. Start
 * fills the list of reminders; OnPause asks each whether it is needed, hands its time and texts to
 * the device and keeps the returned ids for the next withdrawal. The steps are noted in a log that
 * Wake loads and a pause stores.
 */
#include "store/notifications/PushNotificationsController.h"

#include <utility>

#include "engine/core/content/Describe.h"
#include "engine/outside/LocalNotifications.h"
#include "engine/text/Json.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/storage/ZAVStorage.h"
#include "missions/weekly/WeeklyQuestNotification.h"
#include "progression/adverts/AdChestNotification.h"

DESCRIBE(PushNotificationsController, Component) {}

// --- The log ---

namespace {

constexpr std::string_view LOGGER_KEY = "PushNotificationsLog_Key";

}  // namespace

PushNotificationsLogger PushNotificationsLogger::Load() {
  PushNotificationsLogger logger;
  const std::optional<Json> stored = ReadJson(ZAVStorage::Get<std::string>(LOGGER_KEY));
  // Nothing stored, unreadable text and JSON of another shape all give an empty log.
  if (!stored || !stored->is_object() || !stored->contains("logs") || !stored->at("logs").is_array()) return logger;
  // Loading goes through Add, so a longer stored list shrinks to its newest 200 lines.
  for (const Json& line : stored->at("logs"))
    if (line.is_string()) logger.Add(line.get<std::string>());
  return logger;
}

void PushNotificationsLogger::Add(std::string line) {
  constexpr std::size_t mostLines = 200;
  // The oldest line makes way: the 201st pushes out the first. Testing for equality is enough
  // because lines come in here one at a time.
  if (logs.size() == mostLines) logs.erase(logs.begin());
  logs.push_back(std::move(line));
}

void PushNotificationsLogger::Store() const {
  ZAVStorage::Set<std::string>(LOGGER_KEY, WriteJson({{"logs", logs}}), true);
}

// --- Reminders ---

void PushNotificationsController::Wake() {
  _logger = PushNotificationsLogger::Load();
  _logger.Add("start application");
}

void PushNotificationsController::Start() {
  _notifications.push_back(std::make_unique<AdChestNotification>());
  _notifications.push_back(std::make_unique<WeeklyQuestNotification>());
  // The ids are kept in memory only, so what an earlier run scheduled can't be cancelled one by
  // one.
  LocalNotifications::CancelAll();  // of earlier runs
  _logger.Add("remove all notifications");
}

void PushNotificationsController::OnPause(bool isPaused) {
  // This comes before the test, so two pauses in a row do not schedule the same reminder twice.
  RemoveNotifications();
  if (!isPaused) return;
  for (const auto& reminder : _notifications)
    if (reminder->NeedNotify()) AddNotification(reminder->GetTime(), reminder->GetTitle(), reminder->GetText());
  // Lines that are added after a pause reach the storage only with the next one.
  _logger.Store();
}

void PushNotificationsController::AddNotification(int time, const std::string& title, const std::string& text) {
  const int id = LocalNotifications::Schedule({.delay = time, .title = title, .text = text});
  _notificationIds.push_back(id);
  _logger.Add(Join("add notifications: ", id, " ", ZAVExtensions::SecondsToTimeShort(time), " ", title));
}

void PushNotificationsController::RemoveNotifications() {
  // The exchange empties the member before the loop, so an id is cancelled once and a second call
  // finds nothing to do.
  for (const int id : std::exchange(_notificationIds, {})) {
    LocalNotifications::Cancel(id);
    _logger.Add(Join("remove notifications: ", id));
  }
}
