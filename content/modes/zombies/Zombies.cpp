/*
 * Defines what zombie modes need as content: sets of buffs, rewards for both sides, the settings
 * that refer to them, the prize one can pick up, texts and icons. AddBuffs stores a set below
 * "Zombies/" and SetOf loads it from there, so ZombieSettings finds each set by its short name
 * alone. The rewards are tied in the same way, by a path made of the side's name. Renaming a set
 * or a side means changing both places.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/texts/Texts.h"
#include "content/ui/icons/Icons.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"
#include "modes/zombies/ZombieBuff.h"
#include "modes/zombies/ZombieSettings.h"
#include "progression/rewards/RewardGenerator.h"

/// What zombies are like. They are faster than humans and take more, but have to come close. In an infection, where the
/// dead join them, they are no tougher than those and strike half as hard: else nobody could hold out.
namespace {

using Buffs = std::vector<BuffParameters>;

// The function copies the list and does not refer to it, because the lists given here are
// temporaries that end with the call.
void AddBuffs(ContentBuilder& content, const std::string& name, const Buffs& buffs) {
  content.AddAsset<BuffScriptableObject>("Zombies/" + name, [=](BuffScriptableObject& set) { set.listBuff = buffs; });
}

Ref<BuffScriptableObject> SetOf(const std::string& name) {
  return Resources::Load<BuffScriptableObject>("Zombies/" + name);
}

}  // namespace

CONTENT_GROUP() {
  using enum BuffType;
  // Values are changes in percent, and a negative one takes away: DamageChange of -50 leaves half
  // the damage.
  AddBuffs(content, "Nature",
           {{.buffType = HealthChange, .valueX = 60},
            {.buffType = RunningSpeedChange, .valueX = 15},
            {.buffType = JumpHight, .valueX = 25}});
  // The same speed and jump as "Nature", but no extra health, and damage is halved.
  AddBuffs(content, "Infected",
           {{.buffType = DamageChange, .valueX = -50},
            {.buffType = RunningSpeedChange, .valueX = 15},
            {.buffType = JumpHight, .valueX = 25}});
  AddBuffs(content, "Pack", {{.buffType = DamageChange, .valueX = 8}, {.buffType = RunningSpeedChange, .valueX = 2}});
  AddBuffs(content, "Kill", {{.buffType = DamageChange, .valueX = 15}, {.buffType = RunningSpeedChange, .valueX = 4}});
  // The one set here that slows its bearer down.
  AddBuffs(content, "Poison",
           {{.buffType = RunningSpeedChange, .valueX = -15}, {.buffType = ReloadSpeed, .valueX = 25}});
}

/// By hands alone it takes longer to get somebody.
CONTENT_GROUP() {
  // Makes "Zombies/HumanRewards" and "Zombies/ZombieRewards", the two paths that ZombieSettings
  // loads below. They differ in the cash for a kill alone: 15 for a human, 30 for a zombie.
  for (const auto& [side, forKill] : {std::pair("Human", 15.0f), {"Zombie", 30.0f}})
    content.AddAsset<RewardConfig>(Join("Zombies/", side, "Rewards"), [=](RewardConfig& config) {
      config.rewards = {{.typeGame = TypeGame::Zombie,
                         .cashBaseReward = 80,
                         .cashPlaceFactor = 1.1f,
                         .cashRewardForKill = forKill,
                         .cashRewardForDamage = 0.07f}};
    });
}

ASSET(ZombieSettings, "ZombieSettings") {
  // Four of these sets are for zombies in different situations, and each field takes its own:
  // mixing up "Nature" and "Infected" would give the infected the extra health and the full
  // strike.
  asset.buffForZombieDefault = SetOf("Nature");
  asset.buffForInfected = SetOf("Infected");
  asset.buffForNearZombie = SetOf("Pack");
  asset.buffForZombie = SetOf("Kill");
  asset.buffForZombiePoisoning = SetOf("Poison");
  asset.timeForStartRound = 10;
  asset.playersForZombie = 4;
  asset.playersToRespawnTime = {10, 10, 12, 10, 6, 4.5f, 3, 9, 7, 5};

  asset._humanRewardSettings = Resources::Load<RewardConfig>("Zombies/HumanRewards");
  asset._zombieRewardSettings = Resources::Load<RewardConfig>("Zombies/ZombieRewards");
  // The tier is appended to the name, which gives Zombie_knuckles1 to Zombie_knuckles3 and the
  // golden ones likewise. Both lists are filled in the same pass, so equal positions are equal
  // tiers.
  for (const char* tier : {"1", "2", "3"}) {
    asset._listZombieKnukles.push_back(Join("Zombie_knuckles", tier));
    asset._listGoldZombieKnukles.push_back(Join("Zombie_goldknuckles", tier));
  }
}

ASSET(ZombeSettings, "Settings/ZombeSettings") { asset.minPlayerToStart = 2; }

/// A heart that still beats.
TEMPLATE("ZombieBuff") {
  root.Add<NetView>();
  ZombieBuff& prize = root.Add<ZombieBuff>();
  // A trigger does not block the way, so one can walk into the prize, and its box is far larger
  // than the heart to make it easy to touch.
  AddBox(root, {0, 0.8f, 0}, {1.6f, 1.6f, 1.6f}).SetTrigger(true);
  root.SetLayer(GameLayers::IgnoreRay);
  SceneObject& look = AddPlace(root, "look");
  // What is seen hangs below an object of its own, so the look can be handled apart from the root
  // with its trigger.
  prize._graphic = look;
  // A square stood on its corner is the lower part of the heart. Half its side is 0.17, so the
  // middles of its upper edges are at 0.12 to each side and 0.12 up, at 1.02. The two discs below
  // have their centres right there and are as wide as the square, which makes the round tops.
  Add(look, {{0, 0.9f, 0}, {0.34f, 0.34f, 0.2f}, Palette::Green, "Box", "Bright", {0, 0, 45}});
  for (const float side : {-1.0f, 1.0f})
    Add(look, {{side * 0.12f, 1.02f, 0}, {0.34f, 0.2f, 0.34f}, Palette::Green, "Cylinder", "Bright", {90, 0, 0}});
  Add(look, {{0, 0.03f, 0}, {1.4f, 0.03f, 1.4f}, Palette::Green.WithAlpha(0.4f), "Cylinder", "Glass"}).castsShadow =
      false;
}

TEXTS("Zombies") {
  text("BeZombie", "You are a zombie: get your hands on the living!", "Вы зомби: доберитесь до живых!");
  // The variant with "_keys" names the mouse button, the plain one does not.
  text("BeZombie_keys", "You are a zombie: get to the living, and strike with the left mouse button!",
       "Вы зомби: доберитесь до живых и бейте левой кнопкой мыши!");
  text("BeHuman", "You are human: shoot the zombies and keep away from them!",
       "Вы человек: стреляйте в зомби и не подпускайте их!");
  text("Infected", "Infected! Now hunt down the humans who are left.", "Вы заражены! Поймайте тех, кто ещё жив.");
  // Both numbers are filled in at {0} and {1}, so a translation has to keep these marks.
  text("Left", "{0} VS {1}", "{0} VS {1}");
  text("OneLeft", "1 human left", "Остался 1 человек");
  text("LastHuman", "You are the last one alive", "Вы последний выживший");
}

// No new pictures: these names are further ones for icons that exist already.
ICONS() {
  icon.Also("heart", {"ZombieRegen"});
  icon.Also("drop", {"Bleeding"});
  icon.Also("people", {"ZombieGrupBuff"});
}
