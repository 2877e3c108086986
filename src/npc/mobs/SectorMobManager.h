#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class MapItem;
class MobGroup;

struct MobSectorGroupParams {
  Ref<MobGroup> group;
  int percentChance = 0;  // a weight
};

/// A part of the city: who is met in it, and where they appear.
class SectorMobManager : public Component {
 public:
  bool spawnWithChance = false;  // else all groups are as likely
  std::vector<MobSectorGroupParams> mobGroups;
  // Baked with the scene.
  std::vector<Vector3> sectorPoints;  // a metre above the ground
  Vector3 centerPoint;
  float sectorRadius = 0;

  void Start() override;

  /// An index of `mobGroups`.
  int GetMobGroupNumber() const;
  /// Takes the places of its children for its points, if it has several.
  void CashSectorMob();

  /// A mark amid its points on the maps, from its start on.
  bool IsActiveIconMap() const;
  void SetIsActiveIconMap(bool isShown);

 private:
  void CalculateCenterPoint();
  void CalculateSectorRadius();
  void CalculateMaxChance();

  Ref<MapItem> iconMapItem;
  int _maxChance = 0;
};
