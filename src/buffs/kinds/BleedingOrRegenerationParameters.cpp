/*
 * Turns a list of bleedings into JSON and back for sending to other players. Reading is forgiving:
 * it returns what is usable and does not throw for a malformed entry.
 */
#include "buffs/kinds/BleedingOrRegenerationParameters.h"

#include "engine/text/Json.h"

std::string BleedingBuffRpc::ToJson() const {
  Json entries = Json::array();
  for (const BleedingOrRegenerationParameters& p : list)
    entries.push_back(
        {{"customParameters",
          {{"playerOwnerId", p.customParameters.playerOwnerId}, {"idProduct", p.customParameters.idProduct}}},
         {"nameIcon", p.nameIcon},
         {"damage", p.damage},
         {"tick", p.tick},
         {"duration", p.duration},
         {"customCounter", p.customCounter},
         {"isPoisoning", p.isPoisoning}});
  return WriteJson({{"i", 0}, {"list", std::move(entries)}});
}

BleedingBuffRpc BleedingBuffRpc::FromJson(std::string_view text) {
  BleedingBuffRpc read;
  const std::optional<Json> json = ReadJson(text);
  // Unreadable text, or an object without a list, gives an empty result.
  if (!json || !json->is_object() || !json->contains("list")) return read;
  // The try is inside the loop, so a broken entry costs only itself.
  for (const Json& entry : (*json)["list"]) try {
      BleedingOrRegenerationParameters p;
      p.customParameters.playerOwnerId = entry.at("customParameters").at("playerOwnerId");
      p.customParameters.idProduct = entry.at("customParameters").at("idProduct");
      // The icon may be missing; the other fields read here throw without a value. customCounter
      // is not read, so the receiver counts from 0.
      p.nameIcon = entry.value("nameIcon", "");
      p.damage = entry.at("damage");
      p.tick = entry.at("tick");
      p.duration = entry.at("duration");
      p.isPoisoning = entry.at("isPoisoning");
      // A tick or duration of zero or less would give no sensible interval, so such entries are
      // dropped.
      if (p.damage > 0 && p.tick > 0 && p.duration > 0) read.list.push_back(p);
    } catch (const Json::exception&) {
    }
  return read;
}
