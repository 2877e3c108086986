/*
 * Offers tools for ids, waiting, clock texts, chance, upgrade chains, smooth paths, word forms,
 * text files and a simple cipher. The clock texts share WholeSeconds, so they round alike. The
 * upgrade functions walk linked products through prevProduct and nextProduct, and need a product
 * to start from and a chain without a loop. GetSmoothPath first extends the points with
 * PathControlPointGenerator and then samples them with Interp.
 */
#include "foundation/ZAVUtils.h"

#include <cmath>

#include "catalogue/products/Product.h"
#include "engine/core/Clock.h"
#include "engine/crypto/Crypto.h"
#include "engine/maths/Random.h"
#include "engine/store/Files.h"
#include "foundation/Team.h"
#include "foundation/languages/ScriptLocalization.h"

std::string ZAVUtils::GetUId() {
  // Counts for each thread, so two threads give out the same ids. Being unsigned, it wraps without
  // undefined behaviour; the cast shows numbers past 2147483647 as negative.
  thread_local uint32_t counter = 0;
  return ToText(static_cast<int32_t>(counter++));
}

Routine ZAVUtils::WaitForRealSeconds(float delay) {
  // Fixes the end once, so that uneven frames don't add up to a longer wait. The routine goes on
  // in the first frame at or after it.
  const double end = Clock::RealTime() + delay;
  while (Clock::RealTime() < end) co_await NextFrame();
}

std::string ZAVUtils::ConvertToBase64(std::string_view text) { return ToBase64(text); }

std::string ZAVUtils::ConvertFromBase64(std::string_view text) {
  if (std::optional<std::string> bytes = FromBase64(text)) return *std::move(bytes);
  throw std::invalid_argument("this is no text in Base64");
}

// --- Clock texts ---

namespace {

// Rounds to milliseconds before it drops the fraction, so that a float just short of a whole
// second isn't shown one too low: 59.9996 gives 60, but 59.9994 gives 59.
int WholeSeconds(float seconds) { return static_cast<int>(std::llround(double{seconds} * 1000) / 1000); }

}  // namespace

std::string ZAVUtils::SecondsToStringTimeSpan(float time) {
  const int all = WholeSeconds(time);
  // A part is padded only behind a larger one that is shown. For 86465 seconds there is 1 day, no
  // hour, 1 minute and 5 seconds, which gives 1:1:05.
  const int days = all / DayToSeconds(1), hours = all / 3600 % 24, minutes = all / 60 % 60;
  std::string text;
  if (days > 0) text += Join(days, ":");
  if (hours > 0) text += Padded(hours, days > 0 ? 2 : 1) + ":";
  return text + Padded(minutes, hours > 0 ? 2 : 1) + ":" + Padded(all % 60, 2);
}

std::string ZAVUtils::ConvertSecondsToTime(float time) {
  const int all = WholeSeconds(time);
  return Join(all / 60 % 60, ":", Padded(all % 60, 2));
}

// --- Teams and chance ---

std::string ZAVUtils::TeamToString(Team team) {
  return team == Team::None || team == Team::One || team == Team::Two ? ToText(team) : "";
}

Team ZAVUtils::StringToTeam(std::string_view text) {
  // The reverse of TeamToString, by exact comparison. Other texts, the empty one included, give
  // None.
  for (const Team team : {Team::One, Team::Two})
    if (ToText(team) == text) return team;
  return Team::None;
}

bool ZAVUtils::CheckProbability(int percent) {
  // The draw starts at 1, so 0 percent always fails, and 100 always passes.
  return static_cast<float>(percent) >= Random::Shared().Range(1.0f, 100.0f);
}

// --- Upgrades ---

RareType ZAVUtils::GetBestRareTypeInLastUpgraid(const Ref<Product>& product) {
  RareType best = product->rare;
  for (Ref<Product> p = product; p; p = p->prevProduct) best = std::max(best, p->rare);
  return best;
}

Ref<Product> ZAVUtils::FindLastBuyProduct(const Ref<Product>& product) {
  Ref<Product> first = product;
  while (first->prevProduct) first = first->prevProduct;
  // Stops at the first gap: with levels 1 and 3 purchased but not 2, the answer is level 1.
  for (Ref<Product> p = first; p; p = p->nextProduct)
    if (p->Purchased() && !(p->nextProduct && p->nextProduct->Purchased())) return p;
  return first;
}

ZAVUtils::UpgradeCount ZAVUtils::CountCurrentUpgraid(const Ref<Product>& product) {
  UpgradeCount count{};
  for (Ref<Product> p = product; p; p = p->prevProduct) count.current += p->Purchased();
  count.max = count.current;
  // Adds the levels still ahead, with the product itself only if it is not purchased, as it would
  // count twice otherwise. With levels 1 and 2 of 4 purchased, asking at level 2 or at level 3
  // both gives 2 of 4.
  for (Ref<Product> p = product->Purchased() ? product->nextProduct : product; p; p = p->nextProduct) ++count.max;
  return count;
}

// --- Paths ---

