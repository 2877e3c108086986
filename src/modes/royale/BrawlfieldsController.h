#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "match/rounds/CheckTimerBaseController.h"
#include "match/rounds/MatchResultParams.h"

class GameTypeRulesBase;
class KillSphere;
class MatchSettings;
class ZoneIndicatorController;

/// The battle royale of this scene: gathers its players, starts plane, zone and loot for all at the same moment, and
/// pays for the local player's place.
class BrawlfieldsController : public CheckTimerBaseController {
 public:
  static thread_local Ref<BrawlfieldsController> instance;
  /// How it went for the one who plays here.
  static thread_local Event<const MatchResultParams&> OnRoundEndResultParams;
  /// For those who try the game out: what the next controller takes instead of its own. 0: nothing.
  static thread_local int overrideMinPlayersCount, overrideMinPartyCount;

  Ref<KillSphere> killSphere;
  Ref<ZoneIndicatorController> zoneIndicatorController;
  float gravityWithParachute = 1;  // times the usual; nothing reads this yet

  bool gameIsStarted = false;  // until an end window shows; the base's own says that players are looked for
  bool playAlone = false;
  bool playerLanded = false;
  bool isEachForHimself = false;
  Ref<MatchSettings> matchSettings;
  Event<float> onTimeTick;  // every frame, with the seconds since the match has started

  /// In the test scene players respawn, and there are no zone, no plane and no end.
  static bool testModeRAVLO();
  /// Whether a party is a side here, as is each who plays alone. A party that has met nobody else fights itself.
  static bool IsForParties();
  /// The moment that all have counted down to, by the shared clock. None before.
  static std::optional<double> StartOfMatch();

  void Restart() override;
  void StartTest();
  /// Without waiting for others.
  void TestMode();
  /// Another match, in another room.
  void RestartGame();
  /// Pays the local player, once his place is certain, and only once.
  void ResultMatch();
  bool IsPaid() const { return _isPaid; }
  /// Of the pay for his place, however he gets out: all of it for who has fought, else by the time that he has played.
  float PartTaken() const;
  /// He has been away for too long: the others have gone on without him.
  void GiveUp();
  /// Somebody else has died.
  void UpdateTeamInfo() { ResultMatch(); }

  void Wake() override;
  void Update() override;
  void OnDestroy() override;

 protected:
  void StartGame() override;

 private:
  void SetGameTypeRuleSettings(const Ref<GameTypeRulesBase>& rule);
  void TellStart() const;
  Routine ReplaceSilentMaster();

  /// None while mates of a dead player still fight for it.
  std::optional<int> MyPlace() const;
  /// What was decided while his link was broken holds for him, too.
  void CatchUp();
  /// One who is dead or down, and leaves while they still fight.
  void PayBeforeMates();
  /// For the next start, should the game end here.
  Routine KeepAccount();
  void Pay(int place);
  int PartOf(int amount) const;
  bool HasFought() const;
  /// Or somebody has died. All others may also have left as soon as they were in the plane.
  bool HasMetSomebody() const;
  void ReportAchievements(int place) const;

  std::optional<double> _start;
  std::optional<double> _tickingSince;  // the same; in the test scene, where nobody counts down, that of its own start
  int timeStartGame = 0;                // by the server's clock
  float _secondsPlayed = 0;             // without those for which he was away
  bool _isPaid = false;
  bool _wasGivenUp = false;       // by the room server, while his link was broken
  bool _hasSomebodyDied = false;  // beside the one who plays here
};
