/*
 * Gives the game a web server in two ways. TestWeb runs a real HTTP server on this machine, which
 * answers on threads of its own from a table that the test fills. AnswerWith needs no socket: it
 * hands a transfer straight to the services' code and writes the reply into it. The other helpers
 * step the game until an answer from another thread has arrived.
 */
#include "support/TestWeb.h"

#include <httplib.h>

#include <map>
#include <mutex>
#include <thread>

#include "backend/config/JSONManager.h"
#include "engine/http/Http.h"
#include "engine/http/Transfers.h"
#include "services/web/WebService.h"
#include "support/GameTest.h"

struct TestWeb::Host {
  Host() {
    const auto answer = [this](const httplib::Request& request, httplib::Response& response) {
      // Take returns a copy and gives up the lock, so a silent reply waits here without blocking
      // Answer, Asked or other requests.
      const Reply reply = Take(request);
      while (reply.isSilent && !isEnding) std::this_thread::sleep_for(std::chrono::milliseconds(5));
      response.status = reply.status;
      if (!reply.isCut) return response.set_content(reply.body, "text/plain");
      // The full length is announced but only half is written, and false then breaks off: of 8
      // bytes the game gets 4.
      const auto half = [body = reply.body](std::size_t, std::size_t, httplib::DataSink& out) {
        out.write(body.data(), body.size() / 2);
        return false;
      };
      response.set_content_provider(reply.body.size(), "text/plain", half);
    };
    server.Get("/.*", answer);
    server.Post("/.*", answer);
    // One request for each connection, so that no idle one keeps a server thread busy.
    server.set_keep_alive_max_count(1);
    // Bound before the thread starts, so that At and Address know the port as soon as the
    // constructor returns.
    port = server.bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();
  }
  ~Host() {
    // Must come before the join: the server waits for its handlers, and a silent one leaves its
    // loop only through this flag.
    isEnding = true;
    server.stop();
    thread.join();
  }

  Reply Take(const httplib::Request& request) {
    const std::lock_guard lock(mutex);
    // Noted before the lookup, so that requests answered with 404 show up in Asked too.
    asked.push_back({request.path, request.body, request.get_header_value("Authorization")});
    const auto reply = replies.find(request.path);
    return reply == replies.end() ? Reply{.status = 404} : reply->second;
  }

  httplib::Server server;
  int port = 0;
  std::atomic<bool> isEnding = false;
  std::mutex mutex;
  std::map<std::string, Reply> replies;
  std::vector<Request> asked;
  std::thread thread;
};

TestWeb::TestWeb() : _host(std::make_unique<Host>()) {}
TestWeb::~TestWeb() = default;

void TestWeb::Answer(const std::string& path, Reply reply) {
  const std::lock_guard lock(_host->mutex);
  _host->replies[path] = std::move(reply);
}

std::vector<TestWeb::Request> TestWeb::Asked() const {
  const std::lock_guard lock(_host->mutex);
  return _host->asked;
}

std::string TestWeb::At(const std::string& path) const { return Join("http://127.0.0.1:", _host->port, path); }

ServiceAddress TestWeb::Address() const { return {.port = static_cast<uint16_t>(_host->port)}; }

// Gives up after 10,000 steps, at least ten seconds of real time. The condition is evaluated once
// more at the end, so it must bear being asked again after it has held.
bool Await(const std::function<bool()>& condition) {
  for (int i = 0; i < 10'000 && !condition(); ++i) {
    Steps(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return condition();
}

void ComeBackAt(TestWeb& web, int time) {
  web.Answer("/tessergrad/action.php", {.body = ToText(time)});
  Frame::Pause();
  Frame::Resume();
  ASSERT_TRUE(Await([] { return JSONManager::Instance().ServerTimeLoad(); }));
}

void Finish(const std::shared_ptr<HttpRequest>& request) {
  ASSERT_TRUE(Await([&] { return request->isDone; }));
}

void AnswerWith(Transfer& transfer, Backend& backend, ServedFiles& files) {
  const std::string server = Http::Server();
  if (!transfer.address.starts_with(server)) return transfer.Fail("the server cannot be reached");
  const std::string path = transfer.address.substr(server.size() - 1);
  WebService::Request request{path.substr(0, path.find('?')), transfer.post};
  for (const auto& [name, value] : transfer.options.headers)
    if (name == "Authorization") request.authorization = value;
    else if (name == "X-Player") request.player = value;

  const WebService::Reply reply = WebService::Answer(request, backend, files);
  transfer.status = reply.status;
  if (reply.body) transfer.answer = reply.body->View();
  transfer.progress = 1;
  transfer.isFinished = true;
}
