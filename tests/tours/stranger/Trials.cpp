#include "tours/stranger/Trials.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <iostream>
#include <map>

#include "support/Sequences.h"
#include "tours/stranger/Stranger.h"

namespace {

struct Trial {
  std::string harm;                 // none: the honest players have noticed nothing
  std::map<int, std::string> sent;  // the messages in words
};

Trial Run(const std::string& test, const StrangersOrder& order) {
  constexpr int mostSeconds = 900;
  const std::string program = std::filesystem::read_symlink("/proc/self/exe");
  const std::string command = Join("STRANGER='", order.Written(), "' timeout ", mostSeconds, " '", program,
                                   "' --gtest_filter=Tour.", test, " 2>&1");
  FILE* output = popen(command.c_str(), "r");
  Trial trial;
  bool hasFailed = false;
  const auto read = [&](const std::string& line) {
    int number = 0, length = 0;
    if (std::sscanf(line.c_str(), "message %d: %n", &number, &length) == 1) trial.sent[number] = line.substr(length);
    const bool isCrash = line.find("AddressSanitizer: ") != line.npos || line.find("runtime error: ") != line.npos;
    if (isCrash || (hasFailed && line != "Failed")) trial.harm = line + "\n";
    hasFailed = hasFailed || line.ends_with(": Failure");
  };
  std::string line;
  for (int c; trial.harm.empty() && (c = std::fgetc(output)) != EOF;) {
    if (c != '\n') line += static_cast<char>(c);
    else read(std::exchange(line, {}));
  }
  // One who still has more to tell ends here, before he draws pictures of it.
  if (pclose(output) != 0 && trial.harm.empty()) trial.harm = "the game has crashed, or stands still\n";
  return trial;
}

std::vector<int> NumbersOf(const Trial& trial) {
  std::vector<int> numbers;
  for (const auto& [number, what] : trial.sent) numbers.push_back(number);
  return numbers;
}

Trial Shortest(const std::string& test, int seed, Trial trial) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(8);
  Shorten<int>(NumbersOf(trial), [&](std::vector<int>& numbers) {
    if (numbers.empty() || std::chrono::steady_clock::now() > end) return false;
    Trial shorter = Run(test, {seed, numbers});
    if (shorter.harm.empty()) return false;
    trial = std::move(shorter);
    numbers = NumbersOf(trial);  // those after the harm were not sent any more
    return true;
  });
  return trial;
}

/// Looks for another harm when one is known, until that seed has no more of them.
void Explore(const std::string& test, int seed) {
  constexpr int mostHarms = 5;
  std::vector<int> leftOut;
  for (int harms = 0; harms < mostHarms; ++harms) {
    Trial trial = Run(test, {seed, leftOut});
    if (trial.harm.empty()) return;
    trial = Shortest(test, seed, std::move(trial));
    std::string told;
    for (const auto& [number, what] : trial.sent) {
      leftOut.push_back(-number);
      told += "  " + what + "\n";
    }
    ADD_FAILURE() << trial.harm << "after a stranger's messages:\n"
                  << told << "STRANGER='" << StrangersOrder{seed, NumbersOf(trial)}.Written()
                  << "' ./test --quick Tour." << test;
  }
}

}  // namespace

void TryStrangers(const SpoiltMatch& match) {
  const std::string test = testing::UnitTest::GetInstance()->current_test_info()->name();
  if (const char* order = std::getenv("STRANGER"))
    return Tour::Run(test, [&](Tour& tour) { match(tour, StrangersOrder::Read(order)); });
  const auto [first, last] = Seeds::Wanted().value_or(Seeds{1, 1});
  for (int seed = first; seed <= last; ++seed) Explore(test, seed);
}
