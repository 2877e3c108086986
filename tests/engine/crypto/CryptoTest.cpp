/*
 * Checks digests and encryption against known results, and the written forms by turning bytes into
 * text and back. Bad input to the decoders and to decryption has to give nullopt, not a partial
 * result. The comparison of secrets is tried with equal, different and shorter texts.
 */
#include <gtest/gtest.h>

#include "engine/crypto/Crypto.h"

namespace {

TEST(Crypto, DigestsMatchPublishedExamples) {
  EXPECT_EQ(ToHex(Sha1("abc")), "a9993e364706816aba3e25717850c26c9cd0d89d");
  EXPECT_EQ(ToHex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(ToHex(HmacSha1("Jefe", "what do ya want for nothing?")), "effcdf6ae5eb2fa2d27416d5f184df9c259a7c79");
  EXPECT_EQ(ToHex(Pbkdf2Sha1("password", "salt", 1, 20)), "0c0420aeb2698345cf5eac70bf2d83c965ad8ee6");
}

TEST(Crypto, AesFeedsBackWholeBlocks) {
  // 64 hex digits make 32 bytes, a key for AES-256. The start is one block of 16 bytes and the
  // plain text is two.
  const std::string key = *FromHex("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4");
  const std::string start = *FromHex("000102030405060708090a0b0c0d0e0f");
  const std::string plain = *FromHex("6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51");
  const std::string cipher = EncryptAes(key, start, plain);
  // 64 digits cover the two blocks of text; the block of padding behind them is left out.
  EXPECT_EQ(ToHex(cipher).substr(0, 64), "dc7e84bfda79164b7ecd8486985d386039ffed143b28b1c832113c6331e5407b");
  EXPECT_EQ(cipher.size(), 48u) << "whole blocks get one more for the padding";
  // 15, 16 and 17 lie around the block size, where the amount of padding changes.
  for (const int size : {0, 1, 15, 16, 17, 1000}) {
    const std::string text(size, 'x');
    EXPECT_EQ(DecryptAes(key, start, EncryptAes(key, start, text)), text);
  }
  // Without its last block the text ends in 0x51, or 81, which is more than a block and so cannot
  // be a padding length.
  EXPECT_EQ(DecryptAes(key, start, cipher.substr(0, 32)), std::nullopt);
  EXPECT_EQ(DecryptAes(key, start, "short"), std::nullopt);
}

TEST(Crypto, WrittenFormsComeBack) {
  const std::pair<std::string, std::string> examples[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}};
  for (const auto& [bytes, text] : examples) {
    EXPECT_EQ(ToBase64(bytes), text);
    EXPECT_EQ(FromBase64(text), bytes);
  }
  // 1000 is 3 * 333 + 1, so the base64 form ends in two padding signs.
  const std::string random = RandomBytes(1000);
  EXPECT_EQ(FromBase64(ToBase64(random)), random);
  EXPECT_EQ(FromHex(ToHex(random)), random);
  // Decoding is strict: padding that is missing, misplaced or too long is refused, and so are a
  // line break at the end and a foreign character.
  for (const char* wrong : {"Zg=", "Zg", "Z===", "====", "Zm9v\n", "Zm%v"}) EXPECT_EQ(FromBase64(wrong), std::nullopt);
  EXPECT_EQ(FromHex("0g"), std::nullopt);
  EXPECT_TRUE(SameSecret("abc", "abc"));
  EXPECT_FALSE(SameSecret("abc", "abd"));
  EXPECT_FALSE(SameSecret("abc", "ab"));
}

}  // namespace
