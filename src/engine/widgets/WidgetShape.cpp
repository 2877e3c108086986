#include "engine/widgets/WidgetShape.h"

#include <cstring>

void WidgetShape::AddQuad(const Rect& place, const Rect& uv, const Color& color) {
  const float right = place.x + place.width, top = place.y + place.height;
  const float uvRight = uv.x + uv.width, uvTop = uv.y + uv.height;
  corners.push_back({{place.x, place.y}, {uv.x, uv.y}, color});
  corners.push_back({{place.x, top}, {uv.x, uvTop}, color});
  corners.push_back({{right, top}, {uvRight, uvTop}, color});
  corners.push_back({{right, place.y}, {uvRight, uv.y}, color});
}

Fingerprint& Fingerprint::Add(std::string_view text) {
  Add(static_cast<uint64_t>(text.size()));
  for (; !text.empty(); text.remove_prefix(std::min<std::size_t>(text.size(), 8))) {
    uint64_t part = 0;
    std::memcpy(&part, text.data(), std::min<std::size_t>(text.size(), 8));
    Add(part);
  }
  return *this;
}
