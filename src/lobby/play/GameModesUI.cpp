/*
 * Builds one card per game mode and lets the player choose among them by touch or keys. Wake
 * copies the cards from a dummy; Show waits for the end of the frame, marks the mode last chosen,
 * opens the holder and fits the cards to the screen. While it is open, Update moves the mark and
 * starts the marked mode. Each card decides for itself, when enabled and when the party changes,
 * whether it can be played or which reason to show, and may take the mark through the shared
 * instance.
 */
#include "lobby/play/GameModesUI.h"

#include <algorithm>

#include "catalogue/ownership/DurabilityManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/localisation/LocalisedLabel.h"
#include "engine/picture/Texture.h"
#include "engine/text/Text.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/touch/Touchables.h"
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
  FIELD(_cards).Required();
  FIELD(_gameModeDummy).Required();
  FIELD(_brokenWeaponInfo).Required();
  FIELD(gap);
  OPERATION(Show);
  OPERATION(Hide);
}

DESCRIBE(SelectedGameModeUI, Component) {
  FIELD(gameModePreshowSprite).Required();
  FIELD(gameTitleLocalization).Required();
  FIELD(description).Required();
  FIELD(mark).Required();
  FIELD(_newGameModeLabel).Required();
  FIELD(firstMatchPaysTwice);
  FIELD(_firstWinUi);
  FIELD(buttonPlayGame).Required();
  FIELD(_activePlayButton).Required();
  FIELD(_notActiveButton).Required();
  FIELD(_needLevelToPlayLabel).Required();
  FIELD(_commingSoonLabel).Required();
  FIELD(_onlyForGroupLeaderLabel).Required();
}

thread_local Ref<GameModesUI> GameModesUI::instance;

// --- All cards ---

void GameModesUI::Wake() {
  // The cards made below reach for this instance when a mode has just been unlocked, so it is set
  // before any of them is enabled.
  instance = this;
  for (const GameModeSettings& mode : gameModes) {
    // The copy is named after its game type, and ShowGameModesWithDelay finds the last chosen card
    // by that name. Init comes before the card is activated, because its OnEnable reads the mode
    // and the needed level.
    _shown.emplace_back(Copy(*_gameModeDummy, {.name = ToText(mode.gameType), .parent = &_cards->object}));
    _shown.back()->Init(mode);
    _shown.back()->object.SetActive(true);
  }
}

void GameModesUI::Show() {
  // A second call while the first still waits starts no second routine.
  if (!_showGameModesWithDelay.IsRunning())
    _showGameModesWithDelay = CoroutineRunner::Instance().StartRoutine(ShowGameModesWithDelay());
}

Routine GameModesUI::ShowGameModesWithDelay() {
  co_await EndOfFrame();
  _brokenWeaponInfo->SetActive(DurabilityManager::IsAnyEquippedWeaponBroken());
  const auto last = std::ranges::find(_shown, ButtonPlayChoosedGame::LastChosen(),
                                      [](const Ref<SelectedGameModeUI>& card) { return card->object.name; });
  // If no card bears the last chosen name, the first one is marked; with no cards at all, nothing
  // is.
  if (!_shown.empty()) Mark(last == _shown.end() ? *_shown.front() : **last);
  _gameModesHolder->SetActive(true);  // a card that is open for the first time marks itself
  LayOut();
  controllerMenu::AllowTurning(false);
  controllerMenu::thisScript->ActivateNoConnect(true);
}

/// As wide as they were made, if the screen has room for them.
void GameModesUI::LayOut() {
  // A dummy 300 wide with a gap of 20 asks for cells of 320. On a screen 1000 wide, 960 remain for
  // 4 cells a line, so each gets 240 and its card 220.
  const float widest = static_cast<float>(_gameModeDummy->object.Find<Widget>()->width) + gap,
              room = _cards->object.FindAbove<WidgetRoot>()->ScreenSize().x - 2 * gap,
              width = std::min(widest, room / static_cast<float>(_cards->cellsPerLine));
  // Update calls this every frame, and only a changed width is worth a new layout.
  if (_cards->cellWidth == width) return;
  _cards->cellWidth = width;
  _cards->LayOut();
  for (const Ref<SelectedGameModeUI>& card : _shown) card->SetWidth(static_cast<int>(width - gap));
}

void GameModesUI::Mark(SelectedGameModeUI& card) {
  // The old mark is put out before the new one is lit, so marking the same card twice leaves it
  // lit.
  if (_marked) _marked->mark->SetActive(false);
  _marked = card;
  card.mark->SetActive(true);
}

void GameModesUI::Update() {
  if (!_marked || !GetIsActiveGameModesHolder()) return;
  LayOut();  // the window may have another shape now
  SceneObject& play = *_marked->_activePlayButton;
  // Return presses the button only while it can be reached, so a card that refuses to be played,
  // or one that is covered, does not start.
  if (Input::WentDown("Return") && ReachablePoint(play)) play.Send("OnClick");
  // Opposite keys cancel out. Up and down count a whole line: with 4 cards a line, Down is a step
  // of 4.
  const int step = Input::WentDown("Right") - Input::WentDown("Left") +
                   _cards->cellsPerLine * (Input::WentDown("Down") - Input::WentDown("Up"));
  const auto next = std::ranges::find(_shown, _marked) - _shown.begin() + step;
  // A step beyond either end is ignored and does not wrap around. Of 6 cards in lines of 4, Down
  // leads from index 1 to 5, but from index 3 it would reach 7, so the mark stays.
  if (step != 0 && next >= 0 && next < std::ssize(_shown)) Mark(*_shown[next]);
}

