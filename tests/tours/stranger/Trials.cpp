#include "tours/stranger/Trials.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <iostream>
#include <map>

#include "engine/text/Split.h"
#include "support/Tour.h"

namespace {

struct Trial {
  std::string harm;                 // none: the honest players have noticed nothing
  std::map<int, std::string> sent;  // the messages in words
};

/// What STRANGER says of one match.
std::string Order(int seed, const std::vector<int>& messages) {
  std::string order = Join(seed, ":");
  for (const int message : messages) order += Join(" ", message);
  return order;
}

Trial Run(const std::string& test, const std::string& order) {
  constexpr int mostSeconds = 900;
  const std::string program = std::filesystem::read_symlink("/proc/self/exe");
  FILE* output = popen(Join("STRANGER='", order, "' timeout ", mostSeconds, " '", program, "' --gtest_filter=Tour.", test,
                            " 2>&1")
                           .c_str(),
                       "r");
  Trial trial;
  bool isHarmNext = false;
  std::string line;
  for (int c; (c = std::fgetc(output)) != EOF;) {
    if (c != '\n') {
      line += static_cast<char>(c);
      continue;
    }
    int number = 0, length = 0;
    if (isHarmNext || line.find("ERROR: AddressSanitizer") != line.npos || line.find("runtime error: ") != line.npos)
      trial.harm += line + "\n";
    if (std::sscanf(line.c_str(), "message %d: %n", &number, &length) == 1) trial.sent[number] = line.substr(length);
    isHarmNext = line.ends_with(": Failure");
    line.clear();
  }
  if (pclose(output) != 0 && trial.harm.empty()) trial.harm = "the process has ended or stands still\n";
  return trial;
}

/// Leaves out ever smaller shares of the messages.
Trial Shorten(const std::string& test, int seed, Trial trial) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(8);
  const auto numbersOf = [](const Trial& t) {
    std::vector<int> numbers;
    for (const auto& [number, what] : t.sent) numbers.push_back(number);
    return numbers;
  };
  std::vector<int> numbers = numbersOf(trial);
  for (std::size_t share = (numbers.size() + 1) / 2; share > 0; share = share == 1 ? 0 : (share + 1) / 2)
    for (std::size_t to = numbers.size(); to > 0 && numbers.size() > 1;) {
      if (std::chrono::steady_clock::now() > end) return trial;
      const std::size_t from = to > share ? to - share : 0;
      std::vector<int> fewer = numbers;
      fewer.erase(fewer.begin() + static_cast<std::ptrdiff_t>(from), fewer.begin() + static_cast<std::ptrdiff_t>(to));
      to = from;
      if (fewer.empty()) continue;
      Trial shorter = Run(test, Order(seed, fewer));
      if (shorter.harm.empty()) continue;
      trial = std::move(shorter);
      numbers = numbersOf(trial);  // those after the harm were not sent any more
      to = std::min(to, numbers.size());
    }
  return trial;
}

}  // namespace

void TryStrangers(const std::string& test, const SpoiltMatch& match) {
  if (const char* order = std::getenv("STRANGER")) {
    int seed = 1, length = 0;
    std::sscanf(order, "%d:%n", &seed, &length);
    std::vector<int> messages;
    for (const std::string& number : SplitFilled(order + length, ' ')) messages.push_back(std::stoi(number));
    const auto sends = [&](int message) { return messages.empty() || std::ranges::count(messages, message) > 0; };
    return Tour::Run(test, [&](Tour& tour) { match(tour, seed, sends); });
  }
  const char* seeds = std::getenv("TOUR_SEEDS");
  int first = 1, last = 1;
  if (seeds && std::sscanf(seeds, "%d-%d", &first, &last) == 1) last = first;
  for (int seed = first; seed <= last; ++seed) {
    Trial trial = Run(test, Order(seed, {}));
    if (trial.harm.empty()) continue;
    trial = Shorten(test, seed, std::move(trial));
    std::vector<int> messages;
    std::string told;
    for (const auto& [number, what] : trial.sent) {
      messages.push_back(number);
      told += "  " + what + "\n";
    }
    ADD_FAILURE() << trial.harm << "after a stranger's messages:\n"
                  << told << "STRANGER='" << Order(seed, messages) << "' ./test --quick Tour." << test;
  }
}
