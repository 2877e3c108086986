/*
 * Measures the open city and the island: frames while crossing, the memory that remains after
 * crossings, streets with people and enemies, drawing by the processor, and ways found around
 * blocks. A benchmark stands the player in the map first, then brings about the state it wants and
 * steps frames of visitFrame. The cost of a part is found by comparison, against empty streets or
 * an earlier crossing, and totals over a second or over many ways are divided down to one.
 */
#include <malloc.h>

#include "benchmarks/Visit.h"
#include "content/scenes/city/Plan.h"
#include "engine/navigation/Pathfinder.h"
#include "engine/picture/Picture.h"
#include "foundation/runtime/PoolManager.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/street/EnemyBehavior.h"
#include "world/city/ParametersLevel.h"

namespace {

/// Up one street and down another at 40 m/s. Answers the milliseconds of each frame.
std::vector<double> CrossTheCity() {
  std::vector<double> frames;
  for (const float way : {1.0f, -1.0f})
    for (float z = CityPlan::Street(0); z < CityPlan::Street(CityPlan::blocks); z += 40 * visitFrame) {
      // Multiplying by -1 turns both x and z round, so the way back runs down the opposite street;
      // the small height is added afterwards and keeps its sign.
      GameController::instance->myPlayer->SetPosition(Vector3{CityPlan::Street(5), 0, z} * way + Vector3::Up * 0.02f);
      frames.push_back(MillisecondsOnce([] { Frame::Step(visitFrame); }));
    }
  return frames;
}

double MegabytesAfterCrossings(int count) {
  for (int i = 0; i < count; ++i) CrossTheCity();
  // Bytes in use on the heap and in blocks mapped on their own, so memory that malloc keeps after
  // a free does not count.
  const struct mallinfo2 heap = mallinfo2();
  return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
}

/// What 30 street enemies take, whom he has provoked from there.
double FrameOfAFight(Vector3 place) {
  const auto play = [](int seconds) {
    for (int i = 0; i < seconds * 60; ++i) Frame::Step(visitFrame);
  };
  StandInTheMap();
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  player.object.SetPosition(place);
  player.SetMaxHealth(1'000'000);
  player.FullHealthAndArmor();
  MobSpawner& spawner = *Scenes::Find<MobSpawner>();
  // The streets are to be empty at first: that second is the baseline which is taken off at the
  // end.
  spawner.mostEnemies = 0;
  spawner.goneBeyond = 0;
  play(5);
  const double empty = Milliseconds([&] { play(1); });

  spawner.mostEnemies = 30;
  spawner.goneBeyond = 1000;
  for (const Ref<EnemyBehavior>& body : spawner.bodies)
    PoolManager::instance->AddNewPoolRec(body->object.name, body->object, 30, false);
  play(12);
  if (spawner.enemies.size() != 30) throw std::runtime_error("the streets have not filled");
  for (const Ref<EnemyBehavior>& enemy : spawner.enemies) enemy->GiveDmgs();
  // Seconds of 150 and 120 ms would give (150 - 120) / 60 = 0.5 ms a frame for the enemies.
  return (Milliseconds([&] { play(1); }) - empty) / 60;
}

}  // namespace

/// Each frame counts with the best of three crossings, so that other programs on the machine do not.
BENCH("the longest frame of crossing the city at 40 m/s, without drawing", "ms", 2.5) {
  StandInTheMap();
  std::vector<double> best = CrossTheCity();
  // Works frame by frame: the loops in CrossTheCity run alike each time, so frame n lies at the
  // same place in all three crossings and the lists are equally long.
  for (int i = 0; i < 2; ++i)
    std::ranges::transform(best, CrossTheCity(), best.begin(), [](double a, double b) { return std::min(a, b); });
  return std::ranges::max(best);
}

BENCH("memory after the tenth crossing of the city, above that after the second", "%", 5) {
  StandInTheMap();
  const double second = MegabytesAfterCrossings(2);
  // Eight more crossings follow the first two, ten in all; 200 MB growing to 206 would give 3.
  return 100 * (MegabytesAfterCrossings(8) / second - 1);
}

BENCH("memory after ten crossings of the city", "MB", 400) {
  StandInTheMap();
  return MegabytesAfterCrossings(10);
}

BENCH("a frame of a street of the city full of people, without drawing", "ms", 1.2) {
  StandInTheMap();
  const auto play = [] {
    for (int i = 0; i < 60; ++i) Frame::Step(visitFrame);
  };
  for (int second = 0; second < 10; ++second) play();  // until they have come
  return Milliseconds(play) / 60;
}

BENCH("memory of the program in a drawn street of the city", "MB", 300) {
  StandInTheMap();
  // Held until the body ends, so that the window is there while the frames are stepped and the
  // memory is read.
  const auto window = PictureWindow::Offscreen(1280, 720);
  for (int i = 0; i < 60; ++i) Frame::Step(visitFrame);
  return OwnMegabytes();
}

BENCH("a frame of the island at 1280 x 720, drawn by the processor", "ms", 50) {
  StandInTheMap("pvp1_island");
  return DrawnFrame();
}
BENCH("a frame of a street of the city at 1280 x 720, drawn by the processor", "ms", 55) {
  StandInTheMap();
  return DrawnFrame();
}
BENCH("a street of the city in the plainest picture, drawn by the processor", "ms", 45) {
  StandInTheMap();
  return DrawnFrame(0);
}
BENCH("a street of the city in the finest picture, drawn by the processor", "ms", 90) {
  StandInTheMap();
  return DrawnFrame(2);
}

BENCH("the same street of the city", "draw calls", 300) {
  StandInTheMap();
  const auto window = PictureWindow::Offscreen(1280, 720);
  Frame::Step(visitFrame);
  return Picture::DrawCalls();
}

BENCH("30 street enemies, the armed ones in a fight, a frame", "ms", 1) {
  return FrameOfAFight({CityPlan::Street(2), 0.1f, CityPlan::Street(3)});
}
BENCH("the same below a roof that they cannot get onto", "ms", 1) { return FrameOfAFight({-39, 20.5f, -165.5f}); }

BENCH("a way of 100 m around a block", "ms", 0.2) {
  constexpr int ways = CityPlan::blocks * CityPlan::blocks;
  StandInTheMap();
  FoundPath path;
  const auto aroundEveryBlock = [&] {
    for (int i = 0; i < ways; ++i) {
      // Quotient and remainder name the block: with 10 blocks a side, i = 37 would be 3 and 7. The
      // way leads from the first corner to the third.
      const auto corners = CityPlan::WalkAround(i / CityPlan::blocks, i % CityPlan::blocks);
      if (!Pathfinder::FindPath(corners[0], corners[2], Pathfinder::Walkable, path))
        throw std::runtime_error("no way leads around a block");
    }
  };
  return Milliseconds(aroundEveryBlock) / ways;
}
