/*
 * Gives the steps their life cycle and their lines of text. OnComplete only tells the manager to
 * go on; the manager then calls OnStop, which destroys the step's object. Narrate and LetGuideSay
 * both end in ShowText, which clears both labels first, so narrator and guide never speak at once.
 */
#include "tutorial/course/TutorialBase.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "tutorial/course/TutorialManagerOld.h"

DESCRIBE(TutorialBase, Component) {
  FIELD(arrActiveButton);
  FIELD(needActiveButtonOnStart);
  OPERATION(OnComplete);
  OPERATION(HideText);
}

void TutorialBase::OnStart() {
  isStarted = true;
  object.SetActive(true);
}

void TutorialBase::OnStop() {
  isStarted = false;
  Destroy(object);
}

void TutorialBase::OnComplete() {
  if (TutorialManagerOld::instance) TutorialManagerOld::instance->CompleteCurStepTutorial();
}

void TutorialBase::ShowText(const std::string& showText, float timeShow, bool isTony) {
  constexpr std::string_view lineBreak = "[/n]";
  HideText();
  const TutorialManagerOld& course = *TutorialManagerOld::instance;
  Label& label = *(isTony ? course.lbTextTutorialTony : course.lbTextTutorial);
  label.text = showText;
  // Ends because the replacement holds no marker itself; "a[/n]b[/n]c" takes two rounds.
  for (std::size_t at; (at = label.text.find(lineBreak)) != std::string::npos;)
    label.text.replace(at, lineBreak.size(), "\n");
  label.object.SetActive(true);
  // A hiding still booked for an earlier line would otherwise cut this one short.
  CancelCalls("HideText");
  if (timeShow > 0) CallLater("HideText", timeShow);
}

void TutorialBase::HideText() {
  const TutorialManagerOld& course = *TutorialManagerOld::instance;
  for (const Ref<Label>& label : {course.lbTextTutorial, course.lbTextTutorialTony}) {
    label->text.clear();
    label->object.SetActive(false);
  }
}

std::string TutorialBase::TextOf(const std::string& term) { return ScriptLocalization::Get("Tutorial/" + term); }

void TutorialBase::Narrate(const std::string& term) { ShowText(TextOf(term), forGood, false); }

void TutorialBase::LetGuideSay(const std::string& term) { ShowText(TextOf(term), 0, true); }
