#pragma once

#include "catalogue/products/ProductChest.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

class Image;
class Label;
class MarketPriceTag;
class SceneObject;
class Sprite;
struct GotchaChest;

/// The tile of one grade: how many there are, how long the first one waits, and the button that opens it.
class GotchaChestUI : public Component {
 public:
  Ref<Label> name;
  Ref<Image> texture;
  Ref<Sprite> selectedBG;
  Ref<SceneObject> disabledFG;
  Ref<SceneObject> timerObject, countObject, openButton;
  Ref<Label> timerLabel, countLabel, openLabel;
  Ref<MarketPriceTag> openPriceTag;
  Ref<SceneObject> arrow;  // for the tutorial

  void Init(GotchaChestType type);
  GotchaChest& gotchaChest() const;
  void OnClick() { Select(true); }
  /// A grade without chests is not selected.
  void Select(bool isSelected);
  void UpdateTimerAndUI();
  /// Pays if need be, uses the chest up and starts the reel.
  void OpenChest();

  void OnEnable() override;

 private:
  void UpdateCestUI();
  void ShowPicture(const char* state);
  Routine TimerIEnumerator(int seconds);

  GotchaChestType type = GotchaChestType::Non;
  bool selected = false;
  RoutineHandle timerCoroutine;
};
