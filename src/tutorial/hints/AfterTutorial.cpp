/*
 * Runs the lobby's buttons and a banner for a player whose tutorial is over. The buttons read and
 * write stored flags and leave the display to controllerMenu::thisScript. The banner notes on
 * waking where its parts rest, and flies them there each time it is enabled.
 */
#include "tutorial/hints/AfterTutorial.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Widget.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "lobby/controllerMenu.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"

DESCRIBE(ButtonShowTutor, Component) {
  FIELD(ButtonEnabled).Required();
  FIELD(ButtonDisabled).Required();
  OPERATION(OnClickEnable);
  OPERATION(OnClickDisabled);
}

DESCRIBE(ClickFirstButtonAfterTutorial, Component) {
  FIELD(keyButton);
  OPERATION(OnClick);
}

DESCRIBE(ButCloseInfoAfterTutorial, Component) { OPERATION(OnClick); }

DESCRIBE(LevelUpAfterTutorial, Component) {
  FIELD(levelUpLabel).Required();
  FIELD(rewardPanel).Required();
  FIELD(blockShotSprite).Required();
  FIELD(levelLabelHolder).Required();
}

// --- Greeted again ---

void ButtonShowTutor::OnEnable() {
  if (!controllerMenu::thisScript) return object.SetActive(false);  // a match has the same options
  Show(!Load::LoadBool(settings::keyTutorialActive));
}

void ButtonShowTutor::Show(bool isEnabled) {
  ButtonEnabled->SetActive(isEnabled);
  ButtonDisabled->SetActive(!isEnabled);
}

// Uses thisScript unchecked: OnEnable has hidden this button where there is no lobby menu.
void ButtonShowTutor::OnClickEnable() {
  // Both flags are stored before the menu is shown, so that whatever reads them from there on
  // finds the new values.
  ZAVStorage::Set<bool>(settings::keyCryptoTutorialActive, false);
  Save::SaveBool(settings::keyInfoAfterTutorial, true);
  controllerMenu::thisScript->showMainMenu();
  controllerMenu::thisScript->ShowInfoAfterTutorial();
  Show(true);
}

void ButtonShowTutor::OnClickDisabled() {
  Scenes::Load("FirstLoading");
  Show(false);
}

// --- Buttons of the lobby ---

void ClickFirstButtonAfterTutorial::OnClick() {
  // One key serves all buttons with this component: after a tap on one of them, taps on the others
  // go unreported.
  if (ZAVStorage::Get<bool>(KEY_FIRST_BUTTON_AFTER_TUTORIAL)) return;
  AnalyticsWrapperStatistic::FirstActionAfterTutorial(keyButton);
  ZAVStorage::Set<bool>(KEY_FIRST_BUTTON_AFTER_TUTORIAL, true, true);
}

void ButCloseInfoAfterTutorial::OnClick() { controllerMenu::thisScript->CloseInfoAfterTutorial(); }

// --- The banner ---

void LevelUpAfterTutorial::Wake() {
  // Has to happen before the first flight moves anything, or a shifted place would be taken for
  // the resting one.
  for (const Ref<Widget>& part : {levelUpLabel, rewardPanel, blockShotSprite, levelLabelHolder})
    _places[part] = part->object.LocalPosition();
}

void LevelUpAfterTutorial::OnEnable() {
  Animation(*levelUpLabel, FromPosition::Up);
  Animation(*rewardPanel, FromPosition::Right);
  Animation(*blockShotSprite, FromPosition::Left);
  Animation(*levelLabelHolder, FromPosition::Up);
}

void LevelUpAfterTutorial::Animation(Widget& target, FromPosition position) {
  constexpr float distance = 150, seconds = 0.8f;
  const auto direction = [&]() -> Vector3 {
    switch (position) {
      case FromPosition::Up:
        return Vector3::Up;
      case FromPosition::Down:
        return -Vector3::Up;
      case FromPosition::Right:
        return Vector3::Right;
      case FromPosition::Left:
        return -Vector3::Right;
    }
    // A value outside the enum gives no offset, and the part just fades in.
    return {};
  };
  SceneObject& part = target.object;
  // If the banner is shown again during a flight, the old tweens would pull against the new ones.
  // Target(part) below ties the fade to the object too, so that it can be found here.
  Tweens::KillAllOf(part);
  target.color.a = 0;
  // A part that rests at (0, 40, 0) and comes from Up starts at (0, 190, 0). Wake must have noted
  // the widget, as [] would add a default place for an unknown one.
  part.SetLocalPosition(_places[target] + direction() * distance);
  Tweens::Alpha(target, 1, seconds).Target(part);
  Tweens::LocalPosition(part, _places[target], seconds);
}
