#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Digests, ciphers and written forms of bytes. Bytes stand in strings, as they do in packs and messages.

std::string Sha1(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacSha1(std::string_view key, std::string_view bytes);
/// A key of any size from a password.
std::string Pbkdf2Sha1(std::string_view password, std::string_view salt, int rounds, int size);

/// AES with a key of 32 bytes and a start block of 16, fed back by whole blocks (CFB) and padded to them (PKCS #7).
std::string EncryptAes(std::string_view key, std::string_view start, std::string_view plain);
/// None where the padding shows that key or bytes are wrong.
std::optional<std::string> DecryptAes(std::string_view key, std::string_view start, std::string_view cipher);

/// Combines each 16-bit unit of a text with a byte of the key, in turn; done twice it gives the text back. A format
/// that product tables come in, no protection.
std::string CipherUnits(std::string_view text, std::string_view key);

/// Strong random bytes, for keys and tokens.
std::string RandomBytes(int size);
/// Takes as long for bytes that differ early as for those that differ late.
bool SameSecret(std::string_view a, std::string_view b);
/// Overwrites a key before its memory is given back.
void Wipe(std::string& secret);

/// Two small letters or digits for each byte.
std::string ToHex(std::string_view bytes);
std::optional<std::string> FromHex(std::string_view text);
/// The standard alphabet, padded, in one line.
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);
