/*
 * Shows the feats of a match as a row of tiles that come in one by one. CreateKillStreakImage
 * copies a tile for each event of GameplayRewardManager into listEventKillStreak, and
 * ShowAllEvents later plays them in that order, empties the manager's list and tells EndPVPWindow
 * to go on. The tiles must therefore be made before the reel is played. ClearKillStreak destroys
 * them when the match is left or the component is disabled.
 */
#include "hud/results/KillStreakScrollView.h"

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/CenterOnChild.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/results/EndPVPWindow.h"
#include "progression/rewards/GameplayEvent.h"
#include "progression/rewards/GameplayRewardManager.h"

DESCRIBE(KillStreakImageFromScroll, Component) {
  FIELD(spriteKillEvent).Required();
  FIELD(nameKill).Required();
  FIELD(factorKill).Required();
}

DESCRIBE(KillStreakScrollView, Component) {
  FIELD(scrollView).Required();
  FIELD(centerOnChild).Required();
  FIELD(arrowLeft).Required();
  FIELD(arrowRigth).Required();
  FIELD(scrollBack);
  OPERATION(ScrollRight);
  OPERATION(ScrollLeft);
}

thread_local Ref<KillStreakScrollView> KillStreakScrollView::init;

void KillStreakImageFromScroll::SetPicture(const std::string& nameSprite, int factor) {
  spriteKillEvent->sprite = nameSprite;
  spriteKillEvent->object.SetLocalScale(Vector3::One * 2);
  factorKill->text = Join("X", factor);
  // A feat done once shows no factor; done three times it shows X3.
  factorKill->object.SetActive(factor > 1);
  spriteKillEvent->color.a = nameKill->color.a = factorKill->color.a = 0;
}

// Expects the doubled size and zero alpha left by SetPicture. The picture lands in 0.2 s and the
// labels settle 0.3 s later, within the 0.6 s that ShowAllEvents gives each tile.
void KillStreakImageFromScroll::AnimationSprite() {
  spriteKillEvent->color.a = 1;
  Tweens::Scale(spriteKillEvent->object, Vector3::One, 0.2f).OnComplete(this, [this] {
    for (const Ref<Label>& label : {nameKill, factorKill}) {
      label->object.SetLocalScale(Vector3::One * 1.2f);
      Tweens::Alpha(*label, 1, 0.2f);
      Tweens::Scale(label->object, Vector3::One, 0.3f);
    }
  });
}

void KillStreakScrollView::CreateKillStreakImage() {
  const auto& events = GameplayRewardManager::instance->listKillStreakEvent;
  arrowLeft->SetActive(events.size() >= 4);
  arrowRigth->SetActive(events.size() >= 4);
  for (const auto& event : events) {
    // Rewards beyond Driving are not looked up and get the default look.
    const RewardMessageLook look =
        event.reward <= RewardMessages::Driving ? RewardMessageLook::Of(event.reward) : RewardMessageLook{};
    KillStreakImageFromScroll& tile = CopyBelow(*EndPVPWindow::instance->killStreakGO, object);
    tile.nameKill->text = ScriptLocalization::GetGameEventLocalizationText(event.nameStreak);
    tile.nameKill->color = look.color;
    // Has to follow the colour above, which would otherwise overwrite the zero alpha and show the
    // name too early.
    tile.SetPicture(look.sprite, event.number);
    listEventKillStreak.emplace_back(tile);
  }
  Later(this, 0.5f, [this] { Sort(); });
}

void KillStreakScrollView::Sort() {
  object.Find<Grid>()->LayOut();
  scrollView->MoveBy({-20, 0, 0});
}

Routine KillStreakScrollView::ShowAllEvents() {
  // The size is read anew on each pass, because ClearKillStreak can empty the list during the
  // wait.
  for (int i = 0; i < std::ssize(listEventKillStreak); ++i) {
    // The last tile plays without being centred: of four, the reel stops at the third and the
    // fourth appears beside it.
    if (i + 1 < std::ssize(listEventKillStreak)) CenterOn(i);
    listEventKillStreak[i]->AnimationSprite();
    co_await Seconds(0.6);
  }
  // With no tiles, index 0 is out of range and CenterOn ignores it.
  CenterOn(listEventKillStreak.size() > 1 ? 1 : 0);
  GameplayRewardManager::instance->ClearKillStreak();
  EndPVPWindow::instance->ShowStartAndMenu();
  co_await Seconds(1);

  _moveScroll = 0;
  // MoveBy takes steps, not positions, so only the change since the last value is passed on:
  // values 4 and then 10 move the view by 4 and then 6.
  const auto slide = [this](float way) { scrollView->MoveBy({way - std::exchange(_moveScroll, way), 0, 0}); };
  Tweens::Value(this, [this] { return _moveScroll; }, slide, scrollBack, 0.2f);
}

void KillStreakScrollView::ScrollBy(int tiles) {
  // The sibling index serves as an index into the list, so the tiles must be the only children and
  // stay in the order of their making.
  if (const Ref<SceneObject> centered = centerOnChild->CenteredChild()) CenterOn(centered->SiblingIndex() + tiles);
}

void KillStreakScrollView::CenterOn(int index) {
  if (index >= 0 && index < std::ssize(listEventKillStreak))
    centerOnChild->CenterOn(listEventKillStreak[index]->object);
}

void KillStreakScrollView::ClearKillStreak() {
  for (const auto& tile : std::exchange(listEventKillStreak, {}))
    if (tile) Destroy(tile->object);
}
