#pragma once

#include "engine/widgets/Slider.h"

/// Shows which part of a longer content is seen, and moves it. A vertical one has 1 at the bottom.
class ScrollBar : public Slider {
 public:
  float Size() const { return size; }
  /// The part of the content that is seen at once, 0 to 1.
  void SetSize(float size);

  float size = 1;  // authored; code calls SetSize

 protected:
  void Show() override;
  void FollowFinger() override;
};
