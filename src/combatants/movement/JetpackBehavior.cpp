/*
 * Switches a character's jetpack on and off, burns its fuel in flight and runs the effects of its
 * jets. Init, Activate and Deactivate all go by whether fuel is above zero, and ValidateFuel
 * copies the local player's level into settings::jetpackFuel. Update burns fuel only for the local
 * player and only while isFlying is set, and it ends the flight itself once the tank is empty.
 */
#include "combatants/movement/JetpackBehavior.h"

#include <algorithm>

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"
#include "hud/windows/GameTopWindow.h"

DESCRIBE(JetpackBehavior, Component) { FIELD(reactiveFire).Required(); }

DESCRIBE(jetpackPartickleMagick, Component) {
  FIELD(leftParticle).Required();
  FIELD(rightParticle).Required();
}

void JetpackBehavior::Wake() {
  _particleSystems = object.FindAllBelow<Particles>(Among::All);
  meshJetpack = object.Find<Renderer>();
}

bool JetpackBehavior::isMine() const {
  const Ref<PlayerBehavior> carrier = object.FindAbove<PlayerBehavior>();
  return carrier && carrier->isMine();
}

// --- On and off ---

void JetpackBehavior::ActivateNewBalloon() {
  // The setting is filled before the player is looked up, so it holds 100 even when there is no
  // local player to hand the fuel to.
  settings::jetpackFuel = 100;
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  player->tController->jetpack->fuel = settings::jetpackFuel;
  player->tController->jetpack->Init();
}

void JetpackBehavior::Init() {
  if (CanBeActivated()) Activate();
  else Deactivate(true);
}

bool JetpackBehavior::Activate() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Fuel and permission count only for one's own jetpack. Another player's copy burns nothing in
  // Update, so its fuel must not decide whether it is shown.
  if (isMine() && (!CanBeActivated() || !me || !me->enableJetpackUse)) return false;
  activated = true;
  object.SetActive(true);
  return true;
}

void JetpackBehavior::Deactivate(bool fromStart) {
  // The message is for running dry in use. Init passes fromStart as true, so starting with an
  // empty tank stays silent.
  if (activated && !CanBeActivated() && !fromStart && GameTopWindow::instance)
    GameTopWindow::instance->ShowMessages(ScriptLocalization::Get("Game_Common/no_fuel"));
  activated = isFlying = false;
  // An empty jetpack is switched off as a whole. With fuel left the object stays active, and only
  // its fire and particles stop.
  if (!CanBeActivated()) object.SetActive(false);
  if (CanBeActivated() && PlayerBehavior::MyPlayer()->enableJetpackUse) {
    reactiveFire->SetActive(false);
    DeactivateParticles();
  }
  ValidateFuel();
  Save::SaveFloat("fuel", fuel);
}

// Unlike Deactivate, this leaves the fuel, the setting and the save alone.
void JetpackBehavior::DeactivateForNet() {
  activated = false;
  reactiveFire->SetActive(false);
  object.SetActive(false);
}

void JetpackBehavior::DeactivateFromDisconnect() {
  activated = false;
  object.SetActive(false);
}

void JetpackBehavior::ValidateFuel() const {
  if (isMine()) settings::jetpackFuel = fuel;
}

void JetpackBehavior::Update() {
  constexpr float secondsOfFlight = 20;
  if (!isFlying || !isMine()) return;
  // A full tank of 100 burns 5 a second, so a frame of 0.02 seconds costs 0.1. The floor at zero
  // makes CanBeActivated fail as soon as the tank is used up.
  fuel = std::max(fuel - 100 / secondsOfFlight * Clock::FrameTime(), 0.0f);
  if (CanBeActivated()) return ValidateFuel();
  // Reached only in the frame that empties the tank: Deactivate clears isFlying, so the next
  // Update returns early.
  PlayerBehavior::MyPlayer()->DisableJetpackParticle();
  Deactivate(false);
}

// --- Its look ---

void JetpackBehavior::ActivateParticles() {
  DeactivateParticles();
  particles = true;
  for (const Ref<Particles>& jet : _particleSystems) jet->Play();
}

void JetpackBehavior::DeactivateParticles() {
  particles = false;
  for (const Ref<Particles>& jet : _particleSystems) jet->Stop();
}

void JetpackBehavior::BroadcastParticle() { reactiveFire->SetActive(isFlying); }

void JetpackBehavior::ActivateMeshJetpack(bool val) {
  if (meshJetpack) meshJetpack->SetEnabled(val);
}

void jetpackPartickleMagick::Advance(bool restarts) {
  for (const Ref<Particles>& jet : {leftParticle, rightParticle}) jet->Advance(Clock::RealFrameTime(), false, restarts);
}

void jetpackPartickleMagick::OnDisable() {
  for (const Ref<Particles>& jet : {leftParticle, rightParticle})
    if (jet) jet->Stop();
}
