/*
 * Shows a gate's health as a bar, with pictures for standing and destroyed, a name and a brief hit
 * flash. Init must give the maximum before health is set, as the bar is filled by the share that
 * is left.
 */
#include "hud/scores/GateHealthUI.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "hud/Showing.h"

DESCRIBE(GateHealthUI, Component) {
  FIELD(healthBorder).Required();
  FIELD(healthSprite).Required();
  FIELD(imageAlive).Required();
  FIELD(imageDestroyed).Required();
  FIELD(hitImage).Required();
  FIELD(textOverImage).Required();
}

void GateHealthUI::Wake() { _maxWidth = healthSprite->width; }

void GateHealthUI::Init(float maximum) {
  _maxHealth = maximum;
  // Undoes the width of 1 that a destroyed gate leaves behind; Wake must have measured the full
  // width first.
  healthSprite->width = _maxWidth;
}

void GateHealthUI::SetHealthUI(float health) {
  if (health <= 0) return;
  imageAlive->object.SetActive(true);
  textOverImage->object.SetActive(true);
  imageDestroyed->object.SetActive(false);
  // With a maximum of 400, a health of 300 fills 0.75; more than the maximum leaves the bar
  // unchanged.
  if (health <= _maxHealth) healthSprite->SetFillAmount(health / _maxHealth);
}

void GateHealthUI::SetGateDestroyedUI() {
  imageDestroyed->object.SetActive(true);
  textOverImage->object.SetActive(false);
  healthSprite->width = 1;
}

void GateHealthUI::ShowHit() {
  hitImage->object.SetActive(true);
  Later(this, 0.23f, [this] { hitImage->object.SetActive(false); });
}

void GateHealthUI::SetGateSemitransparent(bool isFaint) {
  textOverImage->color.a = isFaint ? 0.5f : 1;
  for (const Ref<Sprite>& part : {healthBorder, healthSprite, imageAlive, imageDestroyed})
    part->color.a = textOverImage->color.a;
}
