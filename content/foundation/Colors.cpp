// Fills a template with the table that gives colours their names in the game: rarities, prices,
// comparisons, grenades, players and their outlines. The values come mostly from the palette, so a
// change there reaches all the names that share a colour. The pack is defined ahead of the
// includes, so that the builder's header already sees it.
#define CONTENT_PACK START_PACK
#include "content/Builder.h"
#include "content/Palette.h"
#include "foundation/widgets/RAVLOColors.h"

using namespace Palette;

TEMPLATE("RAVLOColors") {
  // Assigns the whole list at once. The keys are plain text, so the compiler won't notice a
  // misspelt one. Names ending in "_Rim" and "_Wall" come in pairs: the rim is opaque, while the
  // wall has an alpha of 0.6 for team, party, killer and spectator and 0 for the others, which
  // hides it but still gives it an entry.
  root.Add<RAVLOColors>().colorsList = {
      {"RareType_Common", Metal},
      {"RareType_Uncommon", Green},
      {"RareType_Rare", Blue},
      {"RareType_Epic", Violet},
      {"RareType_Legendary", Yellow},
      {"RareType_Airdrop", Red},
      {"RareType_Unique", Cyan},

      {"CashColor", Green},
      {"GoldColor", Yellow},
      {"CompareDefault", White},
      {"CompareRed", Red},
      {"CompareGreen", Green},
      {"BrokenRed", Red},

      {"Weapon_Fire01_TrajectoryColor", Orange},
      {"Weapon_Fire01_AreaColor", Orange.WithAlpha(0.5f)},
      {"Weapon_ZombieGrenade_TrajectoryColor", Green},
      {"Weapon_ZombieGrenade_AreaColor", Violet.WithAlpha(0.5f)},
      {"MyPlayer", Yellow},
      {"Allies", Blue},
      {"Allies_Place_1", Yellow},
      {"Allies_Place_2", Metal},
      {"Allies_Place_3", Orange},
      {"Opponents", Red},
      {"Opponents_Place_1", Yellow},
      {"Opponents_Place_2", Metal},
      {"Opponents_Place_3", Orange},
      {"PlayerNickParty", Green},
      {"PlayerNickTeam", Blue},
      {"PlayerNickEnemy", Red},
      {"Player_Info_Panel_My_Player_Color", Yellow},

      {"Player_My_Rim", White},
      {"Player_My_Wall", White.WithAlpha(0)},
      {"Player_Team_Rim", Color::Hex(0x1f4dff)},  // it is seen before the sea, too
      {"Player_Team_Wall", Blue.WithAlpha(0.6f)},
      {"Player_Party_Rim", Green},
      {"Player_Party_Wall", Green.WithAlpha(0.6f)},
      {"Player_Enemy_Rim", Red},
      {"Player_Enemy_Wall", Red.WithAlpha(0)},
      {"Player_Killer_Rim", Orange},
      {"Player_Killer_Wall", Orange.WithAlpha(0.6f)},
      {"Player_EnemyInRAVLO_Rim", Snow},
      {"Player_EnemyInRAVLO_Wall", Red.WithAlpha(0)},
      {"Player_Spectator_Rim", Yellow},
      {"Player_Spectator_Wall", Yellow.WithAlpha(0.6f)},
      {"Player_Immortal_Rim", White},
      {"Player_Immortal_Wall", White.WithAlpha(0)},
      {"Player_EnemyDead_Rim", Metal},
      {"Player_EnemyDead_Wall", Metal.WithAlpha(0)},
  };
}
