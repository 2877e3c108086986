#pragma once

#include "engine/picture/Texture.h"

/// A texture that lies in its pack as a PNG file: for those that are many, and seldom all needed. Its size is known
/// once it is loaded, its pixels when somebody asks for them.
class PackedTexture : public Texture {
 public:
  Bytes file;

  void Loaded() override;
  void Unpack() const override;
};
