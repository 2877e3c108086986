/*
 * Makes ten creatures out of simple blocks, with their voices and the effects of catching and
 * delivering them. Each has a function that assembles its body, standing on y = 0 and facing +z,
 * and a row in one table that pairs this function with its numbers. The content group walks the
 * table and registers a bare body, a running creature and a voice loop for each row. The running
 * one holds the same body under a child object and loads the loop by the creature's name, so a new
 * creature needs just a function and a row.
 */
#include "content/modes/critterra/Creatures.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/match/Pools.h"
#include "content/picture/Build.h"
#include "content/picture/Emitters.h"
#include "content/sounds/Wave.h"
#include "engine/network/NetView.h"
#include "engine/network/TransformView.h"
#include "engine/physics/CharacterController.h"
#include "engine/sound/AudioSource.h"
#include "foundation/GameLayers.h"
#include "modes/critterra/CritterraBehaviour.h"
#include "modes/critterra/ShyCreature.h"

/// The creatures that are hunted. A player runs 5 metres a second and sprints 8: each keeps
/// away from him for a while, in its own way.
namespace {

using namespace Palette;

constexpr Color moss = Color::Hex(0x5f9a3e), glow = Color::Hex(0xfff27a), plum = Color::Hex(0x6b4fb0),
                ember = Color::Hex(0xff6a2b), fox = Color::Hex(0xe8813a), shell = Color::Hex(0x3f9c8f),
                pool = Color::Hex(0x4f7fe0);

/// The same on both sides.
void AddPair(SceneObject& body, Block block) {
  // Mirrors across the plane x = 0: the position changes its sign in x, and the turns about y and
  // z are reversed while that about x stays. A wing at x 0.3 turned {0, 20, 24} gets a twin at
  // -0.3 turned {0, -20, -24}. The block comes by value, so it can be changed between the two
  // calls. A block at x = 0 would be added twice in one place.
  Add(body, block);
  block.position.x = -block.position.x;
  block.turn = {block.turn.x, -block.turn.y, -block.turn.z};
  Add(body, block);
}

void AddFeet(SceneObject& body, float width, float length, const Color& color, Vector3 size = {0.12f, 0.2f, 0.14f}) {
  // Gives four feet. Width and length are distances from the middle, and the centre lies at half
  // the height so that the soles touch y = 0.
  for (const float z : {-length, length}) AddPair(body, {{width, size.y / 2, z}, size, color});
}

/// Large, with a spark in each, looking ahead.
void AddEyes(SceneObject& body, Vector3 place, float size = 0.13f) {
  AddPair(body, {place, {size, size * 1.25f, 0.04f}, Ink});
  // The spark's centre lies 0.02 ahead, on the front face of the eye, so half of its depth stands
  // out and stays visible. Its shift in x is mirrored as well, which puts it on the outer side of
  // each eye.
  AddPair(
      body,
      {place + Vector3{size * 0.18f, size * 0.3f, 0.02f}, {size * 0.35f, size * 0.35f, 0.02f}, White, "Box", "Bright"});
}

void Mossling(SceneObject& body) {
  AddFeet(body, 0.2f, 0.14f, DarkWood);
  // The body's underside is at 0.45 - 0.28 = 0.17, below the top of the feet at 0.2, so no gap
  // shows between them.
  Add(body, {{0, 0.45f, 0}, {0.7f, 0.56f, 0.66f}, moss});
  Add(body, {{0, 0.76f, -0.03f}, {0.56f, 0.14f, 0.5f}, Leaf});
  Add(body, {{0.06f, 0.94f, 0}, {0.06f, 0.26f, 0.06f}, Wood});
  Add(body, {{0.06f, 1.08f, 0}, {0.34f, 0.12f, 0.34f}, Red, "Cylinder"});
  AddPair(body, {{0.1f, 1.15f, 0.06f}, {0.07f, 0.04f, 0.07f}, White});
  // The face ends at z 0.33 and the eyes reach from 0.32 to 0.36: sunk in a little, yet standing
  // out.
  AddEyes(body, {0.17f, 0.5f, 0.34f});
}

void Glimbug(SceneObject& body) {
  AddFeet(body, 0.16f, 0.16f, Ink, {0.05f, 0.3f, 0.05f});
  Add(body, {{0, 0.44f, 0.1f}, {0.42f, 0.36f, 0.36f}, Ink});
  Add(body, {{0, 0.5f, -0.3f}, {0.5f, 0.46f, 0.5f}, glow, "Ball", "Bright"});
  AddPair(body, {{0.3f, 0.78f, -0.12f}, {0.5f, 0.03f, 0.3f}, WindowGlass, "Box", "Plain", {0, 20, 24}});
  AddPair(body, {{0.12f, 0.76f, 0.26f}, {0.04f, 0.34f, 0.04f}, Ink, "Box", "Plain", {30, 0, -14}});
  AddPair(body, {{0.16f, 0.93f, 0.35f}, {0.1f, 0.1f, 0.1f}, glow, "Ball", "Bright"});
  // The head is Ink, on which the Ink eyes of AddEyes would not show; these are bright instead.
  AddPair(body, {{0.13f, 0.48f, 0.29f}, {0.14f, 0.16f, 0.04f}, White, "Box", "Bright"});
}

void Fluttrex(SceneObject& body) {
  AddPair(body, {{0.14f, 0.22f, 0}, {0.1f, 0.44f, 0.12f}, Orange});
  AddPair(body, {{0.14f, 0.04f, 0.08f}, {0.18f, 0.08f, 0.3f}, Orange});
  Add(body, {{0, 0.62f, -0.06f}, {0.44f, 0.46f, 0.6f}, plum});
  Add(body, {{0, 0.62f, -0.52f}, {0.2f, 0.2f, 0.46f}, plum, "Box", "Plain", {-14, 0, 0}});
  Add(body, {{0, 1.02f, 0.24f}, {0.36f, 0.4f, 0.4f}, plum});
  Add(body, {{0, 0.94f, 0.5f}, {0.26f, 0.18f, 0.22f}, Yellow});
  // The crest steps down and back along the head: heights 1.26, 1.21, 1.16 at z 0.3, 0.13, -0.04.
  for (int i = 0; i < 3; ++i)
    Add(body, {{0, 1.26f - 0.05f * i, 0.3f - 0.17f * i}, {0.07f, 0.24f, 0.13f}, Pink, "Box", "Plain", {-20, 0, 0}});
  AddPair(body, {{0.32f, 0.7f, -0.08f}, {0.06f, 0.26f, 0.46f}, Violet, "Box", "Plain", {0, 0, 24}});
  // These eyes sit on the sides of the head, whose half width is 0.18. White reaches out to x 0.2
  // and the pupil to 0.21, so the pupil lies on top.
  AddPair(body, {{0.185f, 1.08f, 0.3f}, {0.03f, 0.15f, 0.13f}, White});
  AddPair(body, {{0.2f, 1.07f, 0.33f}, {0.02f, 0.1f, 0.07f}, Ink});
}

void Emberkit(SceneObject& body) {
  AddFeet(body, 0.15f, 0.2f, Ink);
  Add(body, {{0, 0.36f, -0.04f}, {0.42f, 0.34f, 0.6f}, Red});
  Add(body, {{0, 0.62f, 0.3f}, {0.5f, 0.42f, 0.36f}, ember});
  AddPair(body, {{0.18f, 0.9f, 0.28f}, {0.14f, 0.22f, 0.1f}, Red, "Box", "Plain", {0, 0, -12}});
  Add(body, {{0, 0.5f, -0.42f}, {0.14f, 0.4f, 0.14f}, ember, "Box", "Plain", {-30, 0, 0}});
  Add(body, {{0, 0.78f, -0.54f}, {0.28f, 0.32f, 0.28f}, Yellow, "Box", "Bright", {0, 45, 0}});
  // The white core tops out at 1.08 and the yellow around it at 0.94, so it shows as the flame's
  // tip.
  Add(body, {{0, 0.98f, -0.54f}, {0.15f, 0.2f, 0.15f}, White, "Box", "Bright", {0, 45, 0}});
  Add(body, {{0, 0.53f, 0.49f}, {0.09f, 0.06f, 0.03f}, Ink});
  AddEyes(body, {0.14f, 0.66f, 0.49f}, 0.11f);
}

void Vixie(SceneObject& body) {
  AddFeet(body, 0.13f, 0.24f, Ink, {0.09f, 0.3f, 0.1f});
  Add(body, {{0, 0.44f, 0}, {0.36f, 0.32f, 0.68f}, fox});
  Add(body, {{0, 0.36f, 0.3f}, {0.28f, 0.22f, 0.12f}, White});
  Add(body, {{0, 0.72f, 0.38f}, {0.42f, 0.34f, 0.32f}, fox});
  Add(body, {{0, 0.64f, 0.6f}, {0.18f, 0.14f, 0.2f}, White});
  Add(body, {{0, 0.69f, 0.71f}, {0.08f, 0.06f, 0.04f}, Ink});
  AddPair(body, {{0.15f, 1, 0.36f}, {0.13f, 0.34f, 0.08f}, fox, "Box", "Plain", {0, 0, -8}});
  // The ear's front face is at z 0.4, and this lining lies right on it. Both need the same tilt or
  // they would come apart.
  AddPair(body, {{0.15f, 1, 0.41f}, {0.06f, 0.22f, 0.02f}, Ink, "Box", "Plain", {0, 0, -8}});
  Add(body, {{0, 0.62f, -0.5f}, {0.3f, 0.3f, 0.56f}, fox, "Box", "Plain", {28, 0, 0}});
  // The tip continues the tail: 0.17 up for 0.3 back is close to its slope of 28 degrees.
  Add(body, {{0, 0.79f, -0.8f}, {0.24f, 0.24f, 0.24f}, White, "Box", "Plain", {28, 0, 0}});
  AddEyes(body, {0.12f, 0.77f, 0.55f}, 0.09f);
}

void Zappik(SceneObject& body) {
  AddFeet(body, 0.14f, 0.1f, Ink, {0.13f, 0.1f, 0.18f});
  Add(body, {{0, 0.38f, 0}, {0.52f, 0.56f, 0.42f}, Yellow});
  Add(body, {{0, 0.33f, 0.21f}, {0.34f, 0.36f, 0.02f}, White});
  AddPair(body, {{0.26f, 0.8f, -0.02f}, {0.3f, 0.3f, 0.06f}, Yellow, "Cylinder", "Plain", {90, 0, 0}});
  AddPair(body, {{0.26f, 0.8f, 0.02f}, {0.18f, 0.02f, 0.18f}, Cyan, "Cylinder", "Bright", {90, 0, 0}});
  // A zigzag tail: the tilt changes sign from piece to piece while each lies higher and further
  // back. Only the first entry names std::pair; the others take their type from it.
  for (const auto& [place, turn] :
       {std::pair(Vector3{0.05f, 0.36f, -0.32f}, 38.0f), {{-0.05f, 0.56f, -0.42f}, -38}, {{0.05f, 0.78f, -0.5f}, 38}})
    Add(body, {place, {0.09f, 0.32f, 0.07f}, Cyan, "Box", "Bright", {-20, 0, turn}});
  AddEyes(body, {0.13f, 0.54f, 0.21f}, 0.09f);
}

void Flitwing(SceneObject& body) {
  AddPair(body, {{0.08f, 0.08f, 0.02f}, {0.05f, 0.16f, 0.12f}, Orange});
  Add(body, {{0, 0.42f, 0}, {0.54f, 0.52f, 0.56f}, Cyan, "Ball"});
  Add(body, {{0, 0.36f, 0.14f}, {0.4f, 0.38f, 0.36f}, White, "Ball"});
  AddPair(body, {{0.46f, 0.56f, -0.06f}, {0.58f, 0.06f, 0.34f}, Blue, "Box", "Plain", {0, 14, 26}});
  // Has the turn of the wing before it and lies along its slope: 0.3 further out, 0.14 higher,
  // near the tangent of 26 degrees.
  AddPair(body, {{0.76f, 0.7f, -0.14f}, {0.2f, 0.05f, 0.22f}, White, "Box", "Plain", {0, 14, 26}});
  Add(body, {{0, 0.42f, -0.4f}, {0.3f, 0.05f, 0.36f}, Blue, "Box", "Plain", {18, 0, 0}});
  Add(body, {{0, 0.46f, 0.34f}, {0.12f, 0.1f, 0.2f}, Orange});
  Add(body, {{0, 0.74f, 0.02f}, {0.06f, 0.2f, 0.14f}, Blue, "Box", "Plain", {-24, 0, 0}});
  AddEyes(body, {0.13f, 0.55f, 0.24f}, 0.09f);
}

void Shellpup(SceneObject& body) {
  AddFeet(body, 0.28f, 0.2f, Sand, {0.16f, 0.18f, 0.18f});
  Add(body, {{0, 0.24f, 0}, {0.66f, 0.16f, 0.74f}, Sand});
  Add(body, {{0, 0.42f, -0.04f}, {0.78f, 0.24f, 0.8f}, shell});
  Add(body, {{0, 0.6f, -0.04f}, {0.54f, 0.16f, 0.56f}, DarkGreen});
  // The shell's top is at 0.54 and these plates reach 0.575, so they stand out slightly. Turned by
  // 45 degrees, they look like diamonds from above.
  AddPair(body, {{0.2f, 0.55f, 0.2f}, {0.16f, 0.05f, 0.16f}, Green, "Box", "Plain", {0, 45, 0}});
  AddPair(body, {{0.2f, 0.55f, -0.28f}, {0.16f, 0.05f, 0.16f}, Green, "Box", "Plain", {0, 45, 0}});
  Add(body, {{0, 0.5f, 0.54f}, {0.36f, 0.36f, 0.36f}, Sand});
  Add(body, {{0, 0.42f, 0.75f}, {0.2f, 0.14f, 0.08f}, White});
  Add(body, {{0, 0.46f, 0.8f}, {0.08f, 0.06f, 0.02f}, Ink});
  AddPair(body, {{0.21f, 0.5f, 0.5f}, {0.06f, 0.28f, 0.16f}, Wood, "Box", "Plain", {0, 0, 12}});
  AddEyes(body, {0.1f, 0.58f, 0.72f}, 0.07f);
}

void Tadswirl(SceneObject& body) {
  AddPair(body, {{0.24f, 0.1f, 0.08f}, {0.14f, 0.2f, 0.3f}, pool});
  Add(body, {{0, 0.46f, 0.04f}, {0.76f, 0.68f, 0.7f}, pool, "Ball"});
  Add(body, {{0, 0.36f, 0.16f}, {0.56f, 0.46f, 0.52f}, White, "Ball"});
  // The tail curls as it rises: x goes 0, 0.1, 0, the width shrinks 0.2, 0.17, 0.14, and the turn
  // grows 0, 24, 48 degrees. The last piece is pink.
  for (int i = 0; i < 3; ++i)
    Add(body, {{0.1f * (i % 2), 0.46f + 0.15f * i, -0.42f - 0.14f * i},
               {0.2f - 0.03f * i, 0.26f, 0.26f},
               i == 2 ? Pink : pool,
               "Box",
               "Plain",
               {30, i * 24.0f, 0}});
  AddPair(body, {{0.2f, 0.78f, 0.14f}, {0.22f, 0.22f, 0.22f}, White, "Ball"});
  AddPair(body, {{0.2f, 0.79f, 0.23f}, {0.1f, 0.12f, 0.05f}, Ink});
  AddPair(body, {{0.3f, 0.46f, 0.28f}, {0.1f, 0.07f, 0.04f}, Pink});
}

/// It runs sideways.
void Scuttlet(SceneObject& root) {
  // The parts are still laid out facing +z, but inside a child turned by 90 degrees. The root
  // keeps its own direction, so the claws and eyes point to the side of it.
  SceneObject& body = AddPlace(root, "sideways", {}, 90);
  for (const float z : {-0.2f, 0.0f, 0.2f})
    AddPair(body, {{0.44f, 0.16f, z}, {0.34f, 0.07f, 0.07f}, Red, "Box", "Plain", {0, 0, -40}});
  Add(body, {{0, 0.34f, 0}, {0.74f, 0.28f, 0.5f}, Red});
  Add(body, {{0, 0.5f, -0.02f}, {0.56f, 0.08f, 0.36f}, ember});
  AddPair(body, {{0.44f, 0.42f, 0.34f}, {0.14f, 0.14f, 0.3f}, Red, "Box", "Plain", {0, -20, 0}});
  AddPair(body, {{0.38f, 0.55f, 0.56f}, {0.12f, 0.22f, 0.24f}, White});
  AddPair(body, {{0.5f, 0.5f, 0.56f}, {0.08f, 0.16f, 0.22f}, Red});
  AddPair(body, {{0.14f, 0.64f, 0.16f}, {0.05f, 0.24f, 0.05f}, Red});
  AddPair(body, {{0.14f, 0.8f, 0.17f}, {0.14f, 0.14f, 0.14f}, White});
  AddPair(body, {{0.14f, 0.8f, 0.25f}, {0.07f, 0.09f, 0.02f}, Ink});
}

// The rows below are filled by position. The numbers are all floats, so two swapped ones would
// still compile; a new field has to be added in the same place in each row.
struct Creature {
  const char* name;
  void (*build)(SceneObject& body);
  float speed, breath, rest, alertness;
  float leap, stride;
  float voice, voiceEnd;  // hertz
};
// Each speed, from 6.2 to 12, beats a running player, but four are below his sprint of 8. Breath
// balances the extremes: the slowest, Shellpup, has the most with 6, and the fastest, Zappik, the
// least with 0.9.
const Creature creatures[] = {{"Mossling", Mossling, 6.4f, 3.5f, 4.4f, 6, 0.16f, 0.7f, 520, 400},
                              {"Glimbug", Glimbug, 7.4f, 3, 4, 8, 0.7f, 3, 1300, 1500},
                              {"Fluttrex", Fluttrex, 9.6f, 1.8f, 4.2f, 9, 0.2f, 1.5f, 520, 900},
                              {"Emberkit", Emberkit, 8, 2.2f, 3.8f, 8, 0.3f, 1.2f, 700, 480},
                              {"Vixie", Vixie, 8.6f, 2.8f, 4.4f, 10, 0.3f, 1.6f, 820, 1150},
                              {"Zappik", Zappik, 12, 0.9f, 3.2f, 7, 0.12f, 0.8f, 1700, 900},
                              {"Flitwing", Flitwing, 8.2f, 2.6f, 4, 9, 1.1f, 3.4f, 1500, 2100},
                              {"Shellpup", Shellpup, 6.2f, 6, 4.8f, 7, 0.1f, 0.8f, 380, 520},
                              {"Tadswirl", Tadswirl, 7.8f, 2.4f, 3.6f, 8, 0.9f, 2.4f, 620, 1450},
                              {"Scuttlet", Scuttlet, 9, 1.6f, 3.4f, 8, 0.06f, 0.5f, 950, 950}};

void BuildRunning(SceneObject& root, const Creature& creature) {
  root.SetLayer(GameLayers::IgnoreRay);
  NetView& view = root.Add<NetView>();
  view.streamed = {root.Add<TransformView>()};
  CharacterController& legs = root.Add<CharacterController>();
  legs.SetRadius(0.35f);
  legs.SetHeight(0.8f);
  // Half the height is 0.4, so the capsule's lower end is at 0.02, just above the root's ground
  // level.
  legs.SetCenter({0, 0.42f, 0});
  // A trigger, so it blocks nobody. It is far wider than the body and reaches from the ground to
  // 1.6.
  AddBox(root, {0, 0.8f, 0}, {2.4f, 1.6f, 2.4f}).SetTrigger(true);

  ShyCreature& shy = root.Add<ShyCreature>();
  shy.speed = creature.speed;
  shy.breath = creature.breath;
  shy.rest = creature.rest;
  shy.alertness = creature.alertness;
  shy.leap = creature.leap;
  shy.stride = creature.stride;
  // The body hangs on a child, so the look can hop or tilt without moving the root, which carries
  // the legs and the networked transform. It must exist before the next line builds into it.
  shy.look = AddPlace(root, "look");
  creature.build(*shy.look);

  AudioSource& voice = root.Add<AudioSource>();
  // Depends on the loop that the content group registers under the same creature's name.
  voice.clip = Resources::Load<AudioClip>(Join("Sounds/Creatures/", creature.name));
  voice.output = Resources::Load<MixerGroup>("Mixers/Sound/World");
  voice.isLooping = voice.playsOnEnable = true;
  voice.maxDistance = 30;

  CritterraBehaviour& self = root.Add<CritterraBehaviour>();
  self.nameCritterra = creature.name;
  self._pointerOnCritterra = AddPlace(root, "pointer", {0, 1.6f, 0});
}

/// Two calls, and a pause before the next.
Wave Voice(const Creature& creature) {
  // A gliding tone with a quieter buzz an octave below. For Mossling the tone falls from 520 to
  // 400 hertz and the buzz from 260 to 200.
  const Wave call = Tone(creature.voice, 0.14f, creature.voiceEnd).Rise(0.02f).Fade(0.06f) +
                    Buzz(creature.voice / 2, 0.12f, creature.voiceEnd / 2).LowPass(2400).Fade(0.05f) * 0.3f;
  // The silent wave sets the length of the loop. The calls start at 0.2 and 0.42 and last about
  // 0.14, so nearly three seconds of quiet follow before it starts over.
  Wave loop(3.4f, [](float) { return 0.0f; });
  return loop.Add(call, 0.2f).Add(call, 0.42f, 0.8f);
}

}  // namespace

