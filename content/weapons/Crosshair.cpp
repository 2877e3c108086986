/*
 * Builds the crosshair for the walking window, along with the marks for a hit and a kill. The
 * helpers draw strokes, dots and ticks under a named object and return what they made. HUD_PIECE
 * then stores each result in one AimsController, which the window refers to in turn. Sizes are in
 * units of the screen, and y points up.
 */
#include "content/hud/MatchHud.h"
#include "content/ui/Ui.h"
#include "foundation/GameLayers.h"
#include "hud/windows/WalkWindow.h"
#include "weapons/aiming/AIMWatcher.h"
#include "weapons/aiming/AimItem.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/aiming/PlayerTargetDetector.h"

namespace {

constexpr Color edge = Palette::Ink.WithAlpha(0.55f);  // so that it is seen against the sky too

/// A stroke that lies `from` units above the origin of a new object, which is turned by so many degrees.
SceneObject& AddStroke(SceneObject& parent, float degrees, float from, Vector2 size, Color color, bool hasEdge = true) {
  SceneObject& mark = SceneObject::Create("mark", &parent);
  // The whole object is turned, not the rectangle, so the stroke swings around the centre of the
  // crosshair. With `from` 3 and size {3, 13} it covers x -1.5 to 1.5 and y 3 to 16 before the
  // turn.
  mark.SetLocalEulerAngles({0, 0, degrees});
  const Area place(mark, Rect{-size.x / 2, from, size.x, size.y});
  if (hasEdge) AddFrame(place.Inset(-1), "plain", edge);
  AddFrame(place, "plain", color);
  return mark;
}

Sprite& AddDot(SceneObject& parent, float size) {
  Sprite& dot = AddIcon(Area(parent, Vector2{size, size}), "round");
  // The rim is a larger disc one step of depth below the dot, so it shows only around it: a dot of
  // 6 lies on a disc of 9, which leaves 1.5 on each side.
  AddIcon(Area(dot.object, Vector2{size + 3, size + 3}), "round", edge).depth = dot.depth - 1;
  return dot;
}

/// The marks stand about where the pellets go: a spread of 1 is 8 units of the screen.
AimItem& AddSpreadMarks(SceneObject& parent, const char* name, Vector2 size, bool isDiagonal) {
  AimItem& aim = SceneObject::Create(name, &parent).Add<AimItem>();
  aim._coefSpread = 8;
  const auto mark = [&](float degrees) -> SceneObject& {
    return AddStroke(aim.object, degrees, 3, size, Palette::White);
  };
  // Angles grow anticlockwise from the top, which is why 90 is left and 270 right. Only one set of
  // four is filled; the other four members stay as AimItem leaves them.
  if (isDiagonal) aim.leftUp = mark(45), aim.leftDown = mark(135), aim.rightDown = mark(225), aim.rightUp = mark(315);
  else aim.up = mark(0), aim.left = mark(90), aim.down = mark(180), aim.right = mark(270);
  return aim;
}

AimHitItem& AddTicks(SceneObject& parent, const char* name, float from) {
  AimHitItem& item = SceneObject::Create(name, &parent).Add<AimHitItem>();
  item._colorDefault = Palette::Yellow;
  item._colorCritical = Palette::Red;
  item._coefDamage = 0.035f;
  item._coefTime = 0.003f;
  for (const float degrees : {45, 135, 225, 315}) {
    SceneObject& tick = AddStroke(item.object, degrees, 0, {7, 56}, Palette::Yellow, false);
    // The gap is put into the position here, turned with the tick, and the stroke itself starts at
    // 0. At 45 degrees a gap of 12 becomes about (-8.5, 8.5).
    tick.SetLocalPosition(tick.LocalRotation() * Vector3{0, from, 0});
    item.ticks.push_back(tick);
  }
  return item;
}

SceneObject& AddKillMark(SceneObject& parent) {
  SceneObject& mark = SceneObject::Create("kill mark", &parent);
  for (const float degrees : {45, 135, 225, 315}) AddStroke(mark, degrees, 16, {6, 20}, Palette::Red);
  AddIcon(Area(mark, Rect{-20, -92, 40, 40}), "skull", Palette::Red);
  return mark;
}

}  // namespace

HUD_PIECE(HudLayer::Controls) {
  SceneObject& object = SceneObject::Create("crosshair", &hud.onFoot->object);
  // Outside of the window: passengers aim with it too.
  SceneObject::Create("aim", &hud.root).Add<AIMWatcher>().collisionLayer = GameLayers::ShotMask;
  hud.root.Add<PlayerTargetDetector>();
  AimsController& crosshair = object.Add<AimsController>();
  hud.onFoot->aimsController = crosshair;

  SceneObject& aims = SceneObject::Create("aims", &object);
  // This widget covers the dots and spread marks only. The hit ticks, the kill mark and the
  // supplement icon hang from the parent, beside "aims".
  hud.onFoot->AimsControllerWidget = aims.Add<Widget>();
  crosshair._allAims = aims;
  crosshair._spriteCentreDefault = AddDot(aims, 6);
  crosshair._spriteCentrePistol = AddDot(aims, 8);
  crosshair._colorEnemy = Palette::Red;
  crosshair._colorTeam = Palette::Green;
  crosshair._rifleAim = AddSpreadMarks(aims, "rifle", {3, 13}, false);
  crosshair._pistolAim = AddSpreadMarks(aims, "pistol", {3, 9}, false);
  crosshair._shotGunAim = AddSpreadMarks(aims, "shotgun", {22, 3}, true);

  AimHitController& hits = SceneObject::Create("hits", &object).Add<AimHitController>();
  hits._hitItemRifle = AddTicks(hits.object, "rifle", 12);
  hits._hitItemPistol = AddTicks(hits.object, "pistol", 10);
  hits._hitItemShotgun = AddTicks(hits.object, "shotgun", 20);
  crosshair._aimHitController = hits;
  crosshair._killMark = AddKillMark(object);

  crosshair._supplementAim = AddIcon(Area(object, Vector2{22, 22}), "close", Palette::Orange.WithAlpha(0.9f));
  // Centred on zero: from -0.06 to 0.06 both ways.
  crosshair._rectSupplementAim = {-0.06f, -0.06f, 0.12f, 0.12f};
}
