#pragma once

#include "engine/core/Event.h"
#include "engine/picture/Material.h"
#include "engine/widgets/Image.h"

/// Takes its colours from one texture and its transparency from another.
class UITextureMasked : public Image {
 public:
  Ref<Texture> textureAlpha;
  Ref<Material> material;  // gives the shader, and the textures that the widget lacks
  std::string shader = "Unlit/TransparentRGBMasked";
  /// After its quads were written: they may be changed.
  Event<WidgetShape&> onPostFill;

  bool premultipliedAlpha() const { return material && material->shader.find("Premultiplied") != std::string::npos; }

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
