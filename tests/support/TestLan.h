#pragma once

#include <string>
#include <vector>

#include "engine/network/LocalNetwork.h"

/// A local network that several games of one test share.
class TestLan {
 public:
  std::vector<LocalNetwork::Message> sent;  // by anybody; whatever is added here reaches all

  /// The device of the game that runs gets that address.
  void Join(const std::string& address) {
    LocalNetwork::SetOpener([this, address](uint16_t) { return std::make_unique<Device>(*this, address); });
  }

 private:
  class Device : public LocalNetwork {
   public:
    Device(TestLan& lan, std::string address) : _lan(lan), _address(std::move(address)), _next(lan.sent.size()) {}
    std::string Address() const override { return _address; }
    void SendToAll(std::string_view bytes) override { _lan.sent.push_back({_address, std::string(bytes)}); }
    std::optional<Message> Receive() override {
      if (_next == _lan.sent.size()) return std::nullopt;
      return _lan.sent[_next++];
    }

   private:
    TestLan& _lan;
    std::string _address;
    std::size_t _next;
  };
};
