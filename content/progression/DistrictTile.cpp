/*
 * Builds the tile that shows a district on the lobby's map, and the clips and machine that move
 * it. The tile has ordinary and elite versions of its name, picture, rings and buttons in the same
 * places, and MapDistrict holds references to both. Five parts of the tile share their names with
 * the bones of a small skeleton, which is how a clip reaches them. The template loads the
 * animation set, the set loads the machine, and the machine names a clip for each state.
 */
#include "content/Builder.h"
#include "content/figures/MachineBuilder.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/ui/Ui.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Skeleton.h"
#include "engine/core/content/Resources.h"
#include "foundation/GameLayers.h"
#include "lobby/play/OfflineEntries.h"
#include "progression/reputation/DistrictButtons.h"
#include "progression/reputation/MapDistrict.h"

// How a district looks on the lobby's map, and how its parts move.
namespace {

// The number of a part is its index in the names below and also the bone that a track moves. A new
// part has to be added to both lists at the same position.
enum Part : int32_t { Ways, Lock, Money, Glow, FailGlow };
constexpr std::array partNames{"ways", "lock", "money", "glow", "fail glow"};

using Tracks = std::vector<AnimationClip::Track>;

// The clips share one skeleton, so a track can name its bone by Part. A track holds the part, then
// its turns, then its positions, and an empty list leaves that kind of movement out.
void Move(AnimationClip& clip, float seconds, Tracks tracks) {
  clip.skeleton = Resources::Load<Skeleton>("Districts/Parts");
  clip.length = seconds;
  clip.tracks = std::move(tracks);
}

// Starts and ends at zero, so the part comes to rest where it was. A width of 14 gives 0, -14, 14,
// -14, 0.
std::vector<Vector3> Shaking(float width) { return {{}, {-width, 0, 0}, {width, 0, 0}, {-width, 0, 0}, {}}; }

// Nine keys, 45 degrees apart. A full turn ends in the same rotation as it starts with, so two
// keys alone would show no movement, and small steps also fix the direction.
std::vector<Quaternion> Turning() {
  std::vector<Quaternion> turns;
  for (int angle = 0; angle <= 360; angle += 45) turns.push_back(Quaternion::Euler({0, 0, static_cast<float>(angle)}));
  return turns;
}

// --- Its parts ---

SceneObject& AddPart(SceneObject& tile, Part part) { return SceneObject::Create(partNames.at(part), &tile); }

struct Names {
  Label& ordinary;
  Label& elite;
};
// Both names fill the same area, so one must be hidden while the other is shown. The same holds
// for the two pictures.
Names AddNames(const Area& area) { return {AddHudLabel(area, "", 30), AddHudLabel(area, "", 30, Palette::Yellow)}; }

Image& AddPicture(const Area& area, const Color& frame) {
  Image& picture = AddImage(area);
  AddFrame(Inside(picture).Inset(-3), "outline", frame);
  return picture;
}

/// The bar that reputation runs along while the district is not the player's, and what trails behind it.
void AddBar(MapDistrict& tile, const Area& area) {
  tile.rootNormal = area.Add("open");
  const Area track = Inside(AddFrame({*tile.rootNormal, area.Size()}, "pill", Palette::Ink)).Inset(4);
  // The white trail is made before the blue bar on the same track, so it lies below and is seen
  // where it is longer than the bar.
  tile.reputationNormalAnimationBar = AddFill(track, Palette::White);
  tile.reputationNormalBar = AddFill(track, Palette::Blue);
}

struct Ring {
  SceneObject& root;
  Sprite& bar;
  Sprite& trail;
};
/// The same as a ring around the money that the district pays.
Ring AddHeldRing(const Area& area, const char* name, const Color& color) {
  SceneObject& root = area.Add(name);
  const Area room(root, area.Size());
  AddIcon(room.Inset(4), "round", Palette::Ink.WithAlpha(0.7f));
  AddRing(room, Palette::Ink);
  // The trail is made in a line of its own because the bar comes before it in the returned list,
  // and there it would be created after the bar and cover it.
  Sprite& trail = AddRing(room, Palette::White);
  return {root, AddRing(room, color), trail};
}

void AddRings(MapDistrict& tile, const Area& area) {
  // Both rings lie in the same place. Each has its own root, so the tile can switch a ring with
  // its bar and trail as one.
  const Ring held = AddHeldRing(area, "held", Palette::Green), elite = AddHeldRing(area, "elite", Palette::Yellow);
  tile.rootCaptured = held.root;
  tile.reputationCapturedBar = held.bar;
  tile.reputationCapturedAnimationBar = held.trail;
  tile.rootCapturedElite = elite.root;
  tile.reputationCapturedBarElite = elite.bar;
  tile.reputationCapturedAnimationBarElite = elite.trail;

  tile.glowCyrcle = area.Add("running glow");
  // The light is set off from the centre of an object that is itself in the middle of the ring.
  // For a ring of 128 the distance is 64 - 8 = 56, so turning that object carries the light round
  // the ring.
  const float radius = area.rect.height / 2 - 8;
  AddIcon({*tile.glowCyrcle, Rect{-20, radius - 20, 40, 40}}, "glow", Palette::White);
  tile.glowMoney = AddIcon(area.Inset(10), "glow", Palette::Yellow.WithAlpha(0.5f)).object;
}

SceneObject& AddMoneyButton(MapDistrict& tile, const Area& area, const char* name, const char* icon,
                            const Color& color) {
  Widget& button = AddTouchable(area, name);
  AddIcon(Inside(button).Inset(8), icon, color);
  // The button is told which tile it belongs to, since a map holds several of them.
  MakeButton(button).object.Add<BtnDistrictMoney>().district = tile;
  return button.object;
}

// The part's object stands at the middle of its place and its contents are laid out round its own
// origin. Moving that one object, as the clip of collecting does, carries the buttons, timer and
// bars along. The buttons for cash and gold share a spot.
void AddMoney(MapDistrict& tile, const Area& place) {
  SceneObject& root = AddPart(tile.object, Money);
  root.SetLocalPosition({place.rect.Center().x, place.rect.Center().y, 0});
  tile.money = root;
  Area room(root, place.Size());
  tile.cash = AddMoneyButton(tile, room.Inset(4), "collect cash", "cash", Palette::Green);
  tile.gold = AddMoneyButton(tile, room.Inset(4), "collect gold", "coin", Palette::Yellow);
  tile.moneyTimer = AddHudLabel(room.Middle({96, 40}), "", 30);
  tile.moneyLable = AddHudLabel(room.Middle({110, 40}), "", 26, Palette::Green);
  const Area track = room.Middle({80, 10});
  // The bar is 80 by 10 and is moved down by 28, so it runs from 23 to 33 below the middle, under
  // the timer.
  Area below(root, Rect{track.rect.x, track.rect.y - 28, track.rect.width, track.rect.height});
  tile.moneyBar = AddFill(below, Palette::Green);
  tile.moneyBarElite = AddFill(below, Palette::Yellow);
  // This label starts 60 to the right of the middle, beyond the buttons, whose place reaches 52.
  tile.moneyLableButton = AddHudLabel({root, Rect{60, -22, 150, 44}}, "", 30, Palette::White, Alignment::Left);
  tile.moneyLable->hasMarkup = tile.moneyLableButton->hasMarkup = true;  // gold has its own colour
}

// The cover for a locked district is wider than the tile itself and can be tapped, which
// BtnDistrictLockedTap answers. The lower 70 hold up to two lines of words, and the lock stands in
// the space above.
void AddLock(MapDistrict& tile, const Area& place) {
  SceneObject& root = AddPart(tile.object, Lock);
  tile.locked = root;
  root.SetLocalPosition({place.rect.Center().x, place.rect.Center().y, 0});
  Widget& lock = AddTouchable({root, place.Size()}, "locked");
  MakeButton(lock).object.Add<BtnDistrictLockedTap>();
  Area room = Inside(lock);
  tile.lockedLable = AddHudLabel(room.CutBottom(70), "", 26);
  tile.lockedLable->maxLines = 2;
  AddIcon(room.Middle({80, 80}), "lock", Palette::White);
}

// Way is the component that does the work of the button, and it must be a kind of
// ActivatableButton, as the reference that is returned has that type. The button's target is the
// icon, so its changes of colour fall on that and not on the face.
template <typename Way>
Ref<ActivatableButton> AddWay(const Area& area, const char* name, const char* icon, const char* term, ButtonLook look) {
  Button& button = AddButton(area, "", look);
  button.object.name = name;
  Area face = FaceOf(button);
  AddHudLabel(face.CutBottom(30, 0), Term(term), 25, Palette::Ink);
  button.target = AddIcon(face.Inset(2), icon, Palette::White);
  button.normalSprite = button.pressedSprite = "";
  return Ref<ActivatableButton>(button.object.Add<Way>());
}

void AddWays(MapDistrict& tile, const Area& place) {
  SceneObject& root = AddPart(tile.object, Ways);
  root.SetLocalPosition({place.rect.Center().x, place.rect.Center().y, 0});
  const auto spots = Area(root, place.Size()).Columns(3, 8);
  // Fills three of the tile's fields through references. It runs twice over the same three
  // columns, once for the ordinary buttons and once for the elite ones, so one set has to be
  // hidden. With a width of 350 and two gaps of 8, a column is about 111 wide.
  const auto add = [&](Ref<ActivatableButton>& battle, Ref<ActivatableButton>& online, Ref<ActivatableButton>& alone,
                       ButtonLook look) {
    online = AddWay<BtnDistrictLoadCity>(spots[0], "online", "people", "Districts/Online", look);
    battle = AddWay<BtnDistrictRespectBattle>(spots[1], "battle", "aim", "Districts/Battle", look);  // not everywhere
    alone = AddWay<butPlayOfflineMode>(spots[2], "alone", "person", "Districts/Alone", look);
  };
  add(tile.buttonPvp, tile.buttonSandbox, tile.buttonSingle, ButtonLook::Good);
  add(tile.buttonPvpElite, tile.buttonSandboxElite, tile.buttonSingleElite, ButtonLook::Main);
}

// At 380 the glow is larger than the tile's 310 by 292 and shines out past its edges.
SceneObject& AddGlow(MapDistrict& tile, Part part, const Color& color) {
  SceneObject& root = AddPart(tile.object, part);
  AddIcon({root, Vector2{380, 380}}, "glow", color.WithAlpha(0.7f));
  return root;
}

SceneObject& AddNote(const Area& area, const char* term, const Color& color) {
  Widget& note = AddPlate(area, "note", color);
  AddHudLabel(Inside(note), Term(term), 22, Palette::White);
  return Off(note.object);
}

}  // namespace

