#pragma once

#include "engine/physics/Layers.h"

/// What stands on which layer. Layer 31 stays empty.
namespace GameLayers {

constexpr int Default = 0;       // level geometry, third-person weapons
constexpr int IgnoreRay = 2;     // left out of queries that give no mask
constexpr int VehicleSoft = 4;   // vehicle colliders that never block an exit
constexpr int Interface = 8;     // widgets and previews, drawn by the interface camera
constexpr int Level = 9;         // more level geometry
constexpr int Walls = 10;        // fences and house walls
constexpr int Water = 11;        // water surfaces, also under wheels
constexpr int OtherPlayer = 12;  // characters of the other players
constexpr int Car = 13;
constexpr int SeaBed = 14;
constexpr int CollidePoint = 15;  // camera collision points
constexpr int DontUseAim = 17;    // zones, springboards and sensors: no aim ends in them
constexpr int Boat = 16;          // boats, and the sheet that they alone drive on
constexpr int Sky = 18;
constexpr int Ragdoll = 19;
constexpr int OwnPlayer = 20;  // the local player's character
constexpr int Tools = 22;      // those of developers, with a camera of their own
constexpr int CarHit = 23;     // what vehicles hit of a character
constexpr int Walker = 24;     // what street enemies see of each other; nothing touches it
constexpr int LobbyWeapon = 25;
constexpr int ShopCar = 26;      // exhibits: never moved to another layer, never tinted
constexpr int Streetlight = 27;  // street objects that can be knocked over
constexpr int Overlay = 28;      // drawn by the second interface camera
constexpr int FirstPerson = 29;  // arms and weapon, with a camera of their own
constexpr int Loading = 30;      // the loading screen, which covers everything

constexpr LayerMask Of(auto... layers) { return (Layers::Mask(layers) | ...); }

// Masks that content puts into the fields of weapons, cameras and characters.
constexpr LayerMask ShotMask = Of(Default, Level, Walls, OtherPlayer, Car);
constexpr LayerMask EnemyMask = Of(Default, Level, Walls, OwnPlayer);
constexpr LayerMask EnemyShotMask = EnemyMask | Of(Car);
constexpr LayerMask BodyMask = Of(Ragdoll);
constexpr LayerMask CameraMask = Of(Default, Level, Walls);
constexpr LayerMask GroundMask = Of(Default, Level, Water);
constexpr LayerMask DivingMask = Of(Default, Level, Water, SeaBed);

}  // namespace GameLayers
