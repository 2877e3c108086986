#pragma once

#include <functional>
#include <unordered_map>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Archive.h"

class Class;
struct Field;

/// Writes data assets and object trees as content of packs: a table of the classes and their fields first, so that an
/// older or newer game still reads what it knows.
class ContentWriter : public ByteWriter {
 public:
  static std::string Asset(const Object& asset);
  static std::string Tree(const std::vector<const SceneObject*>& roots);

  /// Those fields of a described class or record that differ from a new one's.
  void Fields(const Class& type, const void* object);
  /// Throws where the target belongs neither to what is being written nor to the resources.
  void Reference(const Object* target);

 private:
  std::string Encode(const Field& field, const void* object);
  int NumberOf(const Class& type);
  const std::vector<std::string>& DefaultsOf(const Class& type);
  std::string WithTables();

  std::vector<const Class*> _classes;
  std::vector<std::string> _paths;
  std::unordered_map<const Object*, int> _own;
  std::unordered_map<const Class*, std::vector<std::string>> _defaults;
};

/// Reads them back. Damaged bytes throw DamagedContent; classes and fields that this game does not know are passed
/// over.
class ContentReader : public ByteReader {
 public:
  /// Fills a new asset of the right class.
  static void Asset(std::string_view bytes, Object& asset);
  /// The paths of the other content that this content refers to.
  static std::vector<std::string> ReferencesOf(std::string_view bytes);

  void Fields(const Class& type, void* object);
  Object* Reference();

 private:
  friend class TreeBuilder;
  explicit ContentReader(std::string_view bytes);

  struct Layout {
    const Class* type;                 // none when unknown
    std::vector<const Field*> fields;  // none where unknown or of another type
  };
  std::vector<Layout> _layouts;
  std::vector<std::string> _paths;
  std::vector<Object*> _own;
};

/// Makes whole trees, without waking them: from content, or from another tree.
class TreeBuilder {
 public:
  /// The new roots stand in no scene yet; `announce` may put them somewhere before their references are read.
  static std::vector<std::unique_ptr<SceneObject>> Read(std::string_view bytes,
                                                        const std::function<void(SceneObject&)>& announce = nullptr);
  static std::unique_ptr<SceneObject> Copy(const SceneObject& original);
  /// Below a parent or as a root of the active scene.
  static void Place(std::unique_ptr<SceneObject> built, SceneObject* parent);

 private:
  struct Counterparts;
  static std::unique_ptr<SceneObject> CopyNode(const SceneObject& original, Counterparts& counterparts);
};

// --- Copying at run time ---

struct Placement {
  std::string name;                                // else the original's with "(Copy)" behind it
  SceneObject* parent = nullptr;                   // else a root of the active scene
  std::optional<Vector3> position = std::nullopt;  // in the world
  std::optional<Quaternion> rotation = std::nullopt;
  std::function<void(SceneObject&)> beforeWaking = nullptr;
};

/// Copies a template, or a living object, with all below it. References inside the tree point into the copy, all others
/// stay. An active copy has woken and been enabled when this returns; the placement holds before.
SceneObject& Copy(const SceneObject& original, const Placement& placement = {});

Component& CopyComponent(const Component& original, const Placement& placement);
/// The same, by one of its components: answers the component's counterpart.
template <typename T>
  requires std::is_base_of_v<Component, T>
T& Copy(const T& component, const Placement& placement = {}) {
  return static_cast<T&>(CopyComponent(component, placement));
}
