/*
 * Turns the text of a condition into steps in postfix order and works them off with a stack. The
 * constructor runs a recursive parser once, which appends to the filter's own list of steps;
 * Matches then walks that list for the properties it is given and never reads the text again. AND
 * binds tighter than OR.
 */
#include "services/rooms/RoomFilter.h"

#include <algorithm>
#include <array>

#include "engine/text/Text.h"

class RoomFilter::Parser {
 public:
  Parser(std::string_view text, std::vector<std::variant<Comparison, Join>>& steps) : _rest(text), _steps(steps) {}

  void Whole() {
    SkipBlanks();
    if (_rest.empty()) return;
    Any();
    if (!_rest.empty()) Refuse("something stands behind its end");
  }

 private:
  static constexpr int deepest = 50;

  [[noreturn]] static void Refuse(const char* why) { throw std::invalid_argument(why); }

  void Any() {
    All();
    // A side writes its steps before the join that needs them: `A = 1 OR B = 2 AND C = 3` leaves
    // A, B, C, And, Or.
    while (TakeWord("OR")) {
      All();
      _steps.push_back(Join::Or);
    }
  }

  void All() {
    One();
    while (TakeWord("AND")) {
      One();
      _steps.push_back(Join::And);
    }
  }

  void One() {
    if (!TakeSign("(")) return Compare();
    // Brackets lead from One back into Any, so this bounds the recursion: the 50th open bracket
    // still passes, the 51st is refused.
    if (++_depth > deepest) Refuse("its brackets lie too deep in each other");
    Any();
    if (!TakeSign(")")) Refuse("a bracket is not closed");
    --_depth;
  }

  void Compare() {
    const std::string_view column = Take([](char c) { return IsLetter(c); });
    if (column.empty()) Refuse("a column is missing");
    const Operator op = TakeOperator();
    _steps.push_back(Comparison{std::string(column), op, TakeValue()});
  }

  Operator TakeOperator() {
    // The first match wins, so the signs of two characters come first. Were "<" ahead of "<=", the
    // "=" would be left over where a value is expected.
    static constexpr std::array<std::pair<std::string_view, Operator>, 6> operators{{{"<=", Operator::LessOrEqual},
                                                                                     {">=", Operator::GreaterOrEqual},
                                                                                     {"<>", Operator::Unequal},
                                                                                     {"=", Operator::Equal},
                                                                                     {"<", Operator::Less},
                                                                                     {">", Operator::Greater}}};
    for (const auto& [sign, op] : operators)
      if (TakeSign(sign)) return op;
    Refuse("an operator is missing");
  }

  std::variant<int64_t, std::string> TakeValue() {
    if (_rest.starts_with('"')) {
      const auto end = _rest.find('"', 1);
      if (end == std::string_view::npos) Refuse("a text is not closed");
      // A text ends at the very next quote, so it cannot hold one itself; blanks within it are
      // kept.
      const std::string_view text = _rest.substr(1, end - 1);
      Drop(end + 1);
      return std::string(text);
    }
    const auto number = ReadInt64(Take([](char c) { return c == '-' || c == '+' || (c >= '0' && c <= '9'); }));
    if (!number) Refuse("a value is missing");
    return *number;
  }

  bool TakeWord(std::string_view word) {
    // The word has to end here: "ORDER" is not taken for OR. Small letters do not match.
    if (!_rest.starts_with(word) || (_rest.size() > word.size() && IsLetter(_rest[word.size()]))) return false;
    return Drop(word.size()), true;
  }
  bool TakeSign(std::string_view sign) { return _rest.starts_with(sign) && (Drop(sign.size()), true); }
  template <typename Belongs>
  std::string_view Take(Belongs belongs) {
    const std::string_view taken(_rest.begin(), std::ranges::find_if_not(_rest, belongs));
    Drop(taken.size());
    return taken;
  }
  void Drop(std::size_t count) {
    _rest.remove_prefix(count);
    SkipBlanks();
  }
  // If only blanks are left, the search gives npos, and the minimum turns that into the whole
  // length; remove_prefix must not go beyond it.
  void SkipBlanks() { _rest.remove_prefix(std::min(_rest.find_first_not_of(" \t\r\n"), _rest.size())); }
  static bool IsLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
  }

  // What is still unread. Once Whole has begun it does not start with a blank, as Drop also skips
  // those behind a token.
  std::string_view _rest;
  std::vector<std::variant<Comparison, Join>>& _steps;
  int _depth = 0;
};

RoomFilter::RoomFilter(std::string_view text) { Parser(text, _steps).Whole(); }

bool RoomFilter::Matches(const NetProperties& properties) const {
  std::vector<bool> results;
  for (const auto& step : _steps) {
    if (const auto* comparison = std::get_if<Comparison>(&step)) {
      results.push_back(comparison->Holds(properties));
      continue;
    }
    // The right side was pushed last. The parser writes a join only behind its two sides, so two
    // results are there.
    const bool right = results.back();
    results.pop_back();
    results.back() = std::get<Join>(step) == Join::And ? results.back() && right : results.back() || right;
  }
  return results.empty() || results.back();
}

bool RoomFilter::Comparison::Holds(const NetProperties& properties) const {
  const auto found = properties.find(column);
  if (found == properties.end()) return false;
  if (const auto* text = std::get_if<std::string>(&value)) {
    // Texts are only told equal or unequal; the other four operators are false for them.
    const std::string* own = found->second.As<std::string>();
    return own && ((op == Operator::Equal && *own == *text) || (op == Operator::Unequal && *own != *text));
  }
  const int32_t* own = found->second.As<int32_t>();
  if (!own) return false;
  const int64_t number = std::get<int64_t>(value);
  switch (op) {
    case Operator::Equal:
      // The property is widened to 64 bits, so a filter may name a number beyond its range: every
      // property of this type is less than 3000000000.
      return *own == number;
    case Operator::Unequal:
      return *own != number;
    case Operator::Less:
      return *own < number;
    case Operator::LessOrEqual:
      return *own <= number;
    case Operator::Greater:
      return *own > number;
    case Operator::GreaterOrEqual:
      return *own >= number;
  }
  return false;
}
