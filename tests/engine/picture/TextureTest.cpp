#include "engine/picture/Texture.h"
#include "support/GameTest.h"

GAME_TEST(Texture, SurvivesAFileAndClampsAtItsBorder) {
  Texture& picture = Resources::Create<Texture>();
  picture.Resize(3, 2, Color::Hex(0x336699, 0.4f));
  picture.SetPixel(2, 0, Color::Hex(0xff0000));

  Texture& read = Resources::Create<Texture>();
  ASSERT_TRUE(read.Decode(picture.EncodePng()));
  EXPECT_EQ(read.width, 3);
  EXPECT_EQ(read.pixels, picture.pixels);
  EXPECT_EQ(read.Pixel(3, -5), Color::Hex(0xff0000));
}

GAME_TEST(Texture, ABrokenFileLeavesItAlone) {
  Texture& picture = Resources::Create<Texture>();
  picture.Resize(1, 1);
  const std::string file = picture.EncodePng();
  EXPECT_FALSE(picture.Decode("no picture"));
  EXPECT_FALSE(picture.Decode(std::string_view(file).substr(0, 40)));
  EXPECT_EQ(picture.width, 1);
}
