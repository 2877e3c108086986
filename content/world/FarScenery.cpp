/*
 * Shows distant islets and thickets of fern as flat pictures instead of whole models. Every entry
 * of `things` is built once as a model, portrayed into a texture, and given a material and one
 * upright quad for each direction. AddFarIslets and AddThicket then place these quads, with
 * components that deal with facing and detail. Path() names the assets both where they are
 * registered and where they are loaded, which keeps the two in step.
 */
#include "content/world/FarScenery.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/picture/Portrait.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Material.h"
#include "world/scenery/Billboards.h"
#include "world/scenery/FacingLods.h"
#include "world/scenery/FineScenery.h"

namespace far_scenery {

constexpr int views = 8;  // around a thing; a plant looks alike from everywhere

struct Thing {
  const char* name;
  // Must hold the model from every side, since the picture is cut to this frame. The roof of the
  // house measures 9.8 by 7.2, about 12.2 from corner to corner, so 13 is wide enough.
  Vector2 size;  // of its pictures, in metres
  // The house is portrayed at 117 by 81 pixels, the small fern at 112 by 78.
  float pixelsPerMetre;
  int views;
  void (*build)(SceneObject& model);
  // Only AddHouse reads it, so Tree and Fern leave it out.
  Vector3 solid;  // whoever comes there runs into that much of it
};

void BuildHouse(SceneObject& house) {
  Add(house, {{0, 2, 0}, {9, 4, 6.4f}, Palette::Plaster});
  // The roof is a stair of four layers, whose depth shrinks from 7.2 over 5.3 and 3.4 to 1.5.
  for (int step = 0; step < 4; ++step)
    Add(house, {{0, 4.3f + 0.6f * static_cast<float>(step), 0},
                {9.8f, 0.6f, 7.2f - 1.9f * static_cast<float>(step)},
                Palette::Red});
  Add(house, {{2.8f, 6, 1}, {0.9f, 2.4f, 0.9f}, Palette::Brick});
  for (const float side : {-1.0f, 1.0f}) {
    for (const float x : {-2.8f, 2.8f}) Add(house, {{x, 2.2f, 3.2f * side}, {1.5f, 1.5f, 0.2f}, Palette::DeepWater});
    Add(house, {{4.5f * side, 2.2f, 0}, {0.2f, 1.5f, 1.5f}, Palette::DeepWater});
  }
  Add(house, {{0, 1.2f, -3.2f}, {1.4f, 2.4f, 0.2f}, Palette::DarkWood});
}

void BuildTower(SceneObject& tower) {
  // Five bands of 3 metres bring the wall to a height of 15, while its width goes from 4.4 down to
  // 2.8. The parts above continue from there.
  for (int band = 0; band < 5; ++band)
    Add(tower, {{0, 1.5f + 3 * static_cast<float>(band), 0},
                {4.4f - 0.4f * static_cast<float>(band), 3, 4.4f - 0.4f * static_cast<float>(band)},
                band % 2 ? Palette::Red : Palette::White,
                "Cylinder"});
  Add(tower, {{0, 15.3f, 0}, {4, 0.6f, 4}, Palette::DarkStone, "Cylinder"});
  Add(tower, {{0, 16.4f, 0}, {2, 1.6f, 2}, Palette::Yellow, "Cylinder"});
  Add(tower, {{0, 17.6f, 0}, {2.8f, 0.8f, 2.8f}, Palette::Red, "Cylinder"});
  Add(tower, {{0, 1.5f, 4}, {5, 3, 4}, Palette::Plaster});
  Add(tower, {{0, 3.3f, 4}, {5.6f, 0.6f, 4.6f}, Palette::Red});
}

void BuildFern(SceneObject& fern) {
  for (int leaf = 0; leaf < 9; ++leaf) {
    // Turning by 137.5 degrees each time, the golden angle, spreads the leaves evenly without one
    // standing over another. The tilt runs from 18 to 38 degrees and then starts again.
    const float turn = 137.5f * static_cast<float>(leaf), tilt = 18.0f + 5 * static_cast<float>(leaf % 5);
    SceneObject& stalk = AddPlace(fern, "leaf", {}, turn);
    stalk.SetLocalEulerAngles({tilt, turn, 0});
    const float length = 1.15f - 0.05f * static_cast<float>(leaf);
    Add(stalk, {{0, length / 2, 0}, {0.12f, length, 0.05f}, leaf % 2 ? Palette::Leaf : Palette::Pine});
    // Leaves 0, 3 and 6 carry a blossom: the first is pink, the other two yellow.
    if (leaf % 3 == 0) Add(stalk, {{0, length, 0}, {0.17f, 0.17f, 0.17f}, leaf ? Palette::Yellow : Palette::Pink});
  }
}

constexpr Thing things[] = {{"House", {13, 9}, 9, views, BuildHouse, {9, 5.5f, 6.4f}},
                            {"Tower", {9, 19}, 9, views, BuildTower, {4, 18, 4}},
                            {"Tree", {7, 10}, 9, 1, [](SceneObject& model) { AddTree(model, {}, 2.4f); }},
                            {"Fern", {2, 1.4f}, 56, 1, BuildFern}};

// Only for names that are in the table.
const Thing& Named(std::string_view name) { return *std::ranges::find(things, name, &Thing::name); }

std::string Path(const Thing& thing, const char* part) { return Join("Far/", thing.name, "/", part); }

/// Upright, with its foot at the origin, facing back; it shows the picture of one direction.
void BuildView(Mesh& mesh, const Thing& thing, int view) {
  // The foot lies at height 0, and the picture is one strip with all the views side by side. For
  // view 3 of 8, the coordinates 0 to 1 become 0.375 to 0.5; with a single view they stay as they
  // are. The mesh must be empty before, as the loop shifts all its coordinates.
  const float half = thing.size.x / 2;
  mesh.AddQuad({-half, 0}, {-half, thing.size.y}, {half, thing.size.y}, {half, 0});
  for (Vector2& coordinates : mesh.uv)
    coordinates.x = (coordinates.x + static_cast<float>(view)) / static_cast<float>(thing.views);
}

// Begins with the first view; for things with several, AddHouse lists the others.
MeshRenderer& AddView(SceneObject& object, const Thing& thing) {
  MeshRenderer& view = object.Add<MeshRenderer>();
  view.mesh = Resources::Load<Mesh>(Path(thing, "View0"));
  view.materials = {Resources::Load<Material>(Path(thing, "Look"))};
  view.castsShadow = false;
  return view;
}

FacingLod& AddHouse(SceneObject& islet, const char* name, Vector3 place, float turn) {
  const Thing& thing = Named(name);
  FacingLod& house = AddPlace(islet, name, place, turn).Add<FacingLod>();
  // One renderer serves as both, since here it holds the mesh as well as the materials.
  house.meshFilter = house.meshRender = AddView(AddPlace(house.object, "view"), thing);
  // Listed in the order in which the views were portrayed, so that an index means the same
  // direction in both.
  for (int view = 0; view < thing.views; ++view)
    house.meshes.push_back(Resources::Load<Mesh>(Path(thing, Join("View", view).c_str())));
  AddBox(house.object, {0, thing.solid.y / 2, 0}, thing.solid);
  return house;
}

void AddTree(SceneObject& islet, Vector3 place) {
  SceneObject& tree = AddPlace(islet, "tree", place);
  tree.Add<BilboardLOD>();
  // The quad faces back, so it is turned around to face the way the tree does.
  AddView(AddPlace(tree, "view", {}, 180), Named("Tree"));
}

}  // namespace far_scenery

