/*
 * Supplies, for each type of field, the functions that the writer, the reader and the tree copier
 * call through a FieldType. FieldTraits is chosen by the type; containers pass the work on to the
 * traits of their items, and a record goes back to ContentWriter and ContentReader with its own
 * description. Read must consume exactly what Write produced. The Name is stored in content and
 * compared on loading, so a type whose bytes change form needs a new name to keep old data from
 * being misread.
 */
#pragma once

#include <array>
#include <bit>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/content/Bytes.h"
#include "engine/core/content/Class.h"
#include "engine/core/content/Content.h"
#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"

/// How each type of field is written, read, and pointed into a copied tree. Included by Describe.h alone.
/// A type of one's own needs DESCRIBE_RECORD and nothing here.

template <typename T>
concept PlainField = std::is_arithmetic_v<T> || std::is_enum_v<T>;
// These are handled as nothing but floats in a row. A type that joins the list must have no other
// members and no padding.
template <typename T>
concept MathsField =
    std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3> || std::is_same_v<T, Vector4> ||
    std::is_same_v<T, Quaternion> || std::is_same_v<T, Color> || std::is_same_v<T, Rect> || std::is_same_v<T, Bounds>;

/// A record: the fields of its own description.
template <typename T>
struct FieldTraits {
  using Record = T;
  // The same for all records, as the class is told by the number that Fields writes. If a field
  // now holds another record, the reader steps over the old data and the value stays as it was.
  static std::string Name() { return "record"; }
  static void Write(ContentWriter& w, const T& v) { w.Fields(Class::Of<T>(), &v); }
  static void Read(ContentReader& r, T& v) { r.Fields(Class::Of<T>(), &v); }
  static void Redirect(T& v) {
    for (const Field& f : Class::Of<T>().fields) f.type->redirect(f.In(&v));
  }
};

template <PlainField T>
struct FieldTraits<T> {
  // Sign and enum play no part: int32_t and an enum of four bytes are both "int4", so one can
  // replace the other in a field. A change to int64_t gives "int8", and the old data is passed
  // over.
  static std::string Name() { return (std::is_floating_point_v<T> ? "float" : "int") + std::to_string(sizeof(T)); }
  static void Write(ContentWriter& w, T v) { w.Number(v); }
  static void Read(ContentReader& r, T& v) { v = r.Number<T>(); }
  static void Redirect(T&) {}
};

template <MathsField T>
struct FieldTraits<T> {
  // A Vector3 of 12 bytes has 12 / 4 = 3 parts and is named "floats3". Types of equal size share a
  // name and can read each other's data.
  static constexpr int count = sizeof(T) / sizeof(float);
  static std::string Name() { return "floats" + std::to_string(count); }
  static void Write(ContentWriter& w, const T& v) {
    for (float part : std::bit_cast<std::array<float, count>>(v)) w.Number(part);
  }
  static void Read(ContentReader& r, T& v) {
    std::array<float, count> parts;
    for (float& part : parts) part = r.Number<float>();
    v = std::bit_cast<T>(parts);
  }
  static void Redirect(T&) {}
};

template <>
struct FieldTraits<std::string> {
  static std::string Name() { return "text"; }
  static void Write(ContentWriter& w, const std::string& v) { w.Text(v); }
  static void Read(ContentReader& r, std::string& v) { v = r.Text(); }
  static void Redirect(std::string&) {}
};

template <>
struct FieldTraits<Bytes> {
  // Written just like text but named differently, so a field that changes from one to the other is
  // not read across.
  static std::string Name() { return "bytes"; }
  static void Write(ContentWriter& w, const Bytes& v) { w.Text(v.Text()); }
  static void Read(ContentReader& r, Bytes& v) { v = Bytes::InPack(r.Text()); }
  static void Redirect(Bytes&) {}
};

template <typename T>
struct FieldTraits<Ref<T>> {
  static std::string Name() { return "reference"; }
  static void Write(ContentWriter& w, const Ref<T>& v) { w.Reference(v ? v.Get() : nullptr); }
  // A target of another class becomes an empty reference, not an error.
  static void Read(ContentReader& r, Ref<T>& v) { v = dynamic_cast<T*>(r.Reference()); }
  static void Redirect(Ref<T>& v) { v.Redirect(); }
};

