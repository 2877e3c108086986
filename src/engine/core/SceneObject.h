#pragma once

#include <array>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Class.h"
#include "engine/core/content/Value.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Vector.h"

struct Scene;

/// Which objects a search looks at.
enum class Among : uint8_t { Active, All };

/// Parts of the engine that keep a picture of the scene tree of their own. WidgetOrder is told of changes of an
/// object's place in the tree, Triggers of a new component that listens to triggers, the others of pose and layer.
enum class Follower : uint8_t { Physics, Triggers, Picture, Widgets, WidgetOrder, Count };

/// A node of the scene tree: name, pose, parent, children and components.
/// One that belongs to no scene is a template: it can be read, written and copied, and gets no callbacks.
class SceneObject final : public Object {
 public:
  /// A new empty object of the active scene, or a child of `parent` and on the layer of it.
  static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
  /// The root of a new template.
  static SceneObject& CreateTemplate(std::string name);

  std::string name;
  /// Compared exactly; many are rewritten while playing.
  std::string tag = "Untagged";

  int Layer() const { return _layer; }
  void SetLayer(int layer);

  // --- Switching on and off ---
  /// The object's own switch.
  bool IsActiveSelf() const { return _isActiveSelf; }
  /// It and all above it are switched on, in a scene.
  bool IsActive() const { return _isActive; }
  /// Wakes, enables and disables everything concerned before it returns.
  void SetActive(bool isActive);
  /// Stays when another scene is loaded, with all below it. Takes it out of its parent.
  void Persist();
  bool IsTemplate() const { return !_scene; }
  /// Destroy was called for it; its last callbacks come in this frame.
  bool IsDying() const { return _isDying; }
  Scene* GetScene() const { return _scene; }

  // --- Components ---
  template <typename T>
  T& Add() {
    static_assert(std::is_base_of_v<Component, T>);
    return static_cast<T&>(Add(Class::Of<T>()));
  }
  Component& Add(const Class& type);
  /// All of them, in order of adding, as a copy: the list may change meanwhile.
  std::vector<Ref<Component>> Components() const;

  /// Whether the class of any of them overrides that.
  bool Wants(Callback callback) const;

  // --- Look-ups; T may be a base class or an interface ---
  /// On this object.
  template <typename T>
  Ref<T> Find() const {
    for (const auto& c : _components)
      if (T* found = Cast<T>(c.get())) return Ref<T>(found, c.get());
    return nullptr;
  }
  template <typename T>
  std::vector<Ref<T>> FindAll() const {
    std::vector<Ref<T>> found;
    Collect(found);
    return found;
  }
  /// Calls `visit(match)` for each on this object, which must neither add nor destroy any: it goes without a list.
  template <typename T, typename Visit>
  void ForEach(Visit&& visit) const {
    for (const auto& c : _components)
      if (T* match = Cast<T>(c.get())) visit(*match);
  }
  /// On this object or the nearest one above.
  template <typename T>
  Ref<T> FindAbove() const {
    for (const SceneObject* o = this; o; o = o->_parent)
      if (Ref<T> found = o->Find<T>()) return found;
    return nullptr;
  }
  /// On this object or below, in the order of the tree.
  template <typename T>
  Ref<T> FindBelow(Among among = Among::Active) const {
    if (among == Among::Active && !IsSearchable()) return nullptr;
    if (Ref<T> found = Find<T>()) return found;
    for (const auto& child : _children)
      if (Ref<T> found = child->FindBelow<T>(among)) return found;
    return nullptr;
  }
  template <typename T>
  std::vector<Ref<T>> FindAllBelow(Among among = Among::Active) const {
    std::vector<Ref<T>> found;
    CollectBelow(found, among);
    return found;
  }

  // --- The tree ---
  SceneObject* Parent() const { return _parent; }
  /// Keeps the world pose, or the local one when asked to. None makes it a root of its scene.
  void SetParent(SceneObject* parent, bool keepWorldPose = true);
  int ChildCount() const { return static_cast<int>(_children.size()); }
  SceneObject& Child(int index) const;
  /// In sibling order, as a copy.
  std::vector<Ref<SceneObject>> Children() const;
  /// A direct child of that name, or none.
  Ref<SceneObject> Child(std::string_view name) const;
  /// This object or the first below it of that name, depth first.
  Ref<SceneObject> Descendant(std::string_view name) const;
  bool IsBelow(const SceneObject& other) const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  SceneObject& Root();

  // --- Pose ---
  Vector3 LocalPosition() const { return _localPosition; }
  void SetLocalPosition(Vector3 position);
  Quaternion LocalRotation() const { return _localRotation; }
  void SetLocalRotation(const Quaternion& rotation);
  Vector3 LocalEulerAngles() const { return _localRotation.EulerAngles(); }
  void SetLocalEulerAngles(Vector3 degrees) { SetLocalRotation(Quaternion::Euler(degrees)); }
  Vector3 LocalScale() const { return _localScale; }
  void SetLocalScale(Vector3 scale);

