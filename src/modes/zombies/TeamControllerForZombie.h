#pragma once

#include "match/teams/TeamController.h"

/// The sides of an infection. Until a round has begun, and a few seconds on, the master makes zombies of a few; then
/// nobody changes sides but by dying, and whoever comes late is a zombie. Players are known by their numbers in the
/// room. The id of the backend, which anybody can claim, only finds who has left and comes back, as what he was.
class TeamControllerForZombie : public TeamController {
 public:
  /// The last round that each has begun as a zombie, from 1, by ids of the backend.
  static constexpr const char* turnsInRoom = "ZombieTurns";

  /// While it is set, neither the master nor his list moves the player here out of the team that he has.
  bool StopReadMyTeam = false;

  TeamControllerForZombie() { patienceOfParty = 0; }  // the countdown is long enough for others to come

  using TeamController::UpdateTeamPlayer;
  bool UpdateTeamPlayer(PlayerBehavior& player, Team team) override;
  void OnRoomLost() override;
  void SortStandartTeam() override;
  /// Nobody may ask for it.
  void ChangeTeamFromMaster(int, Team) override {}
  void ChangeTeamFromMaster(int number, const std::string& playerId, Team team);

  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 private:
  void Adopt(int generation, std::vector<LocalTeam> list) override;
  void Balance();
  int MostZombies() const;
  Team SideForNewcomer(const PlayerBehavior& player, int zombies, int humans) const;
  void AdmitLatecomers();
  void Identify(LocalTeam& entry, const std::string& playerId);
  LocalTeam* EntryOf(int number, const std::string& playerId);
  Ref<PlayerBehavior> CharacterOf(const LocalTeam& entry) const;

  std::vector<Ref<PlayerBehavior>> PlayersByTurns() const;
  void KeepTurns() const;

  int _passesLeft = 0;  // in which the running round may still be balanced
};
