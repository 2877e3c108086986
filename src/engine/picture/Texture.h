#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/content/Resources.h"
#include "engine/maths/Color.h"

class GpuTexture;

/// A picture in memory, four bytes a pixel (red, green, blue, alpha), the lower left one first.
/// The renderer sends it to the graphics library when it is first drawn, and again after Changed.
class Texture : public Asset {
 public:
  int width = 0;
  int height = 0;
  std::vector<uint8_t> pixels;
  bool isSmooth = true;
  bool repeats = false;

  void Resize(int width, int height, const Color& fill = {1, 1, 1, 0});
  /// Clamped at the border.
  Color Pixel(int x, int y) const;
  void SetPixel(int x, int y, const Color& color);
  /// After pixels were written.
  void Changed() { ++_version; }
  uint32_t Version() const { return _version; }

  /// From the bytes of a PNG or JPEG file. Answers whether they were one; a broken file is logged.
  bool Decode(std::string_view file);
  std::string EncodePng() const;
  bool IsBulk() const override { return true; }

 private:
  friend class GpuTexture;
  uint32_t _version = 1;
  mutable std::shared_ptr<GpuTexture> _gpu;
};
