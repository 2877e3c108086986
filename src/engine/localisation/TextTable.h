#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/content/Resources.h"

/// The translations of some terms. All tables below "Texts/" are used together; content/texts/ makes them.
class TextTable : public Asset {
 public:
  std::vector<std::string> languages;
  std::map<std::string, std::vector<std::string>> terms;  // a text for each language
};
