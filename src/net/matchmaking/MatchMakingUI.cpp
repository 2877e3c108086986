/*
 * Runs the screen of the search: a strip of map cards, the time waited and a line of status. Wake
 * makes the cards, and Update moves the strip for as long as no target is set. CalculateGameMode
 * sets the target and hands the strip to SpinScroll; when the spin ends, WaitEndSpin shows the
 * details of the match on the card, waits, and runs the stored callback. Spining undoes this and
 * lets the strip run again.
 */
#include "net/matchmaking/MatchMakingUI.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "catalogue/ownership/DurabilityManager.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/input/Input.h"
#include "engine/network/Room.h"
#include "engine/picture/Texture.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "foundation/TypeGame.h"
#include "foundation/ZAVDebug.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/maps/MatchSettings.h"
#include "net/matchmaking/CompanySeeker.h"
#include "net/matchmaking/SpinScroll.h"

DESCRIBE(GameTypeSettingsUI, Component) {
  FIELD(_gameType).Required();
  FIELD(_mapType).Required();
  FIELD(_count).Required();
}

DESCRIBE(MatchMakingMapUI, Component) {
  FIELD(mainTexture).Required();
  FIELD(typeSettings).Required();
}

DESCRIBE(MatchMakingUI, Component) {
  FIELD(spinScroll).Required();
  FIELD(_grid).Required();
  FIELD(_exampleButton).Required();
  FIELD(lerpMiltiplayer);
  FIELD(_timeWaitSpin);
  FIELD(_waitTime).Required();
  FIELD(_status).Required();
  FIELD(_backButton).Required();
  FIELD(_brokenWeaponInfo).Required();
  FIELD(_tipsLabel).Required();
}

thread_local Ref<MatchMakingUI> MatchMakingUI::instance;

// --- The chosen card ---

void GameTypeSettingsUI::ShowChooseMap(const MatchSettings& settings, TypeGame type) {
  object.SetActive(true);
  _gameType->text = ScriptLocalization::Get(Join("Common/", type));
  _mapType->text = ScriptLocalization::Get("Common/" + settings.nameScene);
  // The name of a map may stand in either of two tables; an empty text from the first leads to the
  // second.
  if (_mapType->text.empty()) _mapType->text = ScriptLocalization::Get("PVP_map_info/" + settings.nameScene);
  // Ten players read "5 x 5" in the two modes named below, and "10" in the others.
  const int half = settings.maxPlayer / 2;
  _count->text =
      type == TypeGame::TDM || type == TypeGame::Zombie ? Join(half, " x ", half) : ToText(settings.maxPlayer);
}

void GameTypeSettingsUI::DeactivateChooseMap() { object.SetActive(false); }

// --- Waiting ---

std::vector<std::string> MatchMakingUI::FindUniqueMaps() {
  std::vector<std::string> maps;
  if (ManagerPVPLevels::instance)
    for (const SceneInfo& mode : ManagerPVPLevels::instance->listSceneName) {
      if (mode.type == TypeGame::TestScene || mode.type == TypeGame::Tutorial) continue;
      for (const Ref<MatchSettings>& map : mode.settings)
        if (std::ranges::count(maps, map->nameScene) == 0) maps.push_back(map->nameScene);
    }
  // They stand last, where CalculateGameMode falls back to them, and keep the list from being
  // empty even without levels.
  maps.insert(maps.end(), {"FakeCard1", "FakeCard2"});
  return maps;
}

void MatchMakingUI::Wake() {
  instance = this;
  for (const std::string& name : FindUniqueMaps()) {
    MatchMakingMapUI& card = Copy(*_exampleButton, {.name = name, .parent = _grid.Get()});
    card.nameMap = name;
    card.mainTexture->texture = Resources::Load<Texture>("Map/" + name);
    card.typeSettings->DeactivateChooseMap();
    _listMaps.emplace_back(card);
  }
  _startWaitTime = Clock::RealTime();
  const bool isBroken = DurabilityManager::IsAnyEquippedWeaponBroken();
  // The warning and the tips share one place: exactly one of them is shown.
  _brokenWeaponInfo->SetActive(isBroken);
  _tipsLabel->SetActive(!isBroken);
}

