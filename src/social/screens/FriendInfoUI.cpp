/*
 * Fills one tile of the friends window with a player and turns its buttons into requests. Init
 * copies the player into pInfo and id, from which the later actions read. Friendship requests pass
 * through Ask, which disables the tiles of the category and leaves the answer to TakeAnswer; that
 * one keeps it in serverResponse, updates the lists and queues a notification. When showErrorOver
 * fires, AllowAgain enables the tile and, after a server failure, its buttons. Joining a match
 * takes another path: the player's data is requested afresh, and ConnectToFriend goes on from
 * there.
 */
#include "social/screens/FriendInfoUI.h"

#include "backend/ZAVServer.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/languages/ScriptLocalization.h"
#include "net/maps/ManagerPVPLevels.h"
#include "progression/levels/LevelManager.h"
#include "social/chat/FriendsUIChat.h"
#include "social/chat/FriendsUIMessageScroll.h"
#include "social/friends/FriendPicture.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsMatch.h"
#include "social/friends/FriendsUINotification.h"
#include "social/party/ConnectPartyController.h"
#include "social/screens/FriendsHints.h"
#include "social/screens/FriendsUICategory.h"
#include "social/screens/FriendsUIController.h"

// Fields not marked Required may be empty, and Show and EnableButton pass over these.
DESCRIBE(FriendInfoUI, SelectableButton) {
  FIELD(name).Required();
  FIELD(picture).Required();
  FIELD(playerLevel).Required();
  FIELD(nearYou);
  FIELD(playerInfoGO).Required();
  FIELD(placeHolderGO).Required();
  FIELD(onlineSprite).Required();
  FIELD(offlineSprite).Required();
  FIELD(wish).Required();
  FIELD(newMessages);
  FIELD(NewSticker);
  FIELD(InviteBattleSticker);
  FIELD(friendsButtons);
  FIELD(invitesButtons);
  FIELD(searchButtons);
  FIELD(joinButton);
  FIELD(joinMatchButton);
  FIELD(inviteButton);
  FIELD(acceptInviteButton);
  FIELD(rejectInviteButton);
  FIELD(removeFriendButton);
  FIELD(canNotJoin);
  FIELD(inviteOk);
  OPERATION(InviteFriend);
  OPERATION(AcceptInvite);
  OPERATION(RejectInvite);
  OPERATION(UIRemoveFriend);
  OPERATION(StartChat);
  OPERATION(SendParty);
  OPERATION(JoinGame);
}

thread_local Event<> FriendInfoUI::OnFriendCountChanged;
thread_local Event<> FriendInfoUI::updateInvite;

namespace {

void Show(const Ref<SceneObject>& part, bool isShown) {
  if (part) part->SetActive(isShown);
}

/// One with something to take its place is gone while it is off.
void EnableButton(const Ref<Button>& button, bool isEnabled, const Ref<SceneObject>& disabledTwin = nullptr) {
  if (!button) return;
  button->SetEnabled(isEnabled);
  // Without a twin the button stays visible and is merely disabled.
  if (!disabledTwin) return;
  disabledTwin->SetActive(!isEnabled);
  button->object.SetActive(isEnabled);
}

/// The term of what the player is told.
std::string TermOf(ServerActionType action, ServerResponse answer) {
  // Indexed by the number of the action, so the order must be that of ServerActionType:
  // RejectInvite is 1 and gives RejectInviteSuccessful.
  constexpr std::array successes{"InviteSuccessful", "RejectInviteSuccessful", "AcceptInviteSuccessful",
                                 "RemoveFriendSuccessful"};
  // EntityExists has a text of its own for SendInvite alone; the same answer to AcceptInvite ends
  // as InternalError.
  const bool isKnown = answer == ServerResponse::EntityExists && action == ServerActionType::SendInvite;
  return Join("Friends/src_Notification_", answer == ServerResponse::Successful   ? successes[static_cast<int>(action)]
                                           : answer == ServerResponse::ServerFail ? "ServerFail"
                                           : isKnown                              ? "InviteExists"
                                                                                  : "InternalError");
}

const char* TermOf(FriendsController::Wish wish) {
  switch (wish) {
    case FriendsController::Wish::Party:
      return "Friends/WantsYouInParty";
    case FriendsController::Wish::Match:
      return "Friends/WantsYouInMatch";
    default:
      return "Friends/WantsToBeFriend";
  }
}

}  // namespace

void FriendInfoUI::Wake() { FriendsUINotification::showErrorOver.Add(this, &FriendInfoUI::AllowAgain); }

void FriendInfoUI::OnDestroy() {
  // The mark of a new entry is taken back when the tile goes, not when it is first drawn. The
  // controller may be gone by then, hence the check.
  if (pInfo.isNew && FriendsController::instance) FriendsController::instance->RemoveNewStatus(pInfo.playerId);
}

// --- Who it is ---

void FriendInfoUI::Init() {
  placeHolderGO->SetActive(true);
  playerInfoGO->SetActive(false);
}

