/*
 * Shapes hull, turret and cannon of two tanks, and one piece of track that both share. Each part
 * is built around its own origin, so that the turret can turn on the hull and the cannon can tilt
 * on the turret. Both tanks use the same helpers for tracks and barrel and differ in the measures
 * they pass.
 */
#include "content/vehicles/TankShapes.h"

using enum Coat;

namespace {

/// Around wheels of a width of half a metre, so far from the middle.
void AddTracks(const Bodywork& body, float side, float length, float top) {
  body.Pair(Tyre, {side, top, 0}, {0.56f, 0.1f, length});
  for (const float end : {-1.0f, 1.0f}) {
    // Half the thickness of 0.34 is added, so the slab begins where the upper strip stops: for a
    // length of 3.6 it spans 1.8 to 2.14.
    const float z = end * (length / 2 + 0.17f);
    body.Pair(Tyre, {side, top - 0.24f, z}, {0.56f, 0.5f, 0.34f}, end * 0.1f);
    body.Pair(Tyre, {side, top - 0.6f, z - end * 0.12f}, {0.56f, 0.34f, 0.3f}, end * 0.12f);
  }
  // The guard covers the end slabs as well: 3.6 plus twice 0.34 is 4.28, under a guard of 4.3.
  body.Pair(Paint, {side, top + 0.1f, 0}, {0.66f, 0.08f, length + 0.7f});
}

void AddBarrel(const Bodywork& body, float length, float width) {
  body.Box(Paint, {0, 0, 0.2f}, {width * 2.6f, width * 2.2f, 0.5f});
  body.Box(Plastic, {0, 0, length / 2}, {width, width, length});
  // Ends 0.06 beyond the barrel, at 2.56 for a length of 2.5. The turret's muzzle point, 2.6 for
  // the scout, lies just in front and has to move with it.
  body.Box(Chrome, {0, 0, length - 0.15f}, {width * 1.5f, width * 1.4f, 0.42f});
}

}  // namespace

void BuildScoutHull(const Bodywork& body) {
  // The 1.15 is also the side of the wheels in the tank's model, which places the road wheels and
  // the lower track.
  AddTracks(body, 1.15f, 3.6f, 0.98f);
  body.Box(Paint, {0, 0.7f, 0}, {1.8f, 0.6f, 4.3f});
  body.Taper(Paint, {0, 1.2f, -0.1f}, {2.1f, 0.42f, 4}, {1.8f, 2.9f}, -0.1f);
  body.Box(Accent, {0, 1, 2.16f}, {1.7f, 0.12f, 0.1f});
  body.Pair(Lamp, {0.75f, 0.82f, 2.16f}, {0.26f, 0.2f, 0.08f});
  body.Pair(TailLamp, {0.7f, 0.82f, -2.16f}, {0.26f, 0.14f, 0.08f});
  body.Pair(Chrome, {0.5f, 1.25f, -1.8f}, {0.16f, 0.16f, 0.6f});
}

void BuildScoutTurret(const Bodywork& body) {
  body.Taper(Paint, {0, 0.34f, -0.1f}, {1.7f, 0.64f, 2.1f}, {1.25f, 1.5f});
  body.Pair(Accent, {0.86f, 0.26f, -0.2f}, {0.1f, 0.2f, 1.1f}, 0);
  body.Box(Plastic, {0.3f, 0.72f, -0.4f}, {0.55f, 0.14f, 0.55f});  // the hatch
  body.Box(Chrome, {-0.4f, 1.1f, -0.8f}, {0.05f, 0.9f, 0.05f});
  body.Box(Seat, {0, 0.3f, -1.3f}, {1.3f, 0.34f, 0.4f});
}

void BuildScoutCannon(const Bodywork& body) { AddBarrel(body, 2.5f, 0.17f); }

void BuildHeavyHull(const Bodywork& body) {
  AddTracks(body, 1.3f, 4.2f, 1.05f);
  body.Box(Paint, {0, 0.75f, 0}, {2.1f, 0.7f, 5});
  body.Taper(Paint, {0, 1.32f, -0.1f}, {2.7f, 0.5f, 4.7f}, {2.3f, 3.5f}, -0.15f);
  // Hung just outside the tracks, which end at 1.3 + 0.28 = 1.58, while the skirt begins at 1.59.
  body.Pair(Plastic, {1.62f, 0.98f, 0}, {0.06f, 0.4f, 4.3f});  // skirts
  body.Pair(Accent, {1.66f, 1, 0}, {0.03f, 0.14f, 4.3f});
  body.Pair(Lamp, {0.9f, 0.95f, 2.52f}, {0.3f, 0.22f, 0.08f});
  body.Pair(TailLamp, {0.85f, 0.9f, -2.52f}, {0.3f, 0.16f, 0.08f});
  for (const float x : {-0.6f, 0.0f, 0.6f}) body.Box(Plastic, {x, 1.58f, -1.75f}, {0.45f, 0.1f, 0.8f});
}

void BuildHeavyTurret(const Bodywork& body) {
  body.Taper(Paint, {0, 0.42f, 0}, {2.2f, 0.8f, 2.6f}, {1.6f, 1.8f});
  body.Pair(Plastic, {0.95f, 0.4f, 0.5f}, {0.24f, 0.5f, 0.8f}, -0.1f);
  body.Box(Plastic, {-0.4f, 0.92f, -0.35f}, {0.7f, 0.2f, 0.7f});
  body.Box(Accent, {-0.4f, 1.04f, -0.35f}, {0.5f, 0.08f, 0.5f});
  body.Box(Chrome, {0.6f, 1.35f, -0.9f}, {0.05f, 1.1f, 0.05f});
  body.Box(Paint, {0, 0.4f, -1.55f}, {1.8f, 0.5f, 0.6f});
}

void BuildHeavyCannon(const Bodywork& body) { AddBarrel(body, 3.3f, 0.24f); }

void BuildTrackPiece(const Bodywork& body) {
  // One unit long, so that a scale along z is the length of the track.
  body.Box(Tyre, {0, 0, 0}, {0.56f, 0.1f, 1});
  // Five cleats, from -0.4 to 0.4. The limit lies halfway to the next step, so rounding in the sum
  // cannot add or lose one.
  for (float z = -0.4f; z < 0.5f; z += 0.2f) body.Box(Plastic, {0, -0.05f, z}, {0.58f, 0.06f, 0.06f});
}
