#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Values in the player's store that need no protection: statistics, lists, choices. Nothing is written to the disk
/// before the store is. Items of lists stand between "#", so no text of a list may hold one.
class Save {
 public:
  static void SaveString(std::string_view name, std::string_view value);
  static void SaveStringArray(std::string_view name, const std::vector<std::string>& values);
  static void SaveInt(std::string_view name, int value);
  static void SaveIntArray(std::string_view name, const std::vector<int>& values);
  static void SaveLong(std::string_view name, int64_t value);
  static void SaveFloat(std::string_view name, float value);
  static void SaveFloatArray(std::string_view name, const std::vector<float>& values);
  static void SaveBool(std::string_view name, bool value);
  static void Delete(std::string_view name);
};

/// Reads them back: empty, 0, false or no list when absent. A text that is no such value is an error.
class Load {
 public:
  static std::string LoadString(std::string_view name);
  static std::optional<std::vector<std::string>> LoadStringArray(std::string_view name);
  static int LoadInt(std::string_view name);
  static std::optional<std::vector<int>> LoadIntArray(std::string_view name);
  static int64_t LoadLong(std::string_view name);
  static float LoadFloat(std::string_view name);
  static std::optional<std::vector<float>> LoadFloatArray(std::string_view name);
  static bool LoadBool(std::string_view name);
};
