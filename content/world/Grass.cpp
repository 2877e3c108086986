/*
 * Scatters tufts over lawn-coloured ground and hands their places to a GrassSystem. AddGrass lays
 * a square grid of nodes over the meadow, and Sow fills each with positions and leans for green
 * and red tufts. Only then can MostAround tell how many tufts of a kind three by three nodes hold,
 * which AddKind uses as the size of its pool. The random seeds are constant, so the same level
 * gets the same grass each time.
 */
#include "content/world/Grass.h"

#include <cmath>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/picture/GroundView.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/picture/Material.h"
#include "world/scenery/CustomLod.h"
#include "world/scenery/GrassSystem.h"

namespace grass {

// In metres. The width of a tuft is also the step between the places that Sow tries.
constexpr float nodeWidth = 30, tuftWidth = 2;

/// Around the root of a tuft, upright, in bunches. The coordinates say how high a point is: the shader bends by it.
void AddBlades(Mesh& mesh, int bunches, float height, const Color& root, const Color& tip) {
  // Seeded with the number of bunches, so a shape is the same on every run, and changing the
  // number reshuffles all of it.
  Random random(bunches);
  for (int i = 0; i < bunches; ++i) {
    // Up to 1.2 from the root, while the next tuft is 2 away: neighbours overlap and no rows show.
    const Vector3 middle{random.Range(-0.6f, 0.6f) * tuftWidth, 0, random.Range(-0.6f, 0.6f) * tuftWidth};
    const float tallest = height * random.Range(0.6f, 1.0f), turn = random.Range(0.0f, 360.0f);
    const Color light = Lerp(tip, Palette::Yellow, random.Range(0.0f, 0.3f));
    // Three single triangles, 120 degrees apart and leaning outward. The middle one has 0.7 of the
    // height.
    for (int blade = 0; blade < 3; ++blade) {
      const Quaternion way = Quaternion::Euler(0, turn + 120.0f * static_cast<float>(blade), 0);
      const Vector3 foot = middle + way * Vector3{0, 0, 0.07f}, side = way * Vector3{0.06f, 0, 0},
                    top = foot + way * Vector3{0, tallest * (blade % 2 ? 0.7f : 1), 0.13f};
      // Taken before the new vertices go in, as the triangle counts from there.
      const auto first = static_cast<int32_t>(mesh.vertices.size());
      mesh.vertices.insert(mesh.vertices.end(), {foot - side, top, foot + side});
      mesh.colors.insert(mesh.colors.end(), {root, light, root});
      mesh.triangles.insert(mesh.triangles.end(), {first, first + 1, first + 2});
    }
  }
  mesh.normals.assign(mesh.vertices.size(), Vector3::Up);  // the light of the ground that it grows on
  for (const Vector3& vertex : mesh.vertices) mesh.uv.push_back({0, vertex.y});
  mesh.RecalculateBounds();
}

// The name leads to both the shape and the material, so the assets below have to be called after
// it. The pool starts at its full size and need not grow during play.
GrassSystem::GrassUnit AddKind(GrassSystem& system, const char* name, int count) {
  MeshRenderer& tuft = SceneObject::Create(name, &system.object).Add<MeshRenderer>();
  tuft.mesh = Resources::Load<Mesh>(Join("Grass/", name, "/Shape"));
  tuft.materials = {Resources::Load<Material>(Join("Grass/", name))};
  tuft.castsShadow = false;
  tuft.object.Add<CustomLod>().rens = {tuft};
  return {.grassObject = tuft.object, .grassMaterial = tuft.materials[0], .startPullSize = count, .maxPullSize = count};
}

/// Rises and falls from place to place, between 0 and 1.
float Lushness(Vector2 place) {
  // Two waves of about 33 and 27 metres, each bent by a slower one across it so that the patches
  // form no grid. The weights of 0.25 around 0.5 keep the sum within 0 and 1.
  return 0.5f + 0.25f * std::sin(0.19f * place.x + 1.7f * std::sin(0.07f * place.y)) +
         0.25f * std::sin(0.23f * place.y + 1.3f * std::sin(0.09f * place.x));
}

// Clearly green, and more yellowish than bluish. With green at 0.8, red has to be below 0.6, and
// blue below both red and 0.384.
bool IsLawn(const GroundView::Top& top) {
  const Color& c = top.color;
  return top.IsGround() && c.g > 0.7f && c.b < c.r && c.r < 0.75f * c.g && c.b < 0.48f * c.g;
}

/// Where a tuft could stand around there: the height, if all of it is lawn and about level.
std::optional<float> GroundFor(const GroundView& view, Vector2 place) {
  // Samples the middle and eight points around it, 0.9 away along the axes and 1.27 on the
  // diagonals. One that is no lawn, or differs by more than 0.25 in height, rules the place out.
  constexpr float reach = 0.45f * tuftWidth, steepest = 0.25f;
  const float height = view.At(place).height;
  for (const Vector2 way : {Vector2{0, 0}, {-1, -1}, {-1, 1}, {1, -1}, {1, 1}, {0, 1}, {0, -1}, {1, 0}, {-1, 0}}) {
    const GroundView::Top& top = view.At(place + way * reach);
    if (!IsLawn(top) || std::abs(top.height - height) > steepest) return std::nullopt;
  }
  return height;
}

bool GrowsAt(const Meadow& meadow, Vector2 place) {
  // The share is a threshold on Lushness: grass comes in whole patches instead of thinning out,
  // and covers only roughly that share. At 0 nothing grows.
  return meadow.ground.Contains(place) && Lushness(place) < meadow.share &&
         std::ranges::none_of(meadow.mown, [&](const Rect& lawn) { return lawn.Contains(place); });
}

void Sow(GrassSystem::Node& node, const Meadow& meadow, const GroundView& view, Random& random) {
  // From -14 to 14 in steps of 2 makes 15 by 15 places. Shifted by up to 0.5, a tuft still stays
  // inside its node, which reaches to 15.
  constexpr float most = (nodeWidth - tuftWidth) / 2;
  for (float z = -most; z <= most; z += tuftWidth)
    for (float x = -most; x <= most; x += tuftWidth) {
      // All four random numbers are drawn before any test, so mowing one lawn does not shift the
      // tufts elsewhere.
      const Vector2 place = node.pos + Vector2{x + random.Range(-0.5f, 0.5f), z + random.Range(-0.5f, 0.5f)};
      // Green tufts turn with the way they lean: no two stand alike.
      const Vector3 lean{random.Range(-0.04f, 0.04f), 1, random.Range(-0.04f, 0.04f)};
      if (!GrowsAt(meadow, place)) continue;
      const std::optional<float> height = GroundFor(view, place);
      if (!height) continue;
      // The same waves at 2.7 times the scale, which gives smaller red patches within the green.
      // Positions and leans are pushed in pairs and share an index.
      const bool isRed = Lushness(place * 2.7f) < 0.2f;
      (isRed ? node.redGrassPoses : node.greenGrassPoses).push_back({place.x, *height, place.y});
      (isRed ? node.redGrassUp : node.greenGrassUp).push_back(lean);
    }
}

/// Of the places in a node and the eight around it.
int MostAround(const GrassSystem& system, const std::vector<Vector3> GrassSystem::Node::* poses) {
  // Only inner nodes are counted. The surroundings of a node on the edge are part of those of its
  // inner neighbour, so nothing larger is missed, provided the grid is at least 3 wide.
  const int width = system._gridWidth;
  std::size_t most = 0;
  for (int y = 1; y < width - 1; ++y)
    for (int x = 1; x < width - 1; ++x) {
      std::size_t count = 0;
      for (const int row : {y - 1, y, y + 1})
        for (const int column : {x - 1, x, x + 1}) count += (system._nodes[column + row * width].*poses).size();
      most = std::max(most, count);
    }
  return static_cast<int>(most);
}

}  // namespace grass

