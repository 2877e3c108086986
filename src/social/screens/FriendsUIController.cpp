/*
 * Runs the friends window: opens and closes it, fills the chosen tab and keeps it current. Show
 * selects the first tab through its button, whose Select calls OpenTab; that gathers ids, turns
 * them into players with GetListForIds and hands them to a FriendsUICategory. Answers from the
 * backend come in through UpdateButtons, which changes the open list without starting it anew.
 * currentTab tells these paths what is open, and has to be None while the window is closed.
 */
#include "social/screens/FriendsUIController.h"

#include <algorithm>

#include "backend/config/VersionValidator.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "lobby/scene/GameUI.h"
#include "lobby/scene/LoadingPanel.h"
#include "social/chat/FriendsUIChat.h"
#include "social/friends/FindFriendsFromLocalLAN.h"
#include "social/friends/FriendsController.h"
#include "social/screens/FriendInfoUI.h"
#include "social/screens/FriendsHints.h"
#include "social/screens/FriendsTabs.h"
#include "social/screens/FriendsUICategory.h"
#include "social/screens/NewsBadge.h"

DESCRIBE(FriendsUIController, SelectableButtonController) {
  FIELD(Holder).Required();
  FIELD(TabFriends).Required();
  FIELD(TabSearch).Required();
  FIELD(TabChat).Required();
  FIELD(onlineFriendsUI).Required();
  FIELD(onlineFriendsLabel).Required();
  FIELD(onlineFriendsCountLabel).Required();
  OPERATION(Hide);
  OPERATION(UIRemovePlayer);
  OPERATION(UICancelRemovePlayer);
}

thread_local Ref<FriendsUIController> FriendsUIController::instance;
thread_local FriendUITab FriendsUIController::currentTab = FriendUITab::None;

namespace {

/// Nothing is known of anybody in the first seconds of the very first run.
bool AreFriendsKnown() {
  const FriendsController& friends = *FriendsController::instance;
  // Empty records are fine if there are neither friends nor invites, for then there is nothing to
  // wait for.
  return !FriendsController::playerDB().empty() || (friends.FriendsIds.empty() && friends.InvitesIds.empty());
}

}  // namespace

void FriendsUIController::Wake() {
  instance = this;
  for (const auto& tab : object.FindAllBelow<FriendsUITabButton>(Among::All)) allButtons.emplace_back(tab);
  FriendsController::OnIdsListsUpdated.Add(this, &FriendsUIController::UpdateButtons);
}

/// The lobby may be left with the window open, such as by following a party's leader.
void FriendsUIController::OnDestroy() { currentTab = FriendUITab::None; }

// --- Opening and closing ---

void FriendsUIController::Show() {
  // With an outdated version the player gets the update notice, and nothing of the window is
  // opened.
  if (CheckVersion::instance && !CheckVersion::actualVersion) return CheckVersion::instance->ShowUpdate();
  Holder->SetActive(true);
  GameUI::instance->object.SetActive(false);
  FriendsController::instance->UpdatePlayersDB();
  if (AreFriendsKnown()) SeletctButtonByType(FriendUITab::Friends);
  else _opening = StartRoutine(ShowOnceFriendsAreKnown());
}

Routine FriendsUIController::ShowOnceFriendsAreKnown() {
  LoadingPanel::instance->ShowLoadingPanel(true);
  // The wait ends after 10 seconds of game time even without an answer; the tab then opens with
  // whoever is known, and GetListForIds asks for the rest.
  const double latest = Clock::GameTime() + 10;
  co_await Until{[latest] { return AreFriendsKnown() || Clock::GameTime() > latest; }};
  LoadingPanel::instance->Hide();
  // The player may have picked a tab during the wait, and that choice stands.
  if (currentTab == FriendUITab::None) SeletctButtonByType(FriendUITab::Friends);
}

void FriendsUIController::Hide() {
  // Stopped first, because the None set below is just what the routine takes as leave to open a
  // tab, which would then happen in a closed window.
  _opening.Stop();
  currentTab = FriendUITab::None;
  GameUI::instance->object.SetActive(true);
  Holder->SetActive(false);
  TabChat->object.SetActive(false);  // or it would count messages as read when the window comes back
  TabFriends->ClearAllButtons();
  // A tab calls OpenTab when it changes from unselected to selected. Left selected, it would stay
  // silent at the next Show, and the window would come up without its list.
  for (const Ref<SelectableButton>& tab : allButtons) tab->Select(false, false);
  selectedButton = nullptr;
  FriendsController::instance->RemoveNewStatus();
}

// --- Tabs ---

void FriendsUIController::SeletctButtonByType(FriendUITab tab) {
  // The tab must belong to one of the buttons, as the search result is used without a check; None
  // is not a tab to ask for. The cast relies on allButtons holding tab buttons alone, as Wake
  // fills it.
  const auto isIt = [&](const auto& button) { return dynamic_cast<FriendsUITabButton&>(*button).tabType == tab; };
  SelectButton(*std::ranges::find_if(allButtons, isIt), true);
}

