#pragma once

#include "match/deathmatch/TDMManager.h"

/// The rules of a zombie match.
// STAND-IN: nothing is played, and nobody gets a team
class ZombieManager : public GameModeControllerBase {
 public:
  static thread_local Ref<ZombieManager> instance;

  Ref<TeamController> teamController;

  /// What poison does to the local player besides hurting.
  void UseBuffZombiePoisoning([[maybe_unused]] float time) {}

  void EndGame() override {}
  Participant GetParticipant() const override { return MatchTeam{TDMManager::MyTeam()}; }

  void Wake() override {
    instance = this;
    GameModeControllerBase::Wake();
  }
};
