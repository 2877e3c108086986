#pragma once

#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/text/Enums.h"

NAMED_ENUM(AdFormat, OFFER_WALL = 0, REWARDED_VIDEO = 1, INTERSTITIAL = 2, BANNER = 3, UNKNOWN = 4);

/// One that was loaded. It can be shown once.
struct Advertisement {
  int handle = 0;
  AdFormat format = AdFormat::UNKNOWN;
};

/// Films and pictures of others that pay for the game. Here nobody pays: a short picture show of our own stands for
/// each of them. All else is as with a real service. Answers come late, there may be no film, and a player can close it
/// early.
class Advertisements {
 public:
  // --- What a game asks ---

  /// The account that is paid. Our own pictures are shown without one, too.
  static void Start(const std::string& application, const std::string& token);
  /// Loads one, which is answered by `available`, `notAvailable` or `requestFailed`.
  static void Request(AdFormat format, const std::string& parameter = "");
  static void Show(const Advertisement& advertisement);

  static thread_local Event<const Advertisement&> available;
  static thread_local Event<AdFormat> notAvailable;
  static thread_local Event<const std::string&> requestFailed;
  /// The service itself is broken.
  static thread_local Event<const std::string&> nativeError;
  static thread_local Event<const Advertisement&> started;
  /// With `seenToEnd` or another message.
  static thread_local Event<AdFormat, const std::string&> finished;
  static constexpr const char* seenToEnd = "CLOSE_FINISHED";

  // --- The service's own side, for the film that it shows, and for tests ---

  enum class Supply : uint8_t { Plenty, None, Broken };
  /// How requests are answered from now on.
  static void SetSupply(Supply supply);
  /// What runs just now.
  static std::optional<Advertisement> Running();
  static void End(bool isSeenToEnd);
};
