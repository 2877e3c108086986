#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/core/content/Bytes.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Color.h"

class GpuTexture;

/// A picture in memory, four bytes a pixel (red, green, blue, alpha), the lower left one first.
/// The renderer sends it to the graphics library when it is first drawn, and again after Changed.
class Texture : public Asset {
 public:
  int width = 0;
  int height = 0;
  mutable Bytes pixels;  // of a packed one: none before Unpack
  bool isSmooth = true;
  bool repeats = false;

  void Resize(int width, int height, const Color& fill = {1, 1, 1, 0});
  /// Clamped at the border.
  Color Pixel(int x, int y) const;
  void SetPixel(int x, int y, const Color& color);
  /// Before `pixels` is read or written directly.
  virtual void Unpack() const {}
  /// After pixels were written.
  void Changed() { ++_version; }
  uint32_t Version() const { return _version; }

  /// From the bytes of a PNG or JPEG file. Answers whether they were one; a broken file is logged.
  bool Decode(std::string_view file);
  std::string EncodePng() const;
  bool IsBulk() const override { return true; }

 protected:
  /// Width and height of a picture in such a file, or none.
  std::optional<std::pair<int, int>> SizeOf(std::string_view file) const;
  bool ReadPixels(std::string_view file) const;

 private:
  friend class GpuTexture;
  uint32_t _version = 1;
  mutable std::shared_ptr<GpuTexture> _gpu;
};