void GameModesUI::Hide() {
  _gameModesHolder->SetActive(false);
  controllerMenu::thisScript->ActivateNoConnect(false);
  controllerMenu::AllowTurning(true);
}

bool GameModesUI::GetIsActiveGameModesHolder() const { return _gameModesHolder->IsActiveSelf(); }

// --- A card ---

void SelectedGameModeUI::Init(const GameModeSettings& mode) {
  _mode = mode;
  buttonPlayGame->typeGame = mode.gameType;
  // The level is settled once here and kept in the button; ChoosePlayButtonUI reads it from there,
  // so card and button agree.
  buttonPlayGame->neededLevelToPlay = mode.GetNeededLevelToPlayFromJSON();
  gameModePreshowSprite->texture = mode.gameIcon;
  gameTitleLocalization->SetTerm(mode.localizeKey);
  description->SetTerm(mode.localizeModeDescription);
}

/// What stands on it follows. Its picture keeps its shape, and loses something at both sides.
void SelectedGameModeUI::SetWidth(int width) {
  Widget& card = *object.Find<Widget>();
  const Texture& picture = *gameModePreshowSprite->texture;
  // For a card 200 by 300 and a picture 400 by 300 this is 60000 / 120000 = 0.5: the middle half
  // is shown, starting at 0.25. The limit of 1 keeps a wide card from reaching beyond the picture.
  const float shown =
      std::min(1.0f, static_cast<float>(width * picture.height) / static_cast<float>(card.height * picture.width));
  gameModePreshowSprite->uv = {(1 - shown) / 2, 0, shown, 1};
  card.width = width;
  // The parts are placed from the card's width, so it is set first. Hidden parts are included, as
  // they may be shown later without another change of width. The button's collider comes last,
  // when the button has its new size.
  for (const Ref<Anchors>& part : object.FindAllBelow<Anchors>(Among::All)) part->Refresh();
  _activePlayButton->Find<Widget>()->FitCollider();
}

void SelectedGameModeUI::OnEnable() {
  // The party may have changed while the card was disabled and not listening, so it is judged anew
  // before it subscribes.
  ChoosePlayButtonUI();
  ConnectPartyController::PartyStatusChanged.Add(this, &SelectedGameModeUI::ChoosePlayButtonUI);
}

void SelectedGameModeUI::OnDisable() { ConnectPartyController::PartyStatusChanged.RemoveAll(this); }

void SelectedGameModeUI::ChoosePlayButtonUI() {
  // Everything is hidden first, so that each early return below leaves just one reason or the play
  // button showing.
  for (const Ref<SceneObject>& part : {_activePlayButton, _notActiveButton, _newGameModeLabel, _commingSoonLabel,
                                       _onlyForGroupLeaderLabel, Ref(_needLevelToPlayLabel->object)})
    part->SetActive(false);

  const std::string key = Join("keyGameModeButtonBlocked", _mode.gameType);
  const StoredValue<bool> wasBlocked{key};
  const int neededLevel = buttonPlayGame->neededLevelToPlay;
  // The reasons are tried in order: the level, then a mode still to come, then the party. A player
  // below the level sees only the level, even if he also does not lead his party.
  if (LevelManager::CurrentLevel() < neededLevel) {
    // This is stored under a key for each game type, so the unlocking is noticed even after a
    // restart.
    wasBlocked = true;
    _needLevelToPlayLabel->text = Fill(ScriptLocalization::Get("Common/Key_0000"), {ToText(neededLevel)});
    return Refuse(_needLevelToPlayLabel->object);
  }
  if (_mode.gameType == TypeGame::none) return Refuse(*_commingSoonLabel);

  _newGameModeLabel->SetActive(!_mode.dontShowNewGameLabel && !buttonPlayGame->GameModeWasPlayed());
  if (wasBlocked) {
    // Clearing it makes the card take the mark just once after being unlocked. That happens before
    // the party is asked, so a member who may not choose the match sees the mark too.
    wasBlocked = false;
    GameModesUI::instance->Mark(*this);
  }
  ShowFirstWin();
  if (!ConnectPartyController::Instance().MayChooseMatch()) return Refuse(*_onlyForGroupLeaderLabel);
  _activePlayButton->SetActive(true);
}

void SelectedGameModeUI::ShowFirstWin() {
  const Ref<FirstWinConfig> config = FirstWinConfig::instance();
  const auto bonus = config ? config->GetWinParameters(_mode.gameType) : std::nullopt;
  // The bonus is offered only if there are parameters for this mode and today's win is still open.
  // Without a config, bonus is empty, and the short circuit keeps it from being read below.
  const bool isOpen = bonus && !FirstWinConfig::GetWinInCurrentDay(_mode.gameType);
  SetShown(_firstWinUi, isOpen);
  if (isOpen) _firstWinUi->Init(*bonus);
  const Ref<BonusAwardManager>& daily = BonusAwardManager::instance;
  SetShown(firstMatchPaysTwice, daily && daily->IsSetBonus(_mode.gameType));
}

void SelectedGameModeUI::Refuse(SceneObject& reason) {
  // Relies on ChoosePlayButtonUI having hidden all the parts; it only adds the inactive button and
  // the one reason.
  _notActiveButton->SetActive(true);
  reason.SetActive(true);
}