void MatchMakingUI::ActivateBackButton(bool isActivate) { _backButton->SetActive(isActivate); }

void MatchMakingUI::Update() {
  _waitTime->text = ZAVUtils::SecondsToStringTimeSpan(static_cast<float>(Clock::RealTime() - _startWaitTime));
  ShowStatus();
  // With a target set, SpinScroll moves the strip, and a push from here would disturb it.
  if (!gotTarget) SpinMaps();
  if (ZAVDebug::isDebugBuild) TakeTestKeys();
}

void MatchMakingUI::ShowStatus() {
  const int count = Room::PlayerCount();
  // The hidden back button is the sign that a match was found; there is no flag of its own for it.
  // Whoever shows or hides the button changes the status too.
  const bool isFound = !_backButton->IsActiveSelf(),
             isLong = Clock::RealTime() - _startWaitTime > CompanySeeker::usualSearch;
  const char* term = isFound                ? "Search/Found"
                     : count == 0           ? "Search/Looking"
                     : count == 1 && isLong ? "Search/AloneOrTraining"
                     : count == 1           ? "Search/Alone"
                                            : "Search/Waiting";
  _status->text = Fill(ScriptLocalization::Get(term), {ToText(count)});
}

void MatchMakingUI::SpinMaps() {
  constexpr float MAX_DISTANCE_FOR_SCROLL = 9'000'000;
  // The place starts again at 0 beyond the limit. A float of that size holds whole units only, and
  // small steps would be lost if it grew on.
  const float x = spinScroll->StripPlace();
  // The factor is capped at 1, so a frame moves the strip by 1000 at most. At 100, a frame of 5 ms
  // gives 0.5 and a step of 500; from 10 ms on the step stays at 1000.
  spinScroll->MoveStrip((x > MAX_DISTANCE_FOR_SCROLL ? 0 : x) +
                        1000 * std::min(Clock::FrameTime() * lerpMiltiplayer, 1.0f));
}

void MatchMakingUI::TakeTestKeys() {
  const auto spinOn = [this](const char* key, TypeGame type, const char* scene) {
    if (!Input::WentDown(key)) return;
    if (const auto map = ManagerPVPLevels::instance->GetMatchSettings(type, scene))
      CalculateGameMode(*map, type, nullptr);
  };
  if (Input::WentDown("S")) Spining();
  spinOn("D", TypeGame::TDM, "mp_Poolday");
  spinOn("Z", TypeGame::Zombie, "mp_infection2");
  spinOn("B", TypeGame::Brawlfields, "Brawlfields1");
}

// --- The roulette ---

void MatchMakingUI::Spining() {
  if (_choosedMatchMaking) _choosedMatchMaking->typeSettings->DeactivateChooseMap();
  gotTarget = false;
}

void MatchMakingUI::CalculateGameMode(MatchSettings& settings, TypeGame typeGame, std::function<void()> callback) {
  const auto card = std::ranges::find(_listMaps, settings.nameScene, [](const auto& map) { return map->nameMap; });
  // A scene without a card lands on the last one, so there is a target in any case.
  _choosedMatchMaking = card != _listMaps.end() ? *card : _listMaps.back();
  // An empty callback leaves an earlier one in force; the test keys pass none.
  if (callback) _callback = std::move(callback);
  gotTarget = true;
  spinScroll->Spin(
      static_cast<int>(_listMaps.size()), _choosedMatchMaking->object,
      [self = Ref(this), map = Ref(settings), typeGame] { self->StartRoutine(self->WaitEndSpin(map, typeGame)); });
}

Routine MatchMakingUI::WaitEndSpin(Ref<MatchSettings> settings, TypeGame typeGame) {
  _choosedMatchMaking->typeSettings->ShowChooseMap(*settings, typeGame);
  co_await Seconds(_timeWaitSpin);
  // The member is emptied before the call, so the callback runs once, and may itself set a new
  // one.
  if (_callback) std::exchange(_callback, nullptr)();
}
