#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"

class TextureChanger;

/// The ground is looked after in every frame, the others in turns.
NAMED_ENUM(TypeOfSector, Ground = 0, LargeObjects = 1, LowPriority = 2);
NAMED_ENUM(statusSector, load = 0, process_load = 1, unload = 2, process_unload = 3);

/// What a sector shows: blocks that borrow their meshes from the ZAVResourceManager.
class SectorCreate : public Component {
 public:
  /// It has meshes of its own, for the distance, and is left out on weaker devices.
  bool lod = false;
  std::vector<Ref<SceneObject>> listObj;  // of such a one: what is drawn merged
  std::vector<Ref<TextureChanger>> arrTextureChanger;
  std::vector<Ref<TextureChanger>> arrTextureChangerDisabledForWeak;

  bool resourcesLoaded = false;

  void Init();
  /// All blocks at once behind the loading screen, later one after the other.
  void LoadRes() { StartRoutine(MeshManager()); }
  void ClearMeshes();

  void Start() override;

 private:
  Routine MeshManager();
  std::vector<Ref<TextureChanger>> BlocksForThisDevice() const;
  void MergeObjects();
};

/// Switches the SectorCreate below it on while the view is near, and off some time after it has left.
class PreloadSector : public Component {
 public:
  TypeOfSector typeOfSector = TypeOfSector::Ground;
  Vector2 centerPoint;  // x and z
  int radiusSector = 100;
  int radiusForLoad = 10;  // beyond that radius
  int radiusForUnload = 20;
  float unloadTime = 5;
  bool disableForWeakDevices = false;

  Ref<SectorCreate> scriptSector;
  statusSector curStatus = statusSector::load;
  bool active = false;

  /// Says whether the point is near enough for loading.
  bool UpdateState(Vector2 posPlayer) { return IsEnabled() && CheckSectorLoadRadius(posPlayer); }
  bool CheckSectorLoadRadius(Vector2 posPlayer);
  /// Switches it off.
  void Wait();
  /// Takes over its circle, margins, delay and status.
  PreloadSector& Copy(const PreloadSector& inSector);

  void Start() override;
};
