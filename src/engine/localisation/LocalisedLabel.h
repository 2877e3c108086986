#pragma once

#include <string>

#include "engine/core/Component.h"

class Label;

/// Keeps the label on its object, or another one, at the translation of a term. Where there is none, the label shows
/// what it was authored with.
class LocalisedLabel : public Component {
 public:
  std::string term;  // authored; code calls SetTerm
  Ref<Label> label;

  void SetTerm(std::string term);

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Translate();
  std::string _authoredText;
};