template <typename T>
struct FieldTraits<std::vector<T>> {
  /// Written one after the other they would be the same bytes, so all are copied at once.
  static constexpr bool areTheirBytes = (PlainField<T> && !std::is_same_v<T, bool>) || MathsField<T>;

  static std::string Name() { return "list of " + FieldTraits<T>::Name(); }
  static void Write(ContentWriter& w, const std::vector<T>& v) {
    w.Count(v.size());
    // Two Vector3 give the count and then 24 bytes, the same as item by item, so the two ways can
    // be exchanged without a new name.
    if constexpr (areTheirBytes) return w.Raw({reinterpret_cast<const char*>(v.data()), v.size() * sizeof(T)});
    for (const T& item : v) FieldTraits<T>::Write(w, item);
  }
  static void Read(ContentReader& r, std::vector<T>& v) {
    v.clear();
    std::size_t left = r.Count();
    if constexpr (areTheirBytes) {
      const std::string_view bytes = r.Raw(left * sizeof(T));
      v.resize(left);
      // Copied and not read in place, since the content need not be aligned for T. An empty vector
      // may have a null data(), which memcpy must not be given.
      if (left > 0) std::memcpy(v.data(), bytes.data(), bytes.size());
      return;
    }
    v.reserve(left);
    for (; left > 0; --left) {
      // A fresh item each time, so a record's fields that older content lacks keep their initial
      // values.
      T item{};
      FieldTraits<T>::Read(r, item);
      v.push_back(std::move(item));
    }
  }
  static void Redirect(std::vector<T>& v) {
    // Numbers and maths hold no references. Leaving them out is also what lets std::vector<bool>
    // compile, whose items cannot be bound to a T&.
    if constexpr (!PlainField<T> && !MathsField<T>)
      for (T& item : v) FieldTraits<T>::Redirect(item);
  }
};

template <typename T, std::size_t N>
struct FieldTraits<std::array<T, N>> {
  // The length is part of the name, as in "3 of int4", and is not written with the data. An array
  // that changes its length therefore no longer matches its old content.
  static std::string Name() { return std::to_string(N) + " of " + FieldTraits<T>::Name(); }
  static void Write(ContentWriter& w, const std::array<T, N>& v) {
    for (const T& item : v) FieldTraits<T>::Write(w, item);
  }
  static void Read(ContentReader& r, std::array<T, N>& v) {
    for (T& item : v) FieldTraits<T>::Read(r, item);
  }
  static void Redirect(std::array<T, N>& v) {
    for (T& item : v) FieldTraits<T>::Redirect(item);
  }
};

template <typename T>
struct FieldTraits<std::optional<T>> {
  static std::string Name() { return "perhaps " + FieldTraits<T>::Name(); }
  static void Write(ContentWriter& w, const std::optional<T>& v) {
    w.Number(v.has_value());
    if (v) FieldTraits<T>::Write(w, *v);
  }
  static void Read(ContentReader& r, std::optional<T>& v) {
    // Emptied first, so nothing of an earlier value shows through where the content says there is
    // none.
    v.reset();
    if (r.Number<bool>()) FieldTraits<T>::Read(r, v.emplace());
  }
  static void Redirect(std::optional<T>& v) {
    if (v) FieldTraits<T>::Redirect(*v);
  }
};

template <typename A, typename B>
struct FieldTraits<std::pair<A, B>> {
  static std::string Name() { return FieldTraits<A>::Name() + " and " + FieldTraits<B>::Name(); }
  static void Write(ContentWriter& w, const std::pair<A, B>& v) {
    FieldTraits<A>::Write(w, v.first);
    FieldTraits<B>::Write(w, v.second);
  }
  static void Read(ContentReader& r, std::pair<A, B>& v) {
    FieldTraits<A>::Read(r, v.first);
    FieldTraits<B>::Read(r, v.second);
  }
  static void Redirect(std::pair<A, B>& v) {
    FieldTraits<A>::Redirect(v.first);
    FieldTraits<B>::Redirect(v.second);
  }
};

