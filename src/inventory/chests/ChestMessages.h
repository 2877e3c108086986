#pragma once

#include <map>
#include <optional>

#include "inventory/chests/BaseChest.h"

/// A chest as games tell it to each other.
struct ChestInfo {
  int id = 0;
  TypeChest chestType = TypeChest::NONE;
  Vector3 chestPosition;
  Quaternion chestRotation;
  ItemList listItems;  // none: it is gone
  int idPlayer = BaseChest::Nobody;
  Team belongingToTeam = Team::None;
  double netTime = 0;  // at which the master said so, of one that refills

  static ChestInfo Of(const BaseChest& chest);
  /// From the arguments of a remote call. None where anything is wrong with them.
  static std::optional<ChestInfo> Read(int id, TypeChest type, Vector3 position, const Quaternion& rotation,
                                       const std::string& items);
};

/// Chests that have changed: on one player's loot screen, or while another was away.
struct ChestStructForJSON {
  static constexpr int ChangeTimers = 10, CatchUpTimers = 0;

  int timers = CatchUpTimers;
  std::vector<ChestInfo> listChestInfo;
  std::map<std::string, std::string> receipts;  // by ticket, see ChestLedger
  bool isLast = true;                           // of a catch-up

  std::string ToJson() const;
  /// All or nothing.
  static std::optional<ChestStructForJSON> FromJson(std::string_view text);
};

/// The chests of an arena, for a player who has just come.
struct PVPChestStructForJSON {
  std::vector<ChestInfo> listPvpChestInfo;

  std::string ToJson() const;
  static std::optional<PVPChestStructForJSON> FromJson(std::string_view text);
};
