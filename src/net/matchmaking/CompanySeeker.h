#pragma once

#include "engine/core/Component.h"

/// Who is alone in a match that has not begun goes on looking, and moves to others who play the same. Of two who wait,
/// the one with the older room stays. One in each match.
class CompanySeeker : public Component {
 public:
  static thread_local Ref<CompanySeeker> instance;

  /// Alone, and ready for others.
  bool IsWaiting() const;
  /// In real time.
  double SecondsAlone() const;

  void Wake() override;
  void Update() override;

 private:
  void GoToOthers();

  double _aloneSince = 0, _nextLook = 0;  // real time
};
