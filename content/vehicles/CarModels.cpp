/*
 * Keeps the catalogue of cars and registers the assets for their looks: a mesh for each body, and
 * a texture with a material for each livery. The assets are tied together by name alone,
 * "Cars/Meshes/", "Cars/Skins/" and "Cars/Materials/" followed by the model or skin. The skins
 * rely on the order of Coat, which the meshes use to choose their pixel.
 */
#include "content/vehicles/CarModels.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/vehicles/Tanks.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/MeshRenderer.h"

// clang-format off
const std::vector<CarModel>& CarModels() {
  // The first name becomes part of the ids of textures, materials and products, so changing it
  // changes those ids.
  constexpr Livery lemon{"Lemon", "Лимон", Palette::Yellow, Palette::White}, cherry{"Cherry", "Вишня", Palette::Red, Palette::White},
      sky{"Sky", "Небо", Palette::Cyan, Palette::White}, flame{"Flame", "Пламя", Palette::Orange, Palette::Ink},
      night{"Night", "Ночь", Palette::Card, Palette::Yellow}, forest{"Forest", "Лес", Palette::Pine, Palette::Sand},
      dune{"Dune", "Дюна", Palette::Sand, Palette::DarkWood}, plum{"Plum", "Слива", Palette::Violet, Palette::Pink},
      lime{"Lime", "Лайм", Palette::Green, Palette::Ink}, ocean{"Ocean", "Океан", Palette::Blue, Palette::White};
  // The left seat comes first, because the first is the driver's.
  const auto twoSeats = [](float y, float z) { return std::vector<Vector3>{{-0.47f, y, z}, {0.47f, y, z}}; };
  // Built at the first call and never changed afterwards. Templates keep references to its
  // elements, so it must stay static and must not grow. A row follows the fields of CarModel: the
  // hatch does 135 km/h, gains 5 metres a second in a second, weighs 1200 and has 500 health.
  static const std::vector<CarModel> models = {
    {"_car_hatch", BuildHatch, {135, 5, 1.9f, 1200, 500, "Small"}, {2, 2.05f, 3.6f}, {0.42f, 0.32f, 0.93f, 1.15f, -1.1f}, twoSeats(0.32f, -0.2f), {lemon, cherry, sky}},
    {"_car_van", BuildVan, {130, 4.4f, 1.45f, 2000, 900, "Heavy"}, {2.2f, 2.25f, 4.6f}, {0.45f, 0.34f, 1.03f, 1.5f, -1.45f},
     {{-0.47f, 0.45f, 0.6f}, {0.47f, 0.45f, 0.6f}, {-0.47f, 0.45f, -0.5f}, {0.47f, 0.45f, -0.5f}, {-0.47f, 0.45f, -1.55f}}, {sky, flame, plum}},
    {"_car_muscle", BuildMuscle, {180, 6.2f, 1.5f, 1600, 650, "Loud"}, {2.1f, 1.1f, 4.6f}, {0.44f, 0.4f, 0.95f, 1.5f, -1.4f}, twoSeats(0.3f, -0.5f), {flame, night, plum}},
    {"_car_muscle_Race", BuildRacer, {190, 6.5f, 2.1f, 1500, 650, "Racer"}, {2.1f, 1.1f, 4.6f}, {0.44f, 0.4f, 0.95f, 1.5f, -1.4f}, {{-0.47f, 0.3f, -0.5f}}, {ocean, cherry, lime}},
    // One seat: only a full vehicle shows where its gun points.
    {"_car_pickup", BuildPickup, {135, 4.7f, 1.6f, 2100, 1200, "Diesel"}, {2.2f, 2.25f, 4.6f}, {0.52f, 0.42f, 1.05f, 1.5f, -1.45f}, {{-0.47f, 0.5f, 0.15f}}, {forest, dune, night}, true},
    {"_car_sport", BuildSport, {210, 6.9f, 2.3f, 1300, 400, "Fast"}, {2.1f, 1.05f, 4.4f}, {0.41f, 0.4f, 0.96f, 1.45f, -1.35f}, twoSeats(0.22f, -0.25f), {cherry, lime, lemon}},
    {"_moto_street", BuildMotorbike, {165, 6.7f, 3, 400, 250, "Bike"}, {0.6f, 1.1f, 2.3f}, {0.37f, 0.2f, 0, 0.88f, -0.8f}, {{0, 0.36f, -0.12f}, {0, 0.4f, -0.66f}}, {lime, cherry, night}},
  };
  return models;
}
// clang-format on

