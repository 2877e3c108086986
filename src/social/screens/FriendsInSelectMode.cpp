/*
 * Lets the player pick friends for his next match. The choice is the controller's list
 * IdsFrinedsInviteToBattle, which the three classes share: a tapped row changes it, the button's
 * badge reads it in Update, and opening the panel drops from it whoever is no longer listed. The
 * rows are built anew in OnEnable, and a row needs its IdPlayer before its mark is refreshed.
 */
#include "social/screens/FriendsInSelectMode.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/Grid.h"
#include "lobby/widgets/PressEffects.h"
#include "social/friends/FriendPicture.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsShowInList.h"
#include "social/screens/NewsBadge.h"

DESCRIBE(FriendsButtonInSelectMode, Component) {
  FIELD(friendsPanel).Required();
  FIELD(countMark).Required();
  OPERATION(OnClick);
}
DESCRIBE(FriendsInSelectModePanel, Component) {
  FIELD(nameLable).Required();
  FIELD(skin).Required();
  FIELD(checkMark).Required();
  OPERATION(OnClick);
}
DESCRIBE(FriendsInSelectModeUI, Component) {
  FIELD(contentGrid).Required();
  FIELD(examplePlayer).Required();
  FIELD(spriteFriendsPanel).Required();
  FIELD(SpriteFriendsButton).Required();
}

void FriendsButtonInSelectMode::OnClick() { friendsPanel->SetActive(!friendsPanel->IsActiveSelf()); }

void FriendsButtonInSelectMode::Update() {
  const auto friends = FriendsController::instance;
  // The list is read again in Update, so a row need not report a change. Without a controller the
  // count is 0, which hides the badge.
  ShowNews(*countMark, friends ? static_cast<int>(friends->IdsFrinedsInviteToBattle.size()) : 0);
}

// --- One friend ---

void FriendsInSelectModePanel::SetName(const std::string& name) { nameLable->text = name; }
void FriendsInSelectModePanel::SetSkin(const std::string& skinId) { ShowFriendPicture(skin, skinId); }

void FriendsInSelectModePanel::RefreshMark() {
  checkMark->SetActive(std::ranges::count(FriendsController::instance->IdsFrinedsInviteToBattle, IdPlayer) > 0);
}

void FriendsInSelectModePanel::OnClick() {
  if (!FriendsController::instance) return;
  std::vector<std::string>& chosen = FriendsController::instance->IdsFrinedsInviteToBattle;
  // A tap on a chosen friend takes him out, and the erased count of 1 keeps him from being added
  // again. With three chosen, a tap on a fourth changes nothing until a place is free.
  if (std::erase(chosen, IdPlayer) == 0 && std::ssize(chosen) < COUNT_MAX_INVITE) chosen.push_back(IdPlayer);
  RefreshMark();
}

// --- All of them ---

void FriendsInSelectModeUI::OnEnable() {
  ClearList();
  Init();
  FriendsController::instance->UpdatePlayersDB();
}

void FriendsInSelectModeUI::ClearList() {
  for (const auto& row : std::exchange(freindsList, {})) Destroy(row->object);
}

/// Whoever has gone offline meanwhile is not taken along.
void FriendsInSelectModeUI::Init() {
  std::vector<std::string> listed;
  for (const PlayerInfo& player : FriendsController::instance->GetFiendsList()) {
    if (!IsListed(player, FriendsUIChatTypeUsing::firstLevel)) continue;
    FriendsInSelectModePanel& row = Copy(*examplePlayer, {.parent = &contentGrid->object});
    row.SetName(player.name);
    row.SetSkin(player.skinId);
    row.IdPlayer = player.playerId;
    row.RefreshMark();
    freindsList.emplace_back(row);
    listed.push_back(player.playerId);
  }
  // An id without a row could not be unticked, yet would fill one of the three places. With A and
  // B chosen, and B and C listed, B remains.
  std::erase_if(FriendsController::instance->IdsFrinedsInviteToBattle,
                [&](const std::string& id) { return std::ranges::count(listed, id) == 0; });
  contentGrid->LayOut();
}

void FriendsInSelectModeUI::Update() {
  const auto isOutside = [this](const Touch& touch) {
    CheckClickInRect area;
    return touch.phase == TouchPhase::Began && !area.InRange(*spriteFriendsPanel, touch.position) &&
           !area.InRange(*SpriteFriendsButton, touch.position);
  };
  // The friends button counts as inside because a click on it toggles the panel: closed here when
  // the touch begins, it would be opened again by the click.
  if (std::ranges::any_of(Input::Touches(), isOutside)) object.SetActive(false);
}
