#pragma once

#include <optional>
#include <string>

#include "engine/text/Text.h"

/// Where the services run: "HOST" or "HOST:PORT". Each of them has that port number for itself, by its own protocol.
struct ServiceAddress {
  std::string host = "127.0.0.1";
  uint16_t port = 22055;

  /// Where backend, configuration and content answer.
  std::string Web() const { return Join("http://", host, ":", port, "/"); }

  static std::optional<ServiceAddress> Read(std::string_view text) {
    const auto colon = std::min(text.find(':'), text.size());
    ServiceAddress address{.host = std::string(text.substr(0, colon))};
    if (colon < text.size()) {
      const std::optional<int> port = ReadInt(text.substr(colon + 1));
      if (!port || *port < 0 || *port > UINT16_MAX) return std::nullopt;
      address.port = static_cast<uint16_t>(*port);
    }
    return address.host.empty() ? std::nullopt : std::optional(address);
  }
};
