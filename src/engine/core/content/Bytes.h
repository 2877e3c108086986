#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

/// The bytes of a picture or a sound. Those that come from content are not copied: they stay in their pack, which
/// outlives all assets, until somebody writes into them.
class Bytes {
 public:
  Bytes() = default;
  explicit Bytes(std::string_view bytes) : _own(bytes.begin(), bytes.end()) {}
  static Bytes InPack(std::string_view bytes) {
    Bytes there;
    there._inPack = bytes;
    return there;
  }

  std::string_view Text() const {
    return _inPack.empty() ? std::string_view(reinterpret_cast<const char*>(_own.data()), _own.size()) : _inPack;
  }
  std::span<const uint8_t> Read() const { return {reinterpret_cast<const uint8_t*>(Text().data()), Text().size()}; }
  std::vector<uint8_t>& Write() {
    if (!_inPack.empty()) *this = Bytes(_inPack);
    return _own;
  }

  bool IsEmpty() const { return Text().empty(); }
  bool operator==(const Bytes& other) const { return Text() == other.Text(); }

 private:
  std::string_view _inPack;
  std::vector<uint8_t> _own;
};