// The glows are made first, so that they lie behind the rest, and the money, the lock and the ways
// last, so that they lie in front. Name and picture are cut from the top before the stats, which
// take what is left. Lock and ways are centred on the whole tile instead and may cover the others.
TEMPLATE("ReputationMap/DistrictExample") {
  root.SetLayer(GameLayers::Interface);
  MapDistrict& tile = root.Add<MapDistrict>();
  root.Add<Animator>().animations = Resources::Load<AnimationSet>("Districts/Tile");
  tile.glow = AddGlow(tile, Glow, Palette::Yellow);
  tile.failGlow = AddGlow(tile, FailGlow, Palette::Red);

  Area room(root, Vector2{310, 292});
  const Names names = AddNames(room.CutTop(36, 4));
  tile.lbName = names.ordinary;
  tile.lbNameElite = names.elite;
  const Area picture = room.CutTop(96).Middle({170, 96});
  tile.districtIcon = AddPicture(picture, Palette::White);
  tile.districtIconElite = AddPicture(picture, Palette::Yellow);
  tile.lostedNote = AddNote(picture.Middle({170, 34}), "Districts/Lost", Palette::Red);
  tile.unlockedNote = AddNote(picture.Middle({170, 34}), "Districts/Open", Palette::Green);

  // The hint about a lost district looks for a child of this name to point at.
  Widget& stats = AddGroup(room, "stats");
  tile.stats = stats.object;
  AddBar(tile, Inside(stats).CutTop(28).Middle({210, 28}));
  AddRings(tile, Inside(stats).Middle({128, 128}));
  AddHudLabel(Inside(stats).CutBottom(30), "", 20).object.Add<LbDistrictPlayers>();

  AddMoney(tile, room.Middle({104, 104}));
  AddLock(tile, Area(root, Vector2{330, 180}));
  AddWays(tile, Area(root, Vector2{350, 96}));
}

