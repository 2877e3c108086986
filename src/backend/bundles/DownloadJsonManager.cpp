/*
 * Downloads a list of text files through a DownloadQueue, stores each text and answers its
 * callback. Once per frame at most one new request is started and the finished ones are sorted
 * into stored, queued again or given up. Successes and failures move the limit of the queue, and
 * failures at a limit of one are told as an error.
 */
#include "backend/bundles/DownloadJsonManager.h"

#include <algorithm>

#include "backend/bundles/DownloadQueue.h"
#include "engine/http/Http.h"
#include "foundation/storage/ZAVStorage.h"

thread_local Event<> DownloadJsonManager::OnErrorDownload;
thread_local Event<> DownloadJsonManager::OnSuccessDownload;

namespace {

struct Download {
  JsonSettings file;
  // Null while the file waits; set when the queue lets it go.
  std::shared_ptr<HttpRequest> request;
};

bool IsMandatory(const Download& download) { return download.file.mandatoryForDownload; }

void Answer(const JsonSettings& file, bool hasSucceeded, const std::string& text) {
  if (file.callback) file.callback(hasSucceeded, text);
}

}  // namespace

Routine DownloadJsonManager::DownloadJsons(std::vector<JsonSettings> files) {
  DownloadQueue<Download> waiting;
  for (JsonSettings& file : files) waiting.Add({std::move(file), nullptr});

  std::vector<Download> running;
  while (!waiting.IsEmpty() || !running.empty()) {
    if (std::optional<Download> next = waiting.Next(running.size())) {
      next->request = Http::Get(next->file.url);
      running.push_back(*std::move(next));
    }
    for (std::size_t i = 0; i < running.size();) {
      if (!running[i].request->isDone) {
        ++i;
        continue;
      }
      Download done = std::move(running[i]);
      running.erase(running.begin() + i);
      if (done.request->HasSucceeded()) {
        // Stored before the callback runs, so that the callback finds the new text in the store.
        ZAVStorage::Set<std::string>(done.file.keySave, done.request->body);
        Answer(done.file, true, done.request->body);
        OnSuccessDownload();
        waiting.SpeedUp();
        continue;
      }
      // With numberOfAttempts 3 the failures leave 2, 1 and 0, so the third one gives up; 0
      // becomes -1 and gives up after one request. A copy is queued, as the file is still looked
      // at below.
      if (--done.file.numberOfAttempts >= 1 || IsMandatory(done)) waiting.AddFailed(done);
      else Answer(done.file, false, "");
      if (waiting.SlowDown()) continue;
      OnErrorDownload();
      // From the starting limit of 5, four failures in a row lead to 1 and the fifth comes here.
      // The routine then ends even if optional files still wait; a mandatory one keeps it going.
      if (!IsMandatory(done) && !waiting.Any(IsMandatory) && std::ranges::none_of(running, IsMandatory)) co_return;
    }
    co_await NextFrame();
  }
}