  Vector3 Position() const { return ToWorld().Position(); }
  void SetPosition(Vector3 position);
  Quaternion Rotation() const;
  void SetRotation(const Quaternion& rotation);
  void SetPose(Vector3 position, const Quaternion& rotation);
  Vector3 EulerAngles() const { return Rotation().EulerAngles(); }
  void SetEulerAngles(Vector3 degrees) { SetRotation(Quaternion::Euler(degrees)); }
  /// The product of all scales above; only exact where nothing between is turned.
  Vector3 WorldScale() const;

  Vector3 Right() const { return Rotation() * Vector3::Right; }
  Vector3 Up() const { return Rotation() * Vector3::Up; }
  Vector3 Forward() const { return Rotation() * Vector3::Forward; }
  /// A zero direction leaves the rotation alone; so does looking at one's own place.
  void SetForward(Vector3 direction);
  void SetUp(Vector3 direction);
  void LookAt(Vector3 point, Vector3 up = Vector3::Up);
  /// By degrees, about the object's own axes or the world's.
  void Turn(Vector3 degrees) { SetLocalRotation(_localRotation * Quaternion::Euler(degrees)); }
  void TurnInWorld(Vector3 degrees) { SetRotation(Quaternion::Euler(degrees) * Rotation()); }
  void Move(Vector3 worldOffset) { SetPosition(Position() + worldOffset); }

  const Matrix& ToWorld() const {
    if (!_isPoseFresh) RefreshPose();
    return _toWorld;
  }
  Vector3 PointToWorld(Vector3 local) const { return ToWorld().TransformPoint(local); }
  Vector3 PointToLocal(Vector3 world) const;
  /// By the rotation alone: the length stays.
  Vector3 DirectionToWorld(Vector3 local) const { return Rotation() * local; }
  Vector3 DirectionToLocal(Vector3 world) const { return Rotation().Inverse() * world; }

  /// From now on every change that concerns the follower puts this object on its list.
  void Follow(Follower follower);
  /// What has changed since the last call; the list holds until the next one.
  static const std::vector<Ref<SceneObject>>& TakeChanged(Follower follower);

  // --- Messages ---
  /// To every component that has the operation, in order, disabled ones included. Says whether any had it.
  /// An inactive object gets none. A component that has no use for the arguments may leave them out.
  template <typename... Args>
  bool Send(std::string_view operation, Args&&... arguments) {
    const std::array<Value, sizeof...(Args)> values{Value(std::forward<Args>(arguments))...};
    return SendValues(operation, values);
  }
  bool SendValues(std::string_view operation, std::span<const Value> arguments);

 private:
  friend class Activation;
  friend class Component;
  friend class Destruction;
  friend class Scenes;
  friend class TreeBuilder;

  SceneObject() = default;

  /// Classes are told apart by their descriptions, interfaces by a dynamic_cast, which costs many times as much.
  template <typename T>
  static T* Cast(Component* c) {
    if constexpr (std::is_same_v<T, Component>) {
      return c;
    } else if constexpr (std::is_base_of_v<Component, T>) {
      static const Class& wanted = Class::Of<T>();
      return c->GetClass().IsA(wanted) ? static_cast<T*>(c) : nullptr;
    } else {
      return dynamic_cast<T*>(c);
    }
  }
  template <typename T>
  void Collect(std::vector<Ref<T>>& found) const {
    for (const auto& c : _components)
      if (T* match = Cast<T>(c.get())) found.push_back(Ref<T>(match, c.get()));
  }
  template <typename T>
  void CollectBelow(std::vector<Ref<T>>& found, Among among) const {
    if (among == Among::Active && !IsSearchable()) return;
    Collect(found);
    for (const auto& child : _children) child->CollectBelow(found, among);
  }
  bool IsSearchable() const { return _isActive || (IsTemplate() && _isActiveSelf); }

  /// The object for which a component is being constructed.
  static SceneObject& BeingBuilt();
  /// Adds without waking.
  Component& Attach(const Class& type);

  std::unique_ptr<SceneObject> TakeOut();
  static void PutBelow(std::unique_ptr<SceneObject> self, SceneObject* parent, Scene* scene);
  void SetScene(Scene* scene);
  std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
  void RefreshPose() const;
  void PoseChanged() {
    // Where the pose was stale already, nobody below has read his since.
    if (_isPoseFresh) SpreadPoseChange();
  }
  void SpreadPoseChange();
  void PlaceChanged();
  void Inform(uint8_t followers);

  Scene* _scene = nullptr;
  std::vector<std::unique_ptr<Component>> _components;

  // All that a moving tree reads and writes lies side by side.
  SceneObject* _parent = nullptr;
  mutable bool _isPoseFresh = false;
  bool _isActiveSelf = true;
  bool _isActive = false;
  uint8_t _layer = 0;
  uint8_t _followers = 0;
  uint8_t _informed = 0;  // followers that have this object on their list already
  std::vector<std::unique_ptr<SceneObject>> _children;
  Vector3 _localPosition;
  Vector3 _localScale = Vector3::One;
  Quaternion _localRotation;
  mutable Matrix _toWorld;
};
