/*
 * Draws an image with a separate alpha texture, and exchanges plain images for masked ones and
 * back. An exchange adds the new component to the same object, copies layout and colour, and
 * destroys the old one, so callers have to go on with the reference they get back. The loaders
 * fill in the textures, the mask coming from an "AlphaMask/" folder beside the picture.
 */
#include "foundation/widgets/UITextureMasked.h"

#include "engine/core/Destroy.h"
#include "foundation/ZAVExtensions.h"

DESCRIBE(UITextureMasked, Image) {
  FIELD(textureAlpha);
  FIELD(material);
  FIELD(shader);
}

DESCRIBE(SwitchTextureToAlphaMasked, Component) { FIELD(alphaMask); }

void UITextureMasked::Describe(Fingerprint& print) const {
  Image::Describe(print);
  // Carries the mask, material and shader into the fingerprint, so that a change of one of them
  // shows there.
  print.Add(textureAlpha.Identity()).Add(material.Identity()).Add(std::string_view(shader));
}

void UITextureMasked::Draw(WidgetShape& shape) {
  const Ref<Texture> fallback = material ? material->FindTexture("_MainTex") : nullptr;
  // Has to come before the base draws; the material's picture then stays as the widget's own
  // texture.
  if (!texture) texture = fallback;
  Image::Draw(shape);
  shape.mask = (textureAlpha ? textureAlpha : fallback).Get();
  shape.material = material.Get();
  shape.shader = shader;
  onPostFill(shape);
}

void SwitchTextureToAlphaMasked::Wake() {
  const auto image = object.Find<Image>();
  // The exact type counts here, so an image that is already masked keeps its alpha texture.
  if (const Image* found = image.Get(); found && typeid(*found) == typeid(Image))
    ZAVExtensions::ReplaceForCurrentPlatform(image)->textureAlpha = alphaMask;
}

// --- Exchanging and filling masked images ---

namespace {

/// Only what is copied here carries over.
template <typename T>
Ref<T> Exchange(Image& old) {
  old.SetEnabled(false);
  T& image = old.object.Add<T>();
  image.width = old.width;
  image.height = old.height;
  image.depth = old.depth;
  image.color = old.color;
  image.uv = old.uv;
  image.keepsAspect = old.keepsAspect;
  // Comes last because the values above are read from the old image.
  Destroy(old);
  return image;
}

bool IsMasked(const Image& image) { return typeid(image) == typeid(UITextureMasked); }

}  // namespace

Ref<UITextureMasked> ZAVExtensions::ReplaceForCurrentPlatform(const Ref<BasicSprite>& widget) {
  if (!widget) return nullptr;
  auto* image = dynamic_cast<Image*>(widget.Get());
  if (!image) throw std::invalid_argument("only an image can be exchanged for a masked one");
  if (IsMasked(*image)) return static_cast<UITextureMasked*>(image);
  const Ref<UITextureMasked> masked = Exchange<UITextureMasked>(*image);
  // Exchange leaves the texture out. ReplaceToMasked doesn't add it, so there the new image starts
  // without the old picture.
  masked->texture = image->texture;
  return masked;
}

Ref<Image> ZAVExtensions::ReplaceToMasked(const Ref<Image>& widget, bool masked) {
  if (IsMasked(*widget) == masked) return widget;
  if (masked) return Exchange<UITextureMasked>(*widget);
  return Exchange<Image>(*widget);
}

void ZAVExtensions::LoadTextureAndAlphaMask(const Ref<Image>& widget, const std::string& path,
                                            const std::string& name) {
  widget->texture = Resources::Load<Texture>(path + name);
  LoadAlphaMask(widget, path, name);
}

void ZAVExtensions::LoadAlphaMask(const Ref<Image>& widget, const std::string& path, const std::string& name) {
  if (auto* masked = dynamic_cast<UITextureMasked*>(widget.Get()))
    masked->textureAlpha = Resources::Load<Texture>(path + "AlphaMask/" + name);
}

// Takes copies because the routine outlives the call; the widget may be gone by the next frame.
Routine ZAVExtensions::LoadTextureAndAlphaMaskAsync(Ref<Image> widget, std::string path, std::string name) {
  co_await NextFrame();
  if (widget) LoadTextureAndAlphaMask(widget, path, name);
}
