/*
 * Builds the lobby's window of chests as a template, and the entry in the lobby's menu that shows
 * their title, picture and timer. The template makes a reel of prizes, a grid with one sample
 * chest tile, a veil and a prize panel, and hands their parts to the fields of the manager, reel
 * and tile components, which take over from there. Texts and pictures that depend on a chest are
 * left empty here. Layers 100, 105, 120 and 130 keep the window, the reel's marks, the veil and
 * the prize panel in that order.
 */
#include <vector>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/market/Words.h"
#include "content/progression/AdChests.h"
#include "content/tutorial/Courses.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Vector.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/WrapLayout.h"
#include "foundation/GameLayers.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "market/buying/PriceTags.h"
#include "progression/gacha/GotchaChestUI.h"
#include "progression/gacha/GotchaManagerUI.h"
#include "progression/gacha/GotchaRewardList.h"
#include "progression/gacha/GotchaShowButton.h"

namespace {

// The same tile serves as the reel's sample cell, with 24 for the count, and as the large tile of
// the prize panel, with 50. Name, count and chance start empty and are filled through the fields
// of GotchaRewardUI.
GotchaRewardUI& AddPrizeTile(const Area& area, float countHeight) {
  const PictureTile parts = AddTile(area, "", Palette::Blue, "", countHeight);
  GotchaRewardUI& tile = parts.object.Add<GotchaRewardUI>();
  parts.button.target = parts.name;  // the background keeps the colour that it is given
  tile.BG = parts.back;
  tile.image = parts.picture;
  tile.name = parts.name;
  AddSecondLine(parts.name);
  tile.count = AddHudLabel(parts.foot, "", 40, Palette::Yellow);
  tile.chance = AddHudLabel(parts.foot, "", 22);
  tile.color1 = Palette::Blue;
  tile.color2 = Palette::Violet;
  return tile;
}

// Each of the 16 columns gets two dots: a small dull one in the row itself and a larger one under
// lit. Just the larger ones are returned, so the caller can light them or hide the whole set by
// its holder. Both use the same rectangle, so lit has to share the origin of the row's parent for
// a bulb to sit on its socket.
std::vector<Ref<Sprite>> AddBulbs(const Area& row, SceneObject& lit) {
  std::vector<Ref<Sprite>> bulbs;
  for (const Area& place : row.Columns(16)) {
    AddIcon(place.Middle({12, 12}), "dot", Palette::Key);
    bulbs.push_back(AddIcon(Area(lit, place.rect).Middle({18, 18}), "dot", Palette::Yellow.WithAlpha(0)));
  }
  return bulbs;
}

GotchaRewardList& AddReel(const Area& area) {
  Area room = Inside(AddGroup(area, "reel"));
  GotchaRewardList& reel = room.parent->Add<GotchaRewardList>();
  AddFrame(room, "panel", Palette::Card);
  reel.flashbulbsHolder = Off(SceneObject::Create("bulbs", &reel.object));
  room = room.Inset(10, 2);
  reel.flashbulbsLeft = AddBulbs(room.CutTop(24, 0), *reel.flashbulbsHolder);
  reel.flashbulbsRight = AddBulbs(room.CutBottom(24, 0), *reel.flashbulbsHolder);
  // The holder was created before the dull dots, so it is moved behind them in the order of
  // children. This has to come after both calls of AddBulbs.
  reel.flashbulbsHolder->SetSiblingIndex(reel.object.ChildCount() - 1);

  SceneObject& marks = AddLayer(reel.object, "marks", 105);
  // The mark is larger than the strip it is centred on. Its middle lies 2 below the top edge and
  // it is 44 high, so it sticks out by 20 and reaches 24 into the reel. A fresh Area is cut here,
  // so the room for the list keeps its height.
  AddIcon(Area(marks, room.rect).CutTop(4).Middle({44, 44}), "reel_mark", Palette::Yellow).flipsY = true;
  AddIcon(Area(marks, room.rect).CutBottom(4).Middle({44, 44}), "reel_mark", Palette::Yellow);

  // A negative cut makes the room 18 taller, so the strip that the list sets aside falls below the
  // reel and the prizes keep the full height.
  room.CutBottom(-18, 0);  // where a list has its bar
  const List list = AddSideList(room, static_cast<float>(reel.rewardUIwidth));
  list.view.horizontalBar = nullptr;
  Off(list.bar);
  list.view.needsOverflow = false;
  reel.scrollView = list.view;
  reel.scrollViewPanel = list.view.object.Find<Panel>();
  reel.wrapContent = AddPart<WrapLayout>(list.view.object, "strip");
  reel.wrapContent->cullsOutside = false;
  reel.rewardButton = AddPrizeTile(TemplateCell(list.grid), 24);
  return reel;
}

// The room is used up from the outside in: name at the top, foot at the bottom, and what is left
// goes to the picture and its chips. Moving one of these cuts changes the place of those after it.
// The words for having no chest and the button that opens one share the foot, so the tile must
// show one of them at a time.
GotchaChestUI& AddChestTile(const Area& cell) {
  Sprite& back = AddFrame(cell, "tile", Palette::Key);
  GotchaChestUI& tile = back.object.Add<GotchaChestUI>();
  MakeButton(back);
  tile.selectedBG = Off(AddFrame(Inside(back).Inset(-3), "outline", Palette::Yellow));
  Area room = Inside(back).Inset(12);
  tile.name = AddHudLabel(room.CutTop(32, 0), "", 22);

  const Area foot = room.CutBottom(80, 6);
  Label& none = AddLabel(foot, Term("Chests/None"), TextLook::Small);
  none.verticalAlignment = VerticalAlignment::Top;  // a lesson's words stand over the rest
  tile.disabledFG = none.object;

  AddIcon(room.Inset(-10), "glow", Palette::White.WithAlpha(0.35f));
  tile.texture = AddImage(room.Inset(10, 14));
  tile.texture->keepsAspect = true;
  tile.timerLabel = AddChip(room.CutBottom(28).Middle({110, 28}), "", Palette::Ink);
  // AddChip gives back the label, whose parent is the plate. Switching that parent hides the plate
  // and the words together, and the same goes for the count below.
  tile.timerObject = tile.timerLabel->object.Parent();
  tile.countLabel = AddChip(room.CutTop(28).CutRight(50), "", Palette::Red);
  tile.countObject = tile.countLabel->object.Parent();
  tile.arrow = Off(AddPointingFinger(Area(back.object, room.rect).CutBottom(76))).object;

  // Last, or a tap on it would reach the tile.
  Button& open = Bind(AddButton(foot, "", ButtonLook::Main), tile, "OpenChest");
  open.object.name = "open";
  tile.openButton = open.object;
  AddChestLesson(open.object);
  // Two lines, 31 apart, take 62 of the foot's height of 80: the words first, the price under
  // them.
  Grid& lines = AddStack(FaceOf(open), {0, 31});
  tile.openLabel = AddLabel({lines.object, Vector2{foot.rect.width - 20, 30}}, "");
  tile.openLabel->color = Palette::Ink;
  tile.openLabel->maxLines = 1;
  tile.openPriceTag = AddMarketPrice({lines.object, Vector2{110, 28}});
  return tile;
}

// From the height of 540 the title takes 64 and a gap of 24, the button 72 and a gap of 32, which
// leaves 348 for the tile. The title is widened by 160 on each side, from 320 to 640, as its large
// letters need more room than the tile.
void AddPrizePanel(GotchaManagerUI& screen) {
  SceneObject& panel = Off(AddLayer(*screen.gotchaHolder, "prize", 130));
  screen.rewardPanel = panel;
  AddVeil(panel).color.a = 0.9f;
  AddIcon({panel, Vector2{820, 820}}, "glow", Palette::Yellow.WithAlpha(0.55f));
  Area room(panel, Vector2{320, 540});
  AddHudLabel(room.CutTop(64, 24).Inset(-160, 0), Term("Chests/YouWon"), 52, Palette::Yellow);
  Button& take = AddButton(room.CutBottom(72, 32), Term("Hud/Take"), ButtonLook::Main);
  Bind(take, screen, "HideRewardPanel").object.Add<CloseOnEscape>();
  AddPrizeLesson(take.object);
  screen.resultRewardUI = AddPrizeTile(room, 50);
  screen.resultRewardUI->name->fontSize = 28;
  // The panel starts switched off, so the tile is enabled when the panel is shown and not when the
  // template is built.
  screen.resultRewardUI->animateOnEnable = true;
}

}  // namespace

