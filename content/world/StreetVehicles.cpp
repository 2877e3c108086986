/*
 * Assembles standing vehicles from boxes, ramps and cylinders. Each vehicle gets a place of its
 * own under the parent, and its parts are set in that place's coordinates, with y measured from
 * the ground and z pointing forwards. The bodies go in through AddSolid, the details through
 * AddStatic, and shared helpers add the ends, windscreens, mirrors and wheels from a few measures.
 * The patrol car is a saloon with more parts on it, so it depends on the saloon's measures.
 */
#include "content/world/StreetVehicles.h"

#include "content/Palette.h"
#include "content/world/Props.h"

namespace {

constexpr Color glass = Color::Hex(0x3f6f9f), rubber = Color::Hex(0x262b38), trim = Color::Hex(0x394153);
constexpr float floorHeight = 0.35f;

/// In its arch; `side` is where the body ends.
void AddWheel(SceneObject& car, float side, float z, float radius) {
  // The sign that leads away from the body. The discs have equal thickness and negative offsets,
  // so they sit mostly inside the side, and each smaller one is centred further out to show in
  // front of the larger one.
  const float out = side > 0 ? 1 : -1;
  const auto disc = [&](float size, float x, const Color& color) {
    // For a radius of 0.5 the arch is 1.2 across, and its centre rises to 0.6 so that it does not
    // sink into the ground. The smaller discs keep the axle's height of 0.5.
    const float height = std::max(size / 2, radius);  // the arch stands on the ground, too
    AddStatic(car, {{side + out * x, height, z}, {size, 0.3f, size}, color, "Cylinder", "Plain", {0, 0, 90}});
  };
  disc(2 * radius + 0.2f, -0.13f, trim);
  disc(2 * radius, -0.08f, rubber);
  disc(1.2f * radius, -0.06f, Palette::Metal);
  disc(0.4f * radius, -0.04f, trim);
}

void AddWheels(SceneObject& car, float width, float front, float back, float radius) {
  for (const float side : {-width / 2, width / 2})
    for (const float z : {front, back}) AddWheel(car, side, z, radius);
}

/// Bumpers, and the lamps above them.
void AddEnds(SceneObject& car, float width, float front, float back, float lampHeight) {
  for (const float end : {front, back}) {
    // Reaches from 0.32 to 0.58 above the ground, a little lower than the body's floor, and 0.03
    // past the body on either side.
    AddStatic(car, {{0, floorHeight + 0.1f, end}, {width + 0.06f, 0.26f, 0.2f}, trim});
    // The exact comparison holds because `end` is a copy of `front`; the two ends must differ, or
    // both would get the pale lamps.
    const Color lamp = end == front ? Palette::Plaster : Palette::Red;
    for (const float side : {-1.0f, 1.0f})
      AddStatic(car, {{side * (width / 2 - 0.3f), lampHeight, end}, {0.36f, 0.2f, 0.06f}, lamp, "Box", "Bright"});
  }
  // Fits between the front lamps: at a width of 2.4 they leave 1.44 free, and this strip takes
  // 1.1.
  AddStatic(car, {{0, lampHeight, front}, {width - 1.3f, 0.2f, 0.05f}, trim});
  AddStatic(car, {{0, lampHeight, back}, {0.5f, 0.16f, 0.05f}, Palette::White});
}

/// From the bonnet up to the roof, and between them the pillars.
void AddWindscreen(SceneObject& car, float width, float bottom, float top, float z, float length, bool isBack = false) {
  // The ramp as it comes serves the back window, which rises forwards to the roof. The front one
  // is turned half round to rise backwards.
  const Vector3 turn{0, isBack ? 0.0f : 180.0f, 0};
  AddStatic(car, {{0, (bottom + top) / 2, z}, {width - 0.24f, top - bottom, length}, glass, "Ramp", "Plain", turn});
}

void AddMirrors(SceneObject& car, float width, float y, float z) {
  for (const float side : {-1.0f, 1.0f})
    AddStatic(car, {{side * (width / 2 + 0.14f), y, z}, {0.24f, 0.26f, 0.1f}, trim});
}

}  // namespace

