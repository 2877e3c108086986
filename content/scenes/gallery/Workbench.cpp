// Sets up a scene with two tool panels and the things they act on. The meadow and the painter load
// one material by the same name, which is how the panel reaches the ground. Boxes and walls are
// built first and returned as lists of references, which the second panel hands to its components.
// Buttons and sliders call their component by the name of an operation, given as text.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/picture/Build.h"
#include "content/ui/Ui.h"
#include "devtools/console/DevConsole.h"
#include "devtools/drawing/PaintOnObjectScript.h"
#include "devtools/drawing/RendererSwitches.h"
#include "devtools/testing/LogOnEnableOnDisable.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/GameLayers.h"

/// A meadow to paint and plant, and a thousand boxes to see what drawing costs: `./play --tools --scene Workbench`.
namespace workbench {

// Names the texture, and with "Materials/" before it the material as well. The material's ASSET
// below spells its name out, so both have to change together.
constexpr const char* canvas = "Tools/Meadow";

void AddPainter(SceneObject& root, Camera& camera) {
  Area room = AddPanel(AtScreen(root, Side::Low, Side::Middle, {290, 566}, 16));
  PaintOnObjectScript& painter = room.parent->Add<PaintOnObjectScript>();
  painter.cam = camera;
  painter.mat = Resources::Load<Material>(Join("Materials/", canvas));
  painter.tex = Resources::Load<Texture>(canvas);
  painter.grass = Resources::Load<SceneObject>("Tools/Tuft");

  // A row has two places, and a list with more than two pairs would reach past them.
  const auto addRow = [&](std::initializer_list<std::pair<const char*, const char*>> buttons) {
    const auto places = room.CutTop(50, 8).Columns(2, 8);
    std::size_t next = 0;
    for (const auto& [term, operation] : buttons) Bind(AddButton(places[next++], Term(term)), painter, operation);
  };
  AddLabel(room.CutTop(34), Term("Tools/Painter"), TextLook::Heading);
  addRow({{"Tools/Red", "PaintRed"}, {"Tools/Green", "PaintGreen"}});
  addRow({{"Tools/Blue", "PaintBlue"}, {"Tools/Black", "PaintBlack"}});
  addRow({{"Tools/Brighten", "U_SetBrightness"}, {"Tools/Blurring", "U_SetBlur"}});
  Bind(AddButton(room.CutTop(50), Term("Tools/Plant"), ButtonLook::Good), painter, "Grass");

  // Hands back both the slider and its label; most callers need only the first.
  const auto addSlider = [&](const Caption& caption, const char* operation) {
    Label& label = AddLabel(room.CutTop(28, 0), caption, TextLook::Small, Alignment::Left);
    Slider& slider = AddSlider(room.CutTop(44, 8));
    Bind(slider.onChange, painter, operation);
    return std::pair(Ref(slider), Ref(label));
  };
  painter.s_radius = addSlider(Term("Tools/Radius"), "SetRadius").first;
  painter.s_smootheness = addSlider(Term("Tools/Softness"), "SetSmoothenes").first;
  // The caption starts empty because the painter gets this label, too, as its alphaText. The tie
  // fills both members from the one pair.
  std::tie(painter.s_alpha, painter.alphaText) = addSlider("", "SetAlpha");
}

void AddSwitches(SceneObject& root, const std::vector<Ref<MeshRenderer>>& boxes,
                 const std::vector<Ref<SceneObject>>& walls) {
  Area room = AddPanel(AtScreen(root, Side::High, Side::Low, {290, 258}, 16));
  AlternatelyTurnOffMeshRenderers& switches = room.parent->Add<AlternatelyTurnOffMeshRenderers>();
  switches.listMeshes = boxes;
  AddLabel(room.CutTop(34), Term("Tools/Renderers"), TextLook::Heading);
  const auto places = room.CutTop(50).Columns(3, 8);
  Bind(AddButton(places[0], "10"), switches, "DisableTenRenderers");
  Bind(AddButton(places[1], "100"), switches, "DisableOneHundreadRenderers");
  Bind(AddButton(places[2], "1000"), switches, "DisableOneThousRenderers");
  Bind(AddButton(room.CutTop(50), Term("Tools/All"), ButtonLook::Main), switches, "EnableAllRenderers");
  // The component sits on the button's own object and gets the walls, not the boxes that the other
  // buttons switch.
  AddButton(room.CutTop(50), Term("Tools/HideObject")).object.Add<ArrayHideObjectOnButton>().arrayHideObject = walls;
}

void AddMeadow(SceneObject& level) {
  // The top of the slab lies at -0.52 + 0.5 = -0.02, just under the meadow at 0, so the two
  // surfaces don't flicker through each other.
  AddStatic(level, {{0, -0.52f, 20}, {90, 1, 90}, Palette::Sand});
  MeshRenderer& meadow = Add(level, {{}, {16, 16, 1}, Palette::White, "Square", "Plain", {90, 0, 0}});
  meadow.materials = {Resources::Load<Material>(Join("Materials/", canvas))};
  meadow.object.Add<MeshCollider>().SetMesh(meadow.mesh);
}

std::vector<Ref<MeshRenderer>> AddBoxes(SceneObject& level) {
  std::vector<Ref<MeshRenderer>> boxes;
  for (int i = 0; i < 1000; ++i) {
    // Fifty in a row, five rows high, four layers deep. Box 299 is the last of its row (x =
    // 12.25), in the lowest row (299 / 50 % 5 = 0, so y = 0.25) of the second layer (z = 12.5). A
    // step of 0.5 leaves gaps of 0.08 between boxes of 0.42.
    const Vector3 place{static_cast<float>(i % 50) * 0.5f - 12.25f, static_cast<float>(i / 50 % 5) * 0.5f + 0.25f,
                        static_cast<float>(i / 250) * 0.5f + 12};
    const Color colors[] = {Palette::Brick, Palette::Sand, Palette::Plaster, Palette::Concrete};
    boxes.emplace_back(Add(level, {place, Vector3::One * 0.42f, colors[(i + i / 50) % 4]}));
  }
  return boxes;
}

std::vector<Ref<SceneObject>> AddWalls(SceneObject& level) {
  std::vector<Ref<SceneObject>> walls;
  for (const float x : {-6.0f, -2.0f, 2.0f, 6.0f}) {
    walls.emplace_back(Add(level, {{x, 1.5f, 9.5f}, {3, 3, 0.4f}, Palette::Blue}).object);
    // The wall is already in the list, so the numbers start at 1.
    walls.back()->name = Join("wall ", walls.size());
    walls.back()->Add<LogOnEnableOnDisable>().logGroup = "Workbench";
  }
  return walls;
}

}  // namespace workbench

