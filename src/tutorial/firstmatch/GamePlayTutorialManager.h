#pragma once

#include <optional>
#include <source_location>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class GamePlayTutorialStep;
class MobBehavior;

/// Leads a new player through his first match, which he plays offline: one step after the other, then to the lobby.
class GamePlayTutorialManager : public Component {
 public:
  static constexpr const char* KEY_SKIP_TUTORIAL_BUTTON = "Skip_Tutorial_Button";

  /// None outside of the tutorial.
  static thread_local Ref<GamePlayTutorialManager> instance;
  static thread_local bool isActive;
  static thread_local Event<> onTutorialStart;

  /// Kept from run to run, together with who said so.
  static bool isComplete();
  static void SetIsComplete(bool value, std::source_location caller = std::source_location::current());

  Event<> onTutorialComplete;
  Event<GamePlayTutorialStep&> onTutorialStepStart, onTutorialStepComplete;

  std::vector<Ref<GamePlayTutorialStep>> tutorialSteps;
  std::vector<std::string> fixProductOnComplete;
  std::string timedBuffName;               // his reward
  std::vector<Ref<SceneObject>> listMobs;  // templates; steps name them

  Ref<GamePlayTutorialStep> currentTutorialStep;

  void OnTutorialStepStart(GamePlayTutorialStep& step);
  void OnTutorialStepComplete(GamePlayTutorialStep& step);

  void Wake() override;
  void Update() override;
  void OnPause(bool isPaused) override;
  void OnDestroy() override;

 private:
  void FillPool();
  void SetWeapons();
  void OnTutorialStart();
  void OnPressButton(const std::vector<std::string>& tags, SceneObject&, bool pressed);
  void Skip();
  void OnTutorialComplete();
  void RestoreCooldown();

  std::optional<float> defauiltCooldownTime;  // of grenades, while it is shortened
  std::vector<Ref<MobBehavior>> listMobsActiveMobsBehaviors;
  bool _hasKeys = false;
};
