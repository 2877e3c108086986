/*
 * Routes typed characters into the one selected field and draws the result on its label. Selecting
 * goes through the object's OnSelect message, which moves the shared `selected` reference and
 * opens or closes the keyboard. While selected, a field takes the typed text each frame, makes a
 * new value of it by SetValue and redraws. OnSelect and SetValue run Initialise first if Start has
 * not, since ShowValue overwrites the label's own colour and text.
 */
#include "engine/widgets/controls/InputField.h"

#include "engine/core/Clock.h"
#include "engine/device/Keyboard.h"
#include "engine/picture/Camera.h"
#include "engine/text/Text.h"

DESCRIBE(InputField, Component) {
  FIELD(label);
  FIELD(value);
  FIELD(defaultText);
  FIELD(defaultColor);
  FIELD(maxLength);
  FIELD(hidesText);
  FIELD(hideInput);
  FIELD(onSubmit);
  FIELD(onChange);
  OPERATION(OnSelect);
}

namespace {

thread_local Ref<InputField> selected;

int CharacterCount(std::string_view text) {
  int count = 0;
  for (; !text.empty(); ++count) TakeCharacter(text);
  return count;
}

/// What the font lacks, such as an emoji, would be read as a question mark.
bool CanBeRead(char32_t character) {
  const Ref<Font> font = Font::Main();
  return character >= ' ' && (!font || font->glyphs.contains(character));
}

Rect PlaceOnScreen(const SceneObject& object) {
  const Ref<Camera> camera = Camera::Drawing(object.Layer());
  if (!camera) return {};
  const Bounds bounds = Widget::BoundsBelow(object);
  const Vector3 low = camera->WorldToScreen(bounds.Min()), high = camera->WorldToScreen(bounds.Max());
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Continuation bytes of UTF-8 have the form 10xxxxxx. They go first, then the lead byte: "é", 0xC3
// 0xA9, loses 0xA9 in the loop and 0xC3 after it.
void TakeLastCharacter(std::string& text) {
  while (!text.empty() && (text.back() & 0xC0) == 0x80) text.pop_back();
  if (!text.empty()) text.pop_back();
}

}  // namespace

Ref<InputField> InputField::Selected() { return selected; }

void InputField::Select() {
  const Ref<InputField> self = *this, before = selected;
  if (before == self) return;
  // The old field closes the keyboard before the new one opens it at its own place.
  if (before) before->object.Send("OnSelect", false);
  if (self) object.Send("OnSelect", true);
}

void InputField::Deselect() {
  if (IsSelected()) object.Send("OnSelect", false);
}

void InputField::Start() {
  if (!isInitialised) Initialise();
}

void InputField::OnDisable() { CleanUp(); }

void InputField::Initialise() {
  isInitialised = true;
  if (!label) return;
  activeColor = label->color;
  if (defaultText.empty()) defaultText = label->text;
  label->hasMarkup = false;
  ShowValue();
}

void InputField::CleanUp() {
  if (IsSelected()) OnSelect(false);
}

void InputField::OnSelect(bool isSelected) {
  if (!isInitialised) Initialise();
  if (isSelected) {
    selected = *this;
    Keyboard::Open(PlaceOnScreen(object));
  } else if (IsSelected()) {
    selected = nullptr;
    Keyboard::Close();
  }
  // A field that is told false without being selected only redraws, and leaves the keyboard to its
  // owner.
  ShowValue();
}

void InputField::SetValue(std::string text) {
  if (!isInitialised) Initialise();
  _isSuggested = false;
  if (text == value) return;
  value = std::move(text);
  ShowValue();
  if (_isTelling) return;  // a handler that corrects the value is not told again
  _isTelling = true;
  onChange.Run();
  _isTelling = false;
}

void InputField::Suggest(std::string text) {
  SetValue(std::move(text));
  // Set last, because SetValue clears it.
  _isSuggested = true;
}

void InputField::Update() {
  if (!IsSelected()) return;
  Type(Keyboard::TakeTyped());
  ShowValue();  // the cursor blinks
}

void InputField::Type(std::string_view typed) {
  // A handler of onSubmit or onChange may deselect the field, and the rest of the typed text is
  // then dropped.
  while (!typed.empty() && IsSelected()) {
    const std::string_view before = typed;
    const char32_t character = TakeCharacter(typed);
    if (character == '\n') {
      onSubmit.Run();
      continue;
    }
    if (character != '\b' && !CanBeRead(character)) continue;
    // A suggestion counts as empty here: a readable key replaces it whole, and a backspace clears
    // it.
    std::string text = _isSuggested ? "" : value;
    if (character == '\b') TakeLastCharacter(text);
    else if (maxLength <= 0 || CharacterCount(text) < maxLength) text += before.substr(0, before.size() - typed.size());
    // At full length the text comes unchanged, and SetValue returns early without onChange.
    SetValue(std::move(text));
  }
}

void InputField::ShowValue() {
  if (!label) return;
  const bool isDefault = value.empty() && !IsSelected();
  label->color = isDefault || (_isSuggested && IsSelected()) ? defaultColor : activeColor;
  if (isDefault) return void(label->text = defaultText);
  std::string text = hidesText ? std::string(CharacterCount(value), '*') : value;
  if (!IsSelected()) return void(label->text = std::move(text));
  const bool isCursorOn = std::fmod(Clock::RealTime(), 1) < 0.5;
  // At 12.3 seconds the fraction 0.3 gives the bar, at 12.7 a space in its stead.
  label->text = label->FittingEnd(text + (isCursorOn ? '|' : ' '));
}
