/*
 * Wraps OpenSSL for digests, key derivation, AES and random bytes, and converts bytes to and from
 * hex and Base64. Library calls that go through Check throw runtime_error when they fail, while
 * the decoding functions return nullopt for malformed input. EncryptAes and DecryptAes share
 * RunAes, which knows nothing of padding: one adds it before the call, the other checks and
 * removes it after.
 */
#include "engine/crypto/Crypto.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

#include "engine/text/Text.h"

namespace {

const unsigned char* In(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }
unsigned char* Out(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

void Check(bool isDone) {
  if (!isDone) throw std::runtime_error("the cryptographic library refuses");
}

std::string Digest(const EVP_MD* kind, std::string_view bytes) {
  std::string digest(EVP_MD_get_size(kind), 0);
  Check(EVP_Digest(bytes.data(), bytes.size(), Out(digest), nullptr, kind, nullptr));
  return digest;
}

constexpr std::size_t blockSize = 16;

/// A stream cipher: as many bytes come out as go in.
std::string RunAes(std::string_view key, std::string_view start, std::string_view bytes, bool isEncrypting) {
  // The library gets bare pointers and reads as many bytes as the cipher needs, so wrong sizes
  // have to be stopped here.
  if (key.size() != 32 || start.size() != blockSize) throw std::invalid_argument("the cipher needs 32 and 16 bytes");
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  std::string result(bytes.size(), 0);
  int size = 0;
  // The && keeps a null context from being used. A stream cipher holds no bytes back, so one
  // update writes the whole result and no final call follows.
  Check(cipher && EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cfb128(), nullptr, In(key), In(start), isEncrypting) &&
        EVP_CipherUpdate(cipher.get(), Out(result), &size, In(bytes), static_cast<int>(bytes.size())));
  return result;
}

}  // namespace

std::string Sha1(std::string_view bytes) { return Digest(EVP_sha1(), bytes); }
std::string Sha256(std::string_view bytes) { return Digest(EVP_sha256(), bytes); }

std::string HmacSha1(std::string_view key, std::string_view bytes) {
  std::string digest(EVP_MD_get_size(EVP_sha1()), 0);
  Check(HMAC(EVP_sha1(), key.data(), static_cast<int>(key.size()), In(bytes), bytes.size(), Out(digest), nullptr));
  return digest;
}

std::string Pbkdf2Sha1(std::string_view password, std::string_view salt, int rounds, int size) {
  std::string key(size, 0);
  Check(PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), In(salt),
                               static_cast<int>(salt.size()), rounds, size, Out(key)));
  return key;
}

std::string EncryptAes(std::string_view key, std::string_view start, std::string_view plain) {
  // Between 1 and 16 bytes, each holding their number: 5 bytes of text get 11 bytes of value 11. A
  // text of 16 gets a full block more, so that the last byte tells the padding in every case.
  const std::size_t padding = blockSize - plain.size() % blockSize;
  std::string padded(plain);
  padded.append(padding, static_cast<char>(padding));
  std::string cipher = RunAes(key, start, padded, true);
  Wipe(padded);
  return cipher;
}

std::optional<std::string> DecryptAes(std::string_view key, std::string_view start, std::string_view cipher) {
  // Padded text has at least one whole block; this also makes plain.back() valid below.
  if (cipher.empty() || cipher.size() % blockSize != 0) return std::nullopt;
  std::string plain = RunAes(key, start, cipher, false);
  const std::size_t padding = static_cast<unsigned char>(plain.back());
  // A last byte of 3 demands that the last three bytes are all 3. The limit of one block keeps the
  // erase within the text.
  if (padding == 0 || padding > blockSize || !plain.ends_with(std::string(padding, plain.back()))) return std::nullopt;
  plain.erase(plain.size() - padding);
  return plain;
}

std::string CipherUnits(std::string_view text, std::string_view key) {
  std::u16string units = ToUnits(text);
  // The unsigned cast keeps a key byte such as 0xE9 from widening to 0xFFE9. So only the lower
  // byte of a unit changes, and surrogate halves remain halves of the same kind. The key needs at
  // least one byte.
  for (std::size_t i = 0; i < units.size(); ++i) units[i] ^= static_cast<unsigned char>(key[i % key.size()]);
  return FromUnits(units);
}

std::string RandomBytes(int size) {
  std::string bytes(size, 0);
  Check(RAND_bytes(Out(bytes), size) == 1);
  return bytes;
}

bool SameSecret(std::string_view a, std::string_view b) {
  // Sizes are compared first because CRYPTO_memcmp reads a.size() bytes from both.
  return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

void Wipe(std::string& secret) {
  // A plain memset could be optimised away, as nobody reads the bytes again. It must come before
  // clear, which sets the size to 0.
  OPENSSL_cleanse(secret.data(), secret.size());
  secret.clear();
}

std::string ToHex(std::string_view bytes) {
  constexpr char digits[] = "0123456789abcdef";
  std::string text;
  for (const unsigned char byte : bytes) text += {digits[byte >> 4], digits[byte & 15]};
  return text;
}

std::optional<std::string> FromHex(std::string_view text) {
  if (text.size() % 2 != 0) return std::nullopt;
  const auto digit = [](char c) {
    return c >= '0' && c <= '9'   ? c - '0'
           : c >= 'a' && c <= 'f' ? c - 'a' + 10
           : c >= 'A' && c <= 'F' ? c - 'A' + 10
                                  : -1;
  };
  std::string bytes;
  for (std::size_t i = 0; i < text.size(); i += 2) {
    const int high = digit(text[i]), low = digit(text[i + 1]);
    if (high < 0 || low < 0) return std::nullopt;
    // "4f" gives 4 << 4 | 15, which is 79.
    bytes += static_cast<char>(high << 4 | low);
  }
  return bytes;
}

std::string ToBase64(std::string_view bytes) {
  // Every started group of 3 bytes takes 4 characters: 5 bytes give (5 + 2) / 3 * 4 = 8, plus the
  // zero.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, 0);  // the library closes with a zero
  EVP_EncodeBlock(Out(text), In(bytes), static_cast<int>(bytes.size()));
  text.pop_back();
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  if (text.size() % 4 != 0) return std::nullopt;
  const std::size_t padding = text.size() - (text.find_last_not_of('=') + 1);
  if (padding > 2) return std::nullopt;
  std::string bytes(text.size() / 4 * 3, 0);
  if (EVP_DecodeBlock(Out(bytes), In(text), static_cast<int>(text.size())) < 0) return std::nullopt;
  // The library decodes each '=' as zero bits and still fills whole groups of 3. "TWE=" gives 3
  // bytes, of which one is cut off, leaving "Ma".
  bytes.resize(bytes.size() - padding);
  return bytes;
}
