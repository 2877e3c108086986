#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "progression/gacha/GotchaChest.h"

class GotchaChestUI;
class GotchaRewardList;
class GotchaRewardUI;
class Grid;
class Panel;
class SceneObject;

/// The screen of the chests: a tile for each grade, the reel with what the selected one offers, and the prize.
class GotchaManagerUI : public Component {
 public:
  /// None until it is first opened in a lobby.
  static thread_local Ref<GotchaManagerUI> instance;
  static thread_local Event<> OnHideGotcha;

  Ref<SceneObject> gotchaHolder;
  Ref<GotchaChestUI> gotchaChestUIexample;
  Ref<Grid> chestsGtid;
  Ref<SceneObject> freeChests;  // where those stand that a film or some hours pay for
  Ref<GotchaRewardList> rewardListUI;
  Ref<Panel> blockPanel;  // takes all touches from the spin until the prize is taken
  Ref<SceneObject> rewardPanel;
  Ref<GotchaRewardUI> resultRewardUI;

  static Routine CreateInstance();
  /// Without the server's clock nothing can be done with chests: then the player is told so.
  static bool RequireServerTime();

  /// With the prize of a spin that was cut short, if there is one.
  void ShowGotchaUI();
  void HideGotchaUI();
  void SelectChest(GotchaChestUI& tile);
  bool OffersRewards() const { return !selectedChestActualRewards.empty(); }
  /// For the selected chest, which has been opened.
  void Spin();
  /// Hands the prize over.
  void ShowRewardPanel();
  void HideRewardPanel();

  void Wake() override { instance = this; }
  void OnEnable() override;
  void Start() override;

 private:
  void Init();
  void FillReel();
  void UnselectChest();

  std::vector<Ref<GotchaChestUI>> _tiles;  // the wooden one first
  Ref<GotchaChestUI> selectedChest;
  GotchaRewards selectedChestActualRewards;
};
