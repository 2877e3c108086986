/*
 * Fills two settings assets: how each type of weapon aims and zooms, and how a player's stance
 * steadies his shots. Both are plain data, keyed by weapon type or stance.
 */
#include "content/Builder.h"
#include "weapons/firing/WeaponCommandSettings.h"
#include "weapons/firing/WeaponPlayerStateSettings.h"

ASSET(WeaponCommandSettings, "WeaponCommandSettings") {
  using enum WeaponTypeSpecific;
  asset.playerSpeedInShootingMultiplyer = 0.25f;  // who fires still gets away
  asset.fovForAdditionalAim = 55;                 // the camera comes nearer too, and his head is large
  // Fields not named keep their defaults. Melee has no zoom but the widest torso angle given here,
  // 20; grenades have both zoom and auto aim switched off.
  asset.zoomSettings = {
      {.weaponType = Rifles, .zoom = 35, .maxZoomDistance = 50, .countSegments = 3},
      {.weaponType = Shotguns, .zoom = 48, .maxZoomDistance = 20, .countSegments = 3, .autoZoomAngleTorso = 7},
      {.weaponType = SniperRifles, .zoom = 22, .maxZoomDistance = 90, .countSegments = 3, .autoZoomAngleTorso = 3},
      {.weaponType = Pistols, .zoom = 42, .maxZoomDistance = 30, .countSegments = 3},
      {.weaponType = Melee, .enableZoom = false, .maxZoomDistance = 8, .autoZoomAngleTorso = 20},
      {.weaponType = Grenades, .enableZoom = false, .enableAutoAim = false},
  };
}

/// The lower he is, the steadier.
ASSET(WeaponPlayerStateSettings, "WeaponPlayerStateSettings") {
  using enum PropertiesType;
  // One factor serves spread and both recoil axes: 0.8 takes a fifth off each. Melee and grenades
  // get empty lists of their own, so nothing is changed for them.
  const auto steadier = [](PlayerState stance, float factor) {
    const std::vector<Properties> changes{
        {maxSpreadWeaponFactor, factor}, {recoilAndScatterXFactor, factor}, {recoilAndScatterYFactor, factor}};
    return WeaponPlayerStateSettings::StatesParams{
        stance,
        {{WeaponTypeSpecific::Non, changes}, {WeaponTypeSpecific::Melee, {}}, {WeaponTypeSpecific::Grenades, {}}}};
  };
  asset.listParams = {steadier(PlayerState::Crouch, 0.8f), steadier(PlayerState::Liedown, 0.6f)};
  asset.boostIconsConfig = {{maxSpreadWeaponFactor, "aim"}};
}
