#pragma once

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class Widget;

/// Tints the screen while the local player's health is low: the lower, the redder.
class rednessScreen : public Component {
 public:
  static thread_local Ref<rednessScreen> inst;

  Ref<Widget> sprite;
  int onRedScreenHP = 50;  // from here on there is none

  void RednessScreen(int health);
  void SetRedness(int health);
  /// Pulses from now on.
  void Concealment();
  /// Stops that.
  void ResetMark();
  void HideRedness();
  void MaxRedness();
  void EndRound();

  void Wake() override { inst = this; }
  void Start() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  float _pulsareAlpha = 0;  // the peak
};

/// A splash over the screen, for a moment after each kick or bullet.
class BleedingUI : public Component {
 public:
  static thread_local Ref<BleedingUI> instance;

  Ref<SceneObject> _container;
  float _timeShow = 0.5f;

  void ShowParticle();

  void Wake() override { instance = this; }

 private:
  RoutineHandle _waitForHide;
};
