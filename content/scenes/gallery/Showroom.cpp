// Copies cars, tanks and mechs onto one floor and sets an orbiting camera over it. Each car model
// forms a column with one livery behind another, while tanks and mechs stand at z = 15. The
// variable x is the cursor of all three loops and is set anew before each.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/vehicles/CarModels.h"
#include "content/vehicles/Mechs.h"
#include "content/vehicles/Tanks.h"
#include "controls/freecameras/OrbitCameras.h"
#include "engine/core/content/Content.h"
#include "engine/picture/Camera.h"

/// Every vehicle in every paint. The mouse turns the view.
SCENE("Showroom") {
  AddSun();
  SceneObject& floor = SceneObject::Create("floor");
  AddStatic(floor, {{0, -0.5f, 0}, {200, 1, 200}, Palette::Concrete});

  // Half the spacing of 3.8 times the number of gaps centres the columns: five models run from
  // -7.6 to 7.6. With no models the unsigned subtraction wraps, but x is set anew before its next
  // use.
  float x = -1.9f * static_cast<float>(CarModels().size() - 1);
  for (const CarModel& model : CarModels()) {
    float z = -5;
    for (const Livery& livery : model.liveries) {
      Copy(*Resources::Load<SceneObject>("ShopGuns/" + model.SkinName(livery)),
           {.position = Vector3{x, 0, z}, .rotation = Quaternion::Euler(0, z < 0 ? 205 : 25, 0)});
      // The first livery, at z = -5, is turned by 205 degrees; those from 1.5 on get 25.
      z += 6.5f;
    }
    x += 3.8f;
  }

  x = -18;
  for (const CarModel& model : TankModels()) {
    Copy(*Resources::Load<SceneObject>("ShopGuns/" + model.id),
         {.position = Vector3{x, 0, 15}, .rotation = Quaternion::Euler(0, 205, 0)});
    x += 6;
  }

  x = -5;
  for (const MechModel& model : MechModels()) {
    Copy(*Resources::Load<SceneObject>("ShopGuns/" + model.id),
         {.position = Vector3{x, 0, 15}, .rotation = Quaternion::Euler(0, 205, 0)});
    x += 10;
  }

  SceneObject& view = SceneObject::Create("camera");
  view.SetEulerAngles({24, 0, 0});
  view.Add<Camera>().isMain = true;
  SmoothRotateMove& orbit = view.Add<SmoothRotateMove>();
  orbit.target = floor;
  orbit.distance = 19;
  orbit.yMinLimit = 5;
}
