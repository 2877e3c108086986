#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

class Label;
class MissionBase;
class Tween;
class Widget;

/// A banner in two halves that slide in from both sides, drift apart slowly, and leave by themselves.
class MissionBanner : public Component {
 public:
  Ref<Widget> widget, top, bot;

  void ShowWindow(bool val);
  void Hide() { ShowWindow(false); }

  void Wake() override;

 protected:
  struct Timing {
    float stay = 3;
    bool isReal = false;  // it also moves while the game stands still
  };
  MissionBanner() = default;
  explicit MissionBanner(Timing timing) : _timing(timing) {}

  /// Its halves have arrived, or are gone.
  virtual void HasMoved(bool) {}
  Tween& Run(Tween& tween) const;

  Vector3 startTopPos, startBotPos;

 private:
  Timing _timing;
};

/// A mission that was done, and what it has paid.
class WindowCompleteMission : public MissionBanner {
 public:
  Ref<Widget> reward;
  Ref<Label> lbTitle;
  Ref<Label> lbGiveMoney, lbGiveExp, lbGiveRep;
  Ref<MissionBase> curMission;
  Event<> hasLeft;

  WindowCompleteMission() : MissionBanner({5, true}) {}

  void UpdateParametrMission(MissionBase& needMis);

  void Wake() override;

 private:
  void HasMoved(bool isShown) override;
  Vector3 HiddenReward() const { return startTopPos + 100 * Vector3::Up; }

  Vector3 startRewardPos;
};

/// One that was lost: an earlier form, which shows itself. Matches have a window that also offers another try.
class WindowLostMission : public MissionBanner {
 public:
  void OnEnable() override { ShowWindow(true); }
};
