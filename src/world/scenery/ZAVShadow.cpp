/*
 * Lays a disc on the ground below a character, found by a ray cast downwards after he has moved.
 * The saved choice switches the whole component, while LateUpdate switches only the disc, so it
 * can return by itself when the conditions are met again.
 */
#include "world/scenery/ZAVShadow.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/store/Preferences.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"

DESCRIBE(ZAVShadow, Component) { FIELD(ownerRenderer); }

bool ZAVShadow::AreOn() {
  // Without a saved choice the shadows are on.
  return !Preferences::Has(settings::keyEnableShadow) || Load::LoadBool(settings::keyEnableShadow);
}

void ZAVShadow::TurnOn(bool areOn) {
  Save::SaveBool(settings::keyEnableShadow, areOn);
  for (const Ref<ZAVShadow>& shadow : Scenes::FindAll<ZAVShadow>()) shadow->SetEnabled(areOn);
}

void ZAVShadow::Wake() {
  _person = object.FindAbove<Mortal>();
  _disc = object.Find<Renderer>();
  // Stays hidden until LateUpdate has found ground for it.
  _disc->SetEnabled(false);
  SetEnabled(AreOn());
}

void ZAVShadow::LateUpdate() {
  constexpr float reach = 4, aboveGround = 0.04f;
  if (!IsWanted()) return OnDisable();
  const Vector3 waist = _person->object.Position() + Vector3::Up;
  const bool isUnseen = ownerRenderer && !ownerRenderer->IsVisible();
  // The ray is spared only while the disc is shown. A hidden one has to keep looking, or it would
  // not come back for someone standing still.
  if (_disc->IsEnabled() && (isUnseen || waist == _seenFrom)) return;
  // Starting 1 above his position, a reach of 4 finds ground down to 3 below it.
  const RayHit ground = Physics::CastRay(waist, -Vector3::Up, reach, GameLayers::CameraMask);
  _seenFrom = waist;
  if (_disc->IsEnabled() != bool(ground)) _disc->SetEnabled(bool(ground));
  if (ground) object.SetPosition(ground.point + Vector3::Up * aboveGround);
}

void ZAVShadow::OnDisable() {
  if (_disc && _disc->IsEnabled()) _disc->SetEnabled(false);
}

bool ZAVShadow::IsWanted() const {
  constexpr float farthest = 50;
  if (Screen::QualityLevel() > 0) return false;
  if (const Ref<Camera> eye = Camera::Main();
      eye && Distance(eye->object.Position(), _person->object.Position()) > farthest)
    return false;
  if (_person->isDead() || (ownerRenderer && !ownerRenderer->IsActive())) return false;
  const auto* player = dynamic_cast<const PlayerBehavior*>(_person.Get());
  return !player || (!player->CurrentCar() && !player->inWater());
}
