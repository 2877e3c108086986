/*
 * Turns the command line into an Options value, or throws WrongOption with a sentence for the
 * player. Read() goes through the arguments once and hands values that need checking to the small
 * readers, which convert the text or throw. What depends on several options together, the rules of
 * --tools and the default size without a display, is settled only after the last argument, so the
 * order of the options does not matter there.
 */
#include "client/Options.h"

#include <array>

// ./play prints these lines by itself while nothing is built yet.
const char* const Options::help = R"(
./play [OPTION…]       opens the game

  --scene NAME         opens that scene instead of the first one; on a map of the game the player is in a match, alone
  --room NAME          goes into the match of that room, where all meet who give the same name; the first one opens it,
                       on the map of his --scene, and serves the other games of this machine as long as he stays
  --mode TYPE          what is played in a room that he opens, such as TDM; unless given, free for all (deathmath)
  --tools              with the developer's tools, in a game of its own: offline, and with a store that no other game reads.
                       The button at the upper edge lists them; --scene Workbench has some more
  --profile DIR        where this player's store lies; another folder is another player
  --services HOST      plays with the others on that machine, where ./serve runs; else with the games of this one
  --keys FILE          what players and services share: who plays on another machine needs a copy of its .play/services
  --headless           without a display: only the pictures asked for are drawn. Frames last equally long, unless
                       others are in the room
  --size WxH           of the picture, such as 2400x1080; unless given, two thirds of the screen
  --frames N           ends after N frames
  --screenshot FILE    saves the last frame as a PNG file
  --input FILE         plays by hand from outside, one line after the other:
                         wait NAME              until a widget with that label or object name can be touched, 30 s at most
                         tap NAME
                         hold KEY SECONDS       keys are called W, Space, Left …
                         drag X Y DX DY SECONDS in pixels, from the lower left
                         shot FILE              saves this frame as a PNG file
                         sleep SECONDS
                         quit
  --log LEVEL          debug, info, warning, error or off
  --help               shows this

A headless run ends with a line of figures, and with exit code 1 if anything failed on the way.
)";

namespace {

// Zero is refused too, since in Options it stands for no limit.
int ReadFrames(const std::string& text) {
  const std::optional<int> frames = ReadInt(text);
  if (!frames || *frames < 1) throw WrongOption(Join("--frames needs a number from 1 on, not \"", text, "\"."));
  return *frames;
}

void ReadSize(const std::string& text, Options& options) {
  // Without an 'x' find gives npos, which min turns into the length of the text. "1280x720" has
  // its middle at 4: the width is read from "1280", the height from position 5 on.
  const std::size_t middle = std::min(text.find('x'), text.size());
  options.width = ReadInt(text.substr(0, middle)).value_or(0);
  // substr throws out_of_range for a start behind the end. For "1280" middle + 1 would be 5 with a
  // length of 4, so min holds it at 4 and the height is read from an empty text.
  options.height = ReadInt(text.substr(std::min(middle + 1, text.size()))).value_or(0);
  constexpr int largest = 8192;
  // A side that could not be read has become 0 and fails here as well. Both sides must lie from 1
  // to 8192: 9000x100 is refused for its larger side, 100x0 for its smaller one.
  if (std::min(options.width, options.height) < 1 || std::max(options.width, options.height) > largest)
    throw WrongOption("--size needs width and height, such as 2400x1080, not \"" + text + "\".");
}

ServiceAddress ReadAddress(const std::string& text) {
  const std::optional<ServiceAddress> address = ServiceAddress::Read(text);
  if (!address) throw WrongOption("--services needs HOST or HOST:PORT, not \"" + text + "\".");
  return *address;
}

TypeGame ReadMode(const std::string& text) {
  const std::optional<TypeGame> mode = ReadEnum<TypeGame>(text, true);
  if (!mode) throw WrongOption("--mode needs a game type, such as TDM, not \"" + text + "\".");
  return *mode;
}

LogLevel ReadLevel(const std::string& text) {
  // The position in this list is cast to LogLevel, so the names must stand in the order of its
  // values: "warning" at position 2 becomes the level with value 2. The comparison is exact,
  // "Warning" is not found.
  constexpr std::array names{"debug", "info", "warning", "error", "off"};
  const auto found = std::ranges::find(names, text);
  if (found == names.end()) throw WrongOption("--log needs debug, info, warning, error or off, not \"" + text + "\".");
  return static_cast<LogLevel>(found - names.begin());
}

}  // namespace

/// What the tools give is worth nothing to anybody else, and nothing in the player's own game.
void Options::KeepToItself() {
  // Refused rather than ignored, so that nobody believes to be playing with others while the tools
  // run alone.
  if (services || !room.empty())
    throw WrongOption("--tools goes neither with --services nor with --room: they work offline.");
  if (scene.empty()) scene = "Lobby";
  // A profile "p" becomes "p/tools", which leaves the player's own store alone. An empty one stays
  // empty, because "/tools" by itself would be a folder at the root of the file system.
  if (!profile.empty()) profile += "/tools";
  // With no file named, the keys belong to the profile, which by now is the one of the tools.
  keys.clear();
}

Options Options::Read(int count, const char* const* arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string name = arguments[i];
    // Moves the loop's own index on, so the value is not read as an option afterwards. Whatever
    // stands there is taken: "--scene --tools" asks for a scene called "--tools". As the last
    // argument, "--scene" makes i equal to count and throws.
    const auto value = [&] {
      if (++i == count) throw WrongOption(name + " needs a value behind it.");
      return std::string(arguments[i]);
    };
    // An option given twice keeps its last value. --help does not end the loop, so a wrong option
    // behind it still throws.
    if (name == "--help") options.wantsHelp = true;
    else if (name == "--headless") options.isHeadless = true;
    else if (name == "--tools") options.hasTools = true;
    else if (name == "--size") ReadSize(value(), options);
    else if (name == "--frames") options.frames = ReadFrames(value());
    else if (name == "--screenshot") options.screenshot = value();
    else if (name == "--scene") options.scene = value();
    else if (name == "--room") options.room = value();
    else if (name == "--mode") options.mode = ReadMode(value());
    else if (name == "--profile") options.profile = value();
    else if (name == "--keys") options.keys = value();
    else if (name == "--input") options.input = value();
    else if (name == "--services") options.services = ReadAddress(value());
    else if (name == "--log") options.logLevel = ReadLevel(value());
    else throw WrongOption("There is no option \"" + name + "\"; --help lists those there are.");
  }
  if (options.hasTools) options.KeepToItself();
  // A width of 0 means that --size was not given, since ReadSize lets no 0 through. Without a
  // display there is no screen to take two thirds of.
  if (options.isHeadless && options.width == 0) options.width = 1280, options.height = 720;
  return options;
}
