/*
 * Ends a team round, a sandbox round or a whole match in this player's game. A team round goes
 * through fixed stages: the field and the flags are cleared, the outcome is reported, the mode's
 * rules end the round, and then players and car are parked out of the way. While
 * shouldCancelEndTdm is set, the reporting and the parking are left out. The sandbox and match
 * ends pay a sole leader, and they set points and deaths to zero only after everything that reads
 * them.
 */
#include <algorithm>

#include "catalogue/ownership/MarketController.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ControllsModifire.h"
#include "combatants/movement/JetpackBehavior.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/markers/HitMarks.h"
#include "hud/markers/PointerController.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/messages/MessageManager.h"
#include "hud/messages/MessageWindow.h"
#include "hud/status/rednessScreen.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/PVPManager.h"
#include "missions/events/GameplayEventsManager.h"
#include "modes/flags/ZAVFlagController.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/garage/PrivateCarManager.h"

thread_local bool PVPManager::shouldCancelEndTdm = false;

namespace {

constexpr int leadersCash = 50;
constexpr Vector3 belowTheLevel{0, -1000, 0};

// Without a death the points count as they are: 6 points give 6 with no death or one, and 1.5 with
// four. It has to run before DeathCount is cleared.
void ReportKillRate(const PlayerBehavior& me) {
  AnalyticsWrapper::UpdateKillRate(static_cast<float>(me.Points()) / static_cast<float>(std::max(1, me.DeathCount)));
}

void SaveMatchCounters() {
  if (GameplayEventsManager::instance) GameplayEventsManager::instance->SaveAndReset();
}

void SetOffCharges(PlayerBehavior& me) {
  me.ExplosionAllMine();
  me.ExplosionAllGrenade();
}

void ClearMarks() {
  if (PointerController::instance) PointerController::instance->RemoveAllPointers();
  if (HitMarks::instance) HitMarks::instance->ResetMark();
  if (rednessScreen::inst) rednessScreen::inst->HideRedness();
  SetShown(HitMarks::instance, false);
  SetShown(rednessScreen::inst, false);
}

// Null both without a manager and without a car, so callers have one thing to test.
Ref<EntityBehavior> MyOwnCar() {
  return PrivateCarManager::instance ? PrivateCarManager::instance->currentCar() : nullptr;
}

// Both callers move the car only after this, when he has already got out of it.
void TakeOutOfPlay(PlayerBehavior& me) {
  if (me.inCar || me.inHelic) me.GetOutOfCar(false);
  if (const Ref<JetpackBehavior> jetpack = me.object.FindBelow<JetpackBehavior>(Among::All)) jetpack->activated = false;
  me.DisableJetpackParticle();
  me.SetActiveComponentBesidesControl(false);
}

}  // namespace

// Only a lead over everybody pays: 7 points against 5 give 50, 7 against 7 give nothing to either.
// Below one point there is no prize, even for a player who is alone.
int PVPManager::GetCountWinCash() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || me->Points() < 1) return 0;
  // He is in the list himself and is not behind his own score, so without the first test nobody
  // could win.
  const auto isBehind = [&](const Ref<PlayerBehavior>& other) { return other == me || other->Points() < me->Points(); };
  return std::ranges::all_of(GameController::Players(), isBehind) ? leadersCash : 0;
}

// Pays without asking who leads; callers check GetCountWinCash first.
void PVPManager::AddReward() { settings::SetCashCount(settings::CashCount() + leadersCash); }

void PVPManager::winerNameMessage(const std::string& name) {
  // Nothing is put between the two, so any space has to come with the translated text.
  const std::string text = name + ScriptLocalization::Get("Game_PVP_msg/src_PlayerWinnerNoColor");
  if (MessageManager::instance)
    MessageManager::instance->CreateMessage(text, IdClForMsg::levelUp, TypeAnimMessage::normalMsg, 2);
}

// --- A team round ---

void PVPManager::SetCancelEndTdm(float seconds) {
  shouldCancelEndTdm = true;
  // The flag is static and the action captures nothing, so it does not depend on this manager
  // still being there.
  CoroutineRunner::Invoke(seconds, [] { shouldCancelEndTdm = false; });
}

// Nothing calls this yet, nor what hangs on it: TDMManager::EndGame ends the rounds of teams.
void PVPManager::EndTDMwithDelay() {
  const bool isSandbox = GameController::IsPlaying(GameTypes::Sandboxes);
  // The method is named by a string, so renaming EndTDM means changing it here too; the same goes
  // for ResetAllCar below.
  CallLater("EndTDM", isSandbox ? 4.5f : 5.5f);
}

void PVPManager::EndTDM() {
  ClearTheField();
  ResetFlags();
  DefaultGameMode& rules = GameController::instance->CurrentGameMode();
  // Late news still clears the field and lets the rules end their round, but it must not report a
  // result.
  if (!shouldCancelEndTdm) {
    if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) ReportKillRate(*me);
    SendTDMStatistics();
  }
  rules.EndRound();
  // From here on players and car are moved and the round is counted, which late news must not do
  // to a round already being played.
  if (shouldCancelEndTdm) return;
  ParkPlayers();
  if (const Ref<EntityBehavior> car = MyOwnCar(); car && GameController::IsPlaying(GameTypes::Armoured)) {
    car->object.SetPosition(PlayerBehavior::ParkingPlace);
    car->Disable();
  } else if (car) {
    car->object.SetPosition(belowTheLevel);
    // MyOwnCar found a car, so the manager exists and needs no test here.
    PrivateCarManager::instance->ResetCarButton();
  }
  settings::IncreaseRoundCountForGameMode(rules.GameType(), 1);
  CallLater("ResetAllCar", 1);
}

