#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "social/chat/FriendsChat.h"
#include "social/friends/FriendsPlayerStorage.h"
#include "social/friends/ServerResponse.h"

class HttpForm;

/// The player's friends, as the backend knows them: it is asked every 20 s, in matches too. One object for the whole
/// run.
///
/// Each topic below has a source file of its own. An answer may be left out; it always comes later, and always comes
/// unless it is said otherwise.
class FriendsController : public Component, public FriendsChat {
 public:
  using Players = FriendsPlayerStorage::Players;
  using OnAnswer = std::function<void(ServerResponse)>;

  static thread_local Ref<FriendsController> instance;

  // --- Who they are (FriendsController.cpp) ---
  static thread_local Event<> OnIdsListsUpdated;   // the backend has answered
  static thread_local Event<> OnUpdatePlayerDB;    // more is known about some players
  static thread_local Event<> OnReciveNewFriends;  // or fewer of them are new
  static thread_local Event<> OnReciveNewInvites;

  std::vector<std::string> FriendsIds;      // on the backend; empty until its first answer
  std::vector<std::string> InvitesIds;      // who would like to be one
  std::vector<std::string> friendsFakeIds;  // authored ones, who are only shown
  Players playerFakeDB;

  std::vector<std::string> FriendsIdsWithFake() const;
  /// All players of whom something is known, former friends too.
  static Players& playerDB() { return FriendsPlayerStorage::GetInstance().PlayerDB(); }
  Players getPlayerDBWithFake() const;
  bool IsFriend(const std::string& playerId) const;
  /// Whoever wrote last comes first.
  std::vector<PlayerInfo> GetFiendsList() const;

  /// Since the player last looked at them.
  int CountNewFriends() const { return _countNewFriends; }
  void ResetCountNewFriends() { _countNewFriends = 0; }
  /// Nobody is marked as new any more.
  void RemoveNewStatus();
  /// Only has all counts shown anew.
  void RemoveNewStatus(const std::string&) { OnReciveNewFriends(); }

  // --- What is asked of the backend (FriendsControllerRequests.cpp) ---
  /// Asks for news now. Without an id of the player it waits for one.
  Routine RequestFriendAndInviteLists();
  /// Into playerDB. Only a forced request is certain: others are dropped, without an answer, for 25 s after the last
  /// one.
  void RequestPlayerInfo(const std::vector<std::string>& idPlayers, std::function<void()> OnComplete = nullptr,
                         bool force = false);
  Routine RequestsPlayerInfoRoutine(std::vector<std::string> playersIds, std::function<void()> OnComplete, bool force,
                                    bool saveInStorage);
  /// The same for all friends and those who would like to be.
  void UpdatePlayersDB(std::function<void()> OnComplete = nullptr);
  /// By the beginning of the name, or by the id. Ignored, without an answer, while a search runs.
  void FindPlayer(const std::string& request, std::function<void(const std::vector<PlayerInfo>&)> OnComplete);
  void InviteFriend(const std::string& idPlayer, OnAnswer OnComplete = nullptr);
  void AcceptInvite(const std::string& idPlayer, OnAnswer OnComplete = nullptr);
  void RejectInvite(const std::string& idPlayer, OnAnswer OnComplete = nullptr);
  void RemoveFriend(const std::string& idPlayer, OnAnswer OnComplete = nullptr);
  /// Sends it to a friend. False where that cannot be, or while another message with that id is on its way.
  bool AddMessage(const std::string& idPlayer, const std::string& text, int64_t messageId);

  // --- Into matches and parties (FriendsControllerInvitations.cpp) ---
  // Each stays until the player answers it or the friend takes it back. These are raised again with every answer.
  static thread_local Event<const std::string&> OnNewBattleInvite;                  // who invites
  static thread_local Event<const std::string&, const std::string&> OnInviteGroup;  // the same, and his party

  struct PartyInvite {
    std::string party, time;
  };
  std::map<std::string, PartyInvite> partyInvites;    // by the friends who have sent them
  std::vector<std::string> IdsFrinedsInviteToBattle;  // will be invited to the player's next match

  /// What somebody waits for. Who wants the player in his party and in his match wants him in the party.
  enum class Wish : uint8_t { Friendship, Party, Match };
  Wish WishOf(const std::string& id) const;
  /// Everybody who waits for an answer of the player.
  std::vector<std::string> WhoWaits() const;
  /// Whatever that friend has invited the player to.
  void DeclineInvitations(const std::string& id);

  void InviteFriendToBattle(const std::vector<std::string>& idPlayers, OnAnswer OnComplete = nullptr);
  /// No friend has invited the player any more, until the backend says so again.
  void ClearBattleInvites();

  void Wake() override;
  void OnPause(bool isPaused) override;
  void OnDestroy() override;

 private:
  static constexpr double _friendsRequestTime = 20, _updatePlayerDBTime = 25;
  static constexpr double _lobbyRequestTime = 4.5;  // friends want to play together now

  Routine UpdateFriends();
  void Load();
  void Save();

  void ReadAnswer(const Json& answer, int64_t lastMessage);
  void ReadParty(const Json& answer, const std::string& partyBefore);
  std::vector<std::string> ParseIdsJson(const Json& entries) const;
  void UpdateFriendsIds(std::vector<std::string> ids);
  void UpdateInvitesIds(std::vector<std::string> ids);
  void AskForUnknownPlayers();
  void ReadPlayer(const Json& entry);

  Routine RequestTimer();
  Routine Search(std::string request, std::function<void(const std::vector<PlayerInfo>&)> OnComplete);
  Routine FriendManagementTemplate(std::string idPlayer, std::string action, OnAnswer OnComplete);
  void ChangeLists(const std::string& idPlayer, const std::string& action);
  Routine SendBattleInvites(std::string ids, OnAnswer OnComplete);

  void ReadBattleInvites(const Json& ids);
  void ReadPartyInvites(const Json& entries);

  std::set<std::string> _declined;  // friends whose invitations are, until the backend has heard it
  std::vector<std::string> _newFriendsIds;
  std::vector<std::string> _lastFriendsIds;  // of the last run, until the backend's first answer
  bool _hasFriendsList = false;              // of this run
  int _countNewFriends = 0;
  bool canRequestInfo = true;
  RoutineHandle findPlayer;
};
