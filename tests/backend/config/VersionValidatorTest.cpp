#include <gtest/gtest.h>

#include "backend/config/VersionValidator.h"

namespace {

TEST(VersionValidator, OnlyANewerVersionKeepsThisOneFromPlaying) {
  for (const char* version : {"1.3.3", "1.2.14", "1.3", "1", "0.9.99", "1.3.3\n", "", "<html>", "1.3.x", "9.9.9.9"})
    EXPECT_TRUE(VersionValidator::CheckVersion(version)) << version;
  for (const char* version : {"1.3.4", "1.4", "1.10.0", "2"})
    EXPECT_FALSE(VersionValidator::CheckVersion(version)) << version;
}

TEST(VersionValidator, NumbersOfVersionsOverlap) {
  const std::pair<const char*, int> numbers[] = {{"1.3.3", 133}, {"1.2.13", 133}, {"1.10.0", 200},        {"1.4", 140},
                                                 {"2", 200},     {"word", 0},     {"99999999", INT32_MAX}};
  for (const auto& [version, number] : numbers) EXPECT_EQ(VersionValidator::ConvertStringToInt(version), number);
}

}  // namespace
