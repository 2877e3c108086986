/*
 * Shapes the meshes of the two mechs out of simple solids and holds their measures. A build
 * function goes from bone to bone and hands Builder a shape for each; Builder lets it add its
 * vertices to the mesh, moves them into place and marks them with the bone. Coordinates count from
 * the bone's joint, so the shapes have to fit the lengths in the figures: a longer thigh there
 * needs a longer one here. Light and Heavy tie measures and build functions together.
 */
#include "content/figures/Mech.h"

using enum Coat;

namespace mech {

// Works on what the shape adds behind the vertices already there, so earlier parts stay as they
// are and a shape that adds nothing changes nothing.
void Builder::On(int bone, Vector3 place, Vector3 turn, const std::function<void(const Bodywork&)>& shape) const {
  const std::size_t first = _mesh.vertices.size();
  shape({_mesh});
  const Quaternion rotation = Quaternion::Euler(turn);
  // Normals are directions, so they are turned but not moved. The shape must add one for each
  // vertex, as both share the index.
  for (std::size_t i = first; i < _mesh.vertices.size(); ++i) {
    _mesh.vertices[i] = place + rotation * _mesh.vertices[i];
    _mesh.normals[i] = rotation * _mesh.normals[i];
  }
  // Only the new entries get this bone. Vertices that came into the mesh by another way would be
  // given the next bone that is told.
  _mesh.bones.resize(_mesh.vertices.size(), static_cast<uint8_t>(bone));
}

// Only the place is mirrored. The shape is built a second time just as it is, so it should look
// alike from both sides.
void Builder::OnBoth(int leftBone, Vector3 place, const std::function<void(const Bodywork&)>& shape) const {
  On(leftBone, place, {}, shape);
  // Relies on the enums, where each right bone directly follows its left one, as RightPod 4
  // follows LeftPod 3.
  On(leftBone + 1, {-place.x, place.y, place.z}, {}, shape);
}

namespace {

void AddTurntable(const Builder& legs, float radius, float height) {
  // Two square plates, one turned by 45 degrees, make a rough disc with eight corners. Its top
  // lies at height + 0.12, which is 0.42 for the light one and 0.57 for the heavy one: the waist
  // of each figure. Change them together.
  for (const float turn : {0.0f, 45.0f})
    legs.On(Pelvis, {0, height, 0}, {0, turn, 0},
            [=](const Bodywork& body) { body.Box(Tyre, {}, {2 * radius, 0.24f, 2 * radius}); });
}

// --- The light one: a wading bird with a pilot in its chest ---

void BuildLightLegs(const Builder& legs) {
  legs.On(Pelvis, [](const Bodywork& body) {
    body.Box(Plastic, {}, {1.25f, 0.42f, 0.7f});
    body.Taper(Paint, {0, -0.32f, 0.02f}, {0.7f, 0.34f, 0.9f}, {1, 0.9f});
    body.Box(Accent, {0, -0.05f, 0.4f}, {0.5f, 0.22f, 0.14f});
  });
  AddTurntable(legs, 0.42f, 0.3f);
  legs.OnBoth(LeftThigh, {}, [](const Bodywork& body) {
    body.Drum(Tyre, 0.32f, 0.5f, 8);
    // Ends at -0.9 - 0.85 = -1.75, the length of the light one's thigh, and so meets the knee.
    body.Box(Chrome, {0, -0.9f, 0}, {0.2f, 1.7f, 0.22f});
    body.Taper(Paint, {0, -0.85f, 0.02f}, {0.36f, 1.15f, 0.4f}, {0.5f, 0.62f});
    body.Box(Accent, {0, -0.5f, 0.3f}, {0.3f, 0.16f, 0.1f});
  });
  legs.OnBoth(LeftShin, {}, [](const Bodywork& body) {
    body.Drum(Tyre, 0.24f, 0.46f, 8);
    body.Box(Chrome, {0, -0.85f, 0}, {0.16f, 1.6f, 0.18f});
    body.Taper(Paint, {0, -0.75f, -0.04f}, {0.24f, 1.1f, 0.26f}, {0.36f, 0.44f});
    body.Box(Plastic, {0, -0.8f, -0.22f}, {0.1f, 1, 0.1f});
  });
  legs.OnBoth(LeftFoot, {}, [](const Bodywork& body) {
    body.Drum(Tyre, 0.17f, 0.34f, 8);
    body.Taper(Plastic, {0, -0.14f, 0.05f}, {0.4f, 0.26f, 0.5f}, {0.26f, 0.3f});
    // The underside is at -0.21 - 0.08 = -0.29, just above the ground, which lies 0.3 below the
    // ankle.
    body.Pair(Paint, {0.17f, -0.21f, 0.55f}, {0.2f, 0.16f, 0.9f});
    body.Pair(Accent, {0.17f, -0.23f, 1.02f}, {0.16f, 0.13f, 0.14f});
    body.Box(Paint, {0, -0.21f, -0.42f}, {0.2f, 0.16f, 0.55f});
  });
}

void BuildLightTop(const Builder& top) {
  top.On(Torso, [](const Bodywork& body) {
    body.Box(Plastic, {0, 0.2f, -0.05f}, {1, 0.3f, 1.1f});
    body.Taper(Paint, {0, 0.62f, 0.1f}, {1.2f, 0.6f, 1.7f}, {1.6f, 2.2f}, 0.05f);
    body.Taper(Paint, {0, 1.28f, -0.1f}, {1.6f, 0.72f, 1.8f}, {1.1f, 1.1f}, -0.2f);
    body.Taper(Glass, {0, 1.22f, 0.72f}, {1.12f, 0.56f, 0.7f}, {0.8f, 0.2f}, -0.28f);
    body.Box(Accent, {0, 0.9f, 1.2f}, {0.5f, 0.1f, 0.16f});
    body.Pair(Lamp, {0.55f, 0.78f, 1.18f}, {0.26f, 0.16f, 0.1f});
    body.Box(Plastic, {0, 1.1f, -1.05f}, {1, 0.9f, 0.5f});
    body.Pair(Chrome, {0.34f, 0.8f, -1.35f}, {0.36f, 0.5f, 0.36f});
    // The lower face is at 0.53 - 0.03 = 0.5, the height of the figure's nozzle, and x and z are
    // the same as there.
    body.Pair(TailLamp, {0.34f, 0.53f, -1.35f}, {0.26f, 0.06f, 0.26f});
    // Sits at the height of the figure's shoulder, 0.95, and reaches out towards the arm.
    body.Pair(Tyre, {0.92f, 0.95f, 0}, {0.4f, 0.4f, 0.4f});
    // Stands on one side only, which works because the torso is shaped with On and not with
    // OnBoth.
    body.Box(Chrome, {0.4f, 2, -0.7f}, {0.05f, 1, 0.05f});
  });
  top.OnBoth(LeftGun, {}, [](const Bodywork& body) {
    body.Drum(Paint, 0.42f, 0.42f, 8);
    body.Box(Plastic, {0, -0.05f, 0.5f}, {0.34f, 0.4f, 0.9f});
    body.Box(Accent, {0, 0.2f, 0.45f}, {0.24f, 0.12f, 0.6f});
    body.Pair(Chrome, {0.09f, -0.04f, 1.35f}, {0.11f, 0.11f, 1});
    body.Box(Tyre, {0, -0.04f, 1.86f}, {0.36f, 0.2f, 0.16f});
  });
  top.OnBoth(LeftPod, {}, [](const Bodywork& body) {
    body.Box(Paint, {}, {0.56f, 0.46f, 0.9f});
    body.Box(Accent, {0, 0.25f, -0.1f}, {0.36f, 0.06f, 0.5f});
    // Two rows of a pair make four plates. They stand out by 0.03 from the front of the box, which
    // is at 0.45.
    for (const float y : {-0.1f, 0.1f}) body.Pair(Tyre, {0.13f, y, 0.46f}, {0.16f, 0.14f, 0.04f});
  });
}

// --- The heavy one: a strongroom that walks ---

void BuildHeavyLegs(const Builder& legs) {
  legs.On(Pelvis, [](const Bodywork& body) {
    body.Box(Plastic, {}, {1.9f, 0.7f, 1.2f});
    body.Taper(Paint, {0, -0.4f, 0.35f}, {0.8f, 0.9f, 0.5f}, {1.2f, 0.9f});
    body.Box(Accent, {0, -0.3f, 0.72f}, {0.5f, 0.3f, 0.1f});
  });
  AddTurntable(legs, 0.75f, 0.45f);
  legs.OnBoth(LeftThigh, {}, [](const Bodywork& body) {
    body.Drum(Tyre, 0.52f, 0.8f, 8);
    body.Taper(Paint, {0, -0.8f, 0.05f}, {0.85f, 1.3f, 0.9f}, {1, 1.1f});
    body.Box(Accent, {0, -0.6f, 0.6f}, {0.6f, 0.24f, 0.14f});
    body.Box(Chrome, {0, -0.9f, -0.5f}, {0.24f, 1.1f, 0.2f});
  });
  legs.OnBoth(LeftShin, {}, [](const Bodywork& body) {
    body.Drum(Tyre, 0.42f, 0.9f, 8);
    body.Taper(Paint, {0, -0.95f, 0.02f}, {1.25f, 1.5f, 1.35f}, {0.85f, 0.9f});
    body.Taper(Accent, {0, 0.02f, 0.46f}, {0.7f, 0.6f, 0.22f}, {0.5f, 0.14f});
    body.Pair(Plastic, {0.5f, -0.9f, -0.55f}, {0.16f, 1, 0.3f});
  });
  legs.OnBoth(LeftFoot, {}, [](const Bodywork& body) {
    body.Taper(Plastic, {0, -0.12f, 0}, {1.1f, 0.4f, 1.2f}, {0.7f, 0.7f});
    // Reaches down to -0.3 - 0.15 = -0.45, the heavy one's ankle height, so the sole meets the
    // ground when standing.
    body.Taper(Paint, {0, -0.3f, 0.25f}, {1.3f, 0.3f, 2.1f}, {1.1f, 1.5f}, -0.1f);
    body.Pair(Accent, {0.36f, -0.35f, 1.32f}, {0.42f, 0.2f, 0.2f});
  });
}

void BuildHeavyTop(const Builder& top) {
  top.On(Torso, [](const Bodywork& body) {
    body.Taper(Plastic, {0, 0.3f, 0}, {1.5f, 0.6f, 1.3f}, {2.2f, 1.7f});
    body.Taper(Paint, {0, 1.2f, 0.05f}, {2.4f, 1.3f, 2}, {3, 2.6f});
    body.Taper(Paint, {0, 2.2f, 0}, {3, 0.75f, 2.6f}, {2, 1.5f}, -0.2f);
    body.Taper(Plastic, {0, 2.2f, 0.95f}, {1.1f, 0.6f, 0.9f}, {0.9f, 0.5f}, -0.05f);
    body.Box(Glass, {0, 2.22f, 1.4f}, {0.86f, 0.2f, 0.1f});
    body.Pair(Accent, {0.75f, 1.35f, 1.28f}, {0.7f, 0.5f, 0.12f});
    body.Pair(Lamp, {1.12f, 1.75f, 1.35f}, {0.3f, 0.18f, 0.12f});
    body.Box(Plastic, {0, 1.5f, -1.45f}, {2, 1.4f, 0.7f});
    body.Pair(Chrome, {0.6f, 0.9f, -1.75f}, {0.6f, 0.8f, 0.6f});
    // As on the light one, the lower face, 0.48 - 0.03 = 0.45, matches the figure's nozzle.
    body.Pair(TailLamp, {0.6f, 0.48f, -1.75f}, {0.44f, 0.06f, 0.44f});
    body.Pair(Chrome, {0.8f, 2.7f, -1.4f}, {0.2f, 0.9f, 0.2f});
    body.Pair(Tyre, {1.6f, 1.55f, 0}, {0.7f, 0.7f, 0.7f});
  });
  top.OnBoth(LeftGun, {}, [](const Bodywork& body) {
    body.Taper(Paint, {0, 0.25f, 0}, {1, 0.9f, 1.3f}, {0.8f, 0.9f});
    body.Box(Accent, {0, 0.72f, 0}, {0.5f, 0.06f, 0.6f});
    body.Box(Plastic, {0, -0.5f, 0.35f}, {0.7f, 0.8f, 1.5f});
    // Two heights of a pair make four barrels, which run from 1 to 2.5 ahead of the shoulder.
    for (const float y : {-0.68f, -0.36f}) body.Pair(Chrome, {0.17f, y, 1.75f}, {0.15f, 0.15f, 1.5f});
    body.Box(Tyre, {0, -0.52f, 2.3f}, {0.62f, 0.62f, 0.18f});
    body.Box(Tyre, {0, -0.52f, 1.3f}, {0.7f, 0.7f, 0.3f});
  });
  top.OnBoth(LeftPod, {}, [](const Bodywork& body) {
    // Carries the pod: it ends 0.55 below the joint, at 2.55 above the torso's own, just inside
    // the hull, whose top is at 2.575.
    body.Box(Plastic, {0, -0.4f, 0}, {0.4f, 0.3f, 0.5f});
    body.Box(Paint, {0, 0.1f, 0}, {1.05f, 0.8f, 1.5f});
    body.Box(Accent, {0, 0.52f, -0.2f}, {0.7f, 0.06f, 0.7f});
    for (const float y : {-0.12f, 0.3f})
      for (const float x : {-0.33f, 0.0f, 0.33f}) body.Box(Tyre, {x, y, 0.76f}, {0.26f, 0.28f, 0.05f});
  });
}

}  // namespace

// Made on the first call and the same object from then on, so its address can be kept, as the
// content functions do.
const Figure& Light() {
  // Thigh and shin are 3.45 together but span only 2.65 when standing, so the knees are well bent,
  // backwards with knee -1. A foot stands for 0.45 of the cycle, less than half, so a run has
  // moments with both in the air.
  static const Figure figure{
      .name = "Mech/Light",
      .legs = {.side = 0.8f, .thigh = 1.75f, .shin = 1.7f, .ankle = 0.3f, .hip = 2.95f, .knee = -1},
      .gait = {.speed = 8.5f, .cycle = 0.82f, .onGround = 0.45f, .lift = 0.75f, .bob = 0.13f, .roll = 2.5f},
      .waist = 0.42f,
      .shoulder = {-1.3f, 0.95f, 0},
      .pod = {-0.72f, 1.9f, -0.35f},
      .nozzle = {0.34f, 0.5f, -1.35f},
      .buildLegs = BuildLightLegs,
      .buildTop = BuildLightTop};
  return figure;
}

const Figure& Heavy() {
  // Here 3.45 of leg span 3.1, so it stands straighter, with its knees forward. A foot stands for
  // 0.58 of the cycle, more than half, so even at full speed one is on the ground at any moment.
  static const Figure figure{
      .name = "Mech/Heavy",
      .legs = {.side = 1.15f, .thigh = 1.7f, .shin = 1.75f, .ankle = 0.45f, .hip = 3.55f, .knee = 1},
      .gait = {.speed = 5.5f, .cycle = 1.15f, .onGround = 0.58f, .lift = 0.55f, .bob = 0.16f, .roll = 3.5f},
      .waist = 0.57f,
      .shoulder = {-2.15f, 1.55f, 0},
      .pod = {-1.3f, 3.1f, -0.3f},
      .nozzle = {0.6f, 0.45f, -1.75f},
      .buildLegs = BuildHeavyLegs,
      .buildTop = BuildHeavyTop};
  return figure;
}

}  // namespace mech
