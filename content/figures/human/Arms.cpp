/*
 * Makes the clips for arms and weapon, which leave the other bones to what lies below. With a
 * weapon in hand it is mostly the weapon that is moved, and the arms follow because both hands
 * hold on to it; a hand gets a place of its own where it lets go. One set of clips is made for
 * each grip, under the grip's folder. Bare-handed blows, waving and a few clips with a pistol
 * while lying come after that, the last of these moving the whole body.
 */
#include <cmath>

#include "content/figures/Movement.h"
#include "content/figures/human/Stances.h"
#include "engine/maths/Maths.h"

/// What arms do with a weapon, over whatever the legs are at. Each kind of weapon has its own clips of the same names.

namespace {

/// How a kind of weapon is held, in the chest's axes: high and far to the right, where his own camera sees it past head
/// and shoulder. The left hand reaches no farther.
struct Grip {
  // Put straight before a clip's name, so it has to bring its own slash.
  std::string folder;
  // Places of the weapon, each higher and farther ahead than the one before.
  Vector3 eased, ready, aimed;
  Vector3 foreGrip;
  float kick;  // metres that a shot throws it back
};
// The order matters: the clips for lying with a pistol take the second entry by its index.
const Grip grips[] = {
    {"", {0.18f, 0.3f, 0.19f}, {0.19f, 0.32f, 0.2f}, {0.19f, 0.35f, 0.21f}, {0, -0.01f, 0.23f}, 0.05f},
    {"Pistol/", {0.13f, 0.36f, 0.38f}, {0.12f, 0.38f, 0.4f}, {0.1f, 0.42f, 0.44f}, {-0.02f, -0.05f, 0.01f}, 0.03f},
};

Posture Holding(const Grip& grip, Vector3 place, Vector3 turn = {}) {
  Posture p = stances::Standing();
  // From here on the arms need no hands' places: Solve() takes them from the weapon and
  // `foreGrip`. Changing `weapon` alone moves both arms.
  p.left.holds = p.right.holds = 1;
  p.left.elbow = {-0.7f, -1, 0};
  p.right.elbow = {0.15f, -1, -0.1f};
  p.foreGrip = grip.foreGrip;
  p.weapon = place;
  // `turn` is counted from a yaw of -armedTurn in the chest's axes, not from zero.
  p.weaponTurn = turn + Vector3{0, -stances::armedTurn, 0};
  return p;
}

Movement Breathing(const Posture& posture, float length) {
  return [=](float t) {
    Posture p = posture;
    // One breath in `length` seconds, which has to be the clip's length for the loop to close.
    const float in = std::sin(2 * Pi * t / length);
    p.weapon.y += 0.005f * in;
    p.weaponTurn.x += 0.7f * in;
    return p;
  };
}

Posture Ready(const Grip& grip) { return Holding(grip, grip.ready, {-7, 9, 0}); }
Posture Aimed(const Grip& grip) { return Holding(grip, grip.aimed); }
/// The first shot leaves from here.
Posture Eased(const Grip& grip) { return Holding(grip, grip.eased, {-11, 15, 0}); }

/// While sprinting, in time with the legs.
Movement Carrying(const Grip& grip, float length) {
  return [length, across = Holding(grip, {0.1f, 0.16f, 0.2f}, {-34, -44, -10})](float t) {
    Posture p = across;
    // Once to the side and twice up and down in each round, a lying eight: one dip for each of two
    // steps.
    p.weapon += Vector3{0.03f * std::cos(2 * Pi * t / length), 0.02f * std::sin(4 * Pi * t / length), 0};
    p.weaponTurn.z += 8 * std::cos(2 * Pi * t / length);
    return p;
  };
}

/// Lasts a second, which the machine shortens to the time between two shots.
Movement Shooting(const Grip& grip) {
  const Posture aimed = Aimed(grip);
  const Posture kicked = With(aimed, [&](Posture& p) {
    p.weapon += Vector3{0, 0.012f, -grip.kick};
    // A stronger kick also throws the muzzle higher: 0.05 m gives 3.5 degrees, 0.03 m gives 2.1.
    p.weaponTurn.x -= 70 * grip.kick;
  });
  return Through({{0, aimed}, {0.12f, kicked}, {0.6f, aimed}, {1, aimed}});
}

Movement ClickingEmpty(const Grip& grip) {
  const Posture aimed = Aimed(grip);
  const Posture twisted = With(aimed, [](Posture& p) { p.weaponTurn += {5, 0, 8}; });
  return Through({{0, aimed}, {0.1f, twisted}, {0.35f, aimed}});
}

/// A new magazine comes from the belt.
Movement Reloading(const Grip& grip) {
  const Posture ready = Ready(grip);
  const Posture tilted = With(ready, [](Posture& p) {
    p.weapon += Vector3{0.02f, 0.03f, -0.04f};
    p.weaponTurn += Vector3{-26, -14, -28};
  });
  const Posture atBelt = With(tilted, [](Posture& p) {
    // Without holding, the left hand goes to its own place in the chest's axes and no longer
    // follows the weapon.
    p.left.holds = 0;
    p.left.hand = {0.04f, -0.42f, 0.12f};
  });
  // The hand still holds, but lower and farther back on the weapon, so it keeps to that spot while
  // the weapon tilts.
  const Posture inserting = With(tilted, [](Posture& p) { p.foreGrip = {0, -0.14f, 0.09f}; });
  // Hand and weapon rise together, the hand by 5 cm more along the weapon, which makes the push.
  const Posture inserted = With(inserting, [](Posture& p) {
    p.foreGrip.y += 0.05f;
    p.weapon.y += 0.03f;
  });
  // `inserting` comes twice: first the hand goes there before leaving for the belt, then it
  // returns with what it fetched.
  return Through({{0, ready},
                  {0.3f, tilted},
                  {0.55f, inserting},
                  {0.85f, atBelt},
                  {1, atBelt},
                  {1.35f, inserting},
                  {1.45f, inserted},
                  {1.6f, tilted},
                  {2, ready}});
}

Movement Drawing(const Grip& grip) {
  const Posture away = With(Eased(grip), [](Posture& p) {
    p.weapon = {0.24f, -0.1f, 0.02f};
    p.weaponTurn = {70, 0, 0};
    p.left.holds = 0;
  });
  // Ends in the posture that "hold" breathes around. The left hand takes hold on the way: after
  // 0.2 seconds `holds` is at a half.
  return Through({{0, away}, {0.4f, Ready(grip)}});
}

/// From both sides.
Movement Showing(const Grip& grip) {
  const Posture ready = Ready(grip);
  const Posture shown = With(ready, [](Posture& p) {
    p.weapon += Vector3{-0.02f, 0.12f, 0.04f};
    p.weaponTurn += Vector3{-30, -50, 30};
  });
  // The roll goes from 30 to -40 degrees, which brings the other side to view.
  const Posture turned = With(shown, [](Posture& p) { p.weaponTurn.z -= 70; });
  return Through({{0, ready}, {0.4f, shown}, {1.1f, turned}, {1.6f, ready}});
}

Movement Healing(const Grip& grip) {
  const Posture healing = With(Eased(grip), [](Posture& p) {
    p.left.holds = p.right.holds = 0;
    p.left.hand = {0.2f, -0.28f, 0.3f};
    p.right.hand = {-0.22f, -0.2f, 0.3f};
  });
  return [=](float t) {
    Posture p = healing;
    // One circle a second, so the loop has to last one second, or a whole number of them.
    p.right.hand += Vector3{0.04f * std::cos(2 * Pi * t), 0.04f * std::sin(2 * Pi * t), 0};
    return p;
  };
}

/// The string of a bow, or a charge.
Posture Pulled(const Grip& grip) {
  return With(Aimed(grip), [](Posture& p) {
    // Less than a half: the hand is 45 hundredths of the way from its own place to the grip, and
    // its turn is mixed in the same way.
    p.right.holds = 0.45f;
    p.right.hand = {-0.12f, 0.1f, 0.12f};
  });
}

void AddGripClips(ContentBuilder& content, const Grip& grip) {
  const auto add = [&](const char* name, float length, const Movement& movement) {
    // Only arm bones and the weapon are recorded. The stance under them still counts, since the
    // arms are solved with it.
    AddClip(content, grip.folder + name, length, movement, Moves::Arms);
  };
  const auto addLoop = [&](const char* name, float length, const Movement& movement) {
    AddLoop(content, grip.folder + name, length, movement, Moves::Arms);
  };
  addLoop("hold", 4, Breathing(Ready(grip), 4));
  addLoop("aim", 4, Breathing(Aimed(grip), 4));
  addLoop("relax", 4, Breathing(Eased(grip), 4));
  addLoop("carry", 0.56f, Carrying(grip, 0.56f));
  for (const char* name : {"shoot", "shootLeft"}) add(name, 1, Shooting(grip));
  add("reload", 2, Reloading(grip));
  add("clickEmpty", 0.35f, ClickingEmpty(grip));
  add("holster", 0.4f, Drawing(grip));
  add("show", 1.6f, Showing(grip));
  addLoop("heal", 1, Healing(grip));
  // The same posture at every second, made once and kept in the function.
  add("pullSlack", 1, [slack = Aimed(grip)](float) { return slack; });
  add("pullFull", 1, [full = Pulled(grip)](float) { return full; });
}

// --- Bare hands and what they swing ---

Posture Guard() {
  Posture p = stances::Standing();
  p.left.hand = {0.1f, -0.1f, 0.36f};
  p.right.hand = {-0.1f, -0.1f, 0.28f};
  p.left.elbow = {-0.5f, -1, 0};
  p.right.elbow = {0.5f, -1, 0};
  return p;
}

/// What the right hand holds leans ahead, clear of his face.
Posture Wielding() {
  return With(Guard(), [](Posture& p) {
    p.right.hand = {0.04f, -0.2f, 0.3f};
    p.right.turn = {40, 0, 0};
  });
}

Movement Punching(bool isLeft, float lift) {
  // The return type is written out because the arm has to be a reference into the posture being
  // changed; a plain `auto` would return a copy and the change would be lost.
  const auto arm = [=](Posture& p) -> Posture::Arm& { return isLeft ? p.left : p.right; };
  // To the right for the left arm and to the left for the right one, so either fist ends in front
  // of the body.
  const float inward = isLeft ? 1 : -1;
  const Posture back = With(Guard(), [&](Posture& p) { arm(p).hand = {0, -0.12f, 0.06f}; });
  const Posture out = With(Guard(), [&](Posture& p) { arm(p).hand = {0.2f * inward, 0.02f + lift, 0.5f}; });
  return Through({{0, Guard()}, {0.15f, back}, {0.35f, out}, {0.45f, out}, {1, Guard()}});
}

/// From over the shoulder down, with whatever the right hand holds; or thrown.
Movement Swinging() {
  const Posture high = With(Wielding(), [](Posture& p) {
    p.right.hand = {0.14f, 0.32f, 0.02f};
    p.right.elbow = {1, -0.5f, 0};
    p.right.turn = {};
  });
  const Posture ahead = With(Wielding(), [](Posture& p) { p.right.hand = {-0.06f, 0.2f, 0.46f}; });
  const Posture low = With(Wielding(), [](Posture& p) {
    p.right.hand = {-0.26f, -0.2f, 0.42f};
    p.right.turn.x = 70;
  });
  // The blow itself lies between 0.25 and 0.6; the second `low` lets it run out before the arm
  // returns.
  return Through({{0, Wielding()}, {0.25f, high}, {0.45f, ahead}, {0.6f, low}, {0.7f, low}, {1, Wielding()}});
}

/// To somebody far away.
Movement Waving() {
  const Posture down;
  const auto raised = [](float aside) {
    return With(Posture(), [=](Posture& p) {
      p.right.hand = {aside, 0.42f, 0.08f};
      p.right.elbow = {1, -0.3f, 0};
    });
  };
  // At 0.85 and 1.1 the neighbours on both sides are equal, so the hand has no speed there and
  // turns back softly.
  return Through({{0, down},
                  {0.35f, raised(0.16f)},
                  {0.6f, raised(0.34f)},
                  {0.85f, raised(0.06f)},
                  {1.1f, raised(0.34f)},
                  {1.35f, raised(0.06f)},
                  {1.6f, raised(0.2f)},
                  {2, down}});
}

}  // namespace

