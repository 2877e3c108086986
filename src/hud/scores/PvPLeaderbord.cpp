/*
 * Runs two ListPlayersPVP columns as one board, with the component's own enabled state telling
 * whether it is open. Wake places the columns for the mode and closes the board. SwitchListPlayers
 * changes the state and shows or hides the columns, and Refrash fills them while the board is
 * open.
 */
#include "hud/scores/PvPLeaderbord.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/Team.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/settings.h"
#include "hud/scores/ListPlayersPVP.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "world/map/MapEntrance.h"

DESCRIBE(PvPLeaderbord, Component) {
  FIELD(playersScroll_1).Required();
  FIELD(playersScroll_2).Required();
  FIELD(btn).Required();
  FIELD(BigButton).Required();
  FIELD(xPosition);
  OPERATION(OnClick);
}

thread_local Ref<PvPLeaderbord> PvPLeaderbord::instance;

void PvPLeaderbord::Wake() {
  instance = this;
  const bool hasTeams = TDMManager::isTeamGameType();
  playersScroll_1->active = true;
  playersScroll_2->active = hasTeams;
  const auto move = [](SceneObject& list, float x) { list.SetLocalPosition({x, list.LocalPosition().y, 0}); };
  // With teams and an xPosition of 250 the columns stand at -250 and 250; a single list stands in
  // the middle.
  move(playersScroll_1->object, hasTeams ? -xPosition : 0);
  move(playersScroll_2->object, xPosition);
  if (hasTeams) InitLists();
  else playersScroll_1->Init(true);

  if (settings::offlineMode() || GameController::IsPlaying(TypeGame::race)) btn->object.SetActive(false);
  SwitchListPlayers(false);
  MapEntrance::OnEnterMapTrigger.Add(this, [this](const std::string&) { EnableLeaderboard(false); });
  MapEntrance::OnExitMapTrigger.Add(this, [this] { EnableLeaderboard(true); });
}

void PvPLeaderbord::InitLists() {
  // The player may have no team yet. His column then waits, and Refrash tries again through here.
  if (TDMManager::MyTeam() != Team::None) playersScroll_1->Init(true);
  playersScroll_2->Init(false);
}

void PvPLeaderbord::Refrash() {
  // His place is brought up to date even while the board is closed; the rest is for an open one.
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) player->UpdateMyPlayerPlace();
  if (!IsEnabled()) return;

  InitLists();
  if (!GameController::IsPlaying(TypeGame::race)) {
    // Where the teams' score opens the board, that is the only way.
    btn->object.SetActive(!settings::offlineMode() && !TDMManager::isTeamGameType());
  }
  // Offline the rows are not filled.
  if (settings::offlineMode()) return;
  playersScroll_1->CreatePlayer();
  playersScroll_2->CreatePlayer();
}

void PvPLeaderbord::SwitchListPlayers(std::optional<bool> isOpen) {
  // The state changes first, because ShowLists is given what IsEnabled says afterwards. Opening
  // also fills the rows, by way of OnEnable and Refrash.
  SetEnabled(isOpen.value_or(!IsEnabled()));
  ShowLists(IsEnabled());
}

// Entering and leaving a map trigger both end here, and both hide the lists online. Offline
// nothing happens.
void PvPLeaderbord::EnableLeaderboard(bool) {
  if (!settings::offlineMode()) ShowLists(false);
}

void PvPLeaderbord::ShowLists(bool isShown) {
  playersScroll_1->Show(isShown);
  playersScroll_2->Show(isShown);
  BigButton->SetActive(isShown);
}
