/*
 * Turns what is built on a lot into lists of boxes in a masonry. Shapes go to the coarse lists by
 * material, trim and paint to the fine ones by sector type, both by way of Put, while solids are
 * kept apart from what is seen. Lots are small copies that point to the same masonry, which must
 * outlive them. Hiding buried faces comes last, since boxes added later are not compared. Models
 * of frail things are shared by all masonries and stay until the program ends.
 */
#include "content/scenes/city/Lot.h"

#include "content/picture/Build.h"
#include "content/world/Audio.h"
#include "engine/picture/BoxMesh.h"

namespace {

constexpr int faceCount = std::size(BoxMesh::faces);
constexpr uint8_t allFaces = (1 << faceCount) - 1;

// Bit n stands for BoxMesh::faces[n]. The direction must match an entry exactly; quarter turns
// keep it exact, as they only swap and negate components.
uint8_t FaceThatLooks(Vector3 way) { return 1 << (std::ranges::find(BoxMesh::faces, way) - BoxMesh::faces); }
uint8_t AllFacesBut(Vector3 way) { return allFaces ^ FaceThatLooks(way); }

/// Those faces of the box that the other one covers wholly.
uint8_t FacesBuriedIn(const Bounds& other, const Bounds& box) {
  constexpr float hair = 0.002f;
  const Bounds grown{other.center, other.extents + Vector3::One * hair};
  uint8_t buried = 0;
  for (int face = 0; face < faceCount; ++face) {
    const Vector3 way = BoxMesh::faces[face];
    const float depth = std::abs(Dot(box.extents, way));
    // The probe lies 0.004 outside the face, but the other box has grown by only 0.002. So a box
    // does not bury its own faces, nor those of a twin in the same place, while one that touches
    // it can. Two opposite corners suffice for the whole face.
    const Vector3 middle = box.center + way * (depth + 2 * hair), half = box.extents - way * Dot(box.extents, way);
    if (grown.Contains(middle - half) && grown.Contains(middle + half)) buried |= 1 << face;
  }
  return buried;
}

void HideFacesOf(Boxes& list, const Boxes& around) {
  for (std::size_t other = 0; other < around.boxes.size(); ++other) {
    if (std::popcount(around.hiddenFaces[other]) == faceCount - 1) continue;  // paint hides nothing
    // Grown by more than the probe's 0.004, so that boxes which merely touch are still compared.
    const Bounds reach{around.boxes[other].center, around.boxes[other].extents + Vector3::One * 0.01f};
    for (std::size_t i = 0; i < list.boxes.size(); ++i)
      if (std::abs(reach.center.x - list.boxes[i].center.x) < reach.extents.x + list.boxes[i].extents.x &&
          reach.Intersects(list.boxes[i]))
        list.hiddenFaces[i] |= FacesBuriedIn(around.boxes[other], list.boxes[i]);
  }
}

std::deque<FrailModel>& ModelsOfFrailThings() {
  // A deque leaves its elements where they are when it grows at the end, so the pointers in
  // FrailThing stay valid.
  static std::deque<FrailModel> models;
  return models;
}

/// Around the origin, where it is kept only if there is none like it yet.
const FrailModel& ModelOf(const std::function<void(const Lot&)>& build, int version) {
  // Pick goes by the place, so versions 0, 1 and 2 are built at x 0, 7 and 14 to differ. The
  // origin is taken off again below.
  const Vector3 origin{static_cast<float>(7 * version), CityPlan::kerb, 0};
  Masonry masonry;
  // `build` must use the lot it is given, unturned here. Only boxes and solids are taken over, not
  // fittings.
  build({masonry, origin});
  masonry.HideBuriedFaces();
  FrailModel made{.solids = masonry.solids};
  for (const auto& [material, list] : masonry.coarse) made.boxes.Append(list);
  for (const auto& [type, list] : masonry.fine) made.boxes.Append(list);
  for (std::vector<Bounds>* list : {&made.boxes.boxes, &made.solids})
    for (Bounds& box : *list) box.center -= origin;

  std::deque<FrailModel>& models = ModelsOfFrailThings();
  const auto isSame = [](const Bounds& a, const Bounds& b) { return a.center == b.center && a.extents == b.extents; };
  const auto known = std::ranges::find_if(models, [&](const FrailModel& model) {
    return model.boxes.paints == made.boxes.paints && std::ranges::equal(model.boxes.boxes, made.boxes.boxes, isSame) &&
           std::ranges::equal(model.solids, made.solids, isSame);
  });
  if (known != models.end()) return *known;
  made.name = Join("City/Frail/", models.size());
  return models.emplace_back(std::move(made));
}

}  // namespace

