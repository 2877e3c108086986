#include "tours/twins/Twins.h"

#include <iostream>
#include <set>

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/input/Input.h"
#include "engine/maths/Random.h"
#include "engine/network/Network.h"
#include "engine/text/Split.h"
#include "hud/windows/PauseWindow.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "progression/levels/LevelManager.h"
#include "support/KnownDifferences.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "tours/twins/Impressions.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

using Differences = std::set<std::string>;

PlayerBehavior& Myself() { return *PlayerBehavior::MyPlayer(); }

Player Come(Tour& tour, TourStart start, const char* name) {
  start.name = name;
  start.stored = [](const std::string&) { LevelManager::SetCurrentLevel(1000); };  // new levels bring gifts
  return tour.Veteran(start);
}

// --- A calm moment ---

bool IsPlaying() {
  if (!Network::IsConnected() || !PlayerBehavior::MyPlayer() || Myself().isDead()) return false;
  return !IsGameOfDrivers() || (Myself().CurrentCar() && !Myself().CurrentCar()->isDead());
}

bool HasControls() { return IsPlaying() && OnScreen(IsGameOfDrivers() ? "steering stick" : "joystick").Point(); }

/// Where everybody drives, the beginning of a round puts him to his start once more.
void AwaitStart(Tour& tour, Player player) {
  if (!player.Ask(IsGameOfDrivers)) return;
  player.WaitUntil("the round runs", [] {
    const Ref<RaceController> race = RaceController::instance;
    return HasControls() && (race ? race->enableMove : RoomTimer::IsRoundRunning());
  });
  tour.Wait(6);
}

/// What one does next who wants to stand on his feet and play, or to sit where everybody does.
std::optional<std::string> KeyToCalm() {
  if (!IsPlaying()) return std::nullopt;
  if (Myself().inCar && !IsGameOfDrivers()) return "E";
  if (Myself().inAdditionalAim || Myself().isSniperModeEnabled()) return "Right Mouse";
  if (Myself().tController->playerState == PlayerState::Crouch) return "C";
  return std::nullopt;
}

/// The next thing that he does for a calm moment; false in the midst of it.
bool HasCalmedDown(Player player) {
  for (const OnScreen& window : {"Hud/PlayOn", "Hud/Resume", "close"})
    if (player.CanTap(window)) return player.Tap(window), false;
  if (const std::optional<std::string> key = player.Ask(KeyToCalm)) return player.Press(*key), false;
  return player.Ask(HasControls);
}

/// They let go of all keys, close what is open and get up. A round may wait for both.
void CalmDown(Tour& tour, const std::vector<Player>& players) {
  for (const Player& player : players)
    player.Read([] {
      for (const char* key : {"W", "Left Shift", "Left Alt", "Left Mouse", "Right Mouse", "G", "Space"})
        Input::FeedKey(key, false);
    });
  for (const double end = tour.Time() + 40;; tour.Wait(0.7)) {
    std::string restless;
    for (const Player& player : players)
      if (!HasCalmedDown(player)) restless = player.Name();
    if (restless.empty()) return;
    if (tour.Time() > end) throw std::runtime_error(restless + " cannot play on");
  }
}

/// As the view does by itself behind whoever drives on.
void LookAheadOfVehicle() {
  TPSCamera& view = *TPSCamera::instance;
  view.SetPivotRotation({view.currentCameraAmgle, Myself().CurrentCar()->object.EulerAngles().y, 0});
}

/// Each new round draws the teams anew.
void Arrange(Tour& tour, const Stage& stage) {
  if (!stage.arrange) return;
  for (const Player& player : tour.Players()) player.Read(stage.arrange);
  tour.Wait(2);
}

