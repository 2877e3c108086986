/*
 * Lets the player move, scale and disable the controls on the screen. The saver collects the
 * controls below it and becomes their master; opening lays the stored values over the defaults,
 * edits act on the control pressed last, and closing stores everything. The shared flag dragButton
 * decides whose places count: the defaults while it is false, the stored ones once it is true. The
 * chosen hand passes from the saver to each control, which picks its corner and mirrors its place.
 */
#include "lobby/options/ControlsPositionsSaver.h"

#include <algorithm>

#include "controls/buttons/ButtonPositionInfo.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "controls/sticks/Jump3DTouchZone.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/store/Preferences.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/storage/CustomiseSettings.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/windows/PauseWindow.h"
#include "lobby/controllerMenu.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "lobby/widgets/SelectableButton.h"
#include "lobby/widgets/SimpleButtons.h"
#include "store/analytics/AnalyticsWrapper.h"

DESCRIBE(ButtonPositionSaver, DragDropItem) {
  FIELD(keyButton);
  FIELD(canBeDisabled);
  FIELD(customAnchor);
  FIELD(isInventoryPanel);
  FIELD(xpos);
  FIELD(ypos);
  FIELD(right);
  FIELD(autoFireXpos);
  FIELD(autoFireYpos);
  FIELD(rightInAutoFire);
  FIELD(hideInAutoFire);
  FIELD(leftHandShift);
  FIELD(scale);
  FIELD(sprite).Required();
  FIELD(_buttonSelected).Required();
  FIELD(leftAnchor).Required();
  FIELD(rightAnchor).Required();
  FIELD(parentWidget).Required();
  FIELD(xCustomOffset);
  FIELD(yCustomOffset);
}

DESCRIBE(ButtonSwitcher, Component) {
  FIELD(switcher).Required();
  FIELD(localPosLeft);
  FIELD(localPosRight);
}

DESCRIBE(ControlsPositionsSaver, Component) {
  FIELD(sliderScale).Required();
  FIELD(_disableButtonCheckmark).Required();
  FIELD(disabledButtonColor);
  FIELD(_orientationButotns).Required();
  FIELD(buttonSwitcher);
  FIELD(_tabSettings);
  FIELD(_tabCarSettings);
  FIELD(_settinsControls);
  FIELD(_settinsCarControls);
  OPERATION(HideThis);
  OPERATION(SaveControls);
  OPERATION(CancelSettings);
  OPERATION(DefaultSettings);
  OPERATION(EnableOrDisableCurrentButton);
  OPERATION(OnScaleChange);
  OPERATION(SwithLeftOrientantion);
  OPERATION(SwitchRightOrientantion);
  OPERATION(SwitchOrientation);
  OPERATION(ShowWalkControls);
  OPERATION(ShowCarControls);
}

thread_local Ref<ControlsPositionsSaver> ControlsPositionsSaver::instance;

namespace {

constexpr StoredValue<bool> hasDraggedButton{"KEY_DRAG_BUTTON"};

/// The lower bound wins where they cross.
float Between(float value, float low, float high) { return value < low ? low : std::min(value, high); }

// An index outside the list hides all pages.
void ShowOnlyPage(const std::vector<Ref<SceneObject>>& pages, int index) {
  for (int i = 0; i < std::ssize(pages); ++i) pages[i]->SetActive(i == index);
}

/// By the player's options.
bool IsInUse(std::string_view keyButton) {
  // Steering by accelerometer counts as not by stick, so the left and right buttons are shown for
  // it too.
  const bool steersByStick = settings::typeControlerCar == TypeControlCar::wheel;
  if (keyButton == "CarJoystick") return steersByStick;
  if (keyButton == "CarButtonLeft" || keyButton == "CarButtonRight") return !steersByStick;
  // Every other key is in use; the door button depends on its option.
  return keyButton != "OpenDoor" || CustomiseSettings::OpenDoorInterfaceButton;
}

void ReportControlChange(const char* what) {
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_CONTROLL_CHANGES, {{"Controls_Changes", what}});
}

}  // namespace

