#include "benchmarks/Bench.h"
#include "foundation/storage/ZAVStorage.h"

namespace {

BENCH("10,000 reads of stored values in memory", "ms", 1) {
  std::vector<std::string> keys;
  for (int i = 0; i < 300; ++i) ZAVStorage::Set<int>(keys.emplace_back("keyOfSomeStoredValue" + std::to_string(i)), i);
  return Milliseconds([&] {
    int sum = 0;
    for (int i = 0; i < 10'000; ++i) sum += ZAVStorage::Get<int>(keys[i % 300]);
    if (sum < 0) ZAVStorage::Delete("");
  });
}

BENCH("saving 300 stored values of which none has changed", "ms", 0.01) {
  for (int i = 0; i < 300; ++i) ZAVStorage::Set<int>("keyOfSomeStoredValue" + std::to_string(i), i);
  ZAVStorage::SaveAll(false);
  return Milliseconds([] { ZAVStorage::SaveAll(false); });
}

}  // namespace
