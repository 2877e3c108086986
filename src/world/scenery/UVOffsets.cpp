/*
 * Moves a mesh's texture coordinates from the rectangle it was authored in to another one of the
 * same layer. The manager finds packs by name, a tracker takes its pack in Start, and drivers call
 * SetIndex when their index changes. Coordinates are always worked out from CachedSharedMesh, the
 * untouched mesh, so repeated changes do not add up. Offsets, finished coordinates and shared
 * meshes are kept in the pack, where other trackers find them.
 */
#include "world/scenery/UVOffsets.h"

#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE_RECORD(UVRecord) {
  FIELD(X);
  FIELD(Y);
  FIELD(Width);
  FIELD(Height);
  FIELD(Angle);
}
DESCRIBE_RECORD(UVLayer) { FIELD(RecordsUV); }
DESCRIBE(UVOffsetList, Component) {
  FIELD(LayerUV1);
  FIELD(LayerUV2);
}
DESCRIBE(UVOffsetManager, Component) { FIELD(UVOffsetTempList); }
DESCRIBE(UVOffsetTracker, Component) {
  FIELD(PackName);
  FIELD(Index);
  FIELD(IsUseUV2);
  FIELD(IsCacheOnFirstCalc);
  FIELD(IsSharedMesh);
}
DESCRIBE(UVOffsetDriver, Component) {
  FIELD(Index);
  FIELD(IsUseUV2);
}
// Trackers is not described here, because Start replaces the list anyway.
DESCRIBE(UVOffsetAnimator, UVOffsetDriver) {}
DESCRIBE(UVOffsetArray, UVOffsetDriver) { FIELD(Trackers); }
DESCRIBE(SlideShow, Component) {
  FIELD(count);
  FIELD(seconds);
}

// --- The packs ---

thread_local Ref<UVOffsetManager> UVOffsetManager::_instance;

UVOffsetManager& UVOffsetManager::Instance() {
  if (!_instance) _instance = Scenes::Find<UVOffsetManager>();
  if (!_instance) {
    const Ref<UVOffsetManager> original = Resources::Load<UVOffsetManager>("UVChanger/ManagerUV");
    _instance = Copy(*original, {.name = original->object.name});
  }
  return *_instance;
}

void UVOffsetManager::Wake() {
  _instance = this;
  if (UVOffsetTempList.empty()) UVOffsetTempList = object.FindAllBelow<UVOffsetList>();
  if (PackDict.empty()) MakePackFromList();
}

void UVOffsetManager::MakePackFromList() {
  PackDict.clear();
  // Trackers know a pack by its name alone, so a second one of that name stops the loading instead
  // of being dropped silently.
  for (const Ref<UVOffsetList>& pack : UVOffsetTempList)
    if (!PackDict.emplace(pack->object.name, pack).second)
      throw std::runtime_error(Join("two packs of rectangles are called \"", pack->object.name, "\""));
}

// --- One mesh ---

void UVOffsetTracker::Start() {
  CheckMesh();
  UVOffsetManager& manager = UVOffsetManager::Instance();
  // The list may have gained packs since the manager woke, so it is read once more before the
  // search fails.
  if (!manager.PackDict.contains(PackName)) manager.MakePackFromList();
  const auto pack = manager.PackDict.find(PackName);
  if (pack == manager.PackDict.end())
    throw std::runtime_error(Join("there is no pack of rectangles \"", PackName, "\""));
  _pack = pack->second;
  SetIndex(Index, IsUseUV2);
}

void UVOffsetTracker::CheckMesh() {
  _meshFilter = object.Find<MeshRenderer>();
  if (!_meshFilter) return;
  if (const auto solid = object.Find<MeshCollider>(); solid && !_meshFilter->mesh) _meshFilter->mesh = solid->GetMesh();
  // Taken only once: later the renderer may hold a changed copy, which would spoil the offsets.
  if (!CachedSharedMesh) CachedSharedMesh = _meshFilter->mesh;
}

void UVOffsetTracker::SetIndex(int index, bool useSecondLayer) {
  // Both settings are stored before the checks, so a call that comes before Start is still applied
  // there.
  Index = index;
  IsUseUV2 = useSecondLayer;
  if (!_pack || !CachedSharedMesh || Layer().RecordsUV.empty()) return;
  // With four rectangles, 7 becomes 3 and -2 becomes 0.
  Index = std::clamp(index, 0, static_cast<int>(Layer().RecordsUV.size()) - 1);

  UVRecord& record = Layer().RecordsUV[Index];
  CurrentUV = record.UV.size() == CachedSharedMesh->vertices.size() ? record.UV : Remapped(record);
  if (CurrentUV.empty()) return;  // the mesh has no coordinates for that layer
  if (IsCacheOnFirstCalc) record.UV = CurrentUV;
  Mesh& mesh = CloneSharedMesh();
  // Either layer is written to the first set of coordinates; IsUseUV2 chooses which authored set
  // and which rectangles are read.
  mesh.uv = CurrentUV;
  mesh.Changed();
}

