#pragma once

#include <functional>
#include <optional>

#include "engine/core/Component.h"

class ScrollView;
class WrapLayout;

/// Spins an endless strip of cards, ever slower, until one of them stands in the middle.
class SpinScroll : public Component {
 public:
  Ref<ScrollView> scrollView;
  Ref<WrapLayout> wrapContent;
  int iterationsCount = 50;  // whole turns, at least
  int rewardUIwidth = 200;   // of a card

  float lerpMiltiplayer = 0;  // units in a second at first
  float clampMin = 0.1f;      // the share of that which it never falls below
  bool lerpActive = false;    // instead it gathers speed, and each second covers a share of the rest
  float maxLerpMultipler = 1;

  float StripPlace() const;
  void MoveStrip(float x);
  /// Without a callback the one before stays.
  void Spin(int cardCount, const SceneObject& target, std::function<void()> callback);

  void Wake() override;
  void Update() override;
  void OnDisable() override { newScrollPosition.reset(); }

 private:
  std::optional<float> newScrollPosition;
  float distanceMaxPosition = 0;
  float speedLerpMultipler = 0;
  std::function<void()> _callback;
};
