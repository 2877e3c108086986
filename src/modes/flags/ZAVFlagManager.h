#pragma once

#include <map>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/network/NetPlayer.h"

/// One flag for which the players who stand around it score. It is out of use: it switches itself off, there is no
/// `instance`, and whoever asks for one goes on without.
class ZAVFlagManager : public Component {
 public:
  static thread_local Ref<ZAVFlagManager> instance;

  float radius = 5;
  Vector2 centerPoint;                        // on the ground
  std::map<int, float> playersInRadiusScore;  // by the players' numbers
  int maxScore = 100;
  bool beganRestart = false;  // the round of sky blocks has ended
  NetTeam winerTeam = NetTeam::none;

  /// -1 for one who is not at the flag.
  float GetPlayerScore(int playerId) const;
  std::map<int, int> GetScores() const;
  void ClearPlayers();
  bool CheckPlayerInRadius(Vector3 positionPlayer) const;
  void EndRound(NetTeam winner);

  void Wake() override { SetEnabled(false); }
  void OnEnable() override { SetEnabled(false); }
};