const std::vector<std::string>& CreatureNames() {
  // Filled from the table on the first call and kept until the program ends, so the returned
  // reference stays valid. The names keep the order of the rows.
  static const std::vector<std::string> names = [] {
    std::vector<std::string> all;
    for (const Creature& creature : creatures) all.emplace_back(creature.name);
    return all;
  }();
  return names;
}

CONTENT_GROUP() {
  // The lambdas keep references to rows of the table, which outlives them. Looping over copies
  // would leave them pointing at a variable that is gone once the loop moves on.
  for (const Creature& creature : creatures) {
    // The body alone, without network, legs or voice, for wherever it is only shown.
    content.AddTemplate(Join("Creatures/", creature.name), [&](SceneObject& root) { creature.build(root); });
    content.AddTemplate(Join("Critterra/", creature.name), [&](SceneObject& root) { BuildRunning(root, creature); });
    AddLoop(content, Join("Creatures/", creature.name), [&] { return Voice(creature); }, -24);
  }
  AddSound(
      content, "Creatures/Caught",
      [] {
        // Three rising notes that overlap: each new one starts after 0.08 seconds, while the one
        // before lasts 0.12.
        Wave caught = Tone(660, 0.12f).Fade(0.06f);
        return caught.Add(Tone(880, 0.12f).Fade(0.06f), 0.08f).Add(Tone(1320, 0.3f).Fade(0.12f), 0.16f);
      },
      -19);
  AddSound(
      content, "Creatures/Delivered",
      [] {
        // Slower than the catch: the notes start 0.1 apart and the last, an octave above the
        // first, rings longest.
        Wave home = Tone(523, 0.2f).Fade(0.1f);
        return home.Add(Tone(659, 0.2f).Fade(0.1f), 0.1f).Add(Tone(1046, 0.5f).Fade(0.2f), 0.2f);
      },
      -18);
}

/// What is left where somebody has caught one.
TEMPLATE("Creatures/Caught") {
  Particles& stars = AllAtOnce(AddRising(root, "stars", "Bright"), 26);
  stars.lifetime = {0.5f, 1.1f};
  stars.size = {0.08f, 0.2f};
  // Against a gravity of 6, a star thrown straight up at 2 turns after a third of a second and one
  // at 5 after about 0.8, so the longer-lived ones are seen falling.
  stars.speed = {2, 5};
  stars.spread = 80;
  stars.gravity = {0, -6, 0};
  // Ends in the same yellow at no opacity, so the stars fade out instead of vanishing at once.
  stars.colorOverLife = {Yellow, White, Yellow.WithAlpha(0)};
}

// Ties the key to the template above by its name; a rename there has to be made here as well.
POOLS() { pools.Add("critterra_pick_up", "Creatures/Caught", 2); }
