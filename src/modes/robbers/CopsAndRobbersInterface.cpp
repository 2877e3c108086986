/*
 * Shows how the chase stands: a row of widgets, one for each gate, a pointer over the gate to be
 * broken next, and a notice for each new stage. Gates report hits and falls as they happen, while
 * the controller calls UpdateAllInterface twice a second, which catches up with whatever was
 * missed. The widgets stand in the order of the gates, and the current one is asked of the
 * controller each time, so its instance must exist.
 */
#include "modes/robbers/CopsAndRobbersInterface.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/languages/LocalizationManager.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/scores/GateHealthUI.h"
#include "match/GameController.h"
#include "modes/robbers/CRGate.h"
#include "modes/robbers/CopsAndRobbersController.h"
#include "modes/robbers/CopsRobbersSettings.h"
#include "modes/robbers/FloatingGatePointer.h"

DESCRIBE(CopsAndRobbersInterface, Component) {
  FIELD(gatesUI).Required();
  FIELD(notification);
  FIELD(floatingGatePointer).Required();
}

thread_local Ref<CopsAndRobbersInterface> CopsAndRobbersInterface::instance;

void CopsAndRobbersInterface::Wake() {
  if (!GameController::IsPlaying(TypeGame::CopsAndRobbers)) return object.SetActive(false);
  // Stays empty in other modes, which is why the gates and the controller test it before use.
  instance = this;
}

/// What would hide the notice ends with it.
void CopsAndRobbersInterface::OnDisable() {
  if (notification) notification->object.SetActive(false);
}

std::string CopsAndRobbersInterface::NameOfGate(int index) {
  // Players count from one: index 0 becomes G1.
  return Join(LocalizationManager::IsRussian() ? "В" : "G", index + 1);
}

GateHealthUI& CopsAndRobbersInterface::CurrentWidget() const {
  const int stage = CopsAndRobbersController::instance->GetCurrentStage();
  // With all gates open the stage is -1, and the last widget takes its place.
  return stage < 0 ? *gatesUI.back() : *gatesUI.at(stage);
}

// --- All gates ---

void CopsAndRobbersInterface::ResetUI(const Gates& gates) {
  if (notification) notification->object.SetActive(false);
  if (gatesUI.size() != gates.size())
    return Log::Error("The level has ", gates.size(), " gates, but its display shows ", gatesUI.size(), ".");
  for (std::size_t i = 0; i < gates.size(); ++i) {
    const float maximum = static_cast<float>(gates[i]->maxHealth());
    gatesUI[i]->Init(maximum);
    gatesUI[i]->SetHealthUI(maximum);
    gatesUI[i]->SetGateSemitransparent(true);
    gatesUI[i]->textOverImage->text = NameOfGate(static_cast<int>(i));
  }
  gatesUI.front()->SetGateSemitransparent(false);
  ChangeFloatingPoint();
  // Last, as the loop above has drawn every gate as full; this puts in the real health and marks
  // the fallen ones.
  UpdateAllInterface(gates);
}

void CopsAndRobbersInterface::UpdateAllInterface(const Gates& gates) {
  // Backwards, because GateDamaged writes to the current widget whichever gate the health is from.
  // With healths of 0, 80 and 100 and the first gate open, the second widget gets 100 and then its
  // own 80; forwards it would keep the 100.
  for (int i = static_cast<int>(gates.size()) - 1; i >= 0; --i) {
    if (gates[i]->health() < 1) GateDestroyed(i);
    else GateDamaged(gates[i]->health());
  }
  UpdateFloatingGate();
}

// --- One gate ---

void CopsAndRobbersInterface::GateDamaged(int health) {
  CurrentWidget().SetHealthUI(static_cast<float>(health));
  UpdateFloatingGate();
}

void CopsAndRobbersInterface::ShowGateDamaged() {
  CurrentWidget().ShowHit();
  floatingGatePointer->ShowHit();
}

