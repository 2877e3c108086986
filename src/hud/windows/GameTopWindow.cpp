/*
 * Drives what the player sees while he plays: health, points, time, two feeds of messages, a
 * warning and short effects. Values for the bars are handed on to statsManager, and counters are
 * written straight into labels. Wake and Start fit the parts to the game type, and StartInit can
 * be called again to bring points and lines back to their beginning. OnPreShow and OnShow switch
 * on the helpers that belong to the view, and OnHide switches them off again.
 */
#include "hud/windows/GameTopWindow.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"
#include "engine/tweens/Ease.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/TrackArrowController.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/messages/MessageManager.h"
#include "hud/messages/MessageWidgets.h"
#include "hud/messages/MessageWindow.h"
#include "hud/results/DeathMessage.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/status/ReloadingUI.h"
#include "hud/status/StatsManager.h"
#include "hud/windows/MatchScreen.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/connection/NetworkSession.h"
#include "tutorial/guided/InGameTutorial.h"
#include "world/map/MapWindow.h"

// Parts without Required may be absent from a scene, so the methods below test them or go through
// SetShown. ShowMessages names HideMessages in a string, so a new name must be changed there too.
DESCRIBE(GameTopWindow, BaseWindow) {
  FIELD(statsManager).Required();
  FIELD(healthBar).Required();
  FIELD(healtsIcon).Required();
  FIELD(panelLevel);
  FIELD(resurrectionHPBar).Required();
  FIELD(healingParticles).Required();
  FIELD(fireParticles).Required();
  FIELD(freezePanel).Required();
  FIELD(stunPanel).Required();
  FIELD(electroPanel).Required();
  FIELD(deathMessagePanel);
  FIELD(ReloadAnimation).Required();
  FIELD(ApplicationMedKitAnimation).Required();
  FIELD(reloading).Required();
  FIELD(lbPoints).Required();
  FIELD(lbKillPVP).Required();
  FIELD(playerKillsLabel).Required();
  FIELD(lbTimeGame).Required();
  FIELD(containerKill).Required();
  FIELD(indicatorPVP).Required();
  FIELD(pvpTime).Required();
  FIELD(pvpKills).Required();
  FIELD(indicatorTimeGame);
  FIELD(indicatorPoints);
  FIELD(indicatorIamWinner);
  FIELD(leaderIcon).Required();
  FIELD(leaderHud).Required();
  FIELD(leaderboard).Required();
  FIELD(leaderBoardButton).Required();
  FIELD(messageWait).Required();
  FIELD(pvpLeaderboard).Required();
  FIELD(lbMessage1).Required();
  FIELD(lbMessage2).Required();
  FIELD(lbMessage3).Required();
  FIELD(lbMessage21).Required();
  FIELD(lbMessage22).Required();
  FIELD(lbMessage23).Required();
  FIELD(lbWarning).Required();
  FIELD(hitPercentObjectRAVLO).Required();
  FIELD(anchorCenter).Required();
  FIELD(parentForHPAndInventory).Required();
  FIELD(inventoryShowButton);
  FIELD(butChat);
  FIELD(buttonGetInCar);
  FIELD(sprIndicator);
  FIELD(butOutPlane);
  FIELD(butParachuteStage);
  FIELD(altitudeIndicator);
  FIELD(spherePanel);
  FIELD(sphereWarning);
  FIELD(missionHud);
  FIELD(panelAchievement);
  FIELD(lbTextTutorial);
  FIELD(lbTextTutorialTony);
  FIELD(sprEndTutor);
  FIELD(aggressiveLabel);
  OPERATION(HideMessages);
}

thread_local Ref<GameTopWindow> GameTopWindow::instance;

// --- Beginning ---

void GameTopWindow::Wake() {
  instance = this;
  // Only a battle royale keeps the kill container as the scene has it.
  if (!GameController::IsPlaying(TypeGame::Brawlfields)) containerKill->SetActive(false);
  for (const Ref<SceneObject>& part : {indicatorPoints, indicatorTimeGame, freezePanel}) SetShown(part, false);
  if (GameController::IsPlaying(TypeGame::race)) SetShown(butChat, false);
  if (TDMManager::isTeamGameType()) {
    pvpTime->SetLocalPosition({60, 283, 0});
    leaderBoardButton->SetActive(false);  // the teams' score opens the list
    // The chat button moves into the place that the leaderboard button has just left free.
    if (butChat) butChat->SetLocalPosition(leaderBoardButton->LocalPosition());
  }
  leaderboard->SetActive(true);
  playerKillsLabel->text = "0";
  // Both subscriptions only ever switch something off, so it does no harm if the label or the fire
  // is already hidden.
  settings::gameModeChange.Add(this, &GameTopWindow::HideAggressiveLabel);
  NetworkSession::OnReconnect.Add(this, &GameTopWindow::DisableFireEffect);
}