std::vector<Vector3> ZAVUtils::GetSmoothPath(const std::vector<Vector3>& points, int countSmoothPoints) {
  const std::vector<Vector3> control = PathControlPointGenerator(points);
  // Three points with 10 each make 30 steps and so 31 positions, both ends included. The count
  // must be above 0, as steps is the divisor.
  const int steps = countSmoothPoints * static_cast<int>(points.size());
  std::vector<Vector3> path;
  for (int i = 0; i <= steps; ++i) path.push_back(Interp(control, static_cast<float>(i) / static_cast<float>(steps)));
  return path;
}

std::vector<Vector3> ZAVUtils::PathControlPointGenerator(const std::vector<Vector3>& points) {
  if (points.size() < 2) throw std::invalid_argument("a path has two points at least");
  const Vector3 first = points.front(), second = points[1], last = points.back(),
                beforeLast = points[points.size() - 2];
  const bool isClosed = first == last;
  // Interp needs a neighbour on both sides of each section. An open path gets its end mirrored
  // outwards: 0 and 2 put -2 in front. A closed one borrows from its other end, so A B C A becomes
  // C A B C A B and runs smoothly through the seam.
  std::vector<Vector3> control{isClosed ? beforeLast : first + (first - second)};
  control.insert(control.end(), points.begin(), points.end());
  control.push_back(isClosed ? second : last + (last - beforeLast));
  return control;
}

Vector3 ZAVUtils::Interp(const std::vector<Vector3>& control, float t) {
  const int sections = static_cast<int>(control.size()) - 3;
  // At t = 1 the product equals the number of sections, so the last section is used with u = 1.
  // Five control points make 2 sections, and t = 0.75 gives 1.5: section 1, halfway.
  const int i = std::min(Floored(t * static_cast<float>(sections)), sections - 1);
  const float u = t * static_cast<float>(sections) - static_cast<float>(i);
  const Vector3 a = control.at(i), b = control.at(i + 1), c = control.at(i + 2), d = control.at(i + 3);
  // A Catmull-Rom curve: u = 0 gives b and u = 1 gives c, so it passes through the points, while a
  // and d only bend it.
  return 0.5f * ((-a + 3 * b - 3 * c + d) * (u * u * u) + (2 * a - 5 * b + 4 * c - d) * (u * u) + (-a + c) * u + 2 * b);
}

// --- Declension ---

std::string ZAVUtils::GetDeclension(int number, std::string_view key) {
  return SelectDeclension(number, ScriptLocalization::Get(Join(key, "_nominativ")),
                          ScriptLocalization::Get(Join(key, "_genetiv")),
                          ScriptLocalization::Get(Join(key, "_plural")));
}

std::string ZAVUtils::SelectDeclension(int number, std::string_view nominativ, std::string_view genetiv,
                                       std::string_view plural) {
  const int rest = number % 100, last = rest % 10;
  // Comes before the last digit is looked at, or 11 would be taken like 1 and 12 like 2. So 21
  // takes nominativ, 3 genetiv, and 5 and 112 plural.
  if (rest >= 11 && rest <= 19) return std::string(plural);
  if (last == 1) return std::string(nominativ);
  return std::string(last >= 2 && last <= 4 ? genetiv : plural);
}

// --- Files and the table cipher ---

void ZAVUtils::WriteTextFile(const std::string& folder, const std::string& name, std::string_view text) {
  // Must come first, as the file needs its folder. A folder that exists already is no error.
  std::filesystem::create_directories(folder);
  ReplaceFile(std::filesystem::path(folder) / name, text);
}

std::optional<std::string> ZAVUtils::ReadTextFile(const std::string& folder, const std::string& name) {
  std::optional<std::string> text = ReadFile(std::filesystem::path(folder) / name);
  constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
  // Some editors put this mark in front of UTF-8 text; left in, it would count as part of the
  // content.
  if (text && text->starts_with(byteOrderMark)) text->erase(0, byteOrderMark.size());
  return text;
}

namespace {

/// Which half of a character a unit is, or 0 for a whole one.
int HalfOf(char16_t unit) { return unit >= 0xD800 && unit < 0xE000 ? unit >> 10 : 0; }

template <typename Key>
std::string Combine(std::string_view text, const Key& key) {
  std::u16string units = ToUnits(text);
  // The remainder by a key size of 0 would be undefined. An empty text needs no key and stays
  // empty.
  if (key.empty() && !units.empty()) throw std::invalid_argument("the cipher needs a key");
  // Repeats the key along the text. A unit that would change its surrogate half, or become or stop
  // being one, stays as it is. The second run meets the same choice for each unit, so it restores
  // the text: 0x41 with key 0x20 gives 0x61, and that gives 0x41 again.
  for (std::size_t i = 0; i < units.size(); ++i)
    if (const char16_t combined = units[i] ^ key[i % key.size()]; HalfOf(combined) == HalfOf(units[i]))
      units[i] = combined;  // else the result would be no text
  return FromUnits(units);
}

}  // namespace

std::string ZAVUtils::EncryptDecrypt(std::string_view text, std::string_view keyText) {
  return Combine(text, ToUnits(keyText));
}
std::string ZAVUtils::EncryptDecrypt(std::string_view text, std::span<const uint8_t> keyBytes) {
  // Bytes touch only the low 8 bits of a unit, so the check on halves always passes here. An ASCII
  // key works the same as text or as bytes.
  return Combine(text, keyBytes);
}
