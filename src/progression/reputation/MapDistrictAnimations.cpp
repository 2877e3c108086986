/*
 * Plays what has changed in a district since the map was last open, and runs the clock of its
 * money. SetUnlocked() starts AnimationNewReputation(), which moves the bars through Gain() or
 * Lose(), reports its end by event and hands over to the cyclic glow. The ShowNewCaptured event
 * then swaps the old look for the new, and NormalState() closes that step. For money, StartTimer()
 * arms Update(), which counts down to ShowMoney(); OnMoneyTap() collects and goes back through
 * UpdateInfo(). Routines are stopped before a new run, so that two do not move the same parts.
 */
#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "hud/Showing.h"
#include "hud/messages/FlyingPointsController.h"
#include "progression/reputation/MapDistrict.h"
#include "progression/reputation/ReputationInterfaceController.h"
#include "progression/reputation/ReputationManager.h"

// --- Captured or lost ---

void MapDistrict::ShowNewCapturedEventHandler() {
  // No taps until NormalState() enables it again, which it does only if the district is not
  // locked.
  districtButton->SetEnabled(false);
  if (dInfo.wasCaptured || dInfo.wasLosted) {
    _animator->ResetTrigger("Interrupt");
    SetShown(glow, dInfo.wasCaptured);
    SetShown(failGlow, !dInfo.wasCaptured);
    _animator->SetTrigger(dInfo.wasCaptured ? "Glow" : "FailGlow");
    // InitStats() left the root from before the change on show; here the new one takes its place.
    SetShown(rootCaptured, dInfo.wasCaptured && !IsElite);
    SetShown(rootCapturedElite, dInfo.wasCaptured && IsElite);
    SetShown(rootNormal, dInfo.wasLosted);
    ChangeCurrentBar(dInfo.reputationPercent(), dInfo.state);
  } else {
    // A district with no such change hides its stats meanwhile, and NormalState() brings them back
    // if it is open.
    SetShown(stats, false);
  }
  CallLater("NormalState", 2);
}

void MapDistrict::NormalState() {
  // The event is static and each district raises it for itself, so a listener may hear it several
  // times for one map.
  EndOfAllAnimations();
  const bool isOpen = dInfo.state != DistrictState::Locked;
  if (isOpen) districtButton->SetEnabled(true);
  if (!dInfo.wasCaptured && !dInfo.wasLosted) return SetShown(stats, isOpen);
  SetShown(glow, false);
  SetShown(failGlow, false);
  _animator->SetTrigger("Interrupt");
}

// --- Opened or closed to the player ---

void MapDistrict::ShowAnimationUnlock() {
  _unlockAnimation.Stop();
  _unlockAnimation = StartRoutine(Unlock());
}

Routine MapDistrict::Unlock() {
  InitStats();
  // Puts the closed look over what InitStats() has just set, so that the opening starts from a
  // locked district although dInfo already says otherwise.
  SetLocked();
  SetShown(stats, false);
  co_await Seconds(0.5);
  _animator->SetTrigger("Unlocked");
  if (const Ref<Widget> statsWidget = stats->Find<Widget>()) {
    // Made transparent before it is shown, or the stats would flash up fully before they fade in.
    statsWidget->color.a = 0;
    SetShown(stats, true);
    Tweens::Alpha(*statsWidget, 1, 1);
    SetShown(IsElite ? districtIconElite : districtIcon, true);
  }
  co_await Seconds(1);
  // Left to the end, 1.5 seconds in, because it may start the reputation animation, whose bars
  // should be visible by then.
  SetUnlocked();
}

void MapDistrict::ShowAnimationLock() {
  _lockAnimation.Stop();
  _lockAnimation = StartRoutine(Lock());
}

Routine MapDistrict::Lock() {
  InitStats();
  // The reverse of Unlock(): the open look first, the locked one only after the animation.
  SetUnlocked();
  co_await Seconds(0.5);
  _animator->SetTrigger("Lock");
  if (const Ref<Widget> statsWidget = stats->Find<Widget>()) {
    // Unlock() starts the same widget from zero, so full opacity is set again here.
    statsWidget->color.a = 1;
    SetShown(locked, true);
  }
  co_await Seconds(1);
  SetLocked();
}

// --- More or less reputation ---

