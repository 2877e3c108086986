#include "content/Builder.h"
#include "engine/picture/Material.h"

/// Walls with windows, which lie in the world as the patterns do: one window in four metres, four in the picture.
namespace {

constexpr int windowCell = 32;

Color Pane(int x, int y, const Color& glass) {
  const bool isGlint = (x + y) % windowCell < 5;
  const bool isDark = (x / windowCell + y / windowCell) % 2;
  return isGlint ? Lerp(glass, Color{}, 0.3f) : isDark ? glass * Color{0.86f, 0.88f, 0.92f, 1} : glass;
}

Color PunchedWall(int x, int y) {
  const int across = x % windowCell, up = y % windowCell;
  const auto isWithin = [&](int left, int bottom, int right, int top) {
    return left <= across && across < right && bottom <= up && up < top;
  };
  if (isWithin(8, 10, 15, 26) || isWithin(17, 10, 24, 26)) return Pane(x, y, Color::Hex(0x5b93cc));
  if (isWithin(7, 9, 25, 27) || isWithin(5, 8, 27, 10)) return {};
  return isWithin(5, 7, 27, 8) || up == 0 ? Color::Hex(0xbdbdc4) : Color::Hex(0xececec);
}

/// Floors and panes are nearly as bright: seen along the wall, they would run together into glaring stripes.
Color GlazedWall(int x, int y) {
  constexpr Color glass = Color::Hex(0x649fd4), frame = Color::Hex(0x8ba8c6);
  if (y % windowCell < 5) return y % windowCell == 4 ? frame : Color::Hex(0xa2b2c8);
  return x % 16 == 0 ? frame : Lerp(glass, Pane(x, y, glass), 0.6f);
}

}  // namespace

CONTENT_GROUP() {
  const std::pair<std::string, Color (*)(int, int)> facades[] = {{"Windows", PunchedWall}, {"Glazing", GlazedWall}};
  for (const auto& [name, paint] : facades) {
    content.AddAsset<Texture>("Patterns/" + name, [name, paint](Texture& texture) {
      texture.Resize(2 * windowCell, 2 * windowCell);
      texture.isSmooth = name == "Glazing";  // or its glints run in steps
      texture.repeats = true;
      for (int y = 0; y < texture.height; ++y)
        for (int x = 0; x < texture.width; ++x) texture.SetPixel(x, y, paint(x, y));
    });
    content.AddAsset<Material>("Materials/" + name, [name](Material& material) {
      material.switches = {"WORLD_TEXTURE"};
      material.textures["_MainTex"] = Resources::Load<Texture>("Patterns/" + name);
      material.textureScale = {1 / 8.0f, 1 / 8.0f};
    });
  }
}