/// Side by side, so that nobody has another before him. Answers who cannot do so.
Differences StandTogether(Tour& tour, const std::vector<Player>& players, const Stage& stage) {
  Differences differences;
  const float room = players[0].Ask(IsGameOfDrivers) ? 7 : 1.8f;
  const auto place = [&](int number) { return stage.ground + Vector3{room * number, 0, 0}; };
  for (int i = 0; const Player& player : players) {
    Put(player, place(i++));
    player.Read([] {
      Myself().FullHealthAndArmor();
      if (Myself().CurrentCar()) Myself().CurrentCar()->SetHealth(Myself().CurrentCar()->maxHealth());
    });
  }
  tour.Wait(0.7);
  Arrange(tour, stage);
  for (const char* key : {"1", "R"}) {
    for (Player player : players) player.Press(key);
    tour.Wait(1);  // nobody reloads what he has not drawn yet
  }
  for (int i = 0; Player player : players) try {
      if (player.Ask(IsGameOfDrivers)) player.Read(LookAheadOfVehicle);
      else player.TurnTo(place(i++) + Vector3{0, 1.5f, 100});
    } catch (const std::exception&) {
      differences.insert(player.Name() + " cannot turn");
    }
  tour.Wait(1);
  tour.Pass(10);
  tour.Wait(1);
  return differences;
}

/// Whoever was ahead in a race is put back to his last checkpoint, and heads elsewhere.
float Progress() {
  constexpr float step = 5;  // km/h
  return RaceController::instance ? Myself().CurrentCar()->GetCurrentSpeed() / step : Myself().object.Position().z;
}

/// What each can do, tried by all at the same time.
std::vector<Impressions> TryControls(Tour& tour, const std::vector<Player>& players) {
  std::vector<Impressions> found(players.size());
  const auto measure = [&](const char* topic, const char* key, double seconds, float unit, float (*quantity)()) {
    std::vector<float> changes;
    for (const Player& player : players) changes.push_back(-player.Ask(quantity) / unit);
    for (Player player : players) player.KeyDown(key);
    tour.Wait(seconds);
    for (std::size_t i = 0; i < players.size(); ++i) changes[i] += players[i].Ask(quantity) / unit;
    // Counted from the last one's, or a hair's breadth could make two numbers of what is the same.
    for (std::size_t i = 0; i < players.size(); ++i)
      found[i][topic] = ToText(Rounded(changes.back()) + Rounded(changes[i] - changes.back()));
    for (Player player : players) player.KeyUp(key);
    tour.Wait(0.6);
  };
  measure("jumps so high", "Space", 0.2, 0.3f, [] { return Myself().object.Position().y; });
  measure("fires so often", "Left Mouse", 0.5, -2,
          [] { return Myself().Weapon() ? 1.0f * Myself().Weapon()->chargerAmmoNew() : 0; });
  measure("gets so far", "W", 1, 1, Progress);
  measure("pauses", "Escape", 0.2, 1, [] { return PauseWindow::instance->isShow ? 1.0f : 0.0f; });
  measure("plays on", "Escape", 0.2, 1, [] { return HasControls() ? 1.0f : 0.0f; });
  return found;
}

// --- Comparing ---

void Compare(Differences& differences, const std::string& who, const Impressions& lived, const Impressions& fresh) {
  const auto value = [](const Impressions& from, const std::string& topic) {
    const auto found = from.find(topic);
    return found == from.end() ? "none" : found->second;
  };
  Impressions topics = lived;
  topics.insert(fresh.begin(), fresh.end());
  for (const auto& [topic, _] : topics)
    if (value(lived, topic) != value(fresh, topic))
      differences.insert(Join(who, topic, ": ", value(lived, topic), ", not ", value(fresh, topic)));
}

