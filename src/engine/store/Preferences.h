#pragma once

#include <filesystem>
#include <string>
#include <string_view>

/// The player's own key-value store: int, float and text entries. A read of an absent key, or of one of another kind,
/// gives the default. Keys are any text. What was flushed survives a killed process; a write that was cut off leaves
/// the old content. Pause and quit flush by themselves.
class Preferences {
 public:
  /// Where this client keeps its store; without a folder it lives in memory only. Due before the first read.
  /// A damaged store is set aside and a new one begun; one that cannot be read throws.
  static void Open(const std::string& folder);
  /// Where other files of this player may lie. A temporary place, gone after the run, where nothing is kept.
  static std::filesystem::path Folder();

  static int Int(std::string_view key, int otherwise = 0);
  static float Float(std::string_view key, float otherwise = 0);
  static std::string Text(std::string_view key, std::string_view otherwise = {});
  static void SetInt(std::string_view key, int value);
  static void SetFloat(std::string_view key, float value);
  static void SetText(std::string_view key, std::string_view value);
  static bool Has(std::string_view key);
  static void Delete(std::string_view key);
  static void DeleteAll();
  /// To the disk. Costs nothing when nothing has changed; what could not be written is tried again by the next flush.
  /// Says whether all of it is there now.
  static bool Flush();
  /// Whether the last write failed, as on a full disk.
  static bool HasFailed();
};
