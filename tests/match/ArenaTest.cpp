/*
 * Checks for two arenas that level geometry blocks the view between the blue and red spawn points.
 * Every blue point is paired with every red one, and each pair is reported on its own.
 */
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "match/teams/SpawnPointChief.h"
#include "support/TestMatch.h"

GAME_TEST(Arenas, NobodySeesTheOtherBaseFromWhereHeAppears) {
  for (const char* arena : {"pvp1_island", "pvp6_port"}) {
    OpenLevel(arena);
    const SpawnPointChief& chief = *SpawnPointChief::instance;
    for (const SpawnPointGroup& blue : chief.blueTeamSpawnPoints)
      for (const SpawnPoint& one : blue.listPoints)
        for (const SpawnPointGroup& red : chief.redTeamSpawnPoints)
          for (const SpawnPoint& other : red.listPoints) {
            // Both ends are raised 1.6 above the ground, so low cover doesn't count. A hit means
            // the view is blocked.
            const Vector3 eyes = one.position + Vector3::Up * 1.6f, head = other.position + Vector3::Up * 1.6f;
            EXPECT_TRUE(Physics::CastSegment(eyes, head, GameLayers::CameraMask))
                << arena << " from " << eyes.x << " " << eyes.z << " to " << head.x << " " << head.z;
          }
  }
}
