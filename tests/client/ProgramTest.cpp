/*
 * Tests the finished program from outside, by its options, its output and its exit code. Play runs
 * it to the end, while Game keeps one running beside the test until it is told to stop. For a
 * match over the network, a Client inside the test joins two such games through a server process,
 * and PlayUntil steps it in real time so that the others can keep up. Temporary folders take the
 * place of the player's profile and keys.
 */
#include <gtest/gtest.h>
#include <sys/wait.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <thread>

#include "catalogue/tables/ProductSettingsManager.h"
#include "engine/core/Scenes.h"
#include "engine/http/Http.h"
#include "engine/store/Files.h"
#include "engine/store/Secrets.h"
#include "foundation/storage/settings.h"
#include "support/Serve.h"
#include "support/TemporaryFolder.h"
#include "support/TestMatch.h"

namespace {

struct Outcome {
  int code;
  std::string output;
};

Outcome Play(const std::string& options) {
  // The shell reads the options, so they may bring their own redirections. Errors go into the same
  // pipe, which lets a test notice any line too many.
  FILE* program = popen((PROGRAM " 2>&1 " + options).c_str(), "r");
  std::string output;
  // Read to the end before closing, or a program with much to say could block on a full pipe.
  for (int c; (c = std::fgetc(program)) != EOF;) output += static_cast<char>(c);
  return {WEXITSTATUS(pclose(program)), output};
}

TEST(Program, AHeadlessRunEndsWithItsFigures) {
  // The process number keeps tests that run at the same time apart.
  const std::string shot = std::filesystem::temp_directory_path() / Join("shot-", getpid(), ".png");
  const Outcome run = Play("--headless --frames 12 --scene Empty --screenshot " + shot);
  EXPECT_EQ(run.output, "frames 12, scene Empty, objects 1, players 0, failures 0\n");
  EXPECT_EQ(run.code, 0);
  // Removing succeeds only if the picture was written.
  EXPECT_TRUE(std::filesystem::remove(shot));
}

TEST(Program, IsPlayedByAnInputFile) {
  const auto play = [](const std::string& lines) {
    // The lines are handed over as a here-document, so END has to stand alone on the last line.
    return Play("--headless --scene Widgets --input /dev/stdin <<END\n" + lines + "\nEND");
  };
  EXPECT_EQ(play("wait Settings\ntap Settings\nhold W 0.05\ndrag 600 300 50 0 0.05").code, 0);
  const Outcome lost = play("tap Nowhere");
  EXPECT_EQ(lost.code, 1);
  EXPECT_NE(lost.output.find("\"tap Nowhere\" found nothing; these can be touched now:"), std::string::npos)
      << lost.output;
}

/// A game that runs beside the test until it is ended.
class Game {
 public:
  // The shell would hide the program's process number, which is needed for the signal. So it
  // starts the program in the background, prints the number as a line of its own and waits, which
  // keeps the pipe open.
  explicit Game(const std::string& options)
      : _program(popen((PROGRAM " 2>&1 --headless --size 64x36 " + options + " & echo $!; wait $!").c_str(), "r")) {
    char line[20] = "";
    _process = ReadInt(std::fgets(line, sizeof line, _program)).value();
  }
  ~Game() { End(); }
  /// Until it says so.
  bool Await(const std::string& text) {
    char line[1000];
    // Lines read here are gone for End. The loop also ends when the program does, and then the
    // answer is false.
    while (std::fgets(line, sizeof line, _program))
      if (std::string(line).find(text) != std::string::npos) return true;
    return false;
  }
  /// Gives the rest of what it says: its figures, if all is well.
  std::string End() {
    // The destructor calls this again after a test has done so; the pointer is null by then.
    if (!_program) return {};
    // A request to end, not a kill, so that the game can still print its figures. Reading to the
    // end of the output then waits for it.
    kill(_process, SIGTERM);
    std::string output;
    for (int c; (c = std::fgetc(_program)) != EOF;) output += static_cast<char>(c);
    pclose(std::exchange(_program, nullptr));
    return output;
  }

