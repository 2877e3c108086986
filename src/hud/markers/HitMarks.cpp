/*
 * Turns hits on the local player into marks that light up around the middle of the screen and
 * fade. ShowHit and ShowStartHit take an angle such as RotateDamage gives, choose their marks and
 * brighten them through Light. Light raises the alpha and starts the fade, and the end of that
 * fade clears `position`, which makes an arrow free for the next hit.
 */
#include "hud/markers/HitMarks.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Widget.h"
#include "hud/Showing.h"
#include "match/GameController.h"

DESCRIBE(MarkAnimation, Component) { FIELD(widget).Required(); }

DESCRIBE(HitMarks, Component) {
  FIELD(centralMark).Required();
  FIELD(marks);
  FIELD(arrowMarks);
  FIELD(MinAlpha_0_100);
  FIELD(MaxAlpha_0_100);
  FIELD(DurationSec);
  FIELD(maxDamage);
}

thread_local Ref<HitMarks> HitMarks::instance;

void MarkAnimation::Init(float duration) {
  // A fade left from an earlier hit would go on pulling the alpha down beside the new one, so it
  // is ended first.
  Tweens::KillAllOf(*widget);
  Tweens::Alpha(*widget, 0, duration).Target(widget).OnComplete(this, [this] { position.reset(); });
}

void MarkAnimation::Reset() {
  Tweens::KillAllOf(*widget);
  widget->color.a = 0;
  position.reset();
}

void MarkAnimation::Update() {
  if (position) widget->object.SetLocalEulerAngles({0, 0, -HitMarks::RotateDamage(*position)});
}

void HitMarks::Wake() {
  instance = this;
  MinAlpha_0_100 = std::abs(MinAlpha_0_100);
  MaxAlpha_0_100 = std::min(std::abs(MaxAlpha_0_100), 100);
  // std::clamp in CurrentSize needs a lower bound that is not above the upper one: 80 with a
  // maximum of 60 becomes 0.
  if (MinAlpha_0_100 >= 100 || MinAlpha_0_100 > MaxAlpha_0_100) MinAlpha_0_100 = 0;
  DurationSec = std::max(DurationSec, 0.5f);
}

void HitMarks::OnEnable() {
  ResetMark();
  centralMark->Reset();
}

float HitMarks::RotateDamage(Vector3 enemyPosition) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return 0;
  const Vector3 way = player->object.DirectionToLocal(enemyPosition - player->object.Position());
  return Degrees(std::atan2(way.x, way.z));
}

std::optional<float> HitMarks::RotateDamage(int enemyID) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const Ref<NetView> enemy = enemyID != 0 ? NetView::Find(enemyID) : nullptr;
  if (!player || !enemy) return std::nullopt;
  const Ref<TPSCamera> camera = GameController::instance->tpsCamera;
  const Ref<CameraModeControl> modes = CameraModeControl::instance;
  if (!camera || (modes && modes->mainCameraType == MainCameraType::FPSCamera))
    return RotateDamage(enemy->object.Position());

  // Here ahead is the way from the camera to the player, on the ground plane. A view of (0, 1) in
  // x and z and a way of (1, 0) give atan2(1, 0), so 90 degrees to the right.
  const Vector3 way = enemy->object.Position() - player->object.Position();
  const Vector3 view = player->object.Position() - camera->object.Position();
  return Degrees(std::atan2(way.x * view.z - way.z * view.x, way.x * view.x + way.z * view.z));
}

void HitMarks::ShowHit(std::optional<float> angle, float damage) {
  if (!angle || !std::isfinite(*angle)) return;
  const float degrees = Repeat(*angle, 360);
  centralMark->widget->object.SetLocalEulerAngles({0, 0, 180 - degrees});
  Light(*centralMark, damage);
  // Each sector is centred on its direction: 350 / 45 rounds to 8, and the remainder brings that
  // back to mark 0, ahead.
  Light(*marks.at(Rounded(degrees / 45) % 8), damage);
}

void HitMarks::ShowStartHit(std::optional<float> angle, float damage, Vector3 enemyPosition) {
  // A taken arrow is not reused before its fade ends. The angle is only checked here, since Update
  // works out the direction anew from `position`.
  const auto arrow = std::ranges::find_if(arrowMarks, [](const Ref<MarkAnimation>& mark) { return !mark->position; });
  if (!angle || !std::isfinite(*angle) || arrow == arrowMarks.end()) return;
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  (*arrow)->position = enemyPosition == Vector3::Zero && player ? player->object.Position() : enemyPosition;
  Light(**arrow, damage);
}

void HitMarks::Light(MarkAnimation& mark, float damage) const {
  mark.widget->color.a = CurrentSize(mark.widget->color.a + Share(damage, maxDamage));
  mark.Init(DurationSec);
}

float HitMarks::CurrentSize(float alpha) const {
  return std::clamp(alpha, MinAlpha_0_100 / 100.0f, MaxAlpha_0_100 / 100.0f);
}

void HitMarks::ResetMark() {
  for (const Ref<MarkAnimation>& mark : marks) mark->Reset();
  for (const Ref<MarkAnimation>& arrow : arrowMarks) arrow->Reset();
}
