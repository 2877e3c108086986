/*
 * Checks that a texture survives being written as PNG and read again, that a broken file does not
 * change it, that a packed one is unpacked on demand, and that writing into a loaded one does not
 * reach its pack.
 */
#include "engine/core/content/Content.h"
#include "engine/core/content/Pack.h"
#include "engine/picture/PackedTexture.h"
#include "support/GameTest.h"

GAME_TEST(Texture, SurvivesAFileAndClampsAtItsBorder) {
  Texture& picture = Resources::Create<Texture>();
  picture.Resize(3, 2, Color::Hex(0x336699, 0.4f));
  picture.SetPixel(2, 0, Color::Hex(0xff0000));

  Texture& read = Resources::Create<Texture>();
  ASSERT_TRUE(read.Decode(picture.EncodePng()));
  EXPECT_EQ(read.width, 3);
  EXPECT_EQ(read.pixels, picture.pixels);
  // Places outside are clamped to the border: {3, -5} reads the pixel at {2, 0}.
  EXPECT_EQ(read.Pixel(3, -5), Color::Hex(0xff0000));
}

GAME_TEST(Texture, ABrokenFileLeavesItAlone) {
  Texture& picture = Resources::Create<Texture>();
  picture.Resize(1, 1);
  const std::string file = picture.EncodePng();
  EXPECT_FALSE(picture.Decode("no picture"));
  // A PNG begins with 8 bytes of signature and 25 of header, so 40 bytes give the size but no
  // whole picture.
  EXPECT_FALSE(picture.Decode(std::string_view(file).substr(0, 40)));
  EXPECT_EQ(picture.width, 1);
}

GAME_TEST(Texture, APackedOneIsUnpackedWhenSomebodyLooks) {
  Texture& picture = Resources::Create<Texture>();
  picture.Resize(3, 2, Color::Hex(0x336699));
  const std::string file = picture.EncodePng();

  PackedTexture& packed = Resources::Create<PackedTexture>();
  packed.file = Bytes(file);
  packed.Loaded();
  EXPECT_EQ(packed.width, 3);
  // Loaded takes only the size from the file; the first call of Pixel fills in the pixels.
  EXPECT_TRUE(packed.pixels.IsEmpty());
  EXPECT_EQ(packed.Pixel(2, 1), Color::Hex(0x336699));

  packed.file = Bytes(std::string_view(file).substr(0, 40));  // its size is whole, its picture is not
  packed.Loaded();
  // An unreadable picture gives clear pixels, and not those unpacked from the file before.
  EXPECT_EQ(packed.Pixel(2, 1).a, 0);
}

GAME_TEST(Texture, WritingIntoOneLeavesItsPackAlone) {
  Texture& picture = Resources::Create<Texture>();
  picture.Resize(2, 2, Color::Hex(0x336699));
  const std::string content = ContentWriter::Asset(picture);
  const auto pack = Pack::FromBytes(Pack::Write({{"Picture", "Texture", content}}));
  Resources::Mount(pack);

  const Ref<Texture> loaded = Resources::Load<Texture>("Picture");
  EXPECT_EQ(loaded->pixels, picture.pixels);
  loaded->SetPixel(0, 0, Color::Hex(0xff0000));
  EXPECT_EQ(loaded->Pixel(0, 0), Color::Hex(0xff0000));
  EXPECT_EQ(loaded->Pixel(1, 1), Color::Hex(0x336699));
  // The pack must still hold the bytes it was made of, however the texture came by its pixels.
  EXPECT_EQ(pack->Find("Picture")->bytes, content);
}
