/*
 * Builds the streaks that shots draw and the marks they leave. AddTracer makes the common part of
 * three streak templates, which then set their own lengths. The hole template holds one child for
 * each entry of the surface table, made by AddHole and listed in Impact under its surface type.
 * Holes are registered with the pools under Impact::SMART_HOLE, so one pooled object carries the
 * marks of every listed surface.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/match/Pools.h"
#include "content/picture/Build.h"
#include "content/world/Audio.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/Line.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/sound/AudioSource.h"
#include "weapons/effects/Impact.h"
#include "weapons/projectiles/LineTracer.h"
#include "weapons/projectiles/OnChargeBullet.h"

/// What shots leave in the air and on what they hit.
namespace {

// The line sits on a child and the bullet on the root, which refers to it. Callers get the
// LineTracer back to set its length.
LineTracer& AddTracer(SceneObject& root, float speed, float width, Color head, Color tail) {
  LineTracer& tracer = SceneObject::Create("tracer", &root).Add<LineTracer>();
  Line& line = tracer.object.Add<Line>();
  line.materials = {Resources::Load<Material>("Materials/Line")};
  line.castsShadow = false;
  line.width = width;
  // Tapers to half: a width of 0.05 ends at 0.025.
  line.endWidth = width / 2;
  line.color = head;
  line.endColor = tail;
  tracer.line = line;

  OnChargeBullet& bullet = root.Add<OnChargeBullet>();
  bullet.setOnEndPosition = true;
  bullet.tracer = tracer;
  bullet.speed = speed;
  bullet.lifeTime = 0.6f;
  return tracer;
}

// One kind of ground: its impact sound, the colour around the hole, and the colour and number of
// the bits that fly off.
struct Surface {
  TypeSurface type;
  const char* sound;
  Color rim, bits;
  int count;
};

// Water has no rim colour, because AddHole makes no marks for it.
constexpr Surface surfaces[] = {{TypeSurface::Rock, "Stone", Palette::Stone, Palette::Concrete, 5},
                                {TypeSurface::Ground, "Earth", Palette::Earth, Palette::Earth, 7},
                                {TypeSurface::Tree, "Wood", Palette::Sand, Palette::Wood, 5},
                                {TypeSurface::Metal, "Metal", Palette::Snow, Palette::Yellow, 6},
                                {TypeSurface::Water, "Water", {}, Palette::WindowGlass, 9}};

AudioSource& AddImpactSource(SceneObject& object, float volume) {
  AudioSource& source = AddWorldSound(object, 40);
  source.volume = volume;
  source.nearDistance = 4;
  return source;
}

/// Forward leads into the surface.
SceneObject& AddHole(SceneObject& root, const Surface& surface) {
  SceneObject& hole = SceneObject::Create(ToText(surface.type), &root);
  if (surface.type != TypeSurface::Water) {
    // Forward leads into the surface, so negative depths lift the marks off it. The smaller dark
    // square lies further out than the rim, 0.006 against 0.002, which keeps the two from
    // flickering through each other or the wall. They are turned 30 degrees apart so that their
    // edges do not line up.
    Add(hole, {{0, 0, -0.002f}, {0.13f, 0.13f, 1}, surface.rim, "Square", "Plain", {0, 0, 35}}).castsShadow = false;
    Add(hole, {{0, 0, -0.006f}, {0.075f, 0.075f, 1}, Palette::Ink, "Square", "Plain", {0, 0, 5}}).castsShadow = false;
  }
  Particles& bits = SceneObject::Create("bits", &hole).Add<Particles>();
  // Turned about, to face back out of the surface.
  bits.object.SetLocalEulerAngles({0, 180, 0});
  bits.materials = {Resources::Load<Material>("Materials/Bright")};
  bits.mesh = Resources::Load<Mesh>("Shapes/Box");
  bits.castsShadow = bits.loops = false;
  bits.duration = 0.01f;
  // Nothing flows steadily; the bits come in a single burst at the start, 5 for rock and 9 for
  // water.
  bits.rate = 0;
  bits.bursts = {{0, surface.count}};
  bits.color = surface.bits;
  bits.lifetime = {0.3f, 0.5f};
  bits.size = {0.05f, 0.1f};
  bits.sizeAtEnd = 0.2f;
  bits.speed = {1.5f, 4};
  bits.spread = 40;
  bits.turn = {-600, 600};
  bits.gravity = {0, -10, 0};

  AudioSource& sound = AddImpactSource(hole, 0.6f);
  sound.clip = Resources::Load<AudioClip>(Join("Sounds/Impacts/", surface.sound));
  sound.playsOnEnable = true;
  // Left switched off, so its sound, which plays on enabling, stays silent until this surface's
  // hole is activated.
  hole.SetActive(false);
  return hole;
}

}  // namespace

TEMPLATE("Effects/Tracer") {
  LineTracer& tracer = AddTracer(root, 170, 0.05f, Palette::Plaster, Palette::Yellow.WithAlpha(0.25f));
  tracer.bulletLenght = 2.5f;
  tracer.bulletRizeValue = 1.5f;
}

/// Of a mech, whose pilot looks at it from high above.
TEMPLATE("Effects/HeavyTracer") {
  LineTracer& tracer = AddTracer(root, 140, 0.3f, Palette::Yellow, Palette::Orange.WithAlpha(0.6f));
  tracer.bulletLenght = 25;
}

TEMPLATE("Effects/Beam") {
  // The fastest of the three, and its tail stays opaque, while the other two fade theirs.
  LineTracer& tracer = AddTracer(root, 260, 0.09f, Palette::Yellow, Palette::Orange);
  tracer.bulletLenght = 100;  // all the way at once
  tracer.bulletOffset = 0;
}

TEMPLATE("Effects/Hole") {
  Impact& impact = root.Add<Impact>();
  for (const Surface& surface : surfaces) impact.listSmartHole.push_back({surface.type, AddHole(root, surface)});
  // The root's own source is far quieter than those of the surfaces, 0.15 against 0.6, and comes
  // on top of them.
  impact._audioSource = AddImpactSource(root, 0.15f);
  impact._soundsOfHit = {Resources::Load<AudioClip>("Sounds/Impacts/Bullet")};
}

POOLS() { pools.Add(Impact::SMART_HOLE, "Effects/Hole", 32, true); }