template <typename K, typename V>
struct FieldTraits<std::map<K, V>> {
  static std::string Name() { return "table of " + FieldTraits<std::pair<K, V>>::Name(); }
  // A map is written in the order of its keys, so equal maps give equal bytes. The comparison with
  // the defaults in ContentWriter::Fields needs that.
  static void Write(ContentWriter& w, const std::map<K, V>& v) {
    w.Count(v.size());
    for (const auto& [key, value] : v) {
      FieldTraits<K>::Write(w, key);
      FieldTraits<V>::Write(w, value);
    }
  }
  static void Read(ContentReader& r, std::map<K, V>& v) {
    v.clear();
    for (std::size_t left = r.Count(); left > 0; --left) {
      K key{};
      FieldTraits<K>::Read(r, key);
      // A key that occurs twice is read into the same value again.
      FieldTraits<V>::Read(r, v[std::move(key)]);
    }
  }
  static void Redirect(std::map<K, V>& v) {
    // Keys are const inside the map and stay as they are, so references belong in the values.
    for (auto& [key, value] : v) FieldTraits<V>::Redirect(value);
  }
};

template <typename T>
struct FieldTraits<std::set<T>> {
  static std::string Name() { return "set of " + FieldTraits<T>::Name(); }
  static void Write(ContentWriter& w, const std::set<T>& v) {
    // Goes by way of a list and has its bytes, but a name of its own. The order is sorted, as with
    // maps.
    FieldTraits<std::vector<T>>::Write(w, std::vector<T>(v.begin(), v.end()));
  }
  static void Read(ContentReader& r, std::set<T>& v) {
    std::vector<T> items;
    FieldTraits<std::vector<T>>::Read(r, items);
    v = std::set<T>(items.begin(), items.end());
  }
  // Nothing to redirect: the assertion admits only items that cannot hold a reference, since items
  // of a set may not be changed in place.
  static void Redirect(std::set<T>&) { static_assert(PlainField<T> || std::is_same_v<T, std::string>); }
};

/// Shows the visitor the records that a field is or holds.
template <typename T>
void VisitRecords(const T& v, const RecordVisitor& visit) {
  // The order of the cases matters: a record is shown whole, even if it has a member called
  // `second`, and the records inside it are left to the visitor. Of pairs and map entries only the
  // second half is searched. Text falls through, as its items are plain characters.
  if constexpr (requires { typename FieldTraits<T>::Record; }) visit(Class::Of<T>(), &v);
  else if constexpr (requires { v.second; }) VisitRecords(v.second, visit);
  else if constexpr (requires { v.has_value(); }) v ? VisitRecords(*v, visit) : void();
  else if constexpr (requires { requires !PlainField<typename T::value_type> && !MathsField<typename T::value_type>; })
    for (const auto& item : v) VisitRecords(item, visit);
}

/// The functions of a FieldType. As lambdas they would be three functions each, for thousands of types.
template <typename T>
struct FieldFunctions {
  // Plain assignment, so a record is copied with all its members, also those it does not describe.
  static void Copy(const void* from, void* to) { *static_cast<T*>(to) = *static_cast<const T*>(from); }
  static void Redirect(void* field) { FieldTraits<T>::Redirect(*static_cast<T*>(field)); }
  static void Write(ContentWriter& w, const void* field) { FieldTraits<T>::Write(w, *static_cast<const T*>(field)); }
  static void Read(ContentReader& r, void* field) { FieldTraits<T>::Read(r, *static_cast<T*>(field)); }
  // References are empty when they point to nothing, texts and containers when they have no items.
  // Anything else, a zero included, never counts as empty.
  static bool IsEmpty(const void* field) {
    if constexpr (requires(const T& v) { v.Identity(); }) return !*static_cast<const T*>(field);
    else if constexpr (requires(const T& v) { v.empty(); }) return static_cast<const T*>(field)->empty();
    else return false;
  }
  static void Visit(const void* field, const RecordVisitor& visit) {
    VisitRecords(*static_cast<const T*>(field), visit);
  }
};

template <typename T>
const FieldType& FieldTypeOf() {
  using Functions = FieldFunctions<T>;
  // One for each T in the whole program, made at the first call and never moved, so a Field can
  // keep its address.
  static const FieldType type{.name = FieldTraits<T>::Name(),
                              .copy = &Functions::Copy,
                              .redirect = &Functions::Redirect,
                              .write = &Functions::Write,
                              .read = &Functions::Read,
                              .isEmpty = &Functions::IsEmpty,
                              .visitRecords = &Functions::Visit};
  return type;
}
