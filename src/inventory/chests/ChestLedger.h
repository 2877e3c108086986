#pragma once

#include <map>

#include "engine/maths/Quaternion.h"
#include "inventory/chests/TypeChest.h"
#include "inventory/items/ItemTally.h"

/// Makes items change hands exactly once, although a message may be lost with its link or with the master. Each
/// hand-over has a ticket. All games keep a receipt for those that took place, and the player who began one remembers
/// it until he knows: so he can repeat it, undo it, or collect what it gave him.
struct ChestLedger {
  struct HandOver {
    enum class Kind { Take, Put, Change };

    Kind kind;
    // Put: what is on its way into the world
    TypeChest chestType = TypeChest::NONE;
    Vector3 position{};
    Quaternion rotation{};
    ItemList items{};
    // Change: what the loot screen moved out of the chests, and into them
    ItemTally taken{}, put{};
  };
  struct Receipt {
    std::string takenItem;  // as text
    double time = 0;
  };

  std::map<std::string, HandOver> open;  // the local player's, by ticket
  std::map<std::string, Receipt> receipts;

  /// Whether it can be one. All games keep those that they are told.
  static bool IsTicket(std::string_view text);
  /// Answers its ticket.
  std::string Begin(HandOver handOver);
  /// It took place.
  void Confirm(const std::string& ticket, std::string takenItem = {});

 private:
  int _count = 0;
};
