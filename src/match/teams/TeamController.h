#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/network/StateStream.h"
#include "foundation/Team.h"

class PlayerBehavior;

/// Who plays on which side. The master puts each newcomer into the smaller team, or into that of his party, and streams
/// his list to the others. A party that the others cannot make up for fights itself. All of that follows from who is
/// here and where he stands: so the next master goes on with it.
class TeamController : public Component, public Streamed {
 public:
  struct LocalTeam {
    int ownerPlayerId = 0;  // the player's number in the room
    Team team = Team::None;
    bool isActivePlayer = false;
    std::string idPlayer;
  };

  static constexpr const char* sidesInRoom = "Sides";  // of this draw, by ids of the backend; also of who has left

  int incrementTeams = 0;  // counts the times that the teams were made anew
  int maxCountOneTeam = 10, maxCountTwoTeam = 10;
  float patienceOfParty = 10;  // seconds for which one that is alone waits for opponents

  /// None in a match without teams.
  static Ref<TeamController> OfMatch();

  const std::vector<LocalTeam>& localTeam() const { return _localTeam; }
  /// Whether everybody in the master's last list had a character here.
  bool FindAllPlayer() const { return _findAllPlayer; }
  /// For no team: everybody in the list.
  int CountTeam(Team team) const;
  static std::vector<Ref<PlayerBehavior>> GetListPlayer(Team team);
  Team FindTeamPlayer(int ownerId) const;
  /// Of the one who plays here; he is not his own.
  bool IsMyTeamMate(const PlayerBehavior& player) const;
  /// Of the player with that number, who may be he himself.
  bool IsMyTeamMate(int ownerId) const;

  // --- In this game only ---
  virtual bool UpdateTeamPlayer(PlayerBehavior& player, Team team);
  /// False where he has no character here.
  bool UpdateTeamPlayer(int ownerId, Team team);
  /// Gives the character the team that the list has for him.
  void CheckPlayerTeam(PlayerBehavior& player);
  void ClearTeams();
  /// Everybody who comes back into it may have another number.
  virtual void OnRoomLost() { ClearTeams(); }
  /// For a new round; the master's list tells the others.
  void DrawAnew();

  // --- For all, through the master ---
  virtual void SortStandartTeam();
  virtual void ChangeTeamFromMaster(int ownerId, Team team);
  void SendMasterMyTeam(int ownerId, Team team);
  /// The second player of the match changes sides.
  void ChangePlayerTeam();
  void SetMaxCountInEachTeam(int oneTeam, int twoTeam);

  void Wake() override;
  void Update() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 protected:
  /// In a new round those who play alone make up for the parties.
  std::vector<Ref<PlayerBehavior>> PlayersPartiesFirst() const;
  /// Whom he plays with: none where they fight each other.
  std::string PartyOf(int player) const;
  /// None where he has come alone, or first.
  Team TeamOfParty(int player) const;
  /// A pass begins with that, in every game: the next master goes on with it.
  void SeeWhoIsHere();
  /// The sides stand in the room, for a master who has only just come.
  void RecallTeams();
  void KeepTeams() const;
  /// The master's list counts until he tells another one: some of its characters may still be on their way.
  void Follow(int generation, std::vector<LocalTeam> list);
  virtual void Adopt(int generation, std::vector<LocalTeam> list);

  std::vector<LocalTeam> _localTeam;
  bool _findAllPlayer = false;

 private:
  Routine KeepBalancing();
  void PutIntoTeams();
  /// Draws them anew between rounds, where those who have come or left meanwhile have made them so that nobody would
  /// play like that. Says whether it did.
  bool MendTeams();
  void MoveWhoStillReads();
  /// Of the larger team, whoever came alone. None where the sides are as good as can be.
  std::vector<Ref<PlayerBehavior>> WhoCanEvenThemOut() const;
  /// The smaller one; of equal ones that in which he has played this round, else the first.
  Team TeamForNewcomer(const PlayerBehavior& player) const;
  const LocalTeam* EntryOf(int ownerId) const;
  /// Whom he came with.
  const std::string& PartyIds(int player) const;
  std::set<Team> SidesOf(const std::string& party) const;
  bool Outnumbers(const std::string& party) const;
  bool AreTeamsFair() const;

  struct MastersList {
    int generation = 0;
    std::vector<LocalTeam> entries;
  };
  std::optional<MastersList> _mastersList;

  std::map<int, std::string> _parties;  // in this pass, by the players' numbers
  std::size_t _playerCount = 0;
  double _countedSince = 0;     // game time
  bool _isDrawnForAll = false;  // who are here, for this round: so they are as good as can be
};
