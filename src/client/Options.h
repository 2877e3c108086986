#pragma once

#include <stdexcept>
#include <string>

#include "engine/core/Log.h"
#include "engine/network/ServiceAddress.h"
#include "foundation/TypeGame.h"

/// What the program was asked for on its command line.
struct Options {
  static const char* const help;

  bool wantsHelp = false;
  bool isHeadless = false;
  bool hasTools = false;
  int width = 0;  // 0: two thirds of the screen
  int height = 0;
  int frames = 0;  // 0: no limit
  std::string screenshot;
  std::string scene;                    // empty: the first one
  std::string room;                     // where players meet without a lobby
  TypeGame mode = TypeGame::deathmath;  // of that room, if this player opens it
  std::string profile;
  std::string keys;  // empty: in the profile
  std::string input;
  std::optional<ServiceAddress> services;  // none: this game starts its own
  LogLevel logLevel = LogLevel::Info;

  /// Throws WrongOption.
  static Options Read(int count, const char* const* arguments);

 private:
  void KeepToItself();
};

/// Says in one sentence what is wrong with the command line.
struct WrongOption : std::runtime_error {
  using runtime_error::runtime_error;
};