void FriendInfoUI::Init(const PlayerInfo& player, int unreadMessages) {
  // Both must be set before the rest: WishOf is asked with id, and UpdateJoinButton reads pInfo.
  pInfo = player;
  id = player.playerId;
  placeHolderGO->SetActive(false);
  playerInfoGO->SetActive(true);
  const bool asks = FriendsUIController::currentTab == FriendUITab::Invites;
  onlineSprite->SetActive(player.isOnline && !asks);
  offlineSprite->SetActive(!player.isOnline && !asks);
  wish->object.SetActive(asks);
  if (asks) wish->text = ScriptLocalization::Get(TermOf(FriendsController::instance->WishOf(id)));
  Show(InviteBattleSticker, player.inviteToBattle);
  Show(NewSticker, player.isNew);
  Show(newMessages, unreadMessages > 0);
  if (nearYou) nearYou->object.SetActive(!FriendsUIController::instance->TabSearch->findWebPlayer);
  name->text = player.name;
  ShowFriendPicture(picture, player.skinId);
  playerLevel->text = player.rank;
  playerLevel->object.Parent()->SetActive(!player.rank.empty());
  UpdateJoinButton();
}

/// Whoever trains alone finds the invitation when he is back in the lobby.
void FriendInfoUI::UpdateJoinButton() {
  // An invitation to the party needs a friend who is online, belongs to no group and has the
  // level, as the player must too. If one of these fails, canNotJoin stands in for the button.
  EnableButton(joinButton, pInfo.isOnline && pInfo.groupId.empty() && CanInvite(), canNotJoin);
  const bool isInMatch = IsInMatch(pInfo);
  if (joinMatchButton) joinMatchButton->object.SetActive(isInMatch);
  // Has to follow EnableButton, which may just have switched canNotJoin on. For somebody in a
  // match the button to join him is offered, so the refusal must not stand beside it.
  if (isInMatch) Show(canNotJoin, false);
}

bool FriendInfoUI::CanInvite() const {
  constexpr TypeGame royale = TypeGame::Brawlfields;
  const Ref<MatchSettings> map = ManagerPVPLevels::instance->GetMatchSettings(royale, "Brawlfields1");
  const int needed = map->GetNeededLevelToPlayFromJSON(royale);
  // A rank that cannot be read as a number counts as one level short: with 5 needed it becomes 4,
  // and 4 >= 5 fails. The player's own level is held to the same bound.
  return ReadInt(pInfo.rank).value_or(needed - 1) >= needed && LevelManager::CurrentLevel() >= needed;
}

bool FriendInfoUI::ComesBefore(const PlayerInfo& first, const PlayerInfo& second) {
  // Names are looked at before the online state, so a nameless entry goes last even if it is
  // online. Two nameless ones give false both ways, as a strict order for sorting requires.
  if (first.name.empty() || second.name.empty()) return second.name.empty() && !first.name.empty();
  if (first.isOnline != second.isOnline) return first.isOnline;
  return CompareNames(first.name, second.name) < 0;
}

// --- Choosing him ---

void FriendInfoUI::Select(bool select, bool) {
  // The depth is shifted by a relative amount, so each rise must be matched by one fall. Were a
  // tile raised twice, it would stand 100 higher and come down by only 50. A tile without an id
  // cannot be chosen.
  if (selected == select || id.empty()) return;
  constexpr int aboveOthers = 50;
  const int rise = select ? aboveOthers : -aboveOthers;
  for (const auto& widget : object.FindAllBelow<Widget>(Among::All)) widget->depth += rise;
  for (const auto& panel : object.FindAllBelow<Panel>(Among::All)) panel->depth += rise;
  SelectableButton::Select(select, false);
  Show(ActionsOfOpenTab(), select);
}

Ref<SceneObject> FriendInfoUI::ActionsOfOpenTab() const {
  switch (FriendsUIController::currentTab) {
    case FriendUITab::Friends:
      return friendsButtons;
    case FriendUITab::Invites:
      return invitesButtons;
    case FriendUITab::Search:
      return searchButtons;
    default:
      // On other tabs there is nothing to offer; Show accepts the null.
      return nullptr;
  }
}

void FriendInfoUI::StartChat() {
  FriendsUIChat& chat = *FriendsUIChat::GetInstance();
  chat.OpenChatWith(pInfo.playerId);
  chat.messageScroll->WriteTo(pInfo.playerId);
}

void FriendInfoUI::SendParty() {
  ConnectPartyController::Instance().SendParty(pInfo.playerId);
  // Hidden at once, without waiting for an answer, so that the invitation is not pressed twice.
  joinButton->object.SetActive(false);
}

/// He may have gone on since the tile was drawn, and the tile by the time that is known.
void FriendInfoUI::JoinGame() {
  FriendsUIMessageManager::instance->searchMessagePanel->ShowLoading();
  // The callback holds copies of the id and the mode and calls a static method, so it never
  // touches the tile.
  FriendsController::instance->RequestPlayerInfo(
      {pInfo.playerId}, [id = pInfo.playerId, shownMode = pInfo.gameMode] { ConnectToFriend(id, shownMode); }, true);
}

