/*
 * Builds one mesh of coloured boxes for each look and dresses figures in them. A vertex belongs to
 * a single bone, named by its index in the table of parts, and the renderer lists the figure's
 * bones in that same order, so the two have to agree. The bones have to exist before a figure is
 * dressed, because they are found by name below it.
 */
#include "content/figures/human/Looks.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/figures/human/Human.h"

using namespace human;

namespace {

struct Look {
  const char* name;
  Color skin, hair, shirt, sleeves, trousers, shoes;
};
// The name becomes the end of the mesh's path and is what a caller passes to Dress. Sleeves in the
// colour of the skin, as the punk has them, make bare arms.
const Look all[] = {
    {"Sporty", Palette::LightSkin, Palette::DarkWood, Palette::Red, Palette::White, Palette::Blue, Palette::White},
    {"Ranger", Palette::DarkSkin, Palette::Ink, Palette::Leaf, Palette::Pine, Palette::Wood, Palette::DarkWood},
    {"Punk", Palette::LightSkin, Palette::Pink, Palette::DarkStone, Palette::LightSkin, Palette::Violet, Palette::Ink},
    {"Baker", Palette::DarkSkin, Palette::White, Palette::Yellow, Palette::Yellow, Palette::Cyan, Palette::Brick}};

// Takes the full size, while Bounds keeps half of it.
Bounds Box(Vector3 center, Vector3 size) { return {center, size / 2}; }

void AddBoxes(Mesh& mesh, int bone, const Look& look) {
  const Bounds& box = parts[bone].box;
  switch (bone) {
    case Head:
      mesh.AddBox(box, look.skin);
      // A little larger than the head on each side, 0.195 against 0.175, so that the faces don't
      // coincide and flicker.
      mesh.AddBox(Box({0, 0.365f, -0.005f}, {0.39f, 0.1f, 0.385f}), look.hair);
      mesh.AddBox(Box({0, 0.25f, -0.15f}, {0.39f, 0.2f, 0.095f}), look.hair);
      for (const float side : {-0.08f, 0.08f}) {
        // The face ends at 0.18. The white reaches 0.185 and the pupil 0.189, so each shows in
        // front of what is behind it.
        mesh.AddBox(Box({side, 0.21f, 0.182f}, {0.062f, 0.07f, 0.006f}), Palette::White);
        mesh.AddBox(Box({side * 0.88f, 0.205f, 0.186f}, {0.034f, 0.05f, 0.006f}), Palette::Ink);
      }
      return;
    case Chest:
      mesh.AddBox(box, look.shirt);
      // The neck: it fills the gap between the top of the chest at 0.45 and the bottom of the head
      // at 0.465.
      mesh.AddBox(Box({0, 0.44f, 0}, {0.2f, 0.05f, 0.18f}), look.skin);
      return;
    case Hips:
      mesh.AddBox(box, look.trousers);
      mesh.AddBox(Box({0, 0.085f, 0}, {0.375f, 0.035f, 0.245f}), Palette::Ink);  // the belt
      return;
    case LeftUpperArm:
    case RightUpperArm:
      return mesh.AddBox(box, look.sleeves);
    case LeftUpperLeg:
    case RightUpperLeg:
    case LeftLowerLeg:
    case RightLowerLeg:
      return mesh.AddBox(box, look.trousers);
    case LeftFoot:
    case RightFoot:
      return mesh.AddBox(box, look.shoes);
    // Lower arms and hands, which are bare in every look.
    default:
      return mesh.AddBox(box, look.skin);
  }
}

}  // namespace

SkinnedRenderer& looks::Dress(SceneObject& figure, const std::string& look) {
  SkinnedRenderer& body = SceneObject::Create("Body", &figure).Add<SkinnedRenderer>();
  body.mesh = Resources::Load<Mesh>("Figures/Human/Looks/" + look);
  body.materials = {Resources::Load<Material>("Materials/Character")};
  for (int bone = 0; bone < BoneCount; ++bone) body.bones.push_back(figure.Descendant(parts[bone].name));
  return body;
}

CONTENT_GROUP() {
  for (const Look& look : all)
    content.AddAsset<Mesh>(Join("Figures/Human/Looks/", look.name), [=](Mesh& mesh) {
      for (int bone = 0; bone < BoneCount; ++bone) {
        AddBoxes(mesh, bone, look);
        // Resizing fills only the new places, so the vertices just added get this bone and earlier
        // ones keep theirs. It has to follow each bone's boxes directly.
        mesh.bones.resize(mesh.vertices.size(), static_cast<uint8_t>(bone));
      }
    });
}
