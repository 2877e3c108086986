/*
 * Fades the lobby's gold in and hands the fields of the sparks on to their particles. LobbyGold
 * fetches its material and makes it transparent in Wake, before Start begins the fade.
 */
#include "lobby/scene/LobbyDecorations.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/picture/renderers/Renderer.h"
#include "foundation/languages/LocalizeObject.h"

DESCRIBE(LobbyGold, Component) {
  FIELD(appearanceTime);
  FIELD(alphaTime);
  FIELD(goldAnimation);
  FIELD(firstOn).Required();
  FIELD(secondOn).Required();
  FIELD(goldLabel);
}

DESCRIBE(Partikle_Lobby_Volume_Sparks, Component) {
  FIELD(ps);
  FIELD(intensity);
  FIELD(size);
  FIELD(speed);
  FIELD(amount);
  FIELD(lifetime);
  FIELD(colorOverLifetime);
}

thread_local Ref<LobbyGold> LobbyGold::instance;

void LobbyGold::Wake() {
  instance = this;
  // Has to come before SetAlpha, which writes to this material. There must be a renderer below
  // with at least one material.
  material = object.FindBelow<Renderer>(Among::All)->materials.at(0);
  SetAlpha(0);
}

Routine LobbyGold::Appear() {
  co_await Seconds(appearanceTime);
  firstOn->SetActive(true);
  for (float time = 0; time < alphaTime; time += Clock::FrameTime()) {
    // The fade climbs only towards one half: with an alphaTime of 1, half a second gives 0.25. The
    // jump to 1 comes after the loop, together with secondOn. An alphaTime of 0 skips the loop and
    // so the division.
    SetAlpha(time / alphaTime * 0.5f);
    co_await NextFrame();
  }
  secondOn->SetActive(true);
  SetAlpha(1);
  if (goldAnimation) goldAnimation->Play();
}

void LobbyGold::SetAlpha(float alpha) {
  material->colors["_Color"].a = alpha;
  if (goldLabel) goldLabel->SetA(alpha);
}

void Partikle_Lobby_Volume_Sparks::LateUpdate() {
  // Looked up again each frame until particles are found.
  if (!ps) ps = object.Find<Particles>();
  if (!ps) return;
  // Size and lifetime spread a tenth to either side: 0.04 becomes 0.036 to 0.044. The speed has no
  // spread.
  ps->size = {size * 0.9f, size * 1.1f};
  ps->speed = {speed, speed};
  ps->lifetime = {lifetime * 0.9f, lifetime * 1.1f};
  ps->colorOverLife = colorOverLifetime;
  ps->color = {intensity, intensity, intensity, 1};
  ps->rate = amount;
}
