#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"

/// A loaded scene: its root objects.
struct Scene {
  std::string name;
  std::vector<std::unique_ptr<SceneObject>> roots;
  bool isOpen = true;  // while a scene is being built, nothing in it wakes
};

/// A scene on its way. `co_await` it, or ask.
struct SceneLoad {
  float progress = 0;
  bool isDone = false;
};

/// The loaded scenes of this client, and look-ups over all of them.
class Scenes {
 public:
  enum class Mode : uint8_t { Single, Additive };

  /// Takes effect at the beginning of the next frame. A single load first destroys what is there and not persistent.
  /// An unknown name is logged and counts as done.
  static std::shared_ptr<SceneLoad> Load(std::string name, Mode mode = Mode::Single);
  /// The name of the scene that the last single load brought.
  static const std::string& Active();
  static bool IsLoaded(std::string_view name);
  /// Whether it can be loaded.
  static bool IsKnown(std::string_view name);
  /// What Load runs to fill a scene of that name: the content does it for its scenes, a test for its own.
  static void Register(std::string name, std::function<void()> build);
  /// For tests: loads take so many frames from now on, instead of one.
  static void SetLoadFrames(int frames);
  /// The registered scene as content, without any of it having woken.
  static std::string Bake(const std::string& name);

  /// The first of that type on an active object, or none.
  template <typename T>
  static Ref<T> Find() {
    Ref<T> found;
    ForEachRoot([&](SceneObject& root) { return bool(found = root.FindBelow<T>()); });
    return found;
  }
  template <typename T>
  static std::vector<Ref<T>> FindAll(Among among = Among::Active) {
    std::vector<Ref<T>> found;
    ForEachRoot([&](SceneObject& root) {
      for (Ref<T>& match : root.FindAllBelow<T>(among)) found.push_back(std::move(match));
      return false;
    });
    return found;
  }
  /// Active objects, by name or tag.
  static Ref<SceneObject> FindObject(std::string_view name);
  static Ref<SceneObject> FindTagged(std::string_view tag);
  static std::vector<Ref<SceneObject>> FindAllTagged(std::string_view tag);
  static std::vector<Ref<SceneObject>> Roots();
  static int ObjectCount();

 private:
  friend class Frame;
  friend class SceneObject;
  friend class TreeBuilder;
  friend class Resources;

  static void ForEachRoot(const std::function<bool(SceneObject&)>& stopsAt);
  static Scene& Current();
  static Scene& Persistent();
  static std::vector<std::unique_ptr<SceneObject>>& Templates();
  /// Loads that are due take effect.
  static void Step();
  static void Open(const std::string& name, Mode mode);
  static void Build(const std::string& name);
  static void Empty(const std::vector<Scene*>& scenes);
  static void Quit();
};