ASSET(Texture, "Tools/Meadow") {
  const Texture& pattern = *Resources::Load<Texture>("Patterns/Grass");
  asset.Resize(256, 256);
  // The remainder repeats the pattern over the whole texture, whatever its size: if it is 64 wide,
  // x = 70 takes column 6.
  for (int y = 0; y < asset.height; ++y)
    for (int x = 0; x < asset.width; ++x)
      asset.SetPixel(x, y, pattern.Pixel(x % pattern.width, y % pattern.height) * Palette::Grass);
}

ASSET(Material, "Materials/Tools/Meadow") { asset.textures["_MainTex"] = Resources::Load<Texture>(workbench::canvas); }

// Six blades leaning six ways, 60 degrees apart, since leaning back at one turn is leaning forward
// at the opposite one. Their lower ends reach a little below 0, so no gap shows above the ground.
TEMPLATE("Tools/Tuft") {
  for (const float turn : {0.0f, 60.0f, 120.0f})
    for (const float lean : {-14.0f, 14.0f})
      Add(root, {{0, 0.4f, 0}, {0.08f, 1, 0.08f}, Palette::Leaf, "Box", "Plain", {lean, turn, 0}});
}

SCENE("Workbench") {
  using namespace workbench;
  AddSun(42);
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  camera.isMain = true;
  camera.layers = ~GameLayers::Of(GameLayers::Interface, GameLayers::Tools);
  camera.object.SetPosition({0, 11, -13});
  camera.object.LookAt({0, 0, 2});
  SceneObject& level = SceneObject::Create("level");
  AddMeadow(level);
  SceneObject& root = AddInterface();
  SceneObject& tools = SceneObject::Create("tools", &root);
  tools.Add<ButtonDisablerIfNotDebug>();
  AddPainter(tools, camera);
  // C++ doesn't fix which of the two lists is built first; neither depends on the other.
  AddSwitches(tools, AddBoxes(level), AddWalls(level));
}
