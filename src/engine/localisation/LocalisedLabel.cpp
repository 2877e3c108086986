/*
 * Writes the translation of `term` into a label, and again whenever the language or the way of
 * input changes. Wake stores the authored text as the fallback, so it has to run before the first
 * Translate. The subscriptions last from OnEnable to OnDisable.
 */
#include "engine/localisation/LocalisedLabel.h"

#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/localisation/Localisation.h"
#include "engine/widgets/Label.h"

DESCRIBE(LocalisedLabel, Component) {
  FIELD(term).Required().Term();
  FIELD(label);
}

void LocalisedLabel::Wake() {
  if (!label) label = object.Find<Label>();
  if (label) _authoredText = label->text;
}

void LocalisedLabel::OnEnable() {
  for (Event<>* change : {&Localisation::OnChange(), &Input::OnWayChange()})
    change->Add(this, &LocalisedLabel::Translate);
  // Changes that came while this was disabled went unheard.
  Translate();
}

void LocalisedLabel::OnDisable() {
  for (Event<>* change : {&Localisation::OnChange(), &Input::OnWayChange()})
    change->Remove(this, &LocalisedLabel::Translate);
}

void LocalisedLabel::SetTerm(std::string newTerm) {
  term = std::move(newTerm);
  if (IsActive()) Translate();
}

void LocalisedLabel::Translate() {
  if (!label) return;
  const std::string text = Localisation::Translate(term);
  label->text = text.empty() ? _authoredText : text;
}
