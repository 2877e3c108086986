#pragma once

class Class;
class Object;

/// Outlives its object for as long as anybody refers to it. Belongs to the client's thread, like the object.
struct Life {
  Object* object = nullptr;  // none once the object is gone
  Object* copy = nullptr;    // its counterpart, while a tree is being copied
  int references = 0;
  int subscriptions = 0;  // to events
};

/// Anything that a Ref can point to: scene objects, components, data assets and plain game objects.
class Object {
 public:
  Object();
  virtual ~Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  /// Unique within the client and never used again.
  int InstanceNumber() const { return _instanceNumber; }
  /// By more than so many references that the caller knows of.
  bool IsReferredTo(int known = 0) const { return _life->references > 1 + known; }
  /// Destroy was called: it gets its last callbacks and nothing else any more.
  bool IsDying() const { return _isDying; }
  const Class& GetClass() const { return _class ? *_class : FindClass(); }

 protected:
  /// From here on every reference to this object reads as none.
  void EndLife();

 private:
  friend class Destruction;
  friend class SceneObject;
  friend class TreeBuilder;
  template <typename T>
  friend class Ref;
  friend class Subscriber;

  const Class& FindClass() const;

  Life* _life;
  mutable const Class* _class = nullptr;
  int _instanceNumber;
  bool _isDying = false;
};
