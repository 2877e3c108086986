/*
 * Notes what the game reports about play and about where players came from as lines in the shared
 * log of OutsideServices. Analytics and Attribution each have their own switch, set by Start from
 * whether a key was given. While a switch is off, its calls do nothing, so Start has to come
 * before the first user or event.
 */
#include "engine/outside/Analytics.h"

#include "engine/outside/OutsideServices.h"

namespace {

thread_local bool hasAnalytics = false;
thread_local bool hasAttribution = false;

// Each pair gets a space in front, so the text can follow the event's name directly: level=3 and
// won=1 become " level=3 won=1".
std::string Written(const Analytics::Parameters& parameters) {
  std::string text;
  for (const auto& [name, value] : parameters) text += Join(" ", name, "=", value);
  return text;
}

}  // namespace

void Analytics::Start(const std::string& key) {
  hasAnalytics = !key.empty();
  if (hasAnalytics) OutsideServices::Note("analytics: start");
}

void Analytics::SetUser(const std::string& id) {
  if (hasAnalytics) OutsideServices::Note("analytics: user ", id);
}

void Analytics::Send(const std::string& event, const Parameters& parameters) {
  if (hasAnalytics) OutsideServices::Note("analytics: ", event, Written(parameters));
}

void Attribution::Start(const std::string& key, const std::string& application) {
  hasAttribution = !key.empty();
  if (hasAttribution) OutsideServices::Note("attribution: start ", application);
}

void Attribution::Send(const std::string& event, const Analytics::Parameters& parameters) {
  if (hasAttribution) OutsideServices::Note("attribution: ", event, Written(parameters));
}
