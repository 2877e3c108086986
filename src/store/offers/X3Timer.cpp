/*
 * Switches the bank between its normal look and the threefold one, and counts down to the end of
 * the server's day. Update redraws at most once a second while the event is active, and restores
 * the normal look once when it ends.
 */
#include "store/offers/X3Timer.h"

#include "backend/config/JSONManager.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "store/offers/EventX3Manager.h"

DESCRIBE(X3Timer, Component) {
  FIELD(bankX3).Required();
  FIELD(bankNormal).Required();
  FIELD(eventX3RemainTime).Required();
}

void X3Timer::Start() {
  eventX3RemainTime->text = "";
  bankX3->SetActive(false);
  bankNormal->SetActive(true);
}

void X3Timer::Update() {
  if (!EventX3Manager::Instance) return;
  if (EventX3Manager::Instance->IsEventX3Active()) {
    if (Clock::RealTime() - _lastUpdateTime >= 1) ShowTime();
  } else if (!eventX3RemainTime->text.empty()) {
    eventX3RemainTime->text = "";
    bankX3->SetActive(false);
    bankNormal->SetActive(true);
  }
}

void X3Timer::ShowTime() {
  _lastUpdateTime = Clock::RealTime();
  eventX3RemainTime->text = Join(ScriptLocalization::GetOr("Lobby_X3/ends", "ends in"), " ",
                                 ZAVExtensions::SecondsToTimeLong(static_cast<int>(SecondsLeft())));
  bankX3->SetActive(true);
  bankNormal->SetActive(false);
}

/// After each pause the server's clock is unknown for a moment, in which the time goes on from where it was.
int64_t X3Timer::SecondsLeft() {
  constexpr int64_t day = 86'400;
  // ShowTime calls this about once a second, which is why one step here stands for one second. At
  // a server time of 172'900, 100 seconds of the day are gone and 86'300 are left.
  if (JSONManager::Instance().ServerTimeLoad()) remainedTotalSeconds = JSONManager::Instance().GetServerTime();
  else if (remainedTotalSeconds > 0) ++remainedTotalSeconds;
  else return --standartTime;
  return day - remainedTotalSeconds % day;
}
