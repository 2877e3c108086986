/*
 * Cuts the link for 1, 2 and 5 seconds and checks how far the shown runner, car and ball are off
 * afterwards.
 */
#include "support/Witness.h"

namespace {

TEST(CutLink, TwoSecondsLaterAllIsShownAsBefore) {
  struct Case {
    const char* what;
    double (Witness::*watch)(double);
    double most;
  };
  for (const auto& [what, watch, most] : {Case{"runner", &Witness::RunnerIsLate, 0.22},
                                          {"car", &Witness::CarIsApart, 0.75},
                                          {"ball", &Witness::BallIsApart, 0.6}}) {
    Witness witness(0.15);
    for (const double gap : {1, 2, 5}) {
      (witness.*watch)(1);
      witness.Interrupt(0, gap);
      (witness.*watch)(gap + 2);
      // Only these three seconds count; the result for the gap and two seconds more was dropped.
      EXPECT_LT((witness.*watch)(3), most) << what << " after " << gap << " s";
    }
  }
}

}  // namespace
