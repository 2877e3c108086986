/*
 * Appends quads to a shape and mixes texts into a fingerprint.
 */
#include "engine/widgets/WidgetShape.h"

#include <cstring>

void WidgetShape::AddQuad(const Rect& place, const Rect& uv, const Color& color) {
  const float right = place.x + place.width, top = place.y + place.height;
  const float uvRight = uv.x + uv.width, uvTop = uv.y + uv.height;
  corners.resize(corners.size() + 4);
  // Taken after the resize, which may move the corners elsewhere.
  Corner* const quad = &corners.back() - 3;
  quad[0].place = {place.x, place.y}, quad[0].uv = {uv.x, uv.y};
  quad[1].place = {place.x, top}, quad[1].uv = {uv.x, uvTop};
  quad[2].place = {right, top}, quad[2].uv = {uvRight, uvTop};
  quad[3].place = {right, place.y}, quad[3].uv = {uvRight, uv.y};
  for (int i = 0; i < 4; ++i) quad[i].color = color;
}

Fingerprint& Fingerprint::Add(std::string_view text) {
  // The length goes in first, for the last piece is filled up with zeros: "a" and "a" with a zero
  // byte behind it would otherwise give the same number.
  Add(static_cast<uint64_t>(text.size()));
  for (; !text.empty(); text.remove_prefix(std::min<std::size_t>(text.size(), 8))) {
    uint64_t part = 0;
    std::memcpy(&part, text.data(), std::min<std::size_t>(text.size(), 8));
    Add(part);
  }
  return *this;
}
