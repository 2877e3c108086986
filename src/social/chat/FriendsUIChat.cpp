/*
 * Lists friends as rows and opens the conversation of the selected one. Init() starts the list
 * afresh with one portion of rows and selects the first; Refresh() usually just updates the rows
 * when players or times change, which keeps the selection. LateUpdate() adds a portion when the
 * player scrolls near the end. Rows are found by the friend's id and reused, and ShowRows() moves
 * them to their new places.
 */
#include "social/chat/FriendsUIChat.h"

#include <algorithm>
#include <ranges>

#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/ScrollView.h"
#include "social/chat/ChatWindow.h"
#include "social/chat/FriendsUIMessageScroll.h"
#include "social/chat/FriendsUIPlayerChat.h"
#include "social/friends/FriendsController.h"
#include "social/screens/FriendsHints.h"
#include "social/screens/FriendsUIController.h"

DESCRIBE(FriendsUIChat, SelectableButtonController) {
  FIELD(typeUsing);
  FIELD(playerChatButton).Required();
  FIELD(messageScroll).Required();
  FIELD(messageBG);
  FIELD(column).Required();
  FIELD(content).Required();
  FIELD(noFriendsOnlineLable);
}

namespace {

// Rows are 92 apart, downwards: place 3 is at -276.
Vector3 Slot(std::size_t place) { return {0, -92.0f * static_cast<float>(place), 0}; }

}  // namespace

// The friends' screen goes before the chat of a match; where neither exists the result is null.
Ref<FriendsUIChat> FriendsUIChat::GetInstance() {
  if (FriendsUIController::instance) return FriendsUIController::instance->TabChat;
  return ChatWindow::instance ? ChatWindow::instance->TabChat : nullptr;
}

void FriendsUIChat::OnEnable() {
  FriendsController::OnUpdatePlayerDB.Add(this, &FriendsUIChat::Refresh);
  FriendsController::OnUpdateTimestamps.Add(this, &FriendsUIChat::Refresh);
  messageScroll->object.SetActive(false);
  Init();
}

void FriendsUIChat::OnDisable() {
  FriendsController::OnUpdatePlayerDB.RemoveAll(this);
  FriendsController::OnUpdateTimestamps.RemoveAll(this);
}

void FriendsUIChat::LateUpdate() {
  constexpr float nearEnd = 0.6f;
  // Fewer rows than allowed means that the friends have run out, so raising the limit would bring
  // nothing.
  if (allButtons.size() < _most || column->verticalBar->Value() < nearEnd) return;
  _most += portion;
  ShowRows();
}

void FriendsUIChat::Init() {
  ClearAllButtons();
  // Set back before the rows are made, or a list once scrolled far down would be built at that
  // length again.
  _most = portion;
  ShowRows();
  const std::vector<PlayerInfo> friends = Listed();
  std::erase_if(FriendsController::instance->IdsFrinedsInviteToBattle, [&](const std::string& id) {
    return std::ranges::count(friends, id, &PlayerInfo::playerId) == 0;  // he can be invited once he is back
  });

  if (FriendsUIMessageManager::instance)
    FriendsUIMessageManager::instance->OnChatsTabOpen(static_cast<int>(friends.size()));
  if (noFriendsOnlineLable) noFriendsOnlineLable->SetActive(friends.empty());
  // At the first level the chat stays visible even without friends.
  SetEnabledChat(!friends.empty() || typeUsing == FriendsUIChatTypeUsing::firstLevel);
  column->ResetPosition();
  // ShowRows() has made a row for the first friend by now, so there is a front button whenever the
  // list is not empty.
  if (friends.empty()) messageScroll->ShowChat({});
  else allButtons.front()->Select(true, false);
}

/// The first friend who comes online opens his conversation.
void FriendsUIChat::Refresh() {
  // Only a list that was empty is built anew; otherwise Init() would throw the player back to the
  // first conversation.
  if (allButtons.empty() && !Listed().empty()) Init();
  else ShowRows();
}

void FriendsUIChat::SetEnabledChat(bool isEnabled) {
  messageScroll->object.SetActive(isEnabled);
  if (messageBG) messageBG->SetActive(isEnabled);
  content->SetActive(isEnabled);
}

// --- Rows ---

std::vector<PlayerInfo> FriendsUIChat::Listed() const {
  std::vector<PlayerInfo> friends = FriendsController::instance->GetFiendsList();
  std::erase_if(friends, [this](const PlayerInfo& p) { return p.playerId.empty() || !IsListed(p, typeUsing); });
  return friends;
}

/// Whoever wrote last stands first. Nobody disappears under the player's finger: those who have gone come last.
void FriendsUIChat::ShowRows() {
  // Starts with all rows and loses those shown again; the rest go below. With rows A, B, C and
  // friends now C, A, the places are C 0, A 1, B 2. A friend pushed beyond _most keeps his row
  // there as well.
  std::vector<Ref<SelectableButton>> gone = allButtons;
  FriendsChat::Counts unread = FriendsController::instance->GetCountNewMessages();
  std::size_t place = 0;
  // The order is that of GetFiendsList(); nothing is sorted here.
  for (const PlayerInfo& player : Listed() | std::views::take(_most)) {
    FriendsUIPlayerChat& row = RowFor(player);
    row.Init(player, unread[player.playerId]);
    row.object.SetLocalPosition(Slot(place++));
    std::erase(gone, Ref<SelectableButton>(row));
  }
  for (const Ref<SelectableButton>& row : gone) row->object.SetLocalPosition(Slot(place++));
}

FriendsUIPlayerChat& FriendsUIChat::RowFor(const PlayerInfo& player) {
  // The cast throws if a button in this list is of another type, so only rows of this kind may be
  // added.
  if (const auto row = RowOf(player.playerId)) return dynamic_cast<FriendsUIPlayerChat&>(*row);
  FriendsUIPlayerChat& row = Copy(*playerChatButton, {.parent = content.Get()});
  row.selectableButtonController = this;
  AddNewButton(row);
  return row;
}

Ref<SelectableButton> FriendsUIChat::RowOf(const std::string& id) const {
  const auto row = std::ranges::find_if(allButtons, [&](const auto& button) { return button->id == id; });
  return row == allButtons.end() ? nullptr : *row;
}

bool FriendsUIChat::OpenChatWith(const std::string& id) {
  // Has to come first: if it enables this list, Init() sets _most back to one portion and would
  // undo the widening below.
  FriendsUIController::instance->SeletctButtonByType(FriendUITab::Chat);
  if (!RowOf(id)) {  // he stands far below
    _most = allFriends;
    ShowRows();
  }
  // Searched again, as the row may just have been made. If the friend is not listed at all,
  // SelectButton() gets null.
  return SelectButton(RowOf(id), true);
}
