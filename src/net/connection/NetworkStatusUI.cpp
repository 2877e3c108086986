/*
 * Shows the notices about the link, switches controls with it and connects again during offline
 * play. The state is mostly polled: NetworkStatusUI asks in Update, while the handler and the
 * offline indicator ask in endless routines with a pause in each round. Update only takes the
 * no-connection notice down; putting it up is left to callers of OnNoConnect. In the offline part,
 * network events start the routines, and the indicator then follows the link by itself.
 */
#include "net/connection/NetworkStatusUI.h"

#include "backend/config/JSONManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "lobby/play/GameModesUI.h"
#include "market/shop/MarketControllerUI.h"
#include "match/GameController.h"
#include "store/purchases/RestorePurchases.h"

DESCRIBE(NetworkStatusUI, Component) {
  FIELD(_noConnection);
  FIELD(_uiLabelCheckNetwork);
  FIELD(_lowPingLobby);
  FIELD(_lowPingGame);
  OPERATION(ButtonInActiveNoConnect);
  OPERATION(ButtonInActiveLowPingLobby);
}

DESCRIBE(NoInternetHandlerUI, Component) {
  FIELD(startDelay);
  FIELD(checkConnectionTime);
  FIELD(diasableOnAwake);
  FIELD(objectsToDisable);
  FIELD(objectsToEnable);
}

DESCRIBE(OfflineInternetChecker, Component) {
  FIELD(indicator).Required();
  FIELD(checkRate);
}

DESCRIBE(butCancelRecconect, Component) { OPERATION(OnClick); }
DESCRIBE(ButHideNoInternet, Component) { OPERATION(OnClick); }

thread_local Ref<NetworkStatusUI> NetworkStatusUI::instance;

// --- Notices ---

void NetworkStatusUI::Wake() {
  instance = this;
  // The flag in settings carries the reason over to this instance. OnLowPingLobby clears it once
  // the notice has been set, so it comes up once.
  if (settings::isLowPing) OnLowPingLobby(true);
}

/// Nobody waits behind a notice for what is there again.
void NetworkStatusUI::Update() {
  // A link alone is not enough: the notice stays until the server time has been loaded too.
  if (Network::IsConnected() && JSONManager::Instance().ServerTimeLoad()) OnNoConnect(false);
}

void NetworkStatusUI::OnNoConnect(bool isActive) {
  // A call that changes nothing ends here. Update can therefore call in every frame, and a second
  // call with true does not start the two seconds again.
  if (!_noConnection || _noConnection->IsActiveSelf() == isActive) return;
  _noConnection->SetActive(isActive);
  // The waiting hint has to stop first, or the label would still come up after a notice that was
  // closed within two seconds.
  _coroutineNoConnect.Stop();
  if (!_uiLabelCheckNetwork) return;
  _uiLabelCheckNetwork->object.SetActive(false);
  // ShowHint uses the label without a check, so it may start only below the check above.
  if (isActive) _coroutineNoConnect = StartRoutine(ShowHint());
}

Routine NetworkStatusUI::ShowHint() {
  co_await Seconds(2);
  // The text is chosen after the wait, so it tells the state of that moment and not of the loss.
  _uiLabelCheckNetwork->text = Network::IsOutdated()
                                   ? ScriptLocalization::Get("Common/OtherVersion")
                                   : Fill(ScriptLocalization::Get("Lobby/CheckPort"), {ToText(Network::ServerPort())});
  _uiLabelCheckNetwork->object.SetActive(true);
}

void NetworkStatusUI::OnLowPingLobby(bool isActive) {
  // Where this notice is absent the flag stays set, for an instance that has one.
  if (!_lowPingLobby) return;
  _lowPingLobby->SetActive(isActive);
  settings::isLowPing = false;
}

void NetworkStatusUI::OnLowPingGame(bool isActive) {
  if (_lowPingGame) _lowPingGame->SetActive(isActive);
}

void NetworkStatusUI::ButtonInActiveNoConnect() {
  if (MarketControllerUI::instance) MarketControllerUI::instance->HideBank();
  if (GameModesUI::instance) GameModesUI::instance->Hide();
}

// --- Controls that need the connection ---

void NoInternetHandlerUI::Wake() {
  if (diasableOnAwake) Apply(false, false);
}

// Each OnEnable starts this anew, with startDelay first. After OnDisable the controls and notices
// keep the state of the last round.
Routine NoInternetHandlerUI::CheckConnection() {
  co_await Seconds(startDelay);
  while (true) {
    Apply(Network::IsConnected(), !Network::IsConnected());
    co_await Seconds(checkConnectionTime);
  }
}

void NoInternetHandlerUI::Apply(bool areControlsOn, bool areNoticesOn) {
  for (const Ref<Component>& control : objectsToDisable) control->SetEnabled(areControlsOn);
  for (const Ref<SceneObject>& notice : objectsToEnable) notice->SetActive(areNoticesOn);
}

// --- Offline ---

void OfflineInternetChecker::Wake() {
  SetEnabled(false);
  object.SetActive(false);
}

void OfflineInternetChecker::Start() {
  // Outside offline play nothing is subscribed and no attempt is made.
  if (!settings::offlineMode()) return object.SetActive(false);
  // Transparent until the first attempt has ended, since only its result starts the checker.
  indicator->color.a = 0;
  StartRoutine(ConnectLater());
  Network::connected.Add(this, &OfflineInternetChecker::StartChecker);
  Network::connectFailed.Add(this, [this](const std::string&) { StartChecker(); });
  Network::disconnected.Add(this, [this] {
    if (object.IsActive()) StartRoutine(ConnectLater());
  });
}

Routine OfflineInternetChecker::ConnectLater() {
  co_await Seconds(4);
  Network::Connect(settings::verConnectNet);
}

void OfflineInternetChecker::StartChecker() {
  // Success and failure both lead here, again after each new attempt. The check keeps it to one
  // routine.
  if (object.IsActive() && !checker.IsRunning()) checker = StartRoutine(ShowConnection());
}

Routine OfflineInternetChecker::ShowConnection() {
  while (true) {
    // Red throughout, and only the alpha tells the state: 1 without a link, 0 with one. A change
    // shows up to checkRate seconds late.
    indicator->color = {1, 0, 0, Network::IsConnected() ? 0.0f : 1.0f};
    co_await Seconds(checkRate);
  }
}

void butCancelRecconect::OnClick() { GameController::instance->stopRecconect(); }
void ButHideNoInternet::OnClick() { RestorePurchases::instance->HideNoInternetPanel(); }
