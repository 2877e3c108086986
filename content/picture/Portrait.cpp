/*
 * Turns the meshes of a template or of a baked scene into a PNG. The renderers below a root become
 * a list of placed surfaces, a hash is taken of that list and of the shot, and the rasteriser runs
 * when the bake asks for a new drawing. The surfaces refer to their meshes and textures without
 * owning them, so the objects they came from must live until the picture is done.
 */
#include "content/picture/Portrait.h"

#include "content/Builder.h"
#include "content/Kept.h"
#include "content/picture/Rasteriser.h"
#include "engine/core/content/Content.h"
#include "engine/picture/Light.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/SkinnedRenderer.h"

namespace {

constexpr int looksVersion = 1;  // raise it when the drawing changes

// Adds a surface for a renderer, judged by its first material alone. Switched off renderers, those
// without a mesh or material, glowing and cloudy shaders and anything with an alpha below 0.3 are
// left out, since the rasteriser draws what it gets as opaque.
void AddSurface(std::vector<PlacedMesh>& surfaces, const Renderer& renderer, const Ref<Mesh>& mesh, const Color& tint,
                std::vector<Matrix> places) {
  if (!renderer.IsEnabled() || !mesh || renderer.materials.empty() || !renderer.materials[0]) return;
  const Material& material = *renderer.materials[0];
  const Color color = material.colors.contains("_Color") ? tint * material.colors.at("_Color") : tint;
  if (material.shader == "Glow" || material.shader == "Particle" || material.shader == "Cloud" || color.a < 0.3f)
    return;
  // A texture that lies in the world has no use for the uv of the mesh, so such a surface keeps
  // just its colour.
  const bool isTextured = !mesh->uv.empty() && !material.switches.contains("WORLD_TEXTURE");
  const Texture* texture = isTextured ? material.FindTexture("_MainTex").Get() : nullptr;
  // The hash and the rasteriser read the pixels later, so the texture is finished before its
  // pointer is stored.
  if (texture) ContentBuilder::Finish(*texture);
  surfaces.push_back({*mesh, std::move(places), color, texture, material.shader != "Unlit"});
}

void CollectSurfaces(const SceneObject& root, std::vector<PlacedMesh>& surfaces) {
  for (const Ref<MeshRenderer>& plain : root.FindAllBelow<MeshRenderer>())
    AddSurface(surfaces, *plain, plain->mesh, plain->tint, {plain->object.ToWorld()});
  // A skinned mesh gets one matrix for each bone, in the order of the bones, because the mesh's
  // own bone numbers are indices into this list.
  for (const Ref<SkinnedRenderer>& skinned : root.FindAllBelow<SkinnedRenderer>()) {
    std::vector<Matrix> places;
    for (const Ref<SceneObject>& bone : skinned->bones) places.push_back(bone->ToWorld());
    AddSurface(surfaces, *skinned, skinned->mesh, skinned->tint, std::move(places));
  }
}

// Folds values into one number, in which their order counts: the old hash is multiplied before the
// next is added. It starts from looksVersion, so raising that changes the hash of a picture whose
// meshes stayed the same.
class PortraitHash {
 public:
  template <typename... Values>
  void Add(const Values&... values) {
    (AddBytes(values), ...);
  }
  std::string Text() const { return std::to_string(_hash); }

 private:
  template <typename T>
  void AddBytes(const T& value) {
    AddBytes(&value, sizeof value);
  }
  // Takes the elements of a list. The overload for plain values would take the bytes of the vector
  // object itself, with its pointers, and these differ from run to run.
  template <typename T>
  void AddBytes(const std::vector<T>& list) {
    AddBytes(list.data(), list.size() * sizeof(T));
  }
  void AddBytes(const Bytes& bytes) { AddBytes(bytes.Text().data(), bytes.Text().size()); }
  void AddBytes(const void* bytes, std::size_t size) {
    _hash = _hash * 1099511628211 + std::hash<std::string_view>()({static_cast<const char*>(bytes), size});
  }

