#include "engine/picture/Texture.h"

#include <stb_image.h>
#include <stb_image_write.h>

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
  pixels.assign(std::size_t{4} * width * height, 0);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) SetPixel(x, y, fill);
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
  std::vector<uint8_t> rows;
  rows.reserve(pixels.size());
  for (int y = height - 1; y >= 0; --y)
    rows.insert(rows.end(), pixels.begin() + std::size_t{4} * width * y,
                pixels.begin() + std::size_t{4} * width * (y + 1));
  std::string file;
  stbi_write_png_to_func(
      [](void* to, void* data, int size) { static_cast<std::string*>(to)->append(static_cast<char*>(data), size); },
      &file, width, height, 4, rows.data(), 4 * width);
  return file;
}
