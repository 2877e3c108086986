/*
 * Plays sequences of named moments through a tour and turns what goes wrong into test failures.
 * TrySequences either plays the one sequence of TOUR_MOMENTS, whose failures Play reports itself,
 * or the kept sequences followed by a range of seeds. For a seed, Explore draws a sequence and
 * plays it, and shortens it by further plays for each topic that is new. The topics are shared by
 * all seeds of a call, and their counts make up the last failure.
 */
#include "support/Sequences.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <iostream>

#include "engine/text/Split.h"

namespace {

using Moments = Sequences::Moments;

std::string Told(const Moments& moments) {
  std::string text;
  for (const std::string& moment : moments) text += (text.empty() ? "" : ", ") + moment;
  return text;
}

// Takes back what Told writes: "fires, dies" is split at the comma, and the space before "dies" is
// trimmed.
Moments Read(const std::string& told) {
  Moments moments = SplitFilled(told, ',');
  for (std::string& moment : moments) moment = Trim(moment);
  return moments;
}

std::string NameOfTest() { return testing::UnitTest::GetInstance()->current_test_info()->name(); }

bool IsSingleSequence() { return std::getenv("TOUR_MOMENTS"); }

/// What has failed in a game is told like a difference.
void TakeFailures(Player player, Differences& differences) {
  player.Read([&] {
    for (const std::string& message : Failures::Messages()) {
      differences.insert(player.Name() + "'s game: " + message);
      Failures::Announce(message);
    }
  });
}

Differences Play(const Sequences& sequences, Moments& moments) {
  Differences differences;
  Tour::Run(NameOfTest(), [&](Tour& tour) {
    try {
      differences = sequences.live(tour, moments);
    } catch (const std::exception& failure) {
      // The exception's text becomes the only difference of the sequence so far; the failures of
      // the players' games are still added below.
      differences = {failure.what()};
    }
    for (const Player& player : tour.Players()) TakeFailures(player, differences);
    // Elsewhere the callers decide what to report, since Explore plays failing sequences on
    // purpose while it shortens them.
    if (IsSingleSequence())  // with the diary
      for (const std::string& line : differences) ADD_FAILURE() << line;
  });
  return differences;
}

/// What it is about, without what it was this time.
std::string Topic(const std::string& line) { return line.substr(0, line.find(": ")); }

using Topics = std::map<std::string, int>;  // and after how many seeds there was such a difference

/// Tells each difference that is new in this test with the moments that it takes.
void Explore(const Sequences& sequences, int seed, Topics& topics) {
  Random random(static_cast<uint64_t>(seed) << 32);  // neighbours would have much in common
  Moments moments = sequences.draw(random);
  // This may take moments out of the list, so what is told and shortened below is what was left.
  const Differences found = Play(sequences, moments);
  Differences foundTopics;
  for (const std::string& line : found) {
    const std::string topic = Topic(line);
    // A topic counts once a seed: "bag: 3" and "bag: 5" are both "bag".
    if (!foundTopics.insert(topic).second) continue;
    if (!topics.contains(topic)) {
      std::cout << Join(line, "  (after '", Told(moments), "'; now the shortest way)") << std::endl;
      Moments shortest = Shorten<std::string>(moments, [&](Moments& fewer) {
        return std::ranges::any_of(Play(sequences, fewer), [&](const auto& line) { return Topic(line) == topic; });
      });
      std::string text =
          Join("TOUR_MOMENTS='", Told(shortest), "' ./test Tour.", NameOfTest(), "  (from seed ", seed, ")");
      for (const std::string& other : Play(sequences, shortest)) {
        text += "\n  " + other;
        // Enters what else the shortest sequence shows, so that it is not shortened again for a
        // later line or seed. The 0 leaves counting to the seeds that find it in their own
        // sequence.
        topics.try_emplace(Topic(other), 0);
      }
      std::cout << text << std::endl;
    }
    ++topics[topic];
  }
}

}  // namespace

std::optional<Seeds> Seeds::Wanted() {
  const char* wanted = std::getenv("TOUR_SEEDS");
  Seeds seeds{};
  // "7" gives one number and so the range 7 to 7, "1000-1499" gives both ends.
  const int numbers = std::sscanf(wanted ? wanted : "", "%d-%d", &seeds.first, &seeds.last);
  if (numbers < 1) return std::nullopt;
  if (numbers == 1) seeds.last = seeds.first;
  return seeds;
}

void TrySequences(const Sequences& sequences) {
  if (IsSingleSequence()) {
    Moments moments = Read(std::getenv("TOUR_MOMENTS"));
    Play(sequences, moments);
    return;
  }
  const std::optional<Seeds> seeds = Seeds::Wanted();
  // Kept sequences are left out when seeds are asked for by hand.
  for (const std::string& told : seeds ? std::vector<std::string>() : sequences.kept) {
    Moments moments = Read(told);
    for (const std::string& line : Play(sequences, moments)) ADD_FAILURE() << line << "\nafter: " << told;
  }
  const auto [first, last] = seeds.value_or(sequences.seeds);
  Topics topics;
  for (int seed = first; seed <= last; ++seed) Explore(sequences, seed, topics);
  if (topics.empty()) return;
  std::string told;
  for (const auto& [topic, seeds] : topics) told += Join("\n", seeds, " seeds: ", topic);
  ADD_FAILURE() << "These moments leave something behind." << told;
}
