#include "social/screens/FriendsUICategory.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/widgets/ScrollHelpers.h"
#include "social/friends/FriendsController.h"
#include "social/screens/FriendInfoUI.h"
#include "social/screens/FriendsHints.h"
#include "social/screens/FriendsUIController.h"

DESCRIBE(FriendsUICategory, SelectableButtonController) {
  FIELD(scrollView).Required();
  FIELD(exampleTile).Required();
  FIELD(searchLable);
  FIELD(gridAspectRatioChange).Required();
  OPERATION(FindPlayer);
}

namespace {

bool Holds(const std::vector<PlayerInfo>& players, const std::string& id) {
  return std::ranges::count(players, id, &PlayerInfo::playerId) > 0;
}

}  // namespace

void FriendsUICategory::OnEnable() {
  FriendsController::OnUpdatePlayerDB.Add(this, &FriendsUICategory::Refresh);
  FriendsController::OnIdsListsUpdated.Add(this, &FriendsUICategory::Refresh);
}

void FriendsUICategory::OnDisable() {
  FriendsController::OnUpdatePlayerDB.RemoveAll(this);
  FriendsController::OnIdsListsUpdated.RemoveAll(this);
}

// --- Filling ---

void FriendsUICategory::Init(const std::vector<PlayerInfo>& players) {
  ClearAllButtons();
  FriendsUISearchNotification& search = *FriendsUIMessageManager::instance->searchMessagePanel;
  search.HideLoading();
  if (players.empty() && findWebPlayer) search.ShowMessageWindow();

  FriendsChat::Counts unread = FriendsController::instance->GetCountNewMessages();
  for (const PlayerInfo& player : players) AddTile().Init(player, unread[player.playerId]);
  AddPlaceHolders();
  Sort();
  scrollView->ResetPosition();
}

FriendInfoUI& FriendsUICategory::AddTile() {
  FriendInfoUI& tile = Copy(*exampleTile, {.parent = &grid->object});
  tile.selectableButtonController = this;
  AddNewButton(tile);
  return tile;
}

void FriendsUICategory::AddPlaceHolders() {
  gridAspectRatioChange->CheckAndApply();
  while (std::ssize(allButtons) < 2 * gridAspectRatioChange->currentCollumsCount()) AddTile().Init();
}

// --- Changing what is there ---

bool FriendsUICategory::ShowsAll(const std::vector<PlayerInfo>& players) const {
  return std::ranges::all_of(players, [this](const PlayerInfo& player) {
    return std::ranges::any_of(allButtons, [&](const auto& tile) { return tile->id == player.playerId; });
  });
}

void FriendsUICategory::KeepOnly(const std::vector<PlayerInfo>& players) {
  for (const Ref<SelectableButton>& tile : std::vector(allButtons))
    if (!tile->id.empty() && !Holds(players, tile->id)) Remove(dynamic_cast<FriendInfoUI&>(*tile));
}

void FriendsUICategory::Remove(FriendInfoUI& tile) {
  std::erase(allButtons, Ref<SelectableButton>(tile));
  Destroy(tile.object);
  AddPlaceHolders();
  Sort();
}

/// By their names, which the grid follows.
void FriendsUICategory::Sort() {
  std::vector<Ref<FriendInfoUI>> tiles = grid->object.FindAllBelow<FriendInfoUI>(Among::All);
  std::ranges::stable_sort(tiles, [](const auto& a, const auto& b) { return FriendInfoUI::Compare(*a, *b) < 0; });
  for (std::size_t i = 0; i < tiles.size(); ++i) tiles[i]->object.SetSiblingIndex(static_cast<int>(i));
  grid->LayOut();
}

void FriendsUICategory::Refresh() {
  for (const Ref<SelectableButton>& tile : allButtons) dynamic_cast<FriendInfoUI&>(*tile).UpdateData();
  Sort();
}

void FriendsUICategory::SetEnabledAll(bool areEnabled) {
  for (const Ref<SelectableButton>& tile : allButtons) tile->enabled = areEnabled;
}

// --- Searching by name ---

/// What is found comes later, when another tab may be open.
void FriendsUICategory::FindPlayer() {
  findWebPlayer = true;
  FriendsUIMessageManager::instance->searchMessagePanel->ShowLoading();
  ClearAllButtons();
  AddPlaceHolders();
  Sort();
  FriendsController::instance->FindPlayer(searchLable->Value(), [self = Ref(this)](const auto& players) {
    if (self && self->findWebPlayer && self->object.IsActive()) self->Init(players);
  });
}
