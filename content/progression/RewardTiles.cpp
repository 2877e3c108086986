/*
 * Builds the tiles that show rewards, the two kinds of panel that line them up, and the window
 * where rewards are taken. AddRewardTile makes one tile, which the grids' owners keep as the
 * example in a template cell. The tile's layout depends on the order of the cuts: what is cut from
 * the bottom first lies lowest.
 */
#include "content/progression/RewardTiles.h"

#include "content/Builder.h"
#include "content/hud/Words.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/GameLayers.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "progression/rewards/RewardUI.h"
#include "progression/rewards/RewardsGrid.h"

RewardUI& AddRewardTile(const Area& area, bool saysForWhat) {
  Area room = Inside(AddGroup(area, "reward"));
  RewardUI& tile = room.parent->Add<RewardUI>();
  tile.defaultBG = AddFrame(room, "tile", Palette::Key).object;
  // Fills the same room as the default frame and starts switched off, so the two don't cover each
  // other.
  tile.rentProductBG = Off(AddFrame(room, "tile", Palette::Violet)).object;
  room = room.Inset(8);
  if (area.rect.height >= 140) {
    tile.titleLabel = AddHudLabel(room.CutTop(28, 0), "", 21);
    tile.propertyLabel = AddHudLabel(room.CutBottom(20, 0), "", 16);
  }
  // The negative inset widens the line by 6 on each side, into the tile's margin.
  if (saysForWhat) tile.reasonLabel = AddHudLabel(room.CutBottom(20, 0).Inset(-6, 0), "", 16, Palette::QuietText);
  tile.count = AddHudLabel(room.CutBottom(28, 0), "", 25);
  // A tile of 158 by 150 has 142 by 134 left inside its margin. Title, property and count take 76
  // of the height, so the icon gets 80 by 54.
  const Area icon = room.Middle({std::min(room.rect.width, 80.0f), room.rect.height - 4});
  tile.cashSprite = AddIcon(icon, "cash", Palette::Green);
  tile.goldSprite = AddIcon(icon, "coin", Palette::Yellow);
  tile.xpSprite = AddIcon(icon, "experience", Palette::Cyan);
  tile.texture = AddImage(room.Inset(2));
  tile.texture->keepsAspect = true;
  return tile;
}

void AddRewardTiles(RewardPanelUI& panel, const Area& area) {
  Grid& grid = area.Add("rewards").Add<Grid>();
  grid.cellWidth = 170;
  // In an area lower than 140 the tiles come out without title and property.
  grid.cellHeight = std::min(area.rect.height, 150.0f);
  grid.pivot = {0.5f, 0.5f};
  panel.grid = grid;
  panel.exampleReward = AddRewardTile(TemplateCell(grid).Inset(6, 0));
}

RewardPanelUI& AddRewardPanel(const Area& area, bool saysForWhat) {
  // Square cells as high as the area, and as many columns as fit whole: 500 by 120 gives 4.
  Grid& grid = AddGrid(area, area.rect.height, static_cast<int>(area.rect.width / area.rect.height));
  RewardPanelUI& panel = grid.object.Add<RewardPanelUI>();
  panel.grid = grid;
  panel.exampleReward = AddRewardTile(TemplateCell(grid), saysForWhat);
  return panel;
}

TEMPLATE("RewardWindowUI") {
  root.SetLayer(GameLayers::Interface);
  RewardWindowUI& popup = root.Add<RewardWindowUI>();
  RewardsGrid& rewards = Off(AddLayer(root, "rewards", 150)).Add<RewardsGrid>();
  popup._rewardGrid = rewards;
  Window window = AddWindow(rewards.object, Term("Hud/Rewards"), {680, 420});
  rewards.title = window.title;
  Button& take = AddButton(window.content.CutBottom(64).Middle({260, 64}), Term("Hud/Take"), ButtonLook::Main);
  // Bind hands the button back, so each of the two buttons calls both Close on the popup and
  // OkButton on the grid.
  for (Button* button : {&take, &window.close}) Bind(Bind(*button, popup, "Close"), rewards, "OkButton");
  window.close.object.Add<CloseOnEscape>();

  // Leaves a strip on the left as wide as the arrow's on the right, which keeps the list centred.
  window.content.CutLeft(26, 4);
  popup._arrow = AddIcon(window.content.CutRight(26, 4), "next", Palette::QuietText).object;
  const List list = AddSideList(window.content, window.content.rect.width / 3);
  rewards.grid = list.grid;
  rewards.exampleReward = AddRewardTile(TemplateCell(list.grid));
}
