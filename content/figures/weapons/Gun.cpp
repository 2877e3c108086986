/*
 * Builds the animation of a gun's own parts: a skeleton of two bones, four clips sampled from a
 * few keys, the machine that switches between them, and the set that holds the machine. The enum's
 * values index the tracks of a clip and have to match the order of the skeleton's bones. Triggers
 * lead to shooting, reloading or the empty state, and each of these returns to rest when its clip
 * is over.
 */
#include "content/Builder.h"
#include "content/figures/MachineBuilder.h"
#include "engine/maths/Maths.h"

/// What moves on a gun itself: a slide that each shot throws back, and a magazine. Both are children of the animator's
/// object.

namespace {

enum Part { Slide, Magazine };

// Where the two parts are at a time, as shifts from their own places. A shift left out means the
// part is at home.
struct Key {
  float time;
  Vector3 slide, magazine;
};

// Needs at least two keys in order of time, the first at 0 and the last at the clip's length,
// because each picture is mixed from two neighbours.
void AddClip(ContentBuilder& content, const char* name, float length, std::vector<Key> keys) {
  content.AddAsset<AnimationClip>(Join("Figures/Gun/", name), [=, keys = std::move(keys)](AnimationClip& clip) {
    clip.skeleton = Resources::Load<Skeleton>("Figures/Gun/Skeleton");
    clip.length = length;
    clip.tracks = {{Slide}, {Magazine}};
    // Makes 41 pictures, both ends included. In a shot of 0.3 s they are 0.0075 s apart, so the
    // key at 0.04 falls between two of them and its peak is slightly flattened.
    constexpr int pictures = 40;
    for (int i = 0; i <= pictures; ++i) {
      const float time = length * static_cast<float>(i) / pictures;
      std::size_t next = 1;
      while (next + 1 < keys.size() && keys[next].time < time) ++next;
      const Key &from = keys[next - 1], &to = keys[next];
      // At 0.6 in the reload the neighbours are the keys at 0.55 and 0.7, so t is a third and the
      // magazine has come up from -0.3 to -0.2.
      const float t = InverseLerp(from.time, to.time, time);
      clip.tracks[Slide].shifts.push_back(Lerp(from.slide, to.slide, t));
      clip.tracks[Magazine].shifts.push_back(Lerp(from.magazine, to.magazine, t));
    }
  });
}

}  // namespace

ASSET(Skeleton, "Figures/Gun/Skeleton") { asset.bones = {{"Slide"}, {"Magazine"}}; }

CONTENT_GROUP() {
  const Vector3 back{0, 0, -0.04f}, out{0, -0.3f, 0};
  // Nothing moves, but two keys are still needed.
  AddClip(content, "rest", 1, {{0}, {1}});
  // Both are fitted to the weapon's times by their lengths.
  AddClip(content, "shoot", 0.3f, {{0}, {0.04f, back}, {0.16f}, {0.3f}});
  // The magazine drops, stays out until 0.55 and is home at 0.7; only then is the slide pulled and
  // let go.
  AddClip(content, "reload", 1, {{0}, {0.2f, {}, out}, {0.55f, {}, out}, {0.7f}, {0.8f, back}, {0.9f}, {1}});
  AddClip(content, "empty", 0.4f, {{0, back}, {0.4f, back}});
}

ASSET(AnimationMachine, "Figures/Gun/Machine") {
  asset.skeleton = Resources::Load<Skeleton>("Figures/Gun/Skeleton");
  MachineBuilder machine(asset, "Figures/Gun/");
  // A start value of 1 leaves both clips at their own speed until a weapon sets its own.
  machine.Floats({"ShootSPEED", "ReloadSPEED"}, 1);
  machine.Floats({"WeaponPull"});
  machine.Bools({"WeaponShootHold", "WeaponAim"});
  machine.Triggers({"WeaponShoot", "WeaponShootAlt", "WeaponReload", "WeaponReloadL", "CancelWeaponReload",
                    "CancelWeaponReloadL", "WeaponEmpty", "WeaponEmptyL", "WeaponDemo"});

  LayerBuilder gun = machine.Layer();
  const int rest = gun.State("Rest", "rest"), shoot = gun.State("Shoot", "shoot");
  const int reload = gun.State("Reload", "reload"), empty = gun.State("Empty", "empty");
  gun.SpeedBy(shoot, "ShootSPEED");
  gun.SpeedBy(reload, "ReloadSPEED");
  // A shot may restart a shot that is still playing, and without a fade, so that quick fire shows
  // each kick. Reloading is not among the sources, so a shot doesn't break it off.
  for (const char* trigger : {"WeaponShoot", "WeaponShootAlt"})
    gun.From({rest, shoot, empty}).To(shoot).On(trigger).Fade(0).Again();
  for (const char* trigger : {"WeaponReload", "WeaponReloadL"}) gun.From({rest, shoot, empty}).To(reload).On(trigger);
  for (const char* trigger : {"CancelWeaponReload", "CancelWeaponReloadL"}) {
    gun.From({reload}).To(rest).On(trigger);
    // Outside a reload a cancel leaves the gun in the state it is in.
    gun.FromAll().Stay().On(trigger);
  }
  for (const char* trigger : {"WeaponEmpty", "WeaponEmptyL"}) gun.From({rest, shoot}).To(empty).On(trigger).Fade(0.05f);
  gun.From({shoot, reload, empty}).To(rest).After(1).Fade(0.05f);
}

ASSET(AnimationSet, "Figures/Gun/Gun") { asset.machine = Resources::Load<AnimationMachine>("Figures/Gun/Machine"); }
