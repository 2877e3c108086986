#pragma once

/// The developer's tools. Nobody but `./play --tools` opens them, for a run that meets no other players.
class Tools {
 public:
  static thread_local bool areOpen;

  /// Over every scene of this run.
  static void Open();
};