Differences CompareTwins(Story& story, const Stage& stage) {
  Tour& tour = story.tour;
  constexpr double fuse = 4;  // what somebody has let go of goes off before they are compared
  for (Player player : {story.ada, story.bob}) player.RestoreLink();
  PlayOnTogether(tour);
  CalmDown(tour, {story.ada, story.bob});
  Arrange(tour, stage);
  tour.Wait(fuse);
  CalmDown(tour, {story.ada, story.bob});
  Player cleo = story.cleo ? *story.cleo : Come(tour, story.ada.Start(), "Cleo");
  AwaitStart(tour, cleo);
  const std::vector<Player> all{story.ada, story.bob, cleo};
  Differences differences = StandTogether(tour, all, stage);
  if (!differences.empty()) return differences;  // who looks elsewhere sees other things
  const auto compare = [&](const std::string& topic, Impressions (*look)()) {
    const Impressions fresh = cleo.Ask(look);
    for (const Player& player : {story.ada, story.bob})
      Compare(differences, player.Name() + topic, player.Ask(look), fresh);
  };
  compare("'s ", OwnState);
  compare(" sees ", ShownOnScreen);
  compare(" knows ", KnownOfTheMatch);
  Compare(differences, "Bob sees Ada's ", story.bob.Ask([] { return SeenOf("Ada"); }),
          story.bob.Ask([] { return SeenOf("Cleo"); }));
  const std::vector<Impressions> tried = TryControls(tour, all);
  for (const int i : {0, 1}) Compare(differences, all[i].Name() + " ", tried[i], tried[2]);
  return differences;
}

// --- Playing ---

std::string Told(const Moments& moments) {
  std::string text;
  for (const Moment& moment : moments) text += (text.empty() ? "" : ", ") + moment.name;
  return text;
}

/// What has failed in a game is told like a difference.
void TakeFailures(Player player, Differences& differences) {
  player.Read([&] {
    for (const std::string& message : Failures::Messages()) {
      differences.insert(player.Name() + "'s game: " + message);
      Failures::Announce(message);
    }
  });
}

/// All come by the same plane.
Story BeginInTheSky(Tour& tour, const Stage& stage) {
  std::vector<Player> all;
  for (const char* name : {"Bob", "Ada", "Cleo"}) all.push_back(Come(tour, stage.start, name));
  for (Player player : all) player.GoToLobby();
  for (Player player : all) player.ChooseMode(stage.start.mode);
  for (Player player : all) player.WaitFor("Royale/Jump", 120);
  for (Player player : all) player.Tap("Royale/Jump");
  for (Player player : all) player.Dive(stage.ground);
  for (Player player : all) player.WaitForSpawn();
  for (Player player : all) player.KeyUp("W");
  return {tour, all[1], all[0], stage.ground, all[2]};
}

Story Begin(Tour& tour, const Stage& stage) {
  if (stage.start.mode == TypeGame::Brawlfields) return BeginInTheSky(tour, stage);
  TourStart start = stage.start;
  start.room = "twins";
  const auto come = [&](const char* name) { return Come(tour, start, name); };
  const Player bob = come("Bob");
  if (!stage.rule.empty()) PlayRule(bob, stage.rule);
  Story story{tour, come("Ada"), bob, stage.ground, {}};
  if (stage.hasMates)
    for (const char* mate : {"Dan", "Eve"}) come(mate);
  if (stage.isClosed) story.cleo = come("Cleo");
  Arrange(tour, stage);
  AwaitStart(tour, story.ada);
  story.ada.WaitUntil("she can be hurt", [] { return IsGameOfDrivers() || !Myself().IsImmortal(); });
  return story;
}

/// Before he gives up the match.
void BringBobBackInTime(Story& story) {
  constexpr double patience = 5;
  if (!story.bobsLinkBroke || story.tour.Time() < *story.bobsLinkBroke + patience) return;
  story.bob.RestoreLink();
  story.bobsLinkBroke.reset();
}

Differences Play(const Stage& stage, const Moments& moments) {
  Differences differences;
  Tour::Run(stage.name, [&](Tour& tour) {
    tour.frameSeconds = 1 / 15.0;
    Story story = Begin(tour, stage);
    try {
      for (const Moment& moment : moments) {
        tour.Note("Ada " + moment.name);
        moment.live(story);
        BringBobBackInTime(story);
      }
      differences = CompareTwins(story, stage);
    } catch (const std::exception& failure) {
      differences = {failure.what()};
    }
    for (const Player& player : tour.Players()) TakeFailures(player, differences);
    if (std::getenv("TWINS") && !differences.empty())  // somebody looks for the cause
      for (Player player : tour.Players()) player.Picture(player.Name());
  });
  return differences;
}

// --- Looking for the cause ---

/// What it is about, without what it was this time.
std::string Topic(const std::string& line) { return line.substr(0, line.find(": ")); }

