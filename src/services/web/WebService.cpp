/*
 * Runs a web server on a thread of its own and leads each request to the files or to the backend.
 * Host turns what the library received into a Request, Answer picks the destination by method and
 * path, and Host sends the Reply back. Requests are answered on several threads at once, and the
 * backend and the files are held by reference, so both must outlive the service.
 */
#include "services/web/WebService.h"

#include <thread>

#include "engine/core/Log.h"
#include "services/backend/Backend.h"
#include "services/rooms/RoomService.h"
#include "services/web/BoundedServer.h"
#include "services/web/ServedFiles.h"

namespace {

WebService::Reply ReplyWith(std::optional<std::string> content, int statusWithout) {
  if (!content) return {statusWithout};
  return {200, std::make_shared<HeldBytes>(std::move(*content))};
}

}  // namespace

WebService::Reply WebService::Answer(const Request& request, Backend& backend, ServedFiles& files) {
  if (!request.post) {
    auto content = files.Read(request.path);
    // Braces evaluate from left to right, so the status is chosen before content is moved away.
    return {content ? 200 : 404, std::move(content)};
  }
  if (request.path == "/get_files_info.php") return ReplyWith(files.List(*request.post), 400);
  if (request.path != "/ravlo/action.php" && request.path != "/tessergrad/action.php") return {404};
  Backend::Answer answer = backend.Act(*request.post, request.authorization, request.player, request.address);
  return {answer.status, std::make_shared<HeldBytes>(std::move(answer.text))};
}

struct WebService::Host {
  Host(Backend& backend, ServedFiles& files) {
    // The default would share the port with another server.
    server.set_socket_options([](int socket) {
      const int yes = 1;
      setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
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

    const auto answer = [&backend, &files](const httplib::Request& request, httplib::Response& response) {
      // A POST with an empty body still holds a value here, so Answer does not take it for a
      // download.
      const auto post = request.method == "POST" ? std::optional(request.body) : std::nullopt;
      const Reply reply = Answer({request.path, post, request.get_header_value("Authorization"),
                                  request.get_header_value("X-Player"), request.remote_addr},
                                 backend, files);
      response.status = reply.status;
      if (!reply.body || reply.body->View().empty()) return;
      // The bytes are sent after this handler has returned; the captured pointer keeps them alive
      // until then.
      response.set_content_provider(reply.body->View().size(),
                                    request.path.ends_with(".html") ? "text/html" : "application/octet-stream",
                                    [body = reply.body](size_t from, size_t count, httplib::DataSink& sink) {
                                      return sink.write(body->View().data() + from, count);
                                    });
    };
    server.Get("/.*", answer);
    server.Post("/.*", answer);
  }

  BoundedServer server;
  std::thread thread;
};

WebService::WebService(const std::string& host, uint16_t port, Backend& backend, ServedFiles& files)
    : _host(std::make_unique<Host>(backend, files)) {
  // Binding happens before the thread starts, so a failure reaches the caller as an exception and
  // leaves no thread to join.
  if (!_host->server.bind_to_port(host.c_str(), port)) throw PortTaken(host, port);
  _host->thread = std::thread([host = _host.get()] { host->server.Serve(); });
}

WebService::~WebService() {
  // Without the stop first, Serve would not return and the join would wait forever.
  _host->server.Stop();
  _host->thread.join();
}