// --- A control ---

bool ButtonPositionSaver::UsesAutoFireLayout() const { return CustomiseSettings::AutoFire && !master->dragButton; }
// A control with right set lies right for a right-handed player (true == false gives false) and
// left for a left-handed one. One without it does the opposite.
bool ButtonPositionSaver::IsOnTheLeft() const {
  return (UsesAutoFireLayout() ? rightInAutoFire : right) == isLeftOrientation;
}

Vector3 ButtonPositionSaver::DefaultPosition() const {
  const Vector2 place = UsesAutoFireLayout() ? Vector2{autoFireXpos, autoFireYpos} : Vector2{xpos, ypos};
  // The left hand gets the mirrored place. With x at -120 and a shift of 0 it becomes 120, and the
  // height stays.
  return {isLeftOrientation ? leftHandShift - place.x : place.x, place.y, 0};
}

float ButtonPositionSaver::GetScale() const {
  // Turns the object's scale back into the slider's value: 1 gives 0.5, or 0 for an inventory
  // panel. It must stay the inverse of ButtonPositionInfo::LocalScale, or controls would change
  // size with each storing and loading.
  return isInventoryPanel ? (object.LocalScale().x - 1) * 3 : object.LocalScale().x - 0.5f;
}

void ButtonPositionSaver::SetScale(float value) {
  object.SetLocalScale(ButtonPositionInfo::LocalScale(value, isInventoryPanel));
}

void ButtonPositionSaver::SetOrientation(bool isLeft) {
  // These keep their parent and place, and their isLeftOrientation is not updated either.
  if (customAnchor || isInventoryPanel) return;
  // Set before the corner is chosen, because IsOnTheLeft reads it.
  isLeftOrientation = isLeft;
  SceneObject& corner = (IsOnTheLeft() ? leftAnchor : rightAnchor)->object;
  if (object.Parent() != &corner) object.SetParent(&corner, false);
  // Also drops any place the player had dragged it to; CancelSettings is what brings a stored one
  // back.
  object.SetLocalPosition(DefaultPosition());
}

// Positions count from the corner, so x runs upwards from 0 on the left and from -reach up to 0 on
// the right. With a parent 1000 wide, a sprite 100 wide, scale 1 and no offset, x stays within 100
// to 1900 on the left and -1900 to -100 on the right.
Vector3 ButtonPositionSaver::ClampPosition(Vector3 position) const {
  if (customAnchor || isInventoryPanel) return position;
  const float reach = 2.0f * static_cast<float>(parentWidget->width), top = static_cast<float>(parentWidget->height);
  const float width = static_cast<float>(sprite->width) * object.LocalScale().x;
  const float halfHeight = static_cast<float>(sprite->height / 2);
  const float start = IsOnTheLeft() ? 0 : -reach;
  position.x = Between(position.x, start + width - xCustomOffset, start + reach - width + xCustomOffset);
  position.y =
      Between(position.y, yCustomOffset + object.LocalScale().y * halfHeight, top - halfHeight - yCustomOffset);
  return position;
}

void ButtonPositionSaver::SaveSettings() const {
  const Vector3 place = object.LocalPosition();
  ButtonPositionInfo{{place.x, place.y}, GetScale(), buttonDisabled, IsOnTheLeft()}.Store(keyButton);
}

void ButtonPositionSaver::CancelSettings() {
  // The defaults come first, so a control with nothing stored still ends in a full state.
  DefaultSettings();
  const std::optional<ButtonPositionInfo> info = ButtonPositionInfo::Stored(keyButton);
  if (!info) return;
  // The place depends on dragButton, but scale and disabling are restored regardless. A stored x
  // of 120 becomes 120 on the left and -120 on the right.
  if (master->dragButton && !isInventoryPanel)
    object.SetLocalPosition({IsOnTheLeft() ? info->position.x : -info->position.x, info->position.y, 0});
  SetScale(info->scale);
  buttonDisabled = info->isDisabled;
  ShowColor();
}

