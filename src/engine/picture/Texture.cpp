#include "engine/picture/Texture.h"

#include <png.h>
#include <stb_image.h>

DESCRIBE(Texture, Asset) {
  FIELD(width);
  FIELD(height);
  FIELD(pixels);
  FIELD(isSmooth);
  FIELD(repeats);
}

void Texture::Resize(int newWidth, int newHeight, const Color& fill) {
  width = std::max(newWidth, 0);
  height = std::max(newHeight, 0);
  pixels.resize(std::size_t{4} * width * height);
  const auto bytes = fill.Bytes();
  for (std::size_t place = 0; place < pixels.size(); place += 4) std::ranges::copy(bytes, &pixels[place]);
  Changed();
}

Color Texture::Pixel(int x, int y) const {
  if (width == 0 || height == 0) return {0, 0, 0, 0};
  const std::size_t place =
      4 * (std::size_t(std::clamp(y, 0, height - 1)) * width + std::size_t(std::clamp(x, 0, width - 1)));
  const auto part = [&](int i) { return pixels[place + i] / 255.0f; };
  return {part(0), part(1), part(2), part(3)};
}

void Texture::SetPixel(int x, int y, const Color& color) {
  if (x < 0 || y < 0 || x >= width || y >= height) return;
  std::ranges::copy(color.Bytes(), &pixels[4 * (std::size_t(y) * width + x)]);
}

bool Texture::Decode(std::string_view file) {
  constexpr int largestSide = 8192;  // a small file can claim to be a huge picture
  const auto* bytes = reinterpret_cast<const stbi_uc*>(file.data());
  const int size = static_cast<int>(file.size());
  int newWidth = 0, newHeight = 0, channels = 0;
  if (!stbi_info_from_memory(bytes, size, &newWidth, &newHeight, &channels) ||
      std::max(newWidth, newHeight) > largestSide) {
    Log::Error("the picture ", name, " is no PNG or JPEG file of at most ", largestSide, " pixels a side");
    return false;
  }
  const std::unique_ptr<stbi_uc, void (*)(void*)> decoded(
      stbi_load_from_memory(bytes, size, &newWidth, &newHeight, &channels, 4), stbi_image_free);
  if (!decoded) {
    Log::Error("the picture ", name, " is damaged: ", stbi_failure_reason());
    return false;
  }
  width = newWidth;
  height = newHeight;
  pixels.resize(std::size_t{4} * width * height);
  for (int y = 0; y < height; ++y)  // files begin with the upper row
    std::copy_n(decoded.get() + std::size_t{4} * width * (height - 1 - y), std::size_t{4} * width,
                pixels.begin() + std::size_t{4} * width * y);
  Changed();
  return true;
}

std::string Texture::EncodePng() const {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = width;
  image.height = height;
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  const auto file = std::make_unique_for_overwrite<char[]>(size);  // most of it stays unused
  const int lastRowFirst = -4 * width;
  if (!png_image_write_to_memory(&image, file.get(), &size, false, pixels.data(), lastRowFirst, nullptr))
    throw std::runtime_error(Join("the picture ", name, " cannot be encoded: ", image.message));
  return {file.get(), size};
}