void AddBus(SceneObject& parent, Vector3 place, float turn, const Color& paint) {
  constexpr float width = 2.4f, length = 9.4f, top = 3.2f, front = length / 2;
  SceneObject& bus = AddPlace(parent, "bus", place, turn);
  // The box is placed by its middle, so the mean of floor and top, 1.775, makes it reach from 0.35
  // to 3.2.
  AddSolid(bus, {{0, (floorHeight + top) / 2, 0}, {width, top - floorHeight, length}, paint}, Surface::Metal);
  AddStatic(bus, {{0, top + 0.08f, 0}, {width - 0.3f, 0.16f, length - 0.4f}, Palette::White});
  AddStatic(bus, {{0, top + 0.25f, -2}, {1.4f, 0.24f, 2}, Palette::Concrete});
  AddStatic(bus, {{0, 1.25f, 0}, {width + 0.05f, 0.2f, length + 0.05f}, Palette::White});
  constexpr int panes = 6;
  for (const float side : {-1.0f, 1.0f}) {
    // Just outside the body. From here thickness decides what lies on top: panes stick out by
    // 0.03, the door by 0.04 and the glass of its leaves by 0.05.
    const float x = side * (width / 2 + 0.01f);
    // Steps of 1.3 leave gaps of 0.14 between panes 1.16 long. The first ends at z = 2.98, before
    // the door begins at 3.39, and the last at -4.68, just short of the back at -4.7.
    for (int i = 0; i < panes; ++i)
      AddStatic(bus, {{x, 2.3f, 2.4f - 1.3f * static_cast<float>(i)}, {0.04f, 1, 1.16f}, glass});
    AddStatic(bus, {{x, 1.75f, front - 0.8f}, {0.06f, 2.2f, 1.02f}, trim});  // the door
    for (const float leaf : {-0.25f, 0.25f})
      AddStatic(bus, {{x, 1.85f, front - 0.8f + leaf}, {0.08f, 1.8f, 0.4f}, glass});
  }
  AddStatic(bus, {{0, 2.15f, front}, {width - 0.2f, 1.3f, 0.05f}, glass});
  // Sits above the windscreen, which ends at 2.8, and below the roof at 3.2.
  AddStatic(bus, {{0, 3, front}, {1.5f, 0.3f, 0.06f}, Palette::Yellow, "Box", "Bright"});
  AddStatic(bus, {{0, 2.3f, -front}, {width - 0.5f, 0.9f, 0.05f}, glass});
  AddEnds(bus, width, front, -front, 0.85f);
  AddMirrors(bus, width, 2.5f, front + 0.1f);
  AddWheels(bus, width, 2.6f, -2.9f, 0.5f);
}

