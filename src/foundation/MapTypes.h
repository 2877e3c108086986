#pragma once

/// The types of map items that code sets by number. Their looks, and the others, are in content/world/Maps.cpp.
namespace MapTypes {
constexpr int OwnPlayer = 1, Mate = 2, SafeZoneEdge = 4, UnsafeZoneEdge = 5, Marker = 6, BlueGate = 8, RedGate = 9;
constexpr int Sector = 15, Police = 16, Aggressive = 17, Lift = 20, Ferry = 21, Entrance = 22, Mission = 23;
}  // namespace MapTypes
