#define CONTENT_PACK "vehicles"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/world/Audio.h"
#include "engine/sound/AudioSource.h"

/// From which the players of a battle royale jump. It looks forward, and they sit at its origin.
TEMPLATE("vehicles/PlaneRAVLO") {
  const Block body[] = {{{0, 0, 0}, {3.2f, 3.2f, 15}, Palette::Snow},
                        {{0, 0.3f, 8.6f}, {2.6f, 2.2f, 2.4f}, Palette::Snow},
                        {{0, 1.1f, 7.6f}, {2.8f, 0.9f, 1.2f}, Palette::WindowGlass},
                        {{0, 0.7f, -9.5f}, {1.8f, 1.6f, 5}, Palette::Snow},
                        {{0, -0.9f, 0}, {3.3f, 0.5f, 15.2f}, Palette::Orange},
                        {{0, 1.5f, 1.5f}, {24, 0.4f, 3.2f}, Palette::White},
                        {{0, 1.6f, -11}, {8.4f, 0.3f, 1.9f}, Palette::White},
                        {{0, 3.2f, -11}, {0.35f, 3.6f, 2.1f}, Palette::Orange}};
  for (const Block& block : body) Add(root, block);
  for (const float x : {-7.5f, -4.0f, 4.0f, 7.5f}) {
    Add(root, {{x, 1.2f, 3.2f}, {1.1f, 1.1f, 2.6f}, Palette::DarkStone});
    Add(root, {{x, 1.2f, 4.6f}, {2.8f, 0.25f, 0.1f}, Palette::Ink});
  }
  AudioSource& engines = AddWorldSound(root, 400);
  engines.clip = Resources::Load<AudioClip>("Sounds/Vehicles/CargoPlane");
  engines.nearDistance = 40;
  engines.isLooping = engines.playsOnEnable = true;
}
