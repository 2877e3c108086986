/*
 * Checks TextureBrush on a small grey canvas of 9 by 9 pixels: the shape and fading of a stroke,
 * the borders of the texture, and the modes Brighten and Blur.
 */
#include <gtest/gtest.h>

#include "devtools/drawing/TextureBrush.h"
#include "engine/picture/Texture.h"

namespace {

constexpr Color grey{0.4f, 0.4f, 0.4f, 1}, red{1, 0, 0, 1};

struct Canvas : Texture {
  Canvas() { Resize(9, 9, grey); }
};

int CountChanged(const Texture& canvas) {
  int changed = 0;
  // Compares the stored bytes, so rounding of the float colours does not count as a change. The
  // index i runs over all 81 pixels row by row.
  for (int i = 0; i < 81; ++i) changed += canvas.Pixel(i % 9, i / 9).Bytes() != grey.Bytes();
  return changed;
}

TEST(TextureBrush, CoversADiscThatFadesOutwards) {
  Canvas canvas;
  TextureBrush{.color = red, .radius = 2}.Paint(canvas, 4, 4);
  // A radius of 2 covers the 3 by 3 block, whose corners are 1.41 away, but not the pixels at a
  // distance of exactly 2.
  EXPECT_EQ(CountChanged(canvas), 9);
  EXPECT_EQ(canvas.Pixel(5, 5), red);

  canvas.Resize(9, 9, grey);
  TextureBrush{.color = red, .radius = 4, .smoothness = 1}.Paint(canvas, 4, 4);
  EXPECT_EQ(canvas.Pixel(4, 4), red);
  EXPECT_GT(canvas.Pixel(5, 4).r, canvas.Pixel(7, 4).r);
}

TEST(TextureBrush, StaysWithinTheTexture) {
  Canvas canvas;
  // The centre lies one pixel outside, as the last index is 8, yet the part of the disc within the
  // canvas is painted.
  TextureBrush{.color = red, .radius = 3}.Paint(canvas, 9, 9);
  EXPECT_EQ(canvas.Pixel(8, 8), red);
  EXPECT_EQ(canvas.Pixel(0, 0).Bytes(), grey.Bytes());
}

TEST(TextureBrush, BrightensFromAHalfOn) {
  // A transparency of 0.5 is neutral: below it the mode darkens, above it brightens, here by up to
  // 13 of 255.
  for (const auto& [transparency, change] : {std::pair(0.0f, -13), {0.5f, 0}, {1.0f, 13}}) {
    Canvas canvas;
    TextureBrush{.mode = TextureBrush::Mode::Brighten, .transparency = transparency}.Paint(canvas, 4, 4);
    EXPECT_EQ(canvas.Pixel(4, 4).Bytes()[0] - grey.Bytes()[0], change) << transparency;
  }
}

TEST(TextureBrush, BlursWhatDiffersFromItsNeighbours) {
  Canvas canvas;
  canvas.SetPixel(4, 4, red);
  TextureBrush{.mode = TextureBrush::Mode::Blur, .radius = 1}.Paint(canvas, 4, 4);
  // The mean of the red pixel and its eight grey neighbours, about 0.47.
  EXPECT_NEAR(canvas.Pixel(4, 4).r, (8 * 0.4f + 1) / 9, 0.01f);
}

}  // namespace
