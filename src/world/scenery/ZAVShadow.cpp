#include "world/scenery/ZAVShadow.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/store/Preferences.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"

DESCRIBE(ZAVShadow, Component) { FIELD(ownerRenderer); }

bool ZAVShadow::AreOn() {
  return !Preferences::Has(settings::keyEnableShadow) || Load::LoadBool(settings::keyEnableShadow);
}

void ZAVShadow::TurnOn(bool areOn) {
  Save::SaveBool(settings::keyEnableShadow, areOn);
  for (const Ref<ZAVShadow>& shadow : Scenes::FindAll<ZAVShadow>()) shadow->SetEnabled(areOn);
}

void ZAVShadow::Wake() {
  _player = object.FindAbove<PlayerBehavior>();
  _disc = object.Find<Renderer>();
  _disc->SetEnabled(false);
  SetEnabled(AreOn());
}

void ZAVShadow::LateUpdate() {
  constexpr float reach = 4, aboveGround = 0.04f;
  RayHit ground;
  if (IsWanted()) {
    const Vector3 waist = _player->object.Position() + Vector3::Up;
    ground = Physics::CastRay(waist, -Vector3::Up, reach, GameLayers::CameraMask);
  }
  if (_disc->IsEnabled() != bool(ground)) _disc->SetEnabled(bool(ground));
  if (ground) object.SetPosition(ground.point + Vector3::Up * aboveGround);
}

void ZAVShadow::OnDisable() {
  if (_disc) _disc->SetEnabled(false);
}

bool ZAVShadow::IsWanted() const {
  return Screen::QualityLevel() == 0 && !_player->isDead() && !_player->CurrentCar() && !_player->inWater() &&
         (!ownerRenderer || ownerRenderer->IsActive());
}
