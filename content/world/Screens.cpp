/*
 * Builds the screens on which views of arenas follow each other. The content step shrinks the
 * views into one sheet, the material shows that sheet, and the face mesh covers a single cell of
 * it. A template records the rectangle of each cell in a list named "Arenas", the name that the
 * tracker on a face asks for. The arena list thus fixes the cells, the records and the slide count
 * together, and its order has to mean the same in all three.
 */
#include "content/world/Screens.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/world/Props.h"
#include "engine/picture/Material.h"
#include "engine/picture/Texture.h"
#include "world/scenery/UVOffsets.h"

namespace screens {

// The sheet is `columns` cells wide and as many high, so two columns hold four arenas. A fifth
// would start at y = 2 * 180 = 360, just below the last row of pixels.
constexpr const char* arenas[] = {"pvp1_island", "race1_valley", "sky1_islands", "pvp6_port"};
constexpr int columns = 2, width = 320, height = 180;  // of a picture on the sheet
constexpr float metresWide = 6.4f, metresHigh = 3.6f;

// The frame is 0.4 deep around its middle and ends at z = -0.2; at -0.21 the face lies just in
// front of it and stays visible.
SceneObject& AddFace(SceneObject& side) {
  MeshRenderer& face = AddPlace(side, "screen", {0, 0, -0.21f}).Add<MeshRenderer>();
  face.object.SetLocalScale({metresWide, metresHigh, 1});
  face.mesh = Resources::Load<Mesh>("Screens/Face");
  face.materials = {Resources::Load<Material>("Screens/Sheet")};
  face.castsShadow = false;
  UVOffsetTracker& tracker = face.object.Add<UVOffsetTracker>();
  tracker.PackName = "Arenas";
  tracker.IsCacheOnFirstCalc = true;
  return face.object;
}

void AddFrame(SceneObject& place, float height) {
  AddSolid(place, {{0, height, 0}, {metresWide + 0.4f, metresHigh + 0.4f, 0.4f}, Palette::Ink}, Surface::Metal);
}

}  // namespace screens

void AddScreen(SceneObject& place) {
  using namespace screens;
  constexpr float height = 4.2f;
  for (const float x : {-2.4f, 2.4f})
    AddSolid(place, {{x, 1.2f, 0}, {0.3f, 2.4f, 0.3f}, Palette::DarkStone}, Surface::Metal);
  AddFrame(place, height);
  for (const float turn : {0.0f, 180.0f}) AddFace(AddPlace(place, "side", {0, height, 0}, turn));
  place.Add<UVOffsetArray>();
  place.Add<SlideShow>().count = std::size(arenas);
}

void AddWallScreen(SceneObject& place) {
  using namespace screens;
  AddFrame(place, 0);
  SceneObject& face = AddFace(place);
  face.Add<UVOffsetAnimator>();
  face.Add<SlideShow>().count = std::size(arenas);
}

CONTENT_GROUP() {
  using namespace screens;
  content.AddBulk<Texture>("Screens/Pictures", [](Texture& pictures) {
    pictures.Resize(columns * width, columns * height);
    for (int i = 0; i < std::ssize(arenas); ++i) {
      const Ref<Texture> view = Resources::Load<Texture>(Join("Map/", arenas[i]));
      ContentBuilder::Finish(*view);
      // Takes the nearest pixel of the view, whatever its size. Multiplying before dividing keeps
      // the whole-number result exact: in a view 1280 wide, x = 319 reads column 1276, still
      // inside.
      for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
          pictures.SetPixel(i % columns * width + x, i / columns * height + y,
                            view->Pixel(x * view->width / width, y * view->height / height));
    }
  });
}

ASSET(Material, "Screens/Sheet") {
  asset.shader = "Unlit";
  asset.textures["_MainTex"] = Resources::Load<Texture>("Screens/Pictures");
}

ASSET(Mesh, "Screens/Face") {  // shows the first picture
  asset.AddQuad({-0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f});
  // A coordinate of 1 becomes 0.5, so the quad spans one cell each way, not the whole sheet.
  for (Vector2& coordinates : asset.uv) coordinates = coordinates / static_cast<float>(screens::columns);
}

TEMPLATE("UVChanger/ManagerUV") {
  using namespace screens;
  root.Add<UVOffsetManager>();
  UVLayer& pictures = SceneObject::Create("Arenas", &root).Add<UVOffsetList>().LayerUV1;
  // The same arithmetic as for the pixels above: arena 3 has its corner at (320, 180) in both.
  for (int i = 0; i < std::ssize(arenas); ++i)
    pictures.RecordsUV.push_back({i % columns * width, i / columns * height, width, height});
}
