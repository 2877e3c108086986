#pragma once

#include <algorithm>
#include <cstddef>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/core/content/Value.h"

class Class;
class Component;
class ContentReader;
class ContentWriter;
class NetView;

using RecordVisitor = std::function<void(const Class& type, const void* record)>;

/// How the fields of one type are copied, written to content and read back.
struct FieldType {
  std::string name;  // unlike names mean unlike layouts
  void (*copy)(const void* from, void* to);
  void (*redirect)(void* field);
  void (*write)(ContentWriter&, const void* field);
  void (*read)(ContentReader&, void* field);
  bool (*isEmpty)(const void* field);  // references, texts and lists can be
  void (*visitRecords)(const void* field, const RecordVisitor&);
};

/// An authored field of a class: content sets it, copies take it over.
struct Field {
  std::string_view name;
  std::ptrdiff_t offset;
  const FieldType* type;
  bool required = false;
  bool isTerm = false;
  std::string_view termGroup;

  const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
  void* In(void* object) const { return static_cast<char*>(object) + offset; }
  // The content test refuses what leaves a required field empty, and terms that lack a text in any language.
  Field& Required() { return required = true, *this; }
  /// For a text or a list of them. The group, such as "Market/", is what code puts before it.
  Field& Term(std::string_view group = "") { return isTerm = true, termGroup = group, *this; }
};

using Arguments = std::span<const Value>;

/// Where a remote call came from. Empty on a call from within this client.
struct CallInfo {
  int sender = 0;  // the player's number in the room
  double time = 0;
  Ref<NetView> view;
  bool isFromMaster = false;  // or from the one whom the master replaced a moment ago

  explicit operator bool() const { return sender != 0; }
};

/// Who may call an operation from outside, how often and with how much: any one of what is joined with |, and only if
/// the condition holds too.
///
///   From::Owner | From::OwnerOfViewIn(2)
///   From::PlayerIn(0).If(&HasOpenedTheChest).AtMost(2).UpTo(5000)
class From {
 public:
  using Condition = bool (*)(const CallInfo&, Arguments);
  /// Of the allowed rate: what a stalled game or line makes up for.
  static constexpr float secondsAtOnce = 5;

  constexpr From() = default;  // nobody
  static const From Anyone, Owner, Creator, Master;
  /// The player whose number stands in that argument.
  static constexpr From PlayerIn(int argument) { return {PlayerBit, argument, -1}; }
  /// The owner of the view whose number stands in that argument.
  static constexpr From OwnerOfViewIn(int argument) { return {ViewOwnerBit, -1, argument}; }

  constexpr From operator|(const From& o) const {
    From both = *this;
    both._any |= o._any;
    both._player = std::max(_player, o._player);
    both._view = std::max(_view, o._view);
    if (!_condition) both._condition = o._condition;
    return both;
  }
  constexpr From If(Condition condition) const {
    From narrower = *this;
    narrower._condition = condition;
    return narrower;
  }
  /// So many calls a second from one player through one view.
  constexpr From AtMost(float perSecond) const {
    From bounded = *this;
    bounded._perSecond = perSecond;
    return bounded;
  }
  /// For what all games have to decide alike, also the one that has just come and has counted nothing yet.
  constexpr From AtAnyRate() const { return AtMost(0); }
  /// All texts and lists of a call together: so many letters and entries.
  constexpr From UpTo(int largest) const {
    From bounded = *this;
    bounded._largest = largest;
    return bounded;
  }

  constexpr explicit operator bool() const { return _any != 0; }
  bool Allows(const CallInfo& info, Arguments arguments) const;
  bool IsTooLarge(Arguments arguments) const;
  /// 0: no limit.
  float PerSecond() const { return _perSecond; }

 private:
  enum : int { AnyoneBit = 1, OwnerBit = 2, CreatorBit = 4, MasterBit = 8, PlayerBit = 16, ViewOwnerBit = 32 };
  constexpr From(int any, int player = -1, int view = -1) : _any(any), _player(player), _view(view) {}

  int _any = 0;
  int _player = -1, _view = -1;  // the arguments that name them
  Condition _condition = nullptr;
  float _perSecond = 10;
  int _largest = 300;
};
inline constexpr From From::Anyone{AnyoneBit}, From::Owner{OwnerBit}, From::Creator{CreatorBit},
    From::Master{MasterBit};

/// A member function that can be called by its name.
struct Operation {
  using Member = void (Object::*)();

  std::string_view name;
  Member member;  // its true type is known to `accepts` and `call`
  bool (*accepts)(Arguments);
  void (*call)(Object&, Member, Arguments, const CallInfo&);
  From right = {};  // of other clients
};

/// The per-frame callbacks and notices that a class overrides. The others cost it nothing.
enum class Callback : uint8_t {
  PhysicsStep,
  Update,
  LateUpdate,
  Pause,
  SceneLoaded,
  Collision,
  Trigger,  // any of its notices
  TriggerStay,
  Count
};

/// What is known of a class: its authored fields, its operations by name and its place in the wake order.
class Class {
 public:
  std::string_view name;
  const Class* base = nullptr;
  int wakeOrder = 0;
  std::vector<Field> fields;          // with those of the bases, theirs first
  std::vector<Operation> operations;  // its own; a search goes on in the base
  uint8_t callbacks = 0;
  std::unique_ptr<Object> (*create)() = nullptr;  // none for abstract classes and records

  bool Has(Callback callback) const { return callbacks >> static_cast<int>(callback) & 1; }
  bool IsA(const Class& other) const;
  /// The operation of that name which takes these arguments, or none.
  const Operation* Find(std::string_view operation, Arguments arguments) const;
  bool Knows(std::string_view operation) const;

  /// Throws where the class has no DESCRIBE.
  static const Class& Of(const std::type_info& type);
  template <typename T>
  static const Class& Of() {
    return Of(typeid(T));
  }
  /// By the name that stands in content; none when unknown.
  static const Class* Named(std::string_view name);
  static std::vector<const Class*> All();
  /// A hash of all descriptions: content that was written by others may name what this program does not know.
  static std::string FormOfAll();

 private:
  friend struct ClassRegistration;
  friend class ClassRegistry;
};

/// One link in the list of all described classes; DESCRIBE makes it.
struct ClassRegistration {
  ClassRegistration(const std::type_info& type, const std::type_info* base, std::string_view name,
                    void (*describe)(Class&));

  const std::type_info& type;
  const std::type_info* base;
  std::string_view name;
  void (*describe)(Class&);
  const ClassRegistration* next;
};
