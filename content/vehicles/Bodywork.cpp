/*
 * Builds the meshes of vehicles and their parts out of tapered boxes and drums. Each piece ends in
 * AddFace, which appends a quad and points it at the pixel of its coat, so one mesh can wear many
 * skins. Cars begin with a Tub, whose measures AddTub, AddRoof and AddWindscreen share, and then
 * add what sets them apart. x runs to the right, y up and z forward, in metres.
 */
#include "content/vehicles/Bodywork.h"

using enum Coat;

namespace {

// The corners must run clockwise as seen from outside, with x to the right, y up and z away from
// the viewer. Taper keeps to this for its six faces.
void AddFace(Mesh& mesh, Coat coat, Vector3 a, Vector3 b, Vector3 c, Vector3 d) {
  mesh.AddQuad(a, b, c, d);
  // Gives the four newest corners one and the same point, the middle of the coat's pixel. With
  // nine coats, Paint (0) gets 0.5 / 9 = 0.056 and Chrome (4) gets 4.5 / 9 = 0.5. Adding the half
  // keeps the point away from the border to the next colour.
  std::fill(mesh.uv.end() - 4, mesh.uv.end(),
            Vector2{(static_cast<float>(coat) + 0.5f) / static_cast<float>(Count), 0.5f});
}

}  // namespace

