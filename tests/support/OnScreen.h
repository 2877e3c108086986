#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

/// Says which part of the interface is meant: by the text that it shows, by the term of that text (which holds in every
/// language), or by the name of its object. It is looked up in the game whose thread asks.
///
///   "Play"     "Start/Play"     "joystick"     OnScreen("Buy").In("Rifle")
class OnScreen {
 public:
  OnScreen(const char* name) : name(name) {}
  OnScreen(std::string name) : name(std::move(name)) {}
  /// For what only the game's state tells apart.
  OnScreen(std::string name, std::function<Ref<SceneObject>()> find) : name(std::move(name)), _find(std::move(find)) {}
  /// Only below an object of that name.
  OnScreen In(std::string parent) const;

  /// The controls that it may mean, also covered ones; the smallest first.
  std::vector<Ref<SceneObject>> Controls() const;
  /// Where a finger reaches it.
  std::optional<Vector2> Point() const;
  /// Whether it can be touched, or is part of a text that is shown.
  bool IsShown() const;

  /// The texts of all visible labels.
  static std::vector<std::string> Texts();

  std::string name;

 private:
  std::string Text() const;
  bool IsInParent(const SceneObject& object) const;

  std::string _parent;
  std::function<Ref<SceneObject>()> _find;
};