void AddFarIslets(SceneObject& level, float distance, const std::vector<float>& turns) {
  using namespace far_scenery;
  SceneObject& islets = AddPlace(level, "far islets");
  islets.Add<RAVLOGraphic::SwitchLodManager>();
  FacingLodsChief& chief = islets.Add<FacingLodsChief>();
  chief.syncDimension = 2 * distance;
  // A fixed seed makes the islets look the same each time. Houses and trees draw from it in turn,
  // so one more draw changes everything that comes after it.
  Random random(3);
  for (const float turn : turns) {
    // The islet is turned as well as moved, so its side at negative z looks towards the middle of
    // the level; the beach lies there.
    SceneObject& islet = AddPlace(islets, "islet", Quaternion::Euler(0, turn, 0) * Vector3{0, 0, distance}, turn);
    AddSolid(islet, {{0, -1, 0}, {74, 2.6f, 46}, Palette::Sand});
    AddBeach(AddPlace(islet, "beach", {0, 0.3f, -23}, 180), 30, 3.4f, 11, Palette::Sand);
    // The top of the grass is at 1 + 1.7 = 2.7 and that of the hill below at 3.5 + 2.5 = 6. The
    // houses and the tower are placed at these heights, so they must change together.
    AddSolid(islet, {{0, 1, 2}, {62, 3.4f, 36}, Palette::Grass});
    AddSolid(islet, {{14, 3.5f, 8}, {30, 5, 20}, Palette::Leaf});
    const auto addHouse = [&](const char* name, Vector3 place) {
      chief.arrayFacingLods.push_back(AddHouse(islet, name, place, random.Range(0.0f, 360.0f)));
    };
    addHouse("House", {-22, 2.7f, -6});
    addHouse("House", {-8, 2.7f, -9});
    addHouse("House", {6, 2.7f, -7});
    addHouse("Tower", {18, 6, 4});
    FineScenery& wood = AddPlace(islet, "wood").Add<FineScenery>();
    // A row in steps of 5 metres, from x = -28 to 27, with a random depth. The heights lie
    // slightly below the tops of the grass and the hill, so that no gap shows at the foot.
    for (int i = 0; i < 12; ++i)
      far_scenery::AddTree(wood.object,
                           {-28 + 5 * static_cast<float>(i), i > 6 ? 5.8f : 2.6f, random.Range(2.0f, 16.0f)});
  }
}

