#pragma once

#include <string>
#include <utility>
#include <vector>

/// Tells how the game is played.
class Analytics {
 public:
  using Parameters = std::vector<std::pair<std::string, std::string>>;

  /// Without a key nothing is told.
  static void Start(const std::string& key);
  static void SetUser(const std::string& id);
  static void Send(const std::string& event, const Parameters& parameters = {});
};

/// Tells which advertisement brought a player.
class Attribution {
 public:
  /// Without a key nothing is told.
  static void Start(const std::string& key, const std::string& application);
  static void Send(const std::string& event, const Analytics::Parameters& parameters);
};
