#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Mesh;
class MeshRenderer;

/// A rectangle of a texture that many things share.
struct UVRecord {
  int X = 0, Y = 0, Width = 0, Height = 0;  // in pixels, from the lower left
  int Angle = 0;                            // 0, 90, 180 or 270

  std::vector<Vector2> UV;  // kept for the next one, if any
};

struct UVLayer {
  std::vector<UVRecord> RecordsUV;  // meshes are authored in the first one
  /// From the corner of the first rectangle. All objects of one name share them.
  std::map<std::string, std::vector<Vector2>> OffsetsUV;
};

/// A pack of rectangles, which goes by the name of its object. A tracker shows one of either layer.
class UVOffsetList : public Component {
 public:
  UVLayer LayerUV1, LayerUV2;
  std::map<std::string, Ref<Mesh>> SharedMeshes;  // of trackers that want none of their own, by their objects' names
};

/// Keeps the packs.
class UVOffsetManager : public Component {
 public:
  /// Made from its template where the level has none.
  static UVOffsetManager& Instance();

  std::vector<Ref<UVOffsetList>> UVOffsetTempList;  // else those below it
  std::map<std::string, Ref<UVOffsetList>> PackDict;

  void MakePackFromList();

  void Wake() override;

 private:
  static thread_local Ref<UVOffsetManager> _instance;
};

/// Shows one rectangle of a pack on the mesh of its object. Only the coordinates of that mesh are written: others may
/// write its colours.
class UVOffsetTracker : public Component {
 public:
  std::string PackName;
  int Index = 0;
  bool IsUseUV2 = false;
  bool IsCacheOnFirstCalc = false;  // others with as many vertices take over what was worked out for this one
  bool IsSharedMesh = false;        // those of its name that have this too change with it

  Ref<Mesh> CachedSharedMesh;      // as authored
  std::vector<Vector2> CurrentUV;  // as written last

  /// The nearest one where there is none of that number.
  void SetIndex(int index, bool useSecondLayer);
  static Vector2 RotatePoint(Vector2 point, int angle);

  void Start() override;

 private:
  void CheckMesh();
  Mesh& CloneSharedMesh();
  const std::vector<Vector2>& CalcUVOffset();
  std::vector<Vector2> Remapped(const UVRecord& record);
  UVLayer& Layer() const;
  Vector2 BackTextureSize() const;

  Ref<MeshRenderer> _meshFilter;
  Ref<UVOffsetList> _pack;
};

/// Passes its index on when that has changed: something else moves it.
class UVOffsetDriver : public Component {
 public:
  float Index = 0;  // the nearest rectangle is shown
  bool IsUseUV2 = false;
  std::vector<Ref<UVOffsetTracker>> Trackers;

  void Update() override;

 protected:
  int _lastIndex = 0;

 private:
  bool _isUseUV2 = false;
};

/// To the tracker of its own object, which begins with settings of its own.
class UVOffsetAnimator : public UVOffsetDriver {
 public:
  void Start() override;
};

/// To a group: to those below its object, unless others are named. They begin alike.
class UVOffsetArray : public UVOffsetDriver {
 public:
  void Start() override;
};

/// Leads the driver on its object through the first rectangles, again and again.
class SlideShow : public Component {
 public:
  int count = 4;
  float seconds = 6;  // for each

  void Update() override;
};
