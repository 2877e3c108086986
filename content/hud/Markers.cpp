/*
 * Builds the marks that tie the screen to the world, and the assets they are made from. The HUD
 * piece at the end sets up the controllers and hands the marks of hits and the redness to the
 * message window, while the templates above it are the prefabs for pointers, track arrows and
 * damage numbers. The two sides meet by name: a path that is loaded, or a pool that is named, must
 * match its template or its entry among the pools. The track arrow is the exception in space, as
 * it stands in the world with its own camera and depends on the Overlay layer alone.
 */
#include "content/Builder.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/match/Pools.h"
#include "content/picture/Build.h"
#include "content/ui/Ui.h"
#include "engine/core/content/Resources.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Anchors.h"
#include "foundation/GameLayers.h"
#include "foundation/animations/UIAnimator.h"
#include "hud/markers/HitDisplayController.h"
#include "hud/markers/HitMarks.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/markers/TrackArrowController.h"
#include "hud/markers/UITagManager.h"
#include "hud/messages/MessageWindow.h"
#include "hud/status/rednessScreen.h"

// What points into the world: pointers, the marks of hits taken, and the numbers of hits dealt.
namespace {

// What both kinds of pointer share. The picture in the middle is left to each template, because
// they differ in size and in what surrounds it.
template <typename Kind>
Kind& AddPointerParts(SceneObject& root) {
  root.SetLayer(GameLayers::Interface);
  root.Add<Widget>();
  Kind& pointer = root.Add<Kind>();
  pointer.arrowObject = SceneObject::Create("arrow", &root);
  pointer.arrowSprite = AddIcon(At(*pointer.arrowObject, {}, {26, 26}), "pointer_arrow");
  pointer.iconObject = SceneObject::Create("icon", &root);
  pointer.distanceLabel = AddHudLabel(At(*pointer.iconObject, {0, -32}, {80, 20}), "", 17);
  pointer.arrowSize = 46;
  return pointer;
}

/// It turns about the middle of the screen, and its picture stands so far above that.
MarkAnimation& AddHitMark(SceneObject& parent, const char* picture, float distance, float size, float turn = 0) {
  // The pivot is a tiny group in the middle and the picture is its child, so turning the pivot
  // carries the picture round in a circle.
  Widget& pivot = AddGroup(At(parent, {}, {2, 2}), "mark");
  pivot.object.SetLocalEulerAngles({0, 0, turn});
  // A negative distance puts the picture below the middle, where it has to be mirrored to keep
  // facing outwards.
  AddIcon(At(pivot.object, {0, distance}, {size, size}), picture, Palette::Red).flipsY = distance < 0;
  MarkAnimation& mark = pivot.object.Add<MarkAnimation>();
  mark.widget = pivot;
  return mark;
}

SceneObject& AddHitMarks(SceneObject& root) {
  HitMarks& hits = AddLayer(root, "hit marks", HudDepth::Markers).Add<HitMarks>();
  hits.centralMark = AddHitMark(hits.object, "hit_arc", -84, 64);
  // The index in the list is the sector, in steps of 45 degrees: mark 2 is turned by -90 and mark
  // 4 by -180, opposite to mark 0.
  for (int sector = 0; sector < 8; ++sector)
    hits.marks.emplace_back(AddHitMark(hits.object, "hit_arc", 160, 124, -45.0f * sector));
  for (int i = 0; i < 3; ++i) hits.arrowMarks.emplace_back(AddHitMark(hits.object, "pointer_arrow", 124, 30));
  hits.MinAlpha_0_100 = 80;
  hits.MaxAlpha_0_100 = 100;
  return hits.object;
}

SceneObject& AddWounds(SceneObject& root) {
  SceneObject& layer = AddLayer(root, "wounds", HudDepth::Overlays);
  // Starts fully transparent, so nothing is seen until rednessScreen raises its alpha. The texture
  // is white and takes its red from this colour.
  Image& redness = AddOverlay(layer, "redness", Palette::Red.WithAlpha(0));
  redness.texture = Resources::Load<Texture>("Interface/Border");
  redness.object.Add<rednessScreen>().sprite = redness;

  SceneObject& splash = Off(AddOverlay(layer, "splash", Color::Hex(0x9c1c1c, 0.45f))).object;
  // Once switched on, the splash fades from its 0.45 towards 0.15 in half a second.
  Animate(splash, {FadeTo(splash, 0.15f, 0.5f)});
  layer.Add<BleedingUI>()._container = splash;
  return redness.object;
}

// Each side is a share of the parent and an offset from there. With 430 at the sides, a parent
// 1024 wide leaves a frame from 430 to 594; with 262 it runs from 262 to 762.
Anchors& AddFrameOfPointers(SceneObject& pointers, float side, float below, float above) {
  Anchors& frame = pointers.Add<Anchors>();
  frame.left = {0, side};
  frame.right = {1, -side};
  frame.bottom = {0, below};
  frame.top = {1, -above};
  return frame;
}

/// It is seen by a camera of its own, far from all else, near the top of the screen.
void AddTrackArrow() {
  TrackArrowController& track = SceneObject::Create("track arrow").Add<TrackArrowController>();
  // Far below the scene, so that the arrows cannot end up among its objects.
  track.object.SetPosition({0, -500, 0});
  Camera& camera = Off(SceneObject::Create("camera", &track.object)).Add<Camera>();
  camera.object.SetLocalPosition({0, 8, -9});
  // Straight at the arrow would be about 42 degrees, from 8 up and 9 back. Looking down more
  // steeply moves the arrow towards the top of the picture.
  camera.object.SetLocalEulerAngles({65, 0, 0});
  camera.layers = GameLayers::Of(GameLayers::Overlay);
  // The arrow is about 12 units away, so this still reaches it and cuts off the rest of the world.
  camera.farDistance = 20;
  // Clearing would wipe out what the cameras before it have drawn.
  camera.clearsColor = false;
  camera.order = 5;
  for (const TypeArrow type : {TypeArrow::mob, TypeArrow::sector, TypeArrow::car})
    track.arrows.push_back({type, Resources::Load<SceneObject>("Hud/TrackArrow")});
}

void AddDamageNumber(SceneObject& root, const char* pool, float size, const Color& color) {
  using namespace ZAV::UI::Animation;
  root.SetLayer(GameLayers::Interface);
  HitDisplayItem& number = root.Add<HitDisplayItem>();
  // Has to be the name under which POOLS lists this template.
  number._poolName = pool;
  number._colorDefault = color;
  number._lifeTime = 0.7f;
  number._maxX = 20;
  number._minY = -90;
  number._maxY = 70;
  number._uiLabelCountDamage = Off(AddHudLabel(At(root, {}, {200, 40}), "", size));
  number._uiLabelCountDamage->effect = TextEffect::Outline;
  SceneObject& label = number._uiLabelCountDamage->object;
  // FadeTo only supplies the target and the half second; the type and the end are then replaced,
  // which makes it a movement.
  TweenSettings flight = FadeTo(label, 0, 0.5f);
  flight.animationType = AnimType::Position;
  flight.easeType = EaseType::EaseOutCubic;
  flight.endVector = {110, 20, 0};
  // The fade waits 0.45 seconds and takes 0.25, so it ends at 0.7, just when the number's lifetime
  // does.
  Animate(label, {flight, FadeTo(label, 0, 0.25f, 0.45f)});
}

}  // namespace

