#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "lobby/widgets/SimpleButtons.h"

class Button;
class MapDistrict;
class Sprite;

// What is tapped on the map of the districts.

/// The ground of a district.
class BtnDistrictChoose : public Component {
 public:
  Ref<MapDistrict> district;

  void OnClick();

  void Wake() override;

 private:
  Ref<Button> btn;
};

/// The lock on a district.
class BtnDistrictLockedTap : public Component {
 public:
  void OnClick();
};

/// The money that waits in a district.
class BtnDistrictMoney : public Component {
 public:
  Ref<MapDistrict> district;

  void OnPress(bool isPressed);
};

/// A way to play that needs the network: grey while it is closed.
class OnlineDistrictButton : public ActivatableButton {
 public:
  void SwitchButtonSate(bool isOpen);

  void Wake() override;
  void OnEnable() override { UpdateColor(); }

 protected:
  void UpdateColor();

  Ref<MapDistrict> district;

 private:
  Ref<Button> button;
  Ref<Sprite> sprite;
  Color currentColor{1, 1, 1, 1};
};

/// Into the online city, where all arrive in the same place.
class BtnDistrictLoadCity : public OnlineDistrictButton {
 public:
  void OnClick();

  void Wake() override;
};

/// A round on the district's arena.
class BtnDistrictRespectBattle : public OnlineDistrictButton {
 public:
  void OnClick();

  void Wake() override;
  void OnEnable() override;

 private:
  void NetworkAvailableEventHandler(bool isAvailable);
  void MapsDataUpdatedEventHandler();

  bool mapAvailable = true, networkAvailable = true;
};
