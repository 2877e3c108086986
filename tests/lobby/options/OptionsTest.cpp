/*
 * Loads the real settings prefabs and checks that the switches show the stored values and that the
 * car controls are laid out properly for both hands. The first test changes a setting behind the
 * closed panel and opens it again; the second switches the orientation and compares horizontal
 * positions.
 */
#include "foundation/storage/CustomiseSettings.h"
#include "lobby/options/ControlsPositionsSaver.h"
#include "lobby/options/OptionsUIController.h"
#include "lobby/widgets/SimpleButtons.h"
#include "support/GameTest.h"
#include "support/Interface.h"

GAME_TEST(Options, ShowWhatWasSetElsewhereSinceTheyWereOpen) {
  MountContent();
  const Interface screen;
  OptionsUIController& options =
      *Copy(*Resources::Load<SceneObject>("Prefabs/Lobby/Lobby_Settings"), {.parent = &screen.root.object})
           .Find<OptionsUIController>();
  Steps(1);
  for (const bool isOn : {true, false}) {
    // The value changes while the panel is hidden, so only waking it again can bring the checkbox
    // up to date.
    options.object.SetActive(false);
    CustomiseSettings::AutoFire = isOn;  // as the first match does
    options.object.SetActive(true);
    EXPECT_EQ(options.autoShootCB->IsActive(), isOn);
  }
  // The loop ended with false, so one click has to store true.
  options.autoShootCB->OnClick();
  EXPECT_TRUE(bool(CustomiseSettings::AutoFire));
}

GAME_TEST(Options, TheLeftArrowStandsAtTheLeftForEitherHand) {
  MountContent();
  const Interface screen;
  SceneObject& root =
      Copy(*Resources::Load<SceneObject>("Prefabs/Lobby/PanelSettingsControl"), {.parent = &screen.root.object});
  root.SetActive(true);
  // Inactive controls are searched too, and a missing key throws, so a renamed control can't pass
  // for one at position 0.
  const auto x = [&](std::string_view key) {
    for (const Ref<ButtonPositionSaver>& control : root.FindAllBelow<ButtonPositionSaver>(Among::All))
      if (control->keyButton == key) return control->object.Position().x;
    throw std::invalid_argument("there is no such control");
  };
  ControlsPositionsSaver& editor = *ControlsPositionsSaver::instance;
  editor.ShowCarControls();
  for (const bool isLeftHanded : {true, false}) {
    if (isLeftHanded) editor.SwithLeftOrientantion();
    else editor.SwitchRightOrientantion();
    // The new positions are read one frame after the switch.
    Steps(1);
    EXPECT_LT(x("CarButtonLeft"), x("CarButtonRight"));
    // The pair of arrows changes sides with the gas: it is right of it for the left hand and left
    // of it for the right, while the arrows keep their own order.
    EXPECT_EQ(x("CarButtonLeft") > x("CarGas"), isLeftHanded);
  }
}
