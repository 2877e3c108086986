#include "lobby/play/GameModesUI.h"

#include <algorithm>
#include <utility>

#include "catalogue/ownership/DurabilityManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/localisation/LocalisedLabel.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/CenterOnChild.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/TypeGame.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/ZAVStorage.h"
#include "hud/Showing.h"
#include "lobby/controllerMenu.h"
#include "lobby/play/PlayButtons.h"
#include "progression/levels/LevelManager.h"
#include "progression/rewards/BonusAwardManager.h"
#include "progression/rewards/FirstWinConfig.h"
#include "social/party/ConnectPartyController.h"

DESCRIBE(GameModesUI, Component) {
  FIELD(gameModes);
  FIELD(_gameModesHolder).Required();
  FIELD(_scrollView).Required();
  FIELD(_centerOnChild).Required();
  FIELD(_gameModeDummy).Required();
  FIELD(_brokenWeaponInfo).Required();
  FIELD(_gameDescriptionLabel).Required();
  OPERATION(Show);
  OPERATION(Hide);
}

DESCRIBE(SelectedGameModeUI, Component) {
  FIELD(_centerOnChild).Required();
  FIELD(_centerPoint).Required();
  FIELD(_gameInfoUI).Required();
  FIELD(dimmer);
  FIELD(dimmerMaxAlpha);
  FIELD(maxDistace);
  FIELD(gameModePreshowSprite).Required();
  FIELD(gameTitleLocalization).Required();
  FIELD(_newGameModeLabel).Required();
  FIELD(firstMatchPaysTwice);
  FIELD(_firstWinUi);
  FIELD(buttonPlayGame).Required();
  FIELD(_activePlayButton).Required();
  FIELD(_notActiveButton).Required();
  FIELD(_needLevelToPlayLabel).Required();
  FIELD(_commingSoonLabel).Required();
  FIELD(_onlyForGroupLeaderLabel).Required();
  OPERATION(OnClick);
}

thread_local Ref<GameModesUI> GameModesUI::instance;

// --- The list ---

void GameModesUI::Wake() {
  instance = this;
  for (const GameModeSettings& mode : gameModes) {
    SelectedGameModeUI& card =
        Copy(*_gameModeDummy, {.name = ToText(mode.gameType), .parent = &_centerOnChild->object});
    card.Init(mode);
    card.object.SetActive(true);
  }
  _centerOnChild->onCenter.Add(this, &GameModesUI::HideGameModeDescription);
  _scrollView->onDragStarted.Add(this, &GameModesUI::HideGameModeDescription);
}

void GameModesUI::Show() {
  if (!_showGameModesWithDelay.IsRunning())
    _showGameModesWithDelay = CoroutineRunner::Instance().StartRoutine(ShowGameModesWithDelay());
}

Routine GameModesUI::ShowGameModesWithDelay() {
  co_await EndOfFrame();
  _brokenWeaponInfo->SetActive(DurabilityManager::IsAnyEquippedWeaponBroken());
  _gameModesHolder->SetActive(true);
  _centerOnChild->object.Find<Grid>()->LayOut();
  co_await NextFrame();  // the list has centred its first card by then
  if (const Ref<SceneObject> last = _centerOnChild->object.Child(ButtonPlayChoosedGame::LastChosen()))
    _centerOnChild->CenterOn(*last);
  else if (!gameModes.empty()) _centerOnChild->CenterOn(_centerOnChild->object.Child(0));
  controllerMenu::AllowTurning(false);
  controllerMenu::thisScript->ActivateNoConnect(true);
}

void GameModesUI::Update() {
  const int step = Input::WentDown("Right") - Input::WentDown("Left");
  const Ref<SceneObject> card = _centerOnChild->CenteredChild();
  if (step == 0 || !card || !GetIsActiveGameModesHolder()) return;
  const int last = static_cast<int>(gameModes.size()) - 1;
  _centerOnChild->CenterOn(_centerOnChild->object.Child(std::clamp(card->SiblingIndex() + step, 0, last)));
}

void GameModesUI::Hide() {
  _gameModesHolder->SetActive(false);
  controllerMenu::thisScript->ActivateNoConnect(false);
  controllerMenu::AllowTurning(true);
}

bool GameModesUI::GetIsActiveGameModesHolder() const { return _gameModesHolder->IsActiveSelf(); }

