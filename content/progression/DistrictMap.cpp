/*
 * Builds the lobby's screen of districts: a map that can be dragged, a piece of it to tap for each
 * district, a shade, a hint and three notices. It also makes portraits of districts and gives the
 * texts. Ground in metres is turned into places on the map by one function, and the same ground
 * picks the matching part of the map's picture, so the pieces fit the whole. The controller of the
 * screen receives the finished parts, and the tiles that show a district's state are built
 * elsewhere.
 */
#include "content/Builder.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/picture/Portrait.h"
#include "content/scenes/city/Plan.h"
#include "content/texts/Texts.h"
#include "content/ui/Ui.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/layout/CenterOnChild.h"
#include "engine/widgets/layout/DragForwarder.h"
#include "engine/widgets/layout/ScrollView.h"
#include "progression/reputation/DistrictButtons.h"
#include "progression/reputation/MapDistrict.h"
#include "progression/reputation/ReputationInterfaceController.h"
#include "tutorial/hints/ContextTutorLostDistrict.h"
#include "world/city/CityDistricSettings.h"

// The map of the districts in the lobby. It lies on the city's own map.
namespace {

constexpr float scale = 1.52f;  // units for a metre

/// On the map, whose middle is that of the picture.
Rect Place(const Rect& ground) {
  // The middle of the mapped ground becomes the origin. Ground that starts 100 metres to the right
  // of it and is 50 wide starts at 152 and is 76 wide.
  const Vector2 middle = CityPlan::mapped.Center();
  return {(ground.x - middle.x) * scale, (ground.y - middle.y) * scale, ground.width * scale, ground.height * scale};
}

Image& AddGround(const Area& area, const Rect& ground) {
  const Rect& all = CityPlan::mapped;
  Image& image = AddImage(area, "MiniMaps/Level1");
  // The part of the picture is given in fractions of the whole. The full ground gives 0, 0, 1, 1,
  // and a district gives just the piece that lies under it.
  image.uv = {(ground.x - all.x) / all.width, (ground.y - all.y) / all.height, ground.width / all.width,
              ground.height / all.height};
  image.FitCollider();
  // The picture's collider takes the touch, so the drag has to be passed on for the map to move
  // when it is pulled by a district.
  image.object.Add<DragForwarder>();
  return image;
}

ScrollView& AddScroll(const Area& area) {
  SceneObject& view = area.Add("view");
  Panel& panel = view.Add<Panel>();
  // One above the panel that encloses the area, so the map is drawn over the window. The area must
  // have a panel somewhere above it.
  panel.depth = area.parent->FindAbove<Panel>()->depth + 1;
  panel.clips = true;
  panel.clipSize = area.Size();
  ScrollView& scroll = view.Add<ScrollView>();
  scroll.movesX = true;
  return scroll;
}

void AddDistrict(ReputationInterfaceController& screen, const CityDistrict& district) {
  // The settings and the city's plan are joined by name. The result is used at once, so a district
  // in the settings must have one of the same name in the plan.
  const auto plan = std::ranges::find(CityPlan::districts, district.name, &CityPlan::District::name);
  const Rect ground = plan->Ground();
  // The inset leaves a gap of 4 between neighbours, through which the whole map below is seen.
  Image& picture = AddGround(Area(*screen.map, Place(ground)).Inset(2), ground);
  picture.object.name = district.name;
  Button& button = MakeButton(picture);
  button.target = AddFrame(Inside(picture), "outline", Palette::White.WithAlpha(0.8f));
  picture.object.Add<BtnDistrictChoose>();
  // The anchor keeps the place where the picture was first put, as a separate child of the map.
  // Both have the same parent, so their local positions can be compared if the picture is moved.
  SceneObject& anchor = SceneObject::Create("anchor", screen.map.Get());
  anchor.SetLocalPosition(picture.object.LocalPosition());
  screen.districtsSetting.push_back({district.sceneName, anchor, picture.object});
}

// The view comes first, then the map inside it, the whole ground, the districts and the shade. The
// later parts hang on the map, so it has to exist before them.
void AddMap(ReputationInterfaceController& screen, const Area& area) {
  screen.scrollView = AddScroll(area);
  SceneObject& view = screen.scrollView->object;
  screen.map = SceneObject::Create("map", &view);
  AddGround(Area(*screen.map, Place(CityPlan::mapped)), CityPlan::mapped).object.Add<MapRoot>();
  for (const CityDistrict& district : Resources::Load<CityDistricSettings>("Districts/CityDistricSettings")->list)
    AddDistrict(screen, district);

  Sprite& shade = AddFrame(Area(*screen.map, Place(CityPlan::mapped)), "plain", Palette::Ink.WithAlpha(0.6f));
  shade.depth = 25;  // between the districts and the one that is open
  screen.mapBackground = Off(shade).object;
  shade.FitCollider();
  screen.mapBackgroundCollider = shade.object.Find<BoxCollider>();
  shade.object.Add<MapRoot>();

  screen.centerOnChild = SceneObject::Create("centres", screen.map.Get()).Add<CenterOnChild>();
  screen.centerMap = SceneObject::Create("centre", &screen.centerOnChild->object);
  // The point to centre on is chosen so that the upper edge of the view ends 14 above the northern
  // street. With a view 600 high the centre lies 286 below that street, and 300 more lead back up
  // to 14 above it.
  const float north = (CityPlan::Street(CityPlan::blocks) - CityPlan::mapped.Center().y) * scale;
  screen.centerMap->SetLocalPosition({0, north + 14 - area.Size().y / 2, 0});  // no name is cut off
}

void AddHintAtLostDistrict(SceneObject& root) {
  ContextTutorLostDistrict& hint = root.Add<ContextTutorLostDistrict>();
  hint.term = "Districts/WhyLost";
  // This is the name of the group that the template of a district's tile gives to its bar and
  // rings. The two have to be renamed together, or the pointer finds no place.
  hint.nameChildForPointer = "stats";
  hint.pointerLocalPosition = {0, 262, 0};
  hint.panelPrefab = Resources::Load<SceneObject>("Tutorial/MatchPanel");
  hint.pointerPrefab = Resources::Load<SceneObject>("Tutorial/Arrow");
}

// The notice starts hidden. What is returned is the object to switch, which holds the frame and
// the words together.
SceneObject& AddNotice(const Area& area, const char* term) {
  const Area room = AddSwitchable(area, "notice", false);
  AddWarning(room, Term(term));
  return *room.parent;
}

}  // namespace

