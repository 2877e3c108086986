/*
 * Makes the preferences folder disappear and come back, and checks that the notice in the lobby
 * follows.
 */
#include "engine/core/Log.h"
#include "engine/store/Preferences.h"
#include "lobby/scene/UnsavedNotice.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"

GAME_TEST(UnsavedNotice, StaysUntilTheStoreCanBeWrittenAgain) {
  const TemporaryFolder folder;
  const std::filesystem::path store = folder.path / "store";
  // The failed write below is expected, so its log output is swallowed.
  Log::Redirect([](LogLevel, const std::string&) {});
  Preferences::Open(store);
  SceneObject& object = SceneObject::Create("lobby");
  object.SetActive(false);
  UnsavedNotice& lobby = object.Add<UnsavedNotice>();
  lobby.notice = SceneObject::Create("notice");
  object.SetActive(true);
  Pass(4);
  EXPECT_FALSE(lobby.notice->IsActive());

  std::filesystem::remove(store);  // nothing can be written there
  Preferences::SetInt("money", 5);
  Preferences::Flush();
  Pass(4);
  EXPECT_TRUE(lobby.notice->IsActive());

  // No further Flush is called: once the folder exists, the pending value has to be written by
  // itself and the notice taken away.
  std::filesystem::create_directory(store);
  Pass(4);
  EXPECT_FALSE(lobby.notice->IsActive());
  EXPECT_TRUE(std::filesystem::exists(store / "preferences"));
}
