/*
 * Handles the buttons of the pause menu: pausing, resuming, replaying and leaving the match.
 * Replay and exit both go through GiveUpMissionAnd, which puts a question first if a mission is
 * running. All ways out end in GoToLobby, which reports the earnings, clears their counters, asks
 * for an advert and then leaves the level. ShowRewards is a second way there, which first takes
 * the player out of the world.
 */
#include "hud/windows/PauseButtons.h"

#include "backend/config/JSONManager.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/TypeGame.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/windows/PauseWindow.h"
#include "hud/windows/WalkWindow.h"
#include "lobby/widgets/Dialogs.h"
#include "match/GameController.h"
#include "missions/story/ManagerMissions.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/garage/PrivateCarManager.h"

DESCRIBE(butPause, Component) { OPERATION(OnClick); }

DESCRIBE(butResume, Component) { OPERATION(OnClick); }

DESCRIBE(butReplayGame, Component) { OPERATION(OnClick); }

DESCRIBE(ButBackToMenuInGame, Component) { OPERATION(OnClick); }

DESCRIBE(butExitToMenu, Component) { OPERATION(OnClick); }

void butPause::OnClick() {
  GameController::instance->pause();
  // The stick is let go, so that a direction held at the moment of pausing does not last.
  if (PlayerBehavior::MyPlayer() && WalkWindow::instance) WalkWindow::instance->joystickWalk->ResetParameters();
}

void butResume::OnClick() { GameController::instance->resume(); }

/// Whoever has a mission is asked first.
static void GiveUpMissionAnd(const DialogAction& go) {
  // With no mission started the action runs at once. Otherwise it is handed to the dialog, and
  // this returns before anything is decided.
  if (!ManagerMissions::instance || !ManagerMissions::instance->ExistStartedMissions()) return go();
  ConfirmWindowUI::Instance().Show(ScriptLocalization::Get("Game_Pause/lb_mission_prigress_lost"), go, nullptr);
}

void butReplayGame::OnClick() {
  GiveUpMissionAnd([] { GameController::instance->replay(); });
}

void ButBackToMenuInGame::OnClick() { PauseWindow::instance->ShowPauseMenu(); }

void butExitToMenu::OnClick() { GiveUpMissionAnd(GoToLobby); }

void butExitToMenu::GoToLobby() {
  const bool isOnline = !settings::offlineMode();
  // Must come before the counters are cleared, because ReportEarnings reads them. Offline, or in
  // other game types, they are cleared unreported.
  if (isOnline && AnalyticsWrapper::activePlayer && GameController::IsPlaying(TypeGame::normal)) ReportEarnings();
  settings::cashCountForAnalytics = settings::goldCountForAnalytics = 0;

  if (const Ref<VideoAdWrapper> adverts = VideoAdWrapper::instance) {
    // Offline is tested first, so an offline match counts as LeaveAdventure whatever its game
    // type. The place is set before ShowAds, so that it is known when the advert is asked for.
    if (!isOnline) adverts->leaveLocation = ADSLocation::LeaveAdventure;
    else if (GameController::IsPlaying(TypeGame::deathmath)) adverts->leaveLocation = ADSLocation::LeavePvp;
    else adverts->leaveLocation = ADSLocation::LeaveSandbox;
    adverts->ShowAds(ADSLocation::TransilitionToThePost, false);
  }
  // Tested this late so that counters and advert are dealt with even when no match is left to
  // quit.
  if (!GameController::instance) return;
  GameController::instance->ChangeLevel();
  GameController::instance->exitToMenu();
}

// Adds to the stored sums of the day first, then logs one event per currency. With 300 stored and
// 50 earned, the sum becomes 350.
void butExitToMenu::ReportEarnings() {
  const int cash = settings::cashCountForAnalytics, gold = settings::goldCountForAnalytics;
  const auto add = [](std::string_view key, int amount) {
    ZAVStorage::Set<int>(key, ZAVStorage::Get<int>(key) + amount);
  };
  add(AnalyticsWrapper::keyDayCash, cash);
  add(AnalyticsWrapper::keyDayGold, gold);

  const JSONManager& clock = JSONManager::Instance();
  const int64_t seconds = clock.ServerTimeLoad() ? clock.GetServerTime() - GameController::instance->_startTimer : 0;
  // Zero stands for a server time that is not loaded, and also for a match that began within this
  // second. Just the events are skipped; the sums above are already stored.
  if (seconds == 0) return;
  const std::string time = AnalyticsWrapper::TimeForSandbox(seconds);
  // A currency that brought nothing is not logged, so a match can yield two events, one or none.
  if (cash > 0)
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_DAILY_EARNED_CASH,
                               {{time, AnalyticsWrapper::MoneyForSandbox(cash)}});
  if (gold > 0)
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_DAILY_EARNED_GOLD,
                               {{time, AnalyticsWrapper::GoldForSandbox(gold)}});
}

// Clears the player out of the match before leaving: his charges go, he gets out, and then his car
// and he are moved to their separate places. He leaves the car before either is moved. Without a
// player this is skipped. Unlike OnClick, it goes to the lobby without asking about a running
// mission.
void butExitToMenu::ShowRewards() {
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) {
    player->DeactivateAllChargesOnline();
    player->GetOutOfCar(false);
    if (const Ref<PrivateCarManager> garage = PrivateCarManager::instance; garage && garage->currentCar())
      garage->currentCar()->object.SetPosition(EntityBehavior::HidingPlace);
    player->object.SetPosition(PlayerBehavior::ParkingPlace);
    player->SetActiveComponentBesidesControl(false);
    player->SetVisiblePlayerBesidesControl(false);
  }
  GoToLobby();
}
