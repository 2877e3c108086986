#include "content/backend/Posters.h"

#include "content/ui/Ui.h"
#include "engine/maths/Random.h"

namespace {

constexpr float halfWidth = 1000, halfHeight = 480;  // the tallest and the widest screens
constexpr float street = -250;

struct Sky {
  Color top, bottom;
  Color light;  // sun or moon
  Vector2 lightPlace;
  float lightSize;
  Color cloud;
};

struct Hero {
  float x;
  float size;
  Color skin, hair, shirt, trousers;
};

/// From its lower left corner.
void AddBlock(SceneObject& parent, Vector2 corner, Vector2 size, const Color& color) {
  AddFrame({parent, Rect{corner.x, corner.y, size.x, size.y}}, "plain", color);
}

void AddDisc(SceneObject& parent, const char* frame, Vector2 center, float size, const Color& color) {
  AddFrame({parent, Rect{center.x - size / 2, center.y - size / 2, size, size}}, frame, color);
}

void AddSky(SceneObject& poster, const Sky& sky, Random& random) {
  constexpr int bands = 60;
  constexpr float height = (halfHeight - street) / bands;
  for (int i = 0; i < bands; ++i)
    AddBlock(poster, {-halfWidth, street + i * height},
             {2 * halfWidth, height + 4},  // no gap shines through on small screens
             Lerp(sky.bottom, sky.top, i / (bands - 1.0f)));
  AddDisc(poster, "glow", sky.lightPlace, sky.lightSize * 4, sky.light.WithAlpha(0.45f));
  AddDisc(poster, "round", sky.lightPlace, sky.lightSize, sky.light);
  for (int i = 0; i < 6; ++i) {
    const Vector2 place{-900 + i * 330 + random.Range(-60.0f, 60.0f), random.Range(150.0f, 330.0f)};
    const float size = random.Range(0.7f, 1.3f);
    AddBlock(poster, place, Vector2{190, 26} * size, sky.cloud);
    AddBlock(poster, place + Vector2{34, 26} * size, Vector2{104, 22} * size, sky.cloud);
  }
}

void AddHouse(SceneObject& poster, float x, Vector2 size, const Color& wall, const Color& window, Random& random) {
  AddBlock(poster, {x, street}, size, wall);
  AddBlock(poster, {x - 5, street + size.y}, {size.x + 10, 12}, wall * Color{0.8f, 0.8f, 0.85f, 1});
  const int columns = static_cast<int>(size.x / 34), rows = static_cast<int>((size.y - 30) / 40);
  const float gap = (size.x - columns * 18) / (columns + 1);
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column)
      AddBlock(poster, {x + gap + column * (18 + gap), street + 36 + row * 40}, {18, 24},
               random.Value() < 0.6f ? window : wall * Color{0.72f, 0.74f, 0.82f, 1});
}

void AddSkyline(SceneObject& poster, const Color& haze, Random& random) {
  for (float x = -halfWidth; x < halfWidth;) {
    const Vector2 size{random.Range(60.0f, 120.0f), random.Range(170.0f, 400.0f)};
    AddBlock(poster, {x, street}, size, haze);
    if (random.Value() < 0.4f) AddBlock(poster, {x + size.x / 2 - 3, street + size.y}, {6, 44}, haze);
    x += size.x + random.Range(-6.0f, 24.0f);
  }
}

void AddTree(SceneObject& poster, float x, float size) {
  AddBlock(poster, {x - 8 * size, street}, {16 * size, 50 * size}, Palette::DarkWood);
  AddBlock(poster, {x - 42 * size, street + 44 * size}, {84 * size, 52 * size}, Palette::Leaf);
  AddBlock(poster, {x - 28 * size, street + 92 * size}, {56 * size, 34 * size}, Palette::Grass);
}

