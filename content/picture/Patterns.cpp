#define CONTENT_PACK START_PACK
#include "content/Builder.h"
#include "engine/picture/Material.h"

/// The fine blocks on the faces of a level. They lie in the world, not on the shape, so that all are equally large, and
/// are nearly white: the colour is the renderer's tint.
namespace {

constexpr int patternSize = 64;

/// From 0 to 1, the same for the same block.
float Grain(int x, int y) {
  uint32_t mixed = static_cast<uint32_t>(x) * 0x9E3779B1u ^ static_cast<uint32_t>(y) * 0x85EBCA77u;
  mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6Du;
  return static_cast<float>((mixed ^ mixed >> 13) & 0xff) / 255;
}

struct Pattern {
  const char* name;
  float blocksPerMetre;
  float (*brightness)(int x, int y);
};

constexpr Pattern patterns[] = {
    {"Grained", 4, [](int x, int y) { return 1 - 0.045f * Grain(x, y) - 0.03f * Grain(x / 4, y / 4 + 99); }},
    {"Grass", 5, [](int x, int y) { return 1 - 0.12f * Grain(x, y) - 0.08f * Grain(x / 4, y / 4 + 99); }},
    {"Leaves", 5, [](int x, int y) { return 1 - 0.12f * Grain(x, y) - 0.08f * Grain(x / 4, y / 4 + 99); }},
    {"Sand", 7, [](int x, int y) { return Grain(x, y) > 0.93f ? 0.87f : 1 - 0.06f * Grain(x / 2, y + 99); }},
    {"Planks", 20,
     [](int x, int y) {
       const int along = (x + y / 8 * 23) % patternSize;
       if (y % 8 == 0 || along == 0) return 0.78f;
       return 1 - 0.09f * Grain(0, y / 8) - 0.06f * Grain(along / 8, y);
     }},
    {"Bricks", 20,
     [](int x, int y) {
       const int along = (x + y / 8 % 2 * 8) % patternSize;
       return y % 8 == 0 || along % 16 == 0 ? 0.74f : 1 - 0.13f * Grain(along / 16, y / 8);
     }},
    {"Slabs", 16,
     [](int x, int y) {
       return x % 32 == 0 || y % 32 == 0 ? 0.86f
                                         : 1 - 0.05f * Grain(x / 32, y / 32) - 0.035f * Grain(x / 4, y / 4 + 99);
     }},
    {"Ribs", 8, [](int x, int y) { return (x % 2 ? 0.86f : 1) - 0.04f * Grain(x / 2, y / 4); }},
    {"Water", 3, [](int x, int y) { return Grain((x + y * 5) % patternSize / 4, y); }}};

void DrawPattern(Texture& texture, const Pattern& pattern) {
  texture.Resize(patternSize, patternSize);
  texture.isSmooth = std::string_view(pattern.name) == "Water";  // the rest is made of blocks
  texture.repeats = true;
  for (int y = 0; y < patternSize; ++y)
    for (int x = 0; x < patternSize; ++x) {
      const float grey = pattern.brightness(x, y);
      texture.SetPixel(x, y, {grey, grey, grey, 1});
    }
}

void LayOn(Material& material, const Pattern& pattern) {
  if (std::string_view(pattern.name) == "Water") material.shader = "Water";
  material.switches = {"WORLD_TEXTURE"};
  if (std::string_view(pattern.name) == "Leaves") material.switches.insert("LEAVES");  // they thin out near the eye
  material.textures["_MainTex"] = Resources::Load<Texture>(Join("Patterns/", pattern.name));
  material.textureScale = Vector2{1, 1} * (pattern.blocksPerMetre / patternSize);
  material.textureOffset = {0.0037f, 0.0037f};  // else a face that lies on the edge of a block flickers
}

}  // namespace

CONTENT_GROUP() {
  for (const Pattern& pattern : patterns) {
    content.AddAsset<Texture>(Join("Patterns/", pattern.name),
                              [&](Texture& texture) { DrawPattern(texture, pattern); });
    content.AddAsset<Material>(Join("Materials/", pattern.name), [&](Material& material) { LayOn(material, pattern); });
  }
}
