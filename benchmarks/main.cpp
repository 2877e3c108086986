#include <malloc.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <cstdio>
#include <cstring>
#include <ctime>
#include <exception>
#include <fstream>
#include <string_view>
#include <vector>

#include "benchmarks/Bench.h"
#include "benchmarks/Yardstick.h"
#include "engine/Client.h"
#include "engine/core/Clock.h"

namespace {

constinit const Bench* firstBench = nullptr;

/// Seconds of work, of all threads together: other programs on the machine do not count.
double WorkTime() {
  timespec time{};
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + time.tv_nsec * 1e-9;
}

template <typename Run>
void ForAboutASecond(const Run& run) {
  const double end = Clock::SteadyTime() + 1;
  int runs = 0;
  do run();
  while (++runs < 5 || Clock::SteadyTime() < end);
}

}  // namespace

Bench::Bench(const char* name, const char* unit, double goal, double (*measure)())
    : name(name), unit(unit), goal(goal), measure(measure), next(firstBench) {
  firstBench = this;
}

bool Bench::IsMetBy(double value, double goal) const {
  const std::string_view measure = unit;
  if (measure.starts_with("at least")) return value >= goal;
  if (measure == "LUFS") return std::abs(value - goal) <= 2;  // neither too loud nor too quiet
  return value <= goal;
}

double MillisecondsOnce(const std::function<void()>& run) {
  const double start = WorkTime();
  run();
  return (WorkTime() - start) * 1000;
}

double Milliseconds(const std::function<void()>& run) {
  double best = MillisecondsOnce(run);
  ForAboutASecond([&] { best = std::min(best, MillisecondsOnce(run)); });
  return best;
}

double Ratio(const std::function<void()>& run, const std::function<void()>& reference) {
  double best = MillisecondsOnce(run), referenceBest = MillisecondsOnce(reference);
  ForAboutASecond([&] {
    best = std::min(best, MillisecondsOnce(run));
    referenceBest = std::min(referenceBest, MillisecondsOnce(reference));
  });
  return best / referenceBest;
}

double OwnMegabytes() {
  std::ifstream status("/proc/self/status");
  std::string word;
  while (status >> word && word != "RssAnon:") continue;
  double kilobytes = 0;
  if (!(status >> kilobytes)) throw std::runtime_error("the system does not tell how much memory is used");
  return kilobytes / 1000;
}

/// Prints the row, and says whether it could be measured and meets its goal.
static bool Measure(const Bench& bench, double goal) {
  try {
    double value = 0;
    Client().Run([&] { value = bench.measure(); });
    const bool isMet = bench.IsMetBy(value, goal);
    std::printf("%-90s %12.3f %12g %s%s\n", bench.name, value, goal, bench.unit, isMet ? "" : "  MISSED");
    return isMet;
  } catch (const std::exception& failure) {
    std::printf("%-90s failed: %s\n", bench.name, failure.what());
    return false;
  }
}

/// bench [WORD]: all rows, or those whose name holds the word. Ends with an error where a goal is missed.
int main(int argc, char** argv) {
  mallopt(M_ARENA_MAX, 1);  // the played game has the program's own heap, too; those of threads grow page by page
  std::vector<const Bench*> benches;
  for (const Bench* bench = firstBench; bench; bench = bench->next)
    if (argc < 2 || std::strstr(bench->name, argv[1])) benches.push_back(bench);
  std::sort(benches.begin(), benches.end(), [](auto* a, auto* b) { return std::strcmp(a->name, b->name) < 0; });

  if (benches.empty()) {
    std::fprintf(stderr, "No case has \"%s\" in its name.\n", argv[1]);
    return EXIT_FAILURE;
  }

  const Yardstick machine = MeasureYardstick();
  std::printf(
      "This machine takes %.2f times as long as usual for work, and %.2f times for pictures: so may the game.\n",
      machine.work, machine.drawing);
  bool hasFailed = false;
  std::printf("%-90s %12s %12s\n", "case", "measured", "goal");
  for (const Bench* bench : benches) {
    std::fflush(stdout);
    // Each in a process of its own: none counts the memory that others left behind.
    if (fork() == 0) return Measure(*bench, machine.GoalOf(*bench)) ? EXIT_SUCCESS : EXIT_FAILURE;
    int status = EXIT_FAILURE;
    wait(&status);
    hasFailed |= status != EXIT_SUCCESS;
  }
  return hasFailed;
}
