/*
 * Reads and writes starter packs as JSON, and keeps what became of each in ZAVStorage. The pack
 * itself holds only what the server described; whether it was bought and when its sale ends are
 * looked up under keys that begin with its starterPackID. SetAvailable begins the sale and
 * availableForPurcase tells whether it still runs, both by the server's clock.
 */
#include "store/starterpacks/StarterPack.h"

#include "backend/config/JSONManager.h"
#include "engine/maths/Maths.h"
#include "foundation/storage/ZAVStorage.h"

namespace {

// Leaves the number as it was when the field is missing or not a number, so the struct's defaults
// stand. Reading as double first lets a whole-number field accept 7.0 as well as 7.
template <typename Number>
void ReadField(const Json& json, const char* name, Number& number) {
  const auto found = json.find(name);
  if (found == json.end() || !found->is_number()) return;
  number = static_cast<Number>(std::is_integral_v<Number> ? Truncated(found->get<double>()) : found->get<double>());
}

// Chosen over the template for strings, since a plain function wins where both fit equally well.
void ReadField(const Json& json, const char* name, std::string& text) {
  const auto found = json.find(name);
  if (found != json.end() && found->is_string()) text = *found;
}

}  // namespace

// --- What became of it ---

bool StarterPack::purchased() const { return ZAVStorage::Get<bool>(starterPackID + "_purchased"); }
void StarterPack::SetPurchased() const { ZAVStorage::Set<bool>(starterPackID + "_purchased", true, true); }
int StarterPack::availableUntil() const { return ZAVStorage::Get<int>(starterPackID + "_availableUntil"); }

bool StarterPack::availableForPurcase() const {
  const JSONManager& clock = JSONManager::Instance();
  // The end itself no longer counts. Before the sale has begun the end is 0, which no server time
  // lies before, so the pack is not available either.
  return clock.ServerTimeLoad() && clock.GetServerTime() < availableUntil() && !purchased();
}

bool StarterPack::SetAvailable() const {
  const JSONManager& clock = JSONManager::Instance();
  if (purchased() || !clock.ServerTimeLoad()) return false;
  ZAVStorage::Set<int>(starterPackID + "_setAvailableTime", clock.GetServerTime(), true);
  // With a server time of 1'000'000 and a timer of 3'600 the sale ends at 1'003'600. A further
  // call before the purchase counts from the new time, as the old end is not looked at.
  ZAVStorage::Set<int>(starterPackID + "_availableUntil", clock.GetServerTime() + availabilityTimer, true);
  return true;
}

// --- As the server hands it out ---

StarterPack StarterPack::FromJson(const Json& json) {
  StarterPack pack;
  if (!json.is_object()) return pack;
  ReadField(json, "starterPackID", pack.starterPackID);
  ReadField(json, "inAppID", pack.inAppID);
  ReadField(json, "price", pack.price);
  ReadField(json, "priceWithoutSale", pack.priceWithoutSale);
  ReadField(json, "benefit", pack.benefit);
  ReadField(json, "availabilityTimer", pack.availabilityTimer);
  ReadField(json, "neededPlayerLevelToShow", pack.neededPlayerLevelToShow);
  // A pack without a list of rewards gets an empty one.
  for (const Json& reward : json.value("listRewards", Json::array()))
    pack.listRewards.push_back(Reward::FromJson(reward));
  return pack;
}

Json StarterPack::ToJson() const {
  Json rewards = Json::array();
  for (const Reward& reward : listRewards) rewards.push_back(reward.ToJson());
  // The names have to match those in FromJson, as a field under another name would be read back as
  // its default.
  return {{"starterPackID", starterPackID},
          {"inAppID", inAppID},
          {"price", price},
          {"priceWithoutSale", priceWithoutSale},
          {"benefit", benefit},
          {"availabilityTimer", availabilityTimer},
          {"listRewards", rewards},
          {"neededPlayerLevelToShow", neededPlayerLevelToShow}};
}

std::vector<StarterPack> ReadStarterPacks(const std::string& json) {
  const std::optional<Json> list = ReadJson(json);
  std::vector<StarterPack> packs;
  // Text that cannot be read, or that is no object at the top, gives an empty list.
  if (list && list->is_object())
    for (const Json& pack : list->value("starterPacks", Json::array())) packs.push_back(StarterPack::FromJson(pack));
  return packs;
}

std::string WriteStarterPacks(const std::vector<StarterPack>& packs) {
  Json list = Json::array();
  for (const StarterPack& pack : packs) list.push_back(pack.ToJson());
  return WriteJson({{"starterPacks", list}});
}
