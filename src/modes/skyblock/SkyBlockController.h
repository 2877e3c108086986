#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Color.h"
#include "engine/network/NetPlayer.h"
#include "engine/network/StateStream.h"
#include "modes/Carrying.h"

class PlayerBehavior;
class PointerPanel;
class SkyFlag;
class SkyFlagDropZone;

/// Two islands in the sky, each with a block. Who steals the others' and carries it home makes the road of his team
/// longer, which is as long as the team has points. The master says who carries a block.
class SkyBlockController : public Component, public Streamed {
 public:
  static thread_local Ref<SkyBlockController> instance;
  static thread_local Event<NetTeam, bool> OnSwitchFlag;  // that team's block is back in its place, or gone

  std::vector<Ref<SceneObject>> roadRed, roadBlue;  // in the order in which they are built; those that stand are active
  Color redColor, blueColor;                        // of the enemy's things and the own
  std::vector<Ref<SceneObject>> redThings, blueThings;  // what else shows whose island it is

  // Each adds itself
  std::vector<Ref<SkyFlag>> flags;
  std::vector<Ref<SkyFlagDropZone>> dropZones;

  NetTeam leaderTeam = NetTeam::none;  // whose road is longer, or was before they became equal

  /// The player here carries a block.
  bool hasFlag() const;

  // --- Roads ---
  float GetScore(NetTeam team) const;
  int GetCountBlocks(NetTeam team) const;
  bool GetRoadState(NetTeam team) const;
  void IncreaseScore(NetTeam team, int val);
  void Reset();

  // --- Remote calls: two to the master, who believes nobody, and one from him ---
  void TakeBlock(NetTeam team, int player);
  void DeliverBlock(int player);
  void CaptureEnemyFlag(int player);

  // --- What the player here is told; each hint comes twice at most ---
  void ShowCaptureFlagNotification();
  void ShowDropFlagNotification();
  /// His own things are blue.
  void UpdateColors();
  /// Leads him to where he has to go, and to who has stolen from him.
  void InitPointer();

  void Wake() override;
  void Update() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 private:
  /// What belongs to one team.
  struct Side {
    int index = -1;   // of the last block that stands
    int carrier = 0;  // who has stolen its block, by his number in the room
    Carrying way;
    int shownCarrier = 0;
  };

  Side& Of(NetTeam team) { return _sides[static_cast<int>(team) - 1]; }
  const Side& Of(NetTeam team) const { return _sides[static_cast<int>(team) - 1]; }
  const std::vector<Ref<SceneObject>>& RoadOf(NetTeam team) const;
  void FollowScore(NetTeam team);
  void TearDown(NetTeam team);

  void OnFlagCollision(NetTeam team);
  void OnDropZoneCollision(NetTeam team);

  NetTeam BlockOf(int player) const;
  void SetCarrier(NetTeam ofBlock, int player, double since);
  void ReturnBlocks();
  void ShowCarriers();

  Side _sides[2];
  int _countCaptureNotification = 2, _countDropNotification = 2;
  Ref<PointerPanel> pointer, _thief;
};
