/*
 * Blocks the screen with BlockBG while chosen elements stay free. UnblockUIElement notes in
 * perents where an element stood, moves it onto this panel and raises its depth; PutBack reverses
 * this from the note, and Update keeps it in place meanwhile. End it with Remove, which returns
 * what is lifted before the panel and its children go.
 */
#include "tutorial/guided/InGameTutorBlockPanel.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"

DESCRIBE(InGameTutorBlockPanel, Component) {
  FIELD(textLabel).Required();
  FIELD(labelObj).Required();
  FIELD(BlockBG).Required();
}

void InGameTutorBlockPanel::SetText(const std::string& text, bool isShown) {
  textLabel->text = text;
  labelObj->SetActive(isShown);
}

void InGameTutorBlockPanel::ShiftMessage(const Vector3& shift) {
  // The new shift replaces the last one: 10 and then 15 move the label by 10 and by 5, and zero
  // brings it back.
  labelObj->SetLocalPosition(labelObj->LocalPosition() + shift - std::exchange(_messageShift, shift));
}

std::string InGameTutorBlockPanel::GetText() const { return textLabel->text; }
bool InGameTutorBlockPanel::ShowingText() const { return labelObj->IsActive(); }
void InGameTutorBlockPanel::EnableBlock(bool isBlocked) { BlockBG->SetActive(isBlocked); }
void InGameTutorBlockPanel::Depth(int depth) { object.Find<Panel>()->depth = depth; }

void InGameTutorBlockPanel::UnblockUIElement(SceneObject& element, bool isFree) {
  const auto known = std::ranges::find(perents, &element, [](const Lifted& l) { return l.element.Get(); });
  if (isFree == (known != perents.end())) return;
  if (isFree) {
    const Ref<SceneObject> parent = element.Parent();
    // Noted before SetParent, which changes the parent and the place among its children.
    perents.push_back({element, parent, element.SiblingIndex(), element.LocalPosition(), element.LocalScale(),
                       parent ? parent->Position() : Vector3()});
    element.SetParent(&object);
    return AddDepth(element, 1);
  }
  const Lifted lifted = *known;
  perents.erase(known);
  PutBack(lifted);
}

/// What is lifted goes on following its parent, which moves with the window's shape.
void InGameTutorBlockPanel::Update() {
  for (Lifted& lifted : perents) {
    if (!lifted.element || !lifted.parent) continue;
    // A parent that went from 100 to 120 takes the element along by 20; what the element has moved
    // by itself is kept.
    const Vector3 place = lifted.parent->Position(), way = place - std::exchange(lifted.placeOfParent, place);
    if (way != Vector3::Zero) lifted.element->SetPosition(lifted.element->Position() + way);
  }
}

void InGameTutorBlockPanel::PutBack(const Lifted& lifted) {
  if (!lifted.element) return;
  if (!lifted.parent) return Destroy(*lifted.element);  // it would have gone with it
  // The noted position and scale are local to the old parent, so they are set only once it hangs
  // there again.
  lifted.element->SetParent(&*lifted.parent, false);
  lifted.element->SetSiblingIndex(lifted.place);
  lifted.element->SetLocalPosition(lifted.position);
  lifted.element->SetLocalScale(lifted.scale);
  AddDepth(*lifted.element, -1);
}

void InGameTutorBlockPanel::AddDepth(const SceneObject& element, int sign) const {
  // With BlockBG at depth 50 this is 101, so a widget at -50 comes to 51, just above it. The depth
  // of BlockBG must not change while something is lifted, or the way back would subtract another
  // number.
  const int above = 2 * std::abs(BlockBG->Find<Widget>()->depth) + 1;
  for (const Ref<Widget>& widget : element.FindAllBelow<Widget>(Among::All)) widget->depth += sign * above;
}

void InGameTutorBlockPanel::Remove() {
  for (const Lifted& lifted : perents) PutBack(lifted);
  perents.clear();
  Destroy(object);
}
