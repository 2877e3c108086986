/*
 * Packs numbers and flags into 32-bit words and reads them back. A field's maximum sets its width,
 * so a reader must ask in the order, and with the maxima, used for packing.
 */
#include <gtest/gtest.h>

#include "net/sync/DataPacker.h"

namespace {

TEST(DataPacker, FieldsFollowEachOtherWithoutGaps) {
  DataPacker out(3);
  EXPECT_EQ(out.GetInt(0), 0);
  // A maximum of 180 needs 8 bits, so the 7 that follows starts at bit 8 and adds 7 * 256.
  out.PackInt(180, 180);
  out.PackInt(7, 100);
  EXPECT_EQ(out.GetInt(0), 180 + 7 * 256);
  out.PackInt(2000, 1500);  // above its maximum, but it fits
  out.PackInt(130, 127);    // loses its highest bit, which would have met the sign
  out.PackInt(-1, 100);
  out.PackBool(true);
  out.PackBool(false);
  out.PackInt(560, 560);
  out.PackInt(5, 0);  // no room at all
  out.PackInt(INT32_MAX, INT32_MAX);

  DataPacker in({out.GetInt(0), out.GetInt(1), out.GetInt(2)});
  EXPECT_EQ(in.UnPackInt(180), 180);
  EXPECT_EQ(in.UnPackInt(100), 7);
  EXPECT_EQ(in.UnPackInt(1500), 2000);
  EXPECT_EQ(in.UnPackInt(127), 2);
  EXPECT_EQ(in.UnPackInt(100), 127);
  EXPECT_TRUE(in.UnPackBool());
  EXPECT_FALSE(in.UnPackBool());
  EXPECT_EQ(in.UnPackInt(560), 560);
  EXPECT_EQ(in.UnPackInt(0), 0);
  EXPECT_EQ(in.UnPackInt(INT32_MAX), INT32_MAX);
}

TEST(DataPacker, TheLastBitIsTheSignAndNothingGoesBeyondIt) {
  DataPacker out(1);
  // The zero takes 31 bits, which leaves bit 31 for the flag, and the word then reads INT32_MIN.
  out.PackInt(0, INT32_MAX);
  out.PackBool(true);
  EXPECT_EQ(out.GetInt(0), INT32_MIN);
  EXPECT_THROW(out.PackBool(true), std::out_of_range);
  EXPECT_THROW(out.GetInt(1), std::out_of_range);

  DataPacker in({INT32_MIN});
  EXPECT_EQ(in.UnPackInt(INT32_MAX), 0);
  EXPECT_TRUE(in.UnPackBool());
  EXPECT_THROW(in.UnPackInt(3), std::out_of_range);
}

}  // namespace
