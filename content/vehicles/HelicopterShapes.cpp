/*
 * Draws the bodies of two helicopters and the gun that one of them can carry. Both bodies start
 * from the same skids, pilot's seat, tail and mast, then add a cabin of their own around them.
 * They share an origin on the ground between the skids, and the seat, rotors and gun placed in
 * Helicopters.cpp rely on these measures.
 */
#include "content/vehicles/HelicopterShapes.h"

using enum Coat;

namespace {

// The seat stands on this height and both floor slabs hang from it, with their tops at 0.63 and
// 0.64. The sitting place in Helicopters.cpp has its own number, 0.6, to be moved along with it.
constexpr float cabinFloor = 0.62f;

void AddSkids(const Bodywork& body) {
  body.Pair(Plastic, {1, 0.08f, 0.1f}, {0.16f, 0.16f, 3.4f});
  // The struts end at 0.61, inside the floor slab of either body.
  for (const float z : {-0.7f, 0.9f}) body.Pair(Chrome, {0.86f, 0.36f, z}, {0.1f, 0.5f, 0.12f});
}

void AddPilotSeat(const Bodywork& body) {
  body.Box(Seat, {0, cabinFloor + 0.2f, 0.35f}, {0.8f, 0.3f, 0.6f});
  body.Taper(Seat, {0, cabinFloor + 0.6f, -0.03f}, {0.8f, 0.75f, 0.14f}, {0.7f, 0.14f}, -0.1f);
}

// `width` sizes the root and the boom, which overlap by 0.2 in length; fin, tailplane and lamp
// stay the same for both bodies.
void AddTail(const Bodywork& body, float width) {
  body.Box(Paint, {0, 1.75f, -2.2f}, {width, width, 1.4f});
  body.Box(Paint, {0, 1.85f, -3.9f}, {width * 0.6f, width * 0.55f, 2.4f});
  body.Taper(Accent, {0, 2.4f, -5.1f}, {0.14f, 1.5f, 0.9f}, {0.14f, 0.5f}, -0.35f);
  body.Box(Accent, {0, 1.9f, -4.5f}, {1.9f, 0.09f, 0.5f});
  body.Box(TailLamp, {0, 1.55f, -5.3f}, {0.16f, 0.16f, 0.1f});
}

// Its top is at 2.85 + 0.25 = 3.1, the height of the main rotor's hub.
void AddMast(const Bodywork& body) { body.Box(Chrome, {0, 2.85f, -0.4f}, {0.18f, 0.5f, 0.18f}); }

}  // namespace

void BuildAirTaxi(const Bodywork& body) {
  AddSkids(body);
  AddPilotSeat(body);
  AddTail(body, 0.8f);
  AddMast(body);
  body.Box(Plastic, {0, cabinFloor - 0.06f, 0.3f}, {1.8f, 0.14f, 2.7f});
  body.Taper(Paint, {0, 0.92f, 1.55f}, {1.8f, 0.6f, 0.6f}, {1.7f, 0.2f}, -0.1f);  // the nose
  body.Pair(Paint, {0.86f, 0.85f, 0.2f}, {0.1f, 0.42f, 2.2f});
  body.Taper(Glass, {0, 1.7f, 1.2f}, {1.7f, 1, 0.08f}, {1.4f, 0.08f}, -0.5f);
  body.Pair(Paint, {0.8f, 1.65f, -0.3f}, {0.12f, 1.3f, 0.2f});
  body.Taper(Accent, {0, 2.35f, -0.1f}, {1.8f, 0.24f, 2.1f}, {1.5f, 1.7f});
  body.Taper(Paint, {0, 1.5f, -1}, {1.7f, 1.7f, 1.2f}, {1.2f, 1.1f});  // the engine
  body.Pair(Chrome, {0.45f, 2.2f, -1.7f}, {0.22f, 0.2f, 0.4f});
  body.Pair(Lamp, {0.55f, 0.85f, 1.84f}, {0.3f, 0.16f, 0.06f});
}

void BuildGunship(const Bodywork& body) {
  AddSkids(body);
  AddPilotSeat(body);
  AddTail(body, 1);
  AddMast(body);
  body.Box(Plastic, {0, cabinFloor - 0.08f, 0.3f}, {1.9f, 0.2f, 3});
  body.Taper(Paint, {0, 0.95f, 2}, {1.5f, 0.7f, 1.2f}, {1.5f, 0.5f}, -0.3f);
  body.Pair(Paint, {0.88f, 0.95f, 0.3f}, {0.16f, 0.6f, 2.4f});
  body.Taper(Glass, {0, 1.75f, 1.3f}, {1.6f, 0.95f, 0.08f}, {1.2f, 0.08f}, -0.45f);
  body.Pair(Paint, {0.8f, 1.7f, -0.3f}, {0.16f, 1.2f, 0.24f});
  body.Taper(Paint, {0, 2.4f, -0.2f}, {1.9f, 0.34f, 2.2f}, {1.3f, 1.7f});
  body.Taper(Paint, {0, 1.5f, -1.1f}, {1.9f, 1.9f, 1.4f}, {1.3f, 1.2f});
  body.Pair(Plastic, {0.75f, 2.1f, -1.1f}, {0.5f, 0.5f, 1.5f});
  // The lamp sits in the front face of the pod, which ends at 0.25, and shows by about 0.045.
  for (const float side : {-1.0f, 1.0f}) {  // stub wings with their pods
    body.Box(Accent, {side * 1.4f, 1.15f, -0.5f}, {1.3f, 0.12f, 0.7f});
    body.Box(Plastic, {side * 1.75f, 0.9f, -0.4f}, {0.36f, 0.36f, 1.3f});
    body.Box(TailLamp, {side * 1.75f, 0.9f, 0.27f}, {0.24f, 0.24f, 0.05f});
  }
}

void BuildChinGun(const Bodywork& body) {
  body.Box(Plastic, {0, 0, 0}, {0.4f, 0.3f, 0.5f});
  // The barrels end at 1.25, just short of the muzzle point at 1.3.
  body.Pair(Chrome, {0.08f, -0.02f, 0.7f}, {0.08f, 0.08f, 1.1f});
}
