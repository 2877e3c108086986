#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "foundation/Team.h"

class BuffScriptableObject;
class PlayerBehavior;

/// Team One are zombies. This makes one of whoever comes to that side, and a human again of whoever leaves it; the
/// player here also gets what goes with it.
class ZombieForm : public Component {
 public:
  static constexpr int maxZombieBuff = 3;  // boosts for kills at a time
  static constexpr const char *uIdBuffZombieDefault = "BuffZombieDefault",
                              *uIdBuffZombiePoisoning = "BuffZombiePoisoning";

  /// None where nobody turns into a zombie.
  static thread_local Ref<ZombieForm> instance;

  // An infection gives less, and the pack has no limit.
  bool hasGrenades = true, hasGoldenHands = true, isPackLimited = true;
  Ref<BuffScriptableObject> nature;  // what he has always

  /// For a kill, or for what a fallen human has left. Nothing for humans.
  void UseBonuse();
  int CountBonuse();
  void UseBuffZombiePoisoning(float duration);

  void Wake() override;
  void Start() override;

 private:
  void ChangeTeam(PlayerBehavior& player);
  void EquipDefaultZombie(PlayerBehavior& me);
  void EquipDefaultHuman(PlayerBehavior& me);
  void UseBuffZombieDefault(bool isOn);

  Routine KeepUp();
  int FindNearZombiePlayer() const;
  void UpdateBonuse(int count);
  void TellHisTask();
  Routine Growl();

  std::vector<std::string> _killBoosts;  // whose time may have run out
  int _toldBoosts = 0;
  Team _toldTask = Team::None;
};
