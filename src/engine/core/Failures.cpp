#include "engine/core/Failures.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

namespace {

constexpr int deepest = 100;
constexpr std::size_t mostKept = 1000;

struct FailuresState {
  int count = 0;
  int depth = 0;
  std::vector<std::string> messages;
  std::vector<std::string> announced;
};
thread_local FailuresState failures;

/// Not every object that handles events has a description.
std::string ClassNameOf(const Object& object) {
  try {
    return std::string(object.GetClass().name);
  } catch (const std::logic_error&) {
    return ReadableName(typeid(object));
  }
}

std::string Describe(const Place& place) {
  std::string text;
  if (const auto* component = dynamic_cast<const Component*>(place.object))
    text = Join("\"", component->object.name, "\" ");
  else if (const auto* object = dynamic_cast<const SceneObject*>(place.object)) text = Join("\"", object->name, "\" ");
  if (place.object) text += ClassNameOf(*place.object) + ".";
  return text + std::string(place.operation);
}

void Keep(const std::string& message) {
  if (failures.messages.size() < mostKept) failures.messages.push_back(message);
}

}  // namespace

int Failures::Count() { return failures.count; }
const std::vector<std::string>& Failures::Messages() { return failures.messages; }

void Failures::Report(const Place& place, std::string_view what) {
  ++failures.count;
  const std::string message = Join(Describe(place), " failed: ", what);
  Keep(message);
  Log::Error(message);
}

void Failures::ReportMistake(const std::string& what) {
  Keep(what);
  Log::Debug(what);
}

void Failures::ReportCaught(const Place& place) {
  try {
    throw;
  } catch (const std::exception& e) {
    Report(place, e.what());
  } catch (...) {
    Report(place, "something that is no exception was thrown");
  }
}

void Failures::Announce(std::string text) { failures.announced.push_back(std::move(text)); }

std::vector<std::string> Failures::Unexpected() {
  std::vector<std::string> unexpected = failures.messages;
  for (const std::string& text : failures.announced) {
    const auto matches = [&](const std::string& message) { return message.find(text) != std::string::npos; };
    if (std::none_of(failures.messages.begin(), failures.messages.end(), matches))
      unexpected.push_back("announced, but it did not fail: " + text);
    std::erase_if(unexpected, matches);
  }
  return unexpected;
}

HandlerDepth::HandlerDepth() {
  if (failures.depth >= deepest) throw std::runtime_error("handlers call each other without end");
  ++failures.depth;
}
HandlerDepth::~HandlerDepth() { --failures.depth; }
