// Builds a cargo plane from plain coloured blocks and gives it the sound of its engines. Plane()
// only lists the blocks, 14 along the middle and 15 for each side, and the template adds them to
// its root one by one. The nose points along positive z.
#define CONTENT_PACK "vehicles"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/world/Audio.h"
#include "engine/sound/AudioSource.h"

namespace {

/// Most see it from above, for as long as they wait for their place to jump.
std::vector<Block> Plane() {
  using namespace Palette;
  // Trim is a little larger than what it covers, so that their faces never share a plane and
  // flicker: the orange belly is 3.3 wide on a hull of 3.2.
  std::vector<Block> blocks{{{0, 0, 0}, {3.2f, 2.8f, 15}, Snow},
                            {{0, 1.5f, -0.3f}, {2.2f, 0.5f, 14}, Metal},  // the roof, and a stripe along it
                            {{0, 1.55f, -0.3f}, {0.7f, 0.5f, 14.2f}, Orange},
                            {{0, -0.1f, 8.6f}, {2.6f, 2.2f, 2.4f}, Snow},
                            {{0, -0.2f, 9.9f}, {1.8f, 1.5f, 0.8f}, Orange},
                            {{0, 0.9f, 7.8f}, {2.7f, 0.8f, 1.5f}, WindowGlass},
                            {{0, 0.5f, -9.5f}, {1.9f, 1.7f, 5}, Snow},
                            {{0, -0.9f, 0}, {3.3f, 0.5f, 15.2f}, Orange},
                            {{0, 1.5f, 1.5f}, {24, 0.4f, 3.2f}, Snow},
                            {{0, 1.5f, -0.4f}, {19, 0.3f, 0.7f}, Stone},  // flaps
                            {{0, 1.6f, -11}, {8.4f, 0.3f, 1.9f}, Snow},
                            {{0, 1.6f, -12.1f}, {7.4f, 0.25f, 0.5f}, Stone},
                            {{0, 3.2f, -11}, {0.35f, 3.6f, 2.1f}, Orange},
                            {{0, 4, -11}, {0.4f, 0.7f, 2.15f}, White}};
  for (const float side : {-1.0f, 1.0f}) {
    // The tip ends at 11.2 + 0.9 = 12.1, just past the wing's own 12.
    blocks.push_back({{side * 11.2f, 1.5f, 1.5f}, {1.8f, 0.45f, 3.25f}, Orange});
    blocks.push_back({{side * 3.9f, 1.6f, -11}, {0.8f, 0.35f, 1.95f}, Orange});
    // Seven windows from 5.4 back to -5.4, evenly about the middle of the hull.
    for (int i = 0; i < 7; ++i)
      blocks.push_back({{side * 1.5f, 0.75f, 5.4f - 1.8f * static_cast<float>(i)}, {0.5f, 0.8f, 0.9f}, Cyan});
    // Propellers reach 1.4 to either side, so those at 4 and 7.5 keep 0.7 between them.
    for (const float out : {4.0f, 7.5f}) {
      blocks.push_back({{side * out, 1.3f, 2.8f}, {1.2f, 1.2f, 3.4f}, DarkStone});
      blocks.push_back({{side * out, 1.3f, 4.6f}, {0.7f, 0.7f, 0.5f}, Orange});
      blocks.push_back({{side * out, 1.3f, 4.6f}, {2.8f, 0.25f, 0.1f}, Ink});
    }
  }
  return blocks;
}

}  // namespace

/// From which the players of a battle royale jump. It looks forward, and they sit at its origin.
TEMPLATE("vehicles/PlaneRAVLO") {
  for (const Block& block : Plane()) Add(root, block);
  AudioSource& engines = AddWorldSound(root, 400);
  engines.clip = Resources::Load<AudioClip>("Sounds/Vehicles/CargoPlane");
  engines.nearDistance = 40;
  engines.isLooping = engines.playsOnEnable = true;
}
