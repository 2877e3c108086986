/*
 * Slides the two halves of a banner in, lets them drift, and slides them out again. Wake stores
 * the resting places, ShowWindow moves the halves to and from them, and the end of the top half's
 * slide drives the rest: it calls HasMoved and, when showing, books Hide. The completed-mission
 * banner hangs its reward on HasMoved and fires hasLeft once that reward has faded.
 */
#include "missions/hud/MissionBanners.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "foundation/animations/MyMiniTween.h"
#include "missions/story/MissionBase.h"

DESCRIBE(MissionBanner, Component) {
  FIELD(widget).Required();
  FIELD(top).Required();
  FIELD(bot).Required();
  OPERATION(Hide);
}

DESCRIBE(WindowCompleteMission, MissionBanner) {
  FIELD(reward).Required();
  FIELD(lbTitle).Required();
  FIELD(lbGiveMoney).Required();
  FIELD(lbGiveExp).Required();
  FIELD(lbGiveRep).Required();
}

DESCRIBE(WindowLostMission, MissionBanner) {}

namespace {

constexpr Vector3 aside{200, 0, 0}, drift{100, 0, 0};
// The drift takes 30 seconds while a banner stays 3, or 5 for a completed mission, so Hide cuts it
// off midway.
constexpr float driftTime = 30;

}  // namespace

void MissionBanner::Wake() {
  startTopPos = top->object.LocalPosition();
  startBotPos = bot->object.LocalPosition();
  widget->color.a = top->color.a = bot->color.a = 0;
  top->object.SetLocalPosition(startTopPos + aside);
  bot->object.SetLocalPosition(startTopPos - aside);
}

// The shared id lets ShowWindow stop whatever this banner has running, so new tweens should go
// through here.
Tween& MissionBanner::Run(Tween& tween) const {
  if (_timing.isReal) tween.RealTime();
  return tween.Id(*this);
}

void MissionBanner::ShowWindow(bool val) {
  for (const Ref<MyMiniTween>& part : object.FindAllBelow<MyMiniTween>()) part->Show(val);
  // Ends the earlier slide or drift first, else two tweens would pull the same half to different
  // places.
  Tweens::KillId(*this);
  for (const Ref<Widget>& part : {widget, top, bot}) Run(Tweens::Alpha(*part, val ? 1 : 0, 0.2f));
  Run(Tweens::LocalPosition(bot->object, val ? startBotPos : startBotPos - aside, 0.3f)).OnComplete(this, [this, val] {
    if (val) Run(Tweens::LocalPosition(bot->object, startBotPos - drift, driftTime));
    else bot->object.SetLocalPosition(startTopPos - aside);
  });
  Run(Tweens::LocalPosition(top->object, val ? startTopPos : startTopPos + aside, 0.3f)).OnComplete(this, [this, val] {
    HasMoved(val);
    if (!val) return;
    Run(Tweens::LocalPosition(top->object, startTopPos + drift, driftTime));
    CallLater("Hide", _timing.stay);
  });
}

// --- What it has paid ---

void WindowCompleteMission::Wake() {
  // The base must go first: HiddenReward() is reckoned from startTopPos, which it sets.
  MissionBanner::Wake();
  startRewardPos = reward->object.LocalPosition();
  reward->color.a = 0;
  reward->object.SetLocalPosition(HiddenReward());
}

void WindowCompleteMission::HasMoved(bool isShown) {
  Run(Tweens::LocalPosition(reward->object, isShown ? startRewardPos : HiddenReward(), isShown ? 0.2f : 0.1f));
  Run(Tweens::Alpha(*reward, isShown ? 1 : 0, 0.1f)).OnComplete(this, [this, isShown] {
    if (!isShown) hasLeft();
  });
}

void WindowCompleteMission::UpdateParametrMission(MissionBase& needMis) {
  curMission = needMis;
  lbTitle->text = needMis.title;
  lbGiveMoney->text = ToText(needMis.Money());
  lbGiveExp->text = ToText(needMis.GiveExp);
  lbGiveRep->text = ToText(needMis.GiveReputation);
}
