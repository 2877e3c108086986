/*
 * Checks how products, VIP time and money are merged between the device and the saved games of the
 * cloud. The merge functions are tried alone first, then through the wrapper and the push and pull
 * helpers, with contents and failures set by SavedGames::Put and FailNext. Bought products wait in
 * a stored queue until a save has taken them. Answers come some frames later, so Steps follows
 * each call, and SignIn has to precede whatever is meant to succeed.
 */
#include "backend/cloud/CloudHelpers.h"
#include "backend/cloud/GameServicesWrapper.h"
#include "engine/outside/GameServices.h"
#include "engine/outside/OutsideServices.h"
#include "engine/outside/SavedGames.h"
#include "foundation/storage/settings.h"
#include "store/vip/ManagerVip.h"
#include "support/GameTest.h"

namespace {

constexpr const char* queue = "ProductsForPush";

void SignIn() {
  GameServices::SetSignIn(true, true);
  GameServicesWrapper::Init([](bool) {});
  Steps(3);
}

std::string LoadProducts() {
  // Remains "none" if no answer comes within the 30 frames.
  std::string answer = "none";
  GameServicesWrapper::LoadProducts([&](const std::string& text) { answer = text; });
  Steps(30);
  return answer;
}

TEST(CloudRecords, MergingNeverTakesAnythingAway) {
  // The result is the union of the pieces between commas, and an empty piece counts as one. Here
  // "", a, b meets b, c, "" and only c is new, so the comma at the end disappears.
  EXPECT_EQ(ProductsMerger(",a,b", "b,c,").text, ",a,b,c");
  EXPECT_EQ(ProductsMerger("", "").text, "");

  using From = MergedRecord::From;
  // The larger number wins with its text unchanged, and equal ones go to the second, as the kept
  // space in " 7" shows. Text that is no number loses to any number; two such texts give an empty
  // one.
  const std::tuple<const char*, const char*, const char*, From> numbers[] = {
      {"5", "7", "7", From::Second},  {"7", "5", "7", From::First},  {"7", " 7", " 7", From::Second},
      {"-9", "x", "-9", From::First}, {"x", "4", "4", From::Second}, {"x", "y", "", From::Both}};
  for (const auto& [first, second, text, from] : numbers) {
    const MergedRecord merged = MergaMaxValue(first, second);
    EXPECT_EQ(merged.text, text) << first;
    EXPECT_EQ(merged.from, from) << first;
  }

  // Each part is taken at its largest: 500 from the first text and 35 from the second.
  EXPECT_EQ(VersionAndMoneyMerger("133_500_20", "133_450_35").text, "133_500_35");
  EXPECT_EQ(VersionAndMoneyMerger("abc", "133_450_35").text, "133_450_35");
  // Four parts are too many and 99999999999 does not fit into 32 bits, so neither text counts.
  EXPECT_EQ(VersionAndMoneyMerger("1_2_3_4", "1_99999999999_3").text, "");
}

GAME_TEST(CloudRecords, AFailedReadTakesNothingFromTheRecord) {
  SignIn();
  SavedGames::Put("ZAV_PRODUCTS", {{.bytes = "a,b"}});
  GameServicesWrapper::AddForFutureSave("c");
  // The save cannot read the record, so it must not write: the record stays "a,b" and "c," stays
  // in the queue for the next save.
  SavedGames::FailNext({SavedGameStatus::Failed});
  GameServicesWrapper::SaveProducts();
  Steps(30);
  EXPECT_EQ(LoadProducts(), "a,b");
  EXPECT_EQ(ZAVStorage::Get<std::string>(queue), "c,");
  GameServicesWrapper::SaveProducts();
  Steps(30);
  EXPECT_EQ(LoadProducts(), "a,b,c,");
  EXPECT_EQ(ZAVStorage::Get<std::string>(queue), "");
}

GAME_TEST(CloudRecords, WhatIsBoughtDuringASaveComesWithTheNext) {
  SignIn();
  GameServicesWrapper::AddForFutureSave("a");
  GameServicesWrapper::SaveProducts();
  // One frame gets the save under way before "b" is bought. It may remove only what it took, so
  // "b," has to remain in the queue.
  Steps(1);
  GameServicesWrapper::AddForFutureSave("b");
  Steps(30);
  EXPECT_EQ(LoadProducts(), ",a");
  EXPECT_EQ(ZAVStorage::Get<std::string>(queue), "b,");
}

GAME_TEST(CloudRecords, VersionsInConflictEndAsTheirUnion) {
  SignIn();
  const std::vector<SavedGame> versions{
      {.bytes = "a,b", .modified = 2}, {.bytes = "b,c", .modified = 1}, {.bytes = "d"}};
  SavedGames::Put("ZAV_PRODUCTS", versions);
  EXPECT_EQ(LoadProducts(), "a,b,c,d");

  // Put again so that the push meets the conflict as well.
  SavedGames::Put("ZAV_PRODUCTS", versions);
  CloudPushHelper::Run("ZAV_PRODUCTS", &ProductsMerger, "e", nullptr);
  Steps(30);
  EXPECT_TRUE(OutsideServices::Calls().back().ends_with("conflict:'merged'")) << OutsideServices::Calls().back();
  EXPECT_EQ(LoadProducts(), "a,b,c,d,e");

  // The older version holds the larger value, so 500 shows that the value decides and not the
  // time.
  SavedGames::Put("ZAV_ACCOUNT_VIP", {{.bytes = "500", .modified = 1}, {.bytes = "100", .modified = 2}});
  GameServicesWrapper::LoadAccountVip();
  Steps(30);
  EXPECT_EQ(ManagerVip::GetExpireVipServer(), 500);
}

GAME_TEST(CloudRecords, VersionAndMoneyAreSavedAtTheirLargest) {
  SignIn();
  // The digits of this version become 13345. That is above the saved 133, while the saved 500 is
  // above the 450 held here, so the parts of the result come from both sides.
  settings::verConnectNet = "GAME_1.3.3_4_5";
  settings::SetCashCount(450);
  settings::SetMonetBCount(35);
  SavedGames::Put("ZAV_VERSION_MONEY", {{.bytes = "133_500_20"}});
  GameServicesWrapper::SaveVersionAndMoney();
  Steps(30);
  std::string saved;
  CloudPullHelper::Run("ZAV_VERSION_MONEY", &VersionAndMoneyMerger, [&](bool, const std::string& t) { saved = t; });
  Steps(30);
  EXPECT_EQ(saved, "13345_500_35");
}

GAME_TEST(CloudRecords, AReadAlwaysAnswers) {
  EXPECT_EQ(LoadProducts(), "Exception") << "the device has no such services";
  GameServices::SetSignIn(false, false);
  GameServicesWrapper::InitializePlugin();
  // Every read gets its answer, but only the first ones may bring up the sign-in.
  for (int i = 0; i < 5; ++i) EXPECT_EQ(LoadProducts(), "Authenticate error") << i;
  int signIns = 0, answers = 0;
  for (const std::string& call : OutsideServices::Calls()) signIns += call == "game services: sign in and ask";
  EXPECT_EQ(signIns, 3) << "the player is not asked for ever";
  GameServicesWrapper::TryAuthenticate([&](bool) { ++answers; });
  Steps(5);
  EXPECT_EQ(answers, 0);

  GameServices::SetSignIn(true, true);
  GameServicesWrapper::Authenticate([](bool) {}, true);
  Steps(3);
  SavedGames::Put("ZAV_PRODUCTS", {{.bytes = "a"}});
  // A single time-out is made good by another try; two in a row reach the caller.
  SavedGames::FailNext({SavedGameStatus::TimeOut});
  EXPECT_EQ(LoadProducts(), "a");
  SavedGames::FailNext({SavedGameStatus::TimeOut, SavedGameStatus::TimeOut});
  EXPECT_EQ(LoadProducts(), "Exception: TimeOut");
}

}  // namespace
