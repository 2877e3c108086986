#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class Collider;
class Label;
class LoadPurchasesBlockScreen;

/// Keeps the products that the player has bought with the account of his device, and brings them back on a new one.
class RestorePurchases : public Component {
 public:
  using Done = std::function<void()>;

  /// For the whole run.
  static thread_local Ref<RestorePurchases> instance;

  // Of the scene that shows it
  Ref<SceneObject> loadingTexture;
  Ref<SceneObject> cloudPanel_Restored, cloudPanel_NotRestored, cloudPanel_NoInternet;
  Ref<LoadPurchasesBlockScreen> blockScreen;

  /// Calls back at the end, whether it succeeded or not.
  void RestoreAll(Done onComplete);
  /// Keeps the id for the next save.
  static void SavePurchase(const std::string& productID);
  static void SaveAllPurchases();
  static void DeleteAll();

  void HideRestoredPanel();
  void HideNotRestoredPanel();
  void HideNoInternetPanel();

  void Wake() override { instance = this; }

 private:
  Routine Restore(std::string ids, Done onComplete);
  void End(const std::string& term, const Done& onComplete);
};

/// Hands what a scene has for it to RestorePurchases.
class InfoForRestorePurchase : public Component {
 public:
  Ref<SceneObject> loadingTexture;
  Ref<SceneObject> cloudPanel_Restore, cloudPanel_NotRestored, cloudPanel_NoInternet;
  Ref<LoadPurchasesBlockScreen> blockScreen;

  void Wake() override;
};

/// Covers the screen while purchases are restored, and says how it went.
class LoadPurchasesBlockScreen : public Component {
 public:
  Ref<SceneObject> Button, LoadAnimation;
  Ref<Label> textLable;

  /// Gives up waiting, and lets the player go on, after 15 seconds.
  void ShowLoad();
  void ShowEnd(const std::string& status);
  void OnClickHandler();
  void GiveUp();

 private:
  void Show(bool isLoading, const std::string& text);
};

/// Restores once at a time.
class ButResorePurchase : public Component {
 public:
  void OnClick();
  void Wake() override;
  void OnEnable() override;

 private:
  Ref<Collider> collider;
};

// An earlier form of LoadPurchasesBlockScreen: these close a panel for each way that it went.

class ButHideRestoredPanel : public Component {
 public:
  void OnClick() { RestorePurchases::instance->HideRestoredPanel(); }
};

class ButHideNotRestored : public Component {
 public:
  void OnClick() { RestorePurchases::instance->HideNotRestoredPanel(); }
};