TEMPLATE("Prefabs/GotchaUI") {
  root.SetLayer(GameLayers::Interface);
  GotchaManagerUI& screen = root.Add<GotchaManagerUI>();
  screen.gotchaHolder = Off(AddLayer(root, "chests", 100));
  Window window = AddLobbyWindow(*screen.gotchaHolder, Term("Chests/Title"), {960, 716});
  Bind(window.close, screen, "HideGotchaUI");
  EndChestLesson(window.close.object);
  screen.rewardListUI = AddReel(window.content.CutTop(230).Middle({820, 230}));
  // An empty place that is filled from elsewhere. It has to be cut off before the grid is made,
  // because the grid takes the whole height that remains.
  screen.freeChests = window.content.CutBottom(freeChestsSize.y).Add("free chests' place");
  screen.chestsGtid = AddGrid(window.content, window.content.rect.height, 4);
  screen.gotchaChestUIexample = AddChestTile(TemplateCell(*screen.chestsGtid).Inset(4));

  SceneObject& block = Off(AddLayer(*screen.gotchaHolder, "spinning", 120));
  // Nearly clear, so the window looks unchanged while the veil lies over it and its reel during a
  // spin.
  AddVeil(block).color.a = 0.01f;
  screen.blockPanel = block.Find<Panel>();
  AddPrizePanel(screen);
}

LOBBY_PIECE(20) {
  Button& button = lobby.AddMenuButton("", "");
  button.object.name = "chest button";
  GotchaShowButton& entry = button.object.Add<GotchaShowButton>();
  Area face = FaceOf(button);
  entry.texture = AddImage(face.CutLeft(56, 6).Inset(-3));
  entry.texture->keepsAspect = true;
  AddLabel(face.CutTop(30, 0), Term("Chests/Title"), TextLook::Body, Alignment::Left);
  // The timer and the line of information get the same rectangle, so they would overlap if both
  // had words at once.
  entry.timer = AddHudLabel(face, "", 19, Palette::Yellow, Alignment::Left);
  entry.info = AddHudLabel(face, "", 19, Palette::Yellow, Alignment::Left);
}
