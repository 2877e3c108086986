/*
 * Colours as four floats, read from hex numbers, written as bytes, and multiplied or blended part
 * by part, alpha included.
 */
#pragma once

#include <array>
#include <cstdint>

#include "engine/maths/Maths.h"

struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  /// 0xRRGGBB.
  static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
    return {((rgb >> 16) & 255) / 255.0f, ((rgb >> 8) & 255) / 255.0f, (rgb & 255) / 255.0f, alpha};
  }
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  constexpr std::array<uint8_t, 4> Bytes() const {
    // Adding 0.5 before the cast rounds to the nearest: 0.5 gives 127.5 + 0.5 = 128. Clamp01 keeps
    // the cast within a byte.
    const auto byte = [](float part) { return static_cast<uint8_t>(Clamp01(part) * 255 + 0.5f); };
    return {byte(r), byte(g), byte(b), byte(a)};
  }

  friend constexpr bool operator==(const Color&, const Color&) = default;
};

constexpr Color operator*(const Color& a, const Color& b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
constexpr Color Lerp(const Color& a, const Color& b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}
