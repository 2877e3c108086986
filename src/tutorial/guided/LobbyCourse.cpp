/*
 * Starts the lobby course once the first match is complete and the course's first button can be
 * reached, unless the course has ended already.
 */
#include "tutorial/guided/LobbyCourse.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/touch/Touchables.h"
#include "foundation/runtime/RealSeconds.h"
#include "lobby/controllerMenu.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"
#include "tutorial/guided/InGameTutorial.h"

DESCRIBE(LobbyCourse, Component) { FIELD(firstButton).Required(); }

Routine LobbyCourse::Begin() {
  controllerMenu::thisScript->ShowInfoAfterTutorial();
  if (!GamePlayTutorialManager::isComplete() || InGameTutorial::HasEnded(key)) co_return;
  constexpr int calmLooks = 3;  // a notice may take a moment to come
  // A failed look sets the count back to 0, so three in a row must succeed, which takes at least
  // 0.9 seconds: yes, yes, no, yes leaves it at 1.
  for (int looks = 0; looks < calmLooks; looks = ReachablePoint(*firstButton) ? looks + 1 : 0)
    co_await RealSeconds(0.3);
  InGameTutorial::StartTutorial(key, controllerMenu::thisScript->panelMainMenu->object, "", false);
}
