/*
 * Covers finished blocks with snow and makes it snow in a district. CoverWithSnow works on the
 * coarse boxes of a block, so it has to run after they have been added; later ones stay bare. It
 * whitens low grass, lays slabs on open tops and gives chimneys smoke instead. AddSnowfall is
 * independent of it and connects the flakes, the component that decides about them and the
 * district.
 */
#include "content/scenes/city/Snow.h"

#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/picture/Emitters.h"
#include "content/scenes/city/Lot.h"
#include "world/atmosphere/Snow.h"
#include "world/scenery/RenderHelpers.h"

namespace {

constexpr float thickness = 0.14f;

/// Counted at the corners: what a roof covers lies below all of them.
bool IsOpenToSky(const Bounds& box, const std::vector<Bounds>& all) {
  // Moves the corners inwards by 0.2 and a little more, so that a wall along the edge does not
  // count as cover. The caller skips boxes with an extent below 0.35, which keeps this positive.
  const Vector3 inside = (box.extents - Vector3::One * 0.2f) * 0.99f;
  int open = 0;
  for (const float x : {-1.0f, 1.0f})
    for (const float z : {-1.0f, 1.0f}) {
      // Just above the box's own top, so that it does not cover itself.
      const Vector3 corner = box.center + Vector3{x * inside.x, box.extents.y + 0.05f, z * inside.z};
      open += std::ranges::none_of(all, [&](const Bounds& other) {
        return std::abs(corner.x - other.center.x) < other.extents.x &&
               std::abs(corner.z - other.center.z) < other.extents.z && corner.y < other.Max().y;
      });
    }
  // Two open corners out of four are enough.
  return open > 1;
}

bool IsChimney(const Bounds& box, const Color& paint) { return paint == Palette::Brick && box.extents.x < 0.5f; }

/// It is there while its chimney is in view.
void AddChimneySmoke(SceneObject& top) {
  MeshRenderer& pot = Add(top, {{0, 0.1f, 0}, {0.5f, 0.4f, 0.5f}, Palette::DarkStone});
  Particles& smoke = AddRising(top, "smoke", "Smoke");
  smoke.rate = 1.6f;
  smoke.lifetime = {4, 6};
  smoke.speed = {0.7f, 1.1f};
  smoke.size = {0.5f, 0.8f};
  smoke.sizeAtEnd = 3;
  smoke.spread = 8;
  // Fades in and out, so that no puff appears or vanishes at once.
  smoke.colorOverLife = {Palette::Snow.WithAlpha(0), Palette::Snow.WithAlpha(0.5f), Palette::Snow.WithAlpha(0)};
  smoke.object.SetActive(false);
  pot.object.Add<OriolVisibility>().oriol = smoke.object;
}

}  // namespace

void City::CoverWithSnow(Masonry& block) {
  constexpr float lowest = 0.5f, narrowest = 0.35f;
  std::vector<Bounds> all;
  // Gathered from all materials beforehand, because a box may be covered by one of another
  // material.
  for (const auto& [material, list] : block.coarse) all.insert(all.end(), list.boxes.begin(), list.boxes.end());

  Boxes snow;
  for (auto& [material, list] : block.coarse)
    for (std::size_t i = 0; i < list.boxes.size(); ++i) {
      const Bounds& box = list.boxes[i];
      // What ends below 0.5 counts as ground: grass is repainted and the rest is left as it is.
      if (box.Max().y < lowest) {
        if (list.paints[i] == Palette::Grass) list.paints[i] = Palette::Snow;
        continue;
      }
      if (std::min(box.extents.x, box.extents.z) < narrowest || !IsOpenToSky(box, all)) continue;
      const Vector3 top{box.center.x, box.Max().y, box.center.z};
      if (IsChimney(box, list.paints[i])) {
        block.fittings.push_back({top, 0, AddChimneySmoke});
        continue;
      }
      // Centred on the top, so its lower half is sunk in. It juts out by 0.04 to keep its sides
      // off those of the box. The three lists belong together by index and must grow together.
      snow.boxes.push_back({top, {box.extents.x + 0.04f, thickness, box.extents.z + 0.04f}});
      snow.paints.push_back(Palette::Snow);
      snow.hiddenFaces.push_back(0);
    }
  // Added after the loop, since growing a list during it could move the box being read.
  block.coarse["Grained"].Append(snow);
}

void AddSnowfall(const char* district) {
  SceneObject& place = SceneObject::Create("snowfall");
  Particles& flakes = AddParticles(place, "flakes", "Smoke");
  flakes.object.SetActive(false);
  flakes.object.Add<SnowController>();
  flakes.rate = 170;
  // 170 a second that live for 7 seconds on average make 1190, just within this.
  flakes.most = 1200;
  flakes.lifetime = {6, 8};
  flakes.size = {0.1f, 0.22f};
  flakes.speed = {2.2f, 3.2f};
  flakes.spread = 12;
  flakes.radius = 24;
  flakes.isDisc = true;
  flakes.color = Palette::White;

  SnowEnabler& decision = SceneObject::Create("decision", &place).Add<SnowEnabler>();
  decision.particleObject = flakes.object;
  decision.timeCheck = 4;  // who leaves a house is soon in the snow again
  decision.snowProbality = 1;
  SnowyDistrict& snowy = place.Add<SnowyDistrict>();
  snowy.snow = decision;
  snowy.district = district;
}
