#pragma once

#include "engine/widgets/controls/Slider.h"

/// Shows which part of a longer content is seen, and moves it. A vertical one has 1 at the bottom.
class ScrollBar : public Slider {
 public:
  float size = 1;  // authored; code calls SetSize

  float Size() const { return size; }
  /// The part of the content that is seen at once, 0 to 1.
  void SetSize(float newSize) { size = Clamp01(newSize); }

 protected:
  /// The handle is as long as the part that is seen.
  void Show() override;
  float ValueAt(float share) const override;

 private:
  float HandleShare() const;
};
