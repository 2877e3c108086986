/*
 * Builds the maps of a match and what goes with them. MapKinds lists the icons for the sheet that
 * both maps share and for the legend, which looks them up by name. The mini map and the world map
 * hang from one MapWindow, which starts switched off and gets references to their parts. Two
 * content groups take pictures of the arenas, for the maps and for the entrances. The remaining
 * pieces add the door button and the window that offers where an entrance leads.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/Layout.h"
#include "content/hud/Keys.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/modes/Arena.h"
#include "content/picture/Portrait.h"
#include "content/scenes/city/Plan.h"
#include "content/ui/Ui.h"
#include "engine/localisation/LocalisedLabel.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/controls/Slider.h"
#include "engine/widgets/map/MapItem.h"
#include "engine/widgets/map/MapSheet.h"
#include "foundation/MapTypes.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/WalkWindow.h"
#include "lobby/widgets/Dialogs.h"
#include "world/map/MapEntrance.h"
#include "world/map/MapWindow.h"
#include "world/map/UIWorldMap.h"
#include "world/objects/ColliderEnablers.h"
#include "world/objects/Doors.h"

namespace {

std::vector<MapKind> MapKinds() {
  using namespace MapTypes;
  using namespace Palette;
  // The name is a key: AddLegend searches for it and shows the text under "Map/" plus the name, so
  // a renamed entry has to be renamed there too. Numbers 30 to 37 share the car sprite and differ
  // by colour, though 32 and 34 are both orange, and 35 and 36 both blue.
  return {{OwnPlayer, "Player", "map_heading", Yellow},
          {Mate, "Mate", "map_dot", Cyan},
          {SafeZoneEdge, "SafeZone", "map_dot", White},
          {UnsafeZoneEdge, "UnsafeZone", "map_dot", Blue},
          {Marker, "Marker", "pin", White},
          {BlueGate, "BlueGate", "flag", Blue},
          {RedGate, "RedGate", "flag", Red},
          {Sector, "Sector", "flag", Orange},
          {Police, "Police", "map_dot", Blue},
          {Aggressive, "Aggressive", "map_dot", Red},
          {Lift, "Lift", "map_lift", White},
          {Ferry, "Ferry", "map_ferry", White},
          {Entrance, "Entrance", "door", Cyan},
          {Mission, "Mission", "star", Yellow},
          {30, "MyCar", "car", Yellow},
          {31, "car", "car", White},
          {32, "tank", "car", Orange},
          {33, "CarWithPlayer", "car", Cyan},
          {34, "tankWithPlayer", "car", Orange},
          {35, "FriendTeam", "car", Blue},
          {36, "FriendTankTeam", "car", Blue},
          {37, "EnemyTeam", "car", Red},
          {38, "Titan", "Titans", Orange},
          {39, "helicopter", "helicopter", White},
          {40, "helicopterWithPlayer", "helicopter", Cyan},
          {50, "Critterra", "paw", Yellow},
          {51, "DocStantion", "home", White},
          {60, "FlagA", "Flaf_A", White},
          {61, "FlagB", "Flaf_B", White},
          {62, "FlagC", "Flaf_C", White}};
}

/// The view, on a panel of its own that cuts the icons off.
template <typename View>
View& AddMapView(const Area& area, int depth) {
  SceneObject& window = area.Add("view");
  Panel& panel = window.Add<Panel>();
  panel.depth = depth;
  panel.clips = true;
  panel.clipSize = area.Size();
  Image& plane = AddImage(Area(window, area.Size()));
  View& view = plane.object.Add<View>();
  view.plane = plane;
  // Icons hang beside the plane and not under it: the panel still clips them, but moving or
  // scaling the plane does not carry them along.
  view.iconRoot = SceneObject::Create("icons", &window);
  return view;
}

void AddMiniMap(MatchHud& hud, MapWindow& window) {
  constexpr float side = 170, fromTop = 132, margin = 16;
  window.panelMiniMap = SceneObject::Create("minimap", &window.object);
  // The area is 170 wide and 170 + 132 - 16 = 286 high, 16 from the screen's edges. Its lowest 170
  // are kept, so the square begins 16 + 116 = 132 below the top.
  const Area room =
      AtScreen(*window.panelMiniMap, Side::Low, Side::High, {side, side + fromTop - margin}, margin).CutBottom(side);
  Sprite& frame = AddFrame(room, "card", Palette::Ink.WithAlpha(0.7f));
  frame.object.name = "open map";
  butShowWorldMap& open = MakeButton(frame).object.Add<butShowWorldMap>();
  hud.AddKey("M", frame.object);
  AddKeyCap(At(frame.object, {side / 2 + 14, 11 - side / 2}, {22, 22}), "M");
  // Takes the frame's last child, so this has to follow AddKeyCap at once, before anything else is
  // added to the frame.
  open.keyCap = frame.object.Children().back();
  window.miniMapView = AddMapView<MapView>(room.Inset(4), HudDepth::Status + 1);
}

void AddLegend(SceneObject& legend, Area area) {
  // Card and rows go under the legend object, so switching that one object shows or hides them
  // together.
  area = AddCard(Area(legend, area.rect));
  const std::vector<MapKind> kinds = MapKinds();
  for (const char* name :
       {"Player", "Marker", "MyCar", "Entrance", "Mission", "Lift", "helicopter", "Ferry", "Police", "Aggressive"}) {
    // Each name has to be spelled as in MapKinds, capitals included, because the entry found is
    // used straight away. Ten rows of 24 take 240 of the 274 that AddWorldMap cuts for them.
    const MapKind& kind = *std::ranges::find(kinds, name, &MapKind::name);
    Area row = area.CutTop(24, 1.4f);
    AddIcon(row.CutLeft(26, 8), kind.sprite, kind.color);
    AddLabel(row, Term("Map/" + kind.name), TextLook::Small, Alignment::Left);
  }
}

void AddWorldMap(MatchHud& hud, MapWindow& window) {
  window.worldMapScreen = Off(AddLayer(window.object, "world map", 100));
  Window frame = AddWindow(*window.worldMapScreen, Term("Map/Title"), {920, 720});
  frame.close.object.Add<butCloseWorldMap>();
  // M sits on this button as well as on the mini map's frame, so one key serves to open and to
  // close; Escape only closes.
  hud.AddKey("M", frame.close.object);
  hud.AddKey("Escape", frame.close.object);

  // The tools come off first, since the map view then fills whatever is left of the content.
  // Further down each CutTop takes the next strip, and the hint gets the rest.
  Area tools = frame.content.CutRight(252);
  UIWorldMap& map = AddMapView<UIWorldMap>(frame.content, 101);
  map.plane->FitCollider();
  map.object.name = "sheet";
  map.marker = Resources::Load<MapItem>("Maps/Marker");
  window.panelWorldMap = map;

  const auto zoom = tools.CutTop(64).Columns(2);
  AddIconButton(zoom[0], "minus").object.Add<butZoomOutWorldMap>();
  AddIconButton(zoom[1], "plus").object.Add<butZoomInWorldMap>();
  Slider& slider = AddSlider(tools.CutTop(48));
  slider.value = 0;
  Bind(slider.onChange, slider.object.Add<sliderWorldMapChangeVal>(), "changeValue");
  window.sliderZoomWorldMap = slider;
  AddButton(tools.CutTop(64), Term("Map/FindMe"), ButtonLook::Main).object.Add<butWorldMapReturnPosition>();
  butShowHideInfoMap& info = AddButton(tools.CutTop(64), Term("Map/Legend")).object.Add<butShowHideInfoMap>();
  info.sprInfo = SceneObject::Create("legend", tools.parent);
  AddLegend(*info.sprInfo, tools.CutTop(274));
  AddLabel(tools, Term("Map/Hint"), TextLook::Small);
}

}  // namespace

CONTENT_GROUP() {
  for (const Arena& arena : Arenas()) {
    const auto& [ground, pixels, without] = arena.map;
    // A ground without width means that the arena has no map, so it gets neither picture nor
    // bounds.
    if (ground.width == 0) continue;
    content.AddBulk<PackedTexture>("MiniMaps/" + arena.scene, [&](PackedTexture& picture) {
      PortrayScene(picture, arena.scene, Shot::Map(ground, pixels), without);
    });
    content.AddAsset<ScenMapBounds>("MiniMaps/Bounds/" + arena.scene, [&](ScenMapBounds& asset) {
      // The ground is a flat rectangle whose y becomes the level's z, and the second vector holds
      // half sizes: 100 by 60 around (10, 5) gives the centre (10, 0, 5) and (50, 0, 30).
      asset.bounds = {{ground.Center().x, 0, ground.Center().y}, {ground.width / 2, 0, ground.height / 2}};
    });
  }
}

/// What an entrance shows of where it leads.
CONTENT_GROUP() {
  const auto add = [&](const std::string& scene, const ArenaView& view) {
    // Copies what it needs, because the view passed for a city entrance is a temporary that ends
    // with the call to add, while the picture may be painted later.
    content.AddBulk<PackedTexture>("ReputationMap/Icons/" + scene, [=](PackedTexture& picture) {
      PortrayScene(picture, scene, Shot::View(view.eye, view.target, 384, 216));
    });
  };
  add("Level1", FindArena("Level1").view);
  for (const CityPlan::Entrance& entrance : CityPlan::entrances) add(entrance.arena, {{20, 26, -30}, {0, 0, -3}});
}

TEMPLATE("Maps/Marker") { root.Add<MapItem>().depth = 5; }

HUD_PIECE(HudLayer::Status) {
  MapWindow& window = Off(AddLayer(hud.root, "map", HudDepth::Status)).Add<MapWindow>();
  window.mapScript = window.object.Add<MapSheet>();
  window.mapScript->atlas = Resources::Load<Atlas>("Interface/Atlas");
  window.mapScript->kinds = MapKinds();
  window.mapScript->backing = "map_backing";
  window.mapScript->backingColor = Palette::Ink.WithAlpha(0.85f);
  window.mapScript->figureShare = 0.56f;
  AddMiniMap(hud, window);
  AddWorldMap(hud, window);
}

HUD_PIECE(HudLayer::Controls) {
  Button& door = AddRoundButton(AtControl(hud.onFoot->object, "OpenDoor"), "door");
  door.object.name = "open door";
  OpenDoorButton& opener = door.object.Add<OpenDoorButton>();
  opener.buttonCollider = door.object.Find<BoxCollider>();
  hud.onFoot->butOpenDoor = Off(door.object);
  hud.AddKey("E", door.object);
  opener.prompt = hud.AddPrompt(door.object, Term("KeyPrompts/OpenDoor")).object.Find<LocalisedLabel>();
}

HUD_PIECE(HudLayer::Screens) {
  MapEntranceWindow& offer =
      Off(AddLayer(hud.system->object, "other map", HudDepth::Messages)).Add<MapEntranceWindow>();
  hud.system->windowChangeMap = offer.object;
  offer.object.Add<ColliderEnabler>();  // it comes up under thumbs that are busy
  Area room = AddPanel(AtTop(offer.object, 110, {372, 352}));
  offer.title = AddLabel(room.CutTop(36), "", TextLook::Heading);
  const Area choice = room.CutBottom(64);
  // The picture gets what the title and the choice have left of the room, so both must be cut
  // first.
  offer.mapTexture = AddImage(room);
  // These three lie on the same strip and answer to the same key, T, so one at a time is to be
  // shown; the window holds their objects to switch between them.
  Button& online = Bind(AddButton(choice, Term("Lobby/CityOnline"), ButtonLook::Main), offer, "GoToSandbox");
  Button& alone = Bind(AddButton(choice, Term("Lobby/City"), ButtonLook::Main), offer, "GoToAdvanture");
  Button& fight = Bind(AddButton(choice, Term("Map/Fight"), ButtonLook::Main), offer, "GoToPVP");
  offer.btnPVP = fight.object;
  offer.btnSendbox = online.object;
  offer.btnAdvanture = alone.object;
  for (Button* button : {&fight, &online, &alone}) {
    hud.AddKey("T", button->object);
    hud.AddKeyCap(button->object, {-142, 0});
  }

  // A layer of its own beside the offer, not under it, so it can be shown while the offer is off.
  SceneObject& question = Off(AddLayer(hud.system->object, "mission lost", HudDepth::System + 1));
  const Dialog dialog = AddDialog(question, Term("PVP_map_info/lb_text_LeaveBattle"), "", {Term("Map/Leave")});
  offer.box = question.Add<MessageBox>();
  offer.box->msgLabel = dialog.text;
  offer.box->btnOk = dialog.answers[0];
  offer.box->btnClose = dialog.close;
}
