#pragma once

#include <string>
#include <string_view>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class Label;
class SceneObject;
class Widget;

/// One product that the window offers.
struct TemporalProductOffer {
  std::string productId;
  Ref<Label> labelPrice, labelName;
  Ref<Widget> button;    // that buys it
  Ref<Widget> equipped;  // takes the button's place

  void Refresh() const;
};

/// When what was given for a while has run out, the lobby offers a weapon and an armour for good.
class TemporalProductEndTimeWindow : public Component {
 public:
  static constexpr std::string_view keyCountPoductEndTime = "TemporalProductEndTimeCount",
                                    keyNeedShowWindow = "TemporalProductEndTimeNeedShowWindow",
                                    keyPoductEndTime = "TemporalProductEndTimeKey_";
  /// None outside of the lobby.
  static thread_local Ref<TemporalProductEndTimeWindow> instance;

  Ref<SceneObject> window;
  TemporalProductOffer weapon, armor;

  /// At the next visit to the lobby.
  static void NeedShowWindow();
  static void AddEndedProduct(const std::string& key);
  /// If it is needed.
  static void TryShowWindow();
  void HideWindow();

  void ShowWeapon();
  void ShowArmor();
  void BuyWeapon() { BuyProduct(weapon.productId); }
  void BuyArmor() { BuyProduct(armor.productId); }

  void Wake() override { instance = this; }
  void Start() override;

 private:
  void BuyProduct(const std::string& id);
  void RefreshProducts();
};
