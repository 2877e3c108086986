#define CONTENT_PACK WORKSHOP_PACK
#include "content/scenes/gallery/Stand.h"
#include "engine/core/content/Content.h"
#include "engine/network/NetView.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "vehicles/IndicatorsCar.h"
#include "vehicles/cars/lerpTransformNet.h"

/// The fittings that no vehicle of a match has: a stream of the pose alone, and a sign in the paint of a kind.
GALLERY_STAND(95, "Vehicles") {
  SceneObject& car = Copy(*Resources::Load<SceneObject>("ShopGuns/_car_hatch"), {.parent = &stand});
  car.SetLocalPosition({-0.6f, 0, 0});
  car.SetLocalEulerAngles({0, 215, 0});
  car.Add<NetView>().streamed = {car.Add<lerpTransformCarNet>()};

  const auto paint = [](const char* skin) { return Resources::Load<Material>(Join("Cars/Materials/", skin)); };
  IndicatorsCar& sign = SceneObject::Create("sign", &stand).Add<IndicatorsCar>();
  sign.object.SetLocalPosition({1.9f, 0, 1.2f});
  sign.carIndicator = paint("_car_hatch_Lemon");
  sign.tankIndicator = paint("_car_pickup_Forest");
  sign.boatIndicator = paint("_car_hatch_Sky");
  sign.motoIndicator = paint("_moto_street_Lime");
  sign.helicIndicator = paint("_car_hatch_Cherry");
  MeshRenderer& door = sign.object.Add<MeshRenderer>();
  door.mesh = Resources::Load<Mesh>("Cars/Meshes/Tuning_Body");
  door.materials = {sign.carIndicator};
}