void AddPalm(SceneObject& poster, float x, float height) {
  for (int i = 0; i < 6; ++i)
    AddBlock(poster, {x + i * 5.0f, street + i * height / 6}, {20, height / 6 + 2},
             i % 2 ? Palette::Wood : Palette::DarkWood);
  const Vector2 top{x + 38, street + height};
  AddBlock(poster, top + Vector2{-90, 0}, {180, 20}, Palette::Leaf);
  AddBlock(poster, top + Vector2{-60, 18}, {120, 18}, Palette::Grass);
  AddBlock(poster, top + Vector2{-112, -22}, {44, 26}, Palette::Leaf);
  AddBlock(poster, top + Vector2{68, -22}, {44, 26}, Palette::Leaf);
}

/// Seen from the front, with the pistol raised.
void AddHero(SceneObject& poster, const Hero& hero) {
  const auto add = [&](float x, float y, float width, float height, const Color& color) {
    AddBlock(poster, {hero.x + x * hero.size, street - 8 + y * hero.size}, Vector2{width, height} * hero.size, color);
  };
  const Color shade{0.78f, 0.78f, 0.84f, 1};
  add(-46, -6, 92, 9, Palette::Ink.WithAlpha(0.25f));
  add(-27, 0, 25, 52, hero.trousers);
  add(2, 0, 25, 52, hero.trousers * shade);
  add(-29, 0, 28, 12, Palette::Ink);
  add(1, 0, 28, 12, Palette::Ink);
  add(-30, 50, 60, 58, hero.shirt);
  add(-30, 50, 60, 9, Palette::Ink.WithAlpha(0.6f));
  add(-50, 54, 19, 52, hero.shirt * shade);
  add(-50, 44, 19, 14, hero.skin);
  add(31, 86, 46, 19, hero.shirt * shade);
  add(74, 86, 15, 19, hero.skin);
  add(80, 100, 34, 13, Palette::Ink);
  add(80, 90, 11, 14, Palette::Ink);
  add(-29, 110, 58, 52, hero.skin);
  add(-32, 146, 64, 24, hero.hair);
  add(-32, 124, 10, 26, hero.hair);
  add(-14, 130, 10, 12, Palette::Ink);
  add(10, 130, 10, 12, Palette::Ink);
  add(-8, 117, 20, 5, hero.skin * Color{0.72f, 0.6f, 0.6f, 1});
}

void AddGround(SceneObject& poster, const Color& edge, const Color& ground) {
  AddBlock(poster, {-halfWidth, -halfHeight}, {2 * halfWidth, halfHeight + street}, ground);
  AddBlock(poster, {-halfWidth, street - 16}, {2 * halfWidth, 16}, edge);
}

void DrawCity(SceneObject& poster, const Sky& sky, const Color& haze, const std::vector<Color>& walls,
              const Color& window, Random& random) {
  AddSky(poster, sky, random);
  AddSkyline(poster, haze, random);
  int number = 0;
  for (float x = -halfWidth; x < halfWidth; ++number) {
    const Vector2 size{random.Range(110.0f, 190.0f), random.Range(110.0f, 270.0f)};
    AddHouse(poster, x, size, walls[number % walls.size()], window, random);
    if (number % 2) AddTree(poster, x + size.x + 26, random.Range(0.8f, 1.15f));
    x += size.x + (number % 2 ? 52 : 8);
  }
  AddGround(poster, Palette::Concrete * haze, Palette::Asphalt * Lerp(haze, Palette::White, 0.4f));
  for (float x = -halfWidth; x < halfWidth; x += 150)
    AddBlock(poster, {x, street - 120}, {84, 9}, Palette::White.WithAlpha(0.5f));
}

