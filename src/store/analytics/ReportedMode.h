#pragma once

#include <string>

/// What the reports call the mode that is played. Each kind of them has names of its own.
struct ReportedMode {
  std::string played, left;  // none where that is not reported
  std::string inPurchases, inTimes;

  static ReportedMode Current();
};
