/*
 * Checks a store's signed receipt and books its token for the first player who shows it.
 */
#include "services/backend/Receipts.h"

#include "engine/core/Clock.h"
#include "engine/crypto/Crypto.h"
#include "engine/text/JsonMember.h"
#include "social/friends/ServerResponse.h"

Receipts::Receipts(Database& database, std::string key) : _database(database), _key(std::move(key)) {
  _database.Run(R"(CREATE TABLE IF NOT EXISTS receipts (
      token TEXT PRIMARY KEY, player INTEGER NOT NULL REFERENCES players, product TEXT NOT NULL,
      time INTEGER NOT NULL))");
}

ServerResponse Receipts::Claim(int64_t player, const std::string& receipt, const std::string& signature) {
  // The signature covers the exact text, so it is checked before anything in that is read.
  if (_key.empty() || !SameSecret(signature, ToHex(HmacSha1(_key, receipt)))) return ServerResponse::WrongFormat;
  const Json fields = ReadJson(receipt).value_or(Json());
  const auto token = Member<std::string>(fields, "token"), product = Member<std::string>(fields, "product");
  if (!token || !product) return ServerResponse::WrongFormat;
  // The token is the primary key: a second insert is ignored and the first player stays. The row
  // is then read back, so he succeeds again and another one gets EntityExists.
  _database.Run("INSERT OR IGNORE INTO receipts VALUES (?1, ?2, ?3, ?4)",
                {*token, player, *product, Clock::DeviceTime()});
  const bool isHis =
      _database.Row("SELECT 1 FROM receipts WHERE token = ?1 AND player = ?2", {*token, player}).has_value();
  return isHis ? ServerResponse::Successful : ServerResponse::EntityExists;
}
