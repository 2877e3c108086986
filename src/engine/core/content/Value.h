#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/maths/Quaternion.h"

struct Value;
using ValueList = std::vector<Value>;
using IntTable = std::vector<std::pair<std::string, int32_t>>;

/// An argument of an operation called by name, or a property of a room or a player.
/// Its type is part of it and survives the trip to other clients; only a Ref<Object> stays at home.
struct Value : std::variant<std::monostate, bool, uint8_t, int32_t, float, double, std::string, Vector3, Quaternion,
                            std::vector<int32_t>, ValueList, IntTable, Ref<Object>> {
  using variant::variant;
  Value(const char* text) : variant(std::string(text)) {}
  Value(std::string_view text) : variant(std::string(text)) {}
  /// Travels as a Vector3 without depth.
  Value(Vector2 vector) : variant(Vector3{vector.x, vector.y, 0}) {}
  Value(std::optional<Vector3> vector) {
    if (vector) emplace<Vector3>(*vector);
  }

  template <typename E>
    requires std::is_enum_v<E>
  Value(E number) : variant(static_cast<int32_t>(number)) {}

  bool IsNone() const { return index() == 0; }
  template <typename T>
  const T* As() const {
    return std::get_if<T>(static_cast<const variant*>(this));
  }
  /// What stands here, or the default where nothing or another type does.
  template <typename T>
  T Or(T otherwise) const {
    const T* value = As<T>();
    return value ? *value : otherwise;
  }

  /// Type and content alike; floats to the last bit.
  bool operator==(const Value& other) const;
};
