/*
 * Turns the settings of the zone into JSON text and back. Writing takes the values as they are,
 * while reading checks the number of stages and the range of each stage's values. The helpers
 * report bad input by throwing, and FromText alone catches it, so its caller meets either complete
 * settings or none.
 */
#include "modes/zone/SphereInfo.h"

#include "engine/core/content/Describe.h"
#include "engine/text/Json.h"

DESCRIBE_RECORD(SphereInfo) {
  FIELD(position);
  FIELD(diameter);
  FIELD(waitTime);
  FIELD(startMoveTime);
  FIELD(damagePlayer);
  FIELD(miniMapZoom);
}

namespace {

/// Throws where it is missing, no number or out of range.
double Number(const Json& from, const char* key, double least, double most) {
  const double number = from.at(key).get<double>();
  // Written as a negated range so that NaN, which fails both comparisons, is refused as well.
  if (!(least <= number && number <= most)) throw std::out_of_range(key);
  return number;
}

SphereInfo ReadStage(const Json& from) {
  // The limits are checked before the casts, because a double beyond the range of int must not be
  // cast to it. Fractions are cut off there: a diameter of 250.9 passes and becomes 250.
  constexpr double farthest = 100'000, longest = 3600;
  const auto coordinate = [&](const char* axis) {
    return static_cast<float>(Number(from.at("position"), axis, -farthest, farthest));
  };
  return {.position = {coordinate("x"), coordinate("y"), coordinate("z")},
          .diameter = static_cast<int>(Number(from, "diameter", 0, farthest)),
          .waitTime = static_cast<float>(Number(from, "waitTime", 0, longest)),
          .startMoveTime = static_cast<float>(Number(from, "startMoveTime", 0, longest)),
          .damagePlayer = static_cast<int>(Number(from, "damagePlayer", 0, 100'000)),
          .miniMapZoom = static_cast<float>(Number(from, "miniMapZoom", 0.01, 1000))};
}

}  // namespace

std::string SpheresSettings::ToText() const {
  Json list = Json::array();
  for (const SphereInfo& stage : pointSpheres)
    list.push_back({{"position", {{"x", stage.position.x}, {"y", stage.position.y}, {"z", stage.position.z}}},
                    {"diameter", stage.diameter},
                    {"waitTime", stage.waitTime},
                    {"startMoveTime", stage.startMoveTime},
                    {"damagePlayer", stage.damagePlayer},
                    {"miniMapZoom", stage.miniMapZoom}});
  return WriteJson({{"startTime", startTime}, {"pointSpheres", list}});
}

std::optional<SpheresSettings> SpheresSettings::FromText(std::string_view text, std::size_t stages) {
  const std::optional<Json> json = ReadJson(text);
  if (!json) return std::nullopt;
  try {
    SpheresSettings settings{.startTime = json->at("startTime").get<double>()};
    const Json& list = json->at("pointSpheres");
    // One stage too few or too many refuses the whole text, before a stage is read.
    if (!list.is_array() || list.size() != stages) return std::nullopt;
    for (const Json& stage : list) settings.pointSpheres.push_back(ReadStage(stage));
    return settings;
  } catch (const std::exception&) {  // something is missing, or cannot be meant as such
    return std::nullopt;
  }
}
