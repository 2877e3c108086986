#pragma once

#include <string>

#include "engine/store/Secrets.h"

/// The keys that the game shares with its services.
namespace ServiceKeys {

/// What the game asks of the backend is signed with it.
inline std::string Backend() { return Secrets::GetShared("backend", 14); }
/// The device's store signs its receipts with it. Whoever has it can make as many as he likes.
inline std::string Receipts() { return Secrets::GetApart("receipts", 32); }
/// Product tables are enciphered with it.
inline std::string Tables() { return Secrets::GetShared("product tables", 64); }

}  // namespace ServiceKeys
