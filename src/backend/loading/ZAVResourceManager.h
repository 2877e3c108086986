#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/core/Component.h"

class Mesh;
class TextureChanger;

/// Lends out the meshes below "MeshDB/". One that nobody has used for a while is released, at most one in a frame.
class ZAVResourceManager : public Component {
 public:
  static thread_local Ref<ZAVResourceManager> instance;

  /// Gives it the mesh that it names, and counts it as a user.
  Routine MeshLoader(Ref<TextureChanger> textureChanger);
  void UnloadMesh(std::string_view name);

  void Wake() override { instance = this; }
  void Update() override;

 private:
  /// Others run it, so it may outlive the manager.
  static Routine Lend(Ref<ZAVResourceManager> manager, Ref<TextureChanger> user);

  struct MeshResource {
    Ref<Mesh> mesh;
    bool isAlwaysLoaded = false;
    int users = 0;
    double unusedSince = 0;
  };
  std::map<std::string, MeshResource, std::less<>> MeshDB;
};
