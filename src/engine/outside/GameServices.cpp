/*
 * Simulates the device's player account with four flags for each thread. SetSignIn decides how
 * sign-ins will end, and the result of the last one then decides whether achievements succeed.
 * Achievements themselves are not stored, only noted. Flags are read when an answer runs, not when
 * the question is put.
 */
#include "engine/outside/GameServices.h"

#include "engine/outside/OutsideServices.h"

namespace {

struct GameServicesState {
  bool isActive = false;
  bool isSignedIn = false;
  bool succeedsSilently = false;
  bool succeedsWhenAsked = false;
};
thread_local GameServicesState gameServices;

// Signing out between the call and its answer therefore makes it fail.
void AnswerWhetherSignedIn(GameServices::Done done) {
  OutsideServices::Answer([done = std::move(done)] { done(gameServices.isSignedIn); });
}

}  // namespace

void GameServices::Activate() {
  OutsideServices::Note("game services: activate");
  gameServices.isActive = true;
}

bool GameServices::IsActive() { return gameServices.isActive; }

void GameServices::SignIn(bool isSilent, Done done) {
  OutsideServices::Note("game services: sign in ", isSilent ? "silently" : "and ask");
  // Each attempt replaces the former state, so a failed one also signs out a player who was signed
  // in. Without Activate it always fails. After SetSignIn(false, true) a silent attempt fails and
  // one that asks succeeds.
  OutsideServices::Answer([isSilent, done = std::move(done)] {
    gameServices.isSignedIn =
        gameServices.isActive && (isSilent ? gameServices.succeedsSilently : gameServices.succeedsWhenAsked);
    done(gameServices.isSignedIn);
  });
}

bool GameServices::IsSignedIn() { return gameServices.isSignedIn; }

void GameServices::SignOut() {
  OutsideServices::Note("game services: sign out");
  gameServices.isSignedIn = false;
}

void GameServices::Unlock(const std::string& achievement, Done done) {
  OutsideServices::Note("game services: unlock ", achievement);
  AnswerWhetherSignedIn(std::move(done));
}

void GameServices::Increment(const std::string& achievement, int steps, Done done) {
  OutsideServices::Note("game services: increment ", achievement, " by ", steps);
  AnswerWhetherSignedIn(std::move(done));
}

// Leaves the present sign-in as it is; only answers that run from now on use these values.
void GameServices::SetSignIn(bool succeedsSilently, bool succeedsWhenAsked) {
  gameServices.succeedsSilently = succeedsSilently;
  gameServices.succeedsWhenAsked = succeedsWhenAsked;
}
