/*
 * Walks through the configured arenas and checks that each chest has a floor below it, free room
 * around it and a filling the catalogue knows. Every arena's scene is loaded, because the checks
 * ask its real colliders. Messages carry the scene and the position, so a misplaced chest can be
 * found in the data.
 */
#include "engine/core/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "inventory/chests/PVPChestConfig.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"

namespace {

void ExpectRoomAndKnownItems(const PVPChestConfig& chest) {
  const Vector3 place = chest.chestPosition;
  SCOPED_TRACE(Join(place.x, " ", place.y, " ", place.z));
  // The ray starts 1 above the place and is 1.2 long, so the floor may lie at most 0.2 below the
  // chest.
  EXPECT_TRUE(Physics::CastRay(place + Vector3::Up, -Vector3::Up, 1.2f, GameLayers::CameraMask)) << "no floor";
  // The box is raised by 0.6, which keeps it clear of the floor the chest stands on. Triggers may
  // reach into it, since they block nobody.
  for (const auto& other : Physics::OverlapBox(place + Vector3::Up * 0.6f, {0.65f, 0.35f, 0.4f}, chest.chestRotation,
                                               GameLayers::CameraMask))
    EXPECT_TRUE(other->IsTrigger()) << "inside of something up to " << other->WorldBounds().Max().y;
  // Items leaves out what the catalogue does not know, so a difference in size points to an
  // unknown id.
  for (const TierAndListItems& tier : chest.listTiers)
    for (const PVPChestItemsConfig& filling : tier.listItemsForTier)
      EXPECT_EQ(filling.Items().size(), filling.productIDs.size());
}

GAME_TEST(ArenaChests, StandFreeOnAFloorAndHoldWhatTheCatalogueKnows) {
  OpenCatalogue();
  for (const ScenePVPChestPresets& arena : PVPChestPresetsConfig::Instance()._scenePVPChestPresets) {
    SCOPED_TRACE(arena.sceneName);
    Scenes::Load(arena.sceneName);
    // Gives the loaded scene time to come up before its colliders are asked.
    Steps(2);
    // Takes the presets of the first game type only, so that list must not be empty.
    for (const ListPVPChestConfig& preset : arena.listChestsAccordingGameType.front().listChestPresets)
      for (const PVPChestConfig& chest : preset.listPVPChest) ExpectRoomAndKnownItems(chest);
  }
}

}  // namespace
