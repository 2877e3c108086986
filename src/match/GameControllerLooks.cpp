/*
 * Dresses characters in textured materials and counts up the stars of a result. MakeMaterial
 * builds a new material with the players' shader, which the enemy and single-renderer methods then
 * hand out, while the player's method changes the texture of the material he already has.
 */
#include "combatants/health/Humanoid.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/tweens/Tween.h"
#include "foundation/storage/VolumeController.h"
#include "hud/results/TeamResult.h"
#include "match/GameController.h"

Material& GameController::MakeMaterial(const Ref<Texture>& texture) const {
  Material& material = Resources::Create<Material>();
  material.shader = defaultShaderForPlayer;
  material.textures["_MainTex"] = texture;
  return material;
}

void GameController::SetMaterialAndTextureForEnemy(SceneObject& enemyObj, const Ref<Texture>& texture,
                                                   const Ref<Humanoid>& enemy) {
  Material& material = instance->MakeMaterial(texture);
  material.colors["_Color"] = {1, 0, 0, 1};
  material.floats["_Alpha"] = 1;
  // All these renderers get the same material, except those tagged as weapons, which keep their
  // own look.
  for (const Ref<Renderer>& renderer : enemyObj.FindAllBelow<Renderer>(Among::All))
    if (renderer->object.tag != "Weapon") renderer->JoinMaterial(material);
  if (enemy) enemy->mainMaterial = material;
}

void GameController::SetMaterialAndTextureForPlayer(Humanoid& player, const Ref<Texture>& texture) {
  if (player.mainMaterial) player.mainMaterial->textures["_MainTex"] = texture;
}

void GameController::setMaterialForRenderer(Renderer& renderer, const Ref<Texture>& texture) {
  renderer.JoinMaterial(MakeMaterial(texture));
}

// Shows one star per call and calls itself again until none is left. With 3 to show, the counter
// goes 2, 1, 0 and the fourth call returns at once.
void GameController::animResultStars() {
  if (resaultKolStars <= 0) return;
  --resaultKolStars;
  starsAnimScript->updateShowKolStars(starsAnimScript->showKolStars + 1);
  if (VolumeController::IsSoundEnable()) AudioSource::PlayFlat(soundResaultStars);
  // The tween runs to the value that the field already has, so it serves as a half-second timer;
  // in real time it also runs while the game's time stands still.
  Tweens::Value(*this, &GameController::resaultKolStars, resaultKolStars, 0.5f).RealTime().OnComplete(this, [this] {
    animResultStars();
  });
}