  uint64_t _hash = looksVersion;
};

// Covers what the drawing depends on in the surfaces and the light. A mesh or texture that several
// surfaces share is hashed by content once; a hundred copies of one box add little more than their
// places and colours.
std::string HashOfPortrait(const std::vector<PlacedMesh>& surfaces, const Shot& shot) {
  PortraitHash hash;
  hash.Add(shot.width, shot.height, shot.turn, shot.fieldOfView, shot.eye.has_value(), shot.eye.value_or(Vector3()),
           shot.frame.value_or(Rect()));
  // The rasteriser uses the air and the sunlight just for shots with an eye, so for others they
  // must not cause a new drawing.
  if (shot.eye) hash.Add(shot.air.zenith, shot.air.horizon, shot.air.skyLight, shot.air.groundLight, shot.sunLight);
  if (shot.isFilled) hash.Add(shot.isFilled);
  std::set<const void*> seen;
  for (const PlacedMesh& surface : surfaces) {
    const Mesh& mesh = surface.mesh;
    hash.Add(surface.places, surface.color, surface.isLit, mesh.vertices.size());
    if (seen.insert(&mesh).second)
      hash.Add(mesh.vertices, mesh.normals, mesh.colors, mesh.uv, mesh.bones, mesh.triangles);
    if (!surface.texture || !seen.insert(surface.texture).second) continue;
    surface.texture->Unpack();
    hash.Add(surface.texture->pixels);
  }
  return hash.Text();
}

void PutAt(Texture& picture, int left, const Texture& view) {
  for (int y = 0; y < view.height; ++y)
    for (int x = 0; x < view.width; ++x) picture.SetPixel(left + x, y, view.Pixel(x, y));
}

// Draws the views from left to right. The shot is a copy, since its turn moves on after each view:
// four views of a shot turned to 215 are seen from 215, 305, 395 and 485 degrees.
void DrawViews(PackedTexture& picture, const std::vector<PlacedMesh>& surfaces, int views, Shot shot) {
  if (views == 1) return Rasterise(surfaces, shot, picture);
  Texture view;
  picture.Resize(views * shot.width, shot.height);
  for (int i = 0; i < views; ++i, shot.turn.y += 360 / static_cast<float>(views)) {
    Rasterise(surfaces, shot, view);
    PutAt(picture, i * shot.width, view);
  }
}

// Sets the file of the picture. The drawing stands in a function that is handed over with the
// hash, so that an unchanged picture need not be drawn again. Without surfaces it throws.
void PortraySurfaces(PackedTexture& picture, const std::vector<PlacedMesh>& surfaces, const Shot& shot, int views = 1) {
  if (surfaces.empty()) throw std::runtime_error("there is no mesh to make a picture of");
  picture.file = Bytes(KeptFromLastBake("portraits/" + Resources::PathOf(picture), HashOfPortrait(surfaces, shot), [&] {
    DrawViews(picture, surfaces, views, shot);
    return picture.EncodePng();
  }));
}

}  // namespace

Shot Shot::Face(int size) {
  return {.width = size, .height = size, .turn = {4, 165, 0}, .frame = Rect{-0.4f, 1.14f, 0.8f, 0.8f}};
}

Shot Shot::View(Vector3 eye, Vector3 target, int width, int height) {
  return {.width = width, .height = height, .turn = Quaternion::Look(target - eye).EulerAngles(), .eye = eye};
}

// The height follows from the ground, so that a metre is equally long both ways: 200 by 100 metres
// at a width of 512 give 512 by 256. Looking straight down, the camera has x across and z up,
// which is why the ground can serve as the frame.
Shot Shot::Map(const Rect& ground, int width) {
  const int height = Rounded(static_cast<float>(width) * ground.height / ground.width);
  return {.width = width, .height = height, .turn = {90, 0, 0}, .frame = ground, .isFilled = true};
}

void Portray(PackedTexture& picture, const SceneObject& model, const Shot& shot) {
  PortrayAround(picture, model, 1, shot);
}

void PortrayAround(PackedTexture& picture, const SceneObject& model, int views, const Shot& first) {
  std::vector<PlacedMesh> surfaces;
  CollectSurfaces(model, surfaces);
  PortraySurfaces(picture, surfaces, first, views);
}

// Takes light and air from the roots of the scene; if several roots have them, the last one
// counts. A shot with a cast needs an eye, because the actors are placed from it.
void PortrayScene(PackedTexture& picture, const std::string& scene, const Shot& shot, const char* without) {
  const auto roots = TreeBuilder::Read(ContentBuilder::BakedScene(scene));
  std::vector<PlacedMesh> surfaces;
  Shot lit = shot;
  for (const auto& root : roots) {
    if (const Ref<Surroundings> around = root->Find<Surroundings>()) lit.air = around->values;
    if (const Ref<Light> sun = root->Find<Light>()) lit.sunLight = Lerp({0, 0, 0}, sun->color, sun->intensity);
    // This has to come before the surfaces of the root are collected, or the part would still be
    // in the picture.
    if (const Ref<SceneObject> left = without ? root->Child(without) : nullptr) left->SetActive(false);
    CollectSurfaces(*root, surfaces);
  }
  SceneObject& stage = SceneObject::CreateTemplate("cast");
  const Quaternion view = Quaternion::Euler(shot.turn);
  for (const Shot::Actor& actor : shot.cast) {
    SceneObject& copy = Copy(*Resources::Load<SceneObject>(actor.model), {.parent = &stage});
    // The place is turned with the camera: {1, 0, 5} is one metre to its right and five ahead,
    // wherever it looks. The actor's own turn is added to that of the camera, so 180 faces the
    // eye.
    copy.SetPose(*shot.eye + view * actor.place, view * Quaternion::Euler(0, actor.turn, 0));
    copy.SetLocalScale(Vector3::One * actor.scale);
  }
  CollectSurfaces(stage, surfaces);
  PortraySurfaces(picture, surfaces, lit);
}
