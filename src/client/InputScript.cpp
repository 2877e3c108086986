#include "client/InputScript.h"

#include <sstream>
#include <stdexcept>

#include "engine/core/Clock.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/picture/Window.h"
#include "engine/widgets/Touchables.h"

namespace {

constexpr float longestWait = 30;
constexpr float tapLength = 0.1f;
constexpr int finger = 0;

struct Form {
  std::string_view verb;
  bool hasName;
  std::size_t numbers;
};
constexpr Form forms[] = {{"wait", true, 0}, {"tap", true, 0},    {"hold", true, 1}, {"drag", false, 5},
                          {"shot", true, 0}, {"sleep", false, 1}, {"quit", false, 0}};

[[noreturn]] void Fail(int line, const std::string& why) {
  throw std::runtime_error(Join("The input file stops in line ", line, ": ", why));
}

std::string NamesOnScreen() {
  std::string names;
  for (const Touchable& touchable : FindTouchables())
    names += (names.empty() ? "" : ", ") + (touchable.text.empty() ? touchable.object->name : touchable.text);
  return names.empty() ? "nothing can be touched now" : "these can be touched now: " + names;
}

}  // namespace

InputScript::InputScript(std::istream& lines) {
  std::string text;
  for (int line = 1; std::getline(lines, text); ++line)
    if (text = Trim(text); !text.empty()) _commands.push_back(Read(line, text));
}

InputScript::Command InputScript::Read(int line, const std::string& text) {
  std::istringstream words(text);
  std::vector<std::string> rest;
  Command command{.line = line};
  words >> command.verb;
  for (std::string word; words >> word;) rest.push_back(word);

  const auto form = std::ranges::find(forms, command.verb, &Form::verb);
  if (form == std::end(forms)) Fail(line, "there is no command \"" + command.verb + "\".");
  if (form->hasName ? rest.size() <= form->numbers : rest.size() != form->numbers)
    Fail(line, "\"" + command.verb + "\" needs other values; --help shows them.");

  const auto firstNumber = rest.end() - static_cast<std::ptrdiff_t>(form->numbers);
  for (auto word = rest.begin(); word != firstNumber; ++word) command.name += (command.name.empty() ? "" : " ") + *word;
  for (auto word = firstNumber; word != rest.end(); ++word) {
    const std::optional<float> number = ReadFloat(*word);
    if (!number) Fail(line, "\"" + *word + "\" is no number.");
    command.numbers.push_back(*number);
  }
  return command;
}

void InputScript::Step() {
  for (; !HasEnded(); ++_current, _start.reset()) {
    if (!_start) _start = Clock::RealTime();
    if (!Run(_commands[_current], static_cast<float>(Clock::RealTime() - *_start))) return;
  }
}

bool InputScript::Run(const Command& command, float seconds) {
  const auto& [line, verb, name, numbers] = command;
  if (verb == "wait") {
    if (FindTouchable(name)) return true;
    if (seconds > longestWait) Fail(line, "\"" + name + "\" did not appear; " + NamesOnScreen() + ".");
    return false;
  }
  if (verb == "tap") {
    if (seconds == 0) {
      const std::optional<Touchable> target = FindTouchable(name);
      if (!target) Fail(line, "\"" + name + "\" is not there to be tapped; " + NamesOnScreen() + ".");
      _finger = target->position;
    }
    return Drag(_finger, {}, tapLength, seconds);
  }
  if (verb == "drag") return Drag({numbers[0], numbers[1]}, {numbers[2], numbers[3]}, numbers[4], seconds);
  if (verb == "hold") {
    const bool isDone = seconds > 0 && seconds >= numbers[0];
    if (seconds == 0 || isDone) Input::FeedKey(name, !isDone);
    return isDone;
  }
  if (verb == "sleep") return seconds >= numbers[0];
  if (verb == "shot") Window::Current()->SaveScreenshot(name);
  if (verb == "quit") Application::Quit();
  return true;
}

bool InputScript::Drag(Vector2 from, Vector2 way, float duration, float seconds) {
  const bool isDone = seconds > 0 && seconds >= duration;
  const float share = isDone ? 1 : seconds == 0 ? 0 : seconds / duration;
  const TouchPhase phase = seconds == 0 ? TouchPhase::Began : isDone ? TouchPhase::Ended : TouchPhase::Moved;
  Input::FeedTouch(finger, phase, from + way * share);
  return isDone;
}
