#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// An award of the marathon.
struct DayMarathon {
  std::string idProduct;  // of the catalogue; or "Cash", or "Coins" for gold
  int count = 0;
  bool superDay = false;
  int curNumDayAward = 0;  // from 1
};

/// Brings the player an award each time that he comes to the lobby more than 20 hours after the last, by the server's
/// clock. Whoever stays away misses none; the last day is followed by the first.
class MarathonController : public Component {
 public:
  /// None outside of the lobby.
  static thread_local Ref<MarathonController> instance;
  /// No award is due: whatever else wants to greet the player may do so.
  static thread_local Event<> OnRewardUnavailable;

  /// Covered while any window is open. The award waits until it is free.
  Ref<SceneObject> menuButton;

  std::vector<DayMarathon> listDaysMarathon, listSuperDaysMarathon;
  DayMarathon curDayAward;  // that came last

  /// Reads the days, and gives and shows an award if one is due. Without a text the game's own days come.
  void ParseData(const std::string& text);
  /// The number of the day whose award came last.
  static int CountDayReceiveAward();

  void Wake() override { instance = this; }
  void Start() override;

 private:
  static std::string GetStartedInfo();
  Routine CheckOnceFree();
  void CheckOnAward();
  static bool CanGetAward(int serverTime);
  static void GiveAward(const DayMarathon& day);
  static void LogDailyMarathonStats(int day);

  RoutineHandle _check;
};
