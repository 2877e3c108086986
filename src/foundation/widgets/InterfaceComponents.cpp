/*
 * Small components that join widgets and scene objects to simple behaviour: switching objects on
 * and off, running the actions of toggles, and keeping a renderer in step with a sprite's draw
 * order. Each works alone and is driven by the engine's calls or by the operations described
 * below, which content can name. The two toggles share ShowOneOf to display their state.
 */
#include "foundation/widgets/InterfaceComponents.h"

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "lobby/controllerMenu.h"
#include "match/GameController.h"

DESCRIBE(WidgetButtonEvents, Component) {
  OPERATION(OnClick);
  OPERATION(OnPress);
  OPERATION(OnDrag);
  OPERATION(OnDrop);
  OPERATION(OnDragOver);
}
DESCRIBE(ContentEnabler, Component) { FIELD(executeOn); }
DESCRIBE(ToggleButton, Component) {
  // The member is protected, so a derived type has to name it; the pointer still refers to a
  // member of ToggleButton itself.
  struct Own : ToggleButton {
    using ToggleButton::_isActive;
  };
  field("isActive", &Own::_isActive);
  FIELD(buttonOn);
  FIELD(buttonOff);
  FIELD(onActivate);
  FIELD(onDeactivate);
  OPERATION(OnPress);
  OPERATION(Activate);
  OPERATION(Deactivate);
}
DESCRIBE(ToggleBetter, Component) {
  struct Own : ToggleBetter {
    using ToggleBetter::_isActive;
  };
  field("isActive", &Own::_isActive);
  FIELD(buttonOn);
  FIELD(buttonOff);
  FIELD(onActivate);
  FIELD(onDeactivate);
  OPERATION(OnClick);
}
DESCRIBE(OneClick, Component) { OPERATION(OnClick); }
DESCRIBE(ButtonToggleGameObject, Component) {
  FIELD(goToToggle).Required();
  OPERATION(OnClick);
}
DESCRIBE(UpdateAnchorsOnEnableGameObject, Component) { FIELD(objectWithAnchors); }
DESCRIBE(SpriteWithBackground, Component) {
  FIELD(_background);
  FIELD(_mainTexture);
}
DESCRIBE(ObjectDisabler, Component) { FIELD(notDisableIn); }
DESCRIBE(BlockPanel, Component) { OPERATION(Hide); }
DESCRIBE(BlockPanelOnClick, Component) { OPERATION(OnClick); }
DESCRIBE(FollowWidgetDepth, Component) {
  FIELD(keepSharedMaterial);
  FIELD(sprite).Required();
  FIELD(ps);
}

namespace {
/// A state shows one of two objects, if it has both.
template <typename T>
void ShowOneOf(const Ref<T>& on, const Ref<T>& off, bool isOn) {
  // If either object is missing, neither is touched, so a lone one keeps its state.
  if (!on || !off) return;
  const auto show = [](const Ref<T>& shown, bool isShown) {
    // A SceneObject is switched directly, a component through the object it sits on.
    if constexpr (std::is_same_v<T, SceneObject>) shown->SetActive(isShown);
    else shown->object.SetActive(isShown);
  };
  show(on, isOn);
  show(off, !isOn);
}
}  // namespace

// --- ContentEnabler ---

void ContentEnabler::EnableContent() {
  for (const Ref<SceneObject>& child : object.Children()) child->SetActive(true);
}
void ContentEnabler::DisableContent() {
  for (const Ref<SceneObject>& child : object.Children()) child->SetActive(false);
}
void ContentEnabler::Wake() {
  // executeOn is a set of flags, so several of these moments can be chosen together.
  if (Any(executeOn & ExecuteOn::Awake)) EnableContent();
}
void ContentEnabler::OnEnable() {
  if (Any(executeOn & ExecuteOn::Enable)) EnableContent();
}
void ContentEnabler::Start() {
  if (Any(executeOn & ExecuteOn::Start)) EnableContent();
}
void ContentEnabler::Update() {
  // Repeated in every frame, so a child that something else hides is shown again.
  if (Any(executeOn & ExecuteOn::Update)) EnableContent();
}

// --- Toggles ---

void ToggleButton::SetIsActive(bool isActive) {
  _isActive = isActive;
  ShowOneOf(buttonOn, buttonOff, isActive);
}
// Sets the state and runs its action; SetIsActive alone changes only what is shown.
void ToggleButton::SetActiveButton(bool isActive) {
  SetIsActive(isActive);
  OnPress(isActive);
}
// Runs an action without changing _isActive or the two objects.
void ToggleButton::OnPress(bool isPressed) { (isPressed ? onActivate : onDeactivate).Run(); }

void ToggleBetter::SetIsActive(bool isActive) {
  _isActive = isActive;
  ShowOneOf(buttonOn, buttonOff, isActive);
}
void ToggleBetter::OnClick() {
  // Flipped first, so that the action run is that of the new state.
  SetIsActive(!_isActive);
  (_isActive ? onActivate : onDeactivate).Run();
}

// --- Clicks ---

void OneClick::OnEnable() {
  // Undoes what OnClick did: after a click the collider stays off until the object is enabled
  // again.
  if (const auto collider = object.Find<BoxCollider>()) collider->SetEnabled(true);
}
void OneClick::OnClick() {
  if (const auto collider = object.Find<BoxCollider>()) collider->SetEnabled(false);
}

void ButtonToggleGameObject::OnClick() {
  goToToggle->SetActive(!goToToggle->IsActiveSelf());
  // Read after the flip: turning is barred while the object is shown and allowed once it is
  // hidden.
  controllerMenu::AllowTurning(!goToToggle->IsActiveSelf());
}

void BlockPanelOnClick::OnClick() {
  if (object.Parent()) object.Parent()->SetActive(false);
}

// --- Shown and hidden ---

void UpdateAnchorsOnEnableGameObject::OnEnable() {
  if (objectWithAnchors) objectWithAnchors->Refresh();
}

void ObjectDisabler::OnEnable() {
  // Outside a match the object stays; in one it stays only if the current mode is listed.
  if (GameController::instance && std::ranges::count(notDisableIn, GameController::instance->curTypeGame) == 0)
    object.SetActive(false);
}

void BlockPanel::Hide() { object.SetActive(false); }

void FollowWidgetDepth::LateUpdate() {
  // Looked up only while no renderer is known, and then kept.
  if (!ps) ps = object.Find<Renderer>();
  const std::optional<int> order = sprite ? sprite->DrawOrder() : std::nullopt;
  if (!order || !ps || ps->materials.empty() || !ps->materials.front()) return;
  // An own material follows the sprite up and down. A shared one is only ever raised, as several
  // users may set it: orders 5 and 8 end at 8 whichever comes first.
  if (!keepSharedMaterial) ps->OwnMaterial().order = *order;
  else if (Material& shared = *ps->materials.front(); shared.order < *order) shared.order = *order;
}
