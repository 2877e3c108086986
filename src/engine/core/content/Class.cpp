/*
 * Gathers the descriptions of classes into one registry and answers questions from it. A
 * ClassRegistration links itself into a list as it is constructed; the first look-up walks that
 * list and builds a Class from each link, its base first. Links added after that are not seen. Of,
 * Named and All read the registry, while IsA, Find and Knows climb from a class through its bases.
 */
#include "engine/core/content/Class.h"

#include <cxxabi.h>

#include <cstdlib>
#include <map>
#include <stdexcept>
#include <string>
#include <unordered_map>

#include "engine/core/content/Describe.h"
#include "engine/crypto/Crypto.h"
#include "engine/text/Text.h"

DESCRIBE_RECORD(Object) {}

namespace {
// With `constinit` the null is in place before any constructor runs, so registrations can link
// themselves in whatever order their files are initialised.
constinit const ClassRegistration* firstRegistration = nullptr;
}

ClassRegistration::ClassRegistration(const std::type_info& type, const std::type_info* base, std::string_view name,
                                     void (*describe)(Class&))
    : type(type), base(base), name(name), describe(describe), next(firstRegistration) {
  firstRegistration = this;
}

/// Built once per process from all DESCRIBEs and constant from then on, so that all clients share it.
class ClassRegistry {
 public:
  static const ClassRegistry& Instance() {
    static const ClassRegistry registry;
    return registry;
  }

  const Class* Find(const std::type_info& type) const {
    const auto found = _classes.find(type);
    return found == _classes.end() ? nullptr : &found->second;
  }
  const Class* Find(std::string_view name) const {
    const auto found = _names.find(name);
    return found == _names.end() ? nullptr : found->second;
  }
  std::vector<const Class*> All() const {
    std::vector<const Class*> all;
    for (const auto& [name, type] : _names) all.push_back(type);
    return all;
  }

 private:
  ClassRegistry() {
    // Indexed in full before the first Build, since a derived class may stand in the list ahead of
    // its base.
    std::unordered_map<std::type_index, const ClassRegistration*> registrations;
    for (auto* r = firstRegistration; r; r = r->next)
      if (!registrations.emplace(r->type, r).second)  // one in an unnamed namespace is no other to its type
        throw std::logic_error("two classes with a DESCRIBE are named " + std::string(r->name));
    for (auto& [type, registration] : registrations) Build(*registration, registrations);
  }

  const Class& Build(const ClassRegistration& registration,
                     const std::unordered_map<std::type_index, const ClassRegistration*>& all) {
    // A class may already have been built as the base of another; it is then returned as it is.
    // The recursion below can rehash the map, which invalidates `place` but not the reference
    // `built`.
    const auto [place, isNew] = _classes.try_emplace(registration.type);
    Class& built = place->second;
    if (!isNew) return built;
    built.name = registration.name;
    if (registration.base) {
      const auto base = all.find(*registration.base);
      if (base == all.end())
        throw std::logic_error(std::string(registration.name) + " names a base class that has no DESCRIBE");
      built.base = &Build(*base->second, all);
      built.fields = built.base->fields;
      built.wakeOrder = built.base->wakeOrder;
    }
    // Runs after the base's fields and wake order have been copied, so that a class's own fields
    // follow the inherited ones.
    registration.describe(built);
    _names[built.name] = &built;
    return built;
  }

  std::unordered_map<std::type_index, Class> _classes;  // its elements never move
  std::map<std::string_view, const Class*> _names;
};

std::string ReadableName(const std::type_info& type) {
  // The demangler allocates with malloc, hence `std::free`; on failure it returns null and the raw
  // name serves instead.
  const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                    std::free);
  return name ? name.get() : type.name();
}

const Class& Class::Of(const std::type_info& type) {
  if (const Class* known = ClassRegistry::Instance().Find(type)) return *known;
  throw std::logic_error("class " + ReadableName(type) + " has no DESCRIBE in its .cpp");
}

const Class* Class::Named(std::string_view name) { return ClassRegistry::Instance().Find(name); }

std::vector<const Class*> Class::All() { return ClassRegistry::Instance().All(); }

// All goes by name, so the order of registration does not change the hash. Wake order, callbacks
// and the arguments of operations are not part of it.
std::string Class::FormOfAll() {
  std::string text;
  for (const Class* c : All()) {
    text += Join("class ", c->name, " ", c->base ? c->base->name : "", "\n");
    for (const Field& field : c->fields) text += Join(field.name, " ", field.type->name, "\n");
    for (const Operation& operation : c->operations) text += Join(operation.name, "()\n");
  }
  return ToHex(Sha256(text));
}

bool Class::IsA(const Class& other) const {
  for (const Class* c = this; c; c = c->base)
    if (c == &other) return true;
  return false;
}

// The nearest class comes first. An operation that refuses the arguments does not hide one of the
// same name in a base, unlike C++ overloads.
const Operation* Class::Find(std::string_view operation, Arguments arguments) const {
  for (const Class* c = this; c; c = c->base)
    for (const Operation& o : c->operations)
      if (o.name == operation && o.accepts(arguments)) return &o;
  return nullptr;
}

bool Class::Knows(std::string_view operation) const {
  for (const Class* c = this; c; c = c->base)
    for (const Operation& o : c->operations)
      if (o.name == operation) return true;
  return false;
}