void GameModesUI::ShowGameModeDescription(std::string_view localizeKey) {
  _gameDescriptionLabel->text = ScriptLocalization::Get(localizeKey);
  _gameDescriptionLabel->object.SetActive(true);
}

void GameModesUI::HideGameModeDescription() { _gameDescriptionLabel->object.SetActive(false); }

// --- A card ---

void SelectedGameModeUI::Init(const GameModeSettings& mode) {
  _mode = mode;
  buttonPlayGame->typeGame = mode.gameType;
  buttonPlayGame->neededLevelToPlay = mode.GetNeededLevelToPlayFromJSON();
  gameModePreshowSprite->texture = mode.gameIcon;
  gameTitleLocalization->SetTerm(mode.localizeKey);
}

void SelectedGameModeUI::OnEnable() {
  ChoosePlayButtonUI();
  ConnectPartyController::PartyStatusChanged.Add(this, &SelectedGameModeUI::ChoosePlayButtonUI);
  _centerOnChild->onRest.Add(this, &SelectedGameModeUI::ChangeModeDescriptionIfCenterOnThis);
}

void SelectedGameModeUI::OnDisable() {
  ConnectPartyController::PartyStatusChanged.RemoveAll(this);
  if (_centerOnChild) _centerOnChild->onRest.RemoveAll(this);
}

void SelectedGameModeUI::ChoosePlayButtonUI() {
  for (const Ref<SceneObject>& part : {_activePlayButton, _notActiveButton, _newGameModeLabel, _commingSoonLabel,
                                       _onlyForGroupLeaderLabel, Ref(_needLevelToPlayLabel->object)})
    part->SetActive(false);

  const std::string key = Join("keyGameModeButtonBlocked", _mode.gameType);
  const StoredValue<bool> wasBlocked{key};
  const int neededLevel = buttonPlayGame->neededLevelToPlay;
  if (LevelManager::CurrentLevel() < neededLevel) {
    wasBlocked = true;
    _needLevelToPlayLabel->text = Fill(ScriptLocalization::Get("Common/Key_0000"), {ToText(neededLevel)});
    return Refuse(_needLevelToPlayLabel->object);
  }
  if (_mode.gameType == TypeGame::none) return Refuse(*_commingSoonLabel);

  _newGameModeLabel->SetActive(!_mode.dontShowNewGameLabel && !buttonPlayGame->GameModeWasPlayed());
  if (wasBlocked) {
    wasBlocked = false;
    needToCenterOn = true;
  }
  ShowFirstWin();
  if (!ConnectPartyController::Instance().GroupLeader()) return Refuse(*_onlyForGroupLeaderLabel);
  _activePlayButton->SetActive(true);
}

void SelectedGameModeUI::ShowFirstWin() {
  const Ref<FirstWinConfig> config = FirstWinConfig::instance();
  const auto bonus = config ? config->GetWinParameters(_mode.gameType) : std::nullopt;
  const bool isOpen = bonus && !FirstWinConfig::GetWinInCurrentDay(_mode.gameType);
  SetShown(_firstWinUi, isOpen);
  if (isOpen) _firstWinUi->Init(*bonus);
  const Ref<BonusAwardManager>& daily = BonusAwardManager::instance;
  SetShown(firstMatchPaysTwice, daily && daily->IsSetBonus(_mode.gameType));
}

void SelectedGameModeUI::Refuse(SceneObject& reason) {
  _notActiveButton->SetActive(true);
  reason.SetActive(true);
}

void SelectedGameModeUI::OnClick() { _centerOnChild->CenterOn(object); }

void SelectedGameModeUI::ChangeModeDescriptionIfCenterOnThis() {
  if (_centerOnChild->CenteredChild().Get() == &object)
    GameModesUI::instance->ShowGameModeDescription(_mode.localizeModeDescription);
}

void SelectedGameModeUI::Update() {
  const float distance = Distance(object.Position(), _centerPoint->Position());
  const float aside = Clamp01(distance / maxDistace);
  _gameInfoUI->color.a = 1 - aside;
  if (dimmer) dimmer->color.a = std::min(aside, dimmerMaxAlpha);

  const float grey = (255 - 60 * distance) / 255, scale = std::clamp(1.05f - 0.125f * distance, 0.85f, 1.05f);
  gameModePreshowSprite->color = {grey, grey, grey, 1};
  if (object.LocalScale().x != scale) object.SetLocalScale({scale, scale, 1});
  if (std::exchange(needToCenterOn, false)) OnClick();
}
