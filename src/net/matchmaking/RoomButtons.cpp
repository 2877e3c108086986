/*
 * Turns clicks on the buttons for online play into calls on the components that do the work. To
 * find a game, a party goes straight to a match through JoinAsLeader, while a single player loads
 * the scene "Connected", where MatchmakingController starts to search. The lobby's buttons for
 * quick, created and custom games go through controllerMenu::thisScript and then log their event.
 * The badge of butCustomGame is animated here as well.
 */
#include "net/matchmaking/RoomButtons.h"

#include "backend/bundles/AssetBundleCommander.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/controllerMenu.h"
#include "lobby/play/PlayButtons.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/BoilerManager.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/matchmaking/CompanySeeker.h"
#include "net/matchmaking/MatchmakingController.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "social/party/ConnectPartyController.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"

DESCRIBE(ButtonFindGame, Component) { OPERATION(OnClick); }
DESCRIBE(ButtonGoToLobby, Component) { OPERATION(OnClick); }
DESCRIBE(ButtonOtherMode, Component) {
  FIELD(button).Required();
  OPERATION(OnClick);
}

DESCRIBE(butConnectRandomRoom, Component) { OPERATION(OnClick); }
DESCRIBE(butConnectRandomRoomPVP, butConnectRandomRoom) {}
DESCRIBE(butCreateRoomPVP, Component) { OPERATION(OnClick); }

DESCRIBE(butCustomGame, Component) {
  FIELD(indicationSprite).Required();
  FIELD(indicationLabel).Required();
  OPERATION(OnClick);
}

thread_local Ref<ButtonFindGame> ButtonFindGame::instance;

/// One that others play, if there is any.
static TypeGame RandomMode() {
  const std::string name = MatchmakingDistributor::ConnectToRoom(NetworkSession::actualList(), {});
  const std::optional<RoomEntry> room = NetworkSession::GetRoomInfoByName(name);
  return room && room->properties.Has("TypeGame")
             ? room->properties.Get<TypeGame>("TypeGame")
             : ManagerPVPLevels::instance->GetRandomMode(BoilerManager::CurrentBoiler());
}

void ButtonFindGame::OnClick() {
  // The order of these checks matters: without a connection nothing else is tried, and a party
  // must turn off before the scene is loaded, or it would end up in the waiting room.
  if (!Network::IsConnected()) return controllerMenu::thisScript->ActivateNoConnect(true);
  if (ConnectPartyController::Instance().InParty()) return ButtonToBattle::JoinAsLeader(RandomMode());
  if (controllerMenu::thisScript) controllerMenu::thisScript->showIndicator(false);
  StartRoutine(AssetBundleCommander::LoadSceneAsync("Connected"));
}

void ButtonGoToLobby::OnClick() {
  // Without a controller there is no search to leave, and the click does nothing.
  if (MatchmakingController::instance) MatchmakingController::instance->LeaveMatchMaking(TypeEndSeartchMatch::Exit);
}

void ButtonOtherMode::OnClick() { CompanySeeker::instance->JoinOthersElsewhere(); }

void ButtonOtherMode::Update() {
  // The seeker is asked only where there is one; otherwise the button is hidden.
  button->SetActive(CompanySeeker::instance && CompanySeeker::instance->HasOthersElsewhere());
}

// butConnectRandomRoomPVP inherits this, so both buttons log the same event.
void butConnectRandomRoom::OnClick() {
  controllerMenu::thisScript->clickOnButton = true;
  controllerMenu::thisScript->startRandomGame();
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_LAUNCH_QUICKGAME);
}

void butCreateRoomPVP::OnClick() {
  controllerMenu::thisScript->showCreateRoomPVP();
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_LAUNCH_CREATEGAME);
}

void butCustomGame::OnClick() {
  controllerMenu::ReportActionAfterTutorial("PVP");
  controllerMenu::thisScript->clickOnButton = true;
  controllerMenu::thisScript->showWindowPVP();
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_LAUNCH_ONLINE);
}

void butCustomGame::ShowIndicator(bool val, int eventCount) {
  SceneObject &spot = indicationSprite->object, &number = indicationLabel->object;
  // Tweens left from an earlier call would go on scaling, and could bring back a badge that is
  // hidden below.
  Tweens::KillAllOf(spot);
  Tweens::KillAllOf(number);
  spot.SetLocalScale(Vector3::One * (val ? 0.3f : 0));
  if (!val) return number.SetLocalScale({});
  // The spot jumps to 0.3, swells to 1.2 in 0.3 seconds and settles at 1 in another 0.2, just as
  // the number reaches full size after 0.5. The lambda may keep spot, which refers to the scene
  // object and not to a local copy.
  Tweens::Scale(spot, Vector3::One * 1.2f, 0.3f).OnComplete(spot, [&spot] { Tweens::Scale(spot, Vector3::One, 0.2f); });
  Tweens::Scale(number, Vector3::One, 0.5f);
  indicationLabel->text = ToText(eventCount);
}
