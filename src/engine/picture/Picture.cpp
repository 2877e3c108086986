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

void DrawShadows(const Camera& camera) {
  const float reach = Screen::QualityLevel() > 1 ? 45 : 20;  // metres around what the camera looks at
  constexpr float depth = 200;                               // towers outside the view still throw shadows into it
  const Quaternion turn = Quaternion::Look(Light::SunDirection());
  Vector3 center = turn.Inverse() * (camera.object.Position() + camera.object.Forward() * (reach * 0.7f));
  // In whole pixels of the map, or the shadows' edges crawl while the camera moves.
  const float pixel = 2 * reach / Painter::shadowMapSize;
  center = {std::floor(center.x / pixel) * pixel, std::floor(center.y / pixel) * pixel, center.z};

  Matrix projection;
  projection[0] = projection[5] = 1 / reach;
  projection[10] = 1 / depth;
  const Matrix worldToClip = projection * Matrix::Pose(turn * center, turn).Inverse();
  list.BeginShadows(turn * center, turn);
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
