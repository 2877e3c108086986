/*
 * Passes the values from the end of a round, which come as a plain list, on to the labels and the
 * window that show them. A value's meaning depends on its position alone, so sender and receiver
 * must keep to the same order.
 */
#include "hud/scores/PlayerInfoUI.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "hud/results/RAVLOEndWindow.h"

DESCRIBE(PlayerInfoUI, Component) {}

DESCRIBE(RAVLOPlayerInfoUI, PlayerInfoUI) { FIELD(ravloEndWindow).Required(); }

DESCRIBE(ZombiePlayerInfoUI, PlayerInfoUI) {
  FIELD(_surviveTime).Required();
  FIELD(_zombieKills).Required();
  FIELD(_humanKills).Required();
  FIELD(_containerHumanKills).Required();
}

void RAVLOPlayerInfoUI::SetPlayerInfo(const ValueList& values) {
  if (values.empty()) return;
  const auto at = [&](std::size_t i) { return i < values.size() ? values[i].Or(0) : 0; };
  ravloEndWindow->InitRVLResult(static_cast<RAVLOEndWindow::WinnerLabel>(at(0)));
  // A list with the result alone leaves the reward untouched. With three values, at(1) and at(2)
  // are read and at(3) to at(7) give 0.
  if (values.size() > 1) ravloEndWindow->InitRAVLOReward(at(1), at(2), at(3), at(4), at(5), at(6), at(7));
}

void ZombiePlayerInfoUI::SetPlayerInfo(const ValueList& values) {
  // Both labels go off even when the list is empty.
  _zombieKills->object.SetActive(false);
  _humanKills->object.SetActive(false);
  if (!values.empty()) _containerHumanKills->SetActive(values[0].Or(false));
  if (values.size() > 1) _surviveTime->text = values[1].Or(std::string());
}
