/*
 * Holds the player's friends and invitations for the whole run and keeps what is needed to
 * recognise new ones in the next. Wake restores the stored state before it starts the routine that
 * requests the lists again and again. UpdateFriendsIds and UpdateInvitesIds compare an answer with
 * what was known, replace the list and then raise an event if somebody is new. Saving happens on a
 * pause and when the object is destroyed.
 */
#include "social/friends/FriendsController.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/store/Preferences.h"

DESCRIBE(FriendsController, Component) { FIELD(friendsFakeIds); }

// Being thread_local, the instance and the events exist once per thread: a listener hears what is
// raised on its own thread.
thread_local Ref<FriendsController> FriendsController::instance;
thread_local Event<> FriendsController::OnIdsListsUpdated;
thread_local Event<> FriendsController::OnUpdatePlayerDB;
thread_local Event<> FriendsController::OnReciveNewFriends;
thread_local Event<> FriendsController::OnReciveNewInvites;

namespace {

constexpr std::string_view keyArrays = "FriendAndInvitesIdsArrayKeys";

bool Holds(const std::vector<std::string>& ids, const std::string& id) { return std::ranges::count(ids, id) > 0; }

// Ids are stored as bare numbers.

Json ToNumbers(const std::vector<std::string>& ids) {
  Json numbers = Json::array();
  for (const std::string& id : ids) numbers.push_back(ReadInt64(id).value_or(0));
  return numbers;
}

std::vector<std::string> FromNumbers(const Json& numbers) {
  std::vector<std::string> ids;
  for (const Json& number : numbers)
    if (number.is_number_integer()) ids.push_back(WriteJson(number));
  return ids;
}

}  // namespace

void FriendsController::Wake() {
  // A later copy, such as one from a scene loaded again, removes itself and leaves the first in
  // place.
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
  Load();
  LoadTimes();
  StartRoutine(UpdateFriends());
}

Routine FriendsController::UpdateFriends() {
  for (;;) {
    co_await RequestFriendAndInviteLists();
    // The time counts from the end of the request. The period is chosen at each check, so entering
    // or leaving the lobby takes effect during the wait.
    co_await Until{[asked = Clock::GameTime()] {
      return Clock::GameTime() - asked > (Scenes::Active() == "Lobby" ? _lobbyRequestTime : _friendsRequestTime);
    }};
  }
}

// --- From run to run ---

void FriendsController::OnPause(bool isPaused) {
  if (isPaused) Save();
}

/// On a desktop a game is quit without a pause.
void FriendsController::OnDestroy() {
  // A surplus copy has loaded nothing, and saving it would overwrite the stored lists with empty
  // ones.
  if (instance.Get() == this) Save();
}

void FriendsController::Load() {
  const std::optional<Json> stored = ReadJson(Preferences::Text(keyArrays));
  // The stored form is a count, the friends and the new friends, such as [1,[12,34],[34]].
  // Anything of another shape is ignored and the fields keep their initial values.
  if (!stored || !stored->is_array() || stored->size() != 3 || !(*stored)[0].is_number_integer()) return;
  _countNewFriends = (*stored)[0];
  _lastFriendsIds = FromNumbers((*stored)[1]);
  _newFriendsIds = FromNumbers((*stored)[2]);
}

void FriendsController::Save() {
  // A run that never reached the backend knows no better than the one before.
  const std::vector<std::string>& friends = _hasFriendsList ? FriendsIds : _lastFriendsIds;
  Preferences::SetText(keyArrays,
                       WriteJson(Json::array({_countNewFriends, ToNumbers(friends), ToNumbers(_newFriendsIds)})));
  SaveChats();
}

// --- Lists ---

std::vector<std::string> FriendsController::FriendsIdsWithFake() const {
  std::vector<std::string> ids = FriendsIds;
  ids.insert(ids.end(), friendsFakeIds.begin(), friendsFakeIds.end());
  return ids;
}

FriendsController::Players FriendsController::getPlayerDBWithFake() const {
  Players players = playerFakeDB;
  // Inserting does not overwrite, so where an id is in both, the fake entry stays.
  players.insert(playerDB().begin(), playerDB().end());
  return players;
}

bool FriendsController::IsFriend(const std::string& playerId) const { return Holds(FriendsIds, playerId); }

std::vector<PlayerInfo> FriendsController::GetFiendsList() const {
  const Players players = getPlayerDBWithFake();
  std::vector<PlayerInfo> friends;
  for (const std::string& id : FriendsIdsWithFake())
    if (const auto player = players.find(id); player != players.end()) friends.push_back(player->second);
  // The latest conversation comes first, and equal times keep the order of the list: 50, 0, 90, 0
  // becomes 90, 50, 0, 0. Friends whose data has not arrived are left out above.
  std::ranges::stable_sort(friends, std::greater(),
                           [this](const PlayerInfo& player) { return TimeOfLastMessage(player.playerId); });
  return friends;
}

void FriendsController::RemoveNewStatus() {
  for (const std::string& id : _newFriendsIds)
    if (const auto player = playerDB().find(id); player != playerDB().end()) player->second.isNew = false;
  _newFriendsIds.clear();
}

void FriendsController::UpdateFriendsIds(std::vector<std::string> ids) {
  // Whoever was accepted here since the last answer stands in the list already, and is not new.
  const std::vector<std::string>& known = std::exchange(_hasFriendsList, true) ? FriendsIds : _lastFriendsIds;
  int count = 0;
  for (const std::string& id : ids) {
    if (Holds(known, id)) continue;
    ++count;
    if (!Holds(_newFriendsIds, id)) _newFriendsIds.push_back(id);
  }
  FriendsIds = std::move(ids);
  KeepUnreadMessagesOf(FriendsIds);
  _countNewFriends += count;
  // Raised last, so that listeners find the new list and count in place.
  if (count > 0) OnReciveNewFriends();
}

void FriendsController::UpdateInvitesIds(std::vector<std::string> ids) {
  // The old list is moved out whole, to compare with the new one. However many invitations are
  // new, the event is raised once; those that have vanished raise none.
  const std::vector<std::string> known = std::exchange(InvitesIds, std::move(ids));
  if (std::ranges::any_of(InvitesIds, [&](const std::string& id) { return !Holds(known, id); })) OnReciveNewInvites();
}
