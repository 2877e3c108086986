#pragma once

#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

/// Content that cannot be read: cut off, damaged or made by somebody else.
struct DamagedContent : std::runtime_error {
  using runtime_error::runtime_error;
};

/// Puts values one after the other into bytes, little end first.
class ByteWriter {
 public:
  template <typename T>
    requires std::is_arithmetic_v<T> || std::is_enum_v<T>
  void Number(T value) {
    char bytes[sizeof(T)];
    std::memcpy(bytes, &value, sizeof(T));
    _bytes.append(bytes, sizeof(T));
  }
  void Count(std::size_t count) { Number(static_cast<uint32_t>(count)); }
  void Text(std::string_view text) {
    Count(text.size());
    _bytes.append(text);
  }
  void Raw(std::string_view bytes) { _bytes.append(bytes); }

  const std::string& Bytes() const { return _bytes; }
  std::string Take() { return std::exchange(_bytes, {}); }

 protected:
  std::string _bytes;
};

/// Reads them back. Whatever does not fit throws DamagedContent.
class ByteReader {
 public:
  explicit ByteReader(std::string_view bytes) : _rest(bytes) {}

  template <typename T>
    requires std::is_arithmetic_v<T> || std::is_enum_v<T>
  T Number() {
    const std::string_view bytes = Raw(sizeof(T));
    if constexpr (std::is_same_v<T, bool>) return bytes[0] != 0;
    else {
      T value;
      std::memcpy(&value, bytes.data(), sizeof(T));
      return value;
    }
  }
  /// A number of elements, each of which takes a byte at least.
  std::size_t Count() {
    const auto count = Number<uint32_t>();
    if (count > _rest.size()) throw DamagedContent("a list is longer than its data");
    return count;
  }
  std::string_view Text() { return Raw(Count()); }
  std::string_view Raw(std::size_t size) {
    if (size > _rest.size()) throw DamagedContent("the data ends too early");
    const std::string_view taken = _rest.substr(0, size);
    _rest.remove_prefix(size);
    return taken;
  }

  std::size_t Left() const { return _rest.size(); }

 private:
  std::string_view _rest;
};