// --- Its movements ---

ASSET(Skeleton, "Districts/Parts") {
  // The bones are added in the order of the names, so that their indices equal the values of Part.
  // The -1 means that a bone has no parent, so the parts move independently of each other.
  for (const char* part : partNames) asset.bones.push_back({part, -1});
}

// Moves nothing. It gives the machine a state to wait in between the other clips.
ASSET(AnimationClip, "Districts/Rest") { Move(asset, 1, {}); }
// The buttons come up from 50 below, pass their place by 12 and settle. Concealing takes them back
// down without that swing and more slowly, in 0.5 seconds instead of 0.2.
ASSET(AnimationClip, "Districts/Reveal") { Move(asset, 0.2f, {{Ways, {}, {{0, -50, 0}, {0, 12, 0}, {}}}}); }
ASSET(AnimationClip, "Districts/Conceal") { Move(asset, 0.5f, {{Ways, {}, {{}, {0, -20, 0}, {0, -50, 0}}}}); }
ASSET(AnimationClip, "Districts/Refuse") { Move(asset, 0.4f, {{Lock, {}, Shaking(14)}}); }
ASSET(AnimationClip, "Districts/Lock") {
  // The lock drops from 120 above, lands, bounces up by 14 and lands again.
  Move(asset, 0.6f, {{Lock, {}, {{0, 120, 0}, {0, 40, 0}, {}, {0, 14, 0}, {}}}});
}
// The lock rises a little first and then falls 300, out of the tile.
ASSET(AnimationClip, "Districts/Unlock") { Move(asset, 1, {{Lock, {}, {{}, {0, 20, 0}, {0, -60, 0}, {0, -300, 0}}}}); }
// One full turn in two seconds. This clip turns its part, while the others shift theirs.
ASSET(AnimationClip, "Districts/Shine") { Move(asset, 2, {{Glow, Turning(), {}}}); }
ASSET(AnimationClip, "Districts/Fail") { Move(asset, 0.5f, {{FailGlow, {}, Shaking(10)}}); }
ASSET(AnimationClip, "Districts/Collect") {
  Move(asset, 1, {{Money, {}, {{}, {0, -16, 0}, {0, 60, 0}, {0, 160, 0}, {0, 300, 0}}}});
}

