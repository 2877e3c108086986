#include "backend/cloud/CloudRecords.h"

#include <algorithm>
#include <array>
#include <optional>
#include <vector>

#include "backend/cloud/GameServicesWrapper.h"
#include "foundation/settings.h"
#include "store/ManagerVip.h"

namespace {

constexpr const char* products = "ZAV_PRODUCTS";
constexpr const char* vip = "ZAV_ACCOUNT_VIP";
constexpr const char* versionAndMoney = "ZAV_VERSION_MONEY";
/// Ids that have not reached the account yet, each with "," behind it.
constexpr StoredValue<std::string> productsForPush{"ProductsForPush"};

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
    parts.emplace_back(text.substr(0, end));
  parts.emplace_back(text);
  return parts;
}

bool Contains(const std::vector<std::string>& texts, const std::string& text) {
  return std::ranges::find(texts, text) != texts.end();
}

/// Version, cash and gold.
std::optional<std::array<int, 3>> ParseVersionAndMoney(const std::string& text) {
  const std::vector<std::string> parts = Split(text, '_');
  std::array<int, 3> numbers;
  if (parts.size() != numbers.size()) return std::nullopt;
  for (std::size_t i = 0; i < numbers.size(); ++i) {
    const std::optional<int> number = ReadInt(parts[i]);
    if (!number) return std::nullopt;
    numbers[i] = *number;
  }
  return numbers;
}

/// Adds to a record. Where it cannot be read nothing is written: that would take away what is in it.
void Save(const char* record, RecordMerger merger, const std::string& text,
          CloudPushHelper::CommitComplete complete = nullptr) {
  CloudPullHelper::Run(record, merger, [=](bool hasSucceeded, const std::string& saved) {
    if (hasSucceeded) CloudPushHelper::Run(record, merger, merger(saved, text).text, complete);
  });
}

}  // namespace

// --- Merging ---

MergedRecord ProductsMerger(const std::string& first, const std::string& second) {
  std::vector<std::string> ids;
  for (const std::string& text : {first, second})
    for (const std::string& id : Split(text, ','))
      if (!Contains(ids, id)) ids.push_back(id);
  std::string merged = ids[0];
  for (std::size_t i = 1; i < ids.size(); ++i) merged += "," + ids[i];
  return {merged};
}

MergedRecord MergaMaxValue(const std::string& first, const std::string& second) {
  const std::optional<int> a = ReadInt(first), b = ReadInt(second);
  if (!a && !b) return {};
  if (a > b) return {first, MergedRecord::From::First};  // none is less than any number
  return {second, MergedRecord::From::Second};
}

MergedRecord VersionAndMoneyMerger(const std::string& first, const std::string& second) {
  const auto a = ParseVersionAndMoney(first), b = ParseVersionAndMoney(second);
  if (!a && !b) return {};
  std::array<int, 3> largest = a ? *a : *b;
  if (b) std::ranges::transform(largest, *b, largest.begin(), [](int x, int y) { return std::max(x, y); });
  return {Join(largest[0], "_", largest[1], "_", largest[2])};
}

// --- Products ---

void GameServicesWrapper::LoadProducts(std::function<void(const std::string&)> completeHandler) {
  CloudPullHelper::Run(products, &ProductsMerger,
                       [=](bool, const std::string& idsOrError) { completeHandler(idsOrError); });
}

void GameServicesWrapper::AddForFutureSave(const std::string& id) {
  productsForPush = std::string(productsForPush) + id + ",";
}

void GameServicesWrapper::SaveProducts() {
  const std::string waiting = productsForPush;
  const auto complete = [waiting](bool hasSucceeded) {
    if (!hasSucceeded) return;
    std::string left;  // bought while the others were on their way
    for (const std::string& id : Split(std::string(productsForPush), ','))
      if (!Contains(Split(waiting, ','), id)) left += id + ",";
    ZAVStorage::Set<std::string>(productsForPush.key, left, true);
  };
  if (!waiting.empty()) Save(products, &ProductsMerger, waiting, complete);
  SaveVersionAndMoney();
}

void GameServicesWrapper::DeleteProducts() { Save(products, &ProductsMerger, ""); }

// --- The other records ---

void GameServicesWrapper::SaveVersionAndMoney() {
  std::string version = settings::verConnectNet;
  std::erase_if(version, [](char c) { return c < '0' || c > '9'; });
  Save(versionAndMoney, &VersionAndMoneyMerger,
       Join(version, "_", settings::CashCount(), "_", settings::MonetBCount()));
}

void GameServicesWrapper::LoadAccountVip() {
  CloudPullHelper::Run(vip, &MergaMaxValue, [](bool, const std::string& text) {
    if (const std::optional<int> expire = ReadInt(text)) ManagerVip::RestoreExpire(*expire);
  });
}

void GameServicesWrapper::SaveAccountVip() { Save(vip, &MergaMaxValue, ToText(ManagerVip::GetExpireVipServer())); }
