#include "engine/picture/Picture.h"

#include "engine/core/Failures.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Sight.h"
#include "engine/picture/Visibility.h"
#include "engine/picture/gpu/Painter.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "engine/picture/renderers/StaticGeometry.h"

namespace {

thread_local int drawCalls = 0;
thread_local DrawList list;
thread_local std::unique_ptr<Painter> painter;
thread_local int painterWindow = 0;

/// The shadows of what stands still, as they were drawn last. They reach farther than a frame needs, so that they last
/// while the camera moves.
struct StillShadows {
  struct Cause {
    Vector3 sun;
    float reach;
    uint32_t layers, geometry;
    bool operator==(const Cause&) const = default;
  };
  std::optional<Cause> cause;  // none before the first
  Matrix worldToClip;
};
thread_local StillShadows still;

Painter* PainterOfThisWindow() {
  if (!PictureWindow::Current()) return nullptr;
  if (std::exchange(painterWindow, PictureWindow::Number()) != PictureWindow::Number()) {
    still = {};
    painter.reset();
    painter = std::make_unique<Painter>();
  }
  return painter.get();
}

/// What lies that far around a place, as the sun sees it, on a map of that size. The rows and columns of the map follow
/// the axes of the world, as most edges do that throw shadows: those across it are jagged.
Matrix SeenFromSun(Vector3 center, float reach, int mapSize) {
  constexpr float depth = 200;  // towers outside the view still throw shadows into it
  const Vector3 sun = Light::SunDirection();
  const std::array way{sun.x, sun.y, sun.z};
  const int along =
      static_cast<int>(std::ranges::max_element(way, {}, [](float f) { return std::abs(f); }) - way.begin());
  int column = (along + 1) % 3, row = (along + 2) % 3;
  if (way[along] < 0) std::swap(column, row);  // or all would be seen mirrored

  Matrix map;
  map.m.fill(0);
  for (const auto& [axis, place] : {std::pair(column, 0), {row, 1}}) {
    map[4 * axis + place] = 1 / reach;
    map[4 * along + place] = -way[axis] / way[along] / reach;
  }
  map[4 * along + 2] = std::copysign(1 / depth, way[along]);
  map[15] = 1;
  // In whole pixels, or the shadows' edges crawl while the camera moves.
  const float pixel = 2.0f / mapSize;
  const Vector3 middle = map.TransformPoint(center);
  map[12] = -std::floor(middle.x / pixel) * pixel;
  map[13] = -std::floor(middle.y / pixel) * pixel;
  map[14] = -middle.z;
  return map;
}

/// Where the map of a frame begins on that of the StillShadows, in pixels along one axis.
int FirstPixel(const Matrix& worldToClip, int axis) {
  constexpr int size = Painter::shadowMapSize, stillSize = Painter::stillShadowMapSize;
  const float ahead = still.worldToClip[12 + axis] * stillSize / 2 - worldToClip[12 + axis] * size / 2;
  return static_cast<int>(std::lround(ahead)) + (stillSize - size) / 2;
}

bool IsOnStillShadows(const Matrix& worldToClip) {
  constexpr int room = Painter::stillShadowMapSize - Painter::shadowMapSize;
  const int column = FirstPixel(worldToClip, 0), row = FirstPixel(worldToClip, 1);
  return column >= 0 && column <= room && row >= 0 && row <= room &&
         std::abs(still.worldToClip[14] - worldToClip[14]) < 0.1f;
}

void DrawShadows(const Camera& camera) {
  const float reach = Screen::QualityLevel() > 1 ? 45 : 20;  // metres around what the camera looks at
  const Vector3 center = camera.object.Position() + camera.object.Forward() * (reach * 0.7f);
  const Vector3 sun = Light::SunDirection();
  Matrix worldToClip = SeenFromSun(center, reach, Painter::shadowMapSize);

  const StillShadows::Cause cause{sun, reach, camera.layers, StaticGeometry::Version()};
  if (still.cause != cause || !IsOnStillShadows(worldToClip)) {
    constexpr float share = static_cast<float>(Painter::stillShadowMapSize) / Painter::shadowMapSize;
    still = {cause, SeenFromSun(center, reach * share, Painter::stillShadowMapSize)};
    list.BeginShadows(center, Quaternion::Look(sun));
    StaticGeometry::Collect(Frustum(still.worldToClip), camera.layers, list);
    painter->DrawStillShadows(list, still.worldToClip);
  }

  worldToClip[14] = still.worldToClip[14];  // both measure depth from the same place
  list.BeginShadows(center, Quaternion::Look(sun));
  Visibility::CollectShadows(Frustum(worldToClip), camera.layers, list);
  painter->DrawShadows(list, worldToClip, FirstPixel(worldToClip, 0), FirstPixel(worldToClip, 1));
}

void LookThroughCameras(Painter* here) {
  Visibility::Begin();
  const std::vector<Ref<Camera>> cameras = Camera::All();
  if (here) {
    here->Begin();
    const auto first = std::ranges::find(cameras, false, [](const auto& camera) { return camera->isOrthographic; });
    if (Screen::QualityLevel() > 0 && first != cameras.end()) DrawShadows(**first);
    here->Clear();  // after the shadows, or the graphics library would go to this picture twice
  }
  for (const Ref<Camera>& camera : cameras) {
    Visibility::Look(*camera);
    if (!here) continue;
    const Sight sight(*camera);
    list.Begin(camera->object.Position(), camera->object.Rotation(), camera->isOrthographic);
    Visibility::CollectSeen(*camera, sight, list);
    Contain({camera.Get(), "Draw"}, [&] { here->Draw(list, *camera, sight); });
    for (const Ref<ImageEffect>& effect : camera->object.FindAll<ImageEffect>())
      if (effect->IsActive()) Contain({effect.Get(), "Redraw"}, [&] { effect->Redraw(*here); });
  }
  if (here) drawCalls = here->drawCalls;
}

}  // namespace

int Picture::DrawCalls() { return drawCalls; }

void Picture::Step() {
  const PictureWindow* window = PictureWindow::Current();
  LookThroughCameras(window && window->drawsEveryFrame ? PainterOfThisWindow() : nullptr);
  Visibility::End();
}

void Picture::Draw() { LookThroughCameras(PainterOfThisWindow()); }
