/*
 * Decides whether a value may stand under a property key. The constructor registers one table of
 * rules for rooms or for players; Fits finds the rule for a key there and lets its range judge the
 * type and size of the value.
 */
#include "engine/network/PropertyRules.h"

#include <algorithm>
#include <array>

namespace {

// Written only before the program runs.
constinit std::array<std::span<const PropertyRule>, 2> allRules;

std::span<const PropertyRule>& RulesOf(PropertyRules::Of owner) { return allRules[static_cast<std::size_t>(owner)]; }

}  // namespace

bool PropertyRange::Holds(const Value& value, double now) const {
  if (value.index() != _type) return false;
  const auto isWithin = [&](double number) { return _least <= number && number <= _most; };
  if (const auto* number = value.As<int32_t>()) return isWithin(*number);
  // With Deadline(30) and the clock at 100, values from 90 to 130 pass, and so does 0, which means
  // none.
  if (const auto* number = value.As<float>()) return isWithin(_isFromNow && *number != 0 ? *number - now : *number);
  if (const auto* moment = value.As<double>()) return 0 <= *moment && *moment <= now + _most;
  if (const auto* text = value.As<std::string>()) return isWithin(static_cast<double>(text->size()));
  // For a table _least is the highest number of entries, not a lower bound.
  if (const auto* table = value.As<IntTable>())
    return static_cast<double>(table->size()) <= _least &&
           std::ranges::all_of(*table, [&](const auto& entry) { return 0 <= entry.second && entry.second <= _most; });
  return true;
}

// Keeps the span without copying the rules, so they must outlive all lookups.
PropertyRules::PropertyRules(Of owner, std::span<const PropertyRule> rules) { RulesOf(owner) = rules; }

std::span<const PropertyRule> PropertyRules::All(Of owner) { return RulesOf(owner); }

const PropertyRule* PropertyRules::Find(Of owner, std::string_view key) {
  const std::span<const PropertyRule> rules = RulesOf(owner);
  const auto found = std::ranges::find_if(rules, [&](const PropertyRule& rule) {
    // The first match in table order wins: an exact key must stand before a * that covers it.
    return rule.key.ends_with('*') ? key.starts_with(rule.key.substr(0, rule.key.size() - 1)) : key == rule.key;
  });
  return found == rules.end() ? nullptr : &*found;
}

bool PropertyRules::Fits(Of owner, std::string_view key, const Value& value, double now) {
  const PropertyRule* rule = Find(owner, key);
  return !rule || value.IsNone() || rule->range.Holds(value, now);
}
