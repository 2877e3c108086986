/*
 * Turns chests into JSON text and back, and checks whatever comes from other players before it
 * becomes a ChestInfo. Both message bodies write the common members through ToJsonObject and add
 * their own to each entry. Reading goes the other way through ReadBody, which runs a fill function
 * and turns what that throws into an empty optional. Chests in JSON and chests in the arguments of
 * a remote call pass the same test, ChestInfo::Read.
 */
#include "inventory/chests/ChestMessages.h"

#include <algorithm>
#include <ranges>

#include "engine/network/Network.h"
#include "engine/text/Json.h"
#include "inventory/chests/ChestLedger.h"
#include "inventory/items/ItemFactoryRPCExporter.h"

namespace {

constexpr int HighestChestId = 1'000'000'000;

Json ToJsonObject(const ChestInfo& chest) {
  const Vector3& p = chest.chestPosition;
  const Quaternion& r = chest.chestRotation;
  return {{"id", chest.id},
          {"chestPosition", {{"x", p.x}, {"y", p.y}, {"z", p.z}}},
          {"chestRotation", {{"x", r.x}, {"y", r.y}, {"z", r.z}, {"w", r.w}}},
          {"chestType", static_cast<int>(chest.chestType)},
          {"listItems", ItemFactoryRPCExporter::ConvectorListItemsToString(chest.listItems)}};
}

/// Throws where a member is missing or of another kind.
int WholeNumber(const Json& value) {
  // The size is compared as a double before the number is narrowed: 3000000000 is a whole number
  // in JSON but would not fit into a 32-bit int. Negative numbers pass here; ChestInfo::Read
  // refuses them for ids.
  if (!value.is_number_integer() || std::abs(value.get<double>()) > HighestChestId) throw std::bad_optional_access();
  return value.get<int>();
}

ChestInfo FromJsonObject(const Json& entry) {
  const Json &p = entry.at("chestPosition"), &r = entry.at("chestRotation");
  // Where Read refuses the chest, value() throws, and ReadBody then drops the whole message, not
  // just this entry.
  return ChestInfo::Read(
             WholeNumber(entry.at("id")), static_cast<TypeChest>(WholeNumber(entry.at("chestType"))),
             {p.at("x").get<float>(), p.at("y").get<float>(), p.at("z").get<float>()},
             {r.at("x").get<float>(), r.at("y").get<float>(), r.at("z").get<float>(), r.at("w").get<float>()},
             entry.at("listItems").get<std::string>())
      .value();
}

template <typename Body>
std::optional<Body> ReadBody(std::string_view text, void (*fill)(Body&, const Json&)) {
  try {
    // The body lives inside the try block, so one that was half filled when something threw never
    // reaches the caller.
    Body body;
    fill(body, ReadJson(text).value());
    return body;
  } catch (const Json::exception&) {
  } catch (const std::bad_optional_access&) {
  }
  Log::Warning("Chests that another player sent were dropped: the message cannot be read.");
  return std::nullopt;
}

}  // namespace

// Leaves netTime at 0. SendCreatedPVPChests sets it afterwards from the last word noted for the
// chest.
ChestInfo ChestInfo::Of(const BaseChest& chest) {
  return {chest.id,       chest.chestType, chest.position,          chest.rotation,
          chest.listItem, chest.idPlayer,  chest.belongingToTheTeam};
}

std::optional<ChestInfo> ChestInfo::Read(int id, TypeChest type, Vector3 position, const Quaternion& rotation,
                                         const std::string& items) {
  constexpr float farthest = 1e6f;
  // The length of the rotation as a four-part vector, which is 1 for a proper turn: (0, 0, 0, 1)
  // passes, (0, 0, 0, 0) does not. NaN fails too, since comparisons with it are false.
  const float turnLength = std::hypot(Vector3{rotation.x, rotation.y, rotation.z}.Length(), rotation.w);
  // The type has to be looked up because callers cast it from a plain number, which may match no
  // member.
  const bool isSound = id >= 0 && id <= HighestChestId && MembersOf(type).Has(static_cast<int>(type)) &&
                       position.Length() < farthest && std::abs(turnLength - 1) < 0.01f;
  const auto listItems = isSound ? ItemFactoryRPCExporter::ConvectorStringToListItems(items) : std::nullopt;
  if (!listItems) return std::nullopt;
  // Owner, team and time keep their defaults here; callers that know them fill them in.
  return ChestInfo{id, type, position, rotation, *listItems};
}

std::string ChestStructForJSON::ToJson() const {
  Json entries = Json::array();
  for (const ChestInfo& chest : listChestInfo) {
    entries.push_back(ToJsonObject(chest));
    // FromJson reads back only idPlayer of these three.
    entries.back().update(
        {{"netTimeLastChange", Network::Time()}, {"destroyChest", false}, {"idPlayer", chest.idPlayer}});
  }
  return WriteJson({{"timers", timers}, {"listChestInfo", entries}, {"receipts", receipts}, {"isLast", isLast}});
}

std::optional<ChestStructForJSON> ChestStructForJSON::FromJson(std::string_view text) {
  return ReadBody<ChestStructForJSON>(text, [](ChestStructForJSON& body, const Json& json) {
    body.timers = WholeNumber(json.at("timers"));
    for (const Json& entry : json.at("listChestInfo")) {
      body.listChestInfo.push_back(FromJsonObject(entry));
      body.listChestInfo.back().idPlayer = WholeNumber(entry.at("idPlayer"));
    }
    json.at("receipts").get_to(body.receipts);
    // Receipts are stored under their tickets, so a single malformed ticket rejects the message
    // along with its chests.
    if (!std::ranges::all_of(body.receipts | std::views::keys, &ChestLedger::IsTicket))
      throw std::bad_optional_access();
    json.at("isLast").get_to(body.isLast);
  });
}

std::string PVPChestStructForJSON::ToJson() const {
  Json entries = Json::array();
  for (const ChestInfo& chest : listPvpChestInfo) {
    entries.push_back(ToJsonObject(chest));
    entries.back().update(
        {{"belongingToTeam", static_cast<int>(chest.belongingToTeam)}, {"netTimeCreated", chest.netTime}});
  }
  return WriteJson({{"listPvpChestInfo", entries}});
}

std::optional<PVPChestStructForJSON> PVPChestStructForJSON::FromJson(std::string_view text) {
  return ReadBody<PVPChestStructForJSON>(text, [](PVPChestStructForJSON& body, const Json& json) {
    for (const Json& entry : json.at("listPvpChestInfo")) {
      const int team = WholeNumber(entry.at("belongingToTeam"));
      // Checked before the cast below, so that belongingToTeam holds only real members of Team.
      if (!MembersOf(Team{}).Has(team)) throw std::bad_optional_access();
      body.listPvpChestInfo.push_back(FromJsonObject(entry));
      body.listPvpChestInfo.back().belongingToTeam = static_cast<Team>(team);
      body.listPvpChestInfo.back().netTime = entry.at("netTimeCreated").get<double>();
    }
  });
}
