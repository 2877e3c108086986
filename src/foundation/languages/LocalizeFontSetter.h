#pragma once

#include <map>
#include <string>

#include "engine/core/Component.h"

class Font;
class Label;

/// Gives a label the font of the chosen language.
class LocalizeFontSetter : public Component {
 public:
  Ref<Label> targetLable;
  Ref<Font> defaultFont;  // for languages without one of their own

  /// Font resources by language.
  static const std::map<std::string, std::string>& GetFontConfig();
  /// Loads them once; due before ChangeFont.
  void InitDefaultTTF();
  void ChangeFont();
};
