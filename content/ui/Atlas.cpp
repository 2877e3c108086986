#define CONTENT_PACK START_PACK
#include "engine/widgets/Atlas.h"

#include "content/Builder.h"
#include "content/ui/Frames.h"
#include "content/ui/icons/Icons.h"

/// Draws icons and frames into the one picture that all windows share.
namespace {

constexpr float pixelsPerUnit = 2;  // sharp on screens of up to 1500 lines
constexpr int sheetWidth = 1024;
constexpr int gap = 2;

class Sheet {
 public:
  void Add(const std::string& name, const FramePicture& frame) {
    const int width = static_cast<int>(frame.size.x * pixelsPerUnit),
              height = static_cast<int>(frame.size.y * pixelsPerUnit);
    if (_x + width + gap > sheetWidth) {
      _x = gap;
      _y += std::exchange(_shelf, 0) + gap;
    }
    _shelf = std::max(_shelf, height);
    _pixels.resize(std::max(_pixels.size(), std::size_t(_y + height + gap) * sheetWidth), Color{1, 1, 1, 0});
    for (int y = 0; y < height; ++y)
      for (int x = 0; x < width; ++x) _pixels[std::size_t(_y + y) * sheetWidth + _x + x] = ColorAt(frame, x, y);
    const float b = frame.border * pixelsPerUnit;
    parts[name] = {{float(_x), float(_y), float(width), float(height)}, {b, b, b, b}};
    _x += width + gap;
  }

  void Write(Texture& texture) const {
    texture.Resize(sheetWidth, static_cast<int>(_pixels.size()) / sheetWidth);
    for (int y = 0; y < texture.height; ++y)
      for (int x = 0; x < sheetWidth; ++x) texture.SetPixel(x, y, _pixels[std::size_t(y) * sheetWidth + x]);
  }

  std::map<std::string, AtlasPart> parts;

 private:
  static Color ColorAt(const FramePicture& frame, int x, int y) {
    const Vector2 place = Vector2{x + 0.5f, y + 0.5f} / pixelsPerUnit;
    Color color{1, 1, 1, 0};
    for (const Layer& layer : frame.layers) {
      const float blur = std::max(layer.softness, 1 / pixelsPerUnit);
      const float cover = Clamp01(0.5f - layer.figure.distance(place) / blur) * layer.color.a;
      const float alpha = cover + color.a * (1 - cover);
      if (alpha > 0) color = Lerp(color, layer.color, cover / alpha).WithAlpha(alpha);
    }
    return color;
  }

  std::vector<Color> _pixels;
  int _x = gap, _y = gap, _shelf = 0;
};

Sheet DrawSheet() {
  Sheet sheet;
  for (const auto& [name, figure] : Icons()) sheet.Add(name, {{48, 48}, 0, {{figure}}});
  for (const auto& [name, frame] : Frames()) sheet.Add(name, frame);
  return sheet;
}

}  // namespace

ASSET(Texture, "Interface/Sheet") { DrawSheet().Write(asset); }

ASSET(Atlas, "Interface/Atlas") {
  asset.parts = DrawSheet().parts;
  asset.texture = Resources::Load<Texture>("Interface/Sheet");
  asset.pixelsPerUnit = pixelsPerUnit;
}
