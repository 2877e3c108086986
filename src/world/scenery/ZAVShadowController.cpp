#include "world/scenery/ZAVShadowController.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE(ZAVShadowController, Component) {
  FIELD(step);
  FIELD(cone);
  FIELD(shadowMask);
  FIELD(maxYDistance);
  FIELD(recalculateTime);
  FIELD(shadowType);
  FIELD(size);
}

namespace {

constexpr float aboveGround = 0.1f, reach = 60;

/// All shadows lie below one object, in the world and not below their vehicles.
thread_local Ref<SceneObject> shadowParent;

MeshRenderer& CreateShadow(ShadowType type, Vector2 size) {
  const char* kind = type == ShadowType::TitanShadow ? "Titan" : type == ShadowType::CarShadow ? "Car" : "Moto";
  if (!shadowParent) shadowParent = SceneObject::Create("EntityShadows");
  MeshRenderer& shadow = SceneObject::Create(Join(kind, "Shadow"), shadowParent.Get()).Add<MeshRenderer>();
  shadow.castsShadow = shadow.receivesShadow = false;
  shadow.mesh = Resources::Create<Mesh>();
  shadow.materials = {Resources::Load<Material>(Join("Materials/ZAVShadow", kind))};
  Vector4& shape = shadow.OwnMaterial().vectors["_Size"];
  shape = {size.x / 2, size.y / 2, shape.z, shape.w};
  return shadow;
}

/// Of what looks straight down.
float Heading(const SceneObject& object) { return Degrees(std::atan2(object.Up().x, object.Up().z)); }

}  // namespace

void ZAVShadowController::TurnOnEntityShadow(bool value) {
  SetEnabled(value);
  object.SetActive(value);
}

void ZAVShadowController::Start() {
  shadowMask |= Layers::Mask({"Default", "Level", "dno", "collidePoint", "boat", "Walls", "FPSWeapon", "Streetlight"});
}

void ZAVShadowController::OnDestroy() {
  if (_shadow) Destroy(_shadow->object);
}

void ZAVShadowController::LateUpdate() {
  if (!IsWanted()) return Hide();
  if (!_shadow) _shadow = CreateShadow(shadowType, size);
  _shadow->object.SetActive(true);
  Follow();
  if (Clock::GameTime() >= _nextMesh && IsOutdated() && FitFan()) UpdateMesh();
}

bool ZAVShadowController::IsWanted() const {
  if (Screen::QualityLevel() > 0 || cone == 0 || step == 0) return false;
  const Ref<Camera> eye = Camera::Main();
  return eye && Distance(eye->object.Position(), object.Position()) < reach;
}

void ZAVShadowController::Hide() {
  if (_shadow) _shadow->object.SetActive(false);
}

/// Between two meshes the shadow moves and turns with the vehicle.
void ZAVShadowController::Follow() {
  const Quaternion turn = Quaternion::AngleAxis(Heading(object) - _heading, Vector3::Up);
  _shadow->object.SetPose(object.Position() - turn * _place, turn);
}

void ZAVShadowController::UpdateMesh() {
  Mesh& mesh = *_shadow->mesh;
  mesh.Clear();
  CastFan(mesh);
  Join(mesh);
  mesh.RecalculateBounds();
  mesh.RecalculateNormals();
  mesh.Changed();

  const bool isRising = object.Position().y - _place.y > maxYDistance / 4;
  _nextMesh = Clock::GameTime() + (isRising ? recalculateTime / 5 : recalculateTime);
  _place = object.Position();
  _heading = Heading(object);
  _shadow->object.SetPose({}, Quaternion::Identity);
  _shadow->OwnMaterial().vectors["_PlayerPosition"] = {_place.x, _place.y, _place.z, 1};
  _seenFrom = object.ToWorld();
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

/// Row by row, from one side to the other. Cars and motorbikes are twice as long as wide. The rays spread unevenly, so
/// each point tells how far beside the vehicle's middle, and ahead of it, it lies.
void ZAVShadowController::CastFan(Mesh& mesh) const {
  const Vector3 down = object.Forward(), up = object.Up(), right = object.Right();
  const Vector3 middle = object.Parent() ? object.Parent()->Position() : object.Position();
  const int stretch = shadowType == ShadowType::TitanShadow ? 1 : 2, rays = cone / step;
  for (int i = 0; i < rays; ++i)
    for (int j = 0; j < rays; ++j) {
      const auto aside = static_cast<float>(i * step - cone / 2), ahead = static_cast<float>(j * step - cone / 2);
      const Vector3 way =
          Quaternion::AngleAxis(aside, up) * down + Quaternion::AngleAxis(ahead * stretch, right) * down;
      const RayHit hit = Physics::CastRay(object.Position(), way, maxYDistance * 150, shadowMask);
      const Vector3 point = hit ? hit.point + Vector3::Up * aboveGround : object.Position();  // too high to be joined
      mesh.vertices.push_back(point);
      mesh.uv.push_back(Vector2{Dot(point - middle, right), Dot(point - middle, up)} + Vector2{0.5f, 0.5f});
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