void ButtonPositionSaver::DefaultSettings() {
  SetOrientation(isLeftOrientation);
  // SetOrientation leaves early for controls with their own anchor and for inventory panels, so
  // their place is set here.
  object.SetLocalPosition(DefaultPosition());
  SetScale(scale);
  buttonDisabled = false;
  ShowColor();
}

void ButtonPositionSaver::ShowColor() {
  sprite->color = buttonDisabled ? master->disabledButtonColor : Color();
  // Comes after the colour, which would otherwise bring the alpha back. Such a control stays
  // active but unseen.
  if (hideInAutoFire && CustomiseSettings::AutoFire) sprite->color.a = 0;
}

void ButtonPositionSaver::OnDisable() {
  DragDropItem::OnDisable();
  _buttonSelected->SetActive(false);
}

void ButtonPositionSaver::OnPress(bool isPressed) {
  DragDropItem::OnPress(isPressed);
  // A press is enough to make it the current control, even if no drag follows.
  if (isPressed) master->SetCurrentButton(this);
}

void ButtonPositionSaver::OnCarry(Vector2 way) {
  // Inventory panels do not move, though they can be scaled. Controls with their own anchor move
  // without bounds.
  if (!isInventoryPanel) object.SetLocalPosition(ClampPosition(object.LocalPosition() + Vector3{way.x, way.y, 0}));
}

void ButtonSwitcher::SwitchLeft() { switcher->SetLocalPosition(localPosLeft); }
void ButtonSwitcher::SwitchRight() { switcher->SetLocalPosition(localPosRight); }

// --- Opening and closing ---

void ControlsPositionsSaver::Wake() {
  instance = this;
  // Read before the controls are laid out, since it decides which places they use.
  dragButton = hasDraggedButton;
  buttons = object.FindAllBelow<ButtonPositionSaver>(Among::All);
  // The controls use master without a check, so this must be done before any of them is placed or
  // pressed.
  for (const Ref<ButtonPositionSaver>& button : buttons) button->master = this;
}

void ControlsPositionsSaver::OnEnable() {
  SetCurrentButton(nullptr);
  for (const Ref<SelectableButtonController>& tabs : {_tabSettings, _tabCarSettings})
    if (tabs) tabs->SelectButton(tabs->allButtons.at(0), false);

  const bool isLeft = settings::LeftHandControlEnable();
  // The first button stands for the left hand, the second for the right.
  _orientationButotns->SelectButton(_orientationButotns->allButtons.at(isLeft ? 0 : 1), false);
  SetOrientation(isLeft);
  // Follows SetOrientation, because the stored places are applied to the side chosen there and
  // would be overwritten by it in the other order.
  CancelSettings();
  for (const Ref<ButtonPositionSaver>& button : buttons) button->object.SetActive(IsInUse(button->keyButton));
}

// Closing stores the layout however it comes about, so edits are kept without SaveControls.
void ControlsPositionsSaver::OnDisable() { Store(); }

void ControlsPositionsSaver::ShowThis() {
  object.SetActive(true);
  ReportControlChange("Custom_controls_in");
}

void ControlsPositionsSaver::HideThis() {
  // Without this a second call would open the settings again, though nothing was closed.
  if (!object.IsActiveSelf()) return;
  // Leads to OnDisable and thus to Store, so the layout is written before the settings appear.
  object.SetActive(false);
  if (controllerMenu::thisScript) controllerMenu::thisScript->showSettings();
  else if (PauseWindow::instance) PauseWindow::instance->ShowSettings();
}

// --- Storing ---

