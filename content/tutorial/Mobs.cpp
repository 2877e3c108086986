#include "content/Builder.h"
#include "content/npc/Bodies.h"
#include "npc/mobs/MobBehavior.h"
#include "npc/navigation/Mover.h"

namespace {

void BuildTutorialMob(SceneObject& root, const char* outfit, int health, float secondsPerMetre) {
  MobBehavior& mob = AddGunman(root, outfit);
  mob._health = mob._maxHealth = health;
  mob.mover->speed = secondsPerMetre;
}

}  // namespace

TEMPLATE("Tutorial/Bandit") { BuildTutorialMob(root, "Thug", 80, 0.3f); }
/// Slow and frail, so that a grenade need not land at his feet.
TEMPLATE("Tutorial/Zombie") { BuildTutorialMob(root, "Zombie", 20, 0.7f); }
