/*
 * Lays flat strips around the feet of static boxes that are no triggers, once at the start. Start
 * gathers them into a single mesh, Surround adds up to four strips for a box, and HasFloorAt asks
 * the physics whether there is ground to darken. The shade fades through the alpha of the
 * vertices, from darkness at the box to 0 outside.
 */
#include "world/scenery/ContactShade.h"

#include <array>

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE(ContactShade, Component) {
  FIELD(width);
  FIELD(darkness);
}

namespace {

constexpr float lowestShaded = 0.4f;  // what is flatter is a floor itself
constexpr float floorTolerance = 0.12f;

bool HasFloorAt(Vector3 place) {
  // The ray starts 0.12 above and is 0.24 long, so a floor counts up to 0.12 higher or lower; it
  // may slope by about 8 degrees.
  const RayHit hit = Physics::CastRay(place + Vector3{0, floorTolerance, 0}, {0, -1, 0}, 2 * floorTolerance);
  return hit && hit.normal.y > 0.99f;
}

}  // namespace

void ContactShade::Start() {
  Mesh& mesh = Resources::Create<Mesh>();
  for (const Ref<BoxCollider>& box : object.FindAllBelow<BoxCollider>())
    if (const auto shown = box->object.Find<MeshRenderer>(); shown && shown->isStatic && !box->IsTrigger())
      Surround(*box, mesh);
  mesh.RecalculateBounds();
  mesh.Changed();

  MeshRenderer& renderer = SceneObject::Create("contact shade").Add<MeshRenderer>();
  renderer.object.SetParent(&object);
  renderer.mesh = mesh;
  renderer.materials = {Resources::Load<Material>("Materials/Shade")};
  renderer.castsShadow = false;
}

void ContactShade::Surround(const BoxCollider& box, Mesh& mesh) const {
  const Matrix& toWorld = box.object.ToWorld();
  const Vector3 x = toWorld.TransformDirection({0.5f, 0, 0}), z = toWorld.TransformDirection({0, 0, 0.5f});
  // Low boxes and those whose sides are not level get no shade.
  if (toWorld.TransformDirection({0, 1, 0}).y < lowestShaded || std::abs(x.y) + std::abs(z.y) > 0.01f) return;

  // Lifted a little, so that the strip does not lie in the same plane as the floor and flicker.
  const Vector3 foot = toWorld.TransformPoint({0, -0.5f, 0}) + Vector3{0, 0.015f, 0};
  // Small things get narrow shades: half sizes of 0.1 and 0.1 give 0.2 instead of the default
  // 0.55.
  const float reach = std::min(width, x.Length() + z.Length());
  const Vector3 outX = x.Normalized() * reach, outZ = z.Normalized() * reach;
  // The first corner comes again at the end, so that side + 1 closes the ring.
  constexpr std::array<Vector2, 5> corners{{{-1, -1}, {1, -1}, {1, 1}, {-1, 1}, {-1, -1}}};
  const auto inner = [&](Vector2 corner) { return foot + x * corner.x + z * corner.y; };
  const auto outer = [&](Vector2 corner) { return inner(corner) + outX * corner.x + outZ * corner.y; };
  for (std::size_t side = 0; side < 4; ++side) {
    const Vector2 from = corners[side], to = corners[side + 1];
    const auto isFloored = [&](float share) { return HasFloorAt(Lerp(outer(from), outer(to), share)); };
    // Floor is needed at two of three points along the outer edge.
    if (isFloored(0.1f) + isFloored(0.5f) + isFloored(0.9f) < 2) continue;
    mesh.AddQuad(outer(from), inner(from), inner(to), outer(to), {0, 0, 0, 0});
    // The quad's corners were added as outer, inner, inner, outer, so the third and second from
    // the end touch the box.
    mesh.colors.end()[-3].a = mesh.colors.end()[-2].a = darkness;
  }
}
