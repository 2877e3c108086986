/*
 * Plays the end of a match in two scenes. SlowMotion opens the window and runs PlayCaption, which
 * slows time, fades to black and ends the game through PVPManager. ShowMainPVPMenu then prepares
 * the board unseen and runs PlayBoard, which clears the black, counts the figures up and waits for
 * the reel of KillStreakScrollView. The reel calls back into ShowStartAndMenu, which brings in the
 * side anchors and the map row. ShowMainPVPMenu has to come before ShowStartAndMenu, since it
 * makes the reel's tiles and the transparent sides that the later steps reveal.
 */
#include "hud/results/EndPVPWindow.h"

#include "catalogue/ownership/MarketController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"
#include "hud/messages/MessageWindow.h"
#include "hud/results/EndPVPMapSelect.h"
#include "hud/results/KillStreakScrollView.h"
#include "hud/windows/WindowManager.h"
#include "match/GameController.h"
#include "match/rounds/PVPManager.h"
#include "progression/reputation/ReputationMapInfo.h"

DESCRIBE(EndPVPWindow, BaseWindow) {
  FIELD(panelOverMatch).Required();
  FIELD(panelWin).Required();
  FIELD(panelNoWin).Required();
  FIELD(blackBackGround).Required();
  FIELD(labelMatchOverUWin).Required();
  FIELD(labelMatchIsOver).Required();
  FIELD(anchorLeft).Required();
  FIELD(anchorCenter).Required();
  FIELD(anchorRight).Required();
  FIELD(headerFirst).Required();
  FIELD(headerSecond).Required();
  FIELD(headerThird).Required();
  FIELD(headerNormal).Required();
  FIELD(panelTable).Required();
  FIELD(panelAvarege).Required();
  FIELD(panelScrollView).Required();
  FIELD(panelKillCount).Required();
  FIELD(panelRespectWindow).Required();
  FIELD(labelWinCash).Required();
  FIELD(labelKillPVP).Required();
  FIELD(labelWinExp).Required();
  FIELD(respectBar).Required();
  FIELD(killStreakGO).Required();
  FIELD(endPVPMapSelect).Required();
  FIELD(average);
  FIELD(scaleText);
  FIELD(timerForScaleText);
  OPERATION(exitToMenu);
  OPERATION(RestartLevel);
  OPERATION(GetReward);
}

thread_local Ref<EndPVPWindow> EndPVPWindow::instance;

void EndPVPWindow::OnPreShow(const Value&) {
  // OnHide does not undo this, so the player stays marked as dead after the window has closed.
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) player->SetIsDead(true);
}

void EndPVPWindow::ShowAnchors(bool isShown) {
  for (const Ref<SceneObject>& anchor : {anchorLeft, anchorCenter, anchorRight}) anchor->SetActive(isShown);
}

// --- The caption ---

// Nothing calls this yet.
void EndPVPWindow::SlowMotion(bool hasWon) {
  // An active window means that the ending is already running, so a second call must not restart
  // the caption or the slowdown.
  if (object.IsActive()) return;
  if (MarketController::Instance().marketOpened) MarketController::Instance().HideMarket();
  WindowManager::instance->ShowWindow<EndPVPWindow>(true);
  MessageWindow::instance->OnExitMapTriggerEventHandler();
  // OnShow turns the anchors on, so they are turned off after the window is shown; ShowMainPVPMenu
  // brings them back for the board.
  ShowAnchors(false);
  panelWin->SetActive(hasWon);
  panelNoWin->SetActive(!hasWon);
  panelOverMatch->SetActive(true);
  StartRoutine(PlayCaption(hasWon ? labelMatchOverUWin : labelMatchIsOver));
}

Routine EndPVPWindow::PlayCaption(Ref<Label> caption) {
  caption->object.SetLocalScale(Vector3::One * 1.5f);
  caption->object.SetLocalPosition({});
  caption->object.SetActive(true);
  blackBackGround->object.SetActive(true);
  caption->color.a = blackBackGround->color.a = 0;
  // Time drops to 0.7 at once and glides down to 0.5 while the caption fades in.
  Tweens::Value(this, [] { return 0.7f; }, Clock::SetTimeScale, 0.5f, 0.7f);
  Tweens::Alpha(*caption, 1, 0.7f);
  co_await Seconds(0.7);

  Animator& animator = *caption->object.Find<Animator>();
  animator.speed = 2;
  animator.SetTrigger("MoveLabel");
  caption->object.SetLocalScale(Vector3::One);
  Tweens::Alpha(*blackBackGround, 1, 0.5f);
  co_await Seconds(0.8);
  // Normal speed has to be back before the game is ended, or whatever follows would run at half
  // speed.
  Clock::SetTimeScale(1);
  PVPManager::instance->EndPVPGame();
}

// --- The board ---

