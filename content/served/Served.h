#pragma once

#include <map>
#include <string>

/// Where players get a newer version. A release names its page in the store here.
inline constexpr const char* storeAddress = "";

/// What the configuration server hands out, by its path: versions, settings and the product tables.
std::map<std::string, std::string> ServedFiles();