/// Red stays for as long as he is badly hurt, so it keeps to the edge.
ASSET(Texture, "Interface/Border") {
  constexpr int size = 128;
  asset.Resize(size, size);
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x) {
      // Takes the middle of each pixel to a range from -1 to 1, so the picture is symmetrical:
      // column 0 gives about -0.99 and column 127 about 0.99.
      const Vector2 place = Vector2{x + 0.5f, y + 0.5f} / (size / 2.0f) - Vector2{1, 1};
      // The eighth power gives a square with rounded corners instead of a circle, so the border
      // follows the shape of the screen.
      const float edge = std::pow(std::pow(std::abs(place.x), 8.0f) + std::pow(std::abs(place.y), 8.0f), 1 / 8.0f);
      // Nothing shows below 0.84. At the middle of a side the edge is about 0.99, the share about
      // 0.84, and the alpha about 0.6; squaring keeps the inner rim soft.
      const float share = InverseLerp(0.84f, 1.02f, edge);
      asset.SetPixel(x, y, Palette::White.WithAlpha(0.85f * share * share));
    }
}

TEMPLATE("Hud/Pointer") {
  PointerPanel& pointer = AddPointerParts<PointerPanel>(root);
  // The disc here is 62 wide and reaches 31 below the middle, so the label moves down from -32 to
  // clear it.
  pointer.distanceLabel->object.SetLocalPosition({0, -42, 0});
  AddIcon(At(*pointer.iconObject, {}, {62, 62}), "round", Palette::Ink.WithAlpha(0.55f));
  pointer.iconSprite = AddIcon(At(*pointer.iconObject, {}, {40, 40}), "pin");
}

