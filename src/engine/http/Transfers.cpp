/*
 * Carries out web requests with curl on one thread beside the game. Add puts a transfer into a
 * queue and wakes the thread; Loop makes a Handle of it, lets curl work on all of them together
 * and finishes those that are done. The mutex guards only the queue, as the handles belong to the
 * thread until it is joined. Results pass to the game through isFinished, which has to be set
 * after everything else.
 */
#include "engine/http/Transfers.h"

#include <curl/curl.h>

#include <algorithm>
#include <new>

std::string Transfer::PlainHost() const {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), &curl_url_cleanup);
  const auto part = [&](CURLUPart which) {
    char* text = nullptr;
    if (curl_url_get(parts.get(), which, &text, 0) != CURLUE_OK) return std::string();
    std::string copy = text;
    // The text is curl's own allocation, so it is copied and given back to curl.
    curl_free(text);
    return copy;
  };
  if (curl_url_set(parts.get(), CURLUPART_URL, address.c_str(), 0) != CURLUE_OK) return "";
  return part(CURLUPART_SCHEME) == "https" ? "" : part(CURLUPART_HOST);
}

void Transfer::Fail(std::string why) {
  // The reason comes before the flag: the game may take it as soon as the flag is set.
  error = std::move(why);
  isFinished = true;
}

/// The library's side of a transfer.
struct Transfers::Handle {
  explicit Handle(std::shared_ptr<Transfer> which) : transfer(std::move(which)), easy(curl_easy_init()) {
    if (!easy) throw std::bad_alloc();
    const HttpOptions& options = transfer->options;
    curl_easy_setopt(easy, CURLOPT_URL, transfer->address.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    // An empty proxy turns off even one that the environment names, so an unencrypted request goes
    // straight to its host.
    if (!transfer->PlainHost().empty()) curl_easy_setopt(easy, CURLOPT_PROXY, "");
    // Keeps curl from using signals for its timeouts, which does not go together with several
    // threads.
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, message);
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, long(options.silenceLimit));
    // Together with the next line: less than one byte per second for that long ends the transfer.
    // There is no limit for the whole, so a slow but steady download goes on.
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, long(options.silenceLimit));
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Handle::Write);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, &Handle::Progress);
    curl_easy_setopt(easy, CURLOPT_XFERINFODATA, this);
    if (transfer->post) {
      curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer->post->size()));
      // Curl does not copy these bytes. They stay valid because the handle shares the transfer,
      // whose post is const.
      curl_easy_setopt(easy, CURLOPT_POSTFIELDS, transfer->post->data());
    }
    headers = curl_slist_append(headers, "Expect:");  // else large posts wait for a permission
    for (const auto& [name, value] : options.headers)
      headers = curl_slist_append(headers, (name + ": " + value).c_str());
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
  }
  ~Handle() {
    curl_easy_cleanup(easy);
    curl_slist_free_all(headers);
  }

  static size_t Write(const char* bytes, size_t, size_t size, void* self) {
    Handle& handle = *static_cast<Handle*>(self);
    std::string& answer = handle.transfer->answer;
    // Checked before appending, so the answer does not grow past the limit; one of exactly that
    // size still passes. Returning 0 makes curl stop with an error, which Finish words by this
    // flag.
    handle.isTooLarge = std::ssize(answer) + int64_t(size) > handle.transfer->options.sizeLimit;
    if (handle.isTooLarge) return 0;
    answer.append(bytes, size);
    return size;
  }

  static int Progress(void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
    Transfer& transfer = *static_cast<Handle*>(self)->transfer;
    // The total is 0 while the length is unknown; progress then stays where it is until Finish
    // sets it to 1.
    if (total > 0) transfer.progress = std::min(float(now) / float(total), 1.0f);
    return transfer.isAbandoned;  // ends it
  }

  void Finish(CURLcode result) {
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    if (status > 0) transfer->status = static_cast<int>(status);
    // This says only that an answer came whole. A 404 ends here too, without an error, and shows
    // in the status.
    if (result == CURLE_OK) {
      transfer->progress = 1;
      transfer->isFinished = true;
    } else {
      transfer->Fail(isTooLarge ? "the answer is too large" : *message ? message : curl_easy_strerror(result));
    }
  }

  const std::shared_ptr<Transfer> transfer;
  CURL* const easy;
  curl_slist* headers = nullptr;
  bool isTooLarge = false;
  char message[CURL_ERROR_SIZE] = "";
};

Transfers::Transfers() {
  // Curl's global part is set up once per process, however many games have a Transfers of their
  // own.
  static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT);
  _multi = isReady == CURLE_OK ? curl_multi_init() : nullptr;
  if (!_multi) throw std::bad_alloc();
  _thread = std::thread([this] { Loop(); });
}

Transfers::~Transfers() {
  // The flag goes before the wake-up, else the thread could go back to sleep for up to a second.
  // The handles may be touched only after the join, and have to leave curl's multi handle before
  // either is destroyed.
  _isEnding = true;
  curl_multi_wakeup(_multi);
  _thread.join();
  for (const auto& handle : _handles) curl_multi_remove_handle(_multi, handle->easy);
  _handles.clear();
  curl_multi_cleanup(_multi);
}

void Transfers::Add(std::shared_ptr<Transfer> transfer) {
  {
    const std::lock_guard lock(_mutex);
    _new.push_back(std::move(transfer));
  }
  curl_multi_wakeup(_multi);
}

void Transfers::Loop() {
  while (!_isEnding) {
    StartNew();
    int running = 0;
    curl_multi_perform(_multi, &running);
    FinishDone();
    // Sleeps until there is traffic, a wake-up or a second has passed. A wake-up that comes before
    // the poll is not lost: it makes the poll return at once.
    curl_multi_poll(_multi, nullptr, 0, 1000, nullptr);
  }
}

void Transfers::StartNew() {
  std::vector<std::shared_ptr<Transfer>> added;
  {
    const std::lock_guard lock(_mutex);
    // The lock is held just for the swap, so Add does not wait while handles are made.
    added.swap(_new);
  }
  for (auto& transfer : added) {
    _handles.push_back(std::make_unique<Handle>(std::move(transfer)));
    curl_multi_add_handle(_multi, _handles.back()->easy);
  }
}

void Transfers::FinishDone() {
  int left = 0;
  while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
    const auto done =
        std::ranges::find(_handles, message->easy_handle, [](const auto& handle) { return handle->easy; });
    // Read before the handle is removed, as the message does not survive that.
    const CURLcode result = message->data.result;
    curl_multi_remove_handle(_multi, (*done)->easy);
    (*done)->Finish(result);
    _handles.erase(done);
  }
}
