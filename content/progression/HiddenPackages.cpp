/*
 * Defines the coins hidden in a level and the manager that looks after them. The table of places
 * becomes the list asset of Level1, and a holder asset gathers the lists of the levels.
 * AddHiddenPackages then gives the manager that holder, the coin to copy and the list of the level
 * asked for.
 */
#include "content/progression/HiddenPackages.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/texts/Texts.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"
#include "foundation/animations/ObjectRotate.h"
#include "progression/rewards/HidenPakageManager.h"

namespace {

/// Most float above a rubber duck. What was found is stored by its place in this list: add new ones at the end.
constexpr Vector3 placesInCity[] = {
    // On foot, for whoever looks behind the houses
    {-194, 2.7f, -265.2f},
    {-116, 1.2f, -262},
    {-268, 1.5f, 174.8f},
    {-246.8f, 1.5f, 164},
    {-196, 1.5f, 246.8f},
    {-164, 1.5f, 257.2f},
    {-102.8f, 1.5f, 236},
    {108, 2.5f, 178},
    {20, 1.2f, -19},
    {297, 1.2f, 297},
    {-297, 1.2f, 297},
    {297, 1.2f, -297},
    {-297, 1.2f, -297},
    // At the end of a ladder
    {-258, 14.2f, -162.5f},
    {-186, 30.2f, -162.5f},
    {-114, 18.2f, -162.5f},
    {-42, 22.2f, -162.5f},
    {112, 20.8f, -269},
    {184, 20.8f, -269},
    {256, 20.8f, -269},
    {119, 10.3f, -174},
    {191, 10.2f, -188.2f},
    {-181, 22.5f, -34},
    {193, 11.2f, -87},
    {201, 11.2f, -49},
    {-196, 26.2f, 53},
    {272, 7.8f, 105},
    {-103.8f, 17.8f, 202.2f},
    {260, 31.8f, 253},
    // Where a lift or the ferry goes
    {53, 34.2f, -19.9f},
    {46.7f, 86.4f, 108},
    {67.5f, 22.2f, -402.4f},
};

// Level1 becomes "HiddenPackages/Level1", which has to match the name its list asset is declared
// under.
std::string ListOf(const std::string& level) { return Join(hiddenPackages, "/", level); }

}  // namespace

TEMPLATE("World/HiddenCoin") {
  root.Add<HidenPakage>();
  Add(root, {{}, {0.9f, 0.06f, 0.9f}, Palette::Yellow, "Cylinder", "Plain", {90, 0, 0}});
  // Narrower than the yellow disc but thicker, 0.08 against 0.06, so it shows on both faces of the
  // coin.
  Add(root, {{}, {0.6f, 0.08f, 0.6f}, Palette::Orange, "Cylinder", "Plain", {90, 0, 0}});
  root.Add<ObjectRotate>().time = 3;
  root.SetLayer(GameLayers::DontUseAim);
  // Larger than the coin and only a trigger, so it notices a touch without blocking the way.
  AddBox(root, {}, {1.6f, 2, 1.6f}).SetTrigger(true);
}

void AddHiddenPackages(const std::string& level) {
  HidenPakageManager& manager = SceneObject::Create("hidden packages").Add<HidenPakageManager>();
  manager.listsHolder = Resources::Load<PakageSettingsListsHolder>(hiddenPackages);
  manager.coinTemplate = Resources::Load<HidenPakage>("World/HiddenCoin");
  manager.pakageList = Resources::Load<PakageSettingsList>(ListOf(level));
}

ASSET(PakageSettingsList, "HiddenPackages/Level1") {
  asset.levelNme = "Level1";
  // The index is worked out before the entry is added, since arguments are evaluated before the
  // call, and so it follows the order of the table.
  for (const Vector3& place : placesInCity) asset.AddNewSettings(HidenPakageType::Coins, asset.GetNewIndex(), place);
}

ASSET(PakageSettingsListsHolder, hiddenPackages) {
  // A further level needs a list asset of its own and an entry here.
  asset.allLevelsPakageLists = {Resources::Load<PakageSettingsList>(ListOf("Level1"))};
}

TEXTS("Game_Common") { text("lb_CoinCollected", "Coins: {0} of {1}", "Монеты: {0} из {1}"); }
