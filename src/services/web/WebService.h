#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>

class Backend;
class HeldBytes;
class ServedFiles;

/// The backend, the configuration server and the content server behind one address, with threads of their own.
class WebService {
 public:
  struct Request {
    std::string path;
    std::optional<std::string> post;
    std::string authorization;
    std::string player;        // the header "X-Player"
    std::string address = {};  // from which it comes
  };
  struct Reply {
    int status = 200;
    std::shared_ptr<const HeldBytes> body;  // may be none
  };
  /// Which path leads where, whatever has carried the request.
  static Reply Answer(const Request& request, Backend& backend, ServedFiles& files);

  /// Throws PortTaken.
  WebService(const std::string& host, uint16_t port, Backend& backend, ServedFiles& files);
  ~WebService();

 private:
  struct Host;
  std::unique_ptr<Host> _host;
};
