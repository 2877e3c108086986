#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "match/rounds/MatchResultParams.h"
#include "match/rounds/PlayerInfoPanelParams.h"

class MatchSettings;
enum class Team : int;
class PlayerBehavior;

/// The rules of a match, and the base of those of all game modes: how a round begins and ends, and who leads.
class DefaultGameMode : public Object {
 public:
  using PlayerFilter = std::function<bool(const PlayerBehavior&)>;

  static thread_local Event<> OnStartRound;  // the first one
  static thread_local Event<> OnRestartRound;
  static thread_local Event<> OnRoundEnd;
  static thread_local Event<const MatchResultParams&> OnRoundEndResultParams;  // after it, of a round that was begun

  /// The mode's controller writes it before it ends the round.
  std::optional<MatchResultParams> matchResultParams;

  TypeGame GameType() const { return _gameType; }
  /// Only once.
  void SetGameType(TypeGame type);

  // --- Rounds ---
  virtual bool IsAutoStart() const { return false; }
  virtual bool CanStartNow() const;
  /// How long a round lasts where no room counts its time.
  virtual float RoundSeconds() const { return 240; }
  virtual void StartRound();
  virtual void RestartRound();
  virtual void EndRound();
  /// Whether a friend who comes now, or the player himself if he leaves and comes back, still has a part in this match.
  virtual bool TakesLatecomers() const { return true; }
  /// None where the mode has no maps of its own.
  virtual Ref<MatchSettings> GetMatchSettings() const { return nullptr; }
  /// Seconds, for one of that team who dies now. 0 and less: as always.
  virtual float GetTimeForRespawn(Team team) const;

  // --- Results ---
  /// Whether a round in which nobody scored was one all the same, and is paid.
  virtual bool DoesDrawCount() const { return false; }
  /// How much of what a round pays to all the player here has worked for, from 0 to 1.
  virtual float PartTaken() const { return 1; }
  /// How much of a round the player here has behind him, from 0 to 1, who loses his link for good at that moment. What
  /// is taken so is paid; 0 if he has been paid already.
  virtual float TakeShare(double moment);
  /// Tells the analytics what has decided the round. Only the master's game does.
  virtual void ReportRound() const {}
  virtual std::string GameModeTitle() const;
  virtual std::string EndGameModeTitle() const { return "None"; }
  /// What the lists of players show beside the score: its name, as a term, and how much of it a player has.
  virtual const char* PointsTerm() const { return "Hud/Kills"; }
  virtual int PointsOf(const PlayerBehavior& player) const;
  /// The best first. Without a filter, of all players.
  virtual std::vector<PlayerInfoPanelParams> GetPlayersList(const PlayerFilter& = nullptr) { return {}; }
  virtual PlayersScrollType TypeOfScrollForGameMode() const { return PlayersScrollType::Deathmatch; }

  /// Unless the round has ended by then: for whoever came at its very end the results would vanish for good.
  static void LaterInRound(float seconds, std::function<void()> action);

 protected:
  void CommonActionOnStartAndRestart();
  static void CallRestartRoundAction() { OnRestartRound(); }
  /// What lies over the results closes, they count the experience, and quests hear of them.
  void CloseRound();

 private:
  TypeGame _gameType = TypeGame::Unknown;
};
