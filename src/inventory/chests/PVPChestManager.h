#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "inventory/chests/PVPChestConfig.h"

class NetPlayer;
class PVPChestBehavior;

/// Sets up the refilling chests for each round: the same places on all games, drawn from the room's seed.
class PVPChestManager : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<PVPChestManager> instanse;

  std::vector<Ref<PVPChestBehavior>> listChestsOnScene;

  /// The master has told what is in the chests.
  void HandleReconnectedPlayer();

  void Wake() override { instanse = this; }
  void Start() override;

 private:
  static bool RoundStarted();
  Routine WaitForRound(float delay);
  void GenerateChests();
  /// Whoever was cut off as a round began has heard of its chests before its beginning.
  Routine AskForMissing() const;
  void OnRoundEnd();
  void OnMasterChanged(NetPlayer& master);

  std::vector<ListPVPChestConfig> listPointsPreset;
  RoutineHandle _wait;
};

/// Since when a chest is empty. The room keeps that for those who come later: "0$512.5$1/2$530$0".
struct PVPChestCooldown {
  int chestID = 0;
  double time = 0;       // by the shared clock
  int presetNumber = 0;  // the filling that was taken

  /// None where the room has none that can be read.
  static std::optional<PVPChestCooldown> Of(int chestID);
  /// In the place of the chest's last one.
  void Record() const;
};
