#pragma once

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"

/// Shows a companion only while the renderer of its object is in view.
class OriolVisibility : public Component {
 public:
  Ref<SceneObject> oriol;

  void OnBecameVisible() override { oriol->SetActive(true); }
  void OnBecameInvisible() override { oriol->SetActive(false); }
};

/// For makers of scenery; so far the gallery alone has one, at its stand "Tints".
/// Lets a mesh count as a column between its object and height 0, so that it is drawn while any of that is in view. All
/// who share the mesh are concerned.
class MeshBoundsExtender : public Component {
 public:
  void Start() override;
};

/// Lets all meshes below its object be drawn together with their neighbours. They must not move any more.
class StaticBatchingEnabler : public Component {
 public:
  static void Combine(SceneObject& root);

  void Wake() override { Combine(object); }
};

/// For makers of scenery; so far the gallery alone has some, at its stand "Tints".
/// Takes the mark off what stands still while a scene is prepared, and puts it back.
class StaticHelper : public Component {
 public:
  bool isStatic = false;  // as it was found
  bool isPrepareForLightBake = false;

  void ChangeStaticForLightBake();
  void ChangeStaticForOcclusion() { ChangeStaticForLightBake(); }
};
