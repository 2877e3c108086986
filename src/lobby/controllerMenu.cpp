/*
 * Runs the lobby from its waking to its end. Wake prepares the scene and the character, Start
 * publishes the name and begins watching the connection, and OnDestroy gives back the time scale
 * and the keyboard. A panel is opened by hiding the others first; showMainMenu is the way back
 * that also restores turning and the party panel. Panels made on demand are kept in their members
 * and used again. The offline entries end in LoadBigWorld, which hands over to the network
 * session.
 */
#include "lobby/controllerMenu.h"

#include <utility>

#include "backend/cloud/GameServicesWrapper.h"
#include "backend/config/JSONManager.h"
#include "backend/loading/SceneLoadBar.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/looks/WearableGrapichInitialisation.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/device/Keyboard.h"
#include "engine/device/Screen.h"
#include "engine/network/NetPlayer.h"
#include "engine/network/Network.h"
#include "engine/outside/ReviewPrompt.h"
#include "engine/sound/AudioSource.h"
#include "engine/store/Preferences.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "foundation/CityScene.h"
#include "foundation/TypeGame.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/ActivityIndicator.h"
#include "lobby/play/GameModesUI.h"
#include "lobby/profile/PlayerProfile.h"
#include "lobby/profile/ProfilePanelUI.h"
#include "lobby/scene/GameUI.h"
#include "lobby/scene/LoadingPanel.h"
#include "lobby/scene/LobbyCharacter.h"
#include "lobby/widgets/SelectableButton.h"
#include "market/previews/RotationObject.h"
#include "market/shop/MarketControllerUI.h"
#include "net/connection/NetworkSession.h"
#include "net/connection/NetworkStatusUI.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/offers/LobbyOffers.h"
#include "store/offers/X3AndBonusInMenu.h"

DESCRIBE(controllerMenu, Component) {
  FIELD(panelMainMenu).Required();
  FIELD(panelMessage).Required();
  FIELD(lbMessage).Required();
  FIELD(blockPanel).Required();
  FIELD(panelInfoAfterTutorial).Required();
  FIELD(indicatorExp);
  FIELD(parentLobbyUI).Required();
  FIELD(panelAchievement);
  FIELD(rotatePlayer).Required();
  OPERATION(showMainMenu);
  OPERATION(ShowProfile);
  OPERATION(showSettings);
  OPERATION(CloseInfoAfterTutorial);
  // showMessage names this operation as a string for CallLater, so both names must change
  // together.
  OPERATION(hideMessage);
  OPERATION(playOfflineMode);
  wakeOrder(-10);
}

thread_local Ref<controllerMenu> controllerMenu::thisScript;
thread_local Event<> controllerMenu::onLobbyAwake, controllerMenu::onLobbyStart, controllerMenu::onLobbyDestroy;
thread_local Event<bool> controllerMenu::connectChange;

namespace {

// Start calls this once, and each change of the name calls it again.
void PublishName() {
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::nickname, PlayerProfile::PlayerName());
}

void EnablePartyPanel(bool isEnabled) {
  if (GameUI::instance && GameUI::instance->panelPartyLobbyController)
    GameUI::instance->panelPartyLobbyController->SetEnabled(isEnabled);
}

// A total below 1 sends no event, but the counter goes back to 0 either way. With 250 stored, the
// event carries range(250) and the next period begins at 0.
void ReportDayTotal(std::string_view key, std::string_view event, std::string (*range)(int)) {
  if (const int total = ZAVStorage::Get<int>(key); total >= 1)
    AnalyticsWrapper::LogEvent(event, {{"24Hour", range(total)}});
  ZAVStorage::Set<int>(key, 0);
}

}  // namespace

// --- Coming and going ---

void controllerMenu::Wake() {
  // Set first, because static methods such as AllowTurning reach the lobby through it.
  thisScript = this;
  Screen::SetStaysAwake(false);
  settings::isTestScene = false;
  mainMusic = object.Find<AudioSource>();
  // The music is looked up before this, so the handler has it from its first call.
  VideoAdWrapper::adsInProgress.Add(this, &controllerMenu::AdsInProgressEventHandler);
  settings::updateOfflineMode(false);
  // The way into a match that was given up has left it there.
  if (SceneLoadBar::instance) SceneLoadBar::instance->object.SetActive(false);
  ShowRateUs();
  LoadingPlayer();
  // Raised last, so listeners find the character made and dressed as far as it can be.
  onLobbyAwake();
}

