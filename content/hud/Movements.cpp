/*
 * Supplies the movement assets that HUD widgets load by name. The clips share a skeleton of one
 * bone and differ in length and shifts. A small state machine goes from rest to making way, and an
 * animation set wraps it for use.
 */
#include "content/Builder.h"
#include "content/figures/MachineBuilder.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/animation/Skeleton.h"
#include "engine/core/content/Resources.h"

// The few clips that widgets move by. The widget is the only bone.
namespace {

// Keys have no times of their own: the length and their number set the pace, so one more key
// quickens the others.
void MoveWidget(AnimationClip& clip, float seconds, const std::vector<Vector3>& shifts) {
  clip.skeleton = Resources::Load<Skeleton>("Hud/Widget");
  clip.length = seconds;
  clip.tracks = {{0, {}, shifts}};
}

}  // namespace

ASSET(Skeleton, "Hud/Widget") { asset.bones = {{"", -1}}; }

ASSET(AnimationClip, "Hud/Rest") { MoveWidget(asset, 1, {{}, {}}); }
// The four empty keys in a row hold the text in place. Spread evenly, seven keys are 0.4 seconds
// apart, so it rests for 1.2.
ASSET(AnimationClip, "Hud/Rise") { MoveWidget(asset, 2.4f, {{0, -70, 0}, {0, -10, 0}, {}, {}, {}, {}, {0, 40, 0}}); }
ASSET(AnimationClip, "Hud/MakeWay") { MoveWidget(asset, 1, {{}, {0, 90, 0}, {0, 140, 0}, {0, 150, 0}}); }
ASSET(AnimationClip, "Hud/FlyingPointsAnimation_1") { MoveWidget(asset, 0.9f, {{}, {30, 20, 0}, {20, 30, 0}, {}}); }
ASSET(AnimationClip, "Hud/FlyingPointsAnimation_2") { MoveWidget(asset, 0.9f, {{}, {-30, -10, 0}, {-20, 20, 0}, {}}); }

ASSET(AnimationMachine, "Hud/CaptionMachine") {
  asset.skeleton = Resources::Load<Skeleton>("Hud/Widget");
  MachineBuilder machine(asset, "Hud/");
  machine.Triggers({"MoveLabel"});
  LayerBuilder layer = machine.Layer();
  const int rest = layer.State("Rest", "Rest"), makeWay = layer.State("MakeWay", "MakeWay");
  // No transition leads back, so a caption that made way stays in that state.
  layer.From({rest}).To(makeWay).On("MoveLabel");
}

ASSET(AnimationSet, "Hud/Caption") { asset.machine = Resources::Load<AnimationMachine>("Hud/CaptionMachine"); }