void FriendInfoUI::ConnectToFriend(const std::string& playerId, int shownMode) {
  const Ref<FriendsUIMessageManager> messages = FriendsUIMessageManager::instance;
  if (!messages || FriendsUIController::currentTab == FriendUITab::None) return;  // he has thought better of it
  messages->searchMessagePanel->HideLoading();
  // Reads the entry as it stands after the request, not the tile's pInfo. An empty result means no
  // refusal, and then no message is shown.
  if (const auto refusal = JoinMatchOf(FriendsController::playerDB()[playerId], shownMode))
    messages->OnCantJoin(GetStringCantJoin(*refusal));
}

// --- Friendship ---

void FriendInfoUI::InviteFriend() {
  EnableButton(inviteButton, false, inviteOk);
  // An entry that is already there stays untouched; the tile's copy is put in only for a player
  // not yet known.
  FriendsController::playerDB().try_emplace(pInfo.playerId, pInfo);
  Ask(ServerActionType::SendInvite);
}

void FriendInfoUI::AcceptInvite() {
  // The wish is looked up at the press, not taken from the label. Match and party invitations
  // return early and leave the button enabled; what remains is a friendship request, which goes
  // through Ask.
  const FriendsController::Wish asked = FriendsController::instance->WishOf(id);
  if (asked == FriendsController::Wish::Match) return JoinGame();
  if (asked == FriendsController::Wish::Party) return ConnectPartyController::Instance().JoinFriend(id);
  EnableButton(acceptInviteButton, false);
  Ask(ServerActionType::AcceptInvite);
}

void FriendInfoUI::RejectInvite() {
  // Invitations to a party or a match are declined without Ask, so the tiles stay enabled and
  // TakeAnswer has no part in it.
  if (FriendsController::instance->WishOf(id) != FriendsController::Wish::Friendship)
    return FriendsController::instance->DeclineInvitations(id);
  EnableButton(rejectInviteButton, false);
  Ask(ServerActionType::RejectInvite);
}

void FriendInfoUI::UIRemoveFriend() {
  // Nothing is sent yet. The tile is put down as the one in question; RemoveFriend makes the
  // request, and UICancelRemove gives the button back.
  FriendsUIController::instance->friendToRemove = this;
  FriendsUIController::instance->TabFriends->SetEnabledAll(false);
  EnableButton(removeFriendButton, false);
  FriendsUIMessageManager::instance->OnRemovePlayer();
}

void FriendInfoUI::UICancelRemove() { EnableButton(removeFriendButton, true); }

void FriendInfoUI::RemoveFriend() {
  EnableButton(removeFriendButton, false);
  Ask(ServerActionType::RemoveFriend);
}

/// Nobody else can be chosen until the player has read the answer.
void FriendInfoUI::Ask(ServerActionType action) {
  using Request = void (FriendsController::*)(const std::string&, FriendsController::OnAnswer);
  // Picked by the number of the action, like the terms in TermOf: RejectInvite comes before
  // AcceptInvite here too. A new action needs its place in both arrays.
  constexpr std::array<Request, 4> requests{&FriendsController::InviteFriend, &FriendsController::RejectInvite,
                                            &FriendsController::AcceptInvite, &FriendsController::RemoveFriend};
  Category().SetEnabledAll(false);
  (*FriendsController::instance.*requests[static_cast<int>(action)])(
      pInfo.playerId, [action, tile = Ref(this)](ServerResponse answer) { TakeAnswer(tile, action, answer); });
}

/// By now another tab may be open, and the tile gone.
void FriendInfoUI::TakeAnswer(const Ref<FriendInfoUI>& tile, ServerActionType action, ServerResponse answer) {
  using enum ServerActionType;
  // Kept for AllowAgain, which decides by it whether the buttons come back.
  if (tile) tile->serverResponse = answer;
  // A sent invitation changes no list yet, so the tile stays. Of the others, AcceptInvite raises
  // both events, RejectInvite only updateInvite and RemoveFriend only OnFriendCountChanged.
  if (answer == ServerResponse::Successful && action != SendInvite) {
    if (tile) tile->Category().Remove(tile->id);
    if (action != RemoveFriend) updateInvite();
    if (action != RejectInvite) OnFriendCountChanged();
  }
  // Does not depend on the tile: the player is told the outcome even if it has gone.
  if (FriendsUINotification::instance)
    FriendsUINotification::instance->AddInQueueWarninMsg(ScriptLocalization::Get(TermOf(action, answer)));
}

/// What has failed can be tried again.
void FriendInfoUI::AllowAgain() {
  enabled = true;
  // The exchange clears the answer, so one failure gives the buttons back once. Tiles that asked
  // nothing hold Successful and stop here, as does one refused for another reason than ServerFail.
  if (std::exchange(serverResponse, ServerResponse::Successful) != ServerResponse::ServerFail) return;
  EnableButton(inviteButton, true, inviteOk);
  for (const auto& button : {acceptInviteButton, rejectInviteButton, removeFriendButton}) EnableButton(button, true);
}

FriendsUICategory& FriendInfoUI::Category() const {
  // A cast to a reference throws std::bad_cast if the controller is of another type, so these
  // tiles must belong to a FriendsUICategory.
  return dynamic_cast<FriendsUICategory&>(*selectableButtonController);
}
