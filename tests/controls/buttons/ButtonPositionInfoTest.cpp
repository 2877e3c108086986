/*
 * Reads stored texts and compares how they are written back: a decimal comma becomes a point,
 * three numbers keep just the first two, those after the fifth are dropped, and a word among them
 * gives no result.
 */
#include <gtest/gtest.h>

#include "controls/buttons/ButtonPositionInfo.h"

TEST(ButtonPositionInfo, ReadsWhatAnyDeviceWroteAndWritesOneForm) {
  const std::pair<const char*, const char*> cases[] = {{"180 95 0.5 0 1 ", "180 95 0.5 0 1 "},
                                                       {"180,5 -40 0,5 1 0 ", "180.5 -40 0.5 1 0 "},
                                                       {"1 2 3", "1 2 0 0 0 "},
                                                       {"1 2 1 0 1 6 7 ", "1 2 1 0 1 "},
                                                       {"1 x 3 0 0 ", "none"}};
  for (const auto& [stored, written] : cases) {
    const std::optional<ButtonPositionInfo> info = ButtonPositionInfo::Read(stored);
    EXPECT_EQ(info ? info->ToString() : "none", written);
  }
}