SceneObject& AddVan(SceneObject& parent, Vector3 place, float turn, const Van& van) {
  constexpr float cab = 1.6f;
  const auto [width, top, length] = van.size;
  // With the default size the front is at 3.05, the cab's back at 1.45 and the bonnet at about
  // 1.57. Parts keep positive sizes only with a length above 1.6, a top above 0.9 and a width
  // above 1.4.
  const float front = length / 2, cabBack = front - cab, bonnet = 0.55f * top, back = -front;
  const float boxLength = length - cab;
  SceneObject& car = AddPlace(parent, "van", place, turn);
  // The origin is raised to the floor and moved to the middle of the box, z = -0.8 by default.
  // Heights of parts under `box` therefore count from the floor, those under `car` from the
  // ground.
  SceneObject& box = AddPlace(car, "box", {0, floorHeight, (back + cabBack) / 2});
  AddSolid(box, {{0, (top - floorHeight) / 2, 0}, {width, top - floorHeight, boxLength}, van.paint}, Surface::Metal);
  AddSolid(car,
           {{0, (floorHeight + bonnet) / 2, front - cab / 2}, {width - 0.1f, bonnet - floorHeight, cab}, van.paint},
           Surface::Metal);
  const float roof = top - 0.25f;
  // Starts at the cab's back and runs 1.1 forwards, which leaves 0.5 of the bonnet bare.
  AddWindscreen(car, width, bonnet, roof, cabBack + 0.55f, 1.1f);
  for (const float side : {-1.0f, 1.0f}) {
    AddStatic(
        car,
        {{side * (width / 2 - 0.1f), (bonnet + roof) / 2, cabBack + 0.08f}, {0.12f, roof - bonnet, 0.16f}, van.paint});
    AddStatic(car,
              {{side * (width / 2 - 0.04f), bonnet - 0.35f, cabBack + 0.2f}, {0.05f, 0.06f, 0.22f}, Palette::Metal});
    AddStatic(box, {{side * 0.03f, (top - floorHeight) / 2 - 0.1f, -boxLength / 2}, {0.04f, top - 0.9f, 0.05f}, trim});
  }
  // The same height as the cab's stripe on the next line, which has to add the floor itself, so
  // the two run on as one.
  AddStatic(box, {{0, 0.62f, 0}, {width + 0.05f, 0.26f, boxLength + 0.05f}, van.stripe});
  AddStatic(car, {{0, floorHeight + 0.62f, front - cab / 2}, {width - 0.05f, 0.26f, cab + 0.05f}, van.stripe});
  AddStatic(car, {{0, top + 0.1f, cabBack - 0.3f}, {width * 0.6f, 0.2f, 0.32f}, van.lamp, "Box", "Bright"});
  AddEnds(car, width - 0.1f, front + 0.03f, back, floorHeight + 0.38f);
  AddMirrors(car, width, bonnet + 0.2f, cabBack + 0.5f);
  AddWheels(car, width, front - 0.9f, back + 0.95f, 0.42f);
  return box;
}

SceneObject& AddSaloon(SceneObject& parent, Vector3 place, float turn, const Color& paint) {
  constexpr float width = 2, front = 2.2f, waist = 1.05f, roof = 1.68f;
  SceneObject& car = AddPlace(parent, "car", place, turn);
  AddSolid(car, {{0, (floorHeight + waist) / 2, 0}, {width, waist - floorHeight, 2 * front}, paint}, Surface::Metal);
  AddSolid(car, {{0, (waist + roof) / 2, -0.35f}, {width - 0.24f, roof - waist, 1.5f}, glass}, Surface::Metal);
  AddStatic(car, {{0, roof + 0.04f, -0.35f}, {width - 0.16f, 0.12f, 1.6f}, paint});
  // The glass cabin reaches from z = -1.1 to 0.4. The windscreen fills 0.4 to 1.0 and the back
  // window -1.7 to -1.1, so both meet it without a gap; moving one means moving the others.
  AddWindscreen(car, width, waist, roof, 0.7f, 0.6f);
  AddWindscreen(car, width, waist, roof, -1.4f, 0.6f, true);
  for (const float side : {-1.0f, 1.0f})
    AddStatic(car, {{side * (width / 2 - 0.1f), (waist + roof) / 2, -0.35f}, {0.06f, roof - waist, 0.14f}, paint});
  AddEnds(car, width, front, -front, 0.8f);
  AddMirrors(car, width, waist + 0.12f, 0.7f);
  AddWheels(car, width, 1.4f, -1.4f, 0.38f);
  return car;
}

void AddPatrolCar(SceneObject& parent, Vector3 place, float turn) {
  SceneObject& car = AddSaloon(parent, place, turn, Palette::White);
  for (const float side : {-1.0f, 1.0f}) {
    // `side` itself is the x here, as half the saloon's width is 1. A change of that width must
    // come here too.
    AddStatic(car, {{side, 0.8f, -0.3f}, {0.05f, 0.42f, 1.9f}, Palette::Blue});
    const Color lamp = side < 0 ? Palette::Red : Palette::Blue;
    // The lamps stand on the roof plate, whose top is at 1.68 + 0.04 + 0.06 = 1.78, and leave 0.08
    // free between them.
    AddStatic(car, {{side * 0.35f, 1.88f, -0.3f}, {0.62f, 0.2f, 0.3f}, lamp, "Box", "Bright"});
  }
}
