#pragma once

#include <string>

#include "engine/core/Component.h"

/// Who is alone in a match that has not begun goes on looking, and moves to others who play the same. Of two who wait,
/// the one with the older room stays. One in each match.
class CompanySeeker : public Component {
 public:
  static thread_local Ref<CompanySeeker> instance;
  static constexpr double usualSearch = 60;  // seconds in which others come, as a rule

  /// Alone, and ready for others.
  bool IsWaiting() const;
  /// Now he may read what he can do alone. Any sooner, and those who look for each other are led apart.
  bool HasFoundNobody() const;
  /// Nobody plays what he has chosen, and others play something else.
  bool HasOthersElsewhere() const { return !_elsewhere.empty() && IsWaiting(); }
  /// To them, and into what they play.
  void JoinOthersElsewhere();

  void Wake() override;
  void Update() override;

 private:
  bool IsAlone() const;
  double SecondsAlone() const;  // in real time
  void LookForOthers();
  void GoTo(const std::string& room);

  double _cameAt = 0, _aloneSince = 0, _nextLook = 0;  // real time
  std::string _elsewhere;                              // the room of others who play something else
};
