/*
 * Wraps sign-in, sign-out and achievements of the game services and passes calls on only while the
 * services are active. TryAuthenticate builds on Authenticate: it asks silently first, then
 * openly, and counts its calls. Init activates before it signs in, since otherwise nothing would
 * be asked.
 */
#include "backend/cloud/GameServicesWrapper.h"

#include <stdexcept>

#include "engine/core/content/Describe.h"
#include "engine/outside/GameServices.h"

DESCRIBE(Authenticate, Component) { OPERATION(OnClick); }

thread_local Event<> GameServicesWrapper::SignedOut;

namespace {

constexpr int mostTries = 3;
// Counts successful tries too and is not set back, so Init and the pulls of records share the
// three.
thread_local int tries = 0;

void Require(bool isThere, const char* name) {
  if (!isThere) throw std::invalid_argument(name);
}

}  // namespace

void GameServicesWrapper::Init(Done onComplete) {
  InitializePlugin();
  TryAuthenticate(std::move(onComplete));
}

void GameServicesWrapper::InitializePlugin() { GameServices::Activate(); }

bool GameServicesWrapper::MayTryAuthenticate() { return tries < mostTries; }

void GameServicesWrapper::TryAuthenticate(Done callback) {
  if (!MayTryAuthenticate()) return;
  ++tries;
  // The silent and the open sign-in together are one try. The callback hears of a silent failure
  // only through the result of the open one.
  const auto ask = [callback = std::move(callback)](bool hasSucceeded) {
    if (hasSucceeded) callback(true);
    else Authenticate(callback, false);
  };
  Authenticate(ask, true);
}

void GameServicesWrapper::Authenticate(Done callback, bool isSilent) {
  // Checked before the services are, so a forgotten callback shows on devices without them too.
  Require(bool(callback), "callback");
  if (GameServices::IsActive()) GameServices::SignIn(isSilent, std::move(callback));
}

bool GameServicesWrapper::IsAuthenticated() { return GameServices::IsActive() && GameServices::IsSignedIn(); }

void GameServicesWrapper::SignOut() {
  if (!GameServices::IsActive()) return;
  GameServices::SignOut();
  // Told only after the services have signed out, so listeners already see the new state.
  SignedOut();
}

void GameServicesWrapper::UnlockAchievement(const std::string& achievementId, Done callback) {
  Require(!achievementId.empty(), "achievementId");
  Require(bool(callback), "callback");
  if (GameServices::IsActive()) GameServices::Unlock(achievementId, std::move(callback));
}

void GameServicesWrapper::IncrementAchievement(const std::string& achievementId, int steps, Done callback) {
  Require(!achievementId.empty(), "achievementId");
  Require(bool(callback), "callback");
  if (GameServices::IsActive()) GameServices::Increment(achievementId, steps, std::move(callback));
}

void Authenticate::OnClick() {
  // Authenticate throws without a callback, hence the empty one. Called directly, it uses up none
  // of the three tries.
  GameServicesWrapper::Authenticate([](bool) {}, true);
}
