/*
 * Decides whether this device takes part in a test. A number is drawn once for each key and
 * stored, and IsActive compares it with the probability given at each start; a raised probability
 * thus keeps those who were in already.
 */
#include "backend/config/ABTestElement.h"

#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "foundation/BuildNumberForInapps.h"
#include "foundation/storage/ZAVStorage.h"

DESCRIBE(ABTestingController, Component) {}

ABTestElement::ABTestElement(const std::string& key, int serverProbability, const std::string& useForVersion) {
  // Without a key it stays uninitialized and IsActive is false.
  if (!key.empty()) Init(key, serverProbability, useForVersion);
}

void ABTestElement::Init(const std::string& testKey, int probability, const std::string& versions) {
  key = testKey;
  serverProbability = probability;
  useForVersion = versions;
  if (ZAVStorage::Get<bool>(key + "_initialized")) {
    resultProbability = ZAVStorage::Get<int>(key + "_resultProbability");
  } else {
    SetResultProbability();
    // Written after the number, so that a stop between the two leads to a new draw and not to
    // reading a number that was never stored.
    ZAVStorage::Set<bool>(key + "_initialized", true, true);
  }
  initialized = true;
}

int ABTestElement::SetResultProbability() {
  resultProbability = Random::Shared().Range(0, 100);
  ZAVStorage::Set<int>(key + "_resultProbability", resultProbability, true);
  return resultProbability;
}

bool ABTestElement::IsActive() const {
  // The commas on both sides make whole numbers match: build 12 is not found in "112,120". The
  // list must have no spaces.
  const bool isForThisBuild =
      useForVersion.empty() ||
      ("," + useForVersion + ",").find(Join(",", BuildNumberForInapps::BuildNumber, ",")) != std::string::npos;
  // A probability of 0 needs its own check, as a draw of 0 would pass the comparison. With 30, a
  // draw of 30 is in and 31 is out.
  return initialized && isForThisBuild && serverProbability >= 1 && resultProbability <= serverProbability;
}
