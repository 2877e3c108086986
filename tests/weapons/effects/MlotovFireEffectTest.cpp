/*
 * Gives a dummy a burning effect of one second and checks that the fire over the screen is on
 * after 0.8 seconds and off after 1.2.
 */
#include "combatants/health/EffectDisplayer.h"
#include "support/GameTest.h"
#include "support/Gunner.h"
#include "support/TestHud.h"

GAME_TEST(MlotovFireEffect, TheScreenBurnsForAsLongAsHeDoes) {
  OpenHud();
  const SceneObject& overlay = *GameTopWindow::instance->fireParticles;
  Dummy& me = Dummy::At({0, 0, 0});
  EffectDisplayer& effects = me.object.Add<EffectDisplayer>();
  effects.owner = me;
  effects.AddEffect("Player_Fire", me.object, 1);
  Pass(0.8f);
  EXPECT_TRUE(overlay.IsActiveSelf());
  Pass(0.4f);
  EXPECT_FALSE(overlay.IsActiveSelf());
}
