/*
 * Drives two screen effects. The redness follows health events: each one clears the old tint and,
 * below the threshold, starts a pulse that keeps itself going through the completion callbacks of
 * its tweens until ResetMark kills them. The bleeding splash is a plain object switched on and
 * then off by a delayed routine.
 */
#include "hud/status/rednessScreen.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Widget.h"
#include "hud/Showing.h"
#include "match/rounds/DefaultGameMode.h"

DESCRIBE(rednessScreen, Component) {
  FIELD(sprite).Required();
  FIELD(onRedScreenHP);
}

thread_local Ref<rednessScreen> rednessScreen::inst;

DESCRIBE(BleedingUI, Component) {
  FIELD(_container).Required();
  FIELD(_timeShow);
}

thread_local Ref<BleedingUI> BleedingUI::instance;

void rednessScreen::Start() {
  HideRedness();
  DefaultGameMode::OnRoundEnd.Add(this, &rednessScreen::EndRound);
}

void rednessScreen::OnEnable() {
  PlayerBehavior::Redness.Add(this, &rednessScreen::RednessScreen);
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) RednessScreen(me->health());  // it may have changed
}

void rednessScreen::OnDisable() { PlayerBehavior::Redness.Remove(this, &rednessScreen::RednessScreen); }

void rednessScreen::RednessScreen(int health) {
  if (health <= 0) return;  // his death clears it
  // Has to precede a new pulse, or the old one would run on beside it.
  ResetMark();
  if (health >= onRedScreenHP) return;
  SetRedness(health);
  Concealment();
}

// Reckons with health out of 100: 30 left gives a peak of 0.7.
void rednessScreen::SetRedness(int health) { sprite->color.a = _pulsareAlpha = 1 - health * 0.01f; }

void rednessScreen::Concealment() {
  if (_pulsareAlpha <= 0) return;
  // One second up to the peak, three down to 0.5 below it, then over again: a peak of 0.7 falls to
  // 0.2.
  Tweens::Alpha(*sprite, _pulsareAlpha, 1).Target(sprite).OnComplete(this, [this] {
    Tweens::Alpha(*sprite, _pulsareAlpha - 0.5f, 3).Target(sprite).OnComplete(this, [this] { Concealment(); });
  });
}

void rednessScreen::ResetMark() {
  Tweens::KillAllOf(*sprite);
  HideRedness();
}

void rednessScreen::HideRedness() { sprite->color.a = 0; }

void rednessScreen::MaxRedness() { sprite->color.a = 1; }

void rednessScreen::EndRound() { ResetMark(); }

void BleedingUI::ShowParticle() {
  _container->SetActive(true);
  // A new hit cancels the pending switch-off, so the splash lasts its full time from the latest
  // hit.
  _waitForHide.Stop();
  _waitForHide = Later(this, _timeShow, [this] { _container->SetActive(false); });
}
