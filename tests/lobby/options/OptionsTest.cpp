#include "foundation/storage/CustomiseSettings.h"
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
    options.object.SetActive(false);
    CustomiseSettings::AutoFire = isOn;  // as the first match does
    options.object.SetActive(true);
    EXPECT_EQ(options.autoShootCB->IsActive(), isOn);
  }
  options.autoShootCB->OnClick();
  EXPECT_TRUE(bool(CustomiseSettings::AutoFire));
}
