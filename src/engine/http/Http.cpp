/*
 * Starts web requests and brings their answers back to the game's thread. Start lists a request
 * together with its transfer, then gives the transfer to the carrier or to the thread of
 * Transfers. Step later copies progress and answer from the transfer into the request, so that the
 * caller's object changes nowhere else. The list holds the request weakly: letting go of it is how
 * a caller cancels.
 */
#include "engine/http/Http.h"

#include <arpa/inet.h>

#include <algorithm>
#include <chrono>
#include <optional>
#include <thread>

#include "engine/http/HttpForm.h"
#include "engine/http/Transfers.h"

namespace {

struct Running {
  std::weak_ptr<HttpRequest> request;
  std::shared_ptr<Transfer> transfer;
};

struct HttpState {
  std::vector<Running> running;
  ServiceAddress server;
  std::function<void(Transfer&)> carrier;
  std::optional<Transfers> transfers;  // its thread starts with the first request
};
thread_local HttpState http;

bool IsThisMachine(const std::string& host) {
  in_addr address;
  if (inet_pton(AF_INET, host.c_str(), &address) == 1) return ntohl(address.s_addr) >> 24 == 127;
  return host == "localhost" || host == "[::1]";
}

std::shared_ptr<HttpRequest> Start(const std::string& address, std::optional<std::string> post, HttpOptions options) {
  const auto transfer = std::make_shared<Transfer>(address, std::move(post), std::move(options));
  const auto request = std::make_shared<HttpRequest>();
  // Listed before the check below, so that a refused request also gets its error from Step, like
  // any other failure.
  http.running.push_back({request, transfer});
  const std::string host = transfer->PlainHost();
  if (!host.empty() && !IsThisMachine(host) && host != http.server.host) {
    transfer->Fail(host + " may only be asked over https");
    return request;
  }
  if (http.carrier) {
    http.carrier(*transfer);
    return request;
  }
  if (!http.transfers) http.transfers.emplace();
  http.transfers->Add(transfer);
  return request;
}

}  // namespace

std::shared_ptr<HttpRequest> Http::Get(const std::string& address, HttpOptions options) {
  return Start(address, std::nullopt, std::move(options));
}

std::shared_ptr<HttpRequest> Http::Post(const std::string& address, const HttpForm& form, HttpOptions options) {
  options.headers.emplace_back("Content-Type", "application/x-www-form-urlencoded");
  return Start(address, form.Body(), std::move(options));
}

std::shared_ptr<HttpRequest> Http::Post(const std::string& address, std::string body, HttpOptions options) {
  return Start(address, std::move(body), std::move(options));
}

void Http::SetServer(ServiceAddress address) { http.server = std::move(address); }

std::string Http::Server() { return http.server.Web(); }

void Http::SetCarrier(std::function<void(Transfer&)> carrier) { http.carrier = std::move(carrier); }

void Http::Step() {
  std::erase_if(http.running, [](const Running& running) {
    Transfer& transfer = *running.transfer;
    const auto request = running.request.lock();
    if (!request) {
      // The thread has its own share of the transfer, so it outlives this entry; the flag makes
      // curl's progress callback end it.
      transfer.isAbandoned = true;
      return true;
    }
    request->progress = transfer.progress;
    // The thread sets this flag last. Once it is seen, the fields below are written no more and
    // can be moved out without a lock.
    if (!transfer.isFinished) return false;
    request->status = transfer.status;
    request->error = std::move(transfer.error);
    request->body = std::move(transfer.answer);
    request->isDone = true;
    return true;
  });
}

void Http::Quit(const std::function<void()>& ending) {
  using namespace std::chrono_literals;
  // Only requests that the ending itself adds are waited for. Counting from here holds as long as
  // the ending takes nothing off the list, as Step would.
  const auto before = static_cast<std::ptrdiff_t>(http.running.size());
  ending();
  if (!http.transfers) return;
  const auto isUnderWay = [](const Running& last) { return !last.transfer->isFinished; };
  const auto latest = std::chrono::steady_clock::now() + 1s;
  while (std::any_of(http.running.begin() + before, http.running.end(), isUnderWay) &&
         std::chrono::steady_clock::now() < latest)
    std::this_thread::sleep_for(10ms);
}
