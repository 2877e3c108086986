#include "tours/twins/Twins.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/input/Input.h"
#include "engine/maths/Random.h"
#include "engine/network/Network.h"
#include "hud/windows/PauseWindow.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "modes/zombies/ZombieController.h"
#include "progression/levels/LevelManager.h"
#include "support/Sequences.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "tours/twins/Impressions.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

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

/// Where all drive, or turn into zombies, the beginning of a round puts him to his start once more.
void AwaitStart(Tour& tour, Player player) {
  if (!player.Ask([] { return IsGameOfDrivers() || ZombieController::instance; })) return;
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

Differences Live(Tour& tour, const Stage& stage, const Sequences::Moments& moments) {
  tour.frameSeconds = 1 / 15.0;
  Story story = Begin(tour, stage);
  for (const std::string& name : moments) {
    const auto moment = std::ranges::find(stage.moments, name, &Moment::name);
    if (moment == stage.moments.end()) throw std::runtime_error("There is no moment \"" + name + '"');
    tour.Note("Ada " + name);
    moment->live(story);
    StirInInfection(story.bob);  // he does nothing by himself
    BringBobBackInTime(story);
  }
  return CompareTwins(story, stage);
}

}  // namespace

void LiveAsTwins(const Stage& stage) {
  constexpr int fewest = 3, most = 8;
  const auto draw = [&](Random& random) {
    Sequences::Moments moments(random.Range(fewest, most + 1));
    for (std::string& moment : moments) moment = random.Pick(stage.moments).name;
    return moments;
  };
  TrySequences(
      {draw, [&](Tour& tour, const Sequences::Moments& moments) { return Live(tour, stage, moments); }, stage.kept});
}
