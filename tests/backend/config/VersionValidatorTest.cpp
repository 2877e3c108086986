/*
 * Checks two readings of a version text: whether it forbids this build to play, and which single
 * number it becomes. Texts that are not a version of up to three numbers forbid nothing.
 */
#include <gtest/gtest.h>

#include "backend/config/VersionValidator.h"
#include "foundation/BuildNumberForInapps.h"

namespace {

TEST(VersionValidator, OnlyANewerVersionKeepsThisOneFromPlaying) {
  const std::string own(BuildNumberForInapps::BuildNumber);
  const std::vector<std::string> allowed{own,      own + "\n", "1.2.14", "1.3",   "1",
                                         "0.9.99", "",         "<html>", "1.3.x", "9.9.9.9"};
  const std::vector<std::string> newer{own + "0", "1.10.0", "2"};
  for (const std::string& version : allowed) EXPECT_TRUE(VersionValidator::CheckVersion(version)) << version;
  for (const std::string& version : newer) EXPECT_FALSE(VersionValidator::CheckVersion(version)) << version;
}

TEST(VersionValidator, NumbersOfVersionsOverlap) {
  // Parts weigh 100, 10 and 1 and are not capped, so 1.2.13 gives 100 + 20 + 13 = 133, the same as
  // 1.3.3.
  const std::pair<const char*, int> numbers[] = {{"1.3.3", 133}, {"1.2.13", 133}, {"1.10.0", 200},        {"1.4", 140},
                                                 {"2", 200},     {"word", 0},     {"99999999", INT32_MAX}};
  for (const auto& [version, number] : numbers) EXPECT_EQ(VersionValidator::ConvertStringToInt(version), number);
}

}  // namespace