void Boxes::Append(const Boxes& others) {
  std::ranges::copy(others.boxes, std::back_inserter(boxes));
  std::ranges::copy(others.paints, std::back_inserter(paints));
  std::ranges::copy(others.hiddenFaces, std::back_inserter(hiddenFaces));
}

void Masonry::HideBuriedFaces() {
  Boxes always;
  for (const auto& [material, list] : coarse) always.Append(list);
  for (auto& [material, list] : coarse) HideFacesOf(list, always);
  for (auto& [type, list] : fine) {
    // Compared with a copy: a box that lost all faces but one during the pass would otherwise pass
    // for paint and hide nothing.
    HideFacesOf(list, Boxes(list));
    // Not the other way round: coarse boxes would show holes while the fine ones are not loaded.
    HideFacesOf(list, always);
  }
}

// --- Places ---

Lot Lot::At(Vector3 place, int quarters) const {
  // The step is taken in the old direction, before the turn is added. Negative quarters would
  // leave a negative remainder, which Turned ignores.
  Lot there = *this;
  there._origin += Turned(place);
  there._quarters = (_quarters + quarters) % 4;
  return there;
}

// Centred on this lot: three columns with a gap of 0.68 lie at -0.68, 0 and 0.68.
std::vector<Lot> Lot::Grid(int columns, int rows, Vector2 gap) const {
  std::vector<Lot> places;
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column)
      places.push_back(At({gap.x * (column - (columns - 1) / 2.0f), 0, gap.y * (row - (rows - 1) / 2.0f)}));
  return places;
}

Lot Lot::Near() const {
  Lot near = *this;
  near._trimmed = TypeOfSector::LowPriority;
  return near;
}

// Only x and z count, rounded, so lots that differ in height or turn get the same answer.
// Questions are 1000 apart in z, more than the city measures.
uint32_t Lot::Chance(int question) const {
  uint32_t mixed = static_cast<uint32_t>(Rounded(_origin.x)) * 0x9E3779B1u ^
                   static_cast<uint32_t>(Rounded(_origin.z) + 1000 * question) * 0x85EBCA77u;
  mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6Du;
  return mixed ^ mixed >> 13;
}

Vector3 Lot::Turned(Vector3 way) const {
  for (int i = 0; i < _quarters; ++i) way = {way.z, way.y, -way.x};
  return way;
}

// --- Boxes ---

Bounds Lot::Box(Vector3 foot, Vector3 size) const {
  // Extents must stay positive, so an odd turn swaps the sides instead of turning the size.
  if (_quarters % 2) std::swap(size.x, size.z);
  return {_origin + Turned({foot.x, foot.y + size.y / 2, foot.z}), size / 2};
}

void Lot::Put(Boxes& list, Vector3 foot, Vector3 size, const Color& color, uint8_t hiddenFaces) const {
  // On a lot at kerb height, 0.1, a foot at 0 is hidden, and one at 0.02 is not.
  if (_origin.y + foot.y < CityPlan::kerb + 0.01f) hiddenFaces |= FaceThatLooks({0, -1, 0});
  list.boxes.push_back(Box(foot, size));
  list.paints.push_back(color);
  list.hiddenFaces.push_back(hiddenFaces);
}

void Lot::Mass(Vector3 foot, Vector3 size, const Color& color, const char* material) const {
  Shape(foot, size, color, material);
  Solid(foot, size);
}

void Lot::Shape(Vector3 foot, Vector3 size, const Color& color, const char* material) const {
  Put(_masonry->coarse[material ? material : PatternOf(color)], foot, size, color);
}

