#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"

/// A web page inside the game. Like the other outside services it only notes what it is asked.
class WebView : public Component {
 public:
  /// Gets what scripts of the page give to `bridge.call`.
  std::function<void(const std::string&)> onMessage;

  void Load(const std::string& address);
  void SetVisible(bool isVisible);
  void RunScript(const std::string& script);
};