void AddGrass(SceneObject& level, const Meadow& meadow) {
  using namespace grass;
  // Taken before any grass is added, so the view shows the bare ground.
  const GroundView view(level, meadow.ground);
  // The middle of the first node: for ground that starts at -200, this is -185.
  const Vector2 first = Vector2{meadow.ground.x, meadow.ground.y} + Vector2{nodeWidth, nodeWidth} / 2;
  GrassSystem& system = AddPlace(level, "grass", {first.x, 0, first.y}).Add<GrassSystem>();
  system._width = nodeWidth;
  // Square, after the longer side: 400 metres need 14 nodes, which cover 420. What lies beyond the
  // ground is dropped by GrowsAt.
  system._gridWidth = std::max(RoundedUp(std::max(meadow.ground.width, meadow.ground.height) / nodeWidth), 3);
  system._cullingDistance = 38;
  system._cullingDistanceMediumDevices = 16;
  Random random(1);
  // Row by row, as MostAround reads them: column + row * width.
  for (int y = 0; y < system._gridWidth; ++y)
    for (int x = 0; x < system._gridWidth; ++x) {
      GrassSystem::Node& node = system._nodes.emplace_back();
      node.id = {static_cast<float>(x), static_cast<float>(y)};
      node.pos = first + node.id * nodeWidth;
      Sow(node, meadow, view, random);
    }
  system._greenPixelGrass = AddKind(system, "Green", MostAround(system, &GrassSystem::Node::greenGrassPoses));
  system._redPixelGrass = AddKind(system, "Red", MostAround(system, &GrassSystem::Node::redGrassPoses));
}

ASSET(Mesh, "Grass/Green/Shape") {
  // The texture coordinates keep the upright heights, as they are written before the vertices are
  // turned below. That turn is a pure rotation about x, so the triangles still face the same way,
  // and the normals have to follow from up to forward.
  grass::AddBlades(asset, 20, 0.5f, Lerp(Palette::Grass, Palette::Leaf, 0.5f),
                   Lerp(Palette::Grass, Palette::White, 0.1f));
  // Its tufts look up along their z axis, from a point above the ground.
  for (Vector3& vertex : asset.vertices) vertex = {vertex.x, -vertex.z, vertex.y - 0.4f};
  std::ranges::fill(asset.normals, Vector3::Forward);
  asset.RecalculateBounds();
}
ASSET(Mesh, "Grass/Red/Shape") {
  grass::AddBlades(asset, 16, 0.6f, Lerp(Palette::Leaf, Palette::Red, 0.35f), Palette::Red);
}
ASSET(Material, "Grass/Green") {
  asset.shader = "Grass";
  asset.floats["_MaxDIstance"] = 30;
}
ASSET(Material, "Grass/Red") {
  asset.shader = "Grass";
  asset.floats["_MaxDIstance"] = 30;
}
