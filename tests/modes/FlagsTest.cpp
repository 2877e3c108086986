/*
 * Flags must change hands by who stands at them, end the round by points, and show up rightly as
 * icons. FlagMatch sends every player far away first, so a test decides alone who is at a flag; it
 * then lets time pass and asks each game for the holder. The icon test needs no match and feeds a
 * bare FlagGridUI with names.
 */
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "match/objectives/VictoryPointManager.h"
#include "modes/flags/FlagGridUI.h"
#include "modes/flags/ZAVFlagController.h"
#include "modes/flags/ZAVFlagInterface.h"
#include "support/TestRounds.h"

namespace {

// flagA has to be the place of the first flag in the controller's list, since A() takes that one.
// The other spot is 114 m away from it.
constexpr Vector3 nowhere{100, 0, 0}, flagA{-14, 0, 0};

/// Nobody stands at a flag.
struct FlagMatch : TestRounds {
  FlagMatch(int games, int roundTime)
      : TestRounds(games, {.type = TypeGame::TDM, .roundTime = roundTime, .rule = "IslandFlags"}) {
    for (int game = 0; game < games; ++game) Put(game, nowhere + Vector3::Forward * (game * 3.0f));
  }
  // Call it inside Ask or In, because the controller's instance is that of the game which is
  // running.
  ZAVFlag& A() { return *ZAVFlagController::instance->GetListFlag().at(0); }
  CapturedTeam HolderOfA(int game) {
    return Ask(game, [&] { return A().capturedFlag; });
  }
};

TEST(Flags, PassThroughNobodysHandsToWhoStandsThereAlone) {
  FlagMatch match(3, 200);
  match.Put(0, flagA);
  match.Seconds(7);
  for (const int game : {0, 1, 2}) EXPECT_EQ(match.HolderOfA(game), CapturedTeam::Blue) << game;

  match.Put(1, flagA + Vector3::Right);
  match.Seconds(8);
  EXPECT_EQ(match.HolderOfA(2), CapturedTeam::Blue) << "both stand there";

  match.Put(0, nowhere);
  // A held flag does not go straight to the other side: it is nobody's after 6.5 seconds, and
  // Red's within seven more.
  match.Seconds(6.5);
  EXPECT_EQ(match.HolderOfA(2), CapturedTeam::None);
  match.Seconds(7);
  for (const int game : {0, 1, 2}) EXPECT_EQ(match.HolderOfA(game), CapturedTeam::Red) << game;
}

TEST(Flags, EndTheRoundOnceAtAHundredPoints) {
  FlagMatch match(2, 400);
  match.Put(1, flagA);
  match.Seconds(290);
  EXPECT_EQ(match.EndedRounds(0), 0);
  // With about three seconds for a point, 290 seconds give some 95. The hundredth falls within the
  // next 25 seconds, long before the 400 of the clock, so only the points can end the round.
  EXPECT_NEAR(match.Points(0, "Two"), 95, 3);
  match.Seconds(25);
  for (const int game : {0, 1}) {
    EXPECT_EQ(match.EndedRounds(game), 1);
    EXPECT_EQ(match.Result(game).matchResult, game == 1 ? TDMResult::Winner : TDMResult::Loser);
    EXPECT_EQ(match.Points(game, "Two"), 0);
    EXPECT_EQ(match.HolderOfA(game), CapturedTeam::None);
  }
}

Sprite& AddPicture(SceneObject& parent, const char* name) { return SceneObject::Create(name, &parent).Add<Sprite>(); }

GAME_TEST(Flags, StandInALineOfIcons) {
  SceneObject& flag = SceneObject::Create("flag");
  for (const char* name : {"A", "B"}) AddPicture(flag, name);
  SceneObject& line = SceneObject::Create("line");
  line.Add<Grid>();
  FlagGridUI& grid = line.Add<FlagGridUI>();
  grid._go = flag;
  // Joins the names of the pictures below each icon, in order. "BA" thus also proves that each
  // icon has one picture left of the two in its model.
  const auto shown = [&] {
    std::string names;
    for (const Ref<SceneObject>& icon : grid.listObject)
      for (const Ref<Sprite>& picture : icon->FindAllBelow<Sprite>()) names += picture->object.name;
    return names;
  };
  // The icons are made anew only when their number changes: two after two leaves "BA" as it was,
  // while one after two gives "A".
  for (const auto& [names, expected] : {std::pair(std::vector<std::string>{"B", "A"}, "BA"),
                                        {{"A", "B"}, "BA"},  // as many as before
                                        {{"A"}, "A"},
                                        {{}, ""}}) {
    grid.CountObject(static_cast<int>(names.size()), names);
    EXPECT_EQ(shown(), expected);
  }

  SpriteWithBackground& creature = SceneObject::Create("creature").Add<SpriteWithBackground>();
  creature._mainTexture = AddPicture(creature.object, "picture");
  creature._background = AddPicture(creature.object, "back");
  creature._background->color = {0.2f, 0.2f, 0.2f, 0.5f};
  grid._critterraTexture = creature;
  grid.CreateSpriteCritterra({"Fox our", "Hen enemy", "Owl", "Cat our now"});
  // The last word picks the colour: "our" gives blue, "enemy" red. In "Cat our now" it is not the
  // last, so the grey stays, as for "Owl". The alpha of 0.5 is kept in each case.
  const Color expected[] = {{0, 0, 1, 0.5f}, {1, 0, 0, 0.5f}, {0.2f, 0.2f, 0.2f, 0.5f}, {0.2f, 0.2f, 0.2f, 0.5f}};
  ASSERT_EQ(grid.listObject.size(), 4);
  for (int i = 0; i < 4; ++i)
    EXPECT_EQ(grid.listObject[i]->Find<SpriteWithBackground>()->_background->color, expected[i]) << i;
}

}  // namespace
