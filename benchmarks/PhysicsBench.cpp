/*
 * Compares the engine's physics with Bullet used directly, and times character controllers and
 * trigger volumes. For the two comparisons the same boxes are built twice, as scene objects and as
 * Bullet objects, and both sides get the same task. The random scenes have fixed seeds, so that
 * their layout is the same on each run. They are built before the timing starts.
 */
#include <btBulletDynamicsCommon.h>

#include <deque>
#include <memory>

#include "benchmarks/Bench.h"
#include "engine/Frame.h"
#include "engine/core/Clock.h"
#include "engine/maths/Random.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"

namespace {

// The size is the full length of the edges, whereas Bullet's box shapes below take half of it.
BoxCollider& AddBox(Vector3 position, Vector3 size, SceneObject* parent = nullptr) {
  SceneObject& o = SceneObject::Create("box", parent);
  o.SetPosition(position);
  BoxCollider& box = o.Add<BoxCollider>();
  box.SetSize(size);
  return box;
}

struct Block {
  Vector3 center, size;
};

/// An island of 60 by 60 with 5,000 boxes: ground, walls, crates and stairs.
std::vector<Block> Island() {
  Random random(3);
  std::vector<Block> blocks;
  // 400 tiles with centres from -28.5 to 28.5, whose tops lie at height 0.
  for (int x = 0; x < 20; ++x)
    for (int z = 0; z < 20; ++z) blocks.push_back({{x * 3 - 28.5f, -0.5f, z * 3 - 28.5f}, {3, 1, 3}});
  while (blocks.size() < 5000) {
    // Braces evaluate their values from left to right, so the order of the draws, and with it the
    // island, is fixed by the seed.
    const Vector3 place{random.Range(-30.0f, 30.0f), random.Range(0.0f, 8.0f), random.Range(-30.0f, 30.0f)};
    const Vector3 size{random.Range(0.2f, 1.5f), random.Range(0.1f, 1.0f), random.Range(0.2f, 1.5f)};
    // Up to a height of 2.5 only about one box in five is kept, which leaves room near the ground.
    // Value() is drawn for these low ones alone.
    if (place.y > 2.5f || random.Value() < 0.2f) blocks.push_back({place, size});
  }
  return blocks;
}

BENCH("a ray through the query layer, against the same ray asked of the library below", "x", 1.3) {
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher(&configuration);
  btDbvtBroadphase broadphase;
  btCollisionWorld reference(&dispatcher, &broadphase, &configuration);
  std::vector<std::unique_ptr<btBoxShape>> shapes;
  std::vector<std::unique_ptr<btCollisionObject>> objects;
  for (const Block& b : Island()) {
    AddBox(b.center, b.size);
    shapes.push_back(std::make_unique<btBoxShape>(btVector3(b.size.x, b.size.y, b.size.z) / 2));
    objects.push_back(std::make_unique<btCollisionObject>());
    objects.back()->setCollisionShape(shapes.back().get());
    // Set before the object is added, as the world takes its bounds from the transform at that
    // moment.
    objects.back()->setWorldTransform(btTransform(btQuaternion::getIdentity(), {b.center.x, b.center.y, b.center.z}));
    reference.addCollisionObject(objects.back().get());
  }
  broadphase.optimize();

  Random random(5);
  std::vector<std::pair<Vector3, Vector3>> rays;
  for (int i = 0; i < 1000; ++i) {
    const Vector3 from{random.Range(-30.0f, 30.0f), random.Range(0.5f, 9.0f), random.Range(-30.0f, 30.0f)};
    // A point in the unit ball times 60 gives rays in all directions, up to 60 long.
    rays.emplace_back(from, from + random.InUnitBall() * 60);
  }
  // Both sides count into it, so that neither leaves its results unused.
  int hits = 0;
  return Ratio(
      [&] {
        for (const auto& [from, to] : rays) hits += bool(Physics::CastSegment(from, to));
      },
      [&] {
        for (const auto& [from, to] : rays) {
          const btVector3 a(from.x, from.y, from.z), b(to.x, to.y, to.z);
          btCollisionWorld::ClosestRayResultCallback nearest(a, b);
          reference.rayTest(a, b, nearest);
          hits += nearest.hasHit();
        }
      });
}

/// Both heaps are dropped anew for each run, and fall for three seconds.
BENCH("physics steps with 200 falling boxes, against the library below alone", "x", 1.2) {
  constexpr int steps = 150;
  // Eight layers of 25, each shifted by 0.1 against the one below, so that the columns are not
  // straight: box 37 starts at x = 3.1, y = 2.5, z = 3.
  const auto placeOf = [](int i) { return Vector3{i % 5 * 1.5f + i / 25 * 0.1f, 1 + i / 25 * 1.5f, i / 5 % 5 * 1.5f}; };
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher(&configuration);
  btDbvtBroadphase broadphase;
  btSequentialImpulseConstraintSolver solver;
  // These are half extents: a cube with edges of 1, and a ground of 100 by 1 by 100 like the one
  // from AddBox.
  btBoxShape cube({0.5f, 0.5f, 0.5f}), plain({50, 0.5f, 50});
  // The world holds pointers to the bodies, and a deque leaves its elements in place as it grows
  // at the end. Declared before the world, it also outlives it.
  std::deque<btRigidBody> solids;
  btDiscreteDynamicsWorld reference(&dispatcher, &broadphase, &solver, &configuration);
  reference.setGravity({0, -9.81f, 0});
  // A mass of 0 makes the ground static. It takes index 0, which is why box i is solids[i + 1]
  // below.
  reference.addRigidBody(&solids.emplace_back(0, nullptr, &plain));
  AddBox({}, {100, 1, 100});

  std::vector<RigidBody*> boxes;
  for (int i = 0; i < 200; ++i) {
    boxes.push_back(&AddBox(placeOf(i), Vector3::One).object.Add<RigidBody>());
    // A cube of mass 1 and edge 1 has an inertia of 1/6 about each axis.
    reference.addRigidBody(&solids.emplace_back(1, nullptr, &cube, btVector3(1, 1, 1) / 6));
    solids.back().setSleepingThresholds(0.1f, 0.2f);
    solids.back().setFriction(1);  // times the ground's
  }
  return Ratio(
      [&] {
        for (int i = 0; i < 200; ++i) {
          boxes[i]->object.SetPose(placeOf(i), Quaternion::Identity);
          boxes[i]->SetVelocity({});
          boxes[i]->SetAngularVelocity({});
        }
        for (int i = 0; i < steps; ++i) Frame::Step(Clock::PhysicsStep);
      },
      [&] {
        for (int i = 0; i < 200; ++i) {
          btRigidBody& box = solids[i + 1];
          box.setCenterOfMassTransform(
              btTransform(btQuaternion::getIdentity(), {placeOf(i).x, placeOf(i).y, placeOf(i).z}));
          box.setLinearVelocity({0, 0, 0});
          box.setAngularVelocity({0, 0, 0});
          // A body that fell asleep in the run before would otherwise hang where it was put.
          box.activate();
        }
        // With 0 as the most substeps, Bullet makes one step of just the given length and saves up
        // no time.
        for (int i = 0; i < steps; ++i) reference.stepSimulation(Clock::PhysicsStep, 0, Clock::PhysicsStep);
      });
}

BENCH("20 characters moved by their controllers on an island of 5,000 boxes, a frame", "ms", 0.5) {
  for (const Block& b : Island()) AddBox(b.center, b.size);
  Random random(9);
  std::vector<CharacterController*> characters;
  for (int i = 0; i < 20; ++i) {
    SceneObject& o = SceneObject::Create("character");
    o.SetPosition({random.Range(-25.0f, 25.0f), 0, random.Range(-25.0f, 25.0f)});
    o.Add<RigidBody>().SetKinematic(true);
    characters.push_back(&o.Add<CharacterController>());
    // Six boxes stacked 0.3 apart make the body; as children of the character they go where it
    // goes.
    for (int part = 0; part < 6; ++part) AddBox(o.Position() + Vector3{0, part * 0.3f, 0}, {0.4f, 0.3f, 0.4f}, &o);
  }
  Frame::Step(1 / 60.0f);
  int frame = 0;
  return Milliseconds([&] {
    ++frame;
    for (int i = 0; i < 20; ++i) {
      // The headings lie 18 degrees apart, which spreads 20 characters over the full circle, and
      // turn by one degree a frame.
      const Vector3 heading = Quaternion::Euler(0, i * 18 + frame * 1.0f, 0) * Vector3::Forward;
      // 5 metres a second, with a drop of 0.1 a frame while the character is in the air.
      characters[i]->Move(heading * (5 / 60.0f) - Vector3{0, characters[i]->IsGrounded() ? 0 : 0.1f, 0});
    }
    Physics::CastRay({}, Vector3::Up);  // takes over where they went
  });
}

BENCH("300 trigger volumes and 100 moving colliders, a physics step", "ms", 0.5) {
  Random random(11);
  for (int i = 0; i < 300; ++i)
    AddBox({random.Range(-50.0f, 50.0f), 0, random.Range(-50.0f, 50.0f)}, {4, 4, 4}).SetTrigger(true);
  std::vector<SceneObject*> movers;
  for (int i = 0; i < 100; ++i) {
    SceneObject& o = AddBox({random.Range(-50.0f, 50.0f), 0, random.Range(-50.0f, 50.0f)}, {1, 2, 1}).object;
    o.Add<RigidBody>().SetKinematic(true);
    movers.push_back(&o);
  }
  Frame::Step(Clock::PhysicsStep);
  int step = 0;
  return Milliseconds([&] {
    ++step;
    // Turning by 2 degrees a step closes a circle of 18 metres after 180 steps, so a mover stays
    // within about 6 metres of its start while it crosses the volumes there.
    for (int i = 0; i < 100; ++i) movers[i]->Move(Quaternion::Euler(0, i * 7 + step * 2.0f, 0) * Vector3{0, 0, 0.1f});
    Frame::Step(Clock::PhysicsStep);
  });
}

}  // namespace
