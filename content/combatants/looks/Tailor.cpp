/*
 * Turns calls for boxes into vertices of one mesh, each tied to a single bone. Pair, Limbs, Cover
 * and Trousers all end in Box, which alone touches the mesh and keeps its list of bones as long as
 * its list of vertices. AddLook wraps such a making into a mesh asset and the templates that show
 * it.
 */
#include "content/combatants/looks/Tailor.h"

#include "backend/bundles/AssetBundleCommander.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "engine/picture/Material.h"

namespace {

// Goes by the bone's name in the table, so a right limb must be called "Right..." there to be
// mirrored.
bool IsRightLimb(human::Bone bone) { return std::string_view(human::parts[bone].name).starts_with("Right"); }
Vector3 Mirrored(Vector3 place) { return {-place.x, place.y, place.z}; }

}  // namespace

void Tailor::Box(human::Bone bone, Vector3 center, Vector3 size, const Color& color) {
  constexpr int back = 1;
  // An eye has none: it would be seen through the head while that thins out before the camera.
  const bool isOnFace = bone == human::Head && center.z > 0 && size.z < 0.01f;
  // The box is given by its middle and half its size, while callers pass the full size.
  _mesh.AddBox({center, size / 2}, color, isOnFace ? back : 0);
  // Resizing fills in just the new entries, so earlier vertices keep their bones. This holds as
  // long as nothing else adds vertices without bones in between.
  _mesh.bones.resize(_mesh.vertices.size(), static_cast<uint8_t>(bone));
}

void Tailor::Pair(human::Bone bone, Vector3 center, Vector3 size, const Color& color) {
  Box(bone, center, size, color);
  Box(bone, Mirrored(center), size, color);
}

void Tailor::Limbs(human::Bone right, Vector3 center, Vector3 size, const Color& color) {
  // Relies on the enum listing the left limbs in the same order as the right ones, with one
  // distance for arms and legs.
  constexpr int toTheLeft = human::LeftUpperArm - human::RightUpperArm;  // the same for legs
  Box(right, center, size, color);
  Box(static_cast<human::Bone>(right + toTheLeft), Mirrored(center), size, color);
}

void Tailor::Cover(human::Bone bone, const Color& color, float thickness) {
  const Bounds& box = human::parts[bone].box;
  // Thickness counts on both sides: 0.01 makes a box of 0.2 into one of 0.22.
  const Vector3 size = box.Size() + Vector3::One * (2 * thickness);
  // A left limb is not mirrored: passed here, it is covered alone.
  if (IsRightLimb(bone)) Limbs(bone, box.center, size, color);
  else Box(bone, box.center, size, color);
}

void Tailor::Trousers(const Color& color, const Color& belt) {
  Cover(human::RightUpperLeg, color);
  Cover(human::RightLowerLeg, color);
  Box(human::Hips, {0, -0.005f, 0}, {0.396f, 0.21f, 0.27f}, color);
  // The belt is 0.008 wider and deeper than the hips' box, and so stands out by 0.004 on every
  // side.
  Box(human::Hips, {0, 0.085f, 0}, {0.404f, 0.035f, 0.278f}, belt);
}

void AddLook(ContentBuilder& content, const std::string& name, std::function<void(Tailor&)> make) {
  const std::string meshPath = Join(AssetBundleCommander::AB_WEARABLE_PREFABS, "/Meshes/", name);
  content.AddAsset<Mesh>(meshPath, [make = std::move(make)](Mesh& mesh) {
    Tailor tailor(mesh);
    make(tailor);
  });
  // Both qualities show the same mesh and material; just the postfix of the name differs.
  for (const auto quality : {GraphicLinks::GraphicType::Default, GraphicLinks::GraphicType::Better})
    content.AddTemplate(Join(AssetBundleCommander::AB_WEARABLE_PREFABS, "/", name, GraphicLinks::GetPostfix(quality)),
                        [meshPath](SceneObject& root) {
                          GraphicLinks& look = root.Add<GraphicLinks>();
                          look.mesh = Resources::Load<Mesh>(meshPath);
                          look.material = Resources::Load<Material>("Materials/Character");
                        });
}