bool HasTopic(const Differences& differences, const std::string& topic) {
  return std::ranges::any_of(differences, [&](const std::string& line) { return Topic(line) == topic; });
}

Differences Unknown(Differences differences) {
  std::erase_if(differences, IsKnown);
  return differences;
}

/// Leaves out what it can, larger pieces first, until each moment that is left is needed.
Moments Shorten(const Stage& stage, Moments moments, const std::string& topic) {
  for (std::size_t piece = std::max<std::size_t>(moments.size() / 2, 1); piece > 0;) {
    const std::size_t before = moments.size();
    for (std::size_t from = 0; from < moments.size();) {
      Moments fewer = moments;
      fewer.erase(fewer.begin() + from, fewer.begin() + std::min(from + piece, fewer.size()));
      if (HasTopic(Play(stage, fewer), topic)) moments = fewer;
      else from += piece;
    }
    if (piece > 1 || moments.size() == before) piece /= 2;
  }
  return moments;
}

/// Plays it, and tells each difference that is new in this test with the moments that it takes.
void Explore(const Stage& stage, const Moments& moments, int seed, Differences& toldTopics) {
  Differences found = Unknown(Play(stage, moments));
  while (!found.empty()) {
    const std::string topic = Topic(*found.begin());
    if (!toldTopics.contains(topic)) {
      std::cout << Join(*found.begin(), "  (after '", Told(moments), "'; now the shortest way)") << std::endl;
      const Moments shortest = Shorten(stage, moments, topic);
      std::string text = Join("TWINS='", Told(shortest), "' ./test Tour.", stage.name, "  (from seed ", seed, ")");
      for (const std::string& line : Unknown(Play(stage, shortest))) {
        text += "\n  " + line;
        toldTopics.insert(Topic(line));
      }
      toldTopics.insert(topic);
      std::cout << text << std::endl;
    }
    std::erase_if(found, [&](const std::string& line) { return toldTopics.contains(Topic(line)); });
  }
}

Moments Draw(const Stage& stage, int seed) {
  constexpr int fewest = 3, most = 8;
  Random random(seed);
  Moments moments(random.Range(fewest, most + 1));
  for (Moment& moment : moments) moment = random.Pick(stage.moments);
  return moments;
}

Moments Read(const Stage& stage, const std::string& told) {
  Moments moments;
  for (std::string name : SplitFilled(told, ',')) {
    name.erase(0, name.find_first_not_of(' '));
    const auto moment = std::ranges::find(stage.moments, name, &Moment::name);
    if (moment == stage.moments.end()) throw std::runtime_error("There is no moment \"" + name + '"');
    moments.push_back(*moment);
  }
  return moments;
}

/// One that was mended has to leave the list.
void CheckKnownDifferences(const Stage& stage) {
  const std::string here = stage.name + ": ";
  for (const KnownDifference& known : knownDifferences) {
    if (!known.shown.starts_with(here)) continue;
    const std::string moments(known.shown.substr(here.size()));
    const auto tells = [&](const std::string& line) { return line.find(known.trace) != line.npos; };
    if (std::ranges::none_of(Play(stage, Read(stage, moments)), tells))
      ADD_FAILURE() << "This shows no longer, so take it off the list of known differences: " << known.what;
  }
}

}  // namespace

void LiveAsTwins(const Stage& stage) {
  const char* wanted = std::getenv("TWINS");
  if (!wanted) wanted = std::getenv("TOUR_SEEDS");
  if (!wanted) CheckKnownDifferences(stage);
  const std::string sequences = wanted ? wanted : "1-3";
  int first = 0, last = 0;
  if (std::sscanf(sequences.c_str(), "%d-%d", &first, &last) != 2) {
    for (const std::string& line : Unknown(Play(stage, Read(stage, sequences)))) ADD_FAILURE() << line;
    return;
  }
  Differences toldTopics;
  for (int seed = first; seed <= last; ++seed) Explore(stage, Draw(stage, seed), seed, toldTopics);
  if (!toldTopics.empty()) ADD_FAILURE() << "These moments leave something behind.";
}
