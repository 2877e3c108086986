#pragma once

#include <string>

#include "engine/core/Component.h"

class Button;
class Grid;
class Label;
struct ConfigVip;

/// Writes onto its label how long the VIP account still lasts, or that there is one to be had.
class AccountVipShowTime : public Component {
 public:
  void SetTime();

  void Wake() override;

 private:
  Ref<Label> _label;
};

/// A button that buys some days.
class AccountVipButtonBuy : public Component {
 public:
  Ref<Label> dayLabel, priceLabel;

  void Show(const ConfigVip& product);
  void OnClick();

 private:
  std::string _keyIAPs;  // its id in the device's store
};

/// The window that sells them. It closes when they have come.
class AccountVipWindow : public Component {
 public:
  Ref<Label> descriptionLabel;
  Ref<SceneObject> buttonExample;
  Ref<Grid> grid;

  void SetDescription(const std::string& text);
  void HidePanelAccountVip();

  void Wake() override;
};

/// Opens that window in the lobby: for whoever asks, and by itself once after the account has ended.
class AccountVipUI : public Component {
 public:
  Ref<AccountVipWindow> accountVipWindow;
  Ref<Button> opener;          // nothing else is open while a finger reaches it
  float waitSecondRemind = 1;  // after the lobby has opened

  void ShowAccountVipWindow();
  void RemindAccountVipWindow();

  void Update() override;

 private:
  float _seconds = 0;  // that the lobby is open
};
