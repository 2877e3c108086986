/*
 * Covers the rows of the leaderboard, the button that opens it and the tabs that choose a list.
 * The widgets are assembled by hand from hidden objects, so an active one afterwards was switched
 * on by the tested code. Rows are filled through Init and then told whether they are visible; the
 * opening test steps the frames, because the panel is loaded over several of them.
 */
#include "engine/core/content/Resources.h"
#include "engine/widgets/Label.h"
#include "lobby/controllerMenu.h"
#include "lobby/profile/LeaderBoardPanels.h"
#include "lobby/scene/LoadingPanel.h"
#include "support/GameTest.h"

namespace {

// Starts inactive, so that a background or mark shows only if the row turns it on.
Ref<SceneObject> Hidden(const char* name) {
  SceneObject& object = SceneObject::Create(name);
  object.SetActive(false);
  return object;
}
Ref<Label> NewLabel() { return SceneObject::Create("label").Add<Label>(); }

GAME_TEST(LeaderBoardPanels, ARowShowsWhoseItIs) {
  struct Case {
    int place;
    bool isMine;
    const char* background;
  };
  // An odd place gets one background and an even place the other, but the player's own row gets
  // its own whatever the place: the second and third case share place 2.
  for (const Case& c : {Case{1, false, "odd"}, {2, false, "even"}, {2, true, "mine"}}) {
    auto& row = SceneObject::Create("row").Add<PlayerInLeaderBoardPanel>();
    row.oddBackground = Hidden("odd");
    row.evenBackground = Hidden("even");
    row.myBackground = Hidden("mine");
    // These three texts aren't checked and may overwrite each other in one label. The login needs
    // a label of its own.
    row.placeLabel = row.leagueLabel = row.starsLabel = NewLabel();
    row.loginLabel = NewLabel();
    row.Init({.place = c.place, .nickName = "[ff0000]Eleven", .stars = 5, .me = c.isMine});
    for (const auto& background : {row.oddBackground, row.evenBackground, row.myBackground})
      EXPECT_EQ(background->IsActiveSelf(), background->name == c.background) << c.place << " " << background->name;
    // The name is kept as typed and markup is turned off, so the bracketed colour code appears as
    // plain characters.
    EXPECT_EQ(row.loginLabel->text, "[ff0000]Eleven");
    EXPECT_FALSE(row.loginLabel->hasMarkup);
  }
}

GAME_TEST(LeaderBoardPanels, TheMarkOfTheOwnPlaceStandsInForItsRow) {
  SceneObject& object = SceneObject::Create("row");
  Widget& widget = object.Add<Widget>();
  auto& row = object.Add<PlayerInLeaderBoardPanel>();
  row.myBackground = Hidden("mine");
  row.myPlace = Hidden("mark");
  row.placeLabel = row.loginLabel = row.leagueLabel = row.starsLabel = NewLabel();
  row.Init({.place = 30, .me = true});
  // The row is still at height 0 here, which counts as having left at the top, so no mark is due.
  widget.onVisible(false);
  EXPECT_FALSE(row.myPlace->IsActiveSelf()) << "it is scrolled out at the top";
  // Below the middle, a hidden row means the own place is further down the list, and the mark has
  // to appear until the row is seen.
  object.SetPosition({0, -1, 0});
  widget.onVisible(false);
  EXPECT_TRUE(row.myPlace->IsActiveSelf());
  widget.onVisible(true);
  EXPECT_FALSE(row.myPlace->IsActiveSelf());
}

GAME_TEST(LeaderBoardPanels, OpenOnceHoweverOftenTheButtonIsTapped) {
  // The template is only created when the path is first loaded, as with a real prefab.
  Resources::Register("Prefabs/Lobby/PanelLeaderBoard",
                      [] { Resources::Add("Prefabs/Lobby/PanelLeaderBoard", SceneObject::CreateTemplate("leaders")); });
  SceneObject& top = SceneObject::Create("top");
  controllerMenu::thisScript = Hidden("lobby")->Add<controllerMenu>();
  controllerMenu::thisScript->parentLobbyUI = top;
  const Ref<SceneObject> block = Hidden("block");
  SceneObject& loading = SceneObject::Create("loading");
  // Put to sleep so that LoadingPanel wakes after its two fields are set.
  loading.SetActive(false);
  auto& panel = loading.Add<LoadingPanel>();
  panel.blockPanel = panel.loadAnimation = block;
  loading.SetActive(true);

  auto& button = SceneObject::Create("button").Add<ButShowLeadersManager>();
  // Both taps come before any frame has passed, so the second meets a load that is still running
  // and must not start another.
  for (int i = 0; i < 2; ++i) button.OnClick();
  EXPECT_TRUE(block->IsActive());
  Steps(3);
  EXPECT_FALSE(block->IsActive());
  ASSERT_EQ(top.ChildCount(), 1);
  // Closing only hides the panel. The next tap has to show the same object again, hence still one
  // child.
  top.Child(0).SetActive(false);
  button.OnClick();
  Steps(1);
  EXPECT_EQ(top.ChildCount(), 1);
  EXPECT_TRUE(top.Child(0).IsActive());
}

GAME_TEST(SelectableButton, OneOfAGroupIsSelected) {
  auto& group = SceneObject::Create("group").Add<SelectableButtonController>();
  const auto add = [&] {
    auto& tab = SceneObject::Create("tab").Add<SelectableButtonPanelLeaderBoard>();
    tab.selectableButtonController = group;
    tab.scrollPanel = Hidden("list");
    // Returned as a Ref, since the tests compare it with the group's selectedButton.
    return Ref(tab);
  };
  const auto first = add(), second = add();
  int selections = 0;
  second->customCallback.Add([&] { ++selections; });
  first->OnClick();
  second->OnClick();
  // A tap on the tab that is already selected doesn't call back again, so the count stays 1.
  second->OnClick();
  EXPECT_EQ(selections, 1);
  EXPECT_FALSE(first->selected);
  EXPECT_FALSE(first->scrollPanel->IsActiveSelf());
  EXPECT_TRUE(second->scrollPanel->IsActiveSelf());
  // A disabled tab ignores taps, and the selection stays with the second.
  first->Disable();
  first->OnClick();
  EXPECT_EQ(group.selectedButton, second);
}

}  // namespace
