#pragma once

#include "engine/picture/Material.h"
#include "engine/picture/Texture.h"
#include "engine/widgets/Sprite.h"

/// Shows a texture of its own, or nothing while it has none.
class Image : public BasicSprite {
 public:
  Ref<Texture> texture;
  Rect uv{0, 0, 1, 1};  // the part that is shown, as shares of the texture
  Vector4 border;       // in pixels of the texture: left, bottom, right, top
  bool keepsAspect = false;

  /// To even numbers, as textures have them.
  void TakeOwnSize() override;

 protected:
  void Describe(Fingerprint& print) const override;
  void Draw(WidgetShape& shape) override;
  /// Left, bottom, right and top of what is drawn, in the widget's own units.
  Vector4 DrawnSides() const;
};
