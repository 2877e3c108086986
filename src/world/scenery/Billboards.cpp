/*
 * Turns flat pictures to the camera and strews them over a mesh. An area draws its places when
 * Count changes: Generate seeds the random numbers, picks a triangle by weight, then a point in
 * it, and keeps the result as a BillboardDummy. The triangles are read from the mesh at the first
 * draw. After that CheckAllBillboards copies the template to places near the camera and destroys
 * the copies that are far, so only the places last.
 */
#include "world/scenery/Billboards.h"

#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "foundation/start/Device.h"

DESCRIBE(BillboardUnit, Component) { FIELD(AdditionalHeight); }
DESCRIBE(BilboardLOD, Component) {}
DESCRIBE(BillboardArea, Component) {
  FIELD(Count);
  FIELD(AdditionalHeight);
  FIELD(Seed);
  FIELD(TemplateObj).Required();
}

// --- A single one ---

void BillboardUnit::Start() { _renderer = object.Find<Renderer>(); }

void BillboardUnit::Update() {
  const Ref<Camera> camera = Camera::Main();
  if (!camera || !_renderer || !_renderer->IsVisible()) return;
  object.LookAt(camera->object.Position());
  const Vector3 angles = object.EulerAngles();
  // Half a turn brings the other side to the camera, so a yaw of 30 becomes 210; the pitch is
  // dropped to keep it upright.
  object.SetEulerAngles({0, angles.y + 180, angles.z});
}

void BilboardLOD::Update() {
  if (!TPSCamera::instance) return;
  const Vector3 camera = TPSCamera::instance->object.Position();
  // Aiming at its own height keeps it from tilting.
  object.LookAt({camera.x, object.Position().y, camera.z});
}

void BillboardDummy::Show(const SceneObject& templateObj) {
  const Ref<BillboardUnit> original = templateObj.Find<BillboardUnit>();
  unit = Copy(*original, {.parent = Parent.Get(), .position = Position + Vector3::Up * original->AdditionalHeight});
}

void BillboardDummy::Hide() {
  // The reference is emptied along with the copy, so Show may make a new one later.
  if (unit) Destroy(std::exchange(unit, nullptr)->object);
}

// --- An area ---

void BillboardArea::Init() {
  TriangleList.clear();
  maxRange = 0;
  const Ref<MeshRenderer> outline = object.Find<MeshRenderer>();
  if (!outline || !outline->mesh) return;
  const Mesh& mesh = *outline->mesh;
  // The farthest vertex from the mesh's origin, squared, tells how far the area spreads.
  for (const Vector3& vertex : mesh.vertices) maxRange = std::max(maxRange, vertex.SquaredLength());

  float sum = 0;
  for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
    const auto corner = [&](std::size_t number) { return mesh.vertices[mesh.triangles[i + number]]; };
    TriangleForBillboardArea triangle{{corner(0), corner(1), corner(2)}};
    triangle.Square = Dot(corner(1) - corner(0), corner(2) - corner(0));
    sum += triangle.Square;
    TriangleList.push_back(triangle);
  }
  // There are no shares of zero; the empty list makes GetRandomTriangle return none.
  if (sum == 0) return TriangleList.clear();
  float left = 1;
  for (TriangleForBillboardArea& triangle : TriangleList) left -= triangle.Weight = triangle.Square / sum;
  // What rounding left over goes to the last triangle, so that the weights add up to 1.
  TriangleList.back().Weight += left;
}

const TriangleForBillboardArea* BillboardArea::GetRandomTriangle() {
  if (TriangleList.empty()) Init();
  float drawn = _random.Value();
  for (const TriangleForBillboardArea& triangle : TriangleList) {
    // With weights 0.25 and 0.75, a draw of 0.6 passes the first, leaves 0.35 and takes the
    // second.
    if (drawn <= triangle.Weight) return &triangle;
    drawn -= triangle.Weight;
  }
  return nullptr;
}

Vector3 BillboardArea::GetRandomPointInTriangle(Vector3 a, Vector3 b, Vector3 c) {
  float u = _random.Value(), v = _random.Value();
  // A point in the far half of the parallelogram is folded back into the triangle: 0.8 and 0.6
  // become 0.2 and 0.4.
  if (u + v >= 1) u = 1 - u, v = 1 - v;
  return a + (b - a) * u + (c - a) * v;
}

void BillboardArea::Generate() {
  // Seeding comes before any draw. A place takes one number for its triangle and two for its
  // point, so another order or number of draws would move the scenery.
  _random.Seed(Seed);
  // Must come before the list is cleared, or the copies shown would stay with nobody to remove
  // them.
  ClearAll();
  billboardDummies.clear();
  for (int i = 0; i < Count; ++i)
    if (const TriangleForBillboardArea* triangle = GetRandomTriangle()) {
      const auto& [a, b, c] = triangle->Vertices;
      billboardDummies.push_back({object.Position() + GetRandomPointInTriangle(a, b, c), object});
    }
}

void BillboardArea::ClearAll() {
  for (BillboardDummy& dummy : billboardDummies) dummy.Hide();
}

/// Between the two distances nothing changes, so that none flickers at the edge.
void BillboardArea::CheckAllBillboards() {
  // That is 100 to show and about 110 to hide.
  constexpr float shownWithin = 10'000, hiddenBeyond = 12'000, margin = 13'000;  // squared
  const Ref<Camera> camera = Camera::Main();
  if (!camera || billboardDummies.empty() || Clock::FrameNumber() % 3 != frame) return;
  const Vector3 eye = camera->object.Position();
  if ((object.Position() - eye).SquaredLength() > 2 * maxRange + margin) return;
  for (BillboardDummy& dummy : billboardDummies) {
    const float distance = (dummy.Position - eye).SquaredLength();
    if (!dummy.unit && distance <= shownWithin) dummy.Show(*TemplateObj);
    else if (dummy.unit && distance > hiddenBeyond) dummy.Hide();
  }
}

void BillboardArea::Start() {
  SetEnabled(false);
  // Chance spreads the areas over three frames, so they do not all check their places in the same
  // one.
  frame = Random::Shared().Range(0, 3);
}

void BillboardArea::Update() {
  if (Device::isWeakDevice()) return SetEnabled(false);
  // Another Seed alone moves nothing until Count changes as well.
  if (Count != _count) {
    _count = Count;
    Generate();
  }
  CheckAllBillboards();
}
