#include "engine/core/content/Value.h"

#include <cstring>

namespace {

template <typename T>
bool Same(const T& a, const T& b) {
  return a == b;
}
// Here a change of any bit counts, and what is no number equals itself.
template <typename T>
  requires std::is_floating_point_v<T> || std::is_same_v<T, Vector3> || std::is_same_v<T, Quaternion>
bool Same(const T& a, const T& b) {
  return std::memcmp(&a, &b, sizeof(T)) == 0;
}

}  // namespace

bool Value::operator==(const Value& other) const {
  if (index() != other.index()) return false;
  return std::visit([&](const auto& mine) { return Same(mine, *other.As<std::decay_t<decltype(mine)>>()); },
                    static_cast<const variant&>(*this));
}