void ControlsPositionsSaver::Store() {
  for (const Ref<ButtonPositionSaver>& button : buttons) button->SaveSettings();
  ZAVStorage::Set<bool>(hasDraggedButton.key, dragButton, true);  // the places mean nothing without it
  settings::SetLeftHandControlEnable(LeftHandControl);
  // These two come after the hand is stored, so they follow the new one; either may be absent.
  if (CameraZoneEnabler::instance) CameraZoneEnabler::instance->FollowHand();
  if (Jump3DTouchZoneEnabler::instance) Jump3DTouchZoneEnabler::instance->FollowHand();
  Preferences::Flush();
}

void ControlsPositionsSaver::SaveControls() {
  Store();
  ReportControlChange("Custom_controls_saves");
}

void ControlsPositionsSaver::SaveControlsAfterDisplacement() {
  // While nothing was dragged, the controls go to the default places of the present layout before
  // being stored. Dragged ones are stored where they are.
  if (!dragButton) SetOrientation(LeftHandControl);
  Store();
}

void ControlsPositionsSaver::CancelSettings() {
  SetCurrentButton(nullptr);
  for (const Ref<ButtonPositionSaver>& button : buttons) button->CancelSettings();
}

void ControlsPositionsSaver::DefaultSettings() {
  // Must come first: with it still true, UsesAutoFireLayout would say no and the controls would
  // take their ordinary places even with auto fire on.
  dragButton = false;
  SetCurrentButton(nullptr);
  _orientationButotns->SelectButton(_orientationButotns->allButtons.at(1), false);
  SetOrientation(false);
  for (const Ref<ButtonPositionSaver>& button : buttons) button->DefaultSettings();
}

// --- The control that was touched last ---

void ControlsPositionsSaver::SetCurrentButton(const Ref<ButtonPositionSaver>& button) {
  if (curButton) curButton->_buttonSelected->SetActive(false);
  curButton = button;
  sliderScale->object.SetActive(bool(button));
  // The shot button may be switched off only with auto fire on, as the player could not shoot
  // otherwise.
  _disableButtonCheckmark->object.SetActive(button && button->canBeDisabled &&
                                            (button->keyButton != "Shot" || CustomiseSettings::AutoFire));
  if (!button) return;
  // Selecting a control already counts as arranging the layout by hand, so stored places apply
  // from here on.
  dragButton = true;
  button->_buttonSelected->SetActive(true);
  // curButton is the new control by now, so if the slider reports this change, the old one is not
  // rescaled.
  sliderScale->SetValue(button->GetScale());
  // The checkmark says that the control is shown, the reverse of buttonDisabled.
  _disableButtonCheckmark->SetIsActive(!button->buttonDisabled);
}

void ControlsPositionsSaver::EnableOrDisableCurrentButton() {
  if (!curButton) return;
  // Changes the control in memory; Store writes it.
  curButton->buttonDisabled = !curButton->buttonDisabled;
  curButton->ShowColor();
}

void ControlsPositionsSaver::OnScaleChange() {
  if (curButton) curButton->SetScale(sliderScale->Value());
}

// --- Hands and pages ---

void ControlsPositionsSaver::ChooseHand(bool isLeft) {
  // The hand is stored at once, whereas the places it leads to wait for Store.
  settings::SetLeftHandControlEnable(isLeft);
  SetOrientation(isLeft);
}

void ControlsPositionsSaver::SetOrientation(bool isLeft) {
  LeftHandControl = isLeft;
  // Puts the controls back to their default places for that hand, so changing hands gives up a
  // dragged layout.
  for (const Ref<ButtonPositionSaver>& button : buttons) button->SetOrientation(isLeft);
  if (!buttonSwitcher) return;
  if (isLeft) buttonSwitcher->SwitchLeft();
  else buttonSwitcher->SwitchRight();
}

void ControlsPositionsSaver::ShowSettingsControl(int count) {
  // Drops the selection, so the slider cannot go on scaling a control on a page that is now
  // hidden.
  SetCurrentButton(nullptr);
  ShowOnlyPage(_settinsControls, count);
}

void ControlsPositionsSaver::ShowSettingsCarControl(int count) { ShowOnlyPage(_settinsCarControls, count); }