void controllerMenu::LoadingPlayer() {
  SceneObject& character = Copy(*Resources::Load<SceneObject>("Prefabs/Lobby/LobbyPlayerControllerNew"));
  // The target is set before the rotator is switched on, so it does not start without something to
  // turn.
  rotatePlayer->rotateObject = character.Find<GameObjectForRotation>()->playerRotation;
  rotatePlayer->object.SetActive(true);
  // Must precede the next call, which does nothing while this is empty.
  wearableGraphicManager = character.FindBelow<WearableGraphicManager>();
  InitLobbyWearableGraphicManager();
}

void controllerMenu::InitLobbyWearableGraphicManager() {
  // Without the catalogue's config the character is left as it is, with no error. It then takes a
  // later call to this method to dress it.
  if (wearableGraphicManager && ProductConfig::instance)
    WearableGrapichInitialisation::InitByMarket(*wearableGraphicManager);
}

void controllerMenu::Start() {
  // The event below speaks of changes alone, so the name as it stands has to be sent once by hand.
  PublishName();
  PlayerProfile::onPlayerNameChenged.Add(this, &PublishName);
  StartCheckNetwork();
  // The callback captures nothing of the lobby, so it can still run after the lobby is gone.
  GameServicesWrapper::Init([](bool isSignedIn) {
    if (isSignedIn) GameServicesWrapper::SaveProducts();
  });
  settings::SetAreaNameForLoading("");
  CheckDaysTimer();
  if (NetworkSession::instance) NetworkSession::instance->OnConnectToNet();
  onLobbyStart();
}

void controllerMenu::OnPause(bool isPaused) {
  // Leaving the app counts as an action too; coming back does not.
  if (isPaused) ReportActionAfterTutorial("Get out");
}

void controllerMenu::OnDestroy() {
  Clock::SetTimeScale(1);  // an advertisement may still run
  onLobbyDestroy();
  closeKeyboard();
}

void controllerMenu::AdsInProgressEventHandler(bool isAdsInProgress) {
  // Set before the music is checked, so time stops for an advertisement even in a lobby without
  // music.
  Clock::SetTimeScale(isAdsInProgress ? 0 : 1);
  if (!mainMusic) return;
  if (isAdsInProgress) mainMusic->Pause();
  else mainMusic->Play();
}

// --- Panels ---

void controllerMenu::showMainMenu() {
  // Has to come first, since it also switches off the main panel and the indicator that the next
  // lines switch on.
  hideAllPanelMenu();
  SetActiveIndictorExp(true);
  panelMainMenu->object.SetActive(true);
  AllowTurning(true);
  EnablePartyPanel(true);
  ActivityIndicator::activEnabled = false;
}

void controllerMenu::hideAllPanelMenu() {
  // The settings, profile and controls panels are empty until first opened, hence the check.
  for (const Ref<Panel>& panel : {panelSettings, panelHeroRoom, panelMainMenu, panelControlsSettings})
    if (panel) panel->object.SetActive(false);
  SetActiveIndictorExp(false);
}

void controllerMenu::SetActiveIndictorExp(bool val) {
  if (indicatorExp) indicatorExp->SetActive(val);
}

// Static, so screens can call it without holding the lobby.
void controllerMenu::AllowTurning(bool isAllowed) {
  if (thisScript) thisScript->rotatePlayer->SetEnabled(isAllowed);
}

// The screen must carry a Panel, because the result of the search is dereferenced at once.
Panel& controllerMenu::AddPanel(const SceneObject& screen) {
  return *Copy(screen, {.parent = parentLobbyUI.Get()}).Find<Panel>();
}

// The pointer to a member lets one routine fill different panels. The path is taken by value
// because the routine outlives the call, and a reference could dangle after the first wait.
Routine controllerMenu::LoadPanel(Ref<Panel> controllerMenu::* panel, std::string path) {
  // Tells whether the panel is made, not whether it is being made. Two runs for one member would
  // both pass and make two copies, so callers look at their routine handle first.
  if (this->*panel) co_return;
  LoadingPanel::instance->ShowLoadingPanel(true);
  const auto load = Resources::LoadLater(path);
  co_await load;
  this->*panel = AddPanel(*load->Get<SceneObject>());
  // The loading panel goes once the member is filled, so what follows in the caller can use the
  // panel directly.
  LoadingPanel::instance->ShowLoadingPanel(false);
}

void controllerMenu::ShowProfile() {
  // Presses that come while the profile is still loading are ignored.
  if (!_showHeroRoom.IsRunning()) _showHeroRoom = StartRoutine(showHeroRoom());
}

