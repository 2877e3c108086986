#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Class.h"

class Pack;

/// Data that many refer to and code may write into; nothing resets it, unless it is bulk. Derive from it, DESCRIBE it,
/// bake it.
class Asset : public Object {
 public:
  std::string name;
  /// After its fields were read from content.
  virtual void Loaded() {}
  /// Large, and not written into: it goes when nobody refers to it, and is read again when it is asked for.
  virtual bool IsBulk() const { return false; }
};

/// A resource on its way: `co_await` it, or ask.
struct ResourceLoad {
  bool isDone = false;
  Ref<Object> found;

  /// None when missing or of another type.
  template <typename T>
  Ref<T> Get() const;
};

/// Templates and data assets by path. Paths come from tables, peers and stores too: they are only looked up here and
/// never name a file.
class Resources {
 public:
  /// A template, one of its components, or a data asset. None when missing or of another type.
  template <typename T>
  static Ref<T> Load(std::string_view path) {
    return As<T>(Resolve(path));
  }
  /// The same in the next frame.
  static std::shared_ptr<ResourceLoad> LoadLater(std::string path);
  /// All of a type below a folder, sorted by path.
  template <typename T>
  static std::vector<Ref<T>> LoadAll(std::string_view folder) {
    std::vector<Ref<T>> all;
    for (const std::string& path : PathsBelow(folder, AssetClass<T>()))
      if (Ref<T> found = Load<T>(path)) all.push_back(std::move(found));
    return all;
  }

  /// A new data asset; without a path only references find it.
  template <typename T>
  static T& Create(std::string path = {}) {
    static_assert(std::is_base_of_v<Asset, T>);
    return static_cast<T&>(Keep(std::unique_ptr<Asset>(new T()), std::move(path)));
  }
  /// A copy of its own class.
  template <typename T>
  static T& Copy(const T& asset) {
    return static_cast<T&>(CopyAsset(asset));
  }
  /// Frees bulk and what has no path, where nobody refers to it any more. Every single scene load does it.
  static void ReleaseUnused();
  /// Makes a template known under a path.
  static void Add(std::string path, SceneObject& root);
  /// What the first request for that path runs; it has to add or create the resource. Content that is not baked yet
  /// and tests come this way.
  static void Register(std::string path, std::function<void()> make);
  /// All is registered: from now on a path that leads nowhere throws, so that its author hears of it.
  static void ExpectAll();
  /// The entries of a pack can be loaded from now on; those mounted later hide earlier ones of the same path.
  static void Mount(std::shared_ptr<const Pack> pack);

  /// "path", or "path#n" for a part of a template; empty when unknown.
  static std::string PathOf(const Object& object);
  static Object* Resolve(std::string_view path);
  /// The bytes of a scene, or none.
  static std::optional<std::string_view> SceneContent(std::string_view name);

 private:
  friend class Destruction;
  friend class Frame;
  friend class Scenes;
  friend struct ResourceLoad;

  template <typename T>
  static Ref<T> As(Object* found) {
    if (T* direct = dynamic_cast<T*>(found)) return Ref<T>(direct, found);
    auto* root = dynamic_cast<SceneObject*>(found);
    return root ? root->Find<T>() : nullptr;
  }
  template <typename T>
  static const Class* AssetClass() {
    if constexpr (std::is_base_of_v<Asset, T>) return &Class::Of<T>();
    else return nullptr;
  }
  /// Loads that are due are done.
  static void Step();
  static std::vector<std::string> PathsBelow(std::string_view folder, const Class* assetClass);
  static Asset& Keep(std::unique_ptr<Asset> asset, std::string path);
  static Asset& CopyAsset(const Asset& asset);
  static std::unique_ptr<Object> Release(Object& asset);
  static Object* LoadFromPacks(std::string_view path);
};

template <typename T>
Ref<T> ResourceLoad::Get() const {
  return Resources::As<T>(found.Get());
}
