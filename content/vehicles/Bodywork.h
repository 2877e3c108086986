#pragma once

#include "engine/maths/Color.h"
#include "engine/picture/Mesh.h"

/// What a face of a vehicle is made of. A skin is a row of pixels, one for each of these.
enum class Coat : uint8_t { Paint, Accent, Plastic, Tyre, Chrome, Glass, Lamp, TailLamp, Seat, Count };

/// Builds the mesh of a vehicle from boxes. It stands on the ground at the origin and looks forward.
struct Bodywork {
  Mesh& mesh;

  void Box(Coat coat, Vector3 center, Vector3 size) const { Taper(coat, center, size, {size.x, size.z}); }
  /// A box whose top has another width and length, and is shifted forward.
  void Taper(Coat coat, Vector3 center, Vector3 size, Vector2 top, float shift = 0) const;
  /// Once on each side.
  void Pair(Coat coat, Vector3 center, Vector3 size, float shift = 0) const;
  /// Around the x axis.
  void Drum(Coat coat, float radius, float width, int sides) const;
};

// --- The shapes ---
void BuildHatch(const Bodywork& body);
void BuildVan(const Bodywork& body);
void BuildMuscle(const Bodywork& body);
void BuildRacer(const Bodywork& body);
void BuildPickup(const Bodywork& body);
void BuildSport(const Bodywork& body);
void BuildMotorbike(const Bodywork& body);
void BuildTurret(const Bodywork& body);
void BuildDoor(const Bodywork& body);
void BuildEngine(const Bodywork& body);
void BuildIntake(const Bodywork& body);
/// Of radius and width 1.
void BuildWheel(const Bodywork& body);
