#pragma once

#include <functional>
#include <string>

#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"

/// Content is code that runs when the game is built. Each builder makes one scene, template or data asset and stands in
/// any .cpp below content/; the bake program writes what they make into packs.
///
///   SCENE("Lobby") {
///     SceneObject::Create("camera").Add<Camera>();
///   }
///   TEMPLATE("Props/Crate") {                 // makes `root`
///     root.Add<MeshRenderer>();
///   }
///   ASSET(WeaponData, "Weapons/Pistol") {     // makes `asset`
///     asset.damage = 12;
///     asset.model = Resources::Load<SceneObject>("Props/Crate");
///   }
///   CONTENT_GROUP() {                         // many of a kind, from a table
///     for (const Gun& gun : guns) content.AddTemplate(gun.path, [&](SceneObject& root) { BuildGun(root, gun); });
///   }
///
/// References name other content by path, in whatever order it is built; one that leads nowhere ends the bake.
///
/// A scene comes in a bundle of its own, all else in the bundle "game", unless the file says something else before it
/// includes this header:
///
///   #define CONTENT_PACK "weapon_prefabs"   // a bundle; paths in it begin with its name
///   #define CONTENT_PACK START_PACK         // comes with the program: what is seen before anything is downloaded
///   #define CONTENT_PACK WORKSHOP_PACK      // for developers; no player gets it
#pragma push_macro("CONTENT_PACK")
#undef CONTENT_PACK
inline constexpr const char* CONTENT_PACK = "game";  // what the name means in a file that does not define it
#pragma pop_macro("CONTENT_PACK")
#define START_PACK "start"
#define WORKSHOP_PACK "workshop"

class ContentBuilder {
 public:
  struct Entry {
    std::string path;
    std::string pack;
    bool isScene;
  };

  ContentBuilder(const char* pack, void (*declare)(ContentBuilder&));
  /// Makes all content known to Scenes and Resources, which then build it on request.
  static std::vector<Entry> RegisterAll();
  /// Built once for all clients, also where pictures are made of it. No scene can be built from a look at another.
  static const std::string& BakedScene(const std::string& name);

  void AddScene(const std::string& name, std::function<void()> build);
  void AddTemplate(const std::string& path, std::function<void(SceneObject& root)> build);
  template <typename T>
  void AddAsset(const std::string& path, std::function<void(T& asset)> build) {
    AddMaker(path, [path, build = std::move(build)] {
      T& asset = Resources::Create<T>(path);
      build(asset);
      asset.Loaded();
    });
  }
  /// The same for sounds and pictures, which others refer to without a look into them: such an asset is empty until it
  /// is baked, or finished.
  template <typename T>
  void AddBulk(const std::string& path, std::function<void(T& asset)> build) {
    AddMaker(path, [path, build = std::move(build)] {
      T& asset = Resources::Create<T>(path);
      FinishLater(asset, [&asset, build] {
        build(asset);
        asset.Loaded();
      });
    });
  }
  /// For who looks into an asset that may be bulk.
  static void Finish(const Object& asset);

 private:
  static void FinishLater(const Object& asset, std::function<void()> build);
  void AddMaker(const std::string& path, std::function<void()> make);

  std::string _pack;
  void (*_declare)(ContentBuilder&);
  ContentBuilder* _next;
  std::vector<Entry> _entries;
};

#define CONTENT_NAME_AS(prefix, number) prefix##number
#define CONTENT_NAME(prefix, number) CONTENT_NAME_AS(prefix, number)

#define CONTENT_DECLARE(signature, add, number)                                                             \
  static void CONTENT_NAME(BuildContent, number) signature;                                                 \
  static ContentBuilder CONTENT_NAME(contentBuilder, number)(CONTENT_PACK,                                  \
                                                             [](ContentBuilder& builder) { builder.add; }); \
  static void CONTENT_NAME(BuildContent, number) signature

#define SCENE(name) SCENE_AS(name, __COUNTER__)
#define SCENE_AS(name, n) CONTENT_DECLARE((), AddScene(name, &CONTENT_NAME(BuildContent, n)), n)
#define TEMPLATE(path) TEMPLATE_AS(path, __COUNTER__)
#define TEMPLATE_AS(path, n) \
  CONTENT_DECLARE(([[maybe_unused]] SceneObject & root), AddTemplate(path, &CONTENT_NAME(BuildContent, n)), n)
#define ASSET(Type, path) ASSET_AS(Type, path, __COUNTER__)
#define ASSET_AS(Type, path, n) \
  CONTENT_DECLARE(([[maybe_unused]] Type & asset), AddAsset<Type>(path, &CONTENT_NAME(BuildContent, n)), n)
#define CONTENT_GROUP() CONTENT_GROUP_AS(__COUNTER__)
#define CONTENT_GROUP_AS(n)                                                                            \
  static void CONTENT_NAME(BuildContent, n)(ContentBuilder & content);                                 \
  static ContentBuilder CONTENT_NAME(contentBuilder, n)(CONTENT_PACK, &CONTENT_NAME(BuildContent, n)); \
  static void CONTENT_NAME(BuildContent, n)(ContentBuilder & content)