CONTENT_GROUP() {
  for (const Grip& grip : grips) AddGripClips(content, grip);
  // For the clips that last one second, as the keys of Swinging() and Punching() do.
  const auto add = [&](const char* name, const Movement& movement) {
    AddClip(content, name, 1, movement, Moves::Arms);
  };
  add("swing", Swinging());
  add("punchRight", Punching(false, 0));
  add("punchLeft", Punching(true, 0));
  add("punchDown", Punching(false, -0.3f));
  AddClip(content, "wave", 2, Waving(), Moves::Arms);
  AddLoop(content, "wield", 2, [](float) { return Wielding(); }, Moves::Arms);

  // Lying, the left hand stays with a pistol's grip.
  const Posture lying = With(stances::Lying(), [](Posture& p) {
    p.foreGrip = grips[1].foreGrip;
    // Told in the figure's axes and turned into the chest's, so it relies on the hips and waist
    // that Lying() has set.
    p.PlaceWeapon({0.04f, 0.26f, 0.82f});
  });
  const Posture kicked = With(lying, [](Posture& p) { p.weapon.y -= 0.04f; });
  // No bones are chosen here, so the clip moves the whole body: the legs lie down too.
  AddLoop(content, "Pistol/lie", 4, Breathing(lying, 4));
  AddClip(content, "Pistol/shootLying", 1, Through({{0, lying}, {0.12f, kicked}, {0.6f, lying}, {1, lying}}));
  AddLoop(content, "guard", 2, [](float) { return Guard(); }, Moves::Arms);
  // Without tracks the clip has a length but moves no bone, and the arms go on with what lies
  // below.
  AddLoop(content, "swingFreely", 1, [](float) { return Posture(); }, Moves::Nothing);
}
