#include "engine/picture/Picture.h"

#include "engine/core/Failures.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Visibility.h"
#include "engine/picture/gpu/Painter.h"
#include "engine/picture/gpu/PictureWindow.h"

namespace {

thread_local int drawCalls = 0;
thread_local DrawList list;
thread_local std::unique_ptr<Painter> painter;
thread_local int painterWindow = 0;

Painter* PainterOfThisWindow() {
  if (!PictureWindow::Current()) return nullptr;
  if (std::exchange(painterWindow, PictureWindow::Number()) != PictureWindow::Number()) {
    painter.reset();
    painter = std::make_unique<Painter>();
  }
  return painter.get();
}

/// What lies that far around a place, as the sun sees it. The rows and columns of the map follow the axes of the world,
/// as most edges do that throw shadows: those across it are jagged.
Matrix SeenFromSun(Vector3 center, float reach, float depth) {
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
  constexpr float pixel = 2.0f / Painter::shadowMapSize;
  const Vector3 middle = map.TransformPoint(center);
  map[12] = -std::floor(middle.x / pixel) * pixel;
  map[13] = -std::floor(middle.y / pixel) * pixel;
  map[14] = -middle.z;
  return map;
}

void DrawShadows(const Camera& camera) {
  const float reach = Screen::QualityLevel() > 1 ? 45 : 20;  // metres around what the camera looks at
  constexpr float depth = 200;                               // towers outside the view still throw shadows into it
  const Vector3 center = camera.object.Position() + camera.object.Forward() * (reach * 0.7f);
  const Matrix worldToClip = SeenFromSun(center, reach, depth);
  list.BeginShadows(center, Quaternion::Look(Light::SunDirection()));
  Visibility::CollectShadows(Frustum(worldToClip), camera.layers, list);
  painter->DrawShadows(list, worldToClip);
}

void LookThroughCameras(Painter* here) {
  Visibility::Begin();
  const std::vector<Ref<Camera>> cameras = Camera::All();
  if (here) {
    here->Begin();
    const auto first = std::ranges::find(cameras, false, [](const auto& camera) { return camera->isOrthographic; });
    if (Screen::QualityLevel() > 0 && first != cameras.end()) DrawShadows(**first);
  }
  for (const Ref<Camera>& camera : cameras) {
    if (here) list.Begin(camera->object.Position(), camera->object.Rotation(), camera->isOrthographic);
    Visibility::Look(*camera, here ? &list : nullptr);
    if (here) Contain({camera.Get(), "Draw"}, [&] { here->Draw(list, *camera); });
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
