/*
 * Gives a control of the match its stored place and size and decides whether it shows. Enabling
 * reads the entry stored under keyButton, places the object and then switches the button on or
 * off. The control keyed "Shot" is also subscribed in Wake to changes of the input way and of the
 * weapon, so it decides anew during the match, while the others decide again only when they are
 * enabled.
 */
#include "controls/buttons/ButtonPositionLoader.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/buttons/ButtonPositionInfo.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Widget.h"
#include "foundation/storage/CustomiseSettings.h"
#include "net/connection/NetworkSession.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(ButtonPositionLoader, Component) {
  FIELD(keyButton);
  FIELD(leftButtonsWidget);
  FIELD(rightButtonsWidget);
  FIELD(center);
  FIELD(isInventoryPanel);
  FIELD(takesOnlyThePlace);
  FIELD(_objectToDisable);
  FIELD(_collider);
}

void ButtonPositionLoader::Wake() {
  if (keyButton != "Shot") return;
  Input::OnWayChange().Add(this, &ButtonPositionLoader::ShowFireButton);
  NetworkSession::OnCreateMyPlayer.Add(this, &ButtonPositionLoader::FollowWeapons);
  if (PlayerBehavior::MyPlayer()) FollowWeapons();  // the controls may be shown only after he has come
}

void ButtonPositionLoader::OnEnable() {
  const std::optional<ButtonPositionInfo> info = ButtonPositionInfo::Stored(keyButton);
  if (info) Place(*info);
  // A control that takes only the place of another one ignores that the other was switched off.
  const bool isOff = info && info->isDisabled && !takesOnlyThePlace;
  if (keyButton == "Shot") ShowFireButton();
  else TurnOnButton(!isOff && !(keyButton == "Shot2" && CustomiseSettings::AutoFire));
}

void ButtonPositionLoader::Place(const ButtonPositionInfo& info) {
  object.SetLocalScale(ButtonPositionInfo::LocalScale(info.scale, isInventoryPanel));
  const Ref<Widget> corner = info.isOnTheLeft ? leftButtonsWidget : rightButtonsWidget;
  // The scale is set by now, so centred controls and inventory panels still take their stored size
  // and only keep their place.
  if (center || isInventoryPanel || !corner) return;
  if (object.Parent() != &corner->object) object.SetParent(&corner->object, false);
  // The right side mirrors x: a stored 120 stays 120 under the left corner and becomes -120 under
  // the right one.
  object.SetLocalPosition({info.isOnTheLeft ? info.position.x : -info.position.x, info.position.y, 0});
}

void ButtonPositionLoader::FollowWeapons() {
  if (const Ref<WeaponManager> weapons = PlayerBehavior::MyPlayer()->object.Find<WeaponManager>())
    weapons->onChangeWeapon.Add(this, [this](const Ref<BaseWeapon>&) { ShowFireButton(); });
}

void ButtonPositionLoader::ShowFireButton() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const Ref<BaseWeapon> weapon = player ? player->Weapon() : nullptr;
  // With auto fire on and touch as the input way, only a weapon with activateButtonInAutoFire
  // brings the button back.
  TurnOnButton(NeedsFireButton() || (weapon && weapon->activateButtonInAutoFire));
}

bool ButtonPositionLoader::NeedsFireButton() { return !CustomiseSettings::AutoFire || Input::Way() == InputWay::Keys; }

void ButtonPositionLoader::TurnOnButton(bool isOn) {
  if (_objectToDisable) _objectToDisable->SetActive(isOn);
  if (_collider) _collider->SetEnabled(isOn);
}
