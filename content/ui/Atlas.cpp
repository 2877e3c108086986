// Makes a texture and the atlas that tells where each picture lies in it. The two assets work out
// the places separately with PlacePictures, so it must give the same result both times, or names
// would point at the wrong pixels. Painting evaluates figures by their distance and fills lines in
// runs.
#define CONTENT_PACK START_PACK
#include "engine/widgets/Atlas.h"

#include "content/Builder.h"
#include "content/ui/Frames.h"
#include "content/ui/icons/Icons.h"

/// Draws icons and frames into the one picture that all windows share.
namespace {

constexpr float pixelsPerUnit = 2;  // sharp on screens of up to 1500 lines
constexpr int sheetWidth = 2048;    // as high, it holds some 380 icons
constexpr int gap = 2;

struct PlacedPicture {
  std::string name;
  FramePicture picture;
  int x, y, width, height;
};

/// Side by side on shelves.
std::vector<PlacedPicture> PlacePictures() {
  std::vector<PlacedPicture> placed;
  int x = gap, y = gap, shelf = 0;
  const auto place = [&](const std::string& name, const FramePicture& picture) {
    const int width = Rounded(picture.size.x * pixelsPerUnit), height = Rounded(picture.size.y * pixelsPerUnit);
    // A picture that doesn't fit starts a new shelf below the tallest of the last one. Icons are
    // 96 pixels wide and 98 apart, so 20 fit on a shelf.
    if (x + width + gap > sheetWidth) {
      x = gap;
      y += std::exchange(shelf, 0) + gap;
    }
    shelf = std::max(shelf, height);
    placed.push_back({name, picture, x, y, width, height});
    x += width + gap;
  };
  for (const auto& [name, figure] : Icons()) place(name, {{48, 48}, 0, {{figure}}});
  for (const auto& [name, frame] : Frames()) place(name, frame);
  return placed;
}

struct PixelRun {
  Color color{1, 1, 1, 0};
  int length = sheetWidth;
};

/// Far from all edges nothing changes, so one look at the figures serves many pixels of a line.
PixelRun RunAt(const FramePicture& picture, int x, int y) {
  const Vector2 place = Vector2{x + 0.5f, y + 0.5f} / pixelsPerUnit;
  PixelRun run;
  for (const Layer& layer : picture.layers) {
    // The soft edge is at least one pixel wide, which smooths hard figures. Distance is negative
    // inside, so cover is a half right on the edge.
    const float blur = std::max(layer.softness, 1 / pixelsPerUnit), distance = layer.figure.distance(place);
    const float cover = Clamp01(0.5f - distance / blur) * layer.color.a;
    const float alpha = cover + run.color.a * (1 - cover);
    if (alpha > 0) run.color = Lerp(run.color, layer.color, cover / alpha).WithAlpha(alpha);
    // A distance can't change faster than one moves. At 10 units from an edge with a blur of 0.5,
    // this gives 19.5 pixels and a run of 20. The 1 added below makes Paint advance even on an
    // edge.
    const float toEdge = std::clamp((std::abs(distance) - blur / 2) * pixelsPerUnit, 0.0f, float{sheetWidth});
    run.length = std::min(run.length, 1 + static_cast<int>(toEdge));
  }
  return run;
}

void Paint(Texture& sheet, const PlacedPicture& placed) {
  for (int y = 0; y < placed.height; ++y)
    for (int x = 0; x < placed.width;) {
      const PixelRun run = RunAt(placed.picture, x, y);
      const int end = std::min(x + run.length, placed.width);
      // Empty runs are jumped over, so those pixels keep what Resize left there.
      if (run.color.a == 0) x = end;
      for (; x < end; ++x) sheet.SetPixel(placed.x + x, placed.y + y, run.color);
    }
}

}  // namespace

ASSET(Texture, "Interface/Sheet") {
  const auto pictures = PlacePictures();
  int height = 0;
  for (const PlacedPicture& placed : pictures) height = std::max(height, placed.y + placed.height + gap);
  asset.Resize(sheetWidth, height);
  for (const PlacedPicture& placed : pictures) Paint(asset, placed);
}

ASSET(Atlas, "Interface/Atlas") {
  for (const auto& [name, picture, x, y, width, height] : PlacePictures()) {
    const float b = picture.border * pixelsPerUnit;
    const AtlasPart part{{float(x), float(y), float(width), float(height)}, {b, b, b, b}};
    // Icons and frames share one set of names, so a name used twice stops the build of the atlas.
    if (!asset.parts.try_emplace(name, part).second)
      throw std::runtime_error("\"" + name + "\" names both an icon and a frame");
  }
  // These are further names for parts already there, so they come after the loop; at() throws when
  // the icon is unknown.
  for (const auto& [name, icon] : OtherIconNames()) asset.parts.try_emplace(name, asset.parts.at(icon));
  asset.texture = Resources::Load<Texture>("Interface/Sheet");
  asset.pixelsPerUnit = pixelsPerUnit;
}