void DrawIsland(SceneObject& poster, Random& random) {
  AddSky(poster,
         {Palette::Blue, Color::Hex(0xbdeaff), Color::Hex(0xfff3c4), {-420, 270}, 120, Palette::White.WithAlpha(0.85f)},
         random);
  AddBlock(poster, {-halfWidth, street}, {2 * halfWidth, 92}, Palette::Water);
  for (int i = 0; i < 26; ++i)
    AddBlock(poster, {random.Range(-halfWidth, halfWidth), street + random.Range(30.0f, 82.0f)}, {54, 4},
             Palette::White.WithAlpha(0.45f));
  // A watchtower and two houses, as they stand in the first arena.
  AddBlock(poster, {-60, street}, {26, 330}, Palette::DarkWood);
  AddBlock(poster, {74, street}, {26, 330}, Palette::DarkWood);
  for (int i = 0; i < 7; ++i) AddBlock(poster, {-34, street + 24 + i * 44}, {108, 9}, Palette::Wood);
  AddBlock(poster, {-92, street + 326}, {224, 18}, Palette::Wood);
  AddBlock(poster, {-78, street + 344}, {196, 66}, Palette::Plaster);
  AddBlock(poster, {-34, street + 362}, {108, 34}, Palette::Ink.WithAlpha(0.75f));
  AddBlock(poster, {-98, street + 410}, {236, 26}, Palette::Red);
  AddHouse(poster, -470, {230, 130}, Palette::Plaster, Palette::WindowGlass, random);
  AddBlock(poster, {-484, street + 130}, {258, 26}, Palette::Red);
  AddHouse(poster, 300, {210, 112}, Palette::Cyan, Palette::WindowGlass, random);
  AddBlock(poster, {288, street + 112}, {234, 24}, Palette::DarkWood);
  AddPalm(poster, -690, 250);
  AddPalm(poster, -200, 180);
  AddPalm(poster, 580, 280);
  AddPalm(poster, 800, 200);
  AddGround(poster, Palette::Sand * Color{1.05f, 1.04f, 1, 1}, Palette::Sand * Color{0.94f, 0.92f, 0.88f, 1});
}

SceneObject& AddPoster(SceneObject& parent, const char* name) { return SceneObject::Create(name, &parent); }

}  // namespace

std::vector<Ref<SceneObject>> AddPosters(SceneObject& parent) {
  SceneObject& sunset = AddPoster(parent, "sunset");
  Random random(7);
  DrawCity(
      sunset,
      {Color::Hex(0x5a4fc4), Color::Hex(0xffb37a), Color::Hex(0xffe7a0), {300, 60}, 190, Color::Hex(0xffd9c2, 0.7f)},
      Color::Hex(0xa277b8), {Color::Hex(0xe0785c), Color::Hex(0xf0b46c), Color::Hex(0x8a6fc0), Color::Hex(0xd9925f)},
      Color::Hex(0xffefb0), random);
  AddHero(sunset, {-430, 1.75f, Palette::LightSkin, Palette::DarkWood, Palette::Blue, Palette::DarkStone});
  AddHero(sunset, {250, 1.45f, Palette::DarkSkin, Palette::Ink, Palette::Red, Palette::Card});

  SceneObject& island = AddPoster(parent, "island");
  DrawIsland(island, random);
  AddHero(island, {-360, 1.7f, Palette::DarkSkin, Palette::Ink, Palette::Yellow, Palette::Card});
  AddHero(island, {330, 1.5f, Palette::LightSkin, Palette::Orange, Palette::Green, Palette::DarkStone});

  SceneObject& night = AddPoster(parent, "night");
  DrawCity(
      night,
      {Color::Hex(0x141a3c), Color::Hex(0x3f5aa8), Color::Hex(0xf4f6ff), {-330, 270}, 100, Color::Hex(0x8fa4e0, 0.25f)},
      Color::Hex(0x2c3c78), {Color::Hex(0x34457f), Color::Hex(0x4a3f86), Color::Hex(0x2c5a86), Color::Hex(0x3a3a6c)},
      Color::Hex(0xffd66e), random);
  AddHero(night, {-250, 1.6f, Palette::LightSkin, Palette::Yellow, Palette::Violet, Palette::Ink});
  AddHero(night, {390, 1.75f, Palette::LightSkin, Palette::Ink, Palette::Orange, Palette::Card});

  return {island, sunset, night};
}
