/*
 * Tests two independent parts of the shop: the rows that compare a weapon with its next level, and
 * the files in which painted skins are kept. The rows are filled twice to show that they are taken
 * from a pool. The skin calls are tried with good and bad names, and the log is redirected to
 * count the errors they report.
 */
#include <filesystem>
#include <string>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Resources.h"
#include "engine/picture/Texture.h"
#include "engine/store/Preferences.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "foundation/widgets/RAVLOColors.h"
#include "inventory/screens/InfoElementHandler.h"
#include "market/previews/SkinExport.h"
#include "market/stats/MarketMiniInfoPanel.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"
#include "support/TestCatalogue.h"

GAME_TEST(ShopRows, CompareAWeaponWithItsNextLevelAndAreUsedAgain) {
  OpenCatalogue();
  InfoElementHandler& column = SceneObject::Create("column").Add<InfoElementHandler>();
  column.infoElementsParent = column.object;
  const auto fill = [&] {
    column.ReturnAllInfoElements();
    // The same rise from 800 to 900 is added twice: with revers true it appears green, with false
    // red.
    for (const bool revers : {true, false})
      column.AddinfoElementCompare("Market_Upgrade_WithBar", 60, "Efficiency", 800, 900, 1600,
                                   MarketMiniInfoPanel::GetDeltaString(900, 800), revers);
  };
  fill();
  // The first fill may create rows; the second has to manage with those that were returned.
  const int objects = Scenes::ObjectCount();
  fill();
  EXPECT_EQ(Scenes::ObjectCount(), objects);

  const MarketInfoElement &row = *column.infoElementsInUse.at(0), &below = *column.infoElementsInUse.at(1);
  EXPECT_EQ(row.countLabel->text + row.countAdditionalLabel->text, "800  +100");
  // Both bars are parts of the maximum of 1600: 800 / 1600 = 0.5 and 900 / 1600 = 0.5625.
  EXPECT_FLOAT_EQ(row.bar->FillAmount(), 0.5f);
  EXPECT_FLOAT_EQ(row.additionalBar->FillAmount(), 0.5625f);
  EXPECT_EQ(row.additionalBar->color, RAVLOColors::Get("CompareGreen"));
  EXPECT_EQ(below.additionalBar->color, RAVLOColors::Get("CompareRed"));
  EXPECT_EQ(below.object.LocalPosition().y, -row.widget->height);
}

GAME_TEST(SkinFiles, StayInTheirFolderAndTellAFailure) {
  const TemporaryFolder folder;
  Preferences::Open(folder.path / "profile");
  // A folder that isn't empty, so that its name can neither be written as a file nor removed.
  std::filesystem::create_directories(folder.path / "profile" / "taken" / "inside");
  Texture& skin = Resources::Create<Texture>();
  skin.Resize(4, 2, {1, 0, 0, 1});
  int errors = 0;
  Log::Redirect([&](LogLevel, const std::string&) { ++errors; });

  EXPECT_TRUE(SkinsManager::SaveTextureWithName(skin, "mine.png"));
  EXPECT_EQ(SkinsManager::TextureForName("mine.png").pixels, skin.pixels);
  EXPECT_TRUE(SkinsManager::DeleteTexture("mine.png"));
  // Deleting a file that is already gone counts as success and logs nothing.
  EXPECT_TRUE(SkinsManager::DeleteTexture("mine.png"));
  EXPECT_EQ(errors, 0);

  // A way up, an absolute path, an empty name and a folder. All have to be refused by each of the
  // three calls, which gives 4 x 3 = 12 errors.
  for (const std::string& name : {Join("../out.png"), (folder.path / "out.png").string(), Join(""), Join("taken")}) {
    EXPECT_FALSE(SkinsManager::SaveTextureWithName(skin, name)) << name;
    EXPECT_FALSE(SkinsManager::DeleteTexture(name)) << name;
    // A failed load still returns a texture, 64 wide, which can't be mistaken for the skin with
    // its width of 4.
    EXPECT_EQ(SkinsManager::TextureForName(name).width, 64) << name;
  }
  EXPECT_EQ(errors, 12);
  EXPECT_FALSE(std::filesystem::exists(folder.path / "out.png"));
  // The redirected function refers to the local errors and has to be dropped before that goes out
  // of scope.
  Log::Redirect(nullptr);
}
