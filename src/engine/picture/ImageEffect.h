#pragma once

#include "engine/core/Component.h"

class Material;

/// What has been drawn up to now, and two empty pictures for the steps of an effect. They are a quarter as wide and
/// high: what is blurred loses nothing by that, and costs little.
class ScreenImages {
 public:
  enum class Image : uint8_t { Screen, First, Second };

  /// Draws over all of `to` what the material makes of `from`, which its shader knows as "_Image". What was in `to`
  /// stays below it on the screen alone.
  virtual void Draw(const Material& material, Image from, Image to) = 0;

 protected:
  ~ScreenImages() = default;
};

/// Changes the whole picture once the camera on its object has drawn.
class ImageEffect : public Component {
 public:
  /// Not called where nothing is drawn.
  virtual void Redraw(ScreenImages& images) = 0;
};
