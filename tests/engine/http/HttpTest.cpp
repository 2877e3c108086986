#include <httplib.h>

#include "engine/core/Routine.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "support/GameTest.h"

namespace {

/// A web server that answers as the tests need it.
class OddServer {
 public:
  OddServer() {
    _server.Post("/echo", [](const httplib::Request& request, httplib::Response& answer) {
      answer.set_content(request.get_header_value("Authorization") + "|" + request.body, "text/plain");
    });
    _server.Get("/large", [](const auto&, httplib::Response& answer) {
      answer.set_content(std::string(100'000, '\0'), "application/octet-stream");
    });
    _server.Get("/silent", [this](const auto&, httplib::Response&) {
      while (!_isEnding) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    });
    _port = _server.bind_to_any_port("127.0.0.1");
    _thread = std::thread([this] { _server.listen_after_bind(); });
    while (!_server.is_running()) std::this_thread::yield();
  }
  ~OddServer() {
    _isEnding = true;
    _server.stop();
    _thread.join();
  }
  std::string At(const std::string& path) const { return Join("http://127.0.0.1:", _port, path); }

 private:
  httplib::Server _server;
  int _port = 0;
  std::atomic<bool> _isEnding = false;
  std::thread _thread;
};

void Finish(const std::shared_ptr<HttpRequest>& request) {
  for (int i = 0; i < 10'000 && !request->isDone; ++i) {
    Steps(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  ASSERT_TRUE(request->isDone);
}

GAME_TEST(Http, PostsAFormAndItsHeaders) {
  const OddServer server;
  HttpForm form;
  form.Add("action", "create_player").Add("name", "Юра & Co+").Add("rank", 7);
  const auto request = Http::Post(server.At("/echo"), form, {.headers = {{"Authorization", "abc"}}});
  EXPECT_FALSE(request->isDone);
  EXPECT_EQ(request->status, -1);
  Finish(request);
  EXPECT_TRUE(request->HasSucceeded()) << request->error;
  EXPECT_EQ(request->body, "abc|" + form.Body());
  const HttpForm::Fields fields{{"action", "create_player"}, {"name", "Юра & Co+"}, {"rank", "7"}};
  EXPECT_EQ(HttpForm::Read(form.Body()), fields);
}

Routine Load(std::string address, int* size) {
  const auto request = Http::Get(address);
  co_await request;
  *size = static_cast<int>(request->body.size());
}

GAME_TEST(Http, ARoutineWaitsForBytes) {
  const OddServer server;
  int size = 0;
  const RoutineHandle routine = Routines::Start(nullptr, Load(server.At("/large"), &size));
  for (int i = 0; i < 10'000 && routine.IsRunning(); ++i) {
    Steps(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_EQ(size, 100'000);
}

GAME_TEST(Http, TellsWhyThereIsNoAnswer) {
  const OddServer server;
  const auto missing = Http::Get(server.At("/missing"));
  const auto large = Http::Get(server.At("/large"), {.sizeLimit = 99'999});
  const auto silent = Http::Get(server.At("/silent"), {.silenceLimit = 1});
  const auto closed = Http::Get("http://127.0.0.1:1/");
  const auto open = Http::Get("http://127.example.com/");  // unencrypted, to another machine
  const auto file = Http::Get("file:///etc/hostname");
  EXPECT_FALSE(open->isDone);  // never inside the call
  for (const auto& request : {missing, large, silent, closed, open, file}) {
    Finish(request);
    EXPECT_FALSE(request->HasSucceeded());
    EXPECT_EQ(request->error.empty(), request == missing) << request->error;
  }
  EXPECT_EQ(missing->status, 404);
  EXPECT_EQ(silent->status, -1);
  EXPECT_EQ(large->error, "the answer is too large");
  EXPECT_EQ(open->error, "127.example.com may only be asked over https");
}

GAME_TEST(Http, AGameEndsWithoutWaitingForAnswers) {
  const OddServer server;
  Http::Get(server.At("/silent"));
  const auto kept = Http::Get(server.At("/silent"));
  Steps(3);
}

}  // namespace
