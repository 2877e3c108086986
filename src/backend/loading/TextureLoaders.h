#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Image;
class Material;
class Renderer;

/// Fills materials of a large level by their names: "Wall_01@lod1" shows the texture "Wall_01" of the bundle that goes
/// with its beginning.
class TextureLoader : public Component {
 public:
  struct NameConvention {
    std::string prefix;
    std::string bundleName;
  };
  std::vector<NameConvention> nameConventions;
  std::vector<Ref<Material>> materials;

  void Wake() override;
};

enum class LoadTextureEvent : uint8_t { None, Wake, Enable };

/// Gives the shared material of its renderer textures out of a bundle.
class TextureLoaderFromAssetBundle : public Component {
 public:
  LoadTextureEvent loadTextureEvent = LoadTextureEvent::None;
  bool isAsync = true;
  std::string _assetBundleName;
  std::string _textureNameForLoad;
  std::string _textureNormalNameForLoad;
  Ref<Renderer> _objectMeshRenderer;  // else that of its object

  void LoadTexture();
  void Wake() override;
  void OnEnable() override;

 private:
  void Load(const std::string& texture, const char* parameter);
};

/// Shows the picture of the mode that is about to be played.
class BackgroundLoaderFromAssetBundle : public Component {
 public:
  Ref<Image> _texture;  // else that of its object
  std::string _assetBundleName = "loading_backgrounds";
  std::string _textureNameForLoad;
  bool isAsync = false;

  void LoadDefaultBackground();
  void Wake() override;
  void OnEnable() override;

 private:
  void Load();
};

/// Shows a picture that comes with the program, whenever it is switched on.
class LoadOnEnableTexture : public Component {
 public:
  Ref<Image> curTexture;  // else that of its object
  std::string nameTextureForLoad;

  void OnEnable() override;
};
