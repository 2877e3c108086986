#include "tutorial/course/TutorialButton.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(TutorialButton, Component) {
  FIELD(id);
  FIELD(parentObj);
  FIELD(animObj);
  FIELD(glowObj);
}

void TutorialButton::SetActive(bool) {}
void TutorialButton::StartAnimation(const Ref<SceneObject>&) {}
void TutorialButton::StopAnimation() {}
void TutorialButton::SetBlock(bool) {}
void TutorialButton::ResetState() {}
