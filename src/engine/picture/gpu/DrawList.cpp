/*
 * Gathers mesh instances into batches and puts these in order of drawing. Begin or BeginShadows
 * opens a list, Add fills it, and Batches sorts and joins what was added. The shared map leads
 * from mesh, material and mirroring to the batch that takes further instances.
 */
#include "engine/picture/gpu/DrawList.h"

#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/gpu/Shader.h"

// Turns three rows of four into the column order of Matrix: toWorld[7], the end of the second row,
// becomes m[13].
Matrix DrawList::Instance::ToWorld() const {
  Matrix m;
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 4; ++column) m[4 * column + row] = toWorld[4 * row + column];
  return m;
}

std::size_t DrawList::KeyHash::operator()(const Key& key) const {
  return (reinterpret_cast<std::size_t>(key.mesh) * 31 + reinterpret_cast<std::size_t>(key.material)) / 16 * 2 +
         key.isMirrored;
}

void DrawList::Begin(Vector3 eye, const Quaternion& turn, bool isOrthographic) {
  _eye = eye;
  _turn = turn;
  _isOrthographic = isOrthographic;
  _isForShadows = false;
  _used = 0;
  // These pointers lead to batches of the last round, which are about to be used again.
  _shared.clear();
}

void DrawList::BeginShadows(Vector3 eye, const Quaternion& turn) {
  Begin(eye, turn, true);
  _isForShadows = true;
}

DrawList::Batch& DrawList::NewBatch(const Mesh& mesh, const Material& material, const Shader& shader, bool isMirrored) {
  // A deque leaves its elements in place when it grows at the end, so the pointers in _shared stay
  // valid.
  if (_used == _batches.size()) _batches.emplace_back();
  Batch& batch = _batches[_used++];
  batch.mesh = &mesh;
  batch.material = &material;
  batch.shader = &shader;
  batch.isMirrored = isMirrored;
  batch.order = material.order >= 0 ? material.order : shader.order;
  batch.distance = Infinity;
  batch.instances.clear();
  return batch;
}

void DrawList::Add(const Mesh& mesh, const Material& material, const Matrix& toWorld, const Color& tint,
                   bool receivesShadow) {
  const Shader* shader = material.GetShader();
  if (!shader || (_isForShadows && shader->IsSorted())) return;
  const bool isMirrored = toWorld.IsMirrored();
  // Shadows need no material, so a null one lets all solid materials of a mesh share a batch.
  Batch*& shared = _shared[{&mesh, _isForShadows ? nullptr : &material, isMirrored}];
  // See-through things stand alone until they are sorted.
  if (!shared || shader->IsSorted()) shared = &NewBatch(mesh, material, *shader, isMirrored);

  const Matrix& m = toWorld;
  shared->instances.push_back(
      {{m[0], m[4], m[8], m[12], m[1], m[5], m[9], m[13], m[2], m[6], m[10], m[14]}, tint.Bytes(), receivesShadow});
  const float distance = Dot(toWorld.TransformPoint(mesh.bounds.center) - _eye, _turn * Vector3::Forward);
  shared->distance = std::min(shared->distance, distance);
}

std::vector<const DrawList::Batch*> DrawList::Batches() {
  std::vector<Batch*> sorted;
  for (std::size_t i = 0; i < _used; ++i) sorted.push_back(&_batches[i]);
  // Lower orders go first. Within one order, see-through batches at distances 5 and 20 sort as -5
  // and -20, so the farther goes first.
  std::ranges::stable_sort(sorted, {}, [](const Batch* batch) {
    // Solid things hide each other, so the nearest goes first; see-through ones lie over each other.
    return std::pair(batch->order, batch->shader->IsSorted() ? -batch->distance : batch->distance);
  });

  std::vector<const Batch*> batches;
  Batch* last = nullptr;
  std::size_t count = 0;
  for (Batch* batch : sorted) {
    const bool isAlike =
        last && last->mesh == batch->mesh && last->material == batch->material && last->isMirrored == batch->isMirrored;
    if (isAlike) {
      // This writes into the stored batch, so a second call before the next Begin would add the
      // instances again.
      last->instances.insert(last->instances.end(), batch->instances.begin(), batch->instances.end());
    } else {
      batch->firstInstance = count;
      batches.push_back(last = batch);
    }
    count += batch->instances.size();
  }
  return batches;
}
