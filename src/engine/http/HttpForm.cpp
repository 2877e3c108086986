/*
 * Writes and reads form bodies, "name=value" pairs joined by "&". AddText encodes both sides
 * before it joins them, so separators inside a value cannot split it; Read splits first and
 * decodes afterwards for the same reason. One malformed field makes Read give up the whole body.
 */
#include "engine/http/HttpForm.h"

#include "engine/crypto/Crypto.h"

namespace {

std::string Encode(std::string_view text) {
  constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
  std::string encoded;
  for (const char& c : text) {
    // Goes byte by byte: a space becomes "%20", and "é", two bytes in UTF-8, becomes "%C3%A9".
    if (plain.find(c) != plain.npos) encoded += c;
    else encoded += "%" + UpperCase(ToHex({&c, 1}));
  }
  return encoded;
}

std::optional<std::string> Decode(std::string_view text) {
  std::string decoded;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '%') {
      decoded += text[i] == '+' ? ' ' : text[i];
      continue;
    }
    // Both digits must be there: "%41" has size 3 and passes with 2 < 3, "%4" does not.
    const auto byte = i + 2 < text.size() ? FromHex(text.substr(i + 1, 2)) : std::nullopt;
    if (!byte) return std::nullopt;
    decoded += *byte;
    i += 2;
  }
  return decoded;
}

}  // namespace

HttpForm& HttpForm::AddText(std::string_view name, std::string_view value) {
  if (!_body.empty()) _body += '&';
  _body += Encode(name) + "=" + Encode(value);
  return *this;
}

std::optional<HttpForm::Fields> HttpForm::Read(std::string_view body) {
  Fields fields;
  while (!body.empty()) {
    const std::string_view field = body.substr(0, body.find('&'));
    // Takes the "&" along; the last field has none, hence the minimum.
    body.remove_prefix(std::min(field.size() + 1, body.size()));
    const std::size_t equals = field.find('=');
    if (equals == field.npos) return std::nullopt;
    auto name = Decode(field.substr(0, equals)), value = Decode(field.substr(equals + 1));
    if (!name || !value || !IsReadable(*name) || !IsReadable(*value)) return std::nullopt;
    fields.emplace_back(*std::move(name), *std::move(value));
  }
  return fields;
}
