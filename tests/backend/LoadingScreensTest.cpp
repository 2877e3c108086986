/*
 * Checks the text for byte counts in units of 1024, where a value just short of the next unit
 * already reads as it: 1048575, one byte below 1024 × 1024, gives 1 MB.
 */
#include "backend/LoadBundleUi.h"
#include "backend/SceneLoadBar.h"
#include "support/GameTest.h"

namespace {

TEST(LoadBundleUi, SizesAreWrittenInTheNearestUnit) {
  const struct {
    int64_t bytes;
    int decimals;
    const char* text;
  } cases[] = {{0, 0, "0 bytes"},   {999, 0, "999 bytes"}, {1000, 0, "1 KB"},     {1536, 0, "2 KB"},
               {1536, 1, "1.5 KB"}, {1048575, 0, "1 MB"},  {-1536, 0, "-1.5 KB"}, {5'000'000'000, 2, "4.66 GB"}};
  for (const auto& [bytes, decimals, text] : cases) EXPECT_EQ(LoadBundleUi::SizeSuffix(bytes, decimals), text);
}

}  // namespace