Routine MapDistrict::AnimationNewReputation() {
  districtButton->SetEnabled(false);
  isReputationAnimationInProgres = true;
  if (dInfo.reputationChangedAmount > 0) co_await Gain();
  else co_await Lose();
  // Lock() runs this animation too when reputation has changed, and a locked district must not
  // become tappable at its end.
  if (dInfo.state != DistrictState::Locked) districtButton->SetEnabled(true);
  isReputationAnimationInProgres = false;
  for (const Ref<Sprite>& bar :
       {reputationNormalAnimationBar, reputationCapturedAnimationBar, reputationCapturedAnimationBarElite})
    SetShown(bar, false);
  // Carries the scene's name, since the event is shared and listeners must tell the districts
  // apart.
  EndOfChangeAmountReputationAnimation(nameScene);
  StartAnimationCycleGlow();
}

/// What is just captured fills up as it was before.
Routine MapDistrict::Gain() {
  const DistrictState look = dInfo.wasCaptured ? DistrictState::Unlocked : dInfo.state;
  const float most = dInfo.maxReputation;
  // Counts in points, one hundredth of the maximum a frame. With curReputation 50, a change of 20
  // and a maximum of 100 it goes from 30 to 50 in 20 frames, while the animation bar marks the
  // goal from the start. The last step may pass the goal by less than one step.
  for (float shown = dInfo.curReputation - dInfo.reputationChangedAmount; shown < dInfo.curReputation;) {
    shown += 0.01f * most;
    ChangeCurrentBar(shown / most, look);
    ChangeCurrentAnimationBar(dInfo.reputationPercent(), false, look);
    co_await EndOfFrame();
  }
}

Routine MapDistrict::Lose() {
  constexpr int framesPerGlow = 15;
  // What was just lost empties on the round bar, as it looked while it was held.
  const DistrictState look = dInfo.wasLosted ? DistrictState::Captured : dInfo.state;
  const float target = dInfo.reputationPercent();
  float trail = target + std::abs(dInfo.reputationChangedAmount) / dInfo.maxReputation;
  ChangeCurrentAnimationBar(trail, true, look);
  int frames = 0;
  // The bar falls first and leaves the trail standing, then the trail follows at twice the pace.
  // From 0.5 to a target of 0.4 that is about 20 frames and then about 10.
  for (float bar = trail; target < bar;) {
    bar -= 0.005f;
    ChangeCurrentBar(bar, look);
    // Waits for the glow to finish its run, so the bar pauses at every fifteenth step.
    if (++frames % framesPerGlow == 0) co_await ShowGlowCyrcle(bar);
    co_await EndOfFrame();
  }
  while (target < trail) {
    trail -= 0.01f;
    ChangeCurrentAnimationBar(trail, true, look);
    co_await EndOfFrame();
  }
}

void MapDistrict::ChangeCurrentAnimationBar(float val, bool decreaseReputation, DistrictState state) {
  const bool isHeld = state == DistrictState::Captured;
  SetShown(reputationNormalAnimationBar, !isHeld);
  SetShown(reputationCapturedAnimationBar, isHeld && !IsElite);
  SetShown(reputationCapturedAnimationBarElite, isHeld && IsElite);
  if (!isHeld) {
    reputationNormalAnimationBar->color = IncreaseReputationNormalColor;
    return reputationNormalAnimationBar->SetFillAmount(val);
  }
  for (const Ref<Sprite>& bar : {reputationCapturedAnimationBar, reputationCapturedAnimationBarElite}) {
    bar->color = decreaseReputation ? DecreaseReputationColor : IncreaseReputationCapturedColor;
    bar->SetFillAmount(RoundFill(val));
  }
}

// --- A glow runs back along the round bar of a captured district, to its money ---

Routine MapDistrict::ShowGlowCyrcle(float val) {
  // Starts at the end of the filled part and runs to the angle of minBar. With bars from 0.2 to
  // 0.8, a share of 0.5 starts at 180 degrees and goes by tens up to 280, as 290 lies past the
  // limit of 288.
  float angle = 360 - 360 * RoundFill(val);
  SetShown(glowCyrcle, true);
  while (angle <= 360 - 360 * minBar) {
    glowCyrcle->SetLocalEulerAngles({0, 0, angle});
    angle += 10;
    co_await NextFrame();
  }
  SetShown(glowCyrcle, false);
  SetShown(glowMoney, true);
}

void MapDistrict::StartAnimationCycleGlow() {
  // Stopped even if no new glow follows, so a district that is no longer held loses its old one.
  _animationCycleGlow.Stop();
  if (dInfo.state == DistrictState::Captured && dInfo.reputationPercent() > 0.1f)
    _animationCycleGlow = StartRoutine(CycleGlow());
}

