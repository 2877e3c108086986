/*
 * Makes deer out of coloured boxes: a mesh for each kind, one skeleton, a looping clip for each
 * gait, and a machine that picks clips by speed. The numbering of the bones holds it together,
 * since the mesh's vertices, the clips' tracks, the skeleton and the figure's objects follow the
 * same order. The assets are registered under "Figures/Deer/", and AddDeer loads them from there
 * to put a figure into a scene.
 */
#include "content/figures/Deer.h"

#include <array>
#include <numbers>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/figures/MachineBuilder.h"
#include "engine/picture/renderers/SkinnedRenderer.h"

namespace deer {

// The order is shared with the joints below, and the legs must stay together at the end: loops run
// from LeftFore to BoneCount, and the beats of a gait are read in this order.
enum Bone { Body, Neck, LeftFore, RightFore, LeftHind, RightHind, BoneCount };

/// All hang on the body.
constexpr std::pair<const char*, Vector3> joints[BoneCount] = {{"Body", {0, 1.1f, 0}},
                                                               {"Neck", {0, 0.05f, 0.55f}},
                                                               {"LeftFore", {-0.17f, -0.2f, 0.48f}},
                                                               {"RightFore", {0.17f, -0.2f, 0.48f}},
                                                               {"LeftHind", {-0.17f, -0.2f, -0.5f}},
                                                               {"RightHind", {0.17f, -0.2f, -0.5f}}};
// Indexed by the value of DeerKind, so the order must match that enum. The names also end the
// paths of the meshes.
constexpr const char* kinds[] = {"Stag", "Doe", "Fawn"};

void Shape(Mesh& mesh, DeerKind kind) {
  const Color coat = kind == DeerKind::Stag ? Palette::Earth : Palette::Wood;
  // Centres are measured from the bone's joint, not from the ground. AddBox takes half sizes. The
  // resize gives the bone to just the vertices that were added now; earlier ones keep theirs, so
  // it has to follow each box at once.
  const auto box = [&](int bone, Vector3 center, Vector3 size, const Color& color) {
    mesh.AddBox({center, size / 2}, color);
    mesh.bones.resize(mesh.vertices.size(), static_cast<uint8_t>(bone));
  };
  // Mirrors a box across the middle: a centre at x 0.15 gets a twin at -0.15.
  const auto pair = [&](int bone, Vector3 center, Vector3 size, const Color& color) {
    box(bone, center, size, color);
    box(bone, {-center.x, center.y, center.z}, size, color);
  };
  box(Body, {}, {0.52f, 0.54f, 1.36f}, coat);
  box(Body, {0, -0.25f, 0}, {0.4f, 0.1f, 0.8f}, Palette::Plaster);
  box(Body, {0, 0.22f, -0.73f}, {0.16f, 0.24f, 0.12f}, Palette::White);
  box(Neck, {0, 0.32f, 0.06f}, {0.26f, 0.8f, 0.3f}, coat);
  box(Neck, {0, 0.2f, 0.2f}, {0.18f, 0.5f, 0.06f}, Palette::Plaster);
  box(Neck, {0, 0.76f, 0.14f}, {0.34f, 0.32f, 0.42f}, coat);
  box(Neck, {0, 0.7f, 0.44f}, {0.2f, 0.18f, 0.22f}, Palette::Plaster);
  box(Neck, {0, 0.76f, 0.56f}, {0.11f, 0.09f, 0.06f}, kind == DeerKind::Stag ? Palette::Red : Palette::Ink);
  pair(Neck, {0.15f, 0.82f, 0.3f}, {0.06f, 0.08f, 0.12f}, Palette::Ink);
  pair(Neck, {0.26f, 0.92f, 0}, {0.22f, 0.13f, 0.05f}, coat);
  // The joints of the legs lie at 1.1 - 0.2 = 0.9 above the ground. The hoof reaches from 0.8 to
  // 0.9 below the joint, so it ends exactly at height 0; a change to either number lifts the deer
  // or sinks it.
  for (int leg = LeftFore; leg < BoneCount; ++leg) {
    box(leg, {0, -0.12f, 0}, {0.16f, 0.44f, 0.22f}, coat);
    box(leg, {0, -0.56f, 0}, {0.1f, 0.48f, 0.11f}, coat);
    box(leg, {0, -0.85f, 0.01f}, {0.12f, 0.1f, 0.14f}, Palette::Ink);
  }
  // The spots stand out a little from the coat, or they would be hidden in it: at the flank 0.24 +
  // 0.035 = 0.275 against the body's 0.26.
  if (kind == DeerKind::Fawn)
    for (const Vector3 spot :
         {Vector3{0.24f, 0.15f, 0.35f}, {0.24f, 0.02f, 0}, {0.24f, 0.14f, -0.4f}, {0.12f, 0.25f, 0}})
      pair(Body, spot, {0.07f, 0.08f, 0.12f}, Palette::White);
  // Below here is what the stag alone has, his girth and his antlers.
  if (kind != DeerKind::Stag) return;
  box(Body, {0, 0, 0.25f}, {0.56f, 0.58f, 0.14f}, Palette::Red);  // the girth of his harness
  pair(Neck, {0.12f, 1.04f, 0.08f}, {0.06f, 0.26f, 0.06f}, Palette::Sand);
  pair(Neck, {0.28f, 1.17f, 0.08f}, {0.4f, 0.06f, 0.07f}, Palette::Sand);
  pair(Neck, {0.26f, 1.3f, 0.08f}, {0.06f, 0.22f, 0.06f}, Palette::Sand);
  pair(Neck, {0.45f, 1.36f, 0.08f}, {0.06f, 0.34f, 0.06f}, Palette::Sand);
}

struct Gait {
  const char* name;
  float cycle;                 // seconds
  std::array<float, 4> beats;  // when in it each leg comes down
  float stride;                // degrees to each side
  float leap;                  // metres
  float neck, nod;             // degrees forward, and by how much that swings
};

// Beats are parts of a cycle, in the order of the legs, and legs with equal beats swing together.
// In the trot these are the diagonal pairs; in the skip both forelegs, then both hind legs.
// Grazing has a stride of 0, so its empty beats do not matter.
constexpr Gait gaits[] = {{"graze", 6, {}, 0, 0, 60, 48},
                          {"walk", 1.2f, {0, 0.5f, 0.75f, 0.25f}, 20, 0, 22, 4},
                          {"trot", 0.6f, {0, 0.5f, 0.5f, 0}, 32, 0.04f, 16, 3},
                          {"gallop", 0.45f, {0, 0.1f, 0.5f, 0.6f}, 50, 0.16f, 35, 9},
                          {"skip", 0.6f, {0, 0, 0.5f, 0.5f}, 26, 0.3f, 10, 8}};

void Move(AnimationClip& clip, const Gait& gait) {
  constexpr int pictures = 24;
  clip.skeleton = Resources::Load<Skeleton>("Figures/Deer/Skeleton");
  clip.length = gait.cycle;
  clip.isLooping = true;
  // One track for each bone, in order, so that the bone's number finds its track below.
  for (int bone = 0; bone < BoneCount; ++bone) clip.tracks.push_back({bone});
  // Runs to 24 inclusive, which makes 25 keys: the last repeats the first, and the loop closes
  // without a jerk.
  for (int i = 0; i <= pictures; ++i) {
    const auto wave = [i](float late) {
      return std::sin(2 * std::numbers::pi_v<float> * (static_cast<float>(i) / pictures - late));
    };
    // Brings the wave from -1..1 to 0..leap, so the body does not sink below its place. A gallop
    // starts at 0, is 0.16 up at the middle picture and comes back to 0.
    clip.tracks[Body].shifts.push_back({0, gait.leap * (1 + wave(0.25f)) / 2, 0});
    // Grazing swings the neck between 60 - 48 = 12 and 60 + 48 = 108 degrees, walking just between
    // 18 and 26.
    clip.tracks[Neck].turns.push_back(Quaternion::Euler(gait.neck + gait.nod * wave(0.25f), 0, 0));
    for (int leg = 0; leg < 4; ++leg)
      clip.tracks[LeftFore + leg].turns.push_back(Quaternion::Euler(gait.stride * wave(gait.beats[leg]), 0, 0));
  }
}

CONTENT_GROUP() {
  for (const DeerKind kind : {DeerKind::Stag, DeerKind::Doe, DeerKind::Fawn})
    content.AddAsset<Mesh>(Join("Figures/Deer/", kinds[static_cast<int>(kind)]), [kind](Mesh& m) { Shape(m, kind); });
  // The gait may be captured by reference because the array lives as long as the program; the kind
  // above is a loop variable and is copied.
  for (const Gait& gait : gaits)
    content.AddAsset<AnimationClip>(Join("Figures/Deer/", gait.name), [&gait](AnimationClip& c) { Move(c, gait); });
}

ASSET(Skeleton, "Figures/Deer/Skeleton") {
  asset.bones = {{"Body"}};
  // Starts at the neck, as the body is already in. The paths, such as "Body/Neck", match the
  // objects AddDeer creates.
  for (int bone = Neck; bone < BoneCount; ++bone) asset.bones.push_back({Join("Body/", joints[bone].first), Body});
}

ASSET(AnimationMachine, "Figures/Deer/Machine") {
  asset.skeleton = Resources::Load<Skeleton>("Figures/Deer/Skeleton");
  MachineBuilder machine(asset, "Figures/Deer/");
  machine.Floats({"SpeedStraight"});
  LayerBuilder body = machine.Layer();
  const int graze = body.State("Graze", "graze");
  const int go = body.Blend("Go", "SpeedStraight", nullptr, {{"walk", {deerWalk}}, {"trot", {1}}, {"gallop", {30}}});
  // Walking speed, 0.4, lies above the threshold of 0.2 and standing below it, so both ways are
  // decided by the same number.
  body.From({graze}).To(go).Above("SpeedStraight", 0.2f).Fade(0.3f);
  body.From({go}).To(graze).Below("SpeedStraight", 0.2f).Fade(0.4f);
}

ASSET(AnimationSet, "Figures/Deer/Calm") { asset.machine = Resources::Load<AnimationMachine>("Figures/Deer/Machine"); }

ASSET(AnimationSet, "Figures/Deer/Playful") {
  asset.machine = Resources::Load<AnimationMachine>("Figures/Deer/Machine");
  // Same machine, but where it would play the walk it plays the skip; the other clips stay.
  // AddDeer sets the calm animations, so this set has to be assigned afterwards.
  asset.replacements = {
      {Resources::Load<AnimationClip>("Figures/Deer/walk"), Resources::Load<AnimationClip>("Figures/Deer/skip")}};
}

}  // namespace deer

Animator& AddDeer(SceneObject& parent, Vector3 place, DeerKind kind) {
  const char* name = deer::kinds[static_cast<int>(kind)];
  SceneObject& figure = SceneObject::Create(name, &parent);
  figure.SetLocalPosition(place);
  // All kinds are built at one size, and the hooves are at height 0, so shrinking leaves the fawn
  // standing on the ground.
  if (kind == DeerKind::Fawn) figure.SetLocalScale(Vector3::One * 0.6f);
  SkinnedRenderer& skin = figure.Add<SkinnedRenderer>();
  skin.mesh = Resources::Load<Mesh>(Join("Figures/Deer/", name));
  skin.materials = {Resources::Load<Material>("Materials/Plain")};
  for (const auto& [bone, joint] : deer::joints) {
    // The first object hangs on the figure and the others on it. Their order gives them the
    // numbers stored in the mesh.
    skin.bones.push_back(SceneObject::Create(bone, skin.bones.empty() ? &figure : skin.bones[deer::Body].Get()));
    skin.bones.back()->SetLocalPosition(joint);
  }
  Animator& animator = figure.Add<Animator>();
  animator.animations = Resources::Load<AnimationSet>("Figures/Deer/Calm");
  return animator;
}
