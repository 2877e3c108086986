#include "engine/localisation/LocalisedLabel.h"

#include "engine/core/content/Describe.h"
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
  Localisation::OnChange().Add(this, &LocalisedLabel::Translate);
  Translate();
}

void LocalisedLabel::OnDisable() { Localisation::OnChange().Remove(this, &LocalisedLabel::Translate); }

void LocalisedLabel::SetTerm(std::string newTerm) {
  term = std::move(newTerm);
  if (IsActive()) Translate();
}

void LocalisedLabel::Translate() {
  if (!label) return;
  const std::string text = Localisation::Translate(term);
  label->text = text.empty() ? _authoredText : text;
}