void CopsAndRobbersInterface::GateDestroyed(int index) {
  const int last = static_cast<int>(gatesUI.size()) - 1;
  // A falling gate passes the new stage less one. Of three gates the first gives 1 - 1 = 0, but
  // the last gives -1 - 1 = -2, which stands for index 2.
  if (index < 0) index = last;
  gatesUI.at(index)->SetGateDestroyedUI();
  UpdateFloatingGate();
  if (index != last) gatesUI.at(index + 1)->SetGateSemitransparent(false);
}

// --- The pointer over it ---

void CopsAndRobbersInterface::EnableGatePointer() { floatingGatePointer->object.SetActive(true); }

void CopsAndRobbersInterface::ChangeFloatingPoint() {
  constexpr float above = 1.5f;
  // Switched on first, since it was hidden if all gates were open before.
  EnableGatePointer();
  const Ref<PointerController>& pointers = PointerController::instance;
  if (pointers && _gatePointer) {
    // Taken from the old pointer before that is removed, as the same object is handed to the next
    // one below.
    _gatePointer->floatingObject = nullptr;
    pointers->RemovePointer(_gatePointer);
  }
  const Ref<CRGate> gate = CopsAndRobbersController::instance->GetCurrentGate();
  if (!gate) return floatingGatePointer->object.SetActive(false);
  floatingGatePointer->Init(NameOfGate(CopsAndRobbersController::instance->GetCurrentStage()));
  if (pointers)
    _gatePointer = pointers->AddPointer(gate->object.Position() + Vector3::Up * above, floatingGatePointer->object,
                                        "pointer_arrow");
  if (_gatePointer) {  // what floats over the gate is seen with it alone; at the edge of the screen stands this
    _gatePointer->drawIconOnVisibleTarget = false;
    _gatePointer->iconSprite->sprite = floatingGatePointer->gateSprite->sprite;
    _gatePointer->iconSprite->color = floatingGatePointer->gateSprite->color;
  }
  UpdateFloatingGate();
}

void CopsAndRobbersInterface::UpdateFloatingGate() {
  const Ref<CRGate> current = CopsAndRobbersController::instance->GetCurrentGate();
  // Once all are open it shows the last gate, so there must be at least one.
  const CRGate& gate = current ? *current : *CopsAndRobbersController::instance->gates.back();
  floatingGatePointer->SetHealth(gate.health(), gate.maxHealth());
}

// --- What has happened ---

void CopsAndRobbersInterface::Notify(Team team, int stage, float seconds) {
  const NetTeam side = team == Team::None                  ? NetTeam::none
                       : team == CopsRobbersSettings::cops ? NetTeam::red
                                                           : NetTeam::blue;
  // The old routine would hide the new notice too early: with 7 seconds each and the second one 5
  // seconds later, it would vanish after 2.
  _notice.Stop();
  _notice = StartRoutine(ShowNotification(side, stage, seconds));
}

Routine CopsAndRobbersInterface::ShowNotification(NetTeam team, int stage, float seconds) {
  if (!notification) co_return;
  const auto term = [&](const char* forCops, const char* forRobbers) {
    return ScriptLocalization::Get(Join("Game_Common/sm_CopsAndRobbers_", team == NetTeam::red ? forCops : forRobbers));
  };
  notification->object.SetActive(true);
  // The stage is also the number of gates that have fallen, so 1 tells of the first. The texts
  // suffice for three gates; after the last one the notice is empty. Without a team the text stays
  // as it was.
  if (team != NetTeam::none)
    notification->text = stage == 0    ? term("copsJoinMatch", "robbJoinMatch")
                         : stage == 1  ? term("gate1cops", "gate1robb")
                         : stage == 2  ? term("gate2cops", "gate2robb")
                         : stage == -1 ? ""
                                       : "Wrong stage index";
  co_await Seconds(seconds);
  notification->object.SetActive(false);
}
