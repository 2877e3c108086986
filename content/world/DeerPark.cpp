/*
 * Sends deer around a place in circles: two stags before a sleigh that stops on its way, and a doe
 * with two fawns that stroll the other way. LayRound gives a mover its path, AddLead adds a point
 * that runs ahead of it, and the deer are put onto such points. LayRound has to come first,
 * because AddLead reads the mover's parent and the first point of its path.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/figures/Deer.h"
#include "content/world/FittingParts.h"
#include "content/world/Fittings.h"
#include "content/world/Props.h"
#include "engine/sound/AudioSource.h"
#include "world/audio/ChristmasSleighAudio.h"
#include "world/objects/NavigationByPoints.h"
#include "world/objects/Walkers.h"

namespace {

/// From the south, clockwise for a positive turn. A lap skips the end of its last section: the shorter that is, the
/// less of it is seen.
void LayRound(NavigationBySeveralPoints& mover, float radius, float turn, float speed) {
  // With a turn of 360 the points lie 3.75 degrees apart. The last is at 356.25, not at 360, so
  // the first point does not occur twice.
  constexpr int points = 96;
  mover.parent = mover.object.Parent();
  for (int i = 0; i < points; ++i)
    mover.path.push_back(
        {Quaternion::Euler(0, turn * static_cast<float>(i) / points, 0) * Vector3{0, 0, -radius}, speed});
  mover.object.SetLocalPosition(mover.path[0].point);
}

/// Where a deer stands that goes so far before the mover.
SceneObject& AddLead(NavigationBySeveralPoints& mover, float shift) {
  // The lead itself hangs 1.9 above the path, and the place returned lies as far below it, so
  // whatever is put there stands at the height of the path again. The lead is a sibling of the
  // mover, not its child, and can take a bend on its own.
  constexpr Vector3 leadHeight{0, 1.9f, 0};
  SceneObject& lead = AddPlace(*mover.parent, "lead", mover.path[0].point + leadHeight);
  mover.deersShift.push_back({shift, lead});
  return AddPlace(lead, "ground", -leadHeight);
}

Animator& AddParkDeer(SceneObject& parent, float aside, DeerKind kind) {
  Animator& deer = AddDeer(parent, {aside, 0, 0}, kind);
  HideFromAfar(*deer.object.Find<Renderer>());
  return deer;
}

void AddSleighBells(NavigationBySeveralPoints& sleigh) {
  ChristmasSleighAudio& bells = sleigh.object.Add<ChristmasSleighAudio>();
  bells.curZeppelin = sleigh;
  bells.distancePlay = 30;
  const auto addLoop = [&](const std::string& name) -> AudioSource& {
    AudioSource& source = sleigh.object.Add<AudioSource>();
    source.clip = Resources::Load<AudioClip>("Sounds/World/" + name);
    source.output = Resources::Load<MixerGroup>("Mixers/Sound/" + name);
    // Reads what was set above, so distancePlay has to be filled in before the first call of this
    // function.
    source.maxDistance = bells.distancePlay;
    source.isLooping = source.playsOnEnable = true;
    // Switched off from the start: as playsOnEnable is set, a loop begins when its source is
    // enabled.
    source.SetEnabled(false);
    return source;
  };
  bells.oneAudioSource = addLoop("SleighRide");
  bells.stopAudioSource = addLoop("SleighStop");
  bells.oleninaSnapshot = Resources::Load<MixerSnapshot>("Mixers/Sound/Snapshots/SleighRide");
  bells.stopSnapshot = Resources::Load<MixerSnapshot>("Mixers/Sound/Snapshots/SleighStop");
  bells.mainSnapshot = Resources::Load<MixerSnapshot>("Mixers/Sound/Snapshots/Main");
}

}  // namespace

/// Open at both sides, low enough to step onto, and for the view to pass over its back.
ASSET(BoxMesh, "Fittings/Sleigh") {
  SetBlocks(asset, {{{0, 0.06f, 0}, {2.2f, 0.1f, 3.4f}, Palette::Wood},
                    {{0, 0.5f, -1.65f}, {2.3f, 0.9f, 0.16f}, Palette::Red},
                    {{0, 1, -1.7f}, {2.4f, 0.14f, 0.3f}, Palette::Yellow},
                    {{0, 0.38f, -1.3f}, {2, 0.46f, 0.56f}, Palette::Pine},
                    {{0, 0.5f, 1.65f}, {2.3f, 0.9f, 0.16f}, Palette::Red},
                    {{0, 1, 1.72f}, {2.4f, 0.14f, 0.3f}, Palette::Yellow}});
  // Both sides alike. The panels end at -0.8 and begin again at 1.1, which leaves 1.9 metres open
  // to step in.
  for (const float x : {-1.12f, 1.12f})
    SetBlocks(asset, {{{x, 0.45f, -1.2f}, {0.14f, 0.8f, 0.8f}, Palette::Red},
                      {{x, 0.4f, 1.35f}, {0.14f, 0.7f, 0.5f}, Palette::Red},
                      {{x, 0.05f, 0.2f}, {0.18f, 0.1f, 4.4f}, Palette::Yellow},
                      {{x, 0.3f, 2.35f}, {0.17f, 0.5f, 0.12f}, Palette::Yellow}});
}

void AddSleighRide(SceneObject& place, float radius) {
  NavigationBySeveralPoints& sleigh = AddSolidModel(place, "Sleigh").Add<NavigationBySeveralPoints>();
  sleigh.object.tag = "Parom";
  sleigh.key = 2;
  LayRound(sleigh, radius, 360, 3.5f);
  // Point 48 of 96, half a turn from the start: the sleigh waits at {0, 0, radius}.
  sleigh.path[sleigh.path.size() / 2].timeWait = 8;
  AddSleighBells(sleigh);

  DearMover& team = sleigh.object.Add<DearMover>();
  SceneObject& yoke = AddLead(sleigh, 4);
  for (const float aside : {-0.6f, 0.6f}) team.dearMoversAnims.push_back(AddParkDeer(yoke, aside, DeerKind::Stag));
  // One wire from stag to stag by way of the sleigh. Its points are objects on the yoke and the
  // sleigh, not fixed positions, since both of them move.
  AddWire(AddPlace(place, "reins", {}),
          {AddPlace(yoke, "girth", {-0.34f, 1.2f, 0.25f}), AddPlace(sleigh.object, "hook", {0, 1, 1.8f}),
           AddPlace(yoke, "girth", {0.34f, 1.2f, 0.25f})});

  // Each slab covers 10 degrees. Its length comes from 7 * radius where the circle needs about
  // 6.28 * radius, so neighbours overlap: at a radius of 36 they are 7 long for an arc of 6.28.
  constexpr int slabs = 36;
  for (int i = 0; i < slabs; ++i)
    AddStatic(AddPlace(place, "track", {}, 360.0f * i / slabs),
              {{0, 0, radius}, {7 * radius / slabs, 0.04f, 3.4f}, Palette::Snow})
        .castsShadow = false;
}

void AddStrollingDeer(SceneObject& place, float radius) {
  NavigationBySeveralPoints& herd = AddPlace(place, "herd", {}).Add<NavigationBySeveralPoints>();
  herd.key = 3;
  LayRound(herd, radius, -360, 1.1f);
  const auto walk = [](Animator& deer) -> AnimatorWalkEnabler& {
    AnimatorWalkEnabler& walker = deer.object.Add<AnimatorWalkEnabler>();
    walker.speed = deerWalk;
    return walker;
  };
  walk(AddParkDeer(AddLead(herd, 3.6f), 0, DeerKind::Doe));
  // One fawn goes 1.6 ahead and the other on the mover itself, both behind the doe at 3.6.
  for (SceneObject* spot : {&AddLead(herd, 1.6f), &herd.object})
    walk(AddParkDeer(*spot, 0.3f, DeerKind::Fawn)).overrideController =
        Resources::Load<AnimationSet>("Figures/Deer/Playful");
}
