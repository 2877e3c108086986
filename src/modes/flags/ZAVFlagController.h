#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/network/NetPlayer.h"
#include "engine/network/StateStream.h"
#include "match/rounds/MatchResultParams.h"
#include "modes/flags/ZAVFlag.h"

/// What the flags have brought in one round.
struct FlagScores {
  int countRedTeam = 0, countBlueTeam = 0;
  bool showEndWindow = false;  // the master has ended the round
};

/// Every flag scores for who holds it, until a team has enough.
class ZAVFlagController : public Component, public Streamed, public FlagScores {
 public:
  static thread_local Ref<ZAVFlagController> instance;

  int pointForOneFlag = 1;
  float timeForPoint = 3;
  int maxPoint = 100;

  Ref<ZAVFlag> ourPlayerCaptureFlag;  // at which the player here stands
  TDMResult winnerTeam = TDMResult::None;

  const std::vector<Ref<ZAVFlag>>& GetListFlag() const { return listFlags; }
  void AddFlag(ZAVFlag& flag);
  /// One of them has changed hands.
  void FlagCaptured() { UpdateInfoForFlag(); }
  /// Shows all as the player here sees them, who may have changed sides.
  void UpdateInfoForFlag();
  void Reset();
  /// The remote call to all.
  void EndRound(NetTeam winner);

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override { StopAllRoutines(); }
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 private:
  Routine UpdateForMaster();
  void UpdateCountForMaster();
  int CountHeldBy(CapturedTeam side) const;
  void AnnounceEnd(NetTeam winner);
  Routine UpdateForPlayer();
  void CeckCaptureFlag();

  std::vector<Ref<ZAVFlag>> listFlags;
};
