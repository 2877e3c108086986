#include "vehicles/titans/TitanControlls.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "hud/status/ReloadingUI.h"
#include "lobby/widgets/SimpleButtons.h"

DESCRIBE(TitanControlls, Component) {
  FIELD(shootMainWeaponsButton).Required();
  FIELD(shootAdditionalWeaponsButton).Required();
  FIELD(shootAllWeaponsButton).Required();
  FIELD(useJetpack).Required();
  FIELD(mainWeaponsReloadingUI).Required();
  FIELD(additionalWeaponsReloadingUI).Required();
  FIELD(jetpackFuel).Required();
  FIELD(mainWeaponAmmoBar).Required();
  FIELD(additionalWeaponAmmoBar).Required();
  FIELD(mainWeaponAmmoTime).Required();
  FIELD(additionalWeaponAmmoTime).Required();
  FIELD(aimSprite).Required();
  FIELD(mainWeaponsButton).Required();
  FIELD(additionalWeaponsButton).Required();
  FIELD(mainWeaponsButtonInactive).Required();
  FIELD(additionalWeaponsButtonInactive).Required();
}

thread_local Ref<TitanControlls> TitanControlls::instance;

void TitanControlls::StartControlls(TitanBehavior&) {}
void TitanControlls::StopControlls() {}
void TitanControlls::StartReloadMainAmmo(float) {}
void TitanControlls::StartReloadAdditionalAmmo(float) {}
void TitanControlls::StopReloadAnimation() {}