Routine controllerMenu::showHeroRoom() {
  co_await LoadPanel(&controllerMenu::panelHeroRoom, "Prefabs/Lobby/PanelProffile");
  // Comes after the wait, so the panel shown before stays in place while the profile loads.
  hideAllPanelMenu();
  panelHeroRoom->object.SetActive(true);
  panelHeroRoom->alpha = 1;
  // A pencil leads here, and his name stands on the first page.
  if (const auto tabs = panelHeroRoom->object.FindBelow<SelectableButtonController>())
    tabs->allButtons.front()->object.Send("OnClick");
  AllowTurning(false);
  // Done at each opening, since the panel is kept and would otherwise show what it held the last
  // time.
  ProfileCounters::instance->UpdateAllCounters();
  ProfilePanelUI::instance->UpdateProfileUI();
}

void controllerMenu::saveProfile() { PanelProffileName::instance->SaveNameProfile(); }

void controllerMenu::showSettings() {
  ReportActionAfterTutorial("Settings");
  // Loaded within the call, unlike the profile, so no routine or loading panel is needed and the
  // next lines can use it.
  if (!panelSettings) panelSettings = AddPanel(*Resources::Load<SceneObject>("Prefabs/Lobby/Lobby_Settings"));
  hideAllPanelMenu();
  panelSettings->object.SetActive(true);
  AllowTurning(false);
  // showMainMenu switches the party panel on again.
  EnablePartyPanel(false);
  if (X3AndBonusInMenu::instance) X3AndBonusInMenu::instance->CanShowMessage();
}

/// Its template is switched off, so it stores nothing before it is opened.
void controllerMenu::LoadControllSettings() {
  // A second call during loading would make a second copy of the panel.
  if (_loadControllSettings.IsRunning()) return;
  _loadControllSettings =
      StartRoutine(LoadPanel(&controllerMenu::panelControlsSettings, "Prefabs/Lobby/PanelSettingsControl"));
}

// The panel must have been made by LoadControllSettings before; it is used here without a check.
void controllerMenu::ShowControllSettings() {
  hideAllPanelMenu();
  panelControlsSettings->object.SetActive(true);
}

void controllerMenu::ShowInfoAfterTutorial() {
  // The flag stays set until CloseInfoAfterTutorial clears it, so a notice that was never closed
  // shows again at the next call.
  if (Load::LoadBool(settings::keyInfoAfterTutorial)) panelInfoAfterTutorial->SetActive(true);
}

void controllerMenu::CloseInfoAfterTutorial() {
  panelInfoAfterTutorial->SetActive(false);
  Save::SaveBool(settings::keyInfoAfterTutorial, false);
}

// --- Online play ---

void controllerMenu::showWindowPVP() { settings::updateOfflineMode(false); }

void controllerMenu::ShowWindowRoomsPVP() {
  hideAllPanelMenu();
  // hideAllPanelMenu has just switched the indicator off, and these screens keep it.
  SetActiveIndictorExp(true);
}

void controllerMenu::showCreateRoomPVP() {
  // Empties the stored password before the room screens take over.
  Save::SaveString(settings::keyEnterPassword, "");
  ShowWindowRoomsPVP();
}

void controllerMenu::startRandomGame() {
  // The argument has no effect. The blocking panel stays up until hideIndicator is called, which
  // this method does not do.
  showIndicator(false);
  settings::updateOfflineMode(false);
}

// --- Notices ---

void controllerMenu::showIndicator(bool) { blockPanel->object.SetActive(true); }
void controllerMenu::hideIndicator() { blockPanel->object.SetActive(false); }

void controllerMenu::showMessage(const std::string& msg) {
  lbMessage->text = msg;
  panelMessage->object.SetActive(true);
  CallLater("hideMessage", 3);
}

void controllerMenu::hideMessage() { panelMessage->object.SetActive(false); }

void controllerMenu::ActivateNoConnect(bool isActive) {
  // Asking for the notice is not enough: with a connection, true becomes false, and the same call
  // that would show it takes it away.
  NetworkStatusUI::instance->OnNoConnect(isActive && !Network::IsConnected());
}

void controllerMenu::StartCheckNetwork() {
  // Keeps it to one loop, as a second would raise connectChange twice for one change.
  if (!cns.IsRunning()) cns = StartRoutine(CheckNetworkStatus());
}

