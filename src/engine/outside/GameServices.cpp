#include "engine/outside/GameServices.h"

#include "engine/outside/OutsideServices.h"

namespace {

struct State {
  bool isActive = false;
  bool isSignedIn = false;
  bool succeedsSilently = false;
  bool succeedsWhenAsked = false;
};
thread_local State state;

void AnswerWhetherSignedIn(GameServices::Done done) {
  OutsideServices::Answer([done = std::move(done)] { done(state.isSignedIn); });
}

}  // namespace

void GameServices::Activate() {
  OutsideServices::Note("game services: activate");
  state.isActive = true;
}

bool GameServices::IsActive() { return state.isActive; }

void GameServices::SignIn(bool isSilent, Done done) {
  OutsideServices::Note("game services: sign in ", isSilent ? "silently" : "and ask");
  OutsideServices::Answer([isSilent, done = std::move(done)] {
    state.isSignedIn = state.isActive && (isSilent ? state.succeedsSilently : state.succeedsWhenAsked);
    done(state.isSignedIn);
  });
}

bool GameServices::IsSignedIn() { return state.isSignedIn; }

void GameServices::SignOut() {
  OutsideServices::Note("game services: sign out");
  state.isSignedIn = false;
}

void GameServices::Unlock(const std::string& achievement, Done done) {
  OutsideServices::Note("game services: unlock ", achievement);
  AnswerWhetherSignedIn(std::move(done));
}

void GameServices::Increment(const std::string& achievement, int steps, Done done) {
  OutsideServices::Note("game services: increment ", achievement, " by ", steps);
  AnswerWhetherSignedIn(std::move(done));
}

void GameServices::SetSignIn(bool succeedsSilently, bool succeedsWhenAsked) {
  state.succeedsSilently = succeedsSilently;
  state.succeedsWhenAsked = succeedsWhenAsked;
}
