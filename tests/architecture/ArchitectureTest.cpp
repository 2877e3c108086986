/*
 * Reads the project's own sources line by line as text and fails where they break a rule of
 * structure: the order of folders in includes, standard headers that are used but not included,
 * leftover marks, global types defined twice, and variables that threads would share.
 * ForEachSourceLine feeds the tests and regular expressions judge the lines. The check of standard
 * headers first collects includes and uses, then compares them after the last line.
 * IsSharedVariable holds the hardest patterns and has a test of its own.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <regex>
#include <set>

#include "support/Sources.h"

/// The rules of ARCHITECTURE.md that a program can check. They rely on the layout that clang-format gives.
namespace {

// --- Who may include whom ---

/// The engine, then the folders of the game as CMake lists them, then the program.
std::vector<std::string> FoldersInOrder() {
  std::ifstream file(SOURCE_DIR "/cmake/Game.cmake");
  const std::string text(std::istreambuf_iterator<char>(file), {});
  std::smatch list;
  // The match points into the text, which therefore has to be a variable that outlives it. Where
  // the list is not found, the test is marked as failed but goes on with engine and client alone.
  EXPECT_TRUE(std::regex_search(text, list, std::regex(R"(set\(SUBSYSTEMS([^)]*)\))")));
  std::istringstream names(list[1]);
  std::vector<std::string> folders{"engine"};
  folders.insert(folders.end(), std::istream_iterator<std::string>(names), {});
  folders.push_back("client");
  return folders;
}

TEST(Architecture, HeadersIncludeOnlyFoldersBeforeTheirOwn) {
  const std::vector<std::string> folders = FoldersInOrder();
  // A folder missing from the list gets the place behind the last one, so including it from a
  // header fails like including a later folder.
  const auto placeOf = [&](const std::string& folder) { return std::ranges::find(folders, folder) - folders.begin(); };
  const auto folderAt = [](const std::string& text, std::size_t at) {
    return text.substr(at, text.find('/', at) - at);
  };
  ForEachSourceLine("src", [&](const SourceLine& line) {
    if (!line.text.starts_with("#include \"")) return;
    const std::string from = folderAt(line.file, line.file.find('/') + 1),
                      to = folderAt(line.text, line.text.find('"') + 1);
    if (to == from || to == "engine") return;
    if (line.file.ends_with(".cpp") && from != "engine") return;  // of the sources, only the engine's are bound
    // The place must be strictly smaller. The engine has place 0, so none of its files may include
    // another folder, and a header of services is refused everything but its own folder and the
    // engine.
    EXPECT_TRUE(from != "services" && placeOf(to) < placeOf(from))
        << line.Place() << ": " << from << "/ may not include " << to << "/ here: " << line.text;
  });
}

// --- What headers need ---

/// The headers below `header`, and those of the standard library, by the names with which they are included.
const std::set<std::string>& AllIncludedBy(const std::string& header,
                                           const std::multimap<std::string, std::string>& direct,
                                           std::map<std::string, std::set<std::string>>& known) {
  // The entry is made before the descent, so headers that include each other in a circle end here
  // and not in endless recursion. The reference stays valid while the recursion adds entries,
  // since a std::map does not move its elements.
  const auto [entry, isNew] = known.try_emplace(header);
  std::set<std::string>& all = entry->second;
  if (!isNew) return all;
  for (auto [next, end] = direct.equal_range(header); next != end; ++next) {
    all.insert(next->second);
    // merge takes the elements out of its source, so it gets a copy; otherwise the remembered set
    // of the included header would be emptied for later callers.
    all.merge(std::set(AllIncludedBy(next->second, direct, known)));
  }
  return all;
}

/// The build finds all other forgotten includes, but precompiles the standard library for everybody.
TEST(Architecture, HeadersIncludeWhatTheyUseOfTheStandardLibrary) {
  const std::regex type(  // one with a header of its own name
      R"(\bstd::(array|bitset|deque|list|map|mutex|optional|set|span|string|string_view|thread|tuple|variant|vector|unordered_map|unordered_set)\b)");
  std::multimap<std::string, std::string> included;
  std::set<std::pair<std::string, std::string>> used;
  for (const char* folder : {"src", "content"})
    ForEachSourceLine(folder, [&](const SourceLine& line) {
      if (!line.file.ends_with(".h")) return;
      // Headers under src are included without that prefix, so the key drops it:
      // src/engine/core/Content.h becomes engine/core/Content.h. Those under content keep theirs.
      const std::string header = line.file.substr(line.file.starts_with("src/") ? 4 : 0);
      if (line.text.starts_with("#include "))
        included.emplace(header, line.text.substr(10, line.text.find_first_of("\">", 10) - 10));
      const std::string code = line.text.substr(0, line.text.find("//"));
      if (code.find("std::") == code.npos) return;
      for (std::sregex_iterator next(code.begin(), code.end(), type), end; next != end; ++next)
        used.emplace(header, next->str(1));
    });
  std::map<std::string, std::set<std::string>> known;
  for (const auto& [header, type] : used)
    EXPECT_TRUE(AllIncludedBy(header, included, known).contains(type))
        << header << " uses std::" << type << " and does not include it";
}

// --- Nothing provisional ---

TEST(Architecture, NoMarkOfSomethingLackingIsLeft) {
  // The tests are left out, since this very check has to spell the mark it looks for.
  for (const char* folder : {"src", "content", "benchmarks"})
    ForEachSourceLine(folder, [](const SourceLine& line) {
      EXPECT_EQ(line.text.find("STAND-IN"), line.text.npos) << line.Place() << ": " << line.text;
    });
}

// --- One name, one type ---

TEST(Architecture, NoGlobalTypeIsDefinedTwice) {
  // A base list or a brace must follow the name, so a forward declaration such as class Door; does
  // not count. A line may end within the base list when the brace stands further down.
  const std::regex definition(
      R"((?:class|struct|union|enum class|enum) (\w+)(?: final)?(?: :[^;{]*| :[^;]*\{.*| \{.*)|NAMED_ENUM\((\w+),.*)");
  std::map<std::string, std::string> places;
  // Types within a namespace may share a name with others, so lines are skipped while this is
  // above zero. It is set back at the first line of a file, so that one file's count cannot leak
  // into the next.
  int namespaces = 0;
  for (const char* folder : {"src", "content", "tests", "benchmarks"})
    ForEachSourceLine(folder, [&](const SourceLine& line) {
      if (line.number == 1) namespaces = 0;
      if (line.text.empty() || line.text[0] == ' ' || line.text[0] == '/' || line.text[0] == '#') return;
      if (line.text.starts_with("namespace ") && line.text.ends_with("{")) ++namespaces;
      if (line.text.starts_with("}  // namespace")) --namespaces;
      std::smatch match;
      if (namespaces > 0 || !std::regex_match(line.text, match, definition)) return;
      // Just one of the two groups takes part in a match and the other is empty, so the sum is the
      // name. A second emplace leaves the first place standing, which the message then names.
      const auto [first, isNew] = places.emplace(match.str(1) + match.str(2), line.Place());
      EXPECT_TRUE(isNew) << line.Place() << ": " << first->first << " is defined in " << first->second << " too";
    });
}

// --- One client is one thread ---

/// Whether the line declares a variable that outlives calls, can change, and is shared by all threads: at the beginning
/// of a line, or static anywhere. Names of variables begin with a small letter; those of functions and types do not, as
/// a rule, but functions are known by their parameters too.
bool IsSharedVariable(std::string line) {
  static const std::regex start(R"(\s+(inline )?static .*|[A-Za-z].*)");
  static const std::regex otherStart(R"((using|typedef|template|namespace|extern|class|struct|enum|union|friend)\b.*)");
  static const std::regex templateArguments("<[^<>]*>");
  // Group 1 is the type, up to the blank, * or & before the name. A parenthesis counts as an
  // initial value unless it is empty or begins with a typed parameter: cache(12); is a variable,
  // screenCenter(); and updateName(const std::string& name); are functions.
  static const std::regex declaration(
      R"(([^=;{(]*[ *&])(\w+::)*(?!operator)_?[a-z]\w*(=|;|\{| =|\[.*|\((?!\)|(const )?[\w:]+[&*]* \w).*;))");
  static const std::regex harmless(R"(.*\b(thread_local|constexpr|std::(atomic|mutex|once_flag))\b.*)");
  // No * may follow the last const: const Link* first can be pointed elsewhere and so changes,
  // const char* const names[] cannot.
  static const std::regex constant(R"(.*\bconst\b[^*]*)");

  if (line.starts_with(" ") && line.find("static ") == line.npos) return false;  // most lines, at little cost
  if (!std::regex_match(line, start) || std::regex_match(line, otherStart)) return false;
  // Takes out the innermost template arguments until nothing changes: std::map<int,
  // std::vector<int>> becomes std::map<int, std::vector>, then std::map. Otherwise the parenthesis
  // in std::function<void(int)> or a const inside would mislead the patterns below.
  for (std::string before; before != line;) line = std::regex_replace(before = line, templateArguments, "");
  // The value is dropped but its = or { is kept, because the declaration pattern needs a sign
  // behind the name.
  if (const std::size_t value = line.find_first_of("={"); value != std::string::npos) line.resize(value + 1);
  std::smatch parts;
  if (!std::regex_match(line, parts, declaration)) return false;
  const std::string type = parts[1];
  return !std::regex_match(type, harmless) && !std::regex_match(type, constant);
}

TEST(Architecture, ASharedVariableIsRecognised) {
  for (const char* line : {"State state;", "int count = 0;", "  static int count = 0;", "std::vector<Touch> touches;",
                           "constinit const Link* first = nullptr;", "Door* Door::instance = nullptr;",
                           "  static Door* instance;", "static std::map<int, std::string> names{};", "int table[3];",
                           "std::function<void(int)> handler;", "  static Cache cache(12);"})
    EXPECT_TRUE(IsSharedVariable(line)) << line;
  for (const char* line : {"thread_local State state;",
                           "constexpr int count = 0;",
                           "const char* const names[] = {\"a\"};",
                           "  static const std::regex pattern(\"a\");",
                           "std::atomic<int> count = 0;",
                           "static void Run(int steps);",
                           "  int count = 0;",
                           "  static Vector3 Acceleration();",
                           "  static Vector3 screenCenter();",
                           "  static bool isEven(float value);",
                           "  static void updateName(const std::string& name);",
                           "using Time = std::chrono::steady_clock;",
                           "struct State {",
                           "bool Input::IsHeld(std::string_view key) {",
                           "  static constexpr float step = 0.02f;",
                           "  static T& Create(std::string path = {}) {",
                           "Tween& Tween::Id(int id) { return _id = id, *this; }",
                           "std::function<void(int)> Action(int a = 3) {",
                           "int main(int count, char** arguments) {",
                           "inline bool operator==(Vector3 a, Vector3 b) { return true; }",
                           "/// A door = a door.",
                           "inline const Vector3 Vector3::zero{0, 0, 0};",
                           "class Door;",
                           "}  // namespace"})
    EXPECT_FALSE(IsSharedVariable(line)) << line;
}

/// Filled before the first client begins and constant from then on, or behind a lock.
const std::string registries[] = {"src/engine/core/content/Class.cpp",
                                  "src/engine/network/PropertyRules.cpp",
                                  "src/engine/physics/Layers.cpp",
                                  "content/Builder.cpp",
                                  "content/Contribution.h",
                                  "content/Kept.cpp",
                                  "content/scenes/city/Lot.cpp"};

TEST(Architecture, NothingThatChangesIsSharedByClients) {
  for (const char* folder : {"src", "content"})
    ForEachSourceLine(folder, [](const SourceLine& line) {
      if (std::ranges::count(registries, line.file)) return;
      EXPECT_FALSE(IsSharedVariable(line.text))
          << line.Place() << ": a static variable that changes must be thread_local: " << line.text;
    });
}

}  // namespace
