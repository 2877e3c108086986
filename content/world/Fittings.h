#pragma once

#include "engine/core/SceneObject.h"
#include "engine/maths/Color.h"

/// What moves in a level, or does something to who comes near. Each is built at `place`, which stands on the ground.

/// Once in a level that has doors, a ferry or a ride.
void AddFittingKeepers();

inline constexpr Vector2 doorSize{1.6f, 2.6f};
enum class DoorKind { Shut, Open, Locked };
/// In an opening of that size, which runs from left to right.
void AddDoor(SceneObject& place, const Color& color, DoorKind kind = DoorKind::Shut);
void AddIndoors(SceneObject& place, Vector3 size);
void AddDeathZone(SceneObject& place, Vector3 size);
/// For whoever finds it.
void AddJetpackPickUp(SceneObject& place);
/// Where players are offered that scene.
void AddMapEntrance(SceneObject& place, const std::string& scene);

// --- Rides.cpp ---
/// Open platforms, 3.6 m wide, before a wall that lies 2.1 m ahead. The first is alike for all players.
void AddElevator(SceneObject& place, float height);
void AddLift(SceneObject& place, float height);
/// From here to feet that are so far away.
void AddZipLine(SceneObject& place, Vector3 way);
inline constexpr float ferryLength = 12;
/// It lies ahead of its landing, and goes on by so much.
void AddFerry(SceneObject& place, float crossing);

// --- DeerPark.cpp ---
/// Round and round this place.
void AddSleighRide(SceneObject& place, float radius);
/// A doe and her fawns, who go the other way round.
void AddStrollingDeer(SceneObject& place, float radius);

// --- What is only seen ---
void AddSpray(SceneObject& place);
void AddFumes(SceneObject& place, float radius);
void AddFlickeringLight(SceneObject& place, const Color& color, float range);
void AddCampfire(SceneObject& place);
void AddBalloons(SceneObject& place);

// --- For vehicles that drive forward ---
void AddSpringboard(SceneObject& place);
void AddBarrier(SceneObject& place);
void AddWiredPosts(SceneObject& place, int count);
