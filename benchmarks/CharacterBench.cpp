/*
 * Times whole frames of an arena in which 20 player characters walk in circles. EnterArena mounts
 * the content, loads the scene and places the characters; the benchmark then turns and moves each
 * of them before it steps the frame, and lets a second of this pass before it measures.
 */
#include <filesystem>

#include "benchmarks/Bench.h"
#include "combatants/PlayerBehavior.h"
#include "engine/Frame.h"
#include "engine/core/Content.h"
#include "engine/core/Pack.h"
#include "engine/core/Resources.h"
#include "engine/core/Scenes.h"
#include "match/GameController.h"

namespace {

/// All of them are moved by this device, which is dearer than what the others' copies cost.
std::vector<Ref<SceneObject>> EnterArena(int count) {
  // Found from the running program's own path, so the working directory does not matter.
  Resources::Mount(Pack::FromFile(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/game.pack"));
  Scenes::Load("pvp1_island");
  Frame::Step(1 / 60.0f);
  std::vector<Ref<SceneObject>> characters;
  for (int i = 0; i < count; ++i) {
    SceneObject& character = Copy(*Resources::Load<SceneObject>("RealPlayer"));
    // Rows of five, 4 m apart: i = 7 stands at x = 0, z = -4.
    character.SetPosition({static_cast<float>(i % 5) * 4 - 8, 0.1f, static_cast<float>(i / 5) * 4 - 8});
    if (i == 0) GameController::instance->playerScript = character.Find<PlayerBehavior>();
    characters.push_back(character);
  }
  return characters;
}

BENCH("a match frame with 20 walking characters", "ms", 3) {
  const std::vector<Ref<SceneObject>> characters = EnterArena(20);
  const auto walkInCircles = [&] {
    for (const Ref<SceneObject>& character : characters) {
      // Three degrees a frame close a circle in 120 frames, about 10 m round at 5 m/s, so they
      // stay near where they began.
      character->Turn({0, 3, 0});
      character->Move(character->Forward() * (5 / 60.0f));
    }
    Frame::Step(1 / 60.0f);
  };
  for (int i = 0; i < 60; ++i) walkInCircles();
  return Milliseconds(walkInCircles);
}

}  // namespace
