#pragma once

#include <functional>
#include <string>

/// The account that a device gives its player: sign-in and achievements. Nobody is signed in here, unless a test says
/// so.
class GameServices {
 public:
  using Done = std::function<void(bool hasSucceeded)>;

  static void Activate();
  static bool IsActive();

  /// A silent one shows nothing to the player.
  static void SignIn(bool isSilent, Done done);
  static bool IsSignedIn();
  static void SignOut();

  static void Unlock(const std::string& achievement, Done done);
  static void Increment(const std::string& achievement, int steps, Done done);

  /// How the device and its player answer from now on.
  static void SetSignIn(bool succeedsSilently, bool succeedsWhenAsked);
};