void GameTopWindow::Start() {
  // StartInit must come first. It shows pvpTime in every team type with opponents, and the next
  // line takes it away again except in CopsAndRobbers. The other way round it would stay on view
  // in all of them.
  StartInit();
  if (!GameController::IsPlaying(TypeGame::CopsAndRobbers)) pvpTime->SetActive(false);
  InGameTutorial::StartTutorial("new_tutorial", *object.Parent(), "", false);
  if (BrawlfieldsController::testModeRAVLO()) healthBar->SetActive(true);
}

void GameTopWindow::StartInit() {
  SetPoints(0);
  for (const Ref<Label>& line : {lbMessage1, lbMessage2, lbMessage3, lbMessage21, lbMessage22, lbMessage23})
    line->text.clear();
  // An online race counts as having no opponents, just like offline play: chat and the PvP
  // indicator both go. The chat button is only ever hidden here, so one that Wake has hidden stays
  // hidden.
  const bool hasOpponents = !settings::offlineMode() && !GameController::IsPlaying(TypeGame::race);
  if (!hasOpponents) SetShown(butChat, false);
  indicatorPVP->SetActive(hasOpponents);
  pvpTime->SetActive(hasOpponents && TDMManager::isTeamGameType());
  pvpKills->SetActive(false);
}

// --- Coming and going ---

void GameTopWindow::OnPreShow(const Value&) {
  // Set first, so that whatever the calls below set off already finds the window in view.
  isInView = true;
  MapWindow::HideWorldMap();
  MatchScreen::Refresh();
  SetActiveIndictorExp(true);
  if (MessageWindow::instance) MessageWindow::instance->SetVisiblePanelLoading(false, "");
  if (TrackArrowController::instance) TrackArrowController::instance->SetActivCamera(true);
}

// Messages start only now, a step later than the parts that OnPreShow switches on. OnHide takes
// back both.
void GameTopWindow::OnShow(const Value&) {
  if (MessageManager::instance) MessageManager::instance->SetActivate(true);
}

void GameTopWindow::OnHide() {
  isInView = false;
  SetActiveIndictorExp(false);
  if (MessageManager::instance) MessageManager::instance->SetActivate(false);
  if (TrackArrowController::instance) TrackArrowController::instance->SetActivCamera(false);
}

// --- The player ---

void GameTopWindow::SetMainHealthBar(int value, int maximum) { statsManager->SetHealth(value, maximum); }

void GameTopWindow::SetArmorValue(int value, int maximum) { statsManager->SetArmor(value, maximum); }

void GameTopWindow::SetAnimatedHealthBar(float damage, int damagesCount, int maxHealth) {
  statsManager->AddToBarDecreaseQueue(damage, damagesCount, maxHealth);
}

void GameTopWindow::SwitchHealthBarToEntity(bool isInVehicle) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // The way into a vehicle always passes. The way back is ignored while the player still rides,
  // and passes when there is no player at all.
  if (isInVehicle || !player || !player->IsRiding()) statsManager->SwitchHealthBarToEntity(isInVehicle);
}

void GameTopWindow::SetEntityHealth(int value, int maximum) { statsManager->SetEntityHealth(value, maximum); }

void GameTopWindow::SetExperienceValue(int value, int maximum) { statsManager->SetExperience(value, maximum); }

void GameTopWindow::SetLvLValue(int level) { statsManager->SetLvl(level); }

void GameTopWindow::HideAllHealth() { statsManager->DisableAllHealthBars(); }

void GameTopWindow::SetActiveIndictorExp(bool isShown) { SetShown(panelLevel, isShown); }

void GameTopWindow::SetIsDeath(bool isDead) {
  if (!deathMessagePanel) return;
  if (isDead) deathMessagePanel->Show();
  else deathMessagePanel->Hide();
}

void GameTopWindow::ShowHealing() {
  // The particles play when they are switched on. Without switching them off first, a second
  // healing during the first would show nothing new.
  healingParticles->SetActive(false);
  healingParticles->SetActive(true);
}

void GameTopWindow::DisableFireEffect() { fireParticles->SetActive(false); }

void GameTopWindow::HideAggressiveLabel() { SetShown(aggressiveLabel, false); }

// --- The match ---

void GameTopWindow::SetPoints(int points) { lbPoints->text = ToText(points); }

void GameTopWindow::ShowKills(int kills) { lbPoints->text = lbKillPVP->text = playerKillsLabel->text = ToText(kills); }

void GameTopWindow::updateLbTimeGame() {
  // The fraction is cut off, not rounded: 125.7 becomes 125 and reads 2:05. The padding keeps 5
  // seconds from reading as 2:5.
  const int seconds = Truncated(GameController::instance->timeGame);
  lbTimeGame->text = Join(seconds / 60, ":", Padded(seconds % 60, 2));
}

