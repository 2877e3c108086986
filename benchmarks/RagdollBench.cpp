/*
 * Times physics steps of six ragdolls that are pushed to and fro on wide ground. Each run pushes
 * every doll once and then makes 25 steps, by whose number the time is divided.
 */
#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "combatants/health/RagdollController.h"
#include "engine/Frame.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"

BENCH("six ragdolls that tumble over the ground, per step", "ms", 0.6) {
  constexpr int steps = 25;
  BuiltContent::MountAll();
  SceneObject& ground = SceneObject::Create("ground");
  // A box 2 high with its centre at -1 has its top at 0, the height at which the dolls are placed.
  ground.SetPosition({0, -1, 0});
  ground.Add<BoxCollider>().SetSize({1000, 2, 1000});
  std::vector<Ref<RagdollController>> dolls;
  for (int i = 0; i < 6; ++i) {
    SceneObject& doll = Copy(*Resources::Load<SceneObject>("Effects/Ragdoll"), {.position = Vector3(i * 3.0f, 0, 0)});
    dolls.push_back(doll.Find<RagdollController>());
  }
  // The sign flips before each use, so the first push is -10 and the next 10.
  float push = 10;
  return Milliseconds([&] {
           push = -push;  // so that they never fall asleep
           for (const Ref<RagdollController>& doll : dolls) doll->chestRigidBody->Push({0, 4, push}, PushKind::Impulse);
           for (int step = 0; step < steps; ++step) Frame::Step(Clock::PhysicsStep);
         }) /
         steps;
}
