#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/text/Text.h"

/// The fields of a form post, in the order in which they are added. They are encoded there and then, so that a
/// signature covers the very bytes that are sent.
class HttpForm {
 public:
  using Fields = std::vector<std::pair<std::string, std::string>>;

  template <typename T>
  HttpForm& Add(std::string_view name, const T& value) {
    return AddText(name, ToText(value));
  }
  const std::string& Body() const { return _body; }

  /// What somebody sent; none where it is no form.
  static std::optional<Fields> Read(std::string_view body);

 private:
  HttpForm& AddText(std::string_view name, std::string_view value);
  std::string _body;
};
