#pragma once

#include "engine/picture/Material.h"
#include "engine/widgets/Image.h"

/// Takes its colours from one texture and its transparency from another.
class UITextureMasked : public Image {
 public:
  Ref<Texture> textureAlpha;
  Ref<Material> material;  // gives the shader, and the textures that the widget lacks
  std::string shader = "Unlit/TransparentRGBMasked";

 protected:
  void Describe(Fingerprint& print) const override;
  void Draw(WidgetShape& shape) override;
};

/// Turns the plain image on its object into a masked one.
class SwitchTextureToAlphaMasked : public Component {
 public:
  Ref<Texture> alphaMask;

  void Wake() override;
};
