#include "engine/core/Value.h"

namespace {

template <typename T>
bool Same(const T& a, const T& b) {
  return a == b;
}
// Vectors compare with a tolerance; here a change of any bit counts.
bool Same(const Vector3& a, const Vector3& b) { return a.x == b.x && a.y == b.y && a.z == b.z; }

}  // namespace

bool Value::operator==(const Value& other) const {
  if (index() != other.index()) return false;
  return std::visit([&](const auto& mine) { return Same(mine, *other.As<std::decay_t<decltype(mine)>>()); },
                    static_cast<const variant&>(*this));
}
