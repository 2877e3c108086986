/*
 * Follows an invitation from its arrival to the friend's room. A new one starts a routine that
 * asks the backend until the friend's name and room are known, and then a notice is shown.
 * Accepting it refreshes his data once more, and ConnectToFriend gets the player to the lobby,
 * waits for the room and joins. The set of offered ids keeps repeated events from starting a
 * second routine, and removing an id ends a routine that still waits.
 */
#include "social/friends/FriendsBattleInvite.h"

#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "net/connection/NetworkSession.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsMatch.h"
#include "social/friends/FriendsUINotification.h"

DESCRIBE(FriendsBattleInvite, Component) {}

void FriendsBattleInvite::Start() {
  FriendsController::OnNewBattleInvite.Add(this, &FriendsBattleInvite::NewBattleInviteEventHandler);
  FriendsController::OnIdsListsUpdated.Add(this, &FriendsBattleInvite::ForgetAnswered);
}

/// The backend lists it until it is answered.
void FriendsBattleInvite::NewBattleInviteEventHandler(const std::string& id) {
  // The id stays in the set after the notice was shown, so the same invitation is not offered
  // twice.
  if (_offered.insert(id).second) StartRoutine(ShowOnceHePlays(id));
}

void FriendsBattleInvite::ForgetAnswered() {
  std::erase_if(_offered, [](const std::string& id) { return !FriendsController::playerDB()[id].inviteToBattle; });
}

/// The invitation is here before the backend knows where he is, and what is known here may be about his last match.
Routine FriendsBattleInvite::ShowOnceHePlays(std::string id) {
  // The backend is asked at about 0, 1, 6 and 11 seconds: the first answer is awaited briefly,
  // later ones for longer.
  for (float pause = 1; _offered.contains(id); pause = 5) {
    FriendsController::instance->RequestPlayerInfo({id}, nullptr, true);
    co_await Seconds(pause);
    const PlayerInfo& player = FriendsController::playerDB()[id];
    if (!player.name.empty() && !player.roomName.empty()) co_return ShowInvite(id);
  }
}

void FriendsBattleInvite::ShowInvite(const std::string& id) {
  const bool isWithHim = Room::IsJoined() && Room::Name() == FriendsController::playerDB()[id].roomName;
  if (isWithHim || !FriendsUINotification::instance) return;
  FriendsUINotification& notices = *FriendsUINotification::instance;
  const std::string text = Fill(ScriptLocalization::Get("Friends/src_Notification_JoinMatchTitle"),
                                {FriendsController::playerDB()[id].name});
  // In an online match the player gets the bare text, without a button to leave for the friend.
  const bool isFree = settings::offlineMode() || Scenes::Active() == "Lobby";
  if (!isFree) return notices.AddInQueueWarninMsg(text);
  // Both callbacks hold their own copy of the id, as the notice outlasts this call.
  notices.AddInQueueActiveMsg(
      text, ScriptLocalization::Get("Friends/src_Notification_JoinMatchButton"), [id] { JoinGameById(id); },
      TypeMessage::None, [id] { FriendsController::instance->DeclineInvitations(id); });
}

void FriendsBattleInvite::JoinGameById(const std::string& id) {
  // Read before the request, whose answer may bring another mode than the one the player was
  // shown.
  const int shownMode = FriendsController::playerDB()[id].gameMode;
  FriendsController::instance->RequestPlayerInfo(
      {id}, [=] { CoroutineRunner::Instance().StartRoutine(ConnectToFriend(id, shownMode)); }, true);
}

/// From a match of his own he comes by way of the lobby, whose list of rooms may take a moment.
Routine FriendsBattleInvite::ConnectToFriend(std::string id, int shownMode) {
  // One limit of 60 seconds covers both reaching the lobby and getting the network ready; after
  // that the attempt ends silently.
  const double latest = Clock::RealTime() + 60;
  const bool isPlaying = Scenes::Active() != "Lobby" && GameController::instance;
  if (isPlaying && !settings::offlineMode()) co_return;  // by now he is in a match with others
  if (isPlaying) GameController::instance->exitToMenu();
  while (Scenes::Active() != "Lobby" || !Network::IsReady()) {
    if (Clock::RealTime() > latest) co_return;
    co_await NextFrame();
  }
  // Read after the waiting, so that it is the room known by now.
  const std::string room = FriendsController::playerDB()[id].roomName;
  // Up to six waits of half a second, 3 seconds in all. Joining is tried even if the room has not
  // appeared, and a refusal is then shown to the player.
  for (int looks = 0; looks < 6 && !NetworkSession::GetRoomInfoByName(room); ++looks) co_await Seconds(0.5);
  const std::optional<MessageType> refusal = JoinMatchOf(FriendsController::playerDB()[id], shownMode);
  if (refusal && FriendsUINotification::instance)
    FriendsUINotification::instance->AddInQueueWarninMsg(GetStringCantJoin(*refusal));
}