void EndPVPWindow::ShowMainPVPMenu(const ReputationMapInfo& info, float firstRep) {
  ShowAnchors(true);
  KillStreakScrollView::init->CreateKillStreakImage();
  labelWinExp->text = labelWinCash->text = labelKillPVP->text = "0";
  // The side anchors stay transparent until ShowStartAndMenu, whereas PlayBoard fades the panels
  // in much earlier.
  for (const Ref<Widget>& part : {anchorLeft->Find<Widget>(), anchorRight->Find<Widget>(), panelTable, panelAvarege,
                                  panelScrollView, panelKillCount})
    part->color.a = 0;
  respectBar->Init(Truncated(firstRep), Truncated(info.maxReputation));
  StartRoutine(PlayBoard(ChooseHeader()));
}

bool EndPVPWindow::IsFirstPlace() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const std::vector<Ref<PlayerBehavior>> players = GameController::Players();
  // Compares the first two entries for a tie, which relies on the list being ordered by points.
  // With 10 and 10 at the top nobody counts as first, even if his place is 1.
  return PVPManager::instance->myPlayerPlace == 1 && me && me->Points() != 0 && players.size() >= 2 &&
         players[0]->Points() != players[1]->Points();
}

Widget& EndPVPWindow::ChooseHeader() {
  for (const Ref<Widget>& header : {headerFirst, headerSecond, headerThird, headerNormal})
    header->object.SetActive(false);
  if (IsFirstPlace()) return *headerFirst;
  const int place = PVPManager::instance->myPlayerPlace;
  // Place 1 gets here only when IsFirstPlace has refused it, for a tie, no points or an empty
  // field, and it then shares the header of place 2.
  return place == 1 || place == 2 ? *headerSecond : place == 3 ? *headerThird : *headerNormal;
}

Routine EndPVPWindow::PlayBoard(Ref<Widget> header) {
  Tweens::Alpha(*blackBackGround, 0, 0.5f);
  co_await Seconds(0.5);
  labelMatchOverUWin->object.SetActive(false);
  labelMatchIsOver->object.SetActive(false);
  panelOverMatch->SetActive(false);
  for (const Ref<Widget>& part : {header, panelAvarege, panelTable, panelScrollView, panelKillCount}) {
    // The header is not among the parts cleared by ShowMainPVPMenu, so its alpha is set to zero
    // before it is switched on, or it would flash up fully drawn.
    part->color.a = 0;
    part->object.SetActive(true);
    Tweens::Alpha(*part, 1, 0.5f);
  }
  co_await Seconds(0.5);

  // Asked once, so that the colours, the counts and the wait below agree even if the players
  // change meanwhile.
  const bool isFirst = IsFirstPlace();
  ScaleLabel(*labelKillPVP, Color::Hex(0xff0000));
  if (isFirst) {
    ScaleLabel(*labelWinExp, Color::Hex(0xffff00));
    ScaleLabel(*labelWinCash, Color::Hex(0x00ff00));
  }
  co_await NextFrame();
  // The winner's kills keep their red, while his cash and experience fade to white; for others the
  // kills are the only figure that counts, and they turn white.
  CountUp(*labelKillPVP, average, !isFirst);
  if (isFirst) {
    CountUp(*labelWinCash, 100, true);
    CountUp(*labelWinExp, 100, true);
  }
  // A count takes 0.5 s up and 0.5 s to shrink back. The winner's reel waits for both, the others'
  // reel starts as the shrinking begins.
  co_await Seconds(isFirst ? 1 : 0.5);
  co_await KillStreakScrollView::init->ShowAllEvents();
}

void EndPVPWindow::ScaleLabel(Label& label, const Color& color) const {
  Tweens::Value(label, &Widget::color, color, timerForScaleText);
  Tweens::Scale(label.object, scaleText, timerForScaleText);
}

// Writes whole numbers from 0 to the target while the label grows to three times its size, and
// shrinks it only once the target is reached.
void EndPVPWindow::CountUp(Label& label, int target, bool turnsWhite) {
  Tweens::Scale(label.object, Vector3::One * 3, 0.5f);
  const auto write = [&label](int count) { label.text = ToText(count); };
  Tweens::Value(
      label, [] { return 0; }, write, target, 0.5f)
      .OnComplete(label, [&label, turnsWhite] {
        Tweens::Scale(label.object, Vector3::One, 0.5f);
        if (turnsWhite) Tweens::Value(label, &Widget::color, Color(), 0.5f);
      });
}

void EndPVPWindow::ShowStartAndMenu() {
  for (const Ref<SceneObject>& side : {anchorLeft, anchorRight}) Tweens::Alpha(*side->Find<Widget>(), 1, 0.5f);
  endPVPMapSelect->Show();
}

// --- Its buttons ---

void EndPVPWindow::exitToMenu() {
  // Stored before the match is left, and on this way out only; RestartLevel leaves the setting as
  // it is.
  Save::SaveBool(settings::keyLoadPVPMenu, true);
  KillStreakScrollView::init->ClearKillStreak();
  GameController::instance->exitToMenu();
}

void EndPVPWindow::RestartLevel() {
  KillStreakScrollView::init->ClearKillStreak();
  GameController::instance->RestartLevel();
}

void EndPVPWindow::GetReward() { panelRespectWindow->object.SetActive(false); }
