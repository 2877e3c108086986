#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

class Backend;
class ServedFiles;

/// The backend, the configuration server and the content server behind one address, with threads of their own.
class WebService {
 public:
  /// Throws std::runtime_error where the port is taken.
  WebService(const std::string& host, uint16_t port, Backend& backend, ServedFiles& files);
  ~WebService();

 private:
  struct Host;
  std::unique_ptr<Host> _host;
};
