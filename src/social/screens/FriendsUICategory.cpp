/*
 * Turns a list of players into tiles in a scrolled grid. Init starts a new list from the top,
 * while Show brings the tiles in line with a list and keeps those of players who stay; scrolling,
 * Refresh and Remove go through Show as well. The number of players with tiles is limited by
 * _most, which grows in LateUpdate. A search by name clears the tiles first and comes back through
 * Init.
 */
#include "social/screens/FriendsUICategory.h"

#include <algorithm>
#include <span>

#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/widgets/ScrollHelpers.h"
#include "social/friends/FriendsController.h"
#include "social/screens/FriendInfoUI.h"
#include "social/screens/FriendsHints.h"

DESCRIBE(FriendsUICategory, SelectableButtonController) {
  FIELD(scrollView).Required();
  FIELD(exampleTile).Required();
  FIELD(searchLable);
  FIELD(gridAspectRatioChange).Required();
  OPERATION(FindPlayer);
}

void FriendsUICategory::OnEnable() {
  FriendsController::OnUpdatePlayerDB.Add(this, &FriendsUICategory::Refresh);
  FriendsController::OnIdsListsUpdated.Add(this, &FriendsUICategory::Refresh);
}

void FriendsUICategory::OnDisable() {
  FriendsController::OnUpdatePlayerDB.RemoveAll(this);
  FriendsController::OnIdsListsUpdated.RemoveAll(this);
}

void FriendsUICategory::LateUpdate() {
  constexpr float nearEnd = 0.6f;
  // With 60 players the limit goes 24, 48, 72 as the bar passes 0.6 again and again; at 72 the
  // first condition ends the growth.
  if (_most >= _players.size() || scrollView->verticalBar->Value() < nearEnd) return;
  _most += portion;
  Show(_players);
}

// --- Who is shown ---

void FriendsUICategory::Init(const std::vector<PlayerInfo>& players) {
  FriendsUISearchNotification& search = *FriendsUIMessageManager::instance->searchMessagePanel;
  search.HideLoading();
  // An empty list of players nearby brings no such message, since more of them may still turn up.
  if (players.empty() && findWebPlayer) search.ShowMessageWindow();
  ClearAllButtons();
  _most = portion;
  Show(players);
  scrollView->ResetPosition();
}

void FriendsUICategory::Show(std::vector<PlayerInfo> players) {
  _players = std::move(players);
  // Being stable, the sort leaves players of equal rank in the order they came in, so their tiles
  // do not swap places.
  std::ranges::stable_sort(_players, FriendInfoUI::ComesBefore);
  const std::span shown(_players.begin(), std::min(_most, _players.size()));
  // A tile goes if its id is not among the shown players, be it that he left the list or that he
  // was sorted beyond the limit.
  std::erase_if(allButtons, [&](const Ref<SelectableButton>& tile) {
    if (std::ranges::count(shown, tile->id, &PlayerInfo::playerId) > 0) return false;
    Destroy(tile->object);
    return true;
  });

  FriendsChat::Counts unread = FriendsController::instance->GetCountNewMessages();
  int place = 0;
  for (const PlayerInfo& player : shown) {
    FriendInfoUI& tile = TileOf(player.playerId);
    // Kept tiles and new ones are mixed in the grid, so each gets its place from the sorted list.
    tile.Init(player, unread[player.playerId]);
    tile.object.SetSiblingIndex(place++);
  }
  // The columns must be settled first, because the loop below counts by them: with 4 columns and 3
  // players it adds 5 free tiles to make 8.
  gridAspectRatioChange->CheckAndApply();
  while (std::ssize(allButtons) < 2 * gridAspectRatioChange->currentCollumsCount()) AddTile().Init();
  grid->LayOut();
}

FriendInfoUI& FriendsUICategory::TileOf(const std::string& playerId) {
  const auto tile = std::ranges::find_if(allButtons, [&](const auto& button) { return button->id == playerId; });
  return tile == allButtons.end() ? AddTile() : dynamic_cast<FriendInfoUI&>(**tile);
}

FriendInfoUI& FriendsUICategory::AddTile() {
  FriendInfoUI& tile = Copy(*exampleTile, {.parent = &grid->object});
  tile.selectableButtonController = this;
  // Show's filling loop and TileOf both look in allButtons, so a new tile has to be entered there.
  AddNewButton(tile);
  return tile;
}

/// More is known about them.
void FriendsUICategory::Refresh() {
  // A player without a usable record keeps what was known of him before.
  std::vector<PlayerInfo> players = _players;
  for (PlayerInfo& player : players)
    if (const auto known = FriendsController::playerDB().find(player.playerId);
        known != FriendsController::playerDB().end() && !known->second.playerId.empty())
      player = known->second;
  Show(std::move(players));
}

void FriendsUICategory::Remove(const std::string& playerId) {
  std::erase_if(_players, [&](const PlayerInfo& player) { return player.playerId == playerId; });
  Show(_players);
}

void FriendsUICategory::SetEnabledAll(bool areEnabled) {
  for (const Ref<SelectableButton>& tile : allButtons) tile->enabled = areEnabled;
}

// --- Searching by name ---

/// The answer may come when another tab is open.
void FriendsUICategory::FindPlayer() {
  // Set before the request: it stops ReInitSearchTab from putting nearby players into the list,
  // and the answer is dropped if OpenTab has cleared it meanwhile.
  findWebPlayer = true;
  FriendsUIMessageManager::instance->searchMessagePanel->ShowLoading();
  Show({});
  searchLable->Suggest(searchLable->Value());  // whoever types now looks for somebody else
  FriendsController::instance->FindPlayer(searchLable->Value(), [self = Ref(this)](const auto& players) {
    if (self && self->findWebPlayer && self->object.IsActive()) self->Init(players);
  });
}
