#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/network/NetPlayer.h"
#include "foundation/Team.h"

class CRGate;
class FloatingGatePointer;
class GateHealthUI;
class Label;
class PointerPanel;

/// Shows the gates of a chase: how much is left of each, where the next one is, and what has happened.
class CopsAndRobbersInterface : public Component {
 public:
  using Gates = std::vector<Ref<CRGate>>;

  /// None in other modes.
  static thread_local Ref<CopsAndRobbersInterface> instance;

  std::vector<Ref<GateHealthUI>> gatesUI;  // one for each gate, in their order
  Ref<Label> notification;
  Ref<FloatingGatePointer> floatingGatePointer;

  void ResetUI(const Gates& gates);
  void UpdateAllInterface(const Gates& gates);

  // --- One gate ---
  /// The first that is closed has that much left.
  void GateDamaged(int health);
  void ShowGateDamaged();
  /// Below 0 stands for the last one.
  void GateDestroyed(int index);

  // --- The pointer over it ---
  void ChangeFloatingPoint();
  void UpdateFloatingGate();
  void EnableGatePointer();

  /// To the player of that team, in the place of what he was told before.
  void Notify(Team team, int stage, float seconds);
  /// Red for cops, blue for robbers.
  Routine ShowNotification(NetTeam team, int stage, float seconds);

  void Wake() override;
  void OnDisable() override;

 private:
  GateHealthUI& CurrentWidget() const;
  static std::string NameOfGate(int index);

  Ref<PointerPanel> _gatePointer;
  RoutineHandle _notice;
};
