/*
 * Checks what Humanoid writes into the materials of a figure: redness on a hit, and transparency
 * in death, on appearing and while getting up. Figure builds a body of three parts with one common
 * material. The tests call Humanoid, step the game and read single parameters back from a part's
 * own material through Look.
 */
#include "combatants/health/Humanoid.h"
#include "engine/core/content/Resources.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "support/GameTest.h"

namespace {

struct Figure {
  Figure() {
    Material& skin = Resources::Create<Material>();
    skin.shader = "Character";
    for (const char* part : {"arm", "leg", "gun"})
      SceneObject::Create(part, &body).Add<MeshRenderer>().materials = {skin};
    // The tag has to be there before CreateMaterial; the gun is expected to stay out of the flash.
    body.Child("gun")->tag = "Weapon";
    humanoid.CreateMaterial();
  }
  float Look(const char* part, const char* parameter) {
    const auto& floats = body.Child(part)->Find<MeshRenderer>()->OwnMaterial().floats;
    const auto found = floats.find(parameter);
    // -1 means that the parameter was never written, which differs from a redness that has gone
    // back to 0.
    return found == floats.end() ? -1 : found->second;
  }

  SceneObject& object = SceneObject::Create("figure");
  SceneObject& body = SceneObject::Create("player_animator", &object);
  Humanoid& humanoid = object.Add<Humanoid>();
};

GAME_TEST(Humanoid, FlashesOncePerHitAndNotWhenDead) {
  Figure figure;
  figure.humanoid.ShowNormalDamage();
  EXPECT_EQ(figure.Look("arm", "_Redness"), 1);
  EXPECT_EQ(figure.Look("gun", "_Redness"), -1);
  Steps(6);  // 0.1 s: it is over, and the next one not due
  figure.humanoid.ShowNormalDamage();
  // At 0.1 s the first flash has ended and a new one is refused; at 0.2 s a hit shows again.
  EXPECT_EQ(figure.Look("leg", "_Redness"), 0);
  Steps(6);
  figure.humanoid.ShowNormalDamage();
  EXPECT_EQ(figure.Look("leg", "_Redness"), 1);

  Steps(12);
  figure.humanoid.ShowNormalDamage();  // the last hit
  figure.humanoid.Kill(1, "", Vector3::Zero, false, "", {});
  Steps(12);
  EXPECT_FLOAT_EQ(figure.Look("arm", "_Alpha"), 0.2f);
  // In the living the red is gone after 6 frames; the dead keep it until Respawn clears it.
  EXPECT_EQ(figure.Look("arm", "_Redness"), 1);
  figure.humanoid.Respawn({1, 2, 3});
  EXPECT_EQ(figure.Look("arm", "_Alpha"), 1);
  EXPECT_EQ(figure.Look("arm", "_Redness"), 0);
  EXPECT_EQ(figure.object.Position(), Vector3(1, 2, 3));
}

GAME_TEST(Humanoid, AppearsAndFlickersOnAllPartsTogether) {
  Figure figure;
  figure.humanoid.AppearFromInvisible();
  Steps(60);
  figure.humanoid.AppearFromInvisible();  // from the beginning
  Steps(60);
  // 120 frames after the first call but 60 after the second. Since 100 are enough to appear fully,
  // a low alpha here proves the restart.
  EXPECT_LT(figure.Look("leg", "_Alpha"), 0.5f);
  Steps(40);
  EXPECT_EQ(figure.Look("leg", "_Alpha"), 1);

  figure.humanoid.StartFlickerWhileGettingUp(figure.humanoid.mainMaterial);
  Steps(15);
  EXPECT_FLOAT_EQ(figure.Look("arm", "_Alpha"), 0.4f);
  figure.humanoid.StoptFlickerWhileGettingUp(figure.humanoid.mainMaterial);
  EXPECT_EQ(figure.Look("arm", "_Alpha"), 1);
}

}  // namespace