ASSET(AnimationMachine, "Districts/TileMachine") {
  asset.skeleton = Resources::Load<Skeleton>("Districts/Parts");
  // The prefix is put before the names of the clips, so "Reveal" stands for "Districts/Reveal".
  MachineBuilder machine(asset, "Districts/");
  machine.Bools({"Elite"});
  machine.Triggers({"Interrupt", "ButtonsReveal", "ButtonsReverse", "Glow", "FailGlow", "Locked", "Lock", "Unlocked",
                    "CashCollect"});
  LayerBuilder layer = machine.Layer();
  const int rest = layer.State("Rest", "Rest");
  // Each pair is a trigger, which also names the state, and the clip it plays. The triggers have
  // to be among those declared above. The list of moves keeps the same order, so that one index
  // serves both.
  const std::pair<const char*, const char*> states[] = {{"ButtonsReveal", "Reveal"}, {"ButtonsReverse", "Conceal"},
                                                        {"Glow", "Shine"},           {"FailGlow", "Fail"},
                                                        {"Locked", "Refuse"},        {"Lock", "Lock"},
                                                        {"Unlocked", "Unlock"},      {"CashCollect", "Collect"}};
  std::vector<int> moves;
  for (const auto& [trigger, clip] : states) moves.push_back(layer.State(trigger, clip));
  for (std::size_t i = 0; i < moves.size(); ++i) {
    // A trigger starts its move at once, without a fade, even while another move is playing.
    // Waiting for the other to end would make the tile answer late.
    layer.FromAll({moves[i]}).To(moves[i]).On(states[i].first).Fade(0);
    // There are two ways back to rest: an interrupt blends out in a tenth of a second, and a move
    // left alone returns by itself.
    layer.From({moves[i]}).To(rest).On("Interrupt").Fade(0.1f);
    layer.From({moves[i]}).To(rest).After(1).Fade(0);
  }
  // Uses up an interrupt that arrives while nothing is moving. Otherwise it would stay set and cut
  // off the next move as soon as that began.
  layer.From({rest}).Stay().On("Interrupt");
}

ASSET(AnimationSet, "Districts/Tile") { asset.machine = Resources::Load<AnimationMachine>("Districts/TileMachine"); }
