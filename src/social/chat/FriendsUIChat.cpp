#include "social/chat/FriendsUIChat.h"

#include <algorithm>

#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/ScrollView.h"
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

Vector3 Slot(std::size_t place) { return {0, -92.0f * static_cast<float>(place), 0}; }

}  // namespace

// STAND-IN: in a match there is no window with such a chat
Ref<FriendsUIChat> FriendsUIChat::GetInstance() {
  return FriendsUIController::instance ? FriendsUIController::instance->TabChat : nullptr;
}

void FriendsUIChat::OnEnable() {
  FriendsController::OnUpdatePlayerDB.Add(this, &FriendsUIChat::AddNewFriends);
  FriendsController::OnUpdateTimestamps.Add(this, &FriendsUIChat::ResortFriends);
  messageScroll->object.SetActive(false);
  Init();
}

void FriendsUIChat::OnDisable() {
  FriendsController::OnUpdatePlayerDB.RemoveAll(this);
  FriendsController::OnUpdateTimestamps.RemoveAll(this);
}

void FriendsUIChat::LateUpdate() {
  constexpr float nearEnd = 0.6f;
  if (allButtons.size() < _most || column->verticalBar->Value() < nearEnd) return;
  _most += portion;
  AddNewFriends();
}

void FriendsUIChat::Init() {
  ClearAllButtons();
  _most = portion;
  AddNewFriends();
  const std::vector<PlayerInfo> friends = Listed();
  std::erase_if(FriendsController::instance->IdsFrinedsInviteToBattle, [&](const std::string& id) {
    return std::ranges::count(friends, id, &PlayerInfo::playerId) == 0;  // he can be invited once he is back
  });

  const bool hasFriends = !allButtons.empty();
  if (FriendsUIMessageManager::instance)
    FriendsUIMessageManager::instance->OnChatsTabOpen(static_cast<int>(allButtons.size()));
  if (noFriendsOnlineLable) noFriendsOnlineLable->SetActive(!hasFriends);
  SetEnabledChat(hasFriends || typeUsing == FriendsUIChatTypeUsing::firstLevel);
  column->ResetPosition();
  if (hasFriends) allButtons.front()->Select(true, false);
}

void FriendsUIChat::SetEnabledChat(bool isEnabled) {
  messageScroll->object.SetActive(isEnabled);
  if (messageBG) messageBG->SetActive(isEnabled);
  content->SetActive(isEnabled);
}

// --- Rows: new ones stand at the end until somebody writes ---

std::vector<PlayerInfo> FriendsUIChat::Listed() const {
  std::vector<PlayerInfo> friends = FriendsController::instance->GetFiendsList();
  std::erase_if(friends, [this](const PlayerInfo& p) { return p.playerId.empty() || !IsListed(p, typeUsing); });
  return friends;
}

void FriendsUIChat::AddNewFriends() {
  for (const PlayerInfo& player : Listed())
    if (allButtons.size() < _most && !RowOf(player.playerId)) InstantiateButton(player);
}

void FriendsUIChat::InstantiateButton(const PlayerInfo& player) {
  FriendsUIPlayerChat& row = Copy(*playerChatButton, {.parent = content.Get()});
  row.object.SetLocalPosition(Slot(allButtons.size()));
  row.selectableButtonController = this;
  row.Init(player);
  AddNewButton(row);
}

void FriendsUIChat::ResortFriends() {
  std::size_t place = 0;
  for (const PlayerInfo& player : FriendsController::instance->GetFiendsList())
    if (const auto row = RowOf(player.playerId)) row->object.SetLocalPosition(Slot(place++));
}

Ref<SelectableButton> FriendsUIChat::RowOf(const std::string& id) const {
  const auto row = std::ranges::find_if(allButtons, [&](const auto& button) { return button->id == id; });
  return row == allButtons.end() ? nullptr : *row;
}

bool FriendsUIChat::OpenChatWith(const std::string& id) {
  FriendsUIController::instance->SeletctButtonByType(FriendUITab::Chat);
  for (const PlayerInfo& player : Listed())
    if (player.playerId == id && !RowOf(id)) InstantiateButton(player);
  return SelectButton(RowOf(id), true);
}