Mesh& UVOffsetTracker::CloneSharedMesh() {
  if (!IsSharedMesh) return _meshFilter->OwnMesh();
  // A reference into the pack, so the copy made below is there for the next tracker whose object
  // has this name.
  Ref<Mesh>& shared = _pack->SharedMeshes[object.name];
  if (!shared || shared->vertices.size() != CachedSharedMesh->vertices.size())
    shared = Resources::Copy(*CachedSharedMesh);
  _meshFilter->mesh = shared;
  return *shared;
}

/// Of the first one of that name that asked: another mesh with as many vertices shares them.
const std::vector<Vector2>& UVOffsetTracker::CalcUVOffset() {
  const std::vector<Vector2>& authored = IsUseUV2 ? CachedSharedMesh->uv2 : CachedSharedMesh->uv;
  std::vector<Vector2>& offsets = Layer().OffsetsUV[object.name];
  if (offsets.size() == authored.size()) return offsets;
  const UVRecord& first = Layer().RecordsUV[0];
  const Vector2 pixel = BackTextureSize();
  // On a texture of 1024 by 512, a first rectangle at 256, 128 has its corner at 0.25, 0.25. An
  // authored point at 0.3125, 0.375 then gets the offset 0.0625, 0.125.
  const Vector2 corner{static_cast<float>(first.X) * pixel.x, static_cast<float>(first.Y) * pixel.y};
  offsets.clear();
  for (const Vector2 coordinates : authored) offsets.push_back(coordinates - corner);
  return offsets;
}

std::vector<Vector2> UVOffsetTracker::Remapped(const UVRecord& record) {
  const UVRecord& first = Layer().RecordsUV[0];
  const Vector2 pixel = BackTextureSize();
  const Vector2 corner{static_cast<float>(record.X) * pixel.x, static_cast<float>(record.Y) * pixel.y};
  // The first rectangle needs a width and height other than zero. Scaling comes before turning, so
  // Width and Height are measured along the unturned picture, and X and Y give the corner it turns
  // about.
  const Vector2 scale{static_cast<float>(record.Width) / static_cast<float>(first.Width),
                      static_cast<float>(record.Height) / static_cast<float>(first.Height)};
  std::vector<Vector2> coordinates;
  for (const Vector2 offset : CalcUVOffset())
    coordinates.push_back(corner + RotatePoint({offset.x * scale.x, offset.y * scale.y}, record.Angle));
  return coordinates;
}

// Turns clockwise about the origin: 90 takes (1, 0) to (0, -1). Other angles than the three leave
// the point as it is.
Vector2 UVOffsetTracker::RotatePoint(Vector2 point, int angle) {
  switch (angle) {
    case 90:
      return {point.y, -point.x};
    case 180:
      return -point;
    case 270:
      return {-point.y, point.x};
    default:
      return point;
  }
}

UVLayer& UVOffsetTracker::Layer() const { return IsUseUV2 ? _pack->LayerUV2 : _pack->LayerUV1; }

// The size of one pixel in texture coordinates. The renderer needs a first material with a main
// texture.
Vector2 UVOffsetTracker::BackTextureSize() const {
  const Ref<Texture> atlas = _meshFilter->materials.at(0)->FindTexture("_MainTex");
  return {1 / static_cast<float>(atlas->width), 1 / static_cast<float>(atlas->height)};
}

// --- Who changes the index ---

void UVOffsetDriver::Update() {
  const int index = Rounded(Index);
  // Index may glide as a fraction; the meshes are rewritten only when the rounded number or the
  // layer changes.
  if (index == _lastIndex && IsUseUV2 == _isUseUV2) return;
  _lastIndex = index;
  _isUseUV2 = IsUseUV2;
  for (const Ref<UVOffsetTracker>& tracker : Trackers)
    if (tracker) tracker->SetIndex(index, IsUseUV2);
}

void UVOffsetAnimator::Start() { Trackers = object.FindAll<UVOffsetTracker>(); }

void UVOffsetArray::Start() {
  if (Trackers.empty()) Trackers = object.FindAllBelow<UVOffsetTracker>();
  // Makes the first Update pass on even index 0, which would otherwise equal the initial
  // _lastIndex and leave the trackers with their own settings.
  _lastIndex = -1;
}

void SlideShow::Update() {
  // With 4 pictures of 6 seconds, second 15 shows number 2 and second 27 is back at 0. Neither
  // count nor seconds may be zero.
  const int shown = Floored(Clock::GameTime() / seconds);
  object.Find<UVOffsetDriver>()->Index = static_cast<float>(shown % count);
}
