/*
 * Builds a second set of crosshair marks, switched off at the start, and stores them in an AimHUD.
 * Each set has straight marks, a display for hits and diagonal marks, and all sets hang from one
 * object that can be shown or hidden as a whole.
 */
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "hud/windows/WalkWindow.h"
#include "weapons/aiming/AimHUD.h"

/// The second crosshair. It is off in matches; the cameras' stand of the range shows it.

namespace {

AimPull& AddPull(SceneObject& parent, const Color& color, float size, bool isDiagonal) {
  AimPull& pull = Off(SceneObject::Create("marks", &parent)).Add<AimPull>();
  // Pointers to the members let one loop fill either set. Both arms need four of them, or the two
  // arrays would differ in type.
  const auto marks = isDiagonal ? std::array{&pull.leftUp, &pull.rightUp, &pull.leftDown, &pull.rightDown}
                                : std::array{&pull.up, &pull.left, &pull.right, &pull.down};
  // All four marks start on the same spot, at offset zero.
  for (Ref<SceneObject>* mark : marks) *mark = AddIcon(At(pull.object, {}, {size, size}), "dot", color).object;
  return pull;
}

AimHUD::Marks AddPulls(SceneObject& parent, float size) {
  AimPull& hit = SceneObject::Create("hit", &parent).Add<AimPull>();
  auto& bars = Off(hit.object).Add<ShowgameObjectsFromPercent>();
  // Five columns with gaps of 4 share the width of 66: (66 - 16) / 5 = 10 for each bar.
  for (const Area& bar : At(hit.object, {0, -60}, {66, 6}).Columns(5, 4))
    bars.showingObjs.push_back(AddFrame(bar, "plain", Palette::Yellow));
  hit.object.Add<AimHit>().objectsForEnable = {bars};
  return {AddPull(parent, Palette::White, size, false), hit, AddPull(parent, Palette::Red, size, true)};
}

}  // namespace

HUD_PIECE(HudLayer::Controls) {
  AimHUD& crosshair = SceneObject::Create("pull crosshair", &hud.onFoot->object).Add<AimHUD>();
  SceneObject& all = Off(SceneObject::Create("all", &crosshair.object));
  crosshair.allAims = all;
  // Both names get the same marks, not two copies, so a change made through one is seen through
  // the other.
  crosshair.pistolAim = crosshair.avtoAim = AddPulls(all, 8);
  crosshair.meleAim = AddPulls(all, 12);
  crosshair.cantReachAim = AddPull(all, Palette::QuietText, 8, true);
}
