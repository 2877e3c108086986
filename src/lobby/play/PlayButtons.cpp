/*
 * Decides who may start a match and leads each permitted press to NetworkSession. A card's button
 * first checks that the mode's bundles are there and records the choice, while ButtonToBattle goes
 * directly; both end in JoinAsLeader, which checks party and connection again. While enabled, both
 * follow PartyStatusChanged, so that a change of leader shows at once in what can be touched. The
 * hint for online play and the choice of room lists stand apart from that path.
 */
#include "lobby/play/PlayButtons.h"

#include "backend/bundles/AssetBundleTagInfoUi.h"
#include "backend/bundles/AssetBundleTagManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/text/Text.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/ZAVStorage.h"
#include "lobby/controllerMenu.h"
#include "lobby/play/OfflineEntries.h"
#include "net/connection/NetworkSession.h"
#include "progression/levels/LevelManager.h"
#include "social/party/ConnectPartyController.h"

DESCRIBE(ButtonPlayChoosedGame, Component) {
  FIELD(typeGame);
  FIELD(neededLevelToPlay);
  OPERATION(OnClick);
}

DESCRIBE(ButtonToBattle, Component) {
  FIELD(_typeGame);
  FIELD(_container);
  OPERATION(OnClick);
}

DESCRIBE(ComeToPvp, Component) {
  FIELD(labelFirst).Required();
  FIELD(labelLast).Required();
  OPERATION(OnClick);
}

DESCRIBE(ChooseCustomMode, Component) {
  OPERATION(ShowCustomSandbox);
  OPERATION(ShowCustomPVP);
  OPERATION(Show);
  OPERATION(Hide);
}

thread_local Ref<ChooseCustomMode> ChooseCustomMode::instance;

namespace {

constexpr StoredValue<bool> wasPvpClicked{"ComeToPvpFirst"}, isPvpHintOver{"ComeToPvpLast"};
constexpr StoredValue<std::string> lastChosenMode{"LastChosenMode"};

// Only the collider is switched, so the look of the button stays as it is. A button without a
// BoxCollider is left alone.
void SetTouchable(const SceneObject& button, bool isTouchable) {
  if (const auto collider = button.Find<BoxCollider>()) collider->SetEnabled(isTouchable);
}

}  // namespace

// --- On a card ---

void ButtonPlayChoosedGame::OnEnable() {
  // Returning before the subscription matters: otherwise the next change of the party could make a
  // locked button touchable. With neededLevelToPlay 5, level 4 stays locked and level 5 follows
  // the party. The level is read only here, so a new one counts from the next enabling.
  if (LevelManager::CurrentLevel() < neededLevelToPlay) return ActivateButton(false);
  ActivateButtonForLeader();
  ConnectPartyController::PartyStatusChanged.Add(this, &ButtonPlayChoosedGame::ActivateButtonForLeader);
}

void ButtonPlayChoosedGame::OnDisable() { ConnectPartyController::PartyStatusChanged.RemoveAll(this); }

void ButtonPlayChoosedGame::ActivateButton(bool value) { SetTouchable(object, value); }

void ButtonPlayChoosedGame::ActivateButtonForLeader() {
  // A card without a mode stays untouchable, even for a leader.
  ActivateButton(typeGame != TypeGame::none && ConnectPartyController::Instance().MayChooseMatch());
}

// Part of the stored data: with another prefix, modes already played would count as new.
std::string ButtonPlayChoosedGame::KeyWasPlayedForPrefs() const { return Join("keyGameModeButtonPlayed", typeGame); }
bool ButtonPlayChoosedGame::GameModeWasPlayed() const { return ZAVStorage::Get<bool>(KeyWasPlayedForPrefs()); }

std::string ButtonPlayChoosedGame::LastChosen() { return lastChosenMode; }

void ButtonPlayChoosedGame::OnClick() {
  if (AssetBundleTagManager::IsDownloadedNeedBundles(typeGame)) {
    // Both values are written before JoinAsLeader, which may still refuse. They tell what was
    // pressed, not what was joined. Without the bundles nothing is recorded.
    ZAVStorage::Set<bool>(KeyWasPlayedForPrefs(), true);
    lastChosenMode = ToText(typeGame);
    ButtonToBattle::JoinAsLeader(typeGame);
  } else if (AssetBundleTagInfoUi::instance) {
    AssetBundleTagInfoUi::instance->OpenPanelWarningBundles(AssetBundleTagInfoUi::TypeWarningBundles::GameType);
  }
}

// --- Elsewhere ---

void ButtonToBattle::JoinAsLeader(TypeGame type, const std::string& scene) {
  ConnectPartyController& party = ConnectPartyController::Instance();
  // The party is checked before the connection, so a follower without a connection reads about the
  // leader and not about the network.
  if (!party.MayChooseMatch())
    return controllerMenu::thisScript->showMessage(ScriptLocalization::Get("Friends/FollowsLeader"));
  if (!Network::IsConnected()) return controllerMenu::thisScript->ActivateNoConnect(true);
  party.ConnectInGame();
  NetworkSession::instance->JoinRandomRoom(type, scene);
}

void ButtonToBattle::OnEnable() {
  // The event reports only changes, hence the first call by hand. The lambda holds this, so
  // OnDisable must remove it.
  const auto update = [this] { ActivateButton(ConnectPartyController::Instance().MayChooseMatch()); };
  update();
  ConnectPartyController::PartyStatusChanged.Add(this, update);
}

void ButtonToBattle::OnDisable() { ConnectPartyController::PartyStatusChanged.RemoveAll(this); }

void ButtonToBattle::ActivateButton(bool mayChoose) {
  SetTouchable(object, mayChoose);
  if (_container) _container->SetActive(mayChoose);
}

void ButtonToBattle::OnClick() {
  if (!Network::IsConnected() && object.Find<btnConnectToSandbox>()) return;  // that one offers to play offline
  JoinAsLeader(_typeGame);
}

// The stored flags lead through the stages: labelFirst until the click, then labelLast, and
// nothing once the hint is over too. They are read on enabling only, so a click does not change
// the labels in view.
void ComeToPvp::OnEnable() {
  labelFirst->SetActive(!wasPvpClicked);
  labelLast->SetActive(wasPvpClicked && !isPvpHintOver);
  if (wasPvpClicked && isPvpHintOver) object.SetActive(false);
}

void ComeToPvp::OnClick() {
  if (!isPvpHintOver) wasPvpClicked = true;
}

void ChooseCustomMode::ShowCustomSandbox() { controllerMenu::thisScript->ShowWindowRoomsSandbox(); }
void ChooseCustomMode::ShowCustomPVP() { controllerMenu::thisScript->ShowWindowRoomsPVP(); }
void ChooseCustomMode::Show() { object.SetActive(true); }
void ChooseCustomMode::Hide() { object.SetActive(false); }
