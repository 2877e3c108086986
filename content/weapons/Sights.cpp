/*
 * Draws the overlays seen through a sight and prepares guns to use them. PaintLens makes two lens
 * textures, which the templates of the dot sight and the scope lay down through BeginOverlay
 * before adding their metal plates and marks. The HUD piece makes the layer with the aiming HUD
 * and an OpticalAimerController with its two sways. The weapon extras work on a gun that BuildGun
 * has finished, because they look up its model and its mounts.
 */
#include "content/Builder.h"
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/weapons/Templates.h"
#include "controls/aiming/ButOpticalAim.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Texture.h"
#include "hud/windows/WalkWindow.h"
#include "weapons/aiming/OpticalAIMShower.h"
#include "weapons/aiming/OpticalAimHUD.h"
#include "weapons/aiming/OpticalAimerController.h"
#include "weapons/aiming/OpticalWeapon3D.h"
#include "weapons/effects/WeaponParts.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

/// What is seen through the sights, and what guns need for it.

namespace {

using namespace ZAV::UI::Animation;

constexpr Color sightMetal = Color::Hex(0x10141f);

/// Glass up to `glass` of the way to the picture's side, which darkens towards its rim; then metal up to `metal`.
void PaintLens(Texture& picture, int size, float glass, float metal) {
  // One quarter is reckoned and mirrored into the other three, so size has to be even: an odd one
  // would leave the last row and column unpainted.
  picture.Resize(size, size);
  const float pixel = 2.0f / size;
  for (int y = 0; y < size / 2; ++y)
    for (int x = 0; x < size / 2; ++x) {
      // Measured from pixel centres: 1 at the middle of a side, about 1.41 in a corner.
      const float radius = std::hypot(x + 0.5f, y + 0.5f) * pixel;
      const float shade = InverseLerp(glass * 0.75f, glass, radius);
      // With glass at 0.95 the shade begins at 0.7125 and grows with its square to 0.45 at the
      // rim, where a hard edge two pixels wide takes over. This needs InverseLerp to stop at 0 and
      // 1, or the squared shade would make the centre opaque.
      const float cover = std::max(shade * shade * 0.45f, InverseLerp(glass - pixel, glass + pixel, radius));
      const Color color = Palette::White.WithAlpha(cover * InverseLerp(metal + pixel, metal - pixel, radius));
      for (const int column : {size / 2 + x, size / 2 - 1 - x})
        for (const int row : {size / 2 + y, size / 2 - 1 - y}) picture.SetPixel(column, row, color);
    }
}

/// There and back, for as long as it is enabled.
UIAnimator& AddSway(SceneObject& holder, AnimType what, Vector3 to, float seconds) {
  UIAnimator& sway = Animate(
      holder,
      {{.time = seconds, .animationType = what, .easeType = EaseType::EaseInOutSine, .loop = true, .endVector = to}});
  sway.SetEnabled(false);
  return sway;
}

void BeginOverlay(SceneObject& root, const char* lens, float size) {
  root.SetLayer(GameLayers::Interface);
  OpticalAimerObject& overlay = root.Add<OpticalAimerObject>();
  overlay._animationShooting = AddSway(root, AnimType::Scale, Vector3::One * 1.05f, 0.07f);
  // A quarter of the lens size below the centre: 85 for the dot sight's 340, 190 for the scope's
  // 760.
  overlay.particlePoint = At(root, {0, -size / 4}, {}).Add("muzzle");
  AddImage({root, Vector2{size, size}}, lens).color = sightMetal;
}

void AddMetal(SceneObject& root, Vector2 place, Vector2 size, const char* frame = "plain",
              const Color& color = sightMetal) {
  AddFrame(At(root, place, size), frame, color);
}

}  // namespace

// Metal up to 2 lies beyond the corners, so the scope's square is filled out to them. The dot
// sight's 0.98 ends the ring inside the picture and leaves its corners clear.
ASSET(Texture, "Interface/ScopeLens") { PaintLens(asset, 512, 0.95f, 2); }
ASSET(Texture, "Interface/DotLens") { PaintLens(asset, 256, 0.84f, 0.98f); }

