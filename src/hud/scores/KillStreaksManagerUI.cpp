/*
 * Shows one card at a time for paid streaks and for progress towards the next medal. Entries wait
 * in a queue; a card is filled, faded in as it is switched on, kept for a moment, faded out and
 * hidden, and only then does the next one follow. Whether the card is on serves as the lock for
 * the queue. The end of a round empties the queue and refuses new entries until the restart.
 */
#include "hud/scores/KillStreaksManagerUI.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/VolumeController.h"
#include "hud/Showing.h"
#include "hud/scores/KillStreak.h"
#include "match/rounds/DefaultGameMode.h"
#include "progression/rewards/Reward.h"
#include "progression/rewards/RewardUI.h"

DESCRIBE(KillStreakUI, Component) {
  FIELD(widget).Required();
  FIELD(title).Required();
  FIELD(subText).Required();
  FIELD(score).Required();
  FIELD(killStreakSound).Required();
  FIELD(rewardContainer).Required();
  FIELD(rewardIcon).Required();
  FIELD(rewardGrid).Required();
  FIELD(rewardUI).Required();
  FIELD(progressContainer).Required();
  FIELD(rprogressIcon).Required();
  FIELD(rprogressBar).Required();
  FIELD(progressLabel).Required();
}

DESCRIBE(KillStreaksManagerUI, Component) { FIELD(killStreakUI).Required(); }

thread_local Ref<KillStreaksManagerUI> KillStreaksManagerUI::instance;

// --- The card ---

void KillStreakUI::Show(const KillStreakUIQueue& entry) {
  const KillStreak& streak = *entry.killStreak;
  const bool isReward = entry.killStreakUIType == KillStreakUIType::Reward;
  // A reward without a text of its own falls back to the id as its title; a progress card goes
  // without.
  title->text = ScriptLocalization::GetOr("Killstreaks/" + streak.id, isReward ? streak.id : "");
  subText->text = ScriptLocalization::Get("Killstreaks/SubText_" + streak.id);
  rewardIcon->sprite = rprogressIcon->sprite = "KillStreak_" + streak.id;
  score->text = ToText(streak.score);
  score->object.SetActive(isReward && streak.score != 0);
  rewardContainer->SetActive(isReward);
  progressContainer->SetActive(!isReward);
  object.SetActive(true);
  if (isReward) ShowReward(streak);
  else ShowProgress(entry);
}

void KillStreakUI::ShowReward(const KillStreak& streak) {
  for (std::size_t i = 0; i < streak.rewardList.size(); ++i) {
    // Tiles are kept and reused, so a copy is made only when a card has more rewards than any
    // before it.
    if (i == _tiles.size()) _tiles.emplace_back(CopyBelow(*rewardUI, rewardGrid->object));
    _tiles[i]->SetReward(streak.rewardList[i]);
  }
  rewardGrid->LayOut();
  if (VolumeController::IsSoundEnable()) AudioSource::PlayFlat(killStreakSound);
}

void KillStreakUI::ShowProgress(const KillStreakUIQueue& entry) {
  progressLabel->text = Join(entry.currentCount, " / ", entry.neededCount);
  rprogressBar->SetFillAmount(Share(entry.currentCount, entry.neededCount));
}

void KillStreakUI::OnEnable() {
  widget->color.a = 0;
  Tweens::Alpha(*widget, 1, 0.5f);
}

void KillStreakUI::FadeOut(std::function<void()> onComplete) {
  Tweens::Alpha(*widget, 0, 1.5f).OnComplete(this, std::move(onComplete));
}

void KillStreakUI::Hide() {
  // Without this, a card with fewer rewards would still show tiles of the one before.
  for (const Ref<RewardUI>& tile : _tiles) tile->object.SetActive(false);
  object.SetActive(false);
}

// --- The queue ---

void KillStreaksManagerUI::Wake() {
  instance = this;
  killStreakUI->Hide();
  DefaultGameMode::OnRoundEnd.Add(this, [this] { SetRoundEnded(true); });
  DefaultGameMode::OnRestartRound.Add(this, [this] { SetRoundEnded(false); });
}

void KillStreaksManagerUI::SetRoundEnded(bool hasEnded) {
  _roundEnded = hasEnded;
  // A card already on runs its course; only the waiting ones are dropped.
  _killStreakQueue.clear();
}

void KillStreaksManagerUI::AddToQueue(const KillStreakUIQueue& entry) {
  if (_roundEnded) return;
  _killStreakQueue.push_back(entry);
  TryShowNext();
}

bool KillStreaksManagerUI::TryShowNext() {
  if (killStreakUI->object.IsActiveSelf() || _killStreakQueue.empty()) return false;
  // Copied, since pop_front destroys the entry at the front.
  const KillStreakUIQueue entry = _killStreakQueue.front();
  _killStreakQueue.pop_front();
  killStreakUI->Show(entry);
  // The fade-out comes on top: with its 1.5 seconds a reward card is on for about 3.25 seconds and
  // a progress card for 2.5.
  Later(this, entry.killStreakUIType == KillStreakUIType::Progress ? 1 : 1.75f, [this] { HideKillStreakUI(); });
  return true;
}

void KillStreaksManagerUI::HideKillStreakUI() {
  killStreakUI->FadeOut([this] {
    // Hiding has to come first, as TryShowNext gives up while the card is active.
    killStreakUI->Hide();
    TryShowNext();
  });
}
