/*
 * Plays a single announcement from its hidden wait to the report that it is over. One kind chains
 * its steps through tween callbacks and a timer, the other starts a clip and polls it in a
 * routine. Both end in MessageManager::OnCompleteMessage, without which the manager would not
 * start the next announcement.
 */
#include "hud/messages/MessageBase.h"

#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "hud/Showing.h"
#include "hud/messages/MessageManager.h"

DESCRIBE(MessageBase, Component) {
  FIELD(lbTxtF).Required();
  FIELD(lbTxtBack).Required();
}

DESCRIBE(MsgScaleToCenter, MessageBase) {
  FIELD(animationTimeBeforeParticle);
  FIELD(stayOnScreenTime);
  FIELD(animationTimeAfterParticle);
  FIELD(Scale);
}

DESCRIBE(MsgScaleToUp, MessageBase) {
  FIELD(animationComp).Required();
  FIELD(animText).Required();
}

void MessageBase::Wait() { lbTxtF->object.SetActive(false); }

void MessageBase::SetColor(const Color& clF, const Color& clB) {
  lbTxtF->color = clF;
  lbTxtBack->color = clB;
}

void MessageBase::SetText(const std::string& text) { lbTxtF->text = lbTxtBack->text = text; }

// Starts at double size and fully transparent, zooms to Scale, holds for stayOnScreenTime and then
// leaves. With the default times this takes 2 + 2 + 2 = 6 seconds.
void MsgScaleToCenter::StartMessage() {
  lbTxtF->object.SetActive(true);
  lbTxtF->object.SetLocalScale(Vector3::One * 2);
  lbTxtF->color.a = lbTxtBack->color.a = 0;
  Zoom(Scale, 1, animationTimeBeforeParticle).OnComplete(this, [this] {
    Later(this, stayOnScreenTime, [this] { Leave(); });
  });
}

void MsgScaleToCenter::Leave() {
  Zoom(Vector3::One * 0.01f, 0, animationTimeAfterParticle).OnComplete(this, [this] {
    MessageManager::OnCompleteMessage(*this);
  });
}

// Fades text and shadow along with the scaling, after ending earlier tweens so that two zooms do
// not pull at the same label. The scale tween is returned for the caller to attach its next step
// to; it lasts as long as the fades.
Tween& MsgScaleToCenter::Zoom(Vector3 scale, float alpha, float seconds) {
  Tweens::KillAllOf(lbTxtF->object);
  for (const Ref<Label>& label : {lbTxtF, lbTxtBack}) Tweens::Alpha(*label, alpha, seconds).Target(lbTxtF);
  return Tweens::Scale(lbTxtF->object, scale, seconds).RealTime();
}

void MsgScaleToUp::StartMessage() {
  lbTxtF->object.SetActive(true);
  animationComp->clip = animText;
  animationComp->Play();
  StartRoutine(WaitForEnd());
}

// Checks once a frame and reports as soon as the player has stopped.
Routine MsgScaleToUp::WaitForEnd() {
  while (animationComp->IsPlaying()) co_await EndOfFrame();
  MessageManager::OnCompleteMessage(*this);
}