TEMPLATE("Hud/ControlPointPointer") {
  auto& pointer = AddPointerParts<PointerPanelControllablePoint>(root);
  const Area room = At(*pointer.iconObject, {}, {46, 46});
  AddIcon(room, "round", Palette::Ink.WithAlpha(0.55f));
  pointer._barSprite = AddRing(room, Palette::Yellow);
  // Both fields name the same picture, so a change through either one shows in both.
  pointer.iconSprite = pointer._centerSprite = AddIcon(room.Inset(9), "flag");
}

TEMPLATE("Hud/TrackArrow") {
  // The arrow's camera draws this layer only; on another one the arrow would not appear there.
  root.SetLayer(GameLayers::Overlay);
  Add(root, {{}, {0.18f, 0.12f, 0.9f}, Palette::Yellow, "Box", "Bright"});
  for (const float side : {-1.0f, 1.0f})
    Add(root, {{side * 0.15f, 0, 0.3f}, {0.18f, 0.12f, 0.6f}, Palette::Yellow, "Box", "Bright", {0, side * -45, 0}});
}

TEMPLATE("Hud/ParkedCarMarker") { Add(root, {{}, {0.4f, 0.4f, 0.4f}, Palette::Yellow, "Box", "Bright", {45, 0, 45}}); }
TEMPLATE("Hud/Hit") { AddDamageNumber(root, "Hit", 30, Palette::White); }
TEMPLATE("Hud/CriticalHit") { AddDamageNumber(root, "CriticalHit", 38, Palette::Yellow); }

POOLS() {
  pools.Add("Hit", "Hud/Hit", 6);
  pools.Add("CriticalHit", "Hud/CriticalHit", 3);
}

HUD_PIECE(HudLayer::Status) {
  Widget& border = AddLayer(hud.root, "pointers", HudDepth::Markers).Add<Widget>();
  Widget& within = AddGroup(Inside(border), "border");
  // One controller holds three frames on the same object, one for each way of playing.
  PointerController& pointers = within.object.Add<PointerController>();
  pointers.pointerPanelPrefab = Resources::Load<PointerPanel>("Hud/Pointer");
  // Nobody looks for them under his thumbs, or under what a key does. On a tablet only his own back is left beside the
  // thumbs: there they stay above both.
  pointers.frameForFingers = AddFrameOfPointers(within.object, 430, 296, 190);
  pointers.frameForTablets = AddFrameOfPointers(within.object, 262, 464, 190);
  pointers.frameForKeys = AddFrameOfPointers(within.object, 290, 190, 130);

  AddLayer(hud.root, "damage numbers", HudDepth::Markers).Add<HitDisplayController>();
  // The message window only gets references; the objects stay in layers of their own.
  hud.system->hitMarks = AddHitMarks(hud.root);
  hud.system->redness = AddWounds(hud.root);
  AddTrackArrow();
}
