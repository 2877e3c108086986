/*
 * Builds the signs for steering a parachute and a warning about water, and hands them to
 * ParachuteHud. They hang below the object of hud.top, which must exist by then, and so are hidden
 * along with it.
 */
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/texts/Texts.h"
#include "hud/status/ParachuteHud.h"
#include "hud/windows/GameTopWindow.h"

using ZAV::UI::Animation::UIAnimator;

namespace {

/// Dim, and pulsing while the parachute does just that.
UIAnimator& AddSign(const Area& area, const char* icon, const Color& color, float turn = 0) {
  Sprite& sign = AddIcon(area, icon, color);
  sign.object.SetLocalEulerAngles({0, 0, turn});
  // Half a second per fade, repeated for as long as the animator is enabled.
  auto step = FadeTo(sign.object, 0.35f, 0.5f);
  step.loop = true;
  UIAnimator& pulse = Animate(sign.object, {step});
  // Without this the signs would pulse from the start. ParachuteHud gets the animators, not the
  // sprites, and so can enable them one by one.
  pulse.SetEnabled(false);
  return pulse;
}

}  // namespace

TEXTS("Parachute") {
  text("Water", "You are gliding into the water. Push the stick aside to turn, forward to land sooner!",
       "Вы летите в воду. Сдвиньте джойстик вбок, чтобы повернуть, или вперёд, чтобы сесть раньше!");
  // The same warning for those who play with keys. Only the name without the suffix is asked for
  // below, so keep the two names paired.
  text("Water_keys", "You are gliding into the water. Turn with A and D, land at once with Shift!",
       "Вы летите в воду. Поворачивайте клавишами A и D, Shift — сесть сразу!");
}

/// Which way it is fully tilted, and where that ends.
HUD_PIECE(HudLayer::Status) {
  SceneObject& layer = AddLayer(hud.top->object, "parachute", HudDepth::Status);
  ParachuteHud& signs = layer.Add<ParachuteHud>();
  // Shifts are counted from a point 250 below the middle of the screen, so the forward arrow at 52
  // stands at -198.
  const auto place = [&](float x, float y, float size) { return At(layer, {x, y - 250}, {size, size}); };
  signs.clamAnimation = AddSign(place(0, 0, 56), "parachute", Palette::White);
  signs.forwardAnimation = AddSign(place(0, 52, 34), "arrow_up", Palette::Yellow);
  // One upward arrow serves four directions: 180 turns it down, 90 to the left and -90 to the
  // right.
  signs.backAnimation = AddSign(place(0, -52, 34), "arrow_up", Palette::Yellow, 180);
  signs.leftAnimation = AddSign(place(-58, 0, 34), "arrow_up", Palette::Yellow, 90);
  signs.rightAnimation = AddSign(place(58, 0, 34), "arrow_up", Palette::Yellow, -90);
  Widget& warning = Off(AddPlate(AtTop(layer, 264, {480, 60}), "towards water"));
  AddHudLabel(Inside(warning).Inset(12, 4), Term("Parachute/Water"), 22, Palette::Yellow).maxLines = 2;
  signs.waterWarning = warning.object;
}
