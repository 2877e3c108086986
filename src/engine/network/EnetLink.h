#pragma once

#include <cstdint>
#include <memory>

#include "engine/network/Link.h"
#include "engine/network/ServiceAddress.h"

/// A link over UDP. A thread of its own keeps it alive beside the frames.
class EnetLink : public Link {
 public:
  explicit EnetLink(const ServiceAddress& server, double silenceLimit = 10);
  ~EnetLink() override;

  State GetState() const override;
  std::string Cause() const override;
  void Send(std::string_view message) override;
  void Flush() override;
  std::optional<Arrival> Receive() override;
  double Unheard() const override;
  double Now() const override;
  void SetKeptAlive(bool isKeptAlive) override;
  void Close() override;

 private:
  struct Worker;
  std::shared_ptr<Worker> _worker;  // its thread may outlive the link while it looks up a host name
};
