/*
 * Tests the preferences by writing into a temporary folder and opening it again, which drops what
 * is in memory and reads the file anew. Beyond the plain round trip they cover when the file is
 * written, what a process killed in the middle of writing leaves behind, and what happens to a
 * file whose content was damaged.
 */
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/core/Log.h"
#include "engine/store/Preferences.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"

namespace fs = std::filesystem;

namespace {

GAME_TEST(Preferences, EntriesComeBackExactly) {
  const TemporaryFolder folder;
  // The zero byte is added as a single character, since inside a literal it would end the text.
  // Together with a byte that is not valid UTF-8 it shows that values are stored as raw bytes.
  const std::string large = std::string(400'000, 'x') + '\0' + "\xff конец";
  Preferences::Open(folder.path);
  Preferences::SetText(" a key/with = everything+", large);
  Preferences::SetInt("number", -7);
  Preferences::SetFloat("share", 0.1f);
  Preferences::SetInt("gone", 1);
  Preferences::Delete("gone");
  Preferences::Flush();

  Preferences::Open(folder.path);
  EXPECT_EQ(Preferences::Text(" a key/with = everything+"), large);
  EXPECT_EQ(Preferences::Int("number"), -7);
  EXPECT_EQ(Preferences::Float("share"), 0.1f);
  EXPECT_FALSE(Preferences::Has("gone"));
  EXPECT_EQ(Preferences::Int("share", 5), 5) << "another kind reads as the default";
  EXPECT_EQ(Preferences::Text("absent", "default"), "default");
}

GAME_TEST(Preferences, PauseAndQuitWriteAndAnIdleFlushDoesNot) {
  const TemporaryFolder folder;
  Preferences::Open(folder.path);
  Preferences::SetInt("gold", 1);
  Frame::Pause();
  // Removing the file proves that Pause wrote it, and makes any later write visible.
  EXPECT_TRUE(fs::remove(folder.path / "preferences"));
  // Setting the value that is already there is no change, so the Flush after it has nothing to
  // write.
  Preferences::SetInt("gold", 1);
  Preferences::Flush();
  EXPECT_FALSE(fs::exists(folder.path / "preferences"));
  Preferences::SetInt("gold", 2);
  Frame::Quit();
  Preferences::Open(folder.path);
  EXPECT_EQ(Preferences::Int("gold"), 2);
}

GAME_TEST(Preferences, AProcessKilledWhileWritingLeavesAWholeStore) {
  const TemporaryFolder folder;
  for (int round = 0; round < 10; ++round) {
    const pid_t writer = fork();
    // The child writes in an endless loop until it is killed, so it never returns into the test
    // runner.
    if (writer == 0) {
      Preferences::Open(folder.path);
      for (int i = 0;; ++i) {
        // Both entries get the same letter before each Flush. Two different letters after a kill
        // would mean a mixture of two stores.
        Preferences::SetText("first", std::string(100'000, static_cast<char>('a' + i % 26)));
        Preferences::SetText("second", std::string(100'000, static_cast<char>('a' + i % 26)));
        Preferences::Flush();
      }
    }
    while (!fs::exists(folder.path / "preferences")) usleep(100);
    // Waits 0 to 9 ms, a little longer in each round, so that the kill hits different moments of
    // the writing.
    usleep(1000 * round);
    kill(writer, SIGKILL);
    // Waits until the writer is really gone, so the file can no longer change while it is read.
    waitpid(writer, nullptr, 0);
    Preferences::Open(folder.path);
    EXPECT_EQ(Preferences::Text("first").size(), 100'000);
    EXPECT_EQ(Preferences::Text("first"), Preferences::Text("second"));
  }
}

GAME_TEST(Preferences, ADamagedStoreIsSetAsideAndReported) {
  const TemporaryFolder folder;
  const fs::path file = folder.path / "preferences";
  Preferences::Open(folder.path);
  Preferences::SetText("name", "Mira");
  Preferences::Flush();
  std::string whole(fs::file_size(file), '\0');
  std::ifstream(file).read(whole.data(), static_cast<std::streamsize>(whole.size()));

  std::string changed = whole;
  // Turns "Mira" into "Nira": the length stays right and the text readable, so only a check of the
  // content can notice it.
  changed[changed.find("Mira")] = 'N';
  int reports = 0;
  Log::Redirect([&](LogLevel, const std::string& line) { reports += line.find("is damaged") != std::string::npos; });
  for (const std::string& damaged : {whole.substr(0, 20), std::string(), changed}) {
    // The stream is a temporary and closes at the end of the statement, so the file is complete
    // before it is opened.
    std::ofstream(file) << damaged;
    Preferences::Open(folder.path);
    EXPECT_FALSE(Preferences::Has("name"));
  }
  Log::Redirect(nullptr);
  EXPECT_EQ(reports, 3);
  // Damaged files are kept under a running number. The third is the one with the changed letter,
  // the only one of the three as long as the whole store.
  EXPECT_EQ(fs::file_size(folder.path / "preferences.broken-3"), whole.size());
}

}  // namespace