void PVPManager::ClearTheField() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (GameplayNotificationController::instance) GameplayNotificationController::instance->ClearBufer();
  if (me && me->onLadder() && me->iamStair()) me->iamStair()->OnStair(false, nullptr);
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    if (player != me && player->iconMiniMap) player->iconMiniMap->SetEnabled(false);
    // The player here is left out: ParkPlayers hides him, and late news does not get that far.
    if (player != me) player->SetVisiblePlayerBesidesControl(false);
  }
  if (me) me->DeactivateAllChargesOnline();
  if (me) SetOffCharges(*me);
  if (GameTopWindow::instance) GameTopWindow::instance->SetIsDeath(false);
  if (WindowManager::instance) WindowManager::instance->ShowWindow<GameTopWindow>(true);
  ClearMarks();
  // Tells the room that he sits in no car, before ParkPlayers gets him out of it in this game.
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::carWeAreInId, -1);
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::isInCar, false);
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::privateCarPosition, belowTheLevel);
}

void PVPManager::ResetFlags() {
  const Ref<ZAVFlagController> flags = ZAVFlagController::instance;
  if (!flags || !GameController::instance->IsFlagGameType()) return;
  for (const Ref<ZAVFlag>& flag : flags->GetListFlag()) flag->AddPointOnFlag("");
  // Each game goes through the flags above, but the controller is reset by the master alone.
  if (Room::IsMaster()) flags->Reset();
}

void PVPManager::ParkPlayers() {
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    if (player->isMine()) continue;
    player->props->startPVP = false;
    // A call still pending from the round would otherwise run after it has ended.
    player->CancelCalls("resetLocal");
    if (player->animatorWrapper) player->animatorWrapper->Respawn();
  }
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  TakeOutOfPlay(*me);
  me->object.SetPosition(PlayerBehavior::ParkingPlace);
  me->CancelRespawn();
  if (const Ref<JetpackBehavior> jetpack = me->object.FindBelow<JetpackBehavior>(Among::All)) jetpack->fuel = 0;
  me->DeactivateJetpack();
  me->SetVisiblePlayerBesidesControl(false);
}

void PVPManager::ResetAllCar() {
  // The mode is asked when the delayed call runs, not when EndTDM orders it.
  if (!GameController::IsPlaying(GameTypes::Armoured)) GameController::instance->ResetAllCar();
}

void PVPManager::SendTDMStatistics() {
  // Every game ends the round for itself, so without this test it would be reported once by each
  // of them.
  if (Room::IsMaster()) GameController::instance->CurrentGameMode().ReportRound();
}

// --- A round of the online sandbox ---

// Nothing calls this yet.
void PVPManager::EndSandbox() {
  if (PointerController::instance) PointerController::instance->RemoveAllPointers();
  // Read first and kept, because the points it rests on are set to zero further down.
  const bool hasWon = GetCountWinCash() > 0;
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) {
    GameplayEventsManager::SaveCounter(me->Points(), settings::keySandboxKills);
    ReportKillRate(*me);
    me->DeathCount = 0;
    // Sent only when the icon changes: whoever wins twice running causes no second call.
    if (me->IamWinner != hasWon) me->netView()->Call("SetWinnerIcon", To::All, hasWon);
  }
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_ROUNDS_COUNT_BY_MODES);
  if (GameTopWindow::instance) GameTopWindow::instance->SetIamWinnerActive(hasWon);
  if (hasWon) {
    GameController::instance->addMessageWinnerOnline(settings::tekName);
    AddReward();
    GameplayEventsManager::SaveCounter(1, settings::keySandboxWins);
  }
  for (const Ref<PlayerBehavior>& player : GameController::Players()) player->SetPoints(0);
  SaveMatchCounters();
}

// --- A whole match ---

void PVPManager::EndPVPGame() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (me) SetOffCharges(*me);
  ClearMarks();
  if (MessageWindow::instance) MessageWindow::instance->OnExitMapTriggerEventHandler();
  if (VideoAdWrapper::instance) VideoAdWrapper::instance->ShowAds(ADSLocation::PvpMatchEnd, false);
  // Has to come before the loop at the end: with all points at zero nobody would lead.
  if (GetCountWinCash() > 0) {
    AddReward();
    GameplayEventsManager::SaveCounter(1, settings::keyPVPWins);
  }
  myPlayerPlace = GameController::instance->sortListPlayers();
  // Stored for each scene by its name, whether he won there or not.
  ZAVStorage::Set<bool>("Achievement_PVP_" + Scenes::Active(), true);
  if (me) {
    ReportKillRate(*me);
    AnalyticsWrapper::UpdateAvaregeKill(me->Points());
    // Only a better result replaces the record: with 12 stored, 12 writes nothing and 13 does.
    if (me->Points() > ZAVStorage::Get<int>(settings::keyMaxCountPVPKills))
      ZAVStorage::Set<int>(settings::keyMaxCountPVPKills, me->Points());
    // Cleared after ReportKillRate, which divides by it.
    me->DeathCount = 0;
    me->victinIDs.clear();
    TakeOutOfPlay(*me);
  }
  if (const Ref<EntityBehavior> car = MyOwnCar()) car->object.SetPosition(belowTheLevel);
  GameController::instance->ResetSettingsLevel();
  MarketController::Instance().HideMarket();
  // Comes after AddReward, so the prize is already part of the cash.
  settings::SaveMoneyToStorager();
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    player->SetPoints(0);
    player->CancelCalls("resetLocal");
  }
  SaveMatchCounters();
}