void FriendsUIController::OpenTab(FriendUITab tab) {
  using enum FriendUITab;
  FriendsController& friends = *FriendsController::instance;
  FriendsUIMessageManager& hints = *FriendsUIMessageManager::instance;
  // Switched off even when the chat is the tab being opened, and switched on again below.
  TabChat->object.SetActive(false);
  TabSearch->object.SetActive(tab == Search);
  // Friends and invites share one category, so its tiles are cleared below before the other list
  // moves in.
  TabFriends->object.SetActive(tab == Friends || tab == Invites);
  TabSearch->ClearAllButtons();
  TabFriends->ClearAllButtons();
  UpdateOnlineCount();
  onlineFriendsUI->SetActive(tab != Search);
  // Set before the list is gathered, because GetListForIds may send a request whose answer runs
  // UpdateButtons, and that goes by the current tab.
  currentTab = tab;

  if (tab == Chat) return TabChat->object.SetActive(true);
  // Back to players nearby: a late answer to a search by name is now dropped, and Init does not
  // report that nobody was found.
  if (tab == Search) TabSearch->findWebPlayer = false;
  const std::vector<std::string> ids = tab == Friends   ? friends.FriendsIdsWithFake()
                                       : tab == Invites ? friends.WhoWaits()
                                                        : FindFriendsFromLocalLAN::lanPlayerInfo;
  const std::vector<PlayerInfo> players = GetListForIds(ids);
  (tab == Search ? TabSearch : TabFriends)->Init(players);
  // Counted by ids, not by known players: with 5 ids of which 2 have records, the list shows 2,
  // yet the message about having no friends stays away. The search tab counts the players it can
  // really show.
  const int count = static_cast<int>(ids.size());
  // Done before the tab button counts its badge anew, which it does at the end of Select.
  if (tab == Friends) friends.ResetCountNewFriends();
  if (tab == Friends) hints.OnFriendsTabOpen(count);
  else if (tab == Invites) hints.OnInvitesTabOpen(count);
  else hints.OnSearchTabOpen(static_cast<int>(players.size()));
}

/// The backend has answered. Nobody loses the player that he is looking at, unless that one is gone.
void FriendsUIController::UpdateButtons() {
  FriendsUIMessageManager& hints = *FriendsUIMessageManager::instance;
  const bool showsInvites = currentTab == FriendUITab::Invites;
  // A message that waits for the player is not replaced by an update. The search and the chat do
  // not live on these ids and are left alone.
  if (!Holder->IsActive() || !hints.CanHide() || (!showsInvites && currentTab != FriendUITab::Friends)) return;
  const std::vector<std::string> ids =
      showsInvites ? FriendsController::instance->WhoWaits() : FriendsController::instance->FriendsIds;
  const int count = static_cast<int>(ids.size());
  if (showsInvites) hints.OnInvitesTabOpen(count);
  else hints.OnFriendsTabOpen(count);
  // Comes before Show, which may destroy the tile that friendToRemove refers to.
  if (!showsInvites) UICancelRemovePlayer();

  // Show instead of Init keeps the scroll position and the tiles of those who stay.
  TabFriends->Show(GetListForIds(ids));
  UpdateOnlineCount();
  FriendsController::instance->UpdatePlayersDB();  // friends come online, and into matches
}

void FriendsUIController::ReInitSearchTab() {
  // What a search by name has found is not overwritten by players nearby.
  if (currentTab != FriendUITab::Search || TabSearch->findWebPlayer) return;
  const std::vector<PlayerInfo> players = GetListForIds(FindFriendsFromLocalLAN::lanPlayerInfo);
  TabSearch->Show(players);
  if (!players.empty()) FriendsUIMessageManager::instance->searchMessagePanel->HideAll();  // it lies over them
}

std::vector<PlayerInfo> FriendsUIController::GetListForIds(const std::vector<std::string>& ids) {
  // A record with an empty id counts as unknown. For ids A, B and C with nothing known of C, the
  // result is A and B, and C is requested; the answer leads to UpdateButtons, which gathers the
  // list again.
  const FriendsController::Players known = FriendsController::instance->getPlayerDBWithFake();
  std::vector<PlayerInfo> players;
  std::vector<std::string> missing;
  for (const std::string& id : ids)
    if (const auto player = known.find(id); player != known.end() && !player->second.playerId.empty())
      players.push_back(player->second);
    else missing.push_back(id);
  if (!missing.empty())
    FriendsController::instance->RequestPlayerInfo(missing, [self = Ref(this)] {
      // The window may be gone by the time the answer arrives.
      if (self) self->UpdateButtons();
    });
  return players;
}

void FriendsUIController::UpdateOnlineCount() {
  const FriendsController::Players known = FriendsController::instance->getPlayerDBWithFake();
  // Whoever has no record counts as offline; the check with contains keeps at from throwing.
  const auto isOnline = [&](const std::string& id) { return known.contains(id) && known.at(id).isOnline; };
  const auto count = std::ranges::count_if(FriendsController::instance->FriendsIdsWithFake(), isOnline);
  onlineFriendsLabel->text =
      ScriptLocalization::GetOr(count > 0 ? "Friends/friends_online" : "Friends/no_friends_online", "Нет локализации!");
  // With 3 online the badge shows 3; with 0 ShowNews hides it, and the text above alone says so.
  ShowNews(*onlineFriendsCountLabel, static_cast<int>(count));
}

// --- Players in it ---

void FriendsUIController::EnableAllTabsButtons() {
  for (const auto& tab : {TabFriends, TabSearch}) tab->SetEnabledAll(true);
}

void FriendsUIController::UIRemovePlayer() {
  // Without a chosen friend the call does nothing.
  if (friendToRemove) friendToRemove->RemoveFriend();
}

void FriendsUIController::UICancelRemovePlayer() {
  EnableAllTabsButtons();
  // The tile is told before the reference is dropped, for afterwards nobody here knows which one
  // it was.
  if (friendToRemove) friendToRemove->UICancelRemove();
  friendToRemove = nullptr;
}
