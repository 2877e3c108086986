/*
 * Builds two animation machines on the human skeleton and wraps each in an animation set. The
 * lobby's machine has two layers, so that the body can look around while the arms hold or load a
 * weapon. The market's has the body layer alone.
 */
#include "content/Builder.h"
#include "content/figures/MachineBuilder.h"

/// The player's figure in the lobby: stands at ease with a weapon, and now and then looks around or loads it.

namespace {

// These three arrays go together by index: 0 is the rifle, 1 the handgun. A pose's name serves
// both as the trigger and as the name of its state.
constexpr const char* poses[] = {"LI_Rifle", "LI_Handgun"};
constexpr const char* hold[] = {"relax", "Pistol/relax"};
constexpr const char* load[] = {"reload", "Pistol/reload"};

}  // namespace

ASSET(AnimationMachine, "Figures/Human/LobbyMachine") {
  asset.skeleton = Resources::Load<Skeleton>("Figures/Human/Skeleton");
  MachineBuilder machine(asset, "Figures/Human/");
  machine.Triggers({poses[0], poses[1]});
  machine.Bools({"Reload", "TurnAround"});

  LayerBuilder body = machine.Layer();
  const int stand = body.State("Stand", "stand"), look = body.State("TurnAround", "lookAround");
  body.From({stand}).To(look).On("TurnAround");
  body.From({look}).To(stand).After(1);

  LayerBuilder arms = machine.Layer();
  // Both loading states are called "Reload" and differ only in their clip, so the indices are kept
  // to tell them apart.
  std::vector<int> held, loading;
  for (const int i : {0, 1}) held.push_back(arms.State(poses[i], hold[i]));
  for (const int i : {0, 1}) loading.push_back(arms.State("Reload", load[i]));
  for (const int i : {0, 1}) {
    // A pose can be called from every state of this layer, loading included. Loading starts only
    // from its own pose and returns to the same one, so a reload never swaps the weapon.
    arms.FromAll().To(held[i]).On(poses[i]).Fade(0.3f);
    arms.From({held[i]}).To(loading[i]).On("Reload").Fade(0.3f);
    arms.From({loading[i]}).To(held[i]).After(1).Fade(0.3f);
  }
}

ASSET(AnimationSet, "Figures/Human/Lobby") {
  asset.machine = Resources::Load<AnimationMachine>("Figures/Human/LobbyMachine");
}

/// In the shop his hands are empty.
ASSET(AnimationMachine, "Figures/Human/MarketMachine") {
  asset.skeleton = Resources::Load<Skeleton>("Figures/Human/Skeleton");
  MachineBuilder machine(asset, "Figures/Human/");
  // A trigger starts the look around here, where the lobby's machine uses the bool "TurnAround".
  machine.Triggers({"Demo"});
  LayerBuilder body = machine.Layer();
  const int stand = body.State("Stand", "stand"), look = body.State("TurnAround", "lookAround");
  body.From({stand}).To(look).On("Demo");
  body.From({look}).To(stand).After(1);
}

ASSET(AnimationSet, "Figures/Human/Market") {
  asset.machine = Resources::Load<AnimationMachine>("Figures/Human/MarketMachine");
}
