#pragma once

#include "engine/picture/Material.h"
#include "engine/picture/Texture.h"
#include "engine/widgets/Sprite.h"

/// Shows a texture of its own, or nothing.
class Image : public BasicSprite {
 public:
  Ref<Texture> texture;
  Ref<Texture> mask;       // for derived classes that take their transparency from it
  Ref<Material> material;  // instead of the usual one
  Rect uv{0, 0, 1, 1};     // the part that is shown, as shares of the texture
  Vector4 border;          // in pixels of the texture: left, bottom, right, top
  bool keepsAspect = false;

  void TakeOwnSize() override;

 protected:
  void Describe(Fingerprint& print) const override;
  void Draw(WidgetShape& shape) const override;
  Vector4 DrawnSides() const override;
};
