/*
 * Follows the type that one game shows for another player through spawn, protection, death and
 * respawn, and at last as a mate in his party.
 */
#include "combatants/looks/OutlineShaderController.h"
#include "combatants/looks/PlayerOutlineShader.h"
#include "engine/picture/Material.h"
#include "support/TestMatch.h"

TEST(PlayerOutlineShader, TellsWhatAPlayerIsAtThisMoment) {
  TestMatch match(2);
  match.In(0, [] { SceneObject::Create("outlines").Add<OutlineShaderController>(); });
  const auto shown = [&] {
    // Asks the first game about its copy of the second player.
    return match.Ask(0, [&] { return match.Player(1).playerOutlineShader()->currentTypePlayer; });
  };
  EXPECT_EQ(shown(), TypePlayer::enemy);
  match.SpawnAll();
  EXPECT_EQ(shown(), TypePlayer::immortal);
  match.Seconds(3);
  EXPECT_EQ(shown(), TypePlayer::enemy);
  match.In(1, [&] { match.Player(1).DieBy(0); });
  match.Step(3);
  EXPECT_EQ(shown(), TypePlayer::enemyDead);
  // By now he has respawned, and the protection of a fresh spawn shows again.
  match.Seconds(3.5);
  EXPECT_EQ(shown(), TypePlayer::immortal);

  match.In(0, [] { GameController::instance->curTypeGame = TypeGame::normal; });  // a deathmatch has no mates
  FormParty(match, {0, 1}, 3);
  match.In(0, [&] {
    // Immortality shows ahead of the side he is on, so it is taken away first.
    match.Player(1).SetIsImmortal(false);
    EXPECT_EQ(match.Player(1).playerOutlineShader()->currentTypePlayer, TypePlayer::team);
    EXPECT_EQ(match.Player(1).mainMaterial->colors["_RimColor"], PlayerOutlineShader::GetRimColor(TypePlayer::team));
  });
}
