#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "engine/Frame.h"
#include "engine/animation/Animator.h"

namespace {

/// The game's own figures and machine, from the baked content beside the program.
Animator& Person(const Ref<AnimationSet>& animations) {
  SceneObject& root = SceneObject::Create("person");
  std::vector<SceneObject*> bones;
  for (const Skeleton::Bone& bone : animations->machine->skeleton->bones)
    bones.push_back(
        &SceneObject::Create(bone.path.substr(bone.path.rfind('/') + 1), bone.parent < 0 ? &root : bones[bone.parent]));
  Animator& animator = root.Add<Animator>();
  animator.animations = animations;
  return animator;
}

BENCH("30 animated figures of 15 bones, per frame", "ms", 0.3) {
  BuiltContent::MountAll();
  for (int i = 0; i < 30; ++i) {
    Animator& person = Person(Resources::Load<AnimationSet>("Figures/Human/Rifle"));
    person.SetFloat("SpeedStraight", 1.3f);  // between walking and running, the dearest there is
    person.SetFloat("SpeedSide", 0.4f);
    Frame::Step(0.01f);
  }
  for (int i = 0; i < 30; ++i) Frame::Step(1 / 60.0f);
  return Milliseconds([] { Frame::Step(1 / 60.0f); });
}

}  // namespace