void AddThicket(SceneObject& place) {
  using namespace far_scenery;
  FineScenery& thicket = AddPlace(place, "thicket").Add<FineScenery>();
  thicket.fromQuality = 2;
  SceneObject& ground = AddPlace(thicket.object, "ground");
  ground.Add<MeshRenderer>().mesh = Resources::Load<Mesh>("Far/Thicket");  // draws nothing: it has no material
  BillboardArea& area = ground.Add<BillboardArea>();
  area.Count = 26;
  // Comes from the position, so a thicket keeps its seed while one elsewhere usually has another:
  // at x = 10 and z = 4 it is 38.
  area.Seed = Rounded(place.Position().x + 7 * place.Position().z);
  area.TemplateObj = Resources::Load<SceneObject>("Far/Fern");
}

CONTENT_GROUP() {
  using namespace far_scenery;
  // The builders below refer to the entry itself, which is fine after the loop because the table
  // lasts as long as the program.
  for (const Thing& thing : things) {
    content.AddBulk<PackedTexture>(Path(thing, "Picture"), [&](PackedTexture& picture) {
      SceneObject& model = SceneObject::CreateTemplate(thing.name);
      thing.build(model);
      // The turn is half a step between two directions: 22.5 degrees for eight views, 180 for a
      // single one. The frame puts the origin at the middle of the lower edge, where BuildView has
      // the foot of its quad.
      PortrayAround(picture, model, thing.views,
                    {.width = Rounded(thing.size.x * thing.pixelsPerMetre),
                     .height = Rounded(thing.size.y * thing.pixelsPerMetre),
                     .turn = {0, 180.0f / static_cast<float>(thing.views), 0},
                     .frame = Rect{thing.size.x / -2, 0, thing.size.x, thing.size.y}});
    });
    content.AddAsset<Material>(Path(thing, "Look"), [&](Material& look) {
      look.shader = "Billboard";
      look.textures["_MainTex"] = Resources::Load<Texture>(Path(thing, "Picture"));
    });
    // The number is copied into the builder, as the loop's own variable is gone when that runs.
    for (int view = 0; view < thing.views; ++view)
      content.AddAsset<Mesh>(Path(thing, Join("View", view).c_str()),
                             [&thing, view](Mesh& mesh) { BuildView(mesh, thing, view); });
  }
}

TEMPLATE("Far/Fern") {
  far_scenery::AddView(root, far_scenery::Named("Fern"));
  root.Add<BillboardUnit>();
}

ASSET(Mesh, "Far/Thicket") {
  // A hexagon with a radius of 7, as a fan of six triangles. Each has three vertices of its own,
  // so the indices simply count from 0 to 17; corner 6 is at 360 degrees and closes the ring at
  // corner 0.
  const auto corner = [](int i) { return Quaternion::Euler(0, 60.0f * static_cast<float>(i), 0) * Vector3{0, 0, 7}; };
  for (int i = 0; i < 6; ++i) asset.vertices.insert(asset.vertices.end(), {Vector3(), corner(i), corner(i + 1)});
  for (int i = 0; i < 18; ++i) asset.triangles.push_back(i);
  asset.RecalculateBounds();
}