/// The dot sight, on its rail: all around it stays in view.
TEMPLATE("OpticalAimPrefabs/FPS_Upgrade_Sight01") {
  BeginOverlay(root, "Interface/DotLens", 340);
  AddMetal(root, {0, -290}, {230, 240}, "panel", Palette::Ink);
  for (const float down : {240, 285, 330}) AddMetal(root, {0, -down}, {190, 14}, "card", Palette::Card);
  AddMetal(root, {0, -180}, {150, 64}, "card");
  AddMetal(root, {172, 0}, {34, 60}, "card");
  AddMetal(root, {0, 172}, {60, 30}, "card");
  AddIcon(At(root, {}, {40, 40}), "ring", Palette::Red.WithAlpha(0.8f));
}

/// The scope: nothing is seen beside it, on the widest screen.
TEMPLATE("OpticalAimPrefabs/FPS_Upgrade_Sight02") {
  constexpr float size = 760, beyond = 1200;
  BeginOverlay(root, "Interface/ScopeLens", size);
  for (const Vector2 way : {Vector2{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
    const auto along = [&](float length, float width) {
      return way.x != 0 ? Vector2{length, width} : Vector2{width, length};
    };
    // The plate is centred at 976 and 1200 long, so it runs from 376 to 1576 and overlaps the
    // lens, whose side is at 380, by 4; no gap shows between them.
    AddMetal(root, way * ((size + beyond) / 2 - 4), along(beyond, size + beyond));
    AddMetal(root, way * 280, along(200, 8));
    // The thick arm above spans 180 to 380, this hair 15 to 185: they overlap by 5, and the very
    // centre stays open.
    AddMetal(root, way * 100, along(170, 2));
    for (const float mark : {50, 90, 130}) AddMetal(root, way * mark, along(2, 14));
  }
}

HUD_PIECE(HudLayer::Status) {
  SceneObject& layer = AddLayer(hud.root, "sights", HudDepth::Overlays);
  OpticalAimHUD& sight = layer.Add<OpticalAimHUD>();
  hud.onFoot->opticalAimHUD = sight;
  // Takes the object of the aim button, which therefore has to be built before this piece runs.
  sight.butOpticalAim = hud.onFoot->butAim->object;
  sight.sprFullscreen = Off(AddOverlay(layer, "blur", Palette::Ink.WithAlpha(0.55f))).object;
  sight.sprPointAim = Off(AddIcon(At(layer, {}, {7, 7}), "dot", Palette::Red)).object;

  OpticalAimerController& overlays = SceneObject::Create("overlays", &layer).Add<OpticalAimerController>();
  overlays.normalFov = usualView;
  // Both sways move the position of the same object, and both start disabled: this one slow and
  // slight, the next fast and wide.
  overlays._stayAnimator = AddSway(overlays.object, AnimType::Position, {1, -2, 0}, 1.6f);
  overlays._runAnuimator = AddSway(overlays.object, AnimType::Position, {5, -9, 0}, 0.3f);
}

WEAPON_EXTRAS() {
  // BuildMelee adds no mounts, so the container looked up below exists on guns alone.
  if (made.row.kind == WeaponTypeSpecific::Melee) return;
  SceneObject& root = made.weapon.object;
  root.Add<OpticalAIMShower>().SetEnabled(false);  // until it is in the hands
  SceneObject& eye = SceneObject::Create("eye", &root);
  // Above the rail and behind the grip: the default rail of 0.15 puts the eye 0.23 high.
  eye.SetLocalPosition({0, made.shape.rail + 0.08f, -0.35f});
  root.Add<OpticalWeapon3D>()._cameraPivot = eye;
  made.weapon._opticalAnimation = root.Child("model")->Add<Weapon3DAnimation>();

  const ChargeKind charge = made.row.charge;
  if (charge == ChargeKind::Arrow)  // without a mount he looks along the weapon itself
    std::erase_if(root.Find<WeaponUpgradeContainer>()->_upgrades,
                  [](const WeaponUpgradeSlot& slot) { return slot.type == WeaponUpgradeType::sight; });
  // The shape of such a weapon needs a slide or a magazine, since AddModel makes no "Magazine"
  // object without either.
  if (charge == ChargeKind::Arrow || charge == ChargeKind::Rocket || charge == ChargeKind::Homing)
    root.Add<DisableObjectOnShoot>().obj = {root.Descendant("Magazine")};
}