// The center is that of the untapered box, half its height above the bottom. Only the top takes
// `top` and `shift`; the bottom stays where `size` puts it.
void Bodywork::Taper(Coat coat, Vector3 center, Vector3 size, Vector2 top, float shift) const {
  const auto low = [&](float x, float z) { return center + Scaled(size, {x, -1, z}) / 2; };
  // The shift is doubled because the whole vector is halved: a shift of 0.1 moves the top by
  // exactly 0.1.
  const auto high = [&](float x, float z) { return center + Vector3{x * top.x, size.y, z * top.y + 2 * shift} / 2; };
  const Vector2 corners[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
  // One side for each pair of neighbouring corners; the modulo joins the last corner to the first.
  for (int i = 0; i < 4; ++i) {
    const Vector2 a = corners[i], b = corners[(i + 1) % 4];
    AddFace(mesh, coat, low(a.x, a.y), high(a.x, a.y), high(b.x, b.y), low(b.x, b.y));
  }
  AddFace(mesh, coat, high(-1, -1), high(-1, 1), high(1, 1), high(1, -1));
  // Runs the other way round than the top, because it is seen from below.
  AddFace(mesh, coat, low(-1, 1), low(-1, -1), low(1, -1), low(1, 1));
}

// Mirrors only the place, not the piece, which has the same shape on both sides. The top is as
// large as the bottom, so a shift slants the box without narrowing it.
void Bodywork::Pair(Coat coat, Vector3 center, Vector3 size, float shift) const {
  for (const float side : {-1.0f, 1.0f}) Taper(coat, Scaled(center, {side, 1, 1}), size, {size.x, size.z}, shift);
}

// Its axle passes through the origin. `sides` must be even, because each quad of the end caps
// covers two of them.
void Bodywork::Drum(Coat coat, float radius, float width, int sides) const {
  const Vector3 half{width / 2, 0, 0};
  const auto rim = [&](int i) { return Quaternion::Euler(360.0f * i / sides, 0, 0) * Vector3::Up * radius; };
  for (int i = 0; i < sides; ++i)
    AddFace(mesh, coat, rim(i) - half, rim(i + 1) - half, rim(i + 1) + half, rim(i) + half);
  // A quad spans the middle and three points of the rim, so 14 sides need 7 quads on each end. The
  // last one ends at rim(14), which is rim(0) again. With an odd number it would run on and lie
  // over the first.
  for (int i = 0; i < sides; i += 2) {
    AddFace(mesh, coat, half, rim(i) + half, rim(i + 1) + half, rim(i + 2) + half);
    AddFace(mesh, coat, -half, rim(i + 2) - half, rim(i + 1) - half, rim(i) - half);
  }
}

// --- What cars have in common ---

namespace {

/// The body up to the windows, open between `cabinBack` and `cabinFront`.
struct Tub {
  // `back` and `cabinBack` usually lie behind the origin and are negative. The order must be back,
  // cabinBack, cabinFront, front, or the sections get negative lengths.
  float width, back, front;  // places along the car
  float cabinBack, cabinFront;
  float waist = 1.1f;  // the height of the doors
  float nose = 1;      // and of the bonnet's front
};

// The lower edge of the painted body, and the floor of a cabin that names no other.
constexpr float sill = 0.34f;

void AddTub(const Bodywork& body, const Tub& t) {
  // Takes the edges of a box instead of its middle, so that neighbouring sections can share a
  // number.
  const auto section = [&](Coat coat, float width, float low, float high, float from, float to) {
    body.Box(coat, {0, (low + high) / 2, (from + to) / 2}, {width, high - low, to - from});
  };
  // Reaches 0.06 up into the painted body and is narrower and shorter than it, so no gap shows
  // between them.
  section(Plastic, t.width - 0.1f, sill - 0.08f, sill + 0.06f, t.back + 0.1f, t.front - 0.1f);
  section(Paint, t.width, sill, t.waist, t.back, t.cabinBack);
  section(Paint, t.width, sill, t.nose, t.cabinFront, t.front);
  const float bonnet = t.front - t.cabinFront;
  // A wedge that rises from the nose to the waist. Its top is only 0.2 long, and the shift brings
  // it back to the windows: for the hatch the bonnet is 1.05 long, the shift is 0.1 - 0.525 =
  // -0.425, and the top lies between 0.8 and 1.0 along the car.
  body.Taper(Paint, {0, (t.nose + t.waist) / 2, t.cabinFront + bonnet / 2}, {t.width, t.waist - t.nose, bonnet},
             {t.width, 0.2f}, 0.1f - bonnet / 2);
  const float cabin = t.cabinFront - t.cabinBack, middle = t.cabinBack + cabin / 2;
  // The doors are 0.12 thick and set in by half of that, which makes them flush with the sections
  // before and behind. Nothing fills the space between them, so the seats can be seen.
  body.Pair(Paint, {t.width / 2 - 0.06f, (sill + t.waist) / 2, middle}, {0.12f, t.waist - sill, cabin});
  body.Pair(Chrome, {t.width / 2, t.waist - 0.16f, t.cabinFront - 1}, {0.05f, 0.05f, 0.2f});
  body.Pair(Accent, {t.width / 2 + 0.1f, t.waist + 0.08f, t.cabinFront - 0.05f}, {0.22f, 0.14f, 0.08f});

  for (const float end : {t.back, t.front}) body.Box(Plastic, {0, sill + 0.08f, end}, {t.width + 0.08f, 0.24f, 0.24f});
  body.Box(Plastic, {0, t.nose - 0.2f, t.front}, {t.width * 0.42f, 0.18f, 0.05f});
  // The lamps are centred on the end faces, so half of their depth stands out and the faces do not
  // coincide.
  body.Pair(Lamp, {t.width * 0.35f, t.nose - 0.17f, t.front}, {0.38f, 0.18f, 0.07f});
  body.Pair(TailLamp, {t.width * 0.36f, t.waist - 0.2f, t.back}, {0.42f, 0.17f, 0.07f});
  body.Box(Lamp, {0, sill + 0.34f, t.back}, {0.5f, 0.16f, 0.04f});
  body.Pair(Chrome, {0.5f, sill - 0.02f, t.back - 0.1f}, {0.14f, 0.12f, 0.2f});
}

// The 0.47 to either side and the z are also those of the seats in CarModels(), where people are
// put. Change both together.
void AddSeats(const Bodywork& body, float z, float floor = sill) {
  body.Pair(Seat, {0.47f, floor + 0.2f, z + 0.05f}, {0.7f, 0.3f, 0.6f});
  body.Pair(Seat, {0.47f, floor + 0.6f, z - 0.33f}, {0.7f, 0.75f, 0.14f}, -0.1f);
}

// On the left, in front of the driver, who has the first seat of the model.
void AddSteeringWheel(const Bodywork& body, float z, float floor = sill) {
  body.Taper(Plastic, {-0.47f, floor + 0.82f, z + 0.5f}, {0.4f, 0.32f, 0.06f}, {0.4f, 0.06f}, 0.1f);
}

/// On pillars that lean inwards, so that those inside are seen.
void AddRoof(const Bodywork& body, Coat coat, const Tub& t, float height, float frontLean, float backLean) {
  const float rise = height - t.waist, middle = t.waist + rise / 2, side = t.width / 2 - 0.07f;
  // The feet of the pillars stand at the ends of the cabin, and the shifts bring their tops
  // towards each other.
  body.Pair(Paint, {side, middle, t.cabinFront}, {0.13f, rise, 0.16f}, -frontLean);
  body.Pair(Paint, {side, middle, t.cabinBack}, {0.13f, rise, 0.3f}, backLean);
  // The roof follows the tops of the pillars and overhangs them a little. For the hatch it goes
  // from -1.25 + 0.2 - 0.18 = -1.23 to 0.8 - 0.35 + 0.12 = 0.57.
  const float from = t.cabinBack + backLean - 0.18f, to = t.cabinFront - frontLean + 0.12f;
  body.Taper(coat, {0, height + 0.06f, (from + to) / 2}, {t.width, 0.14f, to - from},
             {t.width - 0.2f, to - from - 0.2f});
}

void AddWindscreen(const Bodywork& body, const Tub& t) {
  // For cars without a roof: it begins at the waist and leans 0.3 back.
  body.Taper(Glass, {0, t.waist + 0.2f, t.cabinFront + 0.05f}, {t.width - 0.2f, 0.4f, 0.06f}, {t.width - 0.4f, 0.06f},
             -0.3f);
}

// `front` and `back` are the axles, with the same numbers as in the model's Wheels. If one of the
// two changes alone, the arches no longer sit above the wheels.
void AddArches(const Bodywork& body, float side, float height, float front, float back) {
  for (const float z : {front, back})
    for (const float x : {-side, side}) body.Taper(Plastic, {x, height, z}, {0.3f, 0.12f, 1.2f}, {0.3f, 0.85f});
}

// `height` is that of the blade's middle. The struts lean back from the body up to it.
void AddWing(const Bodywork& body, float height, float z) {
  body.Pair(Plastic, {0.6f, height - 0.16f, z + 0.08f}, {0.08f, 0.32f, 0.2f}, -0.1f);
  body.Box(Accent, {0, height, z - 0.06f}, {2.1f, 0.07f, 0.45f});
  body.Pair(Paint, {1.05f, height + 0.03f, z - 0.06f}, {0.05f, 0.24f, 0.5f});
}

}  // namespace

// --- The shapes ---

void BuildHatch(const Bodywork& body) {
  // The waist stays at the default of 1.1.
  const Tub tub{.width = 2, .back = -1.7f, .front = 1.85f, .cabinBack = -1.25f, .cabinFront = 0.8f, .nose = 0.98f};
  AddTub(body, tub);
  AddRoof(body, Accent, tub, 1.95f, 0.35f, 0.2f);
  AddSeats(body, -0.2f);
  AddSteeringWheel(body, -0.2f);
  AddArches(body, 0.96f, 0.93f, 1.15f, -1.1f);
}

void BuildVan(const Bodywork& body) {
  const Tub tub{.width = 2.2f,
                .back = -2.3f,
                .front = 2.3f,
                .cabinBack = -2.1f,
                .cabinFront = 1.55f,
                .waist = 1.25f,
                .nose = 1.1f};
  AddTub(body, tub);
  AddRoof(body, Accent, tub, 2.15f, 0.3f, 0.05f);
  // The pillars between the windows: 0.9 high around 1.7, they reach from the waist at 1.25 to the
  // roof at 2.15.
  for (const float z : {0.05f, -1.0f}) body.Pair(Paint, {1.03f, 1.7f, z}, {0.13f, 0.9f, 0.14f});
  body.Pair(Accent, {1.1f, 1.16f, -0.28f}, {0.03f, 0.12f, 3.9f});
  body.Pair(Chrome, {0.75f, 2.38f, -0.5f}, {0.06f, 0.06f, 2.4f});
  body.Box(Seat, {0.1f, 2.45f, -0.9f}, {1.1f, 0.34f, 0.9f});  // a suitcase
  for (const float z : {0.6f, -0.5f, -1.55f}) AddSeats(body, z, 0.45f);
  AddSteeringWheel(body, 0.6f, 0.45f);
  AddArches(body, 1.06f, 1, 1.5f, -1.45f);
}

void BuildMuscle(const Bodywork& body) {
  const Tub tub{.width = 2.1f,
                .back = -2.25f,
                .front = 2.35f,
                .cabinBack = -1.1f,
                .cabinFront = 0.45f,
                .waist = 1.05f,
                .nose = 1};
  AddTub(body, tub);
  AddWindscreen(body, tub);
  AddSeats(body, -0.5f);
  AddSteeringWheel(body, -0.5f);
  body.Pair(Accent, {0.22f, 1.05f, -1.68f}, {0.24f, 0.02f, 1.15f});
  // The stripes are level while the bonnet falls from 1.05 to 1. Being 0.07 thick around 1.03,
  // they reach from 0.995 to 1.065 and so show above the paint along the whole slope.
  body.Pair(Accent, {0.22f, 1.03f, 1.45f}, {0.24f, 0.07f, 1.82f});
  body.Taper(Chrome, {0, 1.17f, 1.25f}, {0.55f, 0.26f, 0.6f}, {0.5f, 0.5f}, 0.1f);
  body.Pair(Chrome, {1.1f, 0.4f, 0}, {0.12f, 0.12f, 1.6f});
  body.Taper(Paint, {0, 1.11f, -2.1f}, {2.1f, 0.14f, 0.3f}, {2.1f, 0.06f}, -0.16f);
  AddArches(body, 1.01f, 0.98f, 1.5f, -1.4f);
}

void BuildRacer(const Bodywork& body) {
  // Everything changed in the muscle car changes here too. The additions rely on its measures.
  BuildMuscle(body);
  AddWing(body, 1.5f, -2);
  body.Pair(Plastic, {0.85f, 1.45f, -1.15f}, {0.1f, 0.8f, 0.1f});  // the roll bar
  body.Box(Plastic, {0, 1.88f, -1.15f}, {1.8f, 0.1f, 0.1f});
  body.Pair(Lamp, {1.05f, 0.75f, -0.25f}, {0.03f, 0.42f, 0.55f});  // for its number
  body.Box(Accent, {0, 0.3f, 2.45f}, {2.2f, 0.06f, 0.4f});
}

void BuildPickup(const Bodywork& body) {
  const Tub tub{.width = 2.2f,
                .back = -2.3f,
                .front = 2.3f,
                .cabinBack = -0.4f,
                .cabinFront = 1.1f,
                .waist = 1.3f,
                .nose = 1.22f};
  AddTub(body, tub);
  AddRoof(body, Paint, tub, 2.15f, 0.25f, 0);
  AddSeats(body, 0.15f, 0.5f);
  AddSteeringWheel(body, 0.15f, 0.5f);
  body.Box(Plastic, {0, 1.3f, -1.45f}, {1.9f, 0.04f, 1.5f});
  body.Pair(Accent, {1.03f, 1.42f, -1.42f}, {0.14f, 0.24f, 1.76f});
  body.Box(Accent, {0, 1.42f, -2.23f}, {1.92f, 0.24f, 0.14f});
  // Stands on the bed at 1.3 and ends at 1.85 + 0.55 = 2.4.
  body.Taper(Plastic, {0, 1.85f, -1.3f}, {0.5f, 1.1f, 0.5f}, {0.22f, 0.22f});  // carries the gun
  body.Pair(Chrome, {0.45f, 0.9f, 2.46f}, {0.1f, 0.8f, 0.1f});
  body.Box(Chrome, {0, 1.1f, 2.46f}, {1.7f, 0.1f, 0.08f});
  AddArches(body, 1.1f, 1.14f, 1.5f, -1.45f);
}

void BuildSport(const Bodywork& body) {
  const Tub tub{.width = 2.1f,
                .back = -2.1f,
                .front = 2.3f,
                .cabinBack = -0.85f,
                .cabinFront = 0.7f,
                .waist = 0.98f,
                .nose = 0.68f};
  AddTub(body, tub);
  AddWindscreen(body, tub);
  AddSeats(body, -0.25f, 0.26f);
  AddSteeringWheel(body, -0.25f, 0.26f);
  for (const float x : {-0.47f, 0.47f}) body.Taper(Accent, {x, 1.14f, -1.35f}, {0.6f, 0.32f, 1}, {0.4f, 0.2f}, 0.35f);
  body.Pair(Plastic, {1.05f, 0.68f, -0.55f}, {0.04f, 0.3f, 0.45f}, -0.15f);
  // Wings above the front wheels, needed because the nose is much lower than the waist here.
  for (const float x : {-0.9f, 0.9f}) body.Taper(Paint, {x, 0.8f, 1.45f}, {0.42f, 0.26f, 1.5f}, {0.36f, 0.7f});
  AddWing(body, 1.35f, -1.95f);
}

// Has no Tub: the pieces are placed one by one around the two wheels, which the mesh leaves out.
void BuildMotorbike(const Bodywork& body) {
  body.Box(Plastic, {0, 0.48f, 0}, {0.36f, 0.4f, 0.7f});
  body.Box(Chrome, {0, 0.5f, 0.1f}, {0.46f, 0.2f, 0.36f});
  body.Taper(Paint, {0, 0.85f, 0.32f}, {0.46f, 0.34f, 0.62f}, {0.32f, 0.4f}, 0.04f);
  body.Box(Seat, {0, 0.76f, -0.42f}, {0.36f, 0.14f, 0.95f});
  body.Taper(Paint, {0, 0.86f, -0.98f}, {0.36f, 0.16f, 0.36f}, {0.24f, 0.3f}, -0.1f);
  body.Box(TailLamp, {0, 0.87f, -1.22f}, {0.2f, 0.09f, 0.06f});
  body.Pair(Plastic, {0.14f, 0.38f, -0.55f}, {0.05f, 0.09f, 0.62f});
  body.Pair(Chrome, {0.24f, 0.42f, -0.7f}, {0.1f, 0.1f, 0.7f});
  // The fork. Its lower end is at the front hub, 0.88 along and 0.35 high, and the shift leads it
  // back to the handlebar.
  body.Pair(Chrome, {0.14f, 0.74f, 0.88f}, {0.06f, 0.78f, 0.07f}, -0.3f);
  body.Box(Plastic, {0, 1.14f, 0.5f}, {0.78f, 0.06f, 0.06f});
  body.Taper(Accent, {0, 0.98f, 0.76f}, {0.4f, 0.3f, 0.3f}, {0.34f, 0.16f}, -0.1f);
  body.Box(Lamp, {0, 0.93f, 0.9f}, {0.22f, 0.14f, 0.06f});
  body.Taper(Glass, {0, 1.22f, 0.68f}, {0.32f, 0.2f, 0.04f}, {0.24f, 0.04f}, -0.1f);
}

// The origin is the point about which the gun is mounted, not the ground. The barrel points
// forward and ends at 1.45 + 0.11 = 1.56.
void BuildTurret(const Bodywork& body) {
  body.Box(Plastic, {0, 0, 0.05f}, {0.34f, 0.3f, 0.9f});
  body.Box(Chrome, {0, 0.03f, 0.95f}, {0.13f, 0.13f, 1});
  body.Box(Plastic, {0, 0.03f, 1.45f}, {0.2f, 0.2f, 0.22f});
  body.Box(Accent, {0.3f, -0.02f, 0}, {0.26f, 0.3f, 0.4f});
  body.Taper(Paint, {0, 0.06f, 0.5f}, {0.9f, 0.5f, 0.06f}, {0.7f, 0.06f}, -0.1f);
}

void BuildDoor(const Bodywork& body) {
  body.Box(Paint, {0, 0.4f, 0}, {1.3f, 0.8f, 0.14f});
  body.Taper(Glass, {0, 1.05f, 0}, {1.3f, 0.5f, 0.06f}, {0.9f, 0.06f});
  body.Box(Accent, {0, 0.25f, 0}, {1.32f, 0.12f, 0.18f});
  body.Box(Chrome, {0.4f, 0.62f, 0}, {0.25f, 0.07f, 0.24f});
}

void BuildEngine(const Bodywork& body) {
  body.Taper(Plastic, {0, 0.3f, 0}, {0.55f, 0.6f, 1.1f}, {0.85f, 1.1f});
  body.Pair(Paint, {0.33f, 0.7f, 0}, {0.32f, 0.2f, 1.05f});
  body.Box(Chrome, {0, 0.85f, 0}, {0.36f, 0.4f, 0.6f});
  for (const float z : {-0.36f, 0.0f, 0.36f}) body.Pair(Chrome, {0.52f, 0.35f, z}, {0.16f, 0.45f, 0.14f});
}

void BuildIntake(const Bodywork& body) {
  body.Box(Plastic, {0, 0.12f, 0}, {0.7f, 0.24f, 0.8f});
  body.Taper(Chrome, {0, 0.45f, 0}, {0.9f, 0.42f, 0.9f}, {0.9f, 0.6f}, 0.15f);
  for (const float x : {-0.28f, 0.0f, 0.28f}) body.Box(Paint, {x, 0.47f, 0.45f}, {0.22f, 0.24f, 0.06f});
}

// Whoever shows it scales it to the real radius and width, so the measures here are shares of
// those.
void BuildWheel(const Bodywork& body) {
  body.Drum(Tyre, 1, 1, 14);
  // Each layer is a little wider than the one below it, 1, 1.06 and 1.1, so that the rim shows on
  // the tyre and the spokes show on the rim.
  body.Drum(Chrome, 0.6f, 1.06f, 10);
  body.Box(Plastic, {}, {1.1f, 0.95f, 0.2f});
  body.Box(Plastic, {}, {1.1f, 0.2f, 0.95f});
}
