/*
 * Puts a mark for each district of the city's plan on the map that is opened during a match. Each
 * mark has a locked and an open look, a yield and a sign of battle, and the manager keeps the
 * marks in its list. Two buttons in a corner of the map both call the manager to switch the marks'
 * visibility.
 */
#include "content/Builder.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/scenes/city/Plan.h"
#include "content/ui/Ui.h"
#include "progression/reputation/MapControl.h"
#include "world/map/UIWorldMap.h"

// The marks of the districts on the city's own map.
namespace {

void AddYield(const Area& area) {
  LbFarmReputationMoney& yield = area.Add("yield").Add<LbFarmReputationMoney>();
  Area room(yield.object, area.Size());
  yield.backGround = AddFrame(room, "pill", Palette::Ink).object;
  // Both icons get the same place at the left, so one of them has to be hidden. The label takes
  // the rest of the pill and serves cash and gold alike, with a colour for each.
  const Area icon = room.CutLeft(22, 4).Inset(2);
  yield.cashIcon = AddIcon(icon, "cash", Palette::Green).object;
  yield.goldIcon = AddIcon(icon, "coin", Palette::Yellow).object;
  yield.lbMoney = AddHudLabel(room, "", 16);
  yield.cashColor = Palette::Green;
  yield.goldColor = Palette::Yellow;
}

constexpr int aboveIcons = 50;  // of what moves on the map

MapControl& AddMark(MapControlManager& marks, const CityPlan::District& district) {
  SceneObject& root = SceneObject::Create(district.name, &marks.object);
  MapControl& mark = root.Add<MapControl>();
  mark.sceneName = district.arena;
  const Vector2 middle = district.Ground().Center();
  const bool wouldCoverPlaza = district.Ground().Contains({CityPlan::plaza.x, CityPlan::plaza.z});
  // A district that contains the plaza has its mark moved along z by 0.7 of the pitch, so a pitch
  // of 100 metres would move it by 70. The others are marked at their middle. The second
  // coordinate of the flat plan becomes z in the world.
  mark.worldPosition = {middle.x, 0, middle.y + (wouldCoverPlaza ? 0.7f * CityPlan::pitch : 0)};

  Area room(root, Vector2{118, 76});
  mark.districtName = AddHudLabel(room.CutTop(22, 2), "", 18, Palette::White);
  mark.locked = room.Add("locked");
  Area lock(*mark.locked, room.Size());
  Sprite& plate = AddFrame(lock.CutBottom(38, 2), "card", Palette::Ink);
  mark.getLevel = AddHudLabel(Inside(plate).Inset(4, 2), "", 14, Palette::Yellow);
  mark.getLevel->maxLines = 2;
  // The plate and its words are raised above what moves on the map, and the words one further, or
  // the plate would hide them.
  plate.depth = aboveIcons;
  mark.getLevel->depth = aboveIcons + 1;
  AddIcon(lock, "lock", Palette::White);

  mark.repuatationBar = room.Add("reputation");
  Area open(*mark.repuatationBar, room.Size());
  const Area track = Inside(AddFrame(open.CutTop(14).Middle({84, 14}), "pill", Palette::Ink)).Inset(2);
  // Both fills lie on the same track, so the bar can be shown in either colour.
  mark.blueProgress = AddFill(track, Palette::Blue);
  mark.greenProgress = AddFill(track, Palette::Green);
  AddYield({root, Rect{-40, -30, 80, 22}});
  mark.battle = Off(AddIcon(Area(root, Vector2{40, 40}), "aim", Palette::White)).object;
  return mark;
}

}  // namespace

HUD_PIECE(HudLayer::Screens) {
  // The map has to be in the HUD before this runs, since its object is used at once. The search
  // covers everything below the root, and the marks are hung on the parent of what it finds.
  SceneObject& window = *hud.root.FindBelow<UIWorldMap>(Among::All)->object.Parent();
  MapControlManager& marks = SceneObject::Create("districts", &window).Add<MapControlManager>();
  for (const CityPlan::District& district : CityPlan::districts) marks.mapControls.push_back(AddMark(marks, district));

  const Panel& panel = *window.Find<Panel>();
  const Area corner = Area(marks.object, panel.clipSize).Inset(10).CutBottom(52).CutLeft(52);
  const auto add = [&](const char* name, const char* icon) {
    Button& button = Bind(AddIconButton(corner, icon), marks, "SwitchVisible");
    button.object.name = name;
    return Ref<SceneObject>(button.object);
  };
  // The two buttons lie on the same spot and do the same thing. The manager holds both so that it
  // can show the one that fits.
  marks.showDistrict = add("show districts", "eye_off");
  marks.hideDistrict = add("hide districts", "eye");
}
