/*
 * Checks how download sizes are written and how the loading screen picks its picture. Switching
 * the screen object on drives the second test: it advances the picture, mutes the sound and sets
 * the bar, and switching it off readies it for the next time.
 */
#include "backend/loading/LoadBundleUi.h"
#include "backend/loading/SceneLoadBar.h"
#include "engine/sound/AudioListener.h"
#include "engine/widgets/Sprite.h"
#include "support/GameTest.h"

namespace {

TEST(LoadBundleUi, SizesAreWrittenInTheNearestUnit) {
  // Units are steps of 1024, but the rounded value picks the unit: 1000 bytes are 0.98 KB and
  // appear as 1 KB, and 1048575 as 1 MB.
  const struct {
    int64_t bytes;
    int decimals;
    const char* text;
  } cases[] = {{0, 0, "0 bytes"},   {999, 0, "999 bytes"}, {1000, 0, "1 KB"},     {1536, 0, "2 KB"},
               {1536, 1, "1.5 KB"}, {1048575, 0, "1 MB"},  {-1536, 0, "-1.5 KB"}, {5'000'000'000, 2, "4.66 GB"}};
  for (const auto& [bytes, decimals, text] : cases) EXPECT_EQ(LoadBundleUi::SizeSuffix(bytes, decimals), text);
}

GAME_TEST(SceneLoadBar, ShowsTheNextPictureEachTime) {
  SceneObject& screen = SceneObject::Create("screen");
  // The screen stays off while it is put together, so its first activation finds the sprite and
  // the pictures in place.
  screen.SetActive(false);
  SceneLoadBar& bar = screen.Add<SceneLoadBar>();
  bar.loadingTexture = SceneObject::Create("bar", &screen).Add<Sprite>();
  for (const char* name : {"0", "1", "2"}) bar.listLoadScreens.push_back(SceneObject::Create(name, &screen));
  const auto shown = [&] {
    std::string names;
    for (const auto& picture : bar.listLoadScreens)
      if (picture->IsActiveSelf()) names += picture->name;
    return names;
  };
  screen.SetActive(true);
  EXPECT_FALSE(screen.IsActive()) << "it waits to be needed";
  EXPECT_EQ(AudioListener::Volume(), 1);

  for (const char* next : {"2", "0", "1"}) {
    EXPECT_EQ(Join(SceneLoadBar::PredictedLoadScreenIndex()), next) << "the scene before it shows the same";
    screen.SetActive(true);
    EXPECT_EQ(shown(), next);
    EXPECT_EQ(AudioListener::Volume(), 0);
    EXPECT_FLOAT_EQ(bar.loadingTexture->FillAmount(), 0.85f);
    screen.SetActive(false);
  }
  // Cleared, this keeps the picture for one showing: "1" stays, and the showing after it moves on
  // to "2".
  bar.needToRandomLoadScreen = false;
  SceneLoadBar::showHalfBar = false;
  screen.SetActive(true);
  EXPECT_EQ(shown(), "1");
  EXPECT_EQ(bar.loadingTexture->FillAmount(), 0);
  screen.SetActive(false);
  screen.SetActive(true);
  EXPECT_EQ(shown(), "2") << "the next match has another picture";
}

}  // namespace
