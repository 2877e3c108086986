#pragma once

#include "engine/picture/Texture.h"

/// A texture that lies in its pack as a PNG file: for those that are many, and seldom all needed.
class PackedTexture : public Texture {
 public:
  std::string file;

  void Loaded() override { Decode(file); }
};