// Looks first after two seconds and then every five, without end. A connection that drops and
// returns between two looks is not noticed.
Routine controllerMenu::CheckNetworkStatus() {
  bool wasConnected = Network::IsConnected();
  co_await Seconds(2);
  while (true) {
    // The notice is brought up to date just while one of these two screens is open.
    if (GameModesUI::instance->GetIsActiveGameModesHolder() || MarketControllerUI::instance->OnlyBankActive())
      ActivateNoConnect(true);
    // The assignment flips the remembered state and passes on the new one. If it was true and the
    // network is now down, false is stored and connectChange(false) is raised, so the next look
    // stays quiet.
    if (wasConnected != Network::IsConnected()) connectChange(wasConnected = !wasConnected);
    co_await Seconds(5);
  }
}

// --- Playing offline ---

void controllerMenu::playOfflineMode() { LoadBigWorld(cityScene, TypeGame::Offline); }

void controllerMenu::LoadAllOffline(TypeGame type, const std::string& scene) {
  // An empty scene name means a random map of the given type; a name is taken as it is.
  LoadBigWorld(scene.empty() ? ManagerPVPLevels::instance->GetRandomScene(type) : scene, type);
}

void controllerMenu::LoadBigWorld(const std::string& scene, TypeGame type) {
  settings::keySelectScene = scene;
  // Written out before the lobby is left, so stored choices survive even if the app ends during
  // the match.
  Preferences::Flush();
  NetworkSession::instance->PlayOffline(scene, type);  // a match needs a room, also offline
}

// --- Reports ---

void controllerMenu::ReportActionAfterTutorial(const std::string& action) {
  // The first action clears the flag and is the only one told. If the settings are opened and the
  // app is left afterwards, "Settings" is reported and "Get out" is not.
  if (!Load::LoadBool(settings::KeyActionAfterTutor)) return;
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_TUTORIAL_CLOSE, {{"Action after tutor", action}});
  Save::SaveBool(settings::KeyActionAfterTutor, false);
}

// Runs once per lobby start, so a report waits for the player's next visit and may cover more than
// a day.
void controllerMenu::CheckDaysTimer() {
  constexpr StoredMoment lastReport{"keyDaysTimer"};
  // Without the server's time or an active player nothing is read or reset, and the totals go on
  // growing.
  if (!JSONManager::Instance().ServerTimeLoad() || !AnalyticsWrapper::activePlayer) return;
  const int now = JSONManager::Instance().GetServerTime();
  // On the first run this just starts the count: the difference below is then 0 and nothing is
  // reported.
  if (lastReport == 0) lastReport = now;
  // Exactly one day is not enough yet; it must be more.
  if (now - lastReport.NotAfter(now) <= ZAVUtils::DayToSeconds(1)) return;

  ReportDayTotal(AnalyticsWrapper::keyDayCash, AnalyticsWrapper::EV_DAILY_EARNED_CASH_PER_DAY,
                 &AnalyticsWrapper::MoneyForSandboxDay);
  ReportDayTotal(AnalyticsWrapper::keyDayGold, AnalyticsWrapper::EV_DAILY_EARNED_GOLD_PER_DAY,
                 &AnalyticsWrapper::GoldForSandboxDay);
  // The next period starts at this visit and not a day after the last report. After three days
  // away there is one report, not three.
  lastReport = now;
}

void controllerMenu::ShowRateUs() {
  // Nobody is asked for a rating before having played a match.
  if (!LobbyOffers::HasPlayedMatch()) return;
  const auto text = [](int number) { return ScriptLocalization::Get(Join("Common/rateOurApp", number)); };
  ReviewPrompt{text(1), text(2), text(3), text(4), text(5), /*starts*/ 3, /*hours*/ 1, /*every*/ 24}.Schedule();
}

// --- The keyboard ---

void controllerMenu::createKeyboard() {
  Keyboard::Open();
  _hasKeyboard = true;
}

void controllerMenu::closeKeyboard() {
  // The flag is cleared as it is read, so Update and OnDestroy may both call this and the keyboard
  // is closed once. One that was not opened through createKeyboard is left alone.
  if (std::exchange(_hasKeyboard, false)) Keyboard::Close();
}

void controllerMenu::Update() {
  // Closes on a line break, or when the keyboard went away by itself. The order matters: typed
  // text is taken only while the keyboard opened here is up.
  if (_hasKeyboard && (!Keyboard::IsOpen() || Keyboard::TakeTyped().find('\n') != std::string::npos)) closeKeyboard();
}
