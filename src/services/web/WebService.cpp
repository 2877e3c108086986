#include "services/web/WebService.h"

#include <httplib.h>

#include <chrono>
#include <semaphore>
#include <stdexcept>

#include "engine/core/Log.h"
#include "services/backend/Backend.h"
#include "services/web/ServedFiles.h"

namespace {

constexpr std::size_t largestPost = 64 << 10;
constexpr int mostPerSecond = 200;  // from one address

/// While it is full nobody else is let in: the system holds some back and refuses the rest.
class BoundedQueue : public httplib::TaskQueue {
 public:
  void enqueue(std::function<void()> task) override {
    _places.acquire();
    _threads.enqueue([this, task = std::move(task)] {
      task();
      _places.release();
    });
  }
  void shutdown() override { _threads.shutdown(); }

 private:
  std::counting_semaphore<> _places{200};
  httplib::ThreadPool _threads{8};
};

/// Counts the requests of each address in the second that runs.
class RateLimit {
 public:
  bool Allows(const std::string& address) {
    const std::lock_guard lock(_mutex);
    const auto now = std::chrono::floor<std::chrono::seconds>(std::chrono::steady_clock::now());
    if (std::exchange(_second, now) != now) _counts.clear();
    return ++_counts[address] <= mostPerSecond;
  }

 private:
  std::mutex _mutex;
  std::chrono::time_point<std::chrono::steady_clock, std::chrono::seconds> _second;
  std::map<std::string, int> _counts;
};

}  // namespace

struct WebService::Host {
  Host(Backend& backend, ServedFiles& files) {
    server.new_task_queue = [] { return new BoundedQueue; };
    server.set_payload_max_length(largestPost);
    server.set_keep_alive_max_count(1);  // a kept connection would hold a thread
    // The default would share the port with another server.
    server.set_socket_options([](int socket) {
      const int yes = 1;
      setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    server.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
      if (limit.Allows(request.remote_addr)) return httplib::Server::HandlerResponse::Unhandled;
      response.status = 429;
      return httplib::Server::HandlerResponse::Handled;
    });

    // The default tells the caller what failed, with the names of files.
    server.set_exception_handler([](const httplib::Request&, httplib::Response& response, std::exception_ptr failure) {
      response.status = 500;
      try {
        std::rethrow_exception(failure);
      } catch (const std::exception& what) {
        Log::Error("A file could not be served: ", what.what());
      }
    });

    const auto act = [&backend](const httplib::Request& request, httplib::Response& response) {
      const Backend::Answer answer = backend.Act(request.body, request.get_header_value("Authorization"));
      response.status = answer.status;
      response.set_content(answer.text, "text/plain");
    };
    server.Post("/ravlo/action.php", act);
    server.Post("/tessergrad/action.php", act);
    server.Post("/get_files_info.php", [&files](const httplib::Request& request, httplib::Response& response) {
      Send(response, files.List(request.body), 400);
    });
    server.Get("/.*", [&files](const httplib::Request& request, httplib::Response& response) {
      Send(response, files.Read(request.path), 404);
    });
  }

  static void Send(httplib::Response& response, std::optional<std::string> content, int statusWithout) {
    response.status = content ? 200 : statusWithout;
    if (content) response.set_content(*std::move(content), "application/octet-stream");
  }

  httplib::Server server;
  RateLimit limit;
  std::thread thread;
};

WebService::WebService(const std::string& host, uint16_t port, Backend& backend, ServedFiles& files)
    : _host(std::make_unique<Host>(backend, files)) {
  if (!_host->server.bind_to_port(host.c_str(), port))
    throw std::runtime_error(Join("port ", port, " of ", host, " is taken"));
  _host->thread = std::thread([host = _host.get()] { host->server.listen_after_bind(); });
  while (!_host->server.is_running()) std::this_thread::yield();
}

WebService::~WebService() {
  _host->server.stop();
  _host->thread.join();
}
