#pragma once

#include <string>

class WebView;

class WebViewStarter {
 public:
  /// Shows the page inside the game; clicks on it are logged.
  static WebView& StartBrowser(const std::string& address);
};
