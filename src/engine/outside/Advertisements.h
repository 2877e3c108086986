#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/text/Enums.h"

NAMED_ENUM(AdFormat, OFFER_WALL = 0, REWARDED_VIDEO = 1, INTERSTITIAL = 2, BANNER = 3, UNKNOWN = 4);

/// Films and pictures of others that pay for the game. There are none here, and every request is told so.
class Advertisements {
 public:
  static void Start(const std::string& application, const std::string& token);
  static void Request(AdFormat format);

  static thread_local Event<AdFormat> notAvailable;
};