LOBBY_PIECE(30) {
  SceneObject& root = lobby.AddScreen("districts");
  Opens(lobby.AddSmallButton(lobby.playRow, "flag", Term("Districts/Title"), Palette::Orange), root);
  Window window = AddLobbyWindow(root, Term("Districts/Title"), {980, 720});
  Closes(window.close, root);
  ReputationInterfaceController& screen = root.Add<ReputationInterfaceController>();
  const Area area = window.content;
  AddMap(screen, area);
  AddHintAtLostDistrict(root);

  // The map's own panel is one above the window's, so the notices need two to stand over the map.
  // They share one line, so no more than one should be shown at a time.
  SceneObject& notices = AddLayer(*area.parent, "notices", area.parent->FindAbove<Panel>()->depth + 2);
  const Area line = Area(notices, area.rect).CutTop(52).Middle({420, 44});
  screen.disconnect = AddNotice(line, "Lobby/NoConnection");
  screen.messageNoInternet = AddNotice(line, "Districts/NoInternet");
  screen.messageMapUnAvailable = AddNotice(line, "Districts/NoArena");
}

/// Where an entrance leads to an arena, that one is seen, else the district itself.
CONTENT_GROUP() {
  // The camera looks at a point 8 metres above the middle of the district and stands at the given
  // offset from there. An offset of 50 in height puts it 58 metres up.
  const auto add = [&](const CityPlan::District& district, const char* kind, Vector3 from) {
    const Vector2 middle = district.Ground().Center();
    const Vector3 target{middle.x, 8, middle.y};
    content.AddBulk<PackedTexture>(Join("ReputationMap/Icons/", district.arena, kind), [=](PackedTexture& picture) {
      PortrayScene(picture, "Level1", Shot::View(target + from, target, 384, 216));
    });
  };
  // A portrait is made here just for districts whose arena no entrance of the city leads to.
  for (const CityPlan::District& district : CityPlan::districts)
    if (std::ranges::find(CityPlan::entrances, std::string_view(district.arena), &CityPlan::Entrance::arena) ==
        std::ranges::end(CityPlan::entrances))
      add(district, "", {-60, 50, -90});
  // The elite picture is made apart from the loop, whether or not that district has an entrance,
  // and is seen from the other side. The plan must contain a district with the look of towers, as
  // the result is used at once.
  add(*std::ranges::find(CityPlan::districts, CityPlan::Look::Towers, &CityPlan::District::look), "_Elite",
      {70, 70, -100});
}

TEXTS("PVP_map_info") {
  text("pvp2_invincible", "Towers", "Башни");
  text("pvp3_military", "Barracks", "Казармы");
  text("pvp4_china", "Lanterns", "Квартал фонарей");
  text("pvp5_beach", "Beach", "Пляж");
  text("pvp7_stadium", "Stadium", "Стадион");
  text("pvp9_road66", "Works", "Промзона");
  text("pvp10_Roofs", "Suburb", "Пригород");
}

// These are read with the group in front, as in "Districts/Battle". The screen, the hint and the
// tile use such terms, so a key changed here has to change there.
TEXTS("Districts") {
  text("Title", "Districts", "Районы");
  text("NoInternet", "This needs a connection", "Для этого нужна сеть");
  text("NoArena", "This arena is closed at present", "Эта арена сейчас закрыта");
  text("Battle", "Battle", "Бой");
  text("Online", "Online", "Онлайн");
  text("Alone", "Solo", "Соло");
  text("Lost", "Lost", "Потерян");
  text("WhyLost", "A district is lost! Reputation fades with time, and then its money stops.",
       "Район потерян! Репутация со временем падает, и район перестаёт платить.");
  text("Open", "Open now!", "Открыт!");
}
