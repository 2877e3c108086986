/*
 * Slides a map picture so that the player's place stays under a fixed pointer, and sets the icons
 * of registered objects on that picture. Start measures the scale before Update uses it, and
 * Update repeats this if sizes may change. Icons are created and destroyed together with their
 * list entries.
 */
#include "world/map/miniMap.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "hud/Showing.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(miniMap, Component) {
  FIELD(sizeLevelXZ);
  FIELD(sizeMiniMapXY);
  FIELD(offsetMiniMapXY);
  FIELD(resizeOnlyStart);
  FIELD(pointForRotation).Required();
  FIELD(textMiniMap).Required();
  FIELD(exampleSprObj).Required();
}

thread_local Ref<miniMap> miniMap::thisScript;

void miniMap::addObjMiniMap(SceneObject& gameObj) {
  if (std::ranges::count(listObjMiniMap, Ref(gameObj), &objMiniMap::objToWorld) == 0)
    listObjMiniMap.push_back({gameObj, CopyBelow(*exampleSprObj, textMiniMap->object)});
}

void miniMap::removeObjMiniMap(SceneObject& gameObj) {
  const auto entry = std::ranges::find(listObjMiniMap, Ref(gameObj), &objMiniMap::objToWorld);
  if (entry == listObjMiniMap.end()) return;
  // The entry holds the icon, so it has to be destroyed before the entry is erased.
  Destroy(entry->sprMiniMap);
  listObjMiniMap.erase(entry);
}

void miniMap::Measure() {
  // Picture units for a metre: -1000 over 500 metres gives -2. The level's sizes must not be zero.
  koefMapX = sizeMiniMapXY.x / sizeLevelXZ.x;
  koefMapY = sizeMiniMapXY.y / sizeLevelXZ.y;
}

Vector3 miniMap::OffsetOf(const SceneObject& thing) const {
  return {thing.Position().x * koefMapX + offsetMiniMapXY.x, thing.Position().z * koefMapY + offsetMiniMapXY.y, 0};
}

void miniMap::Update() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  if (!resizeOnlyStart) Measure();
  textMiniMap->object.SetLocalPosition(OffsetOf(me->object));
  const SceneObject& heading = me->inCar && me->CurrentCar() ? me->CurrentCar()->object : me->object;
  pointForRotation->SetLocalEulerAngles({0, 0, heading.EulerAngles().y + 180});
  // Icons lie below the picture, so the negated offset cancels its shift. At -2 a metre without
  // offsets, a player at x 40 moves the picture to -80; a thing at x 50 has its icon at 100, which
  // ends 20 from the pointer.
  for (const objMiniMap& entry : listObjMiniMap)
    if (entry.objToWorld) entry.sprMiniMap->SetLocalPosition(-OffsetOf(*entry.objToWorld));
}
