/*
 * Fetches a text and hands it to a callback, with a stored copy as the substitute when the request
 * fails. StartDownload lets the shared runner carry the routine, while Download can be run by the
 * caller.
 */
#include "backend/config/JsonDownloader.h"

#include "engine/http/Http.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/ZAVStorage.h"

void JsonDownloader::StartDownload(const std::string& serverPath, float attemptTime, const std::string& jsonKey,
                                   CallBack callBack) {
  CoroutineRunner::Instance().StartRoutine(Download(serverPath, attemptTime, jsonKey, std::move(callBack)));
}

Routine JsonDownloader::Download(std::string serverPath, float attemptTime, std::string jsonKey, CallBack callBack,
                                 std::function<void(float)> onUpdate) {
  const auto request = Http::Get(serverPath);
  for (int seconds = 0; !request->isDone;) {
    if (onUpdate) onUpdate(request->progress);
    if (attemptTime == 0) {
      co_await NextFrame();
      continue;
    }
    // The limit is checked once a second and must be exceeded: with 3, the routine gives up after
    // four waits. The callback then gets an empty text even if a copy exists.
    if (seconds > attemptTime) {
      callBack(false, "");
      co_return;
    }
    co_await Seconds(1);
    ++seconds;
  }
  if (!jsonKey.empty() && request->HasSucceeded()) ZAVStorage::Set<std::string>(jsonKey, request->body);
  if (request->HasSucceeded()) callBack(true, request->body);
  else callBack(false, jsonKey.empty() ? "" : ZAVStorage::Get<std::string>(jsonKey));
}
