#include "world/scenery/ZAVShadowController.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE(ZAVShadowController, Component) {
  FIELD(step);
  FIELD(cone);
  FIELD(shadowMask);
  FIELD(maxYDistance);
  FIELD(recalculateTime);
  FIELD(shadowType);
}

namespace {

constexpr float aboveGround = 0.1f;

/// All shadows lie below one object, in the world and not below their vehicles.
thread_local Ref<SceneObject> shadowParent;

MeshRenderer& CreateShadow(const char* name, const char* material) {
  if (!shadowParent) shadowParent = SceneObject::Create("EntityShadows");
  MeshRenderer& shadow = SceneObject::Create(name, shadowParent.Get()).Add<MeshRenderer>();
  shadow.castsShadow = shadow.receivesShadow = false;
  shadow.mesh = Resources::Create<Mesh>();
  shadow.materials = {Resources::Load<Material>(material)};
  return shadow;
}

}  // namespace

void ZAVShadowController::TurnOnEntityShadow(bool value) {
  SetEnabled(value);
  object.SetActive(value);
}

void ZAVShadowController::Start() {
  oldPosVector = object.Position();
  shadowMask |= Layers::Mask({"Default", "Level", "dno", "collidePoint", "boat", "Walls", "FPSWeapon", "Streetlight"});
  switch (shadowType) {
    case ShadowType::TitanShadow:
      _shadow = CreateShadow("TitanShadow", "Materials/ZAVShadowTitan");
      break;
    case ShadowType::MotoShadow:
      _shadow = CreateShadow("MotoShadow", "Materials/ZAVShadowMoto");
      break;
    case ShadowType::CarShadow:
      if (PlayerBehavior::MyPlayer()) _shadow = CreateShadow("CarShadow", "Materials/ZAVShadowCar");
  }
}

void ZAVShadowController::OnEnable() {
  if (_shadow) _shadow->object.SetActive(true);
  StartRoutine(UpdateMesh());
}

void ZAVShadowController::OnDisable() {
  if (_shadow) _shadow->object.SetActive(false);
  StopAllRoutines();
}

void ZAVShadowController::OnDestroy() {
  if (_shadow) Destroy(_shadow->object);
}

/// Between two meshes the shadow moves with the vehicle.
void ZAVShadowController::Update() {
  delta = object.Position() - std::exchange(oldPosVector, object.Position());
  if (!_shadow) return;
  _shadow->object.Move(delta);
  if (const bool isWanted = Screen::QualityLevel() == 0; isWanted != _shadow->IsEnabled())
    _shadow->SetEnabled(isWanted);
}

Routine ZAVShadowController::UpdateMesh() {
  for (;;) {
    co_await EndOfFrame();
    if (!_shadow || !_shadow->IsEnabled() || cone == 0 || step == 0 || !IsOutdated() || !FitFan()) continue;
    Mesh& mesh = *_shadow->mesh;
    mesh.Clear();
    CastFan(mesh);
    Join(mesh);
    mesh.RecalculateBounds();
    mesh.RecalculateNormals();
    mesh.Changed();
    _shadow->object.SetPosition({});
    const Vector3 place = object.Position();
    _shadow->OwnMaterial().vectors["_PlayerPosition"] = {place.x, place.y, place.z, 1};
    _seenFrom = object.ToWorld();

    const bool isRising = delta.y * Clock::FrameTime() > maxYDistance / 4;
    co_await Seconds(isRising ? recalculateTime / 5 : recalculateTime);
  }
}

/// The ground under who stands still, or is out of sight, can wait.
bool ZAVShadowController::IsOutdated() const {
  if (_shadow->mesh->vertices.empty()) return true;
  return _shadow->IsVisible() && _seenFrom.m != object.ToWorld().m;
}

bool ZAVShadowController::FitFan() {
  if (cone % 2 != 0) ++cone;
  if (cone / step <= 1) step = cone / 2;
  if (cone % step == 0) return true;
  ++step;
  return false;
}

/// Row by row, from one side to the other. Cars and motorbikes are twice as long as wide.
void ZAVShadowController::CastFan(Mesh& mesh) const {
  const Vector3 down = object.Forward(), up = object.Up(), right = object.Right();
  const int stretch = shadowType == ShadowType::TitanShadow ? 1 : 2, rays = cone / step;
  for (int i = 0; i < rays; ++i)
    for (int j = 0; j < rays; ++j) {
      const auto aside = static_cast<float>(i * step - cone / 2), ahead = static_cast<float>(j * step - cone / 2);
      const Vector3 way =
          Quaternion::AngleAxis(aside, up) * down + Quaternion::AngleAxis(ahead * stretch, right) * down;
      const RayHit hit = Physics::CastRay(object.Position(), way, maxYDistance * 150, shadowMask);
      mesh.vertices.push_back(hit ? hit.point + Vector3::Up * aboveGround : Vector3());
      mesh.uv.push_back(Vector2{static_cast<float>(i), static_cast<float>(j)} / static_cast<float>(rays - 1));
    }
}

/// Where the ground falls off too steeply, the shadow has an edge.
void ZAVShadowController::Join(Mesh& mesh) const {
  const int rays = cone / step;
  const auto isNear = [&](int a, int b) { return std::abs(mesh.vertices[a].y - mesh.vertices[b].y) < maxYDistance; };
  for (int k = 0; k < rays * (rays - 1); ++k) {
    const int next = k + rays;
    if (!isNear(k, next)) continue;
    if ((k + 1) % rays != 0 && isNear(k, k + 1)) mesh.triangles.insert(mesh.triangles.end(), {k, next, k + 1});
    if (k % rays != 0 && isNear(k, next - 1)) mesh.triangles.insert(mesh.triangles.end(), {k, next - 1, next});
  }
}
