#include "support/OnScreen.h"

#include "engine/device/Screen.h"
#include "engine/localisation/Localisation.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PanelLayout.h"
#include "engine/widgets/touch/Touchables.h"

namespace {

template <typename T>
std::vector<Ref<T>> FindInPanels(const std::function<bool(const T&)>& isWanted) {
  std::vector<Ref<T>> all;
  for (const Ref<Panel>& panel : PanelLayout::Panels())
    for (const Ref<T>& found : panel->object.FindAllBelow<T>())
      if (isWanted(*found) && found->object.template FindAbove<Panel>() == panel) all.push_back(found);
  return all;
}

}  // namespace

OnScreen OnScreen::In(std::string parent) const {
  OnScreen narrower = *this;
  narrower._parent = std::move(parent);
  return narrower;
}

std::vector<Ref<SceneObject>> OnScreen::Controls() const {
  std::vector<Ref<SceneObject>> controls;
  const auto take = [&](const Ref<BoxCollider>& box) {
    if (box && IsInParent(box->object)) controls.push_back(box->object);
  };
  if (_find) {
    if (const Ref<SceneObject> found = _find()) take(found->FindBelow<BoxCollider>());
    return controls;
  }
  const std::string text = Text();
  for (const Ref<Label>& label : FindInPanels<Label>([&](const Label& any) { return any.text == text; }))
    take(label->object.FindAbove<BoxCollider>());
  for (const Ref<BoxCollider>& box :
       FindInPanels<BoxCollider>([&](const BoxCollider& any) { return any.object.name == name; }))
    take(box);
  // A window whose title has the same text is no button.
  std::ranges::stable_sort(controls, {}, [](const auto& control) {
    const Vector3 size = control->template Find<BoxCollider>()->Size();
    return size.x * size.y;
  });
  return controls;
}

std::optional<Vector2> OnScreen::Point() const {
  const Rect screen{0, 0, 1.0f * Screen::Width(), 1.0f * Screen::Height()};
  for (const Ref<SceneObject>& control : Controls())
    if (const auto point = ReachablePoint(*control); point && screen.Contains(*point)) return point;
  return std::nullopt;
}

bool OnScreen::IsShown() const {
  const std::string text = Text();
  const auto showsIt = [&](const Label& label) {
    return label.text.find(text) != std::string::npos && label.IsVisible() && IsInParent(label.object);
  };
  return (!_find && !FindInPanels<Label>(showsIt).empty()) || Point();
}

std::vector<std::string> OnScreen::Texts() {
  std::vector<std::string> texts;
  const auto isRead = [](const Label& label) { return !label.text.empty() && label.IsVisible(); };
  for (const Ref<Label>& label : FindInPanels<Label>(isRead)) texts.push_back(label->text);
  return texts;
}

std::string OnScreen::Text() const {
  const std::string translated = name.find('/') == std::string::npos ? "" : Localisation::Translate(name);
  return translated.empty() ? name : translated;
}

bool OnScreen::IsInParent(const SceneObject& object) const {
  if (_parent.empty() || object.name == _parent) return true;
  return object.Parent() && IsInParent(*object.Parent());
}
