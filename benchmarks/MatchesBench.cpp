/*
 * Plays ten offline matches in a row and compares the heap in use after the tenth with that after
 * the second. Each match ends in the lobby, so that the heap is measured in the same state.
 * Waiting is done in simulated steps of 0.05 seconds, not by the clock.
 */
#include <malloc.h>

#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "catalogue/ownership/RentProductManager.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "foundation/start/GameStart.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchController.h"
#include "match/rounds/Verdict.h"
#include "net/connection/NetworkSession.h"

namespace {

void PlayFor(float seconds) {
  for (; seconds > 0; seconds -= 0.05f) Frame::Step(0.05f);
}

void PlayUntil(const char* what, const std::function<bool()>& condition) {
  for (int frame = 0; !condition(); ++frame) {
    // 2000 frames are 100 simulated seconds; after that it throws instead of hanging.
    if (frame == 2000) throw std::runtime_error(Join("waited in vain for ", what));
    Frame::Step(0.05f);
  }
}

/// From the lobby and back into it, with a death and the end of a round.
double HeapAfterAMatch() {
  NetworkSession::instance->PlayOffline("pvp1_island");
  PlayUntil("the character", [] { return PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->isGrounded(); });
  PlayFor(5);
  GameController::instance->DeadPlayerInTrasnport();
  PlayFor(8);
  DeathMatchController::instance->EndGame(Verdict::Judge(0, 0));
  PlayFor(4);
  GameController::instance->exitToMenu();
  PlayUntil("the lobby", [] { return Scenes::Active() == "Lobby"; });
  PlayFor(3);
  const struct mallinfo2 heap = mallinfo2();
  // Large blocks that the allocator maps on their own are not part of uordblks, so hblkhd is
  // added.
  return static_cast<double>(heap.uordblks + heap.hblkhd);
}

}  // namespace

BENCH("memory after the tenth match in a row, above that after the second", "%", 5) {
  BuiltContent::MountAll();
  Scenes::Load("Services");
  PlayUntil("the services", [] { return bool(NetworkSession::instance); });
  GameStart::Begin();
  RentProductManager::initialized = true;  // no server says what time it is
  PlayUntil("the catalogue", [] { return ProductConfig::initialized; });
  std::vector<double> heap;
  while (heap.size() < 10) heap.push_back(HeapAfterAMatch());
  // Indices count from zero: 210 MB after the tenth match and 200 after the second give 5.
  return (heap[9] / heap[1] - 1) * 100;
}
