#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/maths/Shapes.h"

class BoxCollider;
class Product;
enum class RareType : int;
enum class Team : int;

/// Small tools that the whole game shares.
class ZAVUtils {
 public:
  /// "0", "1", "2" … for the whole run.
  static std::string GetUId();
  /// Real time. Looks at the clock at once, so that 0 seconds don't wait at all.
  static Routine WaitForRealSeconds(float delay);
  static std::string ConvertToBase64(std::string_view text);
  static std::string ConvertFromBase64(std::string_view text);
  /// Goes on beyond the ends.
  static Vector3 BetterLerp(Vector3 start, Vector3 end, float t) { return start + (end - start) * t; }

  static constexpr int MinutesToSeconds(int minutes) { return minutes * 60; }
  static constexpr int HoursToSeconds(int hours) { return hours * 3600; }
  static constexpr int DayToSeconds(int days) { return HoursToSeconds(days * 24); }
  static constexpr int WeekToSeconds(int weeks) { return DayToSeconds(weeks * 7); }

  /// 0:59, 1:05, 1:02:05, 1:01:01:01. Hours of 0 are left out, also after days.
  static std::string SecondsToStringTimeSpan(float seconds);
  /// Minutes and seconds alone: 1:05.
  static std::string ConvertSecondsToTime(float seconds);

  static std::string TeamToString(Team team);
  static Team StringToTeam(std::string_view text);

  static bool CheckProbability(int percent);

  /// What the box covers of the screen.
  static Rect CalculateBoxColiderSceenBounds(const BoxCollider& box);

  // --- The chain of an upgrade's levels ---
  /// The highest of the product and the levels before it.
  static RareType GetBestRareTypeInLastUpgraid(const Ref<Product>& product);
  /// The last purchased level before one that is not; the first level when there is none.
  static Ref<Product> FindLastBuyProduct(const Ref<Product>& product);
  struct UpgradeCount {
    int current;
    int max;
  };
  static UpgradeCount CountCurrentUpgraid(const Ref<Product>& product);

  // --- A smooth path through points ---
  static std::vector<Vector3> GetSmoothPath(const std::vector<Vector3>& points, int countSmoothPoints);
  /// The points, and one more at each end. A path that ends where it begins is closed.
  static std::vector<Vector3> PathControlPointGenerator(const std::vector<Vector3>& points);
  static Vector3 Interp(const std::vector<Vector3>& controlPoints, float t);

  // --- Words that follow a number ---
  static std::string GetDeclension(int number, std::string_view key);
  static std::string SelectDeclension(int number, std::string_view nominativ, std::string_view genetiv,
                                      std::string_view plural);

  // --- Text files ---
  static void WriteTextFile(const std::string& folder, const std::string& name, std::string_view text);
  static std::optional<std::string> ReadTextFile(const std::string& folder, const std::string& name);

  /// A format, not a protection: run twice with one key it gives the text back.
  static std::string EncryptDecrypt(std::string_view text, std::string_view keyText);
  static std::string EncryptDecrypt(std::string_view text, std::span<const uint8_t> keyBytes);

  /// Exchanges neighbours for which the comparison answers exactly 1.
  template <typename T, typename Comparison>
  static void BubbleSort(std::vector<T>& list, Comparison comparison) {
    for (std::size_t pass = 0; pass < list.size(); ++pass)
      for (std::size_t j = 0; j + 1 < list.size(); ++j)
        if (comparison(list[j], list[j + 1]) == 1) std::swap(list[j], list[j + 1]);
  }
};