const CarModel& FindCarModel(std::string_view id) {
  // Cars are searched before tanks, so an id found in both would give the car. The result refers
  // to the list's own element and is no copy.
  for (const auto* models : {&CarModels(), &TankModels()})
    if (const auto found = std::ranges::find(*models, id, &CarModel::id); found != models->end()) return *found;
  throw std::invalid_argument(Join("there is no vehicle \"", id, "\""));
}

namespace {

using Coats = std::array<Color, static_cast<int>(Coat::Count)>;

// The array must be in the order of Coat, with a colour for each; a missing one at the end would
// get the default Color without any error.
void AddSkin(ContentBuilder& content, const std::string& name, const Coats& coats) {
  content.AddAsset<Texture>("Cars/Skins/" + name, [=](Texture& skin) {
    skin.Resize(static_cast<int>(coats.size()), 1);
    // Without smoothing a face shows exactly its own pixel, not a blend with the neighbouring
    // coats.
    skin.isSmooth = false;
    for (int i = 0; i < skin.width; ++i) skin.SetPixel(i, 0, coats[i]);
  });
  content.AddAsset<Material>("Cars/Materials/" + name, [=](Material& material) {
    material.shader = "Character";  // it can fade, for blinking
    material.switches.insert("VEHICLE");
    // The material finds its texture by name when it is built, so both must use the same name.
    material.textures["_MainTex"] = Resources::Load<Texture>("Cars/Skins/" + name);
  });
}

}  // namespace

void AddBodywork(ContentBuilder& content, const std::string& name, void (*build)(const Bodywork&)) {
  // The builder gets a temporary Bodywork that refers to the mesh, and must not keep it.
  content.AddAsset<Mesh>("Cars/Meshes/" + name, [=](Mesh& mesh) { build({mesh}); });
}

void AddSkin(ContentBuilder& content, const std::string& name, const Livery& livery) {
  constexpr Color trim = Color::Hex(0x394153), tyre = Color::Hex(0x262b38), tailLamp = Color::Hex(0xc4222a);
  // In the order of Coat, from Paint to Seat. Only the first two colours come from the livery; the
  // other seven are the same on every vehicle painted here.
  AddSkin(content, name,
          {livery.paint, livery.accent, trim, tyre, Palette::Metal, Palette::WindowGlass, Palette::Plaster, tailLamp,
           Palette::DarkWood});
}

void AddCarLooks(ContentBuilder& content, const CarModel& model) {
  AddBodywork(content, model.id, model.build);
  // The hatch gets one mesh, "_car_hatch", and the skins "_car_hatch_Lemon", "_car_hatch_Cherry"
  // and "_car_hatch_Sky".
  for (const Livery& livery : model.liveries) AddSkin(content, model.SkinName(livery), livery);
}

CONTENT_GROUP() {
  constexpr Color soot = Color::Hex(0x2b2826), rust = Color::Hex(0x5a4034);
  // Fits any body, because all of them choose their pixels in the same way. Cars.cpp gives its
  // texture to every vehicle as the one for its dead state.
  AddSkin(content, "Wreck", {Color::Hex(0x403a37), rust, soot, soot, rust, soot, soot, soot, soot});
  AddBodywork(content, "Wheel", BuildWheel);
  AddBodywork(content, "Turret", BuildTurret);
  for (const auto& [name, build] : {std::pair("Tuning_Body", &BuildDoor),
                                    {"Tuning_Engine", &BuildEngine},
                                    {"Tuning_Intake", &BuildIntake},
                                    {"Tuning_Wheels", &BuildWheel}}) {
    AddBodywork(content, name, build);
    // The name is captured as a pointer. That is enough, as it points to a string literal, which
    // outlives the loop.
    content.AddTemplate(Join("ShopGuns/", name), [name](SceneObject& root) {
      MeshRenderer& part = root.Add<MeshRenderer>();
      part.mesh = Resources::Load<Mesh>(Join("Cars/Meshes/", name));
      // The parts borrow the skin of a car, so renaming that model or its livery must be followed
      // here.
      part.materials = {Resources::Load<Material>("Cars/Materials/_car_sport_Cherry")};
    });
  }
  for (const CarModel& model : CarModels()) AddCarLooks(content, model);
}
