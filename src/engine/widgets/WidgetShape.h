#pragma once

#include <bit>
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"

class Material;
class Texture;

/// What a widget looks like: quads in its own units, and what they are painted with.
class WidgetShape {
 public:
  struct Corner {
    Vector2 place;
    Vector2 uv;
    Color color;
    Vector2 uv2{};
  };
  std::vector<Corner> corners;  // four for each quad: bottom left, top left, top right, bottom right

  // Widgets that agree in all of these are drawn together.
  Texture* texture = nullptr;
  Texture* mask = nullptr;  // gives the transparency
  Material* material = nullptr;
  std::string_view shader = "Widget";

  bool IsPaintedLike(const WidgetShape& o) const {
    return texture == o.texture && mask == o.mask && material == o.material && shader == o.shader;
  }
  void AddQuad(const Rect& place, const Rect& uv, const Color& color);
};

/// One number for many values: another number means that something changed.
class Fingerprint {
 public:
  Fingerprint& Add(uint64_t value) {
    _value = (std::rotl(_value, 29) ^ value) * 0x9E3779B97F4A7C15u;
    return *this;
  }
  Fingerprint& Add(int value) { return Add(static_cast<uint64_t>(value)); }
  Fingerprint& Add(float value) { return Add(uint64_t{std::bit_cast<uint32_t>(value)}); }
  Fingerprint& Add(Vector2 v) { return Add(std::bit_cast<uint64_t>(v)); }
  Fingerprint& Add(const Vector4& v) { return Add(Vector2{v.x, v.y}).Add(Vector2{v.z, v.w}); }
  Fingerprint& Add(const Rect& r) { return Add(Vector2{r.x, r.y}).Add(Vector2{r.width, r.height}); }
  Fingerprint& Add(const Color& c) { return Add(Vector2{c.r, c.g}).Add(Vector2{c.b, c.a}); }
  Fingerprint& Add(const void* address) { return Add(reinterpret_cast<uint64_t>(address)); }
  Fingerprint& Add(std::string_view text);
  uint64_t Value() const { return _value; }

 private:
  uint64_t _value = 1;
};
