/*
 * Checks on captured pictures that the coloured outline of other characters stays visible. Three
 * players join one room. Two of them are placed side by side at 5, 15 and 40 m from the third, who
 * looks at them by each daylight of the table. The share of each figure's height that shows the
 * outline colour is worked out inside the viewer's game, because the light is changed and the
 * picture captured only there.
 */
#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Surroundings.h"
#include "engine/picture/Texture.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "support/TourFighting.h"

namespace {

struct Daylight {
  const char* name;
  uint32_t zenith, horizon, skyLight, groundLight, sun;
  float intensity, height;
};
constexpr Daylight daylights[] = {
    {"sun", 0x3f8fe0, 0xbfe3f7, 0x8a96b4, 0xbfa896, 0xffffff, 0.7f, 48},
    {"dusk", 0x35386e, 0xf2a07a, 0x6b6f9c, 0x8a6f78, 0xff9d5c, 0.7f, 18},
    {"night", 0x0e1638, 0x2c4a86, 0x7f8cb8, 0x6f7f8a, 0xeaf2ff, 0.55f, 70},
};

// Changes only the game that runs it. The scene must have a Light, since the result of Find is
// used unchecked. The sun keeps its heading, and only its height and roll are set.
void LetThereBe(const Daylight& light) {
  Surroundings::Values& air = Surroundings::Now();
  air.zenith = Color::Hex(light.zenith);
  air.horizon = Color::Hex(light.horizon);
  air.skyLight = Color::Hex(light.skyLight);
  air.groundLight = Color::Hex(light.groundLight);
  Light& sun = *Scenes::Find<Light>();
  sun.color = Color::Hex(light.sun);
  sun.intensity = light.intensity;
  sun.object.SetEulerAngles({light.height, sun.object.EulerAngles().y, 0});
}

/// In how much of his height there is the colour of his outline.
float ShareOutlined(const std::string& name) {
  PlayerBehavior& player = CharacterOf(name);
  const Color line = player.playerOutlineShader()->GetRimColor();
  // The differences of the three channels are added up: 0.05 off in each makes 0.15 and still
  // counts, 0.1 in each makes 0.3 and does not.
  const auto isLine = [&](const Color& pixel) {
    return std::abs(pixel.r - line.r) + std::abs(pixel.g - line.g) + std::abs(pixel.b - line.b) < 0.2f;
  };
  Texture picture;
  PictureWindow::Current()->Capture(picture);
  const Camera& camera = *Camera::Main();
  const Vector3 feet = camera.WorldToScreen(player.object.Position());
  // Measured in pixels of the same picture, so the share can be compared between near and far.
  const float height = camera.WorldToScreen(player.object.Position() + Vector3::Up * 1.8f).y - feet.y;
  int rows = 0;
  // A row counts once, however many of its pixels match. The strip reaches a third of the height
  // to either side, 0.6 m for 1.8 m, so the strips of two figures 1.5 m apart do not overlap.
  for (float y = 0; y < height; ++y)
    for (float x = -height / 3; x < height / 3; ++x)
      if (isLine(picture.Pixel(Rounded(feet.x + x), Rounded(feet.y + y)))) {
        ++rows;
        break;
      }
  return static_cast<float>(rows) / height;
}

}  // namespace

/// Whoever comes into view is known at once, by day and night, near and far.
TOUR(FriendOrFoe) {
  const TourStart start{.scene = "pvp8_hospital", .room = "foe", .mode = TypeGame::TDM};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start), cleo = tour.Veteran(start);
  // Each player moves his own character, which exists only after the spawn.
  const auto stand = [](Player player, Vector3 place) {
    player.WaitForSpawn();
    player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place); });
  };
  constexpr Vector3 lawn{0, 0.1f, 60};
  for (const float distance : {5.0f, 15.0f, 40.0f}) {
    stand(ada, lawn);
    stand(bob, lawn + Vector3{3.4f, 0, distance});
    stand(cleo, lawn + Vector3{1.9f, 0, distance});
    tour.Wait(3);
    // They differ only in x while Ada looks along z, so she sees both from the side.
    bob.TurnTo(cleo);
    cleo.TurnTo(bob);
    ada.TurnTo(lawn + Vector3{1.8f, 1, distance});
    for (const Daylight& light : daylights) {
      ada.Read([&] { LetThereBe(light); });
      ada.Picture(Join(light.name, " ", distance));
      for (const std::string name : {"Bob", "Cleo"})
        EXPECT_GT(ada.Ask([&] { return ShareOutlined(name); }), 0.75f)
            << name << " at " << distance << " m, by " << light.name;
    }
  }
}
