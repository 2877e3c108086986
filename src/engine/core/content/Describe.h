/*
 * Lets a class list its fields and operations in a block and stores them, with their types erased,
 * in its Class. DESCRIBE sets up a static registration whose function runs that block on a
 * Description. There a member becomes an offset with a FieldType, and a method becomes a member
 * pointer with two functions of an Invoker. `accepts` has to be asked before `call`, which does
 * not check the arguments again. For both, ArgumentTraits settles which Values fit a parameter and
 * how they are converted.
 */
#pragma once

#include <bit>

#include "engine/core/Component.h"
#include "engine/core/content/Fields.h"
#include "engine/text/Enums.h"

/// Describes a class once, in its .cpp:
///
///   DESCRIBE(Door, Component) {
///     FIELD(openAngle);
///     FIELD(prompt).Required();
///     OPERATION(Close);
///     REMOTE(SetOpen, From::Owner);
///     wakeOrder(-10);
///   }
///
/// DESCRIBE_RECORD(Seat) { … } does the same for a plain struct that stands in fields.
#define DESCRIBE(Type, Base) TESSERGRAD_DESCRIBE(Type, Base, __COUNTER__)
#define DESCRIBE_RECORD(Type) TESSERGRAD_DESCRIBE(Type, void, __COUNTER__)
// This extra step lets __COUNTER__ become a number before ## joins it, giving Description7 rather
// than Description__COUNTER__. As a parameter it also stays the same number throughout one block.
#define TESSERGRAD_DESCRIBE(Type, Base, number) TESSERGRAD_DESCRIBE_AS(Type, Base, number)
// Ends in an open function header, so the braces that follow DESCRIBE are the body of Describe.
// The unnamed namespace lets several .cpp files use the same number without a clash.
#define TESSERGRAD_DESCRIBE_AS(Type, Base, number)                                                   \
  namespace {                                                                                        \
  struct Description##number : Description<Type, Base> {                                             \
    using Description::Description;                                                                  \
    void Describe();                                                                                 \
  };                                                                                                 \
  const ClassRegistration registration##number(typeid(Type), BaseOf<Base>(), #Type,                  \
                                               [](Class& c) { Description##number(c).Describe(); }); \
  }                                                                                                  \
  void Description##number::Describe()

/// For a member that goes by its own name. One of another name, or one of several overloads, is described with `field`,
/// `operation` or `remote`.
#define FIELD(name) field(#name, &Described::name)
#define OPERATION(name) operation(#name, &Described::name)
#define REMOTE(name, ...) remote(#name, &Described::name, __VA_ARGS__)

std::string ReadableName(const std::type_info& type);

// Records have no base. They pass void, which becomes null here.
template <typename Base>
const std::type_info* BaseOf() {
  if constexpr (std::is_void_v<Base>) return nullptr;
  else return &typeid(Base);
}

/// Turns one Value into the parameter of an operation.
template <typename T>
struct ArgumentTraits {
  // Get dereferences what As answers, so it may be called only after Fits has said yes. The same
  // holds for the enum and vector variants below.
  static bool Fits(const Value& v) { return v.As<T>(); }
  static T Get(const Value& v) { return *v.As<T>(); }
};
template <typename T>
  requires std::is_enum_v<T>
struct ArgumentTraits<T> {
  static bool Fits(const Value& v) {
    // Enums travel as int32_t. Where the members are known and cannot be combined, the number must
    // be one of them. An enum with `|` takes any number, because a combination such as 1 | 2 = 3
    // need not be a member itself.
    const int32_t* number = v.As<int32_t>();
    if constexpr (requires(T e) { MembersOf(e); } && !requires(T e) { e | e; })
      return number && MembersOf(T()).Has(*number);
    else return number;
  }
  static T Get(const Value& v) { return static_cast<T>(*v.As<int32_t>()); }
};
template <typename T>
struct ArgumentTraits<Ref<T>> {
  // Accepts no value, an empty reference, or an object that really is a T.
  static bool Fits(const Value& v) {
    const auto* ref = v.As<Ref<Object>>();
    return v.IsNone() || (ref && (!*ref || dynamic_cast<T*>(ref->Get())));
  }
  // No value becomes an empty reference, so the operation has to expect one.
  static Ref<T> Get(const Value& v) { return dynamic_cast<T*>(v.Or(Ref<Object>()).Get()); }
};
template <>
struct ArgumentTraits<Vector2> {
  // There is no Vector2 among the arguments here: a Vector3 is taken and its z dropped, so (1, 2,
  // 3) arrives as (1, 2).
  static bool Fits(const Value& v) { return v.As<Vector3>(); }
  static Vector2 Get(const Value& v) { return {v.As<Vector3>()->x, v.As<Vector3>()->y}; }
};
template <>
struct ArgumentTraits<std::optional<Vector3>> {
  // Makes a parameter that may be passed as none but not left out, since the number of arguments
  // must still agree.
  static bool Fits(const Value& v) { return v.IsNone() || v.As<Vector3>(); }
  static std::optional<Vector3> Get(const Value& v) {
    return v.IsNone() ? std::nullopt : std::optional(*v.As<Vector3>());
  }
};
template <>
struct ArgumentTraits<Value> {
  // For operations that sort out the kind of value themselves; none is let through too.
  static bool Fits(const Value&) { return true; }
  static const Value& Get(const Value& v) { return v; }
};

