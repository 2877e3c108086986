/*
 * Plays at random: a weighted draw picks each action, and the counts of controls touched so far
 * steer the next tap. These counts live as long as the Monkey, so they carry over from one restart
 * of the game to the next.
 */
#include <map>

#include "engine/core/Scenes.h"
#include "engine/device/Application.h"
#include "engine/device/Keyboard.h"
#include "engine/maths/Random.h"
#include "engine/widgets/touch/Touchables.h"
#include "support/Tour.h"

namespace {

/// Knows nothing of the game's screens: it touches what can be touched, and likes best what it has touched least.
class Monkey {
 public:
  Monkey(Tour& tour, int seed) : _tour(tour), _random(seed) {}

  void Play(Player player, int actions) {
    player.GoToLobby();
    for (; actions > 0 && !player.Ask(Application::IsQuitting); --actions) player.Read([&] { Act(player); });
  }

 private:
  void Act(Player player) {
    const std::vector<std::string> keys{"W", "A", "S", "D", "Space", "C",   "X",      "R",          "E",
                                        "F", "Q", "1", "2", "3",     "Tab", "Escape", "Left Mouse", "Right Mouse"};
    const std::vector<std::string> texts{
        "Ada", "\n", "\b\b\b", "-1", "Привет", "[ff0000]{0}%s'\"", std::string(80, 'W')};
    const Vector2 screen{1.0f * player.Start().width, 1.0f * player.Start().height};
    const Vector2 anywhere{_random.Value() * screen.x, _random.Value() * screen.y};
    const Vector2 way{_random.Range(-400.0f, 400.0f), _random.Range(-300.0f, 300.0f)};

    const int choice = _random.Range(0, 100);
    // With no keyboard open a draw below 30 falls through to the next branch, so controls are then
    // tapped for all draws below 55.
    if (choice < 30 && Keyboard::IsOpen()) player.Type(_random.Pick(texts));
    else if (choice < 55) player.TapAt(PickControl().value_or(anywhere));
    else if (choice < 65) player.TapAt(anywhere);
    else if (choice < 72) player.DragAt(PickControl().value_or(anywhere), way, 0.2);
    else if (choice < 79) player.DragAt(anywhere, way, 0.1);
    else if (choice < 90) player.Press(_random.Pick(keys));
    else if (choice < 94) player.KeyDown(_random.Pick(keys));
    else if (choice < 98) std::ranges::for_each(keys, [](const std::string& key) { Input::FeedKey(key, false); });
    else _tour.Pass(2);
  }

  std::optional<Vector2> PickControl() {
    const std::vector<Touchable> all = FindTouchables();
    if (all.empty()) return std::nullopt;
    // A control not met before is entered with 0. Controls with the same name and text share one
    // count.
    const auto uses = [&](const Touchable& control) -> int& { return _uses[control.object->name + control.text]; };
    // The best of three draws, which may coincide: of 5, 0 and 2 uses the one with 0 is taken.
    // Much used controls thus still get their turn.
    const Touchable picked = std::ranges::min({_random.Pick(all), _random.Pick(all), _random.Pick(all)}, {}, uses);
    ++uses(picked);
    _tour.Note(Join("The monkey picks \"", picked.object->name, "\" in ", Scenes::Active()));
    return picked.position;
  }

  Tour& _tour;
  Random _random;
  std::map<std::string, int> _uses;
};

}  // namespace

/// TOUR_SEED=7 ./test Tour.Monkey goes other ways.
TOUR(Monkey) {
  Monkey monkey(tour, Tour::Seed());
  Player ada = tour.Veteran();
  // A match is more easily entered than left, so it begins anew now and then.
  for (int round = 0; round < 6; ++round) {
    // Rounds 1, 3 and 5 kill the game before the restart; 2 and 4 restart it as it runs.
    if (round % 2 == 1) ada.Kill();
    if (round > 0) ada.Restart();
    monkey.Play(ada, 500);
  }
  ada.Picture("end");
}
