/*
 * Passes taps on the district map on to the district they belong to, and greys the two online
 * entries when they can't be used. Those entries share a base that finds the district and the
 * button in Wake and tints them. They listen for changes of the network, and the arena entry also
 * for the list of available maps. Before the district loads anything, its scene name is stored in
 * the settings.
 */
#include "progression/reputation/DistrictButtons.h"

#include "backend/config/MapDataDownloader.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "progression/reputation/MapDistrict.h"
#include "progression/reputation/ReputationInterfaceController.h"

DESCRIBE(BtnDistrictChoose, Component) { OPERATION(OnClick); }
DESCRIBE(BtnDistrictLockedTap, Component) { OPERATION(OnClick); }
DESCRIBE(BtnDistrictMoney, Component) {
  FIELD(district).Required();
  OPERATION(OnPress);
}
DESCRIBE(OnlineDistrictButton, ActivatableButton) {}
DESCRIBE(BtnDistrictLoadCity, OnlineDistrictButton) { OPERATION(OnClick); }
DESCRIBE(BtnDistrictRespectBattle, OnlineDistrictButton) { OPERATION(OnClick); }

using Map = ReputationInterfaceController;

void BtnDistrictChoose::Wake() { btn = object.Find<Button>(); }

void BtnDistrictChoose::OnClick() {
  if (btn->IsEnabled()) district->OnDistictTap();
}

void BtnDistrictLockedTap::OnClick() { object.FindAbove<MapDistrict>()->OnLockedTap(); }

void BtnDistrictMoney::OnPress(bool isPressed) {
  // Acts on release, not on the press. The district runs the routine, so it belongs to the
  // district and not to this button.
  if (!isPressed) district->StartRoutine(district->OnMoneyTap());
}

// --- What needs the network ---

void OnlineDistrictButton::Wake() {
  district = object.FindAbove<MapDistrict>();
  button = object.Find<Button>();
  // The picture is looked up on the button's target. Without one, only the button's own colour is
  // changed.
  if (button && button->target) sprite = button->target->object.Find<Sprite>();
}

void OnlineDistrictButton::SwitchButtonSate(bool isOpen) {
  currentColor = isOpen ? Color{1, 1, 1, 1} : Color{0.5f, 0.5f, 0.5f, 1};
  UpdateColor();
}

void OnlineDistrictButton::UpdateColor() {
  if (sprite) sprite->color = currentColor;
  if (!button) return;
  // The button keeps a normal colour of its own. Left unchanged, it would bring back the old tint
  // the next time it shows that state; the next line redraws the present one.
  button->normalColor = currentColor;
  button->Show(button->Shown());
}

void BtnDistrictLoadCity::Wake() {
  // The base has to come first, since it finds the button and sprite that the tint below is
  // applied to.
  OnlineDistrictButton::Wake();
  Map::networkAvailable.Add(this, &BtnDistrictLoadCity::SwitchButtonSate);
  // The event tells of changes only, so the present state is asked for once.
  SwitchButtonSate(Network::IsConnected());
}

void BtnDistrictLoadCity::OnClick() {
  if (controllerMenu::thisScript && !Network::IsConnected()) return Map::instance->ShowNoInternet();
  settings::SetAreaNameForRespawn(district->nameScene, true);
  district->LoadCity();
}

void BtnDistrictRespectBattle::Wake() {
  OnlineDistrictButton::Wake();
  Map::networkAvailable.Add(this, &BtnDistrictRespectBattle::NetworkAvailableEventHandler);
  MapDataDownloader::MapsDataUpdated.Add(this, &BtnDistrictRespectBattle::MapsDataUpdatedEventHandler);
  networkAvailable = Network::IsConnected();
  SwitchButtonSate(networkAvailable && mapAvailable);
}

void BtnDistrictRespectBattle::OnEnable() {
  OnlineDistrictButton::OnEnable();
  // The district is needed to look up its map, and it is there only once Wake has found it.
  if (district) MapsDataUpdatedEventHandler();
}

void BtnDistrictRespectBattle::MapsDataUpdatedEventHandler() {
  if (!MapDataDownloader::instance) return;
  const auto& maps = MapDataDownloader::instance->mapData;
  const auto map = maps.find(district->nameScene);
  // A map that is not listed counts as closed, just like one listed as false.
  mapAvailable = map != maps.end() && map->second;
  SwitchButtonSate(mapAvailable);
}

void BtnDistrictRespectBattle::NetworkAvailableEventHandler(bool isAvailable) {
  networkAvailable = isAvailable;
  // While the map is closed the button keeps its look, and only the flag is remembered.
  if (mapAvailable) SwitchButtonSate(isAvailable);
}

void BtnDistrictRespectBattle::OnClick() {
  if (controllerMenu::thisScript) {
    // The network is named first: when both are lacking, the player reads about the connection
    // alone.
    if (!networkAvailable) Map::instance->ShowNoInternet();
    else if (!mapAvailable) Map::instance->ShowMapUnAvailable();
  }
  // The messages above need the menu, but the refusal doesn't.
  if (!networkAvailable || !mapAvailable) return;
  settings::SetAreaNameForLoading(district->nameScene);
  district->LoadLevel();
}