// The case of no parameters. It also ends the recursion below, which names the rest even when that
// is empty.
template <typename... Parameters>
struct ParameterList {
  static constexpr std::size_t count = sizeof...(Parameters);
  static constexpr bool endsWithInfo = false;
};
template <typename First, typename... Rest>
struct ParameterList<First, Rest...> {
  // Only a CallInfo in the last place is recognised. Elsewhere it would be counted as an argument
  // that the caller has to pass.
  static constexpr bool endsWithInfo =
      sizeof...(Rest) == 0 ? std::is_same_v<std::decay_t<First>, CallInfo> : ParameterList<Rest...>::endsWithInfo;
  // How many Values a caller passes. For (int, const CallInfo&) that is 1 + 1 - 1 = 1, for (int,
  // int) it is 1 + 1 - 0 = 2.
  static constexpr std::size_t count = 1 + sizeof...(Rest) - endsWithInfo;
};

template <typename Result, typename... Parameters>
struct Invoker {
  using List = ParameterList<Parameters...>;
  using Function = Result (Object::*)(Parameters...);

  static bool Accepts(Arguments arguments) {
    // The size is compared first, because the check behind it indexes the arguments without
    // looking at their number.
    return arguments.size() == List::count && Accepts(arguments, std::index_sequence_for<Parameters...>());
  }
  static void Call(Object& target, Operation::Member member, Arguments arguments, const CallInfo& info) {
    // Gives the pointer back exactly the type it had in `operation` before it was stored. The
    // target must really be of the described class, as nothing checks it here.
    Call(target, std::bit_cast<Function>(member), arguments, info, std::index_sequence_for<Parameters...>());
  }

 private:
  template <typename P>
  static bool Fits(Arguments arguments, std::size_t i) {
    // A final CallInfo has an index one past the arguments, so they must not be touched for it.
    if constexpr (std::is_same_v<P, CallInfo>) return true;
    else return ArgumentTraits<P>::Fits(arguments[i]);
  }
  template <typename P>
  static decltype(auto) Get(Arguments arguments, std::size_t i, const CallInfo& info) {
    if constexpr (std::is_same_v<P, CallInfo>) return (info);
    else return ArgumentTraits<P>::Get(arguments[i]);
  }
  template <std::size_t... I>
  static bool Accepts([[maybe_unused]] Arguments arguments, std::index_sequence<I...>) {
    return (Fits<std::decay_t<Parameters>>(arguments, I) && ...);
  }
  // Decay turns a parameter such as const std::string& into the std::string that the traits know.
  // The converted values are temporaries that live until the method returns, and its result is
  // dropped.
  template <std::size_t... I>
  static void Call(Object& target, Function function, [[maybe_unused]] Arguments arguments,
                   [[maybe_unused]] const CallInfo& info, std::index_sequence<I...>) {
    (target.*function)(Get<std::decay_t<Parameters>>(arguments, I, info)...);
  }
};