void Lot::Cover(Vector3 middle, Vector2 size, const Color& color, int layer, const char* material) const {
  // The box is sunk by `depth`, and its top rises 0.02 with each layer, which keeps covers on each
  // other from sharing a plane.
  constexpr float depth = 0.2f, step = 0.02f;
  Shape({middle.x, middle.y - depth, middle.z}, {size.x, depth + step * static_cast<float>(layer), size.y}, color,
        material);
  const TypeSurface ground = SoftGround(color);
  if (ground != TypeSurface::None)
    At(middle).Fit([=](SceneObject& place) { AddSoftGround(place, {size.x, depth, size.y}, ground); });
}

void Lot::Beam(Vector3 from, Vector3 to, float thickness, const Color& color) const {
  // Bounds cannot slant, hence an object. The block is as long in z as the way, then tilted and
  // turned: up 3 and forward 4 gives length 5, tilted by about -37 degrees.
  const Vector3 way = to - from;
  const Block beam{
      .position = (from + to) / 2,
      .size = {thickness, thickness, way.Length()},
      .color = color,
      .turn = {Degrees(std::atan2(-way.y, std::hypot(way.x, way.z))), Degrees(std::atan2(way.x, way.z)), 0}};
  Fit([beam](SceneObject& place) { AddStatic(place, beam); });
}

void Lot::Marking(Vector3 middle, Vector2 size, const Color& color) const {
  Put(_masonry->fine[TypeOfSector::Ground], middle, {size.x, 0.02f, size.y}, color, AllFacesBut({0, 1, 0}));
}

void Lot::Trim(Vector3 foot, Vector3 size, const Color& color) const {
  Put(_masonry->fine[_trimmed], foot, size, color);
}

void Lot::Paint(Vector2 foot, Vector2 size, const Color& color, int coat) const {
  // Each coat's front lies further out: 0.035, 0.07, 0.105, or in steps of 0.015 on a near lot.
  const float thickness = (_trimmed == TypeOfSector::LowPriority ? 0.015f : 0.035f) * static_cast<float>(coat + 1);
  // Hidden faces are meant in world directions, so the front has to be turned with the lot.
  Put(_masonry->fine[_trimmed], {foot.x, foot.y, thickness / -2}, {size.x, size.y, thickness}, color,
      AllFacesBut(Turned({0, 0, -1})));
}

void Lot::Thing(Vector3 foot, Vector3 size, const Color& color) const {
  Detail(foot, size, color);
  Solid(foot, size);
}

void Lot::Frail(const std::function<void(const Lot&)>& build) const {
  constexpr int versions = 3;
  _masonry->frail.push_back(
      {_origin, 90.0f * static_cast<float>(_quarters), &ModelOf(build, static_cast<int>(Chance(7) % versions))});
}

void Lot::Floor(Vector2 size) const {
  _masonry->floors.push_back({_origin, 90.0f * static_cast<float>(_quarters), size});
}

// `add` runs later, when the scene is put together, so it must hold copies of what it needs.
void Lot::Fit(std::function<void(SceneObject&)> add) const {
  _masonry->fittings.push_back({_origin, 90.0f * static_cast<float>(_quarters), std::move(add)});
}

namespace City {

const std::deque<FrailModel>& FrailModels() { return ModelsOfFrailThings(); }

void Pave(const Lot& lot, const Color& color, const char* material) { lot.Cover({}, wholeLot, color, 0, material); }

void FromEachSide(const Lot& lot, const std::function<void(const Lot&)>& build) {
  for (int side = 0; side < 4; ++side) build(lot.At({}, side));
}

// With a size of 10 by 6, side 0 lies 3 before the middle and side 1 lies 5 to the left.
Lot Wall(const Lot& lot, Vector2 size, int side) {
  return lot.At({}, side).At({0, 0, (side % 2 ? size.x : size.y) / -2});
}

void ForEachWall(const Lot& lot, Vector2 size, const std::function<void(const Lot&, float)>& build) {
  for (int side = 0; side < 4; ++side) build(Wall(lot, size, side), side % 2 ? size.y : size.x);
}

// Each line is shortened by its width and shifted by half of that, so it leaves one corner to its
// neighbour and none is covered twice.
void Outline(const Lot& lot, Vector2 size, float width, const Color& color) {
  ForEachWall(lot, size, [&](const Lot& line, float length) {
    line.Marking({width / 2, 0, width / 2}, {length - width, width}, color);
  });
}

}  // namespace City
