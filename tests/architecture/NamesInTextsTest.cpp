/*
 * Finds names of operations and events that calls pass as text and checks that the classes
 * describe them. ForEachStatement joins source lines into statements and keeps track of the class
 * they belong to, and ForEachName takes the texts from one argument of chosen calls. The tests
 * then look each name up through HoldsFor, in the operations of the classes or, for events, among
 * the names gathered from InitEvents beforehand.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <regex>
#include <set>

#include "engine/core/content/Class.h"
#include "engine/text/Text.h"
#include "support/Sources.h"

/// Code names operations and events by text in some places, where no compiler looks.
namespace {

using Names = std::vector<std::string>;

/// The texts in one argument of a call; `code` begins behind its parenthesis.
Names TextsInArgument(std::string_view code, int wanted) {
  Names texts;
  // Commas count only at depth 0, and the call's own closing parenthesis takes the depth to -1 and
  // ends the loop. Several texts may come back: for open ? "Show" : "Hide", 2) argument 0 gives
  // Show and Hide.
  int argument = 0, depth = 0;
  for (std::size_t i = 0; i < code.size() && depth >= 0 && argument <= wanted; ++i) {
    const char c = code[i];
    if (c == '"') {
      const std::size_t end = code.find('"', i + 1);
      if (argument == wanted && end != code.npos) texts.emplace_back(code.substr(i + 1, end - i - 1));
      i = end == code.npos ? code.size() : end;
    } else if (c == '(' || c == '{') ++depth;
    else if (c == ')' || c == '}') --depth;
    else if (c == ',' && depth == 0) ++argument;
  }
  return texts;
}

/// A whole statement of the code, and the class whose function it belongs to.
using StatementVisitor = std::function<void(const SourceLine&, const Class* owner)>;

void ForEachStatement(const StatementVisitor& visit) {
  static const std::regex member(R"((\w+)::~?\w+\()"), type(R"((?:class|struct) (\w+)[^;]*)");
  std::string file;
  const Class* owner = nullptr;
  SourceLine statement;
  ForEachSourceLine("src", [&](const SourceLine& line) {
    if (std::exchange(file, line.file) != line.file) owner = nullptr;
    std::string_view text = line.text;
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    if (text.empty() || text.starts_with("//") || text.starts_with('#')) return;
    std::smatch match;
    // Only a line in the first column can change the owner: a type's definition, not its forward
    // declaration, or a function such as std::vector<int> Door::Find(, where the pattern passes
    // over std::vector, because no parenthesis follows it, and finds Door.
    if (line.text.starts_with("class ") || line.text.starts_with("struct ")
            ? std::regex_match(line.text, match, type)
            : text.size() == line.text.size() && text.find("::") != text.npos &&
                  std::regex_search(line.text, match, member))
      owner = Class::Named(match.str(1));
    // The statement keeps the place where it began. Lines are joined without their indentation
    // until one ends in ; { } or :, so a text on the line after its call's parenthesis is still
    // found.
    if (statement.text.empty()) statement = {line.file, line.number, ""};
    statement.text += text;
    if (!std::ranges::count(";{}:", text.back())) return;
    visit(statement, owner);
    statement.text.clear();
  });
}

/// Visits the texts that stand in that argument of the calls. There is no class where they go to another object.
void ForEachName(const std::string& calls, int argument,
                 const std::function<void(const std::string& name, const Class* owner, const SourceLine&)>& visit) {
  // The first group is empty where neither a dot nor an arrow stands before the name. After one of
  // them the object's class is not known, so the visitor gets no owner, even for this->.
  const std::regex call("(\\.|->|\\b)(" + calls + ")\\(");
  ForEachStatement([&](const SourceLine& statement, const Class* owner) {
    const std::string& code = statement.text;
    if (code.find('"') == code.npos) return;
    for (std::sregex_iterator found(code.begin(), code.end(), call), end; found != end; ++found)
      for (const std::string& name :
           TextsInArgument(std::string_view(code).substr(found->position() + found->length()), argument))
        visit(name, found->length(1) > 0 ? nullptr : owner, statement);
  });
}

/// Whether it holds for the class or one that derives from it; for any at all where there is none.
bool HoldsFor(const Class* owner, const std::function<bool(const Class&)>& condition) {
  // Derived classes count, since a function of a base may name an operation that only they
  // describe.
  return std::ranges::any_of(Class::All(),
                             [&](const Class* type) { return (!owner || type->IsA(*owner)) && condition(*type); });
}

TEST(Architecture, DelayedCallsNameOperationsOfTheirClass) {
  ForEachName("CallLater|CancelCalls|IsCallWaiting", 0,
              [](const std::string& name, const Class* owner, const auto& at) {
                EXPECT_TRUE(HoldsFor(owner, [&](const Class& type) { return type.Find(name, {}) != nullptr; }))
                    << at.Place() << ": " << (owner ? owner->name : "a class") << " should describe an OPERATION("
                    << name << ") without arguments";
              });
}

TEST(Architecture, RemoteCallsNameRemoteOperations) {
  ForEachName("Call|RPC", 0, [](const std::string& name, const Class*, const auto& at) {
    EXPECT_TRUE(HoldsFor(nullptr,
                         [&](const Class& type) {
                           return std::ranges::any_of(type.operations,
                                                      [&](const Operation& o) { return o.name == name && o.right; });
                         }))
        << at.Place() << ": no class describes a REMOTE(" << name << ", …)";
  });
}

TEST(Architecture, EventsAreDeclaredByTheirClass) {
  std::map<std::string_view, std::set<std::string>> declared{{"EventCommander", {"OnAwake", "OnStart"}}};
  // The declarations are gathered in a pass of their own, because a class may use an event in a
  // file that is read before the one that declares it.
  ForEachName("InitEvents", 0, [&](const std::string& name, const Class* owner, const auto&) {
    if (owner) declared[owner->name].insert(name);
  });
  ForEachName("AddEventListener|RemoveEventListener|RiseEvent", 1,
              [&](const std::string& name, const Class* owner, const auto& at) {
                EXPECT_TRUE(HoldsFor(owner,
                                     [&](const Class& type) {
                                       // HoldsFor goes down to derived classes and this loop up to
                                       // the bases, so an event declared on either side is
                                       // accepted.
                                       for (const Class* c = &type; c; c = c->base)
                                         if (declared[c->name].contains(name)) return true;
                                       return false;
                                     }))
                    << at.Place() << ": " << (owner ? owner->name : "a class") << " should declare the event \"" << name
                    << "\"";
              });
}

}  // namespace
