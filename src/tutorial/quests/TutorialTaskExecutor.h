#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class ButtonPlayChoosedGame;
class MarketProductButton;
class SceneObject;
namespace ZAV::UI::Animation {
class UIAnimator;
}

/// Marks a control of the lobby while a tutorial quest asks for it.
class TutorialTaskExecutor : public Component {
 public:
  std::vector<std::string> _taskIds;
  Ref<ZAV::UI::Animation::UIAnimator> _animator;
  Ref<SceneObject> _tutorArrow;

  void Wake() override;
  void Start() override;
  void OnEnable() override { StartAnimation(); }
  void OnDisable() override { StopAnimation(); }

 protected:
  void SetEntity(const std::string& entityId);
  void CheckUpdateAnimation();
  bool IsShowing() const { return _isActive; }

 private:
  struct FullTaskIds {
    std::string taskId, entityId;
  };

  void StartAnimation();
  void StopAnimation();
  void Show(bool isShown);

  std::vector<FullTaskIds> _configTaskIds;
  bool _isActive = false;
};

/// On the play button of one mode.
class TutorialTaskExecutorGameMode : public TutorialTaskExecutor {
 public:
  Ref<ButtonPlayChoosedGame> _buttonPlayChoosedGame;

  void Wake() override;
};

/// On the shop's button for buying, while the player can pay for what is selected.
class TutorialTaskExecutorBuy : public TutorialTaskExecutor {
 public:
  void Update() override;
};

/// On a product's tile, from when it is filled.
class TutorialTaskExecutorMarketProduct : public TutorialTaskExecutor {
 public:
  Ref<MarketProductButton> _marketProductButton;

  void Wake() override;
  void OnEnable() override {}

 private:
  void InitAndStartAnimation();
};
