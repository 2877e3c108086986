/*
 * Plays input from a text, one command per line. The constructor reads and checks the whole text,
 * so a malformed line is reported before anything is played. Step then has to be called again and
 * again: it keeps the current command and its starting time, and hands Run the seconds since then
 * until Run says that the command is over. A command that fails ends the script and the game.
 */
#include "client/InputScript.h"

#include <sstream>
#include <stdexcept>

#include "client/Options.h"
#include "engine/core/Clock.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "engine/widgets/touch/Touchables.h"

namespace {

constexpr float longestWait = 30;
constexpr float tapLength = 0.1f;

// The numbers are the last words of a line, and the name is whatever stands between them and the
// verb, so a name may have several words.
struct Form {
  std::string_view verb;
  bool hasName;
  int numbers;
};
constexpr Form forms[] = {{"wait", true, 0}, {"tap", true, 0},    {"hold", true, 1}, {"drag", false, 5},
                          {"shot", true, 0}, {"sleep", false, 1}, {"quit", false, 0}};

std::string NamesOnScreen() {
  std::string names;
  for (const Touchable& touchable : FindTouchables())
    names += (names.empty() ? "" : ", ") + (touchable.text.empty() ? touchable.object->name : touchable.text);
  return names.empty() ? "nothing can be touched now" : "these can be touched now: " + names;
}

}  // namespace

InputScript::InputScript(std::istream& lines) {
  // Blank lines are dropped here, so Read can count on at least one word.
  for (std::string line; std::getline(lines, line);)
    if (line = Trim(line); !line.empty()) _commands.push_back(Read(line));
}

InputScript::Command InputScript::Read(const std::string& text) {
  std::istringstream stream(text);
  std::vector<std::string> words;
  for (std::string word; stream >> word;) words.push_back(word);

  Command command{.text = text, .verb = words.front()};
  const auto form = std::ranges::find(forms, command.verb, &Form::verb);
  // For "hold left shift 2" this is 4 - 1 - 1 = 2, so the name is "left shift" and the number 2. A
  // drag takes no name, so it needs exactly five numbers.
  const int names = static_cast<int>(words.size()) - 1 - (form == std::end(forms) ? 0 : form->numbers);
  if (form == std::end(forms) || (form->hasName ? names < 1 : names != 0))
    throw WrongOption("The input file has a line that is no command: " + text);

  for (int i = 1; i <= names; ++i) command.name += (i > 1 ? " " : "") + words[i];
  for (std::size_t i = names + 1; i < words.size(); ++i) {
    const std::optional<float> number = ReadFloat(words[i]);
    if (!number) throw WrongOption("The input file needs a number for " + words[i] + " in the line: " + text);
    command.numbers.push_back(*number);
  }
  return command;
}

void InputScript::Step() {
  try {
    // A finished command makes way for the next within the same Step, and the reset lets that one
    // begin at 0 seconds.
    for (; !HasEnded() && !Application::IsQuitting(); ++_current, _start.reset()) {
      // Run takes exactly 0 seconds as the sign of its first call, so this reading of the clock
      // and the next must agree.
      if (!_start) _start = Clock::RealTime();
      if (!Run(_commands[_current], static_cast<float>(Clock::RealTime() - *_start))) return;
    }
  } catch (...) {
    // Counts the script as ended, so a further Step does not run the failed command again.
    _current = _commands.size();
    Application::Quit();
    throw;
  }
}

bool InputScript::Run(const Command& command, float seconds) {
  const auto& [text, verb, name, numbers] = command;
  // Never over on the first call, even with a duration of 0, so that a press and its release fall
  // into different Steps.
  const auto isOver = [&](float duration) { return seconds > 0 && seconds >= duration; };

  if (verb == "wait") {
    if (FindTouchable(name)) return true;
    if (isOver(longestWait)) throw std::runtime_error("\"" + text + "\" waited in vain; " + NamesOnScreen());
    return false;
  }
  if (verb == "tap") {
    if (seconds == 0) {
      const std::optional<Touchable> target = FindTouchable(name);
      if (!target) throw std::runtime_error("\"" + text + "\" found nothing; " + NamesOnScreen());
      // Kept from the first call on, so the finger stays in place even if the target moves or
      // vanishes.
      _target = target->position;
    }
    Touch(_target, {}, seconds / tapLength);
    return isOver(tapLength);
  }
  if (verb == "drag") {
    // The last number is the duration, and the middle two are the way to go, not the end point:
    // "drag 100 200 50 0 2" is at 125, 200 after one second. The test for 0 avoids 0 / 0 when the
    // duration is 0.
    Touch({numbers[0], numbers[1]}, {numbers[2], numbers[3]}, seconds == 0 ? 0 : seconds / numbers[4]);
    return isOver(numbers[4]);
  }
  if (verb == "hold") {
    if (seconds == 0) Input::FeedKey(name, true);
    if (isOver(numbers[0])) Input::FeedKey(name, false);
    return isOver(numbers[0]);
  }
  // Unlike isOver, this lets a sleep of 0 end at once.
  if (verb == "sleep") return seconds >= numbers[0];
  if (verb == "shot") PictureWindow::Current()->SaveScreenshot(name);
  if (verb == "quit") Application::Quit();
  return true;
}

/// A finger on its way: it begins at 0 and ends at 1.
void InputScript::Touch(Vector2 from, Vector2 way, float share) {
  // The callers end their command in the same call in which the share reaches 1, so the end is
  // sent once. A late Step may bring a share above 1, which is cut to 1 for the position.
  const TouchPhase phase = share == 0 ? TouchPhase::Began : share < 1 ? TouchPhase::Moved : TouchPhase::Ended;
  Input::FeedTouch(0, phase, from + way * std::min(share, 1.0f));
}