 private:
  FILE* _program;
  int _process;
};

/// Real time passes in the other programs too.
bool PlayUntil(Client& client, const std::function<bool()>& condition) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
  bool isMet = false;
  while (!isMet && std::chrono::steady_clock::now() < end) {
    client.Step();
    // The condition looks at the state of this client, so it has to run inside it.
    client.Run([&] { isMet = condition(); });
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  return isMet;
}

TEST(Program, GamesMeetInARoomUntilItsServerEnds) {
  const TemporaryFolder store;
  // Port 0 again leaves the choice to the system, and the games get the port from serve.address.
  Serve serve(Join("--store ", store.path.string(), " 127.0.0.1:0"));
  const std::string options = Join("--frames 2000 --room ground --keys ", store.path.string(),
                                   "/services --services 127.0.0.1:", serve.address.port);
  // Both name the same room, so the later one has to join the match of the other.
  Game first(options), second(options);

  Client third;
  third.Run([&] {
    OpenMatch();
    settings::SetOfflineMode(false);
    Network::SetServer(serve.address);
    Http::SetServer(serve.address);
    Secrets::OpenShared(store.path / "services");
    ProductSettingsManager::LoadSettings();
  });
  // The versions of the tables become part of the string for Connect, so the tables must be there
  // first.
  ASSERT_TRUE(PlayUntil(third, &ProductSettingsManager::allSettingsLoaded));
  third.Run([] {
    ProductSettingsManager::AppendNetVersion();  // only games with the same tables meet
    Network::Connect(settings::verConnectNet);
  });
  const auto characters = [] { return Scenes::FindAll<PlayerBehavior>(Among::All).size(); };
  ASSERT_TRUE(PlayUntil(third, [] {  // the match is listed once it is ready
    return Network::IsReady() && !Network::RoomList().empty() && Network::RoomList()[0].playerCount == 2;
  }));
  third.Run([] { EXPECT_TRUE(Network::JoinRoom("ground")); });
  EXPECT_TRUE(PlayUntil(third, [&] { return characters() == 2; })) << "of those who were there before";
  EXPECT_TRUE(PlayUntil(third, [] { return Room::Player(1)->Has("nick") && Room::Player(2)->Has("nick"); }));
  third.Run([] { EXPECT_EQ(Room::Get("NameLevel", ""), "pvp1_island"); });
  // Ending the first game also takes its character out of the room, which leaves one below.
  EXPECT_NE(first.End().find("scene pvp1_island, "), std::string::npos);
  EXPECT_TRUE(PlayUntil(third, [&] { return characters() == 1; }));

  EXPECT_EQ(serve.End(SIGTERM), 0);
  EXPECT_TRUE(PlayUntil(third, [] { return !Network::IsConnected(); }));
  // Waits for the message before asking for the end, so that the figures tell of a game that has
  // already lost its room.
  EXPECT_TRUE(second.Await("the room service has ended"));
  const std::string figures = second.End();
  EXPECT_NE(figures.find("players 0, failures 0"), std::string::npos) << figures;
}

TEST(Program, SaysWhenItsKeysAreNotThoseOfTheServices) {
  const TemporaryFolder folder;
  const Serve serve("127.0.0.1:0");
  const std::string keys = " --headless --scene Empty --keys " + (folder.path / "keys").string();
  const std::string elsewhere = Join(keys, " --frames 3000 --services 127.0.0.1:", serve.address.port);
  // With services elsewhere and no keys, the program must complain and not make its own, which
  // would fit nothing.
  EXPECT_NE(Play(elsewhere).output.find("there is no key"), std::string::npos);
  EXPECT_FALSE(std::filesystem::exists(folder.path / "keys")) << "none is made up";
  // Without a service address the program makes keys of its own in that folder, so the next run
  // has keys, but the wrong ones.
  Play(keys + " --frames 1");
  EXPECT_NE(Play(elsewhere).output.find("are not those of http://127.0.0.1"), std::string::npos);
}

TEST(Program, NamesADamagedFileOfItsProfile) {
  const TemporaryFolder folder;
  const std::string options = "--headless --scene Empty --frames 1 --profile " + folder.path.string();
  // The first run creates both files that are damaged below.
  ASSERT_EQ(Play(options).code, 0);
  for (const char* name : {"keys", "preferences"}) {
    const std::filesystem::path file = folder.path / name;
    const std::string whole = ReadFile(file).value();
    std::string changed = whole;
    // One bit differs and the size stays the same, so only a check of the content can notice it.
    changed[25] ^= 1;
    for (const std::string& damaged : {std::string(), whole.substr(0, 60), changed}) {
      ReplaceFile(file, damaged);
      EXPECT_NE(Play(options).output.find(file), std::string::npos) << name << " with " << damaged.size() << " bytes";
    }
    // Put back before the next round, or the damaged keys would be named instead of the
    // preferences.
    ReplaceFile(file, whole);
    EXPECT_TRUE(Play(options).output.starts_with("frames 1,")) << "with the backup all is well again";
  }
}

TEST(Program, ToolsNeverTouchThePlayersOwnStore) {
  const TemporaryFolder folder;
  const Outcome run = Play("--tools --headless --scene Empty --frames 3 --profile " + folder.path.string());
  EXPECT_EQ(run.code, 0) << run.output;
  std::vector<std::string> written;
  for (const auto& entry : std::filesystem::directory_iterator(folder.path)) written.push_back(entry.path().filename());
  // Exact, so keys or preferences written beside the tools folder would fail the test.
  EXPECT_EQ(written, std::vector<std::string>{"tools"});
}

TEST(Program, WrongOptionsAreNamedInOneSentence) {
  const struct {
    const char* options;
    const char* sentence;
  } cases[] = {
      {"--frame 3", "There is no option \"--frame\""},
      {"--frames", "--frames needs a value"},
      {"--frames 0", "--frames needs a number"},
      {"--size 800", "--size needs width and height"},
      {"--log loud", "--log needs debug"},
      {"--headless --room a --scene Widgets", "No match is played in the scene \"Widgets\""},
      {"--headless --scene Nowhere", "There is no scene \"Nowhere\""},
      {"--headless --tools --room a", "they work offline"},
      {"--headless --tools --services localhost", "they work offline"},
      {"--headless --input /nowhere", "The input file /nowhere cannot be read"},
      {"--headless --input /dev/stdin <<END\ndrag 1 2\nEND", "no command: drag 1 2"},
  };
  for (const auto& [options, sentence] : cases) {
    const Outcome run = Play(options);
    // 2 stands for options that cannot be used, while a failure during play, as with the tap that
    // found nothing, gives 1.
    EXPECT_EQ(run.code, 2) << options;
    EXPECT_NE(run.output.find(sentence), std::string::npos) << run.output;
    EXPECT_EQ(std::ranges::count(run.output, '\n'), 1) << run.output;
  }
}

}  // namespace
