#pragma once

#include <string_view>

/// The version of this release.
class BuildNumberForInapps {
 public:
  static constexpr std::string_view BuildNumber = "1.3.4";
};