void GameTopWindow::SetIamWinnerActive(bool isShown) { SetShown(indicatorIamWinner, isShown); }

void GameTopWindow::ShowLeaderIcon(bool isShown) { leaderIcon->SetActive(isShown); }

void GameTopWindow::SetLeader(PlayerBehavior& leader) { leaderHud->NewLeader(leader); }

// --- Lines of text ---

void GameTopWindow::AddAndShowNextMessage(const std::string& text, int feed, int speaker) {
  // Every feed other than 0 goes to the second set of lines, and the speakers below are chosen by
  // the same test.
  const auto lines =
      feed == 0 ? std::array{lbMessage1, lbMessage2, lbMessage3} : std::array{lbMessage21, lbMessage22, lbMessage23};
  const auto show = [](Label& line, const std::string& text, float seconds) {
    line.text = text;
    line.object.Find<clearMessage>()->start(seconds);
  };
  std::array<int, 3>& speakers = _speakers[feed == 0 ? 0 : 1];
  int last = 2;
  // A known speaker holds at most two of the three lines. If he has two already, his older one is
  // given up instead of the last line. With speakers 7, 7, 4 and a new line from 7, last becomes
  // 1, so the line of 4 stays and the result is again 7, 7, 4. The count ensures that the loop
  // finds him before it runs below 0. Speaker 0 is exempt and may fill all three.
  if (speaker != 0 && std::ranges::count(speakers, speaker) == 2)
    while (speakers[last] != speaker) --last;
  // Goes from the oldest line to the newest, so each one is read before it is overwritten. A text
  // that moves down takes its neighbour's timeForClear along and does not get a fresh five
  // seconds.
  for (int i = last; i > 0; --i) {
    show(*lines[i], lines[i - 1]->text, lines[i - 1]->object.Find<clearMessage>()->timeForClear);
    speakers[i] = speakers[i - 1];
  }
  show(*lines[0], text, 5);
  speakers[0] = speaker;
}

void GameTopWindow::ShowMessages(const std::string& text) {
  // The text changes even while a warning is up, but then the timer and the blinking go on as they
  // are. A second warning 1.5 seconds after the first is therefore seen for half a second.
  lbWarning->text = text;
  if (IsCallWaiting("HideMessages")) return;
  CallLater("HideMessages", 2);
  lbWarning->object.SetActive(true);
  // The blink swings between this half and full opacity, 0.4 seconds each way, so one full blink
  // takes 0.8 seconds.
  lbWarning->color.a = 0.5f;
  Tweens::Alpha(*lbWarning, 1, 0.4f).Ease(Ease::Linear).Loop(Tween::Endless, LoopType::Yoyo).Target(lbWarning);
}

void GameTopWindow::HideMessages() {
  // The blink has no end of its own. If it were left running, the next warning would start a
  // second one on the same label.
  Tweens::KillAllOf(*lbWarning);
  lbWarning->object.SetActive(false);
}

// --- Effects ---

void GameTopWindow::BonusAnimation(SceneObject& receiver) {
  // Grows by a quarter in 0.35 seconds and shrinks in 0.2. It ends at scale one, whatever scale
  // the receiver had before, so it suits only objects that normally stand at one.
  Tweens::Scale(receiver, Vector3::One * 1.25f, 0.35f).OnComplete(receiver, [&receiver] {
    Tweens::Scale(receiver, Vector3::One, 0.2f);
  });
}

void GameTopWindow::BonusAnimation(const std::vector<Ref<SceneObject>>& receivers) {
  for (const Ref<SceneObject>& receiver : receivers) BonusAnimation(*receiver);
}

void GameTopWindow::ShowHit(int damagePercent, Vector3 worldPosition) {
  // Each hit gets its own copy, so several numbers can be in flight at once and the example itself
  // is not changed.
  Label& number = CopyBelow(*hitPercentObjectRAVLO, *anchorCenter);
  const Vector3 place = -PointerController::instance->WorldToUI(worldPosition);
  number.object.SetLocalPosition(place);
  number.text = ToText(damagePercent);
  // Starts invisible, so that the number does not flash up before its fade begins.
  number.color.a = 0;
  Tweens::Alpha(number, 1, 0.3f).Ease(Ease::InOutExpo).OnComplete(number, [&number] {
    Tweens::Alpha(number, 0, 1.3f).Ease(Ease::InOutExpo);
  });
  // The move decides how long the number lives: it is destroyed after 0.5 seconds. It fades in
  // during the first 0.3, so 0.2 seconds of the fade-out are seen. To show it longer, lengthen
  // this move.
  Tweens::LocalPosition(number.object, place + Vector3{60, 60, 0}, 0.5f)
      .Ease(Ease::InOutExpo)
      .OnComplete(number, [&number] { Destroy(number.object); });
}
