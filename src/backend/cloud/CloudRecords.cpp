/*
 * Defines what is kept in the account and how it gets there. A save pulls the record, merges the
 * new text into it and pushes the result, so that what other devices wrote survives. Ids of
 * products wait in the typed store until a push has succeeded, and thus outlast failures.
 */
#include <algorithm>

#include "backend/cloud/CloudHelpers.h"
#include "backend/cloud/GameServicesWrapper.h"
#include "engine/text/Split.h"
#include "foundation/storage/settings.h"
#include "store/vip/ManagerVip.h"

namespace {

// The names of records must be literals or live as long: Save hands the bare pointer to a callback
// that runs later.
constexpr const char* products = "ZAV_PRODUCTS";
constexpr const char* vip = "ZAV_ACCOUNT_VIP";
constexpr const char* versionAndMoney = "ZAV_VERSION_MONEY";
/// Ids that have not reached the account yet, each with "," behind it.
constexpr StoredValue<std::string> productsForPush{"ProductsForPush"};

/// Adds to a record. Where it cannot be read nothing is written: that would take away what is in it.
void Save(const char* record, RecordMerger merger, const std::string& text,
          CloudPushHelper::CommitComplete complete = nullptr) {
  CloudPullHelper::Run(record, merger, [=](bool hasSucceeded, const std::string& saved) {
    if (hasSucceeded) CloudPushHelper::Run(record, merger, merger(saved, text).text, complete);
  });
}

}  // namespace

// --- Products ---

void GameServicesWrapper::LoadProducts(std::function<void(const std::string&)> completeHandler) {
  // The success flag is dropped, so the handler has to tell ids from the text of an error itself.
  CloudPullHelper::Run(products, &ProductsMerger,
                       [=](bool, const std::string& idsOrError) { completeHandler(idsOrError); });
}

void GameServicesWrapper::AddForFutureSave(const std::string& id) {
  productsForPush = std::string(productsForPush) + id + ",";
}

void GameServicesWrapper::SaveProducts() {
  // A copy of what this save carries. The stored list may grow before the answer comes.
  const std::string waiting = productsForPush;
  const auto complete = [waiting](bool hasSucceeded) {
    // The ids stay stored and go along with the next save.
    if (!hasSucceeded) return;
    const std::vector<std::string> saved = Split(waiting, ',');
    std::string left;  // bought while the others were on their way
    for (const std::string& id : Split(std::string(productsForPush), ','))
      if (std::ranges::find(saved, id) == saved.end()) left += id + ",";
    // If "a,b," was sent and "c" was added meanwhile, the store holds "a,b,c," and "c," is left.
    // Clearing it all would lose "c".
    ZAVStorage::Set<std::string>(productsForPush.key, left, true);
  };
  if (!waiting.empty()) Save(products, &ProductsMerger, waiting, complete);
  SaveVersionAndMoney();
}

void GameServicesWrapper::DeleteProducts() { Save(products, &ProductsMerger, ""); }

// --- The other records ---

void GameServicesWrapper::SaveVersionAndMoney() {
  std::string version = settings::verConnectNet;
  // The merger reads the version as one whole number, so "1.20.3" is saved as "1203".
  std::erase_if(version, [](char c) { return c < '0' || c > '9'; });
  Save(versionAndMoney, &VersionAndMoneyMerger,
       Join(version, "_", settings::CashCount(), "_", settings::MonetBCount()));
}

void GameServicesWrapper::LoadStars() {
  CloudPullHelper::Run("ZAV_STARS", &MergaMaxValue, [](bool hasSucceeded, const std::string& text) {
    if (hasSucceeded && !text.empty() && !ReadInt(text)) Log::Warning("the saved stars are no number");
  });
}

void GameServicesWrapper::LoadAccountVip() {
  CloudPullHelper::Run(vip, &MergaMaxValue, [](bool, const std::string& text) {
    // The success flag is not needed: the error texts of the pull are no numbers, so they restore
    // nothing, as does an empty record.
    if (const std::optional<int> expire = ReadInt(text)) ManagerVip::RestoreExpire(*expire);
  });
}

// The merger keeps the larger number, so a device with an earlier expiry does not shorten a later
// one in the account.
void GameServicesWrapper::SaveAccountVip() { Save(vip, &MergaMaxValue, ToText(ManagerVip::GetExpireVipServer())); }
