#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Image;

struct objMiniMap {
  Ref<SceneObject> objToWorld;
  Ref<SceneObject> sprMiniMap;
};

/// A plain minimap: a picture that slides below a pointer. For north up its size is given as negative, and the pointer
/// stands below a parent that mirrors it upside down.
class miniMap : public Component {
 public:
  static thread_local Ref<miniMap> thisScript;

  Vector2 sizeLevelXZ;
  Vector2 sizeMiniMapXY, offsetMiniMapXY;  // of the picture
  bool resizeOnlyStart = true;             // else those sizes may change
  Ref<SceneObject> pointForRotation;
  Ref<Image> textMiniMap;
  Ref<SceneObject> exampleSprObj;  // an icon

  /// Twice makes no difference.
  void addObjMiniMap(SceneObject& gameObj);
  void removeObjMiniMap(SceneObject& gameObj);

  void Wake() override { thisScript = this; }
  void Start() override { Measure(); }
  void Update() override;

 private:
  void Measure();
  Vector3 OffsetOf(const SceneObject& thing) const;

  std::vector<objMiniMap> listObjMiniMap;
  float koefMapX = 0, koefMapY = 0;
};