Routine MapDistrict::CycleGlow() {
  // Read once: new info shows only after StartAnimationCycleGlow() has started the loop afresh.
  const float share = dInfo.reputationPercent();
  while (true) {
    co_await Seconds(1);
    co_await ShowGlowCyrcle(share);
  }
}

// --- Its money ---

void MapDistrict::MoneyLablesInit(int moneyCount) {
  // An elite district is labelled in gold even when nextSpawnGold is false and the number comes
  // from cashCount: 5 reads as "[FFD700]5 G", elsewhere as "5 $".
  moneyLable->text = PaysGold() ? Join("[FFD700]", moneyCount, " G") : Join(moneyCount, " $");
  moneyLableButton->text = moneyLable->text;
  if (moneyLableButtonElite) moneyLableButtonElite->text = moneyLable->text;
}

void MapDistrict::StartTimer(float timeToReward) {
  timer = timeToReward;
  isTimerStarted = true;
  changeIndicatorTimer = 3;
  SetShown(moneyTimer, true);
  SetShown(money, true);
}

void MapDistrict::Update() {
  if (!isTimerStarted) return;
  timer -= Clock::FrameTime();
  const int seconds = std::max(Truncated(timer), 0), minutes = seconds / 60;
  const bool showSeconds = minutes == 0;
  // Under a minute just the seconds are shown, otherwise hours and minutes: 45 gives "45", and
  // 3725 gives "01:02".
  moneyTimer->text = showSeconds ? Padded(seconds, 2) : Join(Padded(minutes / 60, 2), ":", Padded(minutes % 60, 2));
  // The part of the wait that is over: 900 seconds left of 3600 give 0.75. timeSpawnMoney must not
  // be zero.
  const float share = (dInfo.timeSpawnMoney - timer) / dInfo.timeSpawnMoney;
  moneyBar->SetFillAmount(IsElite ? 0 : share);
  if (moneyBarElite) moneyBarElite->SetFillAmount(IsElite ? share : 0);
  if (timer <= 0) {
    StopTimer();
    return ShowMoney();
  }
  changeIndicatorTimer -= Clock::FrameTime();
  if (changeIndicatorTimer >= 0) return;
  changeIndicatorTimer = 3;
  isTimerShown = !isTimerShown;
  // Time and amount swap every three seconds. In the last minute the time stays, though that takes
  // hold only at the next swap.
  SetShown(moneyLable, !isTimerShown && !showSeconds);
  SetShown(moneyTimer, isTimerShown || showSeconds);
}

void MapDistrict::StopTimer() {
  timer = 0;
  isTimerStarted = false;
  SetShown(moneyLable, false);
  SetShown(moneyTimer, false);
}

void MapDistrict::ShowMoney() {
  SetShown(moneyLableButton, true);
  SetShown(cash, !PaysGold());
  SetShown(gold, PaysGold());
}

Routine MapDistrict::OnMoneyTap() {
  const Ref<ReputationInterfaceController>& map = ReputationInterfaceController::instance;
  // The background is on while this district is closed, so another one is open. The tap then opens
  // this district, which closes the other, and collects nothing.
  if (map && map->mapBackground && map->mapBackground->IsActiveSelf() && !isButtonsVisible) {
    OnDistictTap();
    co_return;
  }
  // Before anything is shown, so that it is his also if he leaves at once.
  ReputationManager& reputation = ReputationManager::Instance();
  // Zero stands for no known time, and then nothing is collected.
  if (ReputationManager::curApproximatedTime() == 0) {
    if (map) map->ShowNoInternet();
    co_return;
  }
  reputation.CollectMoneyFromDistrict(nameScene);
  // Uses the dInfo of the money just collected, so it must come before the fresh info is fetched
  // below.
  if (FlyingPointsController::instance)
    FlyingPointsController::instance->AddFlyingPointsByAmount(
        object.Position(), PaysGold() ? PointsType::Gold : PointsType::Cash,
        dInfo.nextSpawnGold ? dInfo.nextSpawnGoldCount : dInfo.cashCount, false);
  _animator->ResetTrigger("Interrupt");
  _animator->SetTrigger("CashCollect");
  co_await Seconds(1);
  SetShown(cash, false);
  SetShown(gold, false);
  SetShown(money, false);
  dInfo = reputation.GetSingleInfo(nameScene);
  MoneyLablesInit(dInfo.cashWitoutAdditoinal);
  // True keeps the dInfo fetched above; false would replace it with what the map holds. This also
  // starts the timer again if more money is due.
  UpdateInfo(true);
}
