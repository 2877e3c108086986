/*
 * Holds pictures as four bytes a pixel, the lowest row first, and converts them from and to files,
 * which begin with the upper row. Decode checks the size before it reads the pixels. Whatever
 * reads or writes single pixels, or encodes them, calls Unpack first, because a PackedTexture has
 * none until then. Resize and Decode call Changed themselves; SetPixel does not.
 */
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
  std::vector<uint8_t>& all = pixels.Write();
  all.resize(std::size_t{4} * width * height);
  const auto bytes = fill.Bytes();
  for (std::size_t place = 0; place < all.size(); place += 4) std::ranges::copy(bytes, &all[place]);
  Changed();
}

Color Texture::Pixel(int x, int y) const {
  // Must come before the clamps below, whose upper bound would be -1 for an empty picture.
  if (width == 0 || height == 0) return {0, 0, 0, 0};
  Unpack();
  // Places outside take the nearest edge: in a picture 3 wide and 2 high, (5, 1) becomes (2, 1)
  // and starts at byte 4 * (1 * 3 + 2) = 20.
  const std::size_t place =
      4 * (std::size_t(std::clamp(y, 0, height - 1)) * width + std::size_t(std::clamp(x, 0, width - 1)));
  const auto part = [pixel = pixels.Read().subspan(place, 4)](int i) { return pixel[i] / 255.0f; };
  return {part(0), part(1), part(2), part(3)};
}

void Texture::SetPixel(int x, int y, const Color& color) {
  if (x < 0 || y < 0 || x >= width || y >= height) return;
  Unpack();
  std::ranges::copy(color.Bytes(), &pixels.Write()[4 * (std::size_t(y) * width + x)]);
}

bool Texture::Decode(std::string_view file) {
  const auto size = SizeOf(file);
  // Both can fail before anything is replaced, so the texture then keeps its old size and pixels.
  if (!size || !ReadPixels(file)) return false;
  std::tie(width, height) = *size;
  Changed();
  return true;
}

std::optional<std::pair<int, int>> Texture::SizeOf(std::string_view file) const {
  constexpr int largestSide = 8192;  // a small file can claim to be a huge picture
  int fileWidth = 0, fileHeight = 0, channels = 0;
  if (stbi_info_from_memory(reinterpret_cast<const stbi_uc*>(file.data()), static_cast<int>(file.size()), &fileWidth,
                            &fileHeight, &channels) &&
      std::max(fileWidth, fileHeight) <= largestSide)
    return std::pair(fileWidth, fileHeight);
  Log::Error("the picture ", name, " is no PNG or JPEG file of at most ", largestSide, " pixels a side");
  return std::nullopt;
}

bool Texture::ReadPixels(std::string_view file) const {
  int fileWidth = 0, fileHeight = 0, channels = 0;
  const std::unique_ptr<stbi_uc, void (*)(void*)> decoded(
      stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(file.data()), static_cast<int>(file.size()), &fileWidth,
                            &fileHeight, &channels, 4),
      stbi_image_free);
  if (!decoded) {
    Log::Error("the picture ", name, " is damaged: ", stbi_failure_reason());
    return false;
  }
  const std::size_t row = std::size_t{4} * fileWidth;
  std::vector<uint8_t>& all = (pixels = {}).Write();
  all.reserve(row * fileHeight);
  // With 2 by 3 pixels a row has 8 bytes: 16 to 23 are copied first, then 8 to 15, then 0 to 7.
  for (const stbi_uc* end = decoded.get() + row * fileHeight; end != decoded.get(); end -= row)
    all.insert(all.end(), end - row, end);  // files begin with the upper row
  return true;
}

std::string Texture::EncodePng() const {
  Unpack();
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = width;
  image.height = height;
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  // An upper limit for the file. The call below takes it as the room there is and leaves the
  // length really written in it.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  const auto file = std::make_unique_for_overwrite<char[]>(size);  // most of it stays unused
  // A negative step tells libpng that the lowest row comes first in memory, so the file gets its
  // upper row first again.
  const int lastRowFirst = -4 * width;
  if (!png_image_write_to_memory(&image, file.get(), &size, false, pixels.Read().data(), lastRowFirst, nullptr))
    throw std::runtime_error(Join("the picture ", name, " cannot be encoded: ", image.message));
  return {file.get(), size};
}
