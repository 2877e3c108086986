#include "tutorial/course/TutorialBase.h"

#include "engine/core/content/Describe.h"

DESCRIBE(TutorialBase, Component) {
  FIELD(arrActiveButton);
  FIELD(needActiveButtonOnStart);
}

void TutorialBase::OnStart() {}
void TutorialBase::OnStop() {}
void TutorialBase::OnComplete() {}
void TutorialBase::ShowText(const std::string&, float, bool) {}
void TutorialBase::HideText() {}
