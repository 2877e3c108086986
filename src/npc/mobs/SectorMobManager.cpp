/*
 * Draws which group of mobs a sector sends out, and prepares the points where they appear. Start
 * sums the weights that GetMobGroupNumber draws from and makes the map mark. CashSectorMob settles
 * the points first, then the centre and the radius, since each is worked out from the one before.
 */
#include "npc/mobs/SectorMobManager.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/MapTypes.h"
#include "npc/mobs/MobGroup.h"

DESCRIBE_RECORD(MobSectorGroupParams) {
  FIELD(group).Required();
  FIELD(percentChance);
}

DESCRIBE(SectorMobManager, Component) {
  FIELD(spawnWithChance);
  FIELD(mobGroups).Required();
  FIELD(sectorPoints).Required();
  FIELD(centerPoint);
  FIELD(sectorRadius);
}

void SectorMobManager::Start() {
  iconMapItem = SceneObject::Create("pointForMap", &object).Add<MapItem>();
  SetIsActiveIconMap(false);
  CalculateMaxChance();
}

bool SectorMobManager::IsActiveIconMap() const { return iconMapItem && iconMapItem->IsEnabled(); }

void SectorMobManager::SetIsActiveIconMap(bool isShown) {
  // Before Start there is no mark, and the call does nothing.
  if (!iconMapItem) return;
  iconMapItem->SetEnabled(isShown);
  iconMapItem->type = isShown ? MapTypes::Sector : 0;
  iconMapItem->object.SetPosition(centerPoint);
}

// Has to run again if the groups or their weights change after Start, or the draw uses the old
// sum.
void SectorMobManager::CalculateMaxChance() {
  _maxChance = 0;
  for (const MobSectorGroupParams& entry : mobGroups) _maxChance += entry.percentChance;
}

int SectorMobManager::GetMobGroupNumber() const {
  const int count = static_cast<int>(mobGroups.size());
  // Weights 20, 30 and 50 give a draw below 100. A 45 becomes 25, then -5, so index 1 is taken. A
  // draw that no weight brings below zero falls through to the even one.
  if (spawnWithChance)
    for (int i = 0, drawn = Random::Shared().Range(0, _maxChance); i < count; ++i)
      if ((drawn -= mobGroups[i].percentChance) < 0) return i;
  return Random::Shared().Range(0, count);
}

void SectorMobManager::CashSectorMob() {
  if (object.ChildCount() > 1) {
    sectorPoints.clear();
    for (const Ref<SceneObject>& child : object.Children()) sectorPoints.push_back(child->Position());
  }
  for (const MobSectorGroupParams& entry : mobGroups) entry.group->CalculateMaxChance();
  // A point with no ground beneath keeps its height.
  for (Vector3& point : sectorPoints)
    if (const RayHit ground = Physics::CastRay(point, -Vector3::Up)) point = ground.point + Vector3::Up;
  CalculateCenterPoint();
  CalculateSectorRadius();
}

void SectorMobManager::CalculateCenterPoint() {
  centerPoint = Vector3::Zero;
  // Without points nothing is divided, and the centre stays at zero.
  for (const Vector3 point : sectorPoints) centerPoint += point / static_cast<float>(sectorPoints.size());
}

void SectorMobManager::CalculateSectorRadius() {
  sectorRadius = 0;
  for (const Vector3 point : sectorPoints) sectorRadius = std::max(sectorRadius, Distance(point, centerPoint));
}