// Answers one bit for each callback that T or a class between it and Component declares anew. With
// eight of them looked for, the byte has no room for a Callback numbered above 7.
template <typename T>
uint8_t CallbacksOf() {
  uint8_t found = 0;
// A callback that is not overridden still has the type of Component's own.
#define TESSERGRAD_FIND(name, Type)                                               \
  if constexpr (!requires { requires std::is_same_v<decltype(&T::name), Type>; }) \
    found |= 1 << static_cast<int>(Callback::name);
  // Where &T::Update cannot be formed at all, for instance because it is overloaded, the
  // requirement fails and the bit is set as well.
  TESSERGRAD_FIND(PhysicsStep, void(Component::*)())
  TESSERGRAD_FIND(Update, void(Component::*)())
  TESSERGRAD_FIND(LateUpdate, void(Component::*)())
#undef TESSERGRAD_FIND
  if constexpr (!requires { requires std::is_same_v<decltype(&T::OnPause), void (Component::*)(bool)>; })
    found |= 1 << static_cast<int>(Callback::Pause);
  if constexpr (!requires {
                  requires std::is_same_v<decltype(&T::OnSceneLoaded), void (Component::*)(const std::string&)>;
                })
    found |= 1 << static_cast<int>(Callback::SceneLoaded);
  using Unheard = void (Component::*)(const Collision&);
  // One bit stands for all three: it stays clear only if none of them is overridden.
  if constexpr (!requires {
                  requires std::is_same_v<decltype(&T::OnCollisionEnter), Unheard>;
                  requires std::is_same_v<decltype(&T::OnCollisionStay), Unheard>;
                  requires std::is_same_v<decltype(&T::OnCollisionExit), Unheard>;
                })
    found |= 1 << static_cast<int>(Callback::Collision);
  using Unentered = void (Component::*)(Collider&);
  if constexpr (!requires {
                  requires std::is_same_v<decltype(&T::OnTriggerEnter), Unentered>;
                  requires std::is_same_v<decltype(&T::OnTriggerStay), Unentered>;
                  requires std::is_same_v<decltype(&T::OnTriggerExit), Unentered>;
                })
    found |= 1 << static_cast<int>(Callback::Trigger);
  // Told apart from Trigger: a class with only OnTriggerEnter gets the Trigger bit alone, one with
  // OnTriggerStay gets both.
  if constexpr (!requires { requires std::is_same_v<decltype(&T::OnTriggerStay), Unentered>; })
    found |= 1 << static_cast<int>(Callback::TriggerStay);
  return found;
}

/// The words that stand inside a DESCRIBE.
template <typename T, typename Base>
class Description {
 public:
  explicit Description(Class& c) : _class(c) {
    // A record gets no `create`, and neither does a class that cannot be made without arguments,
    // such as an abstract one. ContentWriter then has no defaults to compare with and writes all
    // their fields.
    if constexpr (!std::is_void_v<Base>) {
      static_assert(std::is_base_of_v<Base, T>, "the class does not derive from the base that it names");
      if constexpr (requires { new T(); })  // make_unique would take the compiler a dozen templates for each class
        c.create = [] { return std::unique_ptr<Object>(new T()); };
    }
    if constexpr (std::is_base_of_v<Component, T>) c.callbacks = CallbacksOf<T>();
  }

 protected:
  using Described = T;

  template <typename F, typename C>
  Field& field(std::string_view name, F C::* member) {
    static_assert(std::is_base_of_v<C, T>);
    // A member inherited from C comes as a pointer into C. The conversion makes its offset count
    // from the start of T. Fields are later reached from the address of an Object or Component, so
    // that base must stand at the start of T.
    F T::* own = member;
    static_assert(sizeof(own) == sizeof(std::ptrdiff_t), "a pointer to a member is its offset");
    // Content finds a field by this name, so a renamed member stays readable if `field` is given
    // the old name. The answer is for chaining at once, as in .Required(): the next field may move
    // the list.
    return _class.fields.emplace_back(Field{name, std::bit_cast<std::ptrdiff_t>(own), &FieldTypeOf<F>()});
  }

  template <typename C, typename R, typename... P>
  void operation(std::string_view name, R (C::*function)(P...)) {
    using Function = R (Object::*)(P...);
    // Casting to a method of Object gives methods of all classes one type that Invoker can name
    // again. A const method does not match this signature.
    _class.operations.push_back(Operation{.name = name,
                                          .member = std::bit_cast<Operation::Member>(static_cast<Function>(function)),
                                          .accepts = &Invoker<R, P...>::Accepts,
                                          .call = &Invoker<R, P...>::Call});
  }

  /// Also for other clients, as far as the sender has the right.
  template <typename Function>
  void remote(std::string_view name, Function function, From right) {
    operation(name, function);
    // `operation` has just appended the entry, so the last one is the one to mark.
    _class.operations.back().right = right;
  }

  /// Lower wakes earlier, whatever its place in the scene. Derived classes take it over.
  void wakeOrder(int order) { _class.wakeOrder = order; }

 private:
  Class& _class;
};
