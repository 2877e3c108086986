#pragma once

#include <string_view>

#include "backend/config/TableParser.h"

/// Gets the tables that say what the products cost and do in this release: from the disk while their versions stand,
/// else from the configuration server.
class ProductSettingsManager {
 public:
  /// Begins anew. Asks until it has them, once per second.
  static void LoadSettings();
  static bool allSettingsLoaded();
  /// Players whose tables differ do not meet. Due once they are loaded.
  static void AppendNetVersion();
  /// Whether those of this run are still the ones that the server's list names. What is no list names none.
  static bool IsCurrent(std::string_view list);

  // Empty until they are loaded.
  static const TableParser::Table& productSettingsDictionary();
  static const TableParser::Table& weaponSettingsDictionary();
};
