/*
 * Fetches textures by name and puts them into materials or images. Those from bundles arrive
 * through callbacks, perhaps after the requesting object is gone, so each callback checks its
 * target first. The material loaders share LoadInto, while the background loader has a callback of
 * its own that can fall back to a default picture. The last loader needs no callback, as it reads
 * from the program's own resources.
 */
#include "backend/loading/TextureLoaders.h"

#include <algorithm>

#include "backend/bundles/AssetBundleCommander.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/widgets/Image.h"
#include "net/connection/NetworkSession.h"

DESCRIBE_RECORD(TextureLoader::NameConvention) {
  FIELD(prefix);
  FIELD(bundleName);
}
DESCRIBE(TextureLoader, Component) {
  FIELD(nameConventions);
  FIELD(materials);
}
DESCRIBE(TextureLoaderFromAssetBundle, Component) {
  FIELD(loadTextureEvent);
  FIELD(isAsync);
  FIELD(_assetBundleName);
  FIELD(_textureNameForLoad);
  FIELD(_textureNormalNameForLoad);
  FIELD(_objectMeshRenderer);
  OPERATION(LoadTexture);
}
DESCRIBE(BackgroundLoaderFromAssetBundle, Component) {
  FIELD(_texture);
  FIELD(_assetBundleName);
  FIELD(_textureNameForLoad);
  FIELD(isAsync);
}
DESCRIBE(LoadOnEnableTexture, Component) {
  FIELD(curTexture);
  FIELD(nameTextureForLoad);
}

namespace {

constexpr const char *mainTexture = "_MainTex", *normalMap = "_BumpMap";

void LoadInto(const Ref<Material>& material, const char* parameter, const std::string& bundle,
              const std::string& texture, bool isAsync) {
  const auto set = [=](Ref<Texture> found) {
    // A texture that is not found leaves the material as it was.
    if (found && material) material->textures[parameter] = found;
  };
  AssetBundleCommander::GetAsset<Texture>(bundle, texture, set, isAsync);
}

}  // namespace

void TextureLoader::Wake() {
  // In other scenes the materials keep what they have.
  if (Scenes::Active() != "Brawlfields1") return;
  for (const Ref<Material>& material : materials) {
    if (!material) continue;
    // The first matching prefix wins, so a longer prefix such as "Wall_Old" must stand before
    // "Wall" in the list.
    const auto convention = std::ranges::find_if(
        nameConventions, [&](const NameConvention& c) { return material->name.starts_with(c.prefix); });
    // The texture's name ends before the '@'. Without one, find returns npos and substr takes the
    // whole name. A material that matches no prefix is left alone.
    if (convention != nameConventions.end())
      LoadInto(material, mainTexture, convention->bundleName, material->name.substr(0, material->name.find('@')), true);
  }
}

void TextureLoaderFromAssetBundle::Wake() {
  // Must come before LoadTexture, which does nothing without a renderer.
  if (!_objectMeshRenderer) _objectMeshRenderer = object.Find<Renderer>();
  if (loadTextureEvent == LoadTextureEvent::Wake) LoadTexture();
}

void TextureLoaderFromAssetBundle::OnEnable() {
  if (!_objectMeshRenderer || _objectMeshRenderer->materials.empty()) return;
  const Ref<Material>& shared = _objectMeshRenderer->materials[0];
  // Runs whatever loadTextureEvent says: a shared material without its main texture is filled when
  // the object is enabled. One that another object has already filled is not loaded again.
  if (shared && !shared->textures[mainTexture]) LoadTexture();
}

void TextureLoaderFromAssetBundle::LoadTexture() {
  Load(_textureNameForLoad, mainTexture);
  Load(_textureNormalNameForLoad, normalMap);
}

void TextureLoaderFromAssetBundle::Load(const std::string& texture, const char* parameter) {
  // An empty name means that this texture is not wanted, so a material may go without a normal
  // map.
  if (texture.empty() || !_objectMeshRenderer || _objectMeshRenderer->materials.empty()) return;
  LoadInto(_objectMeshRenderer->materials[0], parameter, _assetBundleName, texture, isAsync);
}

void BackgroundLoaderFromAssetBundle::Wake() {
  if (!_texture) _texture = object.Find<Image>();
  // The mode's name serves as the texture's name and replaces whatever was set in the field.
  _textureNameForLoad = ToText(NetworkSession::ChoosedTypeGame());
  Load();
}

void BackgroundLoaderFromAssetBundle::OnEnable() {
  // Tries again only while the image is still empty, so a picture that is already there is not
  // fetched anew.
  if (_texture && !_texture->texture) Load();
}

void BackgroundLoaderFromAssetBundle::Load() {
  if (!_texture || _textureNameForLoad.empty()) return;
  // The callback holds a Ref instead of the bare pointer, so it can tell whether the component
  // still exists when the texture arrives.
  const auto show = [self = Ref(this)](Ref<Texture> found) {
    if (!self || !self->_texture) return;
    // A mode without a picture of its own gets the one named "Default" from the same bundle.
    if (found) self->_texture->texture = found;
    else self->LoadDefaultBackground();
  };
  AssetBundleCommander::GetAsset<Texture>(_assetBundleName, _textureNameForLoad, show, isAsync);
}

void BackgroundLoaderFromAssetBundle::LoadDefaultBackground() {
  // Only the image is captured, so the default can still be shown when this component is gone but
  // its image is not.
  const auto show = [image = _texture](Ref<Texture> found) {
    if (image) image->texture = found;
  };
  AssetBundleCommander::GetAsset<Texture>(_assetBundleName, "Default", show, isAsync);
}

void LoadOnEnableTexture::OnEnable() {
  if (!curTexture) curTexture = object.Find<Image>();
  const auto found = Resources::Load<Texture>("TextureForPreload/" + nameTextureForLoad);
  if (curTexture && found) curTexture->texture = found;
}
