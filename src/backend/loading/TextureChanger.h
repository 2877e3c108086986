#pragma once

#include <string>

#include "engine/core/Component.h"

class MeshCollider;
class MeshRenderer;

/// A part of the city whose mesh is loaded only while its sector is shown.
class TextureChanger : public Component {
 public:
  std::string meshNameFromDB;
  bool alwaysLoaded = false;
  bool disableForWeakDevices = false;
  bool refCountIncreased = false;  // it counts as a user of its mesh
  Ref<MeshRenderer> cachedMeshRenderer;
  Ref<MeshCollider> meshCollider;

  /// Looks up those of its own object that are not set.
  void GetCompForTextChan();
  /// It no longer needs its mesh.
  void ClearMesh();

  void Wake() override;
  void Start() override;
  void OnDestroy() override { ClearMesh(); }
};
