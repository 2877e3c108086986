#include "tutorial/course/TutorialManagerOld.h"

#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/animations/ButtonMover.h"
#include "npc/mobs/SectorMobManager.h"
#include "tutorial/course/ScriptHuman.h"
#include "tutorial/course/TutorialBase.h"

DESCRIBE(TutorialManagerOld, Component) {
  FIELD(enableTutorial);
  FIELD(listTutorial);
  FIELD(listStepWait);
  FIELD(startPlayerPosition);
  FIELD(listAnimation);
  FIELD(animBtnTap);
  FIELD(animBtnSwipeLR);
  FIELD(animBtnSwipeFB);
  FIELD(animBtnSwipeLeft);
  FIELD(animBtnSwipeRight);
  FIELD(animBtnRotate);
  FIELD(animBtnTapShoot);
  FIELD(animCarGyroRighr);
  FIELD(animCarGyroLeft);
  FIELD(buttonMover);
  FIELD(ukazatel);
  FIELD(tony);
  FIELD(tonyWaitPoint);
  FIELD(sectorMob);
  FIELD(car);
  FIELD(carPointCollider);
  FIELD(carArrows);
  FIELD(CarControls);
  FIELD(windowFreeWeapon);
  FIELD(buttonFreeWeapon);
}

thread_local Ref<TutorialManagerOld> TutorialManagerOld::instance;

bool TutorialManagerOld::TuturialWorking() {
  return (instance && instance->tutorialIsStart) || Scenes::Active() == "Tutorial";
}

void TutorialManagerOld::CompleteCurStepTutorial() {}
void TutorialManagerOld::EndTutorial() {}

Ref<TutorialButton> TutorialManagerOld::GetTutorialButtonById(TutorialButtonId) const { return nullptr; }
void TutorialManagerOld::SetActiveButtonId(TutorialButtonId, bool) {}
void TutorialManagerOld::PlayAnimButton(TutorialButtonId, const Ref<SceneObject>&) {}
void TutorialManagerOld::StopAnimAllButton() {}
void TutorialManagerOld::ShowButtonForTut(const TutorialBase&) {}
Ref<SceneObject> TutorialManagerOld::GetAnimation(std::string_view) const { return nullptr; }
void TutorialManagerOld::ReturnToList(SceneObject&) {}
Ref<SceneObject> TutorialManagerOld::AddUkazatelOn(const Ref<SceneObject>&) { return nullptr; }

Vector3 TutorialManagerOld::GetPoint() const { return {}; }

void TutorialManagerOld::ShowCarControls() {}
void TutorialManagerOld::HideCarControls() {}
void TutorialManagerOld::StartLoadNextComics() {}
