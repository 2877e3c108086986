/*
 * Checks the direction and colour of light that materials are told, with and without a sun, and
 * that a flickering lamp changes its range in small steps between two bounds.
 */
#include "engine/picture/Light.h"
#include "engine/picture/Material.h"
#include "support/GameTest.h"
#include "world/atmosphere/Lights.h"

namespace {

GAME_TEST(Lights, MaterialsAreToldOfTheSunOrOfOneInItsPlace) {
  const auto told = [](const char* name) {
    const Vector4 value = Material::ForAll().vectors.at(name);
    return Vector3{value.x, value.y, value.z};
  };
  PassLightsToShaders& teller = SceneObject::Create("teller").Add<PassLightsToShaders>();
  // Longer than 1 on purpose: materials must get it normalised, as Up.
  teller.defaultLightDirection = {0, 3, 0};
  Steps(1);
  EXPECT_EQ(told("_DirectionalLightPos"), Vector3::Up);
  EXPECT_EQ(told("_DirectionalLightCol"), Vector3::One);

  teller.dirLight = SceneObject::Create("sun").Add<Light>();
  teller.dirLight->color = {1, 0.5f, 0, 1};
  teller.dirLight->intensity = 2;
  Steps(1);
  // The direction told points towards the sun, against the way it shines. The colour is multiplied
  // by the intensity: (1, 0.5, 0) * 2 = (2, 1, 0).
  EXPECT_EQ(told("_DirectionalLightPos"), -Vector3::Forward);
  EXPECT_EQ(told("_DirectionalLightCol"), (Vector3{2, 1, 0}));
}

GAME_TEST(Lights, FlickerSmoothlyWithinTheirShare) {
  Light& lamp = SceneObject::Create("lamp").Add<Light>();
  lamp.object.Add<LightFlickering>();
  Steps(1);
  std::set<float> ranges;
  for (int frame = 0; frame < 900; ++frame) {
    const float before = lamp.range;
    Steps(1);
    ASSERT_NEAR(lamp.range, before, 0.1f);
    ranges.insert(lamp.range);
  }
  // 900 frames are 15 seconds, long enough for the range to come near both its ends.
  EXPECT_NEAR(*ranges.begin(), 8.3f, 0.3f);
  EXPECT_NEAR(*ranges.rbegin(), 9.7f, 0.3f);
}

}  // namespace
