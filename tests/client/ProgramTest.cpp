#include <gtest/gtest.h>
#include <sys/wait.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/text/Text.h"

namespace {

struct Outcome {
  int code;
  std::string output;
};

Outcome Play(const std::string& options) {
  FILE* program = popen((PROGRAM " 2>&1 " + options).c_str(), "r");
  std::string output;
  for (int c; (c = std::fgetc(program)) != EOF;) output += static_cast<char>(c);
  return {WEXITSTATUS(pclose(program)), output};
}

TEST(Program, AHeadlessRunEndsWithItsFigures) {
  const std::string shot = std::filesystem::temp_directory_path() / Join("shot-", getpid(), ".png");
  const Outcome run = Play("--headless --frames 12 --scene Empty --screenshot " + shot);
  EXPECT_EQ(run.output, "frames 12, scene Empty, objects 1, players 0, failures 0\n");
  EXPECT_EQ(run.code, 0);
  EXPECT_TRUE(std::filesystem::remove(shot));
}

TEST(Program, IsPlayedByAnInputFile) {
  const auto play = [](const std::string& lines) {
    return Play("--headless --scene Widgets --input /dev/stdin <<END\n" + lines + "\nEND");
  };
  EXPECT_EQ(play("wait Settings\ntap Settings\nhold W 0.05\ndrag 600 300 50 0 0.05").code, 0);
  const Outcome lost = play("tap Nowhere");
  EXPECT_EQ(lost.code, 1);
  EXPECT_NE(lost.output.find("\"tap Nowhere\" found nothing; these can be touched now:"), std::string::npos)
      << lost.output;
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
      {"--headless --scene Nowhere", "There is no scene \"Nowhere\""},
      {"--headless --input /nowhere", "The input file /nowhere cannot be read"},
      {"--headless --input /dev/stdin <<END\ndrag 1 2\nEND", "no command: drag 1 2"},
  };
  for (const auto& [options, sentence] : cases) {
    const Outcome run = Play(options);
    EXPECT_EQ(run.code, 2) << options;
    EXPECT_NE(run.output.find(sentence), std::string::npos) << run.output;
    EXPECT_EQ(std::ranges::count(run.output, '\n'), 1) << run.output;
  }
}

}  // namespace
