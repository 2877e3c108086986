#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "progression/rewards/Reward.h"

class Label;
class RewardsGrid;

/// A chest in the lobby, with what is left of its pause.
class AdChestButton : public Component {
 public:
  Ref<SceneObject> texture, activeBG, inactiveBG;
  Ref<Label> coolDownLabel, buttonText;

  bool IsAvailable = true;  // not opened since the server's time has confirmed it
  RoutineHandle confirming;

  bool IsActive() const;
  void Active(bool isActive);
  /// Below 0 for no countdown.
  void SetCoolDown(int seconds);
  void SetInfo(const std::string& text);
  void SetInfoInActive(const std::string& text);
};

/// What the next video pays, and when there is one.
class AdChestNextAdUI : public Component {
 public:
  Ref<Label> title, coolDownLabel;
  Ref<RewardsGrid> nextAdRewards;
  Ref<SceneObject> bgRed, bgGreen, showAdButton, OKButton;

  void Show();
  void RefreshUI();
  void Hide();

  void OnDisable() override;
};

class AdChestMessageWindow : public Component {
 public:
  Ref<Label> messageLabel;

  void Show(const std::string& text);
  void Hide();
};

/// The lobby's buttons and windows of AdChestManager's chests.
class AdChestUI : public Component {
 public:
  /// None outside of the lobby.
  static thread_local Ref<AdChestUI> instance;

  Ref<RewardsGrid> adRewardUI;
  Ref<AdChestNextAdUI> nextAdUI;
  Ref<AdChestMessageWindow> messageWindow;
  Ref<AdChestButton> adChestButton, freeChestButton;
  Ref<SceneObject> buttons;        // holds both; the screen of the chests takes it in
  Ref<SceneObject> freeChestMark;  // on the way there, while the free chest can be opened

  // --- The two buttons ---
  void ShowAd();
  void OpenFreeChest();
  void RefreshUI();

  // --- The windows, one at a time ---
  void ShowAdRewardUI(const std::vector<Reward>& rewards, const std::string& titleKey, std::function<void()> onOk);
  void HideAdRewardUI();
  void ShowNextAdUI();
  void HideNextAdUI();
  void ShowMessage(const std::string& text);
  /// Over all of the lobby, while a video is looked for.
  void ShowBlockPanel();
  void HideBlockPanel();

  void Wake() override { instance = this; }
  void Start() override { RefreshUI(); }
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Refresh(AdChestButton& button, int (*secondsLeft)());
  Routine Confirm(Ref<AdChestButton> button, int (*secondsLeft)());
};
