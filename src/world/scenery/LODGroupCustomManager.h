#pragma once

#include "engine/core/Component.h"

/// Fills the DetailGroup of its object with the meshes below it, by their names.
class LODGroupCustomManager : public Component {
 public:
  bool isChanged = false;

  /// The first level takes those with "lod0" in their names, in any case, and so on.
  void CreateLODs(int lodsNeeded);
  void CreateAllInOneLODS();
  void RecalculateBounds();
};
