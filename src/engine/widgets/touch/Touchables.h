#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"

/// Something on the interface that takes touches right now.
struct Touchable {
  Ref<SceneObject> object;
  std::string text;  // of the first label on it or below it
  Vector2 position;  // in pixels, where a tap reaches it
};

/// For input files and tests: what can be tapped, the nearest first.
std::vector<Touchable> FindTouchables();
/// Where a tap on the screen reaches that object; none while something lies over it.
std::optional<Vector2> ReachablePoint(const SceneObject& object);
/// By the text that it shows, else by the name of its object.
std::optional<Touchable> FindTouchable(std::string_view textOrName);
