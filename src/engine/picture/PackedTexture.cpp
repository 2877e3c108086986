#include "engine/picture/PackedTexture.h"

// Not as a Texture, whose pixels would be written too.
DESCRIBE(PackedTexture, Asset) { FIELD(file); }

void PackedTexture::Loaded() {
  pixels = {};
  std::tie(width, height) = SizeOf(file.Text()).value_or(std::pair(0, 0));
}

void PackedTexture::Unpack() const {
  if (!pixels.IsEmpty() || width == 0) return;
  if (!ReadPixels(file.Text())) pixels.Write().resize(std::size_t{4} * width * height);  // tries only once
}
