#pragma once

#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "store/starterpacks/StarterPack.h"

class Label;
class RewardPanelUI;

/// What a starter pack holds and costs, and its button to buy it.
class StarterPackMainInfoUI : public Component {
 public:
  Ref<SceneObject> mainInfoWindow;
  Ref<Label> title, description;
  Ref<RewardPanelUI> rewards;
  Ref<Label> priceWithoutSale, price, benefit;

  void InitInterface(const StarterPack& pack);
  void HideInterface();
  void Buy();

 private:
  std::string _inAppID;
};

/// A small notice in the lobby while a pack is on sale. A tap tells more.
class StarterPackMiniInfoUI : public Component {
 public:
  Ref<StarterPackMainInfoUI> mainInfo;
  Ref<SceneObject> miniInfo;
  Ref<Label> timer;

  void InitInterface(const std::optional<StarterPack>& pack);
  void InitMainInfo();
  void ShowTime();

  void Wake() override;

 private:
  std::optional<StarterPack> currentStarterPack;
};
